#pragma once

#include "controls/kept_list.h"
#include "features/campaign/data/instance_data.h"
#include "ui/window.h"
#include "views/ui10061.h"

namespace zizod {

/// One stage: its goals, drops, enemies and cost. From here it is fought or swept, and elite attempts are bought.
class InstanceInfoWin : public Window<UI10061> {
public:
    InstanceInfoWin(Ref<InstanceDto> detail, MapType map);

    Ref<DisplayObject> getFightBtn() const;

private:
    using Step = std::function<void()>;
    enum class Sweep { once, series };

    void build() override;
    void showLeader();
    void showGoals();
    void showDrops();
    void showEnemies();
    void refresh();
    /// Shows the stage as the holder has it now, which may have to fetch it.
    void reload(Step then = {});

    /// None on the main map, which doesn't count them.
    std::optional<int> attemptsLeft() const;
    bool outOfAttempts() const { return attemptsLeft() == 0; }
    int runsOf(Sweep kind) const;

    /// Without the stamina these two open its window and return false.
    bool fight();
    bool sweep(Sweep kind);
    void fightOrWait();
    void sweepOrWait(Sweep kind);
    void fightTapped();
    void sweepTapped(Sweep kind);
    void staminaBought();
    void resume();

    void offerAttempt(Step then);
    void confirmAttempt(Step then);
    void buyAttempt(Step then);
    void showBought();

    Ref<InstanceDto> stage_;
    MapType map_;
    KeptList<PackUnitDto, Container> drops_;
    bool fightWaits_ = false;
    std::optional<Sweep> sweepWaits_;
    Task staminaOnItsWay_;
};

} // namespace zizod

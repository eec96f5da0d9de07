#pragma once

#include "features/arena/open_arena.h"
#include "features/common/common_player_info.h"
#include "ui/window.h"
#include "views/ui10093.h"

#include <map>

namespace zizod {

/// The PvP hub: a banner for each of the four modes, with its lock and its countdown.
class PkWin : public Window<UI10093> {
public:
    /// Leads through the city, without any gate; `shown` then runs with the hub. `unlocked` is an `OpenFunction`
    /// whose banner celebrates.
    static void open(std::function<void(PkWin&)> shown = {}, int unlocked = 0);

    explicit PkWin(int unlocked = 0);

    /// Goes on to the mode that the hub was opened for.
    void goOnTo(PkMode mode);
    /// The bracket in place of the hub, or the tickets for a player who hasn't entered.
    void enterContest();
    Ref<CommonPlayerInfo> bar() const { return bar_; }

private:
    using Entry = UI10093_L_pk_PvpItem;

    void build() override;
    void resize() override;
    Ref<Entry> makeEntry(PkMode mode, int function);
    void celebrate(const Ref<Entry>& entry);
    void showTimes();
    void enter(PkMode mode);

    int unlocked_;
    std::map<PkMode, Ref<Entry>> entries_;
    Ref<CommonPlayerInfo> bar_;
};

} // namespace zizod

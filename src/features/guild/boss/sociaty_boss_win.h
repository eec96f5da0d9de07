#pragma once

#include "features/guild/guild_parts.h"
#include "game/price.h"

namespace zizod {

/// Before a fight against a guild boss: its story and skills, the player's record, and an inspiration for diamonds.
class SociatyBossWin : public GuildWindow<UI1003_L_sociaty_BossWin> {
public:
    explicit SociatyBossWin(Ref<SociatyBossDto> boss) : GuildWindow(WindowStyle{}), boss_(std::move(boss)) {}

private:
    void build() override;
    void showSkills();
    void showInspired(bool inspired);
    bool hasChallenges() const;
    void fight();
    Price inspirationPrice() const;
    void inspire();

    Ref<SociatyBossDto> boss_;
};

} // namespace zizod

#pragma once

#include "controls/kept_list.h"
#include "messages/team_battle.h"
#include "ui/window.h"
#include "views/ui1009.h"

namespace zizod {

/// The day's monsters, for a player without a room. The card that he touches offers to found a room or to join one.
class TeamBattleWin : public Window<UI1009> {
public:
    explicit TeamBattleWin(Ref<NotHaveTeamDto> lobby) : lobby_(std::move(lobby)) {}

private:
    void build() override;
    void fillCard(UI1009_L_TeamBattleItem& card, const Ref<MonsterUnitDto>& monster);

    Ref<NotHaveTeamDto> lobby_;
    Ref<MonsterUnitDto> selected_;
    KeptList<MonsterUnitDto, UI1009_L_TeamBattleItem> cards_;
};

/// What the rules button of the lobby and of the room opens.
void openTeamRules();

} // namespace zizod

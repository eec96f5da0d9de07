#pragma once

#include "controls/kept_list.h"
#include "messages/battle.h"
#include "ui/window.h"
#include "views/ui10082.h"

namespace zizod {

/// The two sides of a battle, one at a time: the leader, the sums of the heroes' values, each hero with its skills.
class TeamInfoWin : public Window<UI10082> {
public:
    enum Team { MY_TEAM = 1, ANTI_TEAM };

    TeamInfoWin(Ref<BattleMemberDto> mine, Ref<BattleMemberDto> anti, Team first = MY_TEAM);

private:
    using Heroes = std::vector<Ref<BattleMemberUnitDto>>;
    using Row = UI10082_L_TeamInfo_PetInfoPanel;

    void build() override;
    void showTeam();
    void showLeader(const Ref<BattleMemberDto>& leader, const Heroes& heroes);
    void showSums(const Heroes& heroes);
    void fillRow(Row& row, const Ref<BattleMemberUnitDto>& hero) const;

    Ref<BattleMemberDto> mine_, anti_;
    Team team_;
    KeptList<BattleMemberUnitDto, Row> heroes_;
    Ref<DisplayObject> badge_;
    Rect nameBox_; // Without a badge.
};

} // namespace zizod

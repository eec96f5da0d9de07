#pragma once

#include "messages/team_battle.h"
#include "ui/animation/skeletal_loader.h"
#include "ui/window.h"
#include "views/ui1009.h"

namespace zizod {

/// The room that the player sits in: its monster, the three seats with their bonus, its reward, and the invitations.
class TeamBattleRoomWin : public Window<UI1009_L_TeamBattleRoomWin> {
public:
    void back() override;

private:
    void build() override;
    void fill();
    void addSeat(int index, const Ref<MemberUnitDto>& holder);
    void leave();

    Ref<HaveTeamDto> room_;
    Ref<SkeletalLoader> figure_ = make<SkeletalLoader>();
};

} // namespace zizod

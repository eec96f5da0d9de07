/*
 * Shows the seats of a team and its reward, and carries out what the player does in the room. The
 * room itself is kept in TeamBattleDatas: changing the seat or leaving writes the result there,
 * and TEAMBATTLE_UPDATE makes fill() read it and build the seats again. room_ is the window's hold
 * on the room last read. When there is none any more, the window closes itself.
 */
#include "features/campaign/team/team_battle_room_win.h"

#include "connector/actions/team_battle_action.h"
#include "connector/ask.h"
#include "controls/tap.h"
#include "features/arena/open_arena.h"
#include "features/campaign/data/team_battle_datas.h"
#include "features/campaign/team/team_battle_win.h"
#include "features/campaign/team/team_invitation.h"
#include "features/common/page.h"
#include "features/heroes/open_heroes.h"
#include "shell/gettext.h"
#include "shell/on.h"
#include "shell/records/game_info.h"
#include "shell/server_time.h"
#include "ui/animation/i_animation.h"
#include "ui/icon.h"
#include "ui/icons/player_role_panel.h"
#include "ui/scenes.h"

namespace zizod {
namespace {

constexpr double FIGURE_SCALE = 0.8, SEAT_GAP = 10;

// The bonus of each seat, in the order of the seats. The field is a member pointer, so that the
// percentage is read from the config when the seat is drawn.
constexpr struct {
    const char* text;
    int32_t ZizodConfigDto::*percent;
} BONUSES[] = {{"攻击：+{0}%", &ZizodConfigDto::TEAM_BATTLE_ATTACK_BUFF},
               {"生命：+{0}%", &ZizodConfigDto::TEAM_BATTLE_HP_BUFF},
               {"护甲：+{0}%", &ZizodConfigDto::TEAM_BATTLE_ARMOR_BUFF}};

void showHolder(UI1009_L_TeamBattleRoomItem& seat, const MemberUnitDto& holder) {
    const auto head = make<PlayerRolePanel>();
    head->data(holder.member->icon);
    seat.headPos->add(head);
    seat.nameTxt->text(holder.member->name);
    // The wins are measured against the quota: 2 wins with a quota of 4 fill half the bar.
    seat.bar->maximum(GameInfo::config().TEAM_BATTLE_QUOTA);
    seat.bar->value(holder.winCount);
    // Compares addresses and not ids, so the holder must be the very object that TeamBattleDatas
    // keeps; a copy would lose the effect.
    if (&holder != TeamBattleDatas::ownSeat().get()) return;
    seat.effect->visible(true);
    animationOf(seat.effect)->play();
}

// The reply is the whole room and replaces the stored one; no seat is moved here before it comes.
void changeSeat(int index) {
    ask(TeamBattleAction::changeMemberIndex(index), "获取组度信息").apply([](HaveTeamDto& room) {
        TeamBattleDatas::haveTeamDto(&room);
    });
}

} // namespace

void TeamBattleRoomWin::build() {
    page(this, {Counter::stamina, Counter::diamonds, Counter::gold});
    figure_->scale(FIGURE_SCALE);
    view->figurePos->add(figure_);

    const auto& footer = view->bottomPart;
    footer->decTxt->isHtmlText(true);
    footer->decTxt->text(gettext("队伍中<font color='#993300'>3</font>人各获胜一次，可获得奖励"));
    tap(view->topPart->btn_tips, openTeamRules);
    // room_ is read at the tap, since fill() may have replaced it after this handler was set.
    tap(view->worldInvite, [this] { inviteWorld(*room_); });
    tap(view->friendInvite, [this] {
        openFriendPicker({scope(), [this](std::string id, Callback<> sent) { inviteFriend(*room_, id, sent); }});
    });
    tap(footer->leaveBtn, [this] { leave(); });
    tap(footer->beginBtn, [this] {
        ask(TeamBattleAction::preStartBattle()).then(scope(), [](ListDto& heroes) {
            openFormation({.type = FormationType::teamBattle, .additionList = heroes.itemsOf<TeamBattlePetUnit>()});
        });
    });
    // When the date changes the player goes back to the city, but not out of a running battle.
    on(scope(), ServerTimeManager::DATE_CHANGE, [this] {
        if (Scenes::sceneName() != Scenes::BATTLE) back();
    });
    // Comes last, because fill() runs at once and needs the parts set up above.
    nowAndOn(scope(), {TeamBattleDatas::TEAMBATTLE_UPDATE}, [this] { fill(); });
}

void TeamBattleRoomWin::fill() {
    room_ = TeamBattleDatas::haveTeamDto();
    if (!room_) return close();
    // fill() runs on every update, and a figure that is the same is not set again.
    if (figure_->skeletonId() != room_->spine) figure_->skeletonId(room_->spine);

    const auto& footer = view->bottomPart;
    // The seats are made anew each time, so the old ones must go first or they would pile up.
    footer->seats->removeAll(true);
    // Bounded by BONUSES as well, which addSeat() indexes: of 4 members only 3 would get a seat.
    for (int index = 0; index < std::min(std::ssize(room_->members), std::ssize(BONUSES)); ++index)
        addSeat(index, room_->members[index]);
    showIcons(footer->rewardLayout, room_->teamReward, 10, {.scale = 0.7, .info = true});

    // An empty seat counts as not settled, so the invitations stay as long as there is one.
    const bool settled = std::ranges::all_of(room_->members, [](auto& holder) { return holder && holder->locked; });
    view->worldInvite->visible(!settled);
    view->friendInvite->visible(!settled);
    footer->leaveBtn->visible(!TeamBattleDatas::isOpen());
    footer->beginBtn->visible(!TeamBattleDatas::isFinish());
    footer->tip->visible(TeamBattleDatas::isFinish());
}

void TeamBattleRoomWin::addSeat(int index, const Ref<MemberUnitDto>& holder) {
    const auto seat = make<UI1009_L_TeamBattleRoomItem>();
    // A holder without a member is an empty seat too. The order of the tests keeps `locked` from
    // being read through null.
    const bool taken = holder && holder->member, begun = taken && holder->locked;
    seat->name("seat" + std::to_string(index));
    // With a design width of 200, seat 2 stands at 2 * (200 + 10) = 420.
    seat->x(index * (seat->designSize()->x + SEAT_GAP));
    seat->proTxt->text(gettext(BONUSES[index].text, GameInfo::config().*BONUSES[index].percent));
    seat->notTip->visible(!begun);
    seat->progressTxt->visible(begun);
    seat->bar->visible(begun);
    view->bottomPart->seats->add(seat);
    // Only an empty seat can be pressed, which asks to move the player there.
    if (taken)
        showHolder(*seat, *holder);
    else
        press(seat, [index] { changeSeat(index); });
}

void TeamBattleRoomWin::leave() {
    ask(TeamBattleAction::leaveTeamRoom(room_->monsterId), "离开")
        .apply([] { TeamBattleDatas::haveTeamDto(nullptr); })
        .then(scope(), [this](NotHaveTeamDto& lobby) {
            // The lobby is built from the reply, and this window closes once it is shown.
            openWindow<TeamBattleWin>(Ref(&lobby))->whenShown(Callback<>(scope(), [this] { close(); }));
        });
}

// Leaves the window but not the team: nothing is sent, and the stored room stays.
void TeamBattleRoomWin::back() {
    close();
    Scenes::showCity();
}

} // namespace zizod

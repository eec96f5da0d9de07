/*
 * Runs the hand game in steps: choosing, waiting for the result, showing it. letChoose() and
 * showResult() begin by renewing step_, which ends the countdown, timer, question and slides of
 * the step before. A result without a battle leads back to choosing; one with a battle sets
 * decided_, and from then on further results and room changes are ignored. The constructor
 * subscribes to the pushes, and they are handled once the window is shown.
 */
#include "features/arena/room/morra_win.h"

#include "base/math_util.h"
#include "connector/actions/pvp_battle_action.h"
#include "connector/ask.h"
#include "controls/display_group.h"
#include "display/tween.h"
#include "display/ui_text_field.h"
#include "features/arena/data/pvp_events.h"
#include "shell/on.h"
#include "shell/records/player_info.h"
#include "ui/notice.h"
#include "ui/tip_win.h"

namespace zizod {
namespace {

constexpr int COUNTDOWN_NUM = 5, HANDS = MoraResultNotify::MoraValue_Mora3;
constexpr double PATIENCE = 15, HAND_TRAVEL = 60;

/// Each hand beats the next.
void tellOutcome(int own, int other) {
    // With hands 1 to 3, own 1 against 2 differs by 1 and is lower: won. Own 1 against 3 differs
    // by 2, so the order turns round and 3 beats 1: lost. A difference of 3 needs a 0 on one side
    // and is passed over without a message.
    const int difference = std::abs(own - other);
    if (difference == 0) return red("平手，请重新选择");
    if (difference >= HANDS) return;
    (difference == 1) == (own < other) ? green("您赢了，我方先手") : red("您输了，对方先手");
}

/// The hand is gone again, and back in its place, when the scope ends.
Tween& slideIn(Scope& owner, const Ref<DisplayGroup>& display, int hand, double by) {
    display->select(hand - 1);
    display->visible(true);
    display->alpha(0);
    owner.atEnd([display, y = display->y()] {
        display->visible(false);
        display->y(y);
    });
    return tween(owner, display, 1, Ease::easeOut).moveBy(0, by).fadeTo(1);
}

int handIn(int value) { return std::clamp(value, 0, HANDS); }

} // namespace

MorraWin::MorraWin(WaitOrigin origin) : origin_(std::move(origin)) {
    on(scope(), PvpEvents::MORA_RESULT,
       [this](const auto& result) { whenShown([this, result] { showResult(result); }); });
    on(scope(), PvpEvents::BATTLE_ROOM_CHANGE,
       [this](const auto& change) { whenShown([this, change] { roomChanged(*change); }); });
    // step_ is a scope of its own, so its end is tied to the window's here.
    scope().atEnd([this] { step_.end(); });
}

void MorraWin::build() { letChoose(); }

void MorraWin::letChoose() {
    step_.renew();
    view->touchable(true);
    view->morraGroup->toggleGroup->select(-1);
    // The hand is sent only when the countdown ends, so the choice can be changed until then.
    countdown_.start(
        step_, {COUNTDOWN_NUM}, [this](int left) { view->countDownTxt->text(left); }, [this] { sendHand(); });
}

void MorraWin::sendHand() {
    const auto choice = view->morraGroup->toggleGroup;
    if (choice->selectedIndex() < 0) choice->select(MathUtil::percentRandom(HANDS) - 1);
    view->touchable(false);
    // Index 0 is sent as hand 1. The timer hangs on step_, so a result that arrives within 15
    // seconds prevents the question.
    ask(PvpBattleAction::mora(choice->selectedIndex() + 1))
        .then(step_, [this] { after(step_, PATIENCE, [this] { offerToLeave(); }); })
        .failed(step_, [this] { offerToLeave(); });
}

void MorraWin::leave() {
    ask(PvpBattleAction::exitRoom());
    close();
}

void MorraWin::offerToLeave() {
    // All three callbacks end with step_: a result that comes while the question waits or is open
    // takes the question away.
    const Callback<> leave(step_, [this] { this->leave(); });
    const Callback<> stay(step_, [this] { letChoose(); });
    const Callback<> offer(step_, [this, leave, stay] {
        const auto box = TipWin::confirm(gettext("确定离开房间？"), leave, stay);
        step_.atEnd([box] { box->dispose(); });
    });
    whenNoticeIsGone(offer);
}

void MorraWin::showResult(const Ref<MoraResultNotify>& result) {
    // The exchange tests the old value and stores the new one: the first result with a battle
    // passes and bars all later ones, while a result without a battle leaves the way open for the
    // next.
    if (std::exchange(decided_, decided_ || result->battleDto)) return;
    step_.renew();
    view->touchable(false);
    const bool first = result->playerId1 == PlayerInfo::playerDto()->id;
    const int own = handIn(first ? result->mora1 : result->mora2);
    const int other = handIn(first ? result->mora2 : result->mora1);
    slideIn(step_, view->morraResult2, other, -HAND_TRAVEL);
    slideIn(step_, view->morraResult1, own, HAND_TRAVEL).onEnd([this, result] {
        decided_ ? enterPushedBattle(result->battleDto) : letChoose();
    });
    tellOutcome(own, other);
}

void MorraWin::roomChanged(const BattleRoomNotify& change) {
    if (decided_) return;
    if (tellOfClosing(change)) return close();
    if (change.type != BattleRoomNotify::NotifyType_Exit) return;
    // Copied first, because close() may take this window's members with it.
    const WaitOrigin origin = origin_;
    close();
    PvpArenaWaitWin::openPvpWait(origin, change.room);
}

void leaveWaitingRoom() {
    if (const auto room = openedWindow<PvpArenaWaitWin>()) room->leave();
    if (const auto game = openedWindow<MorraWin>()) game->leave();
}

} // namespace zizod

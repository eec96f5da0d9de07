/*
 * Shows one room record at a time: a push, a reply or the opener hands it to `update`, which
 * redraws the bracket, title, prize and countdown from it. When the countdown runs out, `refresh`
 * asks for the next record, and so the window follows the contest from round to round. The first
 * record shown also starts the opening, whose mask then decides who marks the player's seat. The
 * ways out lead through `ContestExit` or straight to the hub, depending on the room's state and
 * the player's place in the bracket.
 */
#include "features/arena/contest/contest_win.h"

#include "base/count_down_format.h"
#include "connector/actions/contest_action.h"
#include "connector/ask.h"
#include "controls/display_group.h"
#include "controls/tap.h"
#include "features/arena/contest/contest_exit.h"
#include "features/arena/data/title_match_data.h"
#include "features/arena/hub/pk_modes.h"
#include "features/arena/room/morra_win.h"
#include "features/common/drop_effect.h"
#include "features/common/page.h"
#include "features/heroes/open_heroes.h"
#include "game/link/player_pushes.h"
#include "rules/stakes.h"
#include "shell/on.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "ui/notice.h"

#include <algorithm>

namespace zizod {

namespace {

using Room = ContestRoomDto;

// The values are used as the index of the picture in `resultMc`, so their order has to match it.
enum Banner { champion, knockedOut };

// Empty if the configuration has no ticket of the room's type; callers then fall back to a general
// title or skip the prize effect.
std::optional<Stake> ticketOf(const Room& room) {
    const auto tickets = contestTickets(GameInfo::config());
    const auto found = std::ranges::find(tickets, room.ticketType, &Stake::ticketType);
    return found == tickets.end() ? std::nullopt : std::optional(*found);
}

} // namespace

void ContestWin::openWin(Ref<Room> room) {
    const auto open = openedWindow<ContestWin>();
    if (!open) return void(openWindow<ContestWin>(room));
    TitleMatchData::openedPk(false);
    // Null stands for "not known yet", so the open window asks the server instead of drawing.
    room ? open->update(room) : open->refresh();
}

ContestWin::ContestWin(Ref<Room> room) : Window({.centred = false, .back = Back::yes}), room_(std::move(room)) {
    // Comes back without a room, which makes the new window fetch the current one rather than show
    // a record that may have aged.
    comeBack([](Done done) { openWindow<ContestWin>(Ref<Room>())->whenShown(std::move(done)); });
    // Shows what is still held back if the window closes before the opening or the prize effect
    // has done so.
    scope().atEnd(WealthNotifyProcessor::showNotify);
    on(scope(), PvpEvents::ROOM_NOTIFY, [this](const Ref<Room>& pushed) { update(pushed); });
}

void ContestWin::build() {
    bar_ = page(this, {Counter::power, Counter::diamonds, Counter::gold},
                {.gap = 15, .notices = true, .close = [this] { leave(); }});
    view->mc_itemContainer->add(bracket_ = make<Bracket>(PlayerInfo::playerDto()->id));
    on(scope(), PvpEvents::BATTLE_ROOM_CHANGE, [this](const auto& change) { roomChanged(*change); });
    tap(view->btn_preview, openContestRecommendations);
    tap(view->btn_team, [] { openFormation({.type = FormationType::contest}); });
    tap(view->btn_giveUp, [this] { giveUp(); });
    tap(view->btn_tips, [] { openRules(PkMode::contest); });
    whenShown([this] {
        TitleMatchData::openedPk(false);
        room_ ? update(room_) : refresh();
    });
}

// Entering is tried first. If that fails, the contest record is fetched anew, and the player is
// sent to the hub if it no longer counts him in.
void ContestWin::refresh() {
    const auto leaveIfOut = [this] {
        if (!TitleMatchData::contestDto()->enter) toHub();
    };
    ask(ContestAction::enterRoom())
        .then(scope(), [this](Room& room) { update(&room); })
        .failed(scope(), [this, leaveIfOut] {
            TitleMatchData::requestContest({scope(), leaveIfOut}, true);
        });
}

// Turns the order of `refresh` round: the contest record comes first, and the room is requested
// only if the player is still entered, so no refused request arises from a lost place.
void ContestWin::resume() {
    const auto known = [this] { TitleMatchData::contestDto()->enter ? refresh() : toHub(); };
    TitleMatchData::requestContest({scope(), known}, true);
}

void ContestWin::update(Ref<Room> room) {
    room_ = std::move(room);
    // Pushes are heard from the constructor on, when the bracket and the views may not be ready.
    // The room is just kept, and `build` draws it once the window is shown.
    if (!shown()) return;
    bracket_->show(*room_);
    showTitle();
    showPrize();

    countdown_.stop();
    // Has to follow `showPrize`, because the time line stays empty while the result is visible.
    // Zero seconds also clears the last countdown if the new room has none.
    showTime(0);
    // The time of receipt goes along with the seconds, so that a record kept for a while before it
    // is shown doesn't start again from its full time.
    if (const Remaining time{room_->countDown, room_->received}; room_->countDown > 0)
        countdown_.start(
            scope(), time, [this](int left) { showTime(left); }, [this] { refresh(); });

    // The opening is made once per window. A room that arrives while it plays takes neither
    // branch, since the opening marks the seat at its end; later rooms are marked here.
    if (!opening_)
        add(opening_ = make<ContestOpening>(bracket_, view->mc_mask, [this] { openingEnded(); }));
    else if (!view->mc_mask->visible())
        markOwnSeat(*bracket_);
}

void ContestWin::roomChanged(const BattleRoomNotify& change) {
    if (change.type != BattleRoomNotify::NotifyType_Join || !change.room) return;
    // Other rooms may send joins too; just one that starts with a mora game replaces this window.
    if (change.room->startType != BattleRoomDto::StartType_Mora) return;
    close();
    openWindow<MorraWin>();
}

void ContestWin::showTitle() {
    const auto ticket = ticketOf(*room_);
    view->lbl_title->isHtmlText(true);
    view->lbl_title->text(ticket ? ticket->name : gettext("8人争霸赛"));
}

void ContestWin::showTime(int secondsLeft) {
    // The later line wins: a room still being allotted shows the waiting text at 0 seconds, but
    // the countdown at 5. With a result on screen both give way to an empty line.
    std::string text;
    if (room_->roomState == Room::RoomState_Alloting) text = gettext("等待其他玩家进入...");
    if (secondsLeft > 0) text = gettext("开启倒数：") + countDownFormat(secondsLeft);
    view->lbl_time->text(view->mc_result->visible() ? "" : text);
}

void ContestWin::showPrize() {
    const bool ended = bracket_->isChampion() || bracket_->isKnockedOut();
    const std::string prize = gettext("累积奖金：{0}", room_->prize);
    const auto ticket = ticketOf(*room_);
    // Without a ticket the condition is false, which selects the same picture as a currency other
    // than points.
    view->prizeIcon->select(ticket && ticket->currency == ZizodItemDto::VirtualItem_Point);
    view->lbl_reward->text(ended ? "" : prize);
    view->mc_result->visible(ended);
    view->mc_result->resultMc->select(bracket_->isChampion() ? champion : knockedOut);
    view->mc_result->lbl_reward->text(prize);
    view->btn_team->isEnabled(!ended);
    view->btn_giveUp->label(gettext(ended ? "离开" : "放弃"));
}

void ContestWin::openingEnded() {
    const auto ticket = ticketOf(*room_);
    if (!bracket_->isChampion() || !ticket) return WealthNotifyProcessor::showNotify();
    const bool coins = ticket->currency == ZizodItemDto::VirtualItem_Money;
    // A champion's held-back currencies wait until the drops have reached their counter. The
    // callback is tied to the scope, whose own end shows them if the window closes sooner.
    DropEffect::openDropEffect(bar_->getPointByType(int(coins ? Counter::gold : Counter::diamonds)),
                               coins ? DropEffect::TYPE_MONEY : DropEffect::TYPE_POINT,
                               {scope(), WealthNotifyProcessor::showNotify});
}

void ContestWin::giveUp() {
    // A player who is out or has won has no stake left in the bracket, so he isn't asked first.
    const bool nothingToLose = bracket_->isKnockedOut() || bracket_->isChampion();
    (nothingToLose ? ContestExit::resign : ContestExit::offerToResign)(scope(), [this] { toHub(); });
}

// The order of the checks matters: a player who is knocked out may go even while the others are
// playing, so he is dealt with before the room's state can refuse him.
void ContestWin::leave() {
    if (!room_) return toHub();
    if (bracket_->isKnockedOut()) return giveUp();
    if (room_->roomState == Room::RoomState_Waiting || room_->roomState == Room::RoomState_Playing)
        return red("比赛中不允许进出房间");
    ContestExit::leave(scope(), [this] { toHub(); });
}

void ContestWin::toHub() {
    close();
    openPk();
}

} // namespace zizod

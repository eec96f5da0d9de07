/*
 * Holds a player in a waiting room until an opponent comes, then hands over to the hand game or
 * the battle. What the room offers and how it is left depend on origin_.type, while room_ tells
 * who is seated. A room change that brings a room replaces room_ and goes through showRoom(),
 * which fills both seats and may plan the hand game. Battle pushes go past room_ and open the
 * battle after a delay that outlives the window. Seats and questions are cleared through scopes,
 * so closing the window removes them.
 */
#include "features/arena/room/pvp_arena_wait_win.h"

#include "connector/actions/pvp_battle_action.h"
#include "connector/actions/pvp_match_action.h"
#include "connector/actions/pvp_qualifying_action.h"
#include "connector/ask.h"
#include "controls/tap.h"
#include "controls/way_out.h"
#include "controls/zizod_button.h"
#include "features/arena/data/title_match_data.h"
#include "features/arena/open_arena.h"
#include "features/arena/room/morra_win.h"
#include "features/battle/open_battle.h"
#include "features/chat/data/invitations.h"
#include "game/link/connector_client.h"
#include "rules/massage_data.h"
#include "rules/seats.h"
#include "shell/on.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "ui/animation/skeletal_loader.h"
#include "ui/icons/zelt_vip_panel.h"
#include "ui/notice.h"
#include "ui/scenes.h"
#include "ui/tip_win.h"

namespace zizod {
namespace {

constexpr double REMAIN_TIME = 3;

Ref<SkeletalLoader> figureOf(int roleId) {
    const auto figure = make<SkeletalLoader>();
    if (const auto role = GameInfo::instance().getFashionById(roleId)) figure->skeletonId(role->spine);
    figure->scale(0.4);
    figure->place(120, 260);
    figure->clipRect(Rect{-290, -830, 600, 900}); // as high as its frame
    figure->touchable(false);
    return figure;
}

/// The battle has begun at the server, so it opens even if the window closes meanwhile. After a lost link the login
/// knows better.
void enterSoon(Ref<AbstractBattleDto> battle) {
    after(ConnectorClient::scope(), REMAIN_TIME, [battle] { enterPushedBattle(battle); });
}

} // namespace

bool tellOfClosing(const BattleRoomNotify& change) {
    switch (change.type) {
    // The comma shows the message and then yields true, which tells the caller to close its
    // window.
    case BattleRoomNotify::NotifyType_Destroy: return red("对手已离开，房间关闭"), true;
    case BattleRoomNotify::NotifyType_OVER: return red("活动已结束!"), true;
    default: return false;
    }
}

void enterPushedBattle(Ref<AbstractBattleDto> battle) {
    // A push may carry no battle, or come when the player is already in one; both are passed over.
    if (battle && Scenes::sceneName() != Scenes::BATTLE) openBattle(std::move(battle));
}

Ref<PvpArenaWaitWin> PvpArenaWaitWin::openPvpWait(WaitOrigin origin, Ref<BattleRoomDto> room) {
    if (const auto former = openedWindow<PvpArenaWaitWin>()) former->close();
    return openWindow<PvpArenaWaitWin>(std::move(origin), room ? room : ownRoom());
}

Ref<BattleRoomDto> PvpArenaWaitWin::ownRoom(int roomId) {
    // Until a room comes from the server this one is shown, with the player as host and the second
    // seat empty.
    const auto room = make<BattleRoomDto>();
    room->roomId = roomId;
    room->roomPlayer1 = seatOf(*PlayerInfo::playerDto());
    return room;
}

// It listens from the start: an opponent who waits already comes before the layout does.
PvpArenaWaitWin::PvpArenaWaitWin(WaitOrigin origin, Ref<BattleRoomDto> room)
    : origin_(std::move(origin)), room_(std::move(room)) {
    on(scope(), PvpEvents::BATTLE_ROOM_CHANGE,
       [this](const auto& change) { whenShown([this, change] { roomChanged(*change); }); });
    on(scope(), PvpEvents::RANDOM_BATTLE_TIMEOUT, [this](const auto&) { whenShown([this] { searchTimedOut(); }); });
    on(scope(), PvpEvents::BATTLE_START_NOTIFY, [](const auto& start) { enterSoon(start->battleDto); });
    on(scope(), PvpEvents::TITLE_MATCH_MONSTER, [this](const auto& match) {
        // The opponent's seat needs the layout and waits for it; the battle does not, so its delay
        // starts at once.
        if (match->target) whenShown([this, match] { showSeat(1, match->target); });
        enterSoon(match->battle);
    });
    scope().atEnd([this] {
        for (Scope& seat : seated_) seat.end();
    });
}

void PvpArenaWaitWin::build() {
    wayOut(view->leaveBtn, [this] {
        keepQuestion(TipWin::confirm(gettext("确定离开房间？"), Callback<>(scope(), [this] { leave(); })));
    });
    tap(view->btn_invite, [this] { inviteFriends(); });
    tap(view->btn_world, [this] { inviteWorld(); });
    placeButtons(true);
    showRoom();
}

void PvpArenaWaitWin::placeButtons(bool mayInvite) {
    const bool friendRoom = mayInvite && origin_.type == WaitOrigin::invitation;
    const bool betRoom = mayInvite && origin_.type == WaitOrigin::betHost;
    view->btn_invite->visible(friendRoom || betRoom);
    view->btn_world->visible(betRoom);
    if (betRoom) return;
    // A bet room has returned above and keeps the layout's places. Otherwise, with a view 600 wide
    // and buttons 100 wide, the invite button goes to 100 and the leave button to 400, each in the
    // middle of its half; without inviting, the leave button goes to 250, the centre.
    const double half = view->designSize()->x / 2;
    view->btn_invite->x(std::floor((half - view->btn_invite->width()) / 2));
    view->leaveBtn->x(friendRoom ? view->btn_invite->x() + half : std::floor(half - view->leaveBtn->width() / 2));
}

void PvpArenaWaitWin::showRoom() {
    const auto host = room_->roomPlayer1, guest = host ? room_->roomPlayer2 : nullptr;
    showSeat(0, host);
    showSeat(1, guest);
    // Room changes come through here, so a hand game planned for a guest who has since left must
    // not open.
    handOver_.cancel();
    if (!guest || room_->startType != BattleRoomDto::StartType_Mora) return;
    handOver_ = after(scope(), REMAIN_TIME, [this] {
        const WaitOrigin origin = origin_;
        close();
        openWindow<MorraWin>(origin);
    });
}

void PvpArenaWaitWin::showSeat(int seat, const Ref<BattleRoomPlayerDto>& player) {
    const auto name = seat == 0 ? view->playerName1 : view->playerName2;
    // Clears what the last occupant left: his figure, and his badge if he had one.
    seated_[seat].renew();
    name->text(player ? player->nickname : gettext("等待对手…"));
    (seat == 0 ? view->playerLeve1 : view->playerLeve2)->text(player ? "Lv." + std::to_string(player->grade) : "");
    if (!player) return;

    const auto figure = figureOf(player->roleId);
    (seat == 0 ? view->playerHead1 : view->playerHead2)->add(figure);
    // Taken before the badge is made, so that the name can be put back for the next occupant if
    // the badge has changed its place or width.
    const Rect place = name->bounds();
    seated_[seat].atEnd([figure, name, place, badge = ZeltVipPanel::getSelf(*name, name, player)] {
        figure->dispose();
        if (!badge) return;
        badge->dispose();
        name->x(place.x);
        name->width(place.width);
    });
}

void PvpArenaWaitWin::roomChanged(const BattleRoomNotify& change) {
    if (tellOfClosing(change)) return close();
    if (change.type == BattleRoomNotify::NotifyType_Join) placeButtons(false);
    // A message without a room leaves the seats as they are.
    if (!change.room) return;
    room_ = change.room;
    showRoom();
}

void PvpArenaWaitWin::searchTimedOut() {
    const auto text = gettext("暂时无合适的人可匹配，请稍后再试");
    const Callback<> giveUp(scope(), [this] { leave(); });
    // Only an origin with a way to search again gets the choice; elsewhere the single answer leads
    // to leaving.
    keepQuestion(origin_.searchAgain ? TipWin::confirm(text, origin_.searchAgain, giveUp,
                                                       {.label = gettext("继续匹配")}, {.label = gettext("离开")})
                                     : TipWin::alert(text, giveUp));
}

void PvpArenaWaitWin::inviteFriends() {
    const bool bet = origin_.type == WaitOrigin::betHost;
    // Both kinds ask for the same level, but only a bet has a VIP limit; the 0 holds back no duel.
    openFriendPicker(SendInvitation(scope(), bet ? TitleMatchData::sendBetPkInvite : TitleMatchData::sendInvite),
                     pkGate.level(), bet ? GameInfo::config().CONTEST_1VS1_VIP_LIMIT : 0);
}

void PvpArenaWaitWin::inviteWorld() {
    const auto me = PlayerInfo::playerDto();
    const MassageParts words{{gettext("独孤求败，不服你来战？！")},
                             {gettext("<font color='#ed5000'>{0}</font>钻单挑一局！", origin_.stake)},
                             {gettext("点击加入"), ChatLink::BET_PK_FRIEND_INVITE, MassagePart::INVITATION_COLOR}};
    // followBetInvitation() reads these three keys by name at the receiving client, so both places
    // must change together.
    const auto link = Value::map({{"roomId", room_->roomId}, {"betValue", origin_.stake}, {"playerID", me->id}});
    inviteByWorldChannel(zMsg(*me, words, link));
}

/// A question of the room must not stay over the hand game or the battle.
void PvpArenaWaitWin::keepQuestion(const Ref<Alert>& box) {
    // Only the newest question stays tied to the window's end; the tie of the former one is
    // dropped first.
    question_.cancel();
    question_ = scope().atEnd([box] { box->dispose(); });
}

void PvpArenaWaitWin::accept(const std::string& senderId, const Request<GeneralResponse>& request,
                             const std::string& loadingText) {
    whenShown([=, this] {
        // Shared by both handlers, because the window may be gone when an answer comes. The
        // success handler has no scope and so still runs then, where a flag inside the window
        // could no longer be read.
        const auto closed = std::make_shared<bool>(false);
        ask(request, loadingText)
            .apply([senderId, closed] {
                TitleMatchData::deleteInvite(senderId);
                // It came after the time-out, and has seated a player who sees no room.
                if (*closed) askQuietly(PvpBattleAction::exitRoom());
            })
            .failed(scope(), [this, closed] {
                *closed = true;
                close();
            });
    });
}

void PvpArenaWaitWin::leave() {
    const auto done = [this] { close(); };
    switch (origin_.type) {
    case WaitOrigin::tournament: ask(PvpMatchAction::leaveQueue()).apply(scope(), done); return;
    case WaitOrigin::ranked: ask(PvpQualifyingAction::leaveQueue()).apply(scope(), done); return;
    case WaitOrigin::invitation: ask(PvpQualifyingAction::outWaitingFriendRoom()).apply(scope(), done); return;
    default:
        // With an id of 0 or less there is no room at the server to leave. With a real one, the
        // window closes whether the request succeeds or fails.
        if (room_->roomId <= 0) return close();
        ask(PvpBattleAction::exitRoom()).then(scope(), done).failed(scope(), done);
    }
}

} // namespace zizod

/*
 * Shows another player's battle record in a popup and decides which buttons go with it. build()
 * fills the figures and then splits on friend_: with it there is the delete button, without it
 * offerFriendship() prepares the request and places the buttons. Adding and deleting are asked of
 * the server, and the window closes itself on FriendEvent::DELETE_A_FRIEND.
 */
#include "features/chat/my_friend_info_win.h"

#include "connector/actions/sns_action.h"
#include "connector/ask.h"
#include "controls/tap.h"
#include "features/chat/data/friends_data_model.h"
#include "features/chat/open_chat.h"
#include "features/common/player_card.h"
#include "shell/on.h"
#include "shell/records/player_info.h"
#include "shell/records/rows.h"
#include "ui/icons/zelt_vip_panel.h"
#include "ui/notice.h"
#include "ui/tip_win.h"

#include <cmath>

namespace zizod {
namespace {

constexpr double HERO_GAP = 20, BADGE_SCALE = 0.61, FIGURE_SCALE = 0.7;

} // namespace

MyFriendInfoWin::MyFriendInfoWin(Ref<TargetInfoDto> card, Ref<FriendPlayerDto> asFriend, WhisperButton whisper)
    : Window({.closeOutside = true}), member_(card->battleMemberDto), achievements_(card->experienceDto),
      friend_(std::move(asFriend)), whisper_(whisper) {}

void MyFriendInfoWin::build() {
    name("playerInfo");
    on(scope(), FriendEvent::DELETE_A_FRIEND, [this] { close(); });
    view->nicknameTxt->text(member_->name);
    ZeltVipPanel::getSelf(*this, view->nicknameTxt, member_);
    view->lv->text(member_->grade);
    view->capability->text(member_->capability);
    const TeamTotals totals = showTeam(*view->myPetList, *member_, HERO_GAP);
    view->att->text(totals.attack);
    view->armor->text(totals.armor);
    view->hp->text(totals.hp);
    view->backHP->text(totals.backHp);
    showBadges(view->experienceList, itemsOf<ExperienceDto>(achievements_), BADGE_SCALE);
    showFigure(*view->spine, member_->spine, FIGURE_SCALE);

    view->deleteBtn->visible(bool(friend_));
    view->addFriendBtn->visible(!friend_);
    if (!friend_) offerFriendship();
    tap(view->deleteBtn, [this] {
        // The answer may come much later than the tap, and its callback uses `this`, so it is
        // bound to the window's scope.
        TipWin::confirm(gettext("你确定删除{0}好友吗？", friend_->nickname),
                        Callback<>(scope(), [this] { deleteFriend(); }));
    });
    tap(view->whisperBtn, [this] { whisper(); });
}

void MyFriendInfoWin::offerFriendship() {
    const auto button = view->addFriendBtn;
    const bool own = member_->id == PlayerInfo::playerDto()->id;
    view->whisperBtn->visible(whisper_ == WhisperButton::shown && !own);
    // Without its neighbour the button moves halfway between both places, on a whole pixel: from x
    // 100 and 201 it goes to 150.
    if (!view->whisperBtn->visible()) button->x(std::floor((button->x() + view->whisperBtn->x()) / 2));
    // A friend can get here without friend_, as by a tap on his head in the chat. The button then
    // stays visible but can't be pressed, just as on the player's own card.
    button->isEnabled(!own && !FriendsDataModel::find(member_->id));
    tap(button, [this] { addFriend(); });
}

void MyFriendInfoWin::addFriend() {
    if (FriendsDataModel::isFullFriends()) return green("好友数量已达上限");
    ask(SnsAction::sendInviteFriend(member_->name), "请求加好友").apply([] { green("成功申请添加好友"); });
}

void MyFriendInfoWin::deleteFriend() {
    ask(SnsAction::removeFriends(friend_->id), "删除好友").apply([](ListDto& removed) {
        green("成功删除");
        // What leaves the holder are the ids that the reply lists, not the id that was asked for.
        for (const Value& id : removed.items) FriendsDataModel::removeFriendByID(id.toText());
    });
}

void MyFriendInfoWin::whisper() {
    // Closed first, because whisperTo() checks whether an open window covers the city and would
    // otherwise find this one.
    close();
    whisperTo(friend_ ? WhisperTargetData::toTalker(*friend_) : WhisperTargetData::toTalkerFromBattle(*member_));
}

} // namespace zizod

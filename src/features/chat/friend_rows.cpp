/*
 * Builds the rows of the two friend tabs and carries out their buttons. A tap checks the limit
 * that the player may have reached, asks the server, and changes `FriendsDataModel` only once the
 * answer is there. The model's events then update or remove the row, so the rows never change the
 * lists themselves.
 */
#include "features/chat/friend_rows.h"

#include "base/text.h"
#include "connector/actions/sns_action.h"
#include "connector/ask.h"
#include "controls/button_looks.h"
#include "controls/tap.h"
#include "features/chat/data/friends_data_model.h"
#include "features/chat/open_chat.h"
#include "ui/icons/zelt_vip_panel.h"
#include "ui/notice.h"

namespace zizod {
namespace {

// The button stays enabled when the day's gifts are used up, so the limit is checked here and
// explained.
void give(const std::string& id) {
    if (FriendsDataModel::lavePresent() <= 0) return green("今日赠送体力次数已达上限");
    ask(SnsAction::presentStrength(id), "赠送体力").apply([id] {
        FriendsDataModel::presented({id});
        green("成功赠送体力");
    });
}

void take(const std::string& id) {
    if (FriendsDataModel::laveAccept() <= 0) return green("今日领取体力次数已达上限");
    ask(SnsAction::acceptStrength(id), "领取体力").apply([id] {
        FriendsDataModel::accepted({id});
        green("成功领取体力");
    });
}

void accept(const std::string& id) {
    if (FriendsDataModel::isFullFriends()) return green("好友数量已达上限，不能再添加新朋友");
    // The new friend comes by a push.
    ask(SnsAction::replyInviteFriend(id, 1), "接受‘添加好友请求’").apply([id](GeneralResponse& reply) {
        // Only a reply that carries an `InviteDto` settles the application. After any other it
        // stays in the list and can be answered again.
        if (as<InviteDto>(reply)) FriendsDataModel::removeApply(id);
    });
}

void refuse(const std::string& id) {
    ask(SnsAction::replyInviteFriend(id, 0), "拒绝‘添加好友请求’").apply([id] { FriendsDataModel::removeApply(id); });
}

} // namespace

std::string lastSeenText(const FriendPlayerDto& player) {
    if (isOnline(player)) return gettext("在线");
    // 5,400,000 ms are 90 minutes, so 1 hour and 0 days, shown as "1小时前". Less than a minute is
    // raised to 1, so "0分钟前" can't appear.
    const int minutes = toWhole(toNumber(player.lastLoginTime) / 60'000), hours = minutes / 60, days = hours / 24;
    if (days > 0) return gettext("{0}天前", days);
    return hours > 0 ? gettext("{0}小时前", hours) : gettext("{0}分钟前", std::max(minutes, 1));
}

FriendPanel::FriendPanel(const Ref<FriendPlayerDto>& player) {
    name("friend" + player->id);
    info->playericonPoint->add(head_);
    info->touchGroup(true);
    ZeltVipPanel::getSelf(*this, info->nameTxt, player->battleMemberDto);
    // The buttons need only the id, which stays the same when a push replaces the record.
    tap(giveBtn, [id = player->id] { give(id); });
    tap(agreeBtn, [id = player->id] { take(id); });
}

// Brings all that can change up to date; the membership is set in the constructor alone. It reads
// gifts from the model, so the model has to be changed before this runs.
void FriendPanel::update(const Ref<FriendPlayerDto>& player) {
    // A copy, since the head ignores a record that it knows, and a push may have changed his look.
    head_->data(make<FriendPlayerDto>(*player));
    info->nameTxt->text(player->nickname);
    info->lvTxt->text("LV." + std::to_string(player->grade));
    info->loginTimeTxt->text(lastSeenText(*player));
    showGrey(*info, !isOnline(*player));
    giveBtn->isEnabled(!FriendsDataModel::gaveTo(player->id));
    agreeBtn->isEnabled(FriendsDataModel::giftWaitsFrom(player->id));
    // Bound on every update, so that the tap opens the record that is now held, not the one the
    // row was made with.
    tap(info, [player] { openPlayerInfo(player); });
}

// The buttons keep a copy of the inviter's id, so they don't depend on the application staying in
// the model.
FriendApplayPanel::FriendApplayPanel(const Ref<InviteDto>& application) {
    name("applicant" + application->inviterId);
    playericonPoint->add(make<PlayerRolePanel>(application));
    nameTxt->text(application->inviterName);
    lvTxt->text("LV." + std::to_string(application->inviterGrade));
    ZeltVipPanel::getSelf(*this, nameTxt, application);
    tap(agreeBtn, [id = application->inviterId] { accept(id); });
    tap(repuls, [id = application->inviterId] { refuse(id); });
}

} // namespace zizod

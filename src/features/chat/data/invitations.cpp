/*
 * Sends invitation lines through the chat once the throttle lets them pass, and confirms them to
 * the player when the line has been taken.
 */
#include "features/chat/data/invitations.h"

#include "features/chat/data/chat_data_model.h"
#include "shell/session.h"
#include "ui/notice.h"
#include "ui/throttle.h"

namespace zizod {
namespace {

constexpr double SECONDS_BETWEEN_INVITATIONS = 15;

// The two ways have separate keys, so an invitation to the world doesn't hold up a whisper. A
// refusal tells the player why.
bool mayInvite(const char* way) {
    if (Throttle::passes(way, SECONDS_BETWEEN_INVITATIONS)) return true;
    green("发一次邀请需要等待15秒");
    return false;
}

// Bound to the session's scope, not to the screen that invited.
Callback<> confirming(Callback<> sent = {}) {
    return {Session::scope(), [sent] {
                green("已发送邀请");
                sent();
            }};
}

} // namespace

void inviteByWorldChannel(const std::string& body) {
    if (mayInvite(Throttle::INVITE_WORLD)) ChatDataModel::sendMsgToWorld(body, confirming());
}

void inviteByWhisper(const std::string& friendId, const std::string& body, Callback<> sent) {
    if (mayInvite(Throttle::INVITE_FRIEND)) ChatDataModel::sendMsgToWhi(friendId, body, confirming(std::move(sent)));
}

} // namespace zizod

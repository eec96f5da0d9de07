#include "features/chat/data/invitations.h"

#include "features/chat/data/chat_data_model.h"
#include "shell/session.h"
#include "ui/effects/common_util.h"
#include "ui/notice.h"

namespace zizod {
namespace {

constexpr double SECONDS_BETWEEN_INVITATIONS = 15;

bool mayInvite(const char* way) {
    if (CommonUtil::isDelayPass(way, SECONDS_BETWEEN_INVITATIONS)) return true;
    green("发一次邀请需要等待15秒");
    return false;
}

Callback<> confirming(Callback<> sent = {}) {
    return {Session::scope(), [sent] {
                green("已发送邀请");
                sent();
            }};
}

} // namespace

void inviteByWorldChannel(const std::string& body) {
    if (mayInvite(CommonUtil::TEAMBATTLE_WORLD_INVITE)) ChatDataModel::sendMsgToWorld(body, confirming());
}

void inviteByWhisper(const std::string& friendId, const std::string& body, Callback<> sent) {
    if (mayInvite(CommonUtil::TEAMBATTLE_FRIEND_INVITE))
        ChatDataModel::sendMsgToWhi(friendId, body, confirming(std::move(sent)));
}

} // namespace zizod

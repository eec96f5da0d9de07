/*
 * Wires the server's pushes about chat lines and friends to two holders, ChatDataModel and
 * FriendsDataModel. Two more handlers follow changes inside the game, the date and the guild. At
 * login the holders are emptied before the chat's listeners are told, and loadSensitivity is
 * registered as a login step of its own.
 */
#include "features/install.h"

#include "features/chat/data/chat_data_model.h"
#include "features/chat/data/friends_data_model.h"
#include "features/chat/data/sensitivity.h"
#include "features/guild/data/sociaty_data.h"
#include "shell/server_time.h"

namespace zizod {

void installChat(Installer& game) {
    game.onPush<ChannelTalk>([](auto line) { ChatDataModel::receive(*line); });
    game.onPush<DelPlayerTalkNotify>([](auto push) { ChatDataModel::removeLinesOf(push->playerIds); });
    game.onPush<InviteDto>([](auto application) { FriendsDataModel::newApply(application); });
    game.onPush<NewFriendNotify>([](auto push) { FriendsDataModel::newFriend(push->friendPlayerDto); });
    game.onPush<RemoveFriendNotify>([](auto push) { FriendsDataModel::removeFriendByID(push->friendId); });
    game.onPush<PresentStrengthNotify>([](auto push) { FriendsDataModel::presentStrength(push->friendPlayerDto); });
    game.onPush<FriendStatusNotify>([](auto push) { FriendsDataModel::friendOnLine(*push); });
    game.onPush<FriendUpgradeNotify>([](auto push) { FriendsDataModel::updateFriendGrade(*push); });
    game.onPush<ChangeFashionNotify>([](auto push) { FriendsDataModel::myFriendChangeFashion(*push); });
    // The gifts of stamina that may be given and taken are counted by the day.
    on(game.scope(), ServerTimeManager::DATE_CHANGE, [] { FriendsDataModel::resetSns({}, true); });
    // Only being without a guild after the change empties the guild's lines; while hasSociaty()
    // still holds they are kept.
    on(game.scope(), SociatyData::CHANGE_SOCIATY, [] {
        if (!SociatyData::hasSociaty()) ChatDataModel::forgetGuild();
    });
    // The event goes out last, so that a listener which reads the holders again at once finds them
    // already emptied.
    game.atLogin([] {
        FriendsDataModel::forget();
        ChatDataModel::forgetHistory();
        post(ChatEvent::HOLDERS_RESET);
    });
    game.atLogin(loadSensitivity);
}

} // namespace zizod

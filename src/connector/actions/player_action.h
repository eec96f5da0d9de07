/*
 * Declares what the player sends and reads outside battles: chat, settings, the backpack, device
 * details and battle targets. Many calls answer with a GeneralResponse, so the caller must know
 * which content to expect. Settings and reports are repeatable; talking, using and selling are
 * not.
 */
#pragma once

#include "connector/request.h"
#include "messages/achievement.h"
#include "messages/backpack.h"
#include "messages/battle.h"
#include "messages/chat.h"
#include "messages/item.h"
#include "messages/leader_board.h"

namespace zizod {

/// Chat, backpack, settings and what else concerns the player alone.
REQUEST_FAMILY(PlayerAction, "/player/") {
    REQUEST(GeneralResponse, gmCmd, (std::string, message));
    REQUEST(SuccessResponse, talkToChannel, (int32_t, channelType), (std::string, message));
    // The receiver is given by both id and name, in that order, before the message.
    REQUEST(GeneralResponse, privateChat, (std::string, playerIdStr), (std::string, playerName),
            (std::string, message));
    REQUEST(GeneralResponse, itemToChannel, (int32_t, channelType), (int32_t, itemType), (std::string, uniqueId));
    // Ends with the same pair as itemToChannel: the item's type, then its uniqueId.
    REQUEST(GeneralResponse, itemToPrivateChat, (std::string, playerIdStr), (std::string, playerName),
            (int32_t, itemType), (std::string, uniqueId));
    REPEATABLE(GeneralResponse, settingDto);
    // Carries the three switches together, so changing one means sending the current values of the
    // other two.
    REPEATABLE(GeneralResponse, setting, (int32_t, gameMusic), (int32_t, gameSound), (int32_t, shock));
    // The client's own settings travel as one text, so a caller sends the whole of it, not a
    // single entry.
    REPEATABLE(GeneralResponse, setClientSetting, (std::string, clientSetting));
    REPEATABLE(GeneralResponse, getClientSetting);
    REQUEST(GeneralResponse, changeNickName, (std::string, nickName));
    REPEATABLE(ZizodBackpackDto, backpack);
    // The params may be left out and are then empty.
    REQUEST(ItemLogicResult, useItem, (std::string, packUniqueId), (int32_t, itemId), (TextMap, params, = {}));
    REQUEST(SellItemDto, sellItem, (std::string, packIdStr));
    // Adds a count, which sellItem does not take; both answer with a SellItemDto.
    REQUEST(SellItemDto, sellItem2, (std::string, packId), (int32_t, count));
    REPEATABLE(GeneralResponse, playerTeam, (std::string, playerId));
    REPEATABLE(GeneralResponse, monsterTeam, (int32_t, staticBattleId));
    REPEATABLE(GeneralResponse, errorLog, (std::string, msg));
    REPEATABLE(GeneralResponse, updateGcmId, (std::string, gcmId));
    REPEATABLE(GeneralResponse, updateDeviceInfo, (std::string, deviceInfo));
    REQUEST(GeneralResponse, socialShare, (int32_t, type));
    REPEATABLE(LeaderBoardDto, leaderBoard);
    REPEATABLE(ListDto, getChatCache); // of ChannelTalk
    REPEATABLE(TargetInfoDto, getBattleTarget, (int32_t, targetType), (std::string, targetId), (int32_t, teamIndex));
    REPEATABLE(PlayerExperienceDto, experience);
};

} // namespace zizod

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
    REQUEST(GeneralResponse, privateChat, (std::string, playerIdStr), (std::string, playerName),
            (std::string, message));
    REQUEST(GeneralResponse, itemToChannel, (int32_t, channelType), (int32_t, itemType), (std::string, uniqueId));
    REQUEST(GeneralResponse, itemToPrivateChat, (std::string, playerIdStr), (std::string, playerName),
            (int32_t, itemType), (std::string, uniqueId));
    REQUEST(GeneralResponse, settingDto);
    REQUEST(GeneralResponse, setting, (int32_t, gameMusic), (int32_t, gameSound), (int32_t, shock));
    REQUEST(GeneralResponse, setClientSetting, (std::string, clientSetting));
    REQUEST(GeneralResponse, getClientSetting);
    REQUEST(GeneralResponse, changeNickName, (std::string, nickName));
    REQUEST(ZizodBackpackDto, backpack);
    REQUEST(ItemLogicResult, useItem, (std::string, packUniqueId), (int32_t, itemId), (TextMap, params, = {}));
    REQUEST(SellItemDto, sellItem, (std::string, packIdStr));
    REQUEST(SellItemDto, sellItem2, (std::string, packId), (int32_t, count));
    REQUEST(GeneralResponse, playerTeam, (std::string, playerId));
    REQUEST(GeneralResponse, monsterTeam, (int32_t, staticBattleId));
    REQUEST(GeneralResponse, errorLog, (std::string, msg));
    REQUEST(GeneralResponse, updateGcmId, (std::string, gcmId));
    REQUEST(GeneralResponse, updateDeviceInfo, (std::string, deviceInfo));
    REQUEST(GeneralResponse, socialShare, (int32_t, type));
    REQUEST(LeaderBoardDto, leaderBoard);
    REQUEST(ListDto, getChatCache); // of ChannelTalk
    REQUEST(TargetInfoDto, getBattleTarget, (int32_t, targetType), (std::string, targetId), (int32_t, teamIndex));
    REQUEST(PlayerExperienceDto, experience);
};

} // namespace zizod

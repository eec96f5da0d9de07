#pragma once

#include "messages/battle.h"
#include "messages/envelope.h"
#include "messages/fashion.h"
#include "messages/vip.h"

namespace zizod {

struct PetDto;

/// The player; in leader boards, another one.
struct ZizodPlayerDto : GeneralResponse {
    static constexpr int32_t SpecialState_NON = 0, SpecialState_CONTESTING = 1;

    std::string id;
    int32_t grade = 0;
    int32_t exp = 0;
    std::string nickname;
    int32_t money = 0; // gold
    int32_t point = 0; // diamonds
    int32_t maxExp = 0;
    int32_t strength = 0; // stamina
    int32_t maxStrength = 0;
    int32_t maxPetCount = 0;
    std::string newbieStep; // finished tutorial groups, joined by ";"
    int32_t friendPoint = 0;
    int32_t capability = 0;
    Ref<AbstractBattleDto> battleData; // a battle still in progress, or none
    int32_t ownDefaultPet = 0;
    int32_t recoverStrengthTime = 0; // milliseconds to the next point of stamina
    int32_t arenaPoint = 0;
    int32_t prestige = 0; // medals
    int32_t score = 0;    // achievement points
    int32_t roleId = 0;   // the look worn
    int32_t battleRoomId = 0;
    std::string serverId;
    Ref<VipDto> vipDto;
    int32_t buyStrengthTimes = 0;
    std::string gcmId;
    std::string inviteId;
    std::string upperId;
    int32_t attackValue = 0;
    int32_t maxHp = 0;
    bool guest = false;
    std::string accountId;
    int32_t createIndex = 0;
    std::string sociatyId;
    int32_t contribute = 0;
    int32_t serverTime = 0; // seconds since 1970
    int32_t petFateWeaponFreeCount = 0;
    int32_t specialState = 0;
    bool is_zelt_vip = false;
    bool is_zelt_year_vip = false;
    bool is_super_zelt_vip = false;
    int32_t zelt_vip_level = 0;
    RECORD(ZizodPlayerDto, GeneralResponse, "com.trelo.zizod.msg.ZizodPlayerDto", id, grade, exp, nickname, money,
           point, maxExp, strength, maxStrength, maxPetCount, newbieStep, friendPoint, capability, battleData,
           ownDefaultPet, recoverStrengthTime, arenaPoint, prestige, score, roleId, battleRoomId, serverId, vipDto,
           buyStrengthTimes, gcmId, inviteId, upperId, attackValue, maxHp, guest, accountId, createIndex, sociatyId,
           contribute, serverTime, petFateWeaponFreeCount, specialState, is_zelt_vip, is_zelt_year_vip,
           is_super_zelt_vip, zelt_vip_level)
};

/// The account's role on a server.
struct RoleDto : GeneralResponse {
    std::string id; // empty while it has none
    int32_t grade = 0;
    std::string nickname;
    std::string accountId;
    RECORD(RoleDto, GeneralResponse, "com.trelo.zizod.msg.RoleDto", id, grade, nickname, accountId)
};

/// The token that opens the customer service's pages.
struct CustomTokenDto : GeneralResponse {
    std::string token;
    RECORD(CustomTokenDto, GeneralResponse, "com.trelo.zizod.msg.CustomTokenDto", token)
};

/// The red dot of one feature; pushed when it changes.
struct LabelDto : GeneralResponse {
    static constexpr int32_t LabelEnum_Mail = 0;
    static constexpr int32_t LabelEnum_SignIn = 1;
    static constexpr int32_t LabelEnum_CallHero = 2;
    static constexpr int32_t LabelEnum_Quest = 3;
    static constexpr int32_t LabelEnum_Rival = 4;
    static constexpr int32_t LabelEnum_Party = 5;
    static constexpr int32_t LabelEnum_Chat = 6;
    static constexpr int32_t LabelEnum_CreateSystemParty = 7;
    static constexpr int32_t LabelEnum_FristPay = 8;
    static constexpr int32_t LabelEnum_Expedition = 9;
    static constexpr int32_t LabelEnum_RivalScore = 10;
    static constexpr int32_t LabelEnum_Dovrel = 11;

    int32_t labelType = 0;
    bool hasChange = false;
    RECORD(LabelDto, GeneralResponse, "com.trelo.zizod.msg.LabelDto", labelType, hasChange)
};

/// All red dots and the god soul, asked for at the login and on a new day.
struct PlayerSummaryDto : GeneralResponse {
    Ref<ListDto> labels; // of LabelDto
    Ref<GodSoulInfoDto> godsoul;
    Ref<ListDto> createServerPartySummary; // of CreateServerPartySummaryDto
    RECORD(PlayerSummaryDto, GeneralResponse, "com.trelo.zizod.msg.PlayerSummaryDto", labels, godsoul,
           createServerPartySummary)
};

/// Which features have had their unlocking shown.
struct OpenFunctionStateDto : GeneralResponse {
    static constexpr int32_t OpenFunctionState_Fun1 = 0;
    static constexpr int32_t OpenFunctionState_Fun2 = 1;
    static constexpr int32_t OpenFunctionState_Fun3 = 2;
    static constexpr int32_t OpenFunctionState_Fun4 = 3;
    static constexpr int32_t OpenFunctionState_Fun5 = 4;
    static constexpr int32_t OpenFunctionState_Fun6 = 5;
    static constexpr int32_t OpenFunctionState_Fun7 = 6;
    static constexpr int32_t OpenFunctionState_Fun8 = 7;
    static constexpr int32_t OpenFunctionState_Fun9 = 8;
    static constexpr int32_t OpenFunctionState_Fun10 = 9;
    static constexpr int32_t OpenFunctionState_Fun11 = 10;
    static constexpr int32_t OpenFunctionState_Fun12 = 11;
    static constexpr int32_t OpenFunctionState_Fun13 = 12;
    static constexpr int32_t OpenFunctionState_Fun14 = 13;
    static constexpr int32_t OpenFunctionState_Fun15 = 14;
    static constexpr int32_t OpenFunctionState_Fun16 = 15;
    static constexpr int32_t OpenFunctionState_Fun17 = 16;
    static constexpr int32_t OpenFunctionState_Fun18 = 17;

    std::string stateStr; // a flag for each, joined by ";"; "0": still to be shown
    RECORD(OpenFunctionStateDto, GeneralResponse, "com.trelo.zizod.msg.OpenFunctionStateDto", stateStr)
};

/// The player's currencies, as totals.
struct WealthNotify : Record {
    std::string id;
    int32_t money = 0;
    int32_t point = 0;
    int32_t prestige = 0;
    int32_t arenaPoint = 0;
    int32_t friendPoint = 0;
    int32_t type = 0;
    int32_t score = 0;
    int32_t contribute = 0;
    RECORD(WealthNotify, Record, "com.trelo.zizod.msg.WealthNotify", id, money, point, prestige, arenaPoint,
           friendPoint, type, score, contribute)
};

/// The player's experience and level.
struct ExpNotify : Record {
    std::string playerId;
    int32_t exp = 0;
    int32_t maxExp = 0;
    int32_t grade = 0;
    int32_t maxStrength = 0;
    int32_t maxPetCount = 0;
    bool upgrade = false; // a level was gained; only then do the two caps count
    Many<Ref<PetDto>> modifyPet;
    RECORD(ExpNotify, Record, "com.trelo.zizod.msg.ExpNotify", playerId, exp, maxExp, grade, maxStrength, maxPetCount,
           upgrade, modifyPet)
};

/// The player's stamina.
struct StrengthNotify : Record {
    std::string playerId;
    int32_t strength = 0;
    int32_t maxStrength = 0;
    int32_t recoverTime = 0; // milliseconds to the next point
    RECORD(StrengthNotify, Record, "com.trelo.zizod.msg.StrengthNotify", playerId, strength, maxStrength, recoverTime)
};

/// The player's new fighting power.
struct CapabilityNotify : Record {
    std::string playerId;
    int32_t capability = 0;
    int32_t attackValue = 0;
    int32_t maxHp = 0;
    RECORD(CapabilityNotify, Record, "com.trelo.zizod.msg.CapabilityNotify", playerId, capability, attackValue, maxHp)
};

/// The server's clock, in seconds since 1970.
struct ServerTimeNotify : Record {
    int32_t serverTime = 0;
    RECORD(ServerTimeNotify, Record, "com.trelo.zizod.msg.ServerTimeNotify", serverTime)
};

/// The server has ended the login.
struct LogoutNotify : Record {
    RECORD(LogoutNotify, Record, "com.trelo.zizod.msg.LogoutNotify")
};

/// The account has logged in somewhere else.
struct DuplicateLoginNotify : Record {
    RECORD(DuplicateLoginNotify, Record, "cn.morun.player.msg.DuplicateLoginNotify")
};

/// A text that the server would like to see in a popup.
struct PopupNotify : Record {
    int32_t roleId = 0;
    std::string message;
    RECORD(PopupNotify, Record, "com.trelo.zizod.msg.PopupNotify", roleId, message)
};

/// A hint from the server.
struct TipsNotify : Record {
    std::string msg;
    RECORD(TipsNotify, Record, "com.trelo.zizod.msg.TipsNotify", msg)
};

/// One of the settings that the server can keep for a player.
struct SettingDto : Record {
    static constexpr int32_t SettingType_GameMusic = 0, SettingType_GameSound = 1, SettingType_Shock = 2;

    int32_t settingType = 0;
    int32_t value = 0;
    RECORD(SettingDto, Record, "com.trelo.zizod.setting.msg.SettingDto", settingType, value)
};

/// A text of settings that the server keeps for the client.
struct ClientSettingDto : GeneralResponse {
    std::string clientSetting;
    RECORD(ClientSettingDto, GeneralResponse, "com.trelo.zizod.setting.msg.ClientSettingDto", clientSetting)
};

} // namespace zizod

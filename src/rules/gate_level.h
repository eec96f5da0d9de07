#pragma once

#include "messages/config.h"

namespace zizod {

/// For each way that opens at a level of the player: the server's constant that holds it. The client's `Gate`s and the
/// gateway's refusals both take it from here, as in `config.*GateLevel::ladder`.
struct GateLevel {
    using Config = ZizodConfigDto;

    static constexpr auto campaign = &Config::LV_LIMIT_1;
    static constexpr auto specialStages = &Config::LV_LIMIT_13;
    static constexpr auto expedition = &Config::EXPEDITION_OPEN_LEVEL_LIMIT;
    static constexpr auto teamBattle = &Config::TEAM_BATTLE_LEVEL_LIMIT;

    static constexpr auto ladder = &Config::LV_LIMIT_9;
    static constexpr auto pk = &Config::LV_LIMIT_12;
    static constexpr auto ranked = &Config::LV_LIMIT_18;
    static constexpr auto tournament = &Config::PVP_MATCH_LEVEL;
    static constexpr auto contest = &Config::LV_LIMIT_20;
    static constexpr auto bet = &Config::LV_LIMIT_19;

    static constexpr auto heroes = &Config::LV_LIMIT_14;
    static constexpr auto enchanting = &Config::LV_LIMIT_3;
    static constexpr auto godSoul = &Config::LV_LIMIT_5;
    static constexpr auto fateWeapon = &Config::LV_LIMIT_16;
    static constexpr auto pantheon = &Config::LV_LIMIT_17;
    static constexpr auto equipment = &Config::EQUIP_LIMIT_GENERAL;
    static constexpr auto specialEquipment = &Config::EQUIP_LIMIT_SPECIAL;
    static constexpr auto equipmentStars = &Config::EQUIP_LIMIT_FACTOR;

    static constexpr auto guild = &Config::LV_LIMIT_15;
    static constexpr auto limitedStores = &Config::LV_LIMIT_6;
    static constexpr auto draws = &Config::LV_LIMIT_7;
};

} // namespace zizod

#pragma once

namespace zizod {

/// The notifications under which the pushes of the PvP modes are passed on, each with its record as data.
struct PvpEvents {
    static constexpr auto TITLE_MATCH_MONSTER = "TITLE_MATCH_MONSTER";
    static constexpr auto RANDOM_BATTLE_TIMEOUT = "randomBattleTimeout";
    static constexpr auto BATTLE_ROOM_CHANGE = "battleRoomChange";
    static constexpr auto MORA_RESULT = "moraResult";
    static constexpr auto BATTLE_START_NOTIFY = "BATTLE_START_NOTIFY";
    static constexpr auto ROOM_NOTIFY = "ROOM_NOTIFY";
    static constexpr auto CONTEST_DATA_CHANGE = "CONTEST_DATA_CHANGE";
};

} // namespace zizod

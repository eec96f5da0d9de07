/*
 * Stores each pushed time in the session, then compares its local day with the previous one.
 */
#include "shell/server_time.h"

#include "base/local_time.h"
#include "shell/on.h"
#include "shell/records/player_info.h"
#include "shell/session.h"

#include <utility>

namespace zizod {

namespace {

struct PushedTime {
    int seconds = 0;
};

// Pairs compare by year first, so 1 January 2022 (122, 0) comes after 31 December 2021 (121, 364).
std::pair<int, int> localDay(int seconds) {
    const std::tm date = localTime(seconds);
    return {date.tm_year, date.tm_yday};
}

} // namespace

int ServerTimeManager::serverTime() { return Session::get<PushedTime>().seconds; }

bool ServerTimeManager::advanceTo(int seconds) {
    const auto player = PlayerInfo::playerDto();
    if (!player) return false;
    const int before = std::exchange(Session::get<PushedTime>().seconds, seconds);
    // The first push has no predecessor and is measured against the login's time.
    const bool newDay = localDay(seconds) > localDay(before ? before : player->serverTime);
    post(DATE_CHANGE_CHECK_TIME);
    if (newDay) post(DATE_CHANGE);
    return newDay;
}

} // namespace zizod

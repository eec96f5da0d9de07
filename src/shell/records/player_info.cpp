#include "shell/records/player_info.h"

#include "platform/loop.h"
#include "shell/channel_kit.h"
#include "shell/on.h"
#include "shell/session.h"

#include <algorithm>

namespace zizod {

namespace {

constexpr int floatingButtonY = 2000;

struct PlayerState {
    Ref<ZizodPlayerDto> player;
    Ms arrived{};
    Ms strengthTimeSaved{};
    LoginVO login;
};

PlayerState& state() { return Session::get<PlayerState>(); }

} // namespace

Ref<ZizodPlayerDto> PlayerInfo::playerDto() { return state().player; }

void PlayerInfo::playerDto(Ref<ZizodPlayerDto> player) {
    state().player = player;
    state().arrived = Loop::get().now();
    if (!player) return;
    auto& kit = ChannelKit::current();
    kit.setRole(std::to_string(player->roleId), player->nickname);
    kit.setRank(std::to_string(player->grade));
    kit.floatInit(floatingButtonY);
    saveStrengthTime(player->recoverStrengthTime);
}

LoginVO& PlayerInfo::loginVO() { return state().login; }

int PlayerInfo::level() { return state().player ? state().player->grade : 0; }

int PlayerInfo::vipLevel() {
    const auto player = playerDto();
    return player && player->vipDto ? std::max(player->vipDto->id, 1) - 1 : 0;
}

int64_t PlayerInfo::getCurTime() {
    const auto player = playerDto();
    if (!player) return Loop::get().date() * 1000;
    return int64_t{player->serverTime} * 1000 + (Loop::get().now() - state().arrived).count();
}

void PlayerInfo::saveStrengthTime(int milliseconds) {
    const auto player = playerDto();
    if (!player) return;
    player->recoverStrengthTime = milliseconds;
    state().strengthTimeSaved = Loop::get().now();
    post(STRENGTH_NOTIFY);
}

int PlayerInfo::getStrengthLeftTime() {
    const auto player = playerDto();
    if (!player) return 0;
    const Ms left = Ms(player->recoverStrengthTime) - (Loop::get().now() - state().strengthTimeSaved);
    return static_cast<int>(std::max<int64_t>(0, left.count() / 1000));
}

void PlayerInfo::reset() { Session::renew(); }

} // namespace zizod

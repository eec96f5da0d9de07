/*
 * Keeps the player's record in the session and passes changes to it through `change`, which does
 * nothing without a player. `changeAndPost` adds a notification once the step is done, so
 * listeners, which run inside the call, read the new values. The server's time and the stamina
 * countdown aren't ticked: each is worked out on demand from a stored value and the loop's time
 * when it was stored.
 */
#include "shell/records/player_info.h"

#include "base/text.h"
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
    // The loop's time when the record came; `getCurTime` counts from it.
    Ms arrived{};
    // The loop's time when `recoverStrengthTime` was last set; the countdown runs from it.
    Ms strengthTimeSaved{};
    LoginVO login;
};

PlayerState& state() { return Session::get<PlayerState>(); }

// The local reference holds on to the record while the step runs, even if a listener puts another
// in its place.
template<class Step> void change(Step step) {
    if (const auto player = state().player) step(*player);
}

template<class Step> void changeAndPost(const char* news, Step step) {
    change([&](ZizodPlayerDto& player) {
        step(player);
        post(news);
    });
}

} // namespace

Ref<const ZizodPlayerDto> PlayerInfo::playerDto() { return state().player; }

void PlayerInfo::playerDto(Ref<ZizodPlayerDto> player) {
    // The record must be in place first, because `saveStrengthTime` at the end writes to it and
    // posts. A null record clears the player and stops there, without telling the kit or posting.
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

// Call it only after the login, as the id comes from the record. Player "17" and key "sound" give
// "17sound".
std::string PlayerInfo::ownKey(const std::string& key) { return playerDto()->id + key; }

void PlayerInfo::update(const WealthNotify& push) {
    changeAndPost(WEALTH_NOTIFY, [&](auto& player) {
        player.money = push.money;
        player.point = push.point;
        player.prestige = push.prestige;
        player.arenaPoint = push.arenaPoint;
        player.friendPoint = push.friendPoint;
        player.score = push.score;
        player.contribute = push.contribute;
    });
    // This `post` goes past `changeAndPost`, so it checks for the player itself.
    if (state().player) post(UPDATA_ARENAPOINT);
}

void PlayerInfo::update(const ExpNotify& push) {
    changeAndPost(EXP_NOTIFY, [&](auto& player) {
        player.exp = push.exp;
        player.maxExp = push.maxExp;
        player.grade = push.grade;
    });
    // Only a level-up brings new maximums. They are set after `EXP_NOTIFY` has gone out, so its
    // listeners still see the old ones; `STRENGTH_NOTIFY` follows.
    if (!push.upgrade) return;
    changeAndPost(STRENGTH_NOTIFY, [&](auto& player) {
        player.maxStrength = push.maxStrength;
        player.maxPetCount = push.maxPetCount;
    });
}

void PlayerInfo::update(const StrengthNotify& push) {
    // Changed without a notification: `saveStrengthTime` posts once all three values are in.
    change([&](auto& player) {
        player.strength = push.strength;
        player.maxStrength = push.maxStrength;
    });
    saveStrengthTime(push.recoverTime);
}

void PlayerInfo::update(const CapabilityNotify& push) {
    change([&](auto& player) {
        const int before = std::exchange(player.capability, push.capability);
        // A rise from 500 to 620 posts 120, a fall posts a negative number. The subtraction is
        // done in 64 bits so that it can't overflow.
        post(CAPABILITY_NOTIFY, static_cast<int>(int64_t{push.capability} - before));
    });
}

void PlayerInfo::updateDayCounts(const ZizodPlayerDto& record) {
    changeAndPost(DAY_COUNTS_CHANGED, [&](auto& player) {
        player.petFateWeaponFreeCount = record.petFateWeaponFreeCount;
        player.buyStrengthTimes = record.buyStrengthTimes;
    });
}

void PlayerInfo::countBoughtStrength() {
    changeAndPost(DAY_COUNTS_CHANGED, [](auto& player) { ++player.buyStrengthTimes; });
}

void PlayerInfo::useFreeFosterings(int times) {
    changeAndPost(DAY_COUNTS_CHANGED, [times](auto& player) {
        // Stops at 0: 2 free ones less 5 leave 0. Subtracting as `double` avoids integer overflow.
        player.petFateWeaponFreeCount = toWhole(std::max(0.0, double(player.petFateWeaponFreeCount) - times));
    });
}

void PlayerInfo::rename(const std::string& name) {
    changeAndPost(NAME_CHANGED, [&](auto& player) { player.nickname = name; });
}

void PlayerInfo::wear(int fashionId) {
    changeAndPost(UPDATE_FASHION, [fashionId](auto& player) { player.roleId = fashionId; });
}

void PlayerInfo::vip(Ref<VipDto> level) {
    change([&](auto& player) { player.vipDto = std::move(level); });
}

void PlayerInfo::buyPoint(int points) {
    change([points](auto& player) {
        if (player.vipDto) player.vipDto->buyPoint = points;
    });
}

void PlayerInfo::guild(const std::string& id) {
    change([&](auto& player) { player.sociatyId = id; });
}

void PlayerInfo::finishLessons(int group) {
    // Groups are joined with semicolons: "3" and group 5 make "3;5", while the first group stands
    // alone.
    change(
        [group](auto& player) { player.newbieStep += (player.newbieStep.empty() ? "" : ";") + std::to_string(group); });
}

void PlayerInfo::battle(Ref<AbstractBattleDto> state) {
    change([&](auto& player) { player.battleData = std::move(state); });
}

void PlayerInfo::resumeContest() {
    change([](auto& player) { player.specialState = ZizodPlayerDto::SpecialState_NON; });
}

int PlayerInfo::level() { return state().player ? state().player->grade : 0; }

int PlayerInfo::vipLevel() {
    const auto player = playerDto();
    // Id 4 shows as level 3. Ids of 1 and below show as 0, like a missing record.
    return player && player->vipDto ? std::max(player->vipDto->id, 1) - 1 : 0;
}

int64_t PlayerInfo::getCurTime() {
    const auto player = playerDto();
    if (!player) return Loop::get().date() * 1000;
    // Widened before the multiplication, since today's seconds times 1000 don't fit in 32 bits. A
    // server time of 1000 read 2500 ms after the login gives 1002500.
    return int64_t{player->serverTime} * 1000 + (Loop::get().now() - state().arrived).count();
}

void PlayerInfo::saveStrengthTime(int milliseconds) {
    changeAndPost(STRENGTH_NOTIFY, [milliseconds](auto& player) {
        player.recoverStrengthTime = milliseconds;
        // Taken together with the new value and before the post, so that a listener asking for the
        // time left gets a matching pair.
        state().strengthTimeSaved = Loop::get().now();
    });
}

int PlayerInfo::getStrengthLeftTime() {
    const auto player = playerDto();
    if (!player) return 0;
    const Ms left = Ms(player->recoverStrengthTime) - (Loop::get().now() - state().strengthTimeSaved);
    // Of 61900 ms set 2000 ms ago, 59900 remain, which gives 59. Once the time has run out it
    // stays at 0.
    return static_cast<int>(std::max<int64_t>(0, left.count() / 1000));
}

void PlayerInfo::reset() { Session::renew(); }

} // namespace zizod

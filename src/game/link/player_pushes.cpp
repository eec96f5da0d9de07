#include "game/link/player_pushes.h"

#include "base/string_utils.h"
#include "display/frame_clock.h"
#include "game/coop_sdk.h"
#include "game/data/pet_team_data.h"
#include "game/feature_hooks.h"
#include "shell/channel_kit.h"
#include "shell/on.h"
#include "shell/records/player_info.h"
#include "shell/session.h"
#include "ui/scenes.h"

namespace zizod {

namespace {

constexpr double levelUpDelay = 0.2;
constexpr size_t mostNotices = 20;

struct WealthHold {
    bool holding = false;
    Ref<WealthNotify> push;
};

struct Notices {
    std::deque<std::string> waiting;
};

void levelUp(ZizodPlayerDto& player, const ExpNotify& push, int levelBefore) {
    ChannelKit::current().uploadUserInfo(UserInfoReport::LEVEL_UP);
    player.maxStrength = push.maxStrength;
    player.maxPetCount = push.maxPetCount;
    post(PlayerInfo::STRENGTH_NOTIFY);
    // After a battle it is the result window that congratulates.
    if (Scenes::currentScene() && !Scenes::inBattle())
        after(Session::scope(), levelUpDelay, [levelBefore] { FeatureHooks::get().openLevelUp(levelBefore); });
}

} // namespace

void WealthNotifyProcessor::process(Ref<WealthNotify> push) {
    const auto player = PlayerInfo::playerDto();
    if (!player) return;
    if (auto& hold = Session::get<WealthHold>(); hold.holding) {
        hold.push = push;
        return;
    }
    player->money = push->money;
    player->point = push->point;
    player->prestige = push->prestige;
    player->arenaPoint = push->arenaPoint;
    player->friendPoint = push->friendPoint;
    player->score = push->score;
    player->contribute = push->contribute;
    post(PlayerInfo::WEALTH_NOTIFY);
    post(PlayerInfo::UPDATA_ARENAPOINT);
}

void WealthNotifyProcessor::hold() { Session::get<WealthHold>().holding = true; }

void WealthNotifyProcessor::showNotify() {
    const auto push = Session::get<WealthHold>().push;
    forget();
    if (push) process(push);
}

void WealthNotifyProcessor::forget() { Session::get<WealthHold>() = {}; }

void NoticeNotifyProcessor::process(Ref<GeneralBroadcastNotify> push) {
    auto& waiting = Session::get<Notices>().waiting;
    waiting.push_back(StringUtils::htmlFontColorCheck(push->message));
    // The first may be passing just now.
    if (waiting.size() > 1 + mostNotices) waiting.erase(waiting.begin() + 1);
    post(NOTICE_NOTIFY);
}

const std::deque<std::string>& NoticeNotifyProcessor::sNoticeList() { return Session::get<Notices>().waiting; }

void NoticeNotifyProcessor::dropFirst() {
    if (auto& waiting = Session::get<Notices>().waiting; !waiting.empty()) waiting.pop_front();
}

void ExpNotifyProcessor::process(Ref<ExpNotify> push) {
    const auto player = PlayerInfo::playerDto();
    if (!player) return;
    player->exp = push->exp;
    player->maxExp = push->maxExp;
    const int levelBefore = std::exchange(player->grade, push->grade);
    post(PlayerInfo::EXP_NOTIFY);
    if (push->upgrade) levelUp(*player, *push, levelBefore);
    PetTeamData::updatePets({push->modifyPet.begin(), push->modifyPet.end()});
    ChannelKit::current().setRank(std::to_string(player->grade));
}

void PlayerRecordProcessor::process(Ref<ZizodPlayerDto> push) {
    const auto player = PlayerInfo::playerDto();
    if (!player) return;
    player->petFateWeaponFreeCount = push->petFateWeaponFreeCount;
    player->buyStrengthTimes = push->buyStrengthTimes;
    post(DAY_COUNTS_CHANGED);
}

void StrengthNotifyProcessor::process(Ref<StrengthNotify> push) {
    const auto player = PlayerInfo::playerDto();
    if (!player) return;
    player->strength = push->strength;
    player->maxStrength = push->maxStrength;
    PlayerInfo::saveStrengthTime(push->recoverTime);
}

void CapabilityNotifyProcessor::process(Ref<CapabilityNotify> push) {
    const auto player = PlayerInfo::playerDto();
    if (!player) return;
    const int before = std::exchange(player->capability, push->capability);
    post(PlayerInfo::CAPABILITY_NOTIFY, static_cast<int>(int64_t{push->capability} - before));
}

} // namespace zizod

/*
 * Applies the server's pushes about the player to `PlayerInfo` and queues the notices for the
 * banner. Wealth pushes pass straight through unless a hold is on; then the newest waits until
 * `showNotify` applies it or `forget` drops it. The hold and the queue live in the session, so the
 * static methods share them from call to call.
 */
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

// The report goes out in any case. Whether the window follows is decided now, not when the 0.2 s
// are over.
void congratulate(int levelBefore) {
    ChannelKit::current().uploadUserInfo(UserInfoReport::LEVEL_UP);
    // After a battle it is the result window that congratulates.
    if (Scenes::currentScene() && !Scenes::inBattle())
        after(Session::scope(), levelUpDelay, [levelBefore] { FeatureHooks::get().openLevelUp(levelBefore); });
}

} // namespace

void WealthNotifyProcessor::process(Ref<WealthNotify> push) {
    if (auto& hold = Session::get<WealthHold>(); hold.holding)
        hold.push = push;
    else
        PlayerInfo::update(*push);
}

void WealthNotifyProcessor::hold() { Session::get<WealthHold>().holding = true; }

void WealthNotifyProcessor::showNotify() {
    // Copied out first, because `forget` clears the slot. The hold must have ended before
    // `process` runs, or the push would be stored again instead of applied.
    const auto push = Session::get<WealthHold>().push;
    forget();
    if (push) process(push);
}

void WealthNotifyProcessor::forget() { Session::get<WealthHold>() = {}; }

void NoticeNotifyProcessor::process(Ref<GeneralBroadcastNotify> push) {
    auto& waiting = Session::get<Notices>().waiting;
    // With 21 notices waiting, the next makes 22 and the second oldest goes: the first and the
    // twenty newest stay.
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
    // Without a player's record the whole push is dropped, heroes included.
    if (!PlayerInfo::playerDto()) return;
    // Must be read before the update, which may change the level.
    const int levelBefore = PlayerInfo::level();
    PlayerInfo::update(*push);
    if (push->upgrade) congratulate(levelBefore);
    PetTeamData::updatePets({push->modifyPet.begin(), push->modifyPet.end()});
    ChannelKit::current().setRank(std::to_string(PlayerInfo::level()));
}

void PlayerRecordProcessor::process(Ref<ZizodPlayerDto> push) { PlayerInfo::updateDayCounts(*push); }

void StrengthNotifyProcessor::process(Ref<StrengthNotify> push) { PlayerInfo::update(*push); }

void CapabilityNotifyProcessor::process(Ref<CapabilityNotify> push) { PlayerInfo::update(*push); }

} // namespace zizod

#include "game/data/summary_instance.h"

#include "connector/actions/login_action.h"
#include "connector/ask.h"
#include "game/data/red_dots.h"
#include "shell/on.h"
#include "shell/records/player_info.h"
#include "shell/records/rows.h"
#include "shell/server_time.h"
#include "ui/scenes.h"

namespace zizod {

namespace {

constexpr std::pair<int, const char*> announcedLabels[] = {
    {LabelDto::LabelEnum_SignIn, RedDots::LOGIN_REWARD},
    {LabelDto::LabelEnum_Quest, RedDots::EVENT_QUEST_UPDATE},
    {LabelDto::LabelEnum_Rival, RedDots::CHALLENGE_UPDATE},
    {LabelDto::LabelEnum_Party, RedDots::ACTIVITY_UPDATE},
    {LabelDto::LabelEnum_CreateSystemParty, RedDots::SERVER_OPEN_UPDATE},
    {LabelDto::LabelEnum_RivalScore, RedDots::CHALLENGE_UPDATE},
};

void refreshFlags(const PlayerSummaryDto& summary) {
    for (const auto& label : itemsOf<LabelDto>(summary.labels)) {
        const int key = label->labelType;
        if (PlayerInfo::tipsDict().contains(key) && PlayerInfo::tipsDict(key) == label->hasChange) continue;
        PlayerInfo::tipsDict(key, label->hasChange);
        for (const auto& [type, notification] : announcedLabels)
            if (type == key) post(notification);
    }
}

} // namespace

void SummaryInstance::refresh() { ask(LoginAction::playerSummary(false), "概要信息").apply(refreshFlags); }

void SummaryInstance::init(Scope& owner) {
    on(owner, ServerTimeManager::DATE_CHANGE, [] {
        if (Scenes::inBattle()) return;
        refresh();
        post(DAY_OVER);
    });
}

} // namespace zizod

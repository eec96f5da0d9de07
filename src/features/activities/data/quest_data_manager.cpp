#include "features/activities/data/quest_data_manager.h"

#include "game/data/red_dots.h"
#include "shell/on.h"
#include "shell/records/player_info.h"
#include "shell/session.h"

namespace zizod {

namespace {

struct QuestLog {
    std::map<int, Ref<PlayerQuestDto>> quests;
};

Ref<PlayerQuestDto> heldQuest(int id) {
    const auto found = QuestDataManager::quests().find(id);
    return found == QuestDataManager::quests().end() ? nullptr : found->second;
}

} // namespace

const std::map<int, Ref<PlayerQuestDto>>& QuestDataManager::quests() { return Session::get<QuestLog>().quests; }

void QuestDataManager::keep(const std::vector<Ref<PlayerQuestDto>>& listed) {
    auto& held = Session::get<QuestLog>().quests;
    held.clear();
    for (const auto& one : listed)
        if (one && one->quest) held[one->quest->id] = one;
    post(RedDots::EVENT_QUEST_UPDATE);
}

void QuestDataManager::statusChanged(Ref<QuestStatusNotify> push) {
    if (push->status != QuestStatusNotify::QuestStatus_Done) return;
    PlayerInfo::tipsDict(LabelDto::LabelEnum_Quest, true);
    if (const auto held = heldQuest(push->questId)) held->status = push->status;
    post(RedDots::EVENT_QUEST_UPDATE);
}

void QuestDataManager::progressed(Ref<QuestProgressNotify> push) {
    const auto held = heldQuest(push->id);
    if (!held || !held->quest) return;
    held->quest->goals = push->goals;
    post(RedDots::EVENT_QUEST_UPDATE);
}

} // namespace zizod

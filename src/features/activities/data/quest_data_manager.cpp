#include "features/activities/data/quest_data_manager.h"

#include "connector/actions/quest_action.h"
#include "connector/ask.h"
#include "game/data/red_dots.h"
#include "game/gain.h"
#include "shell/on.h"
#include "shell/session.h"
#include "shell/sound_manager.h"

#include <algorithm>

namespace zizod {

namespace {

constexpr int QUEST_MIN = 1, QUEST_MAX = 10000;

struct QuestLog {
    std::map<int, Ref<PlayerQuestDto>> quests;
};

Ref<PlayerQuestDto> heldQuest(int id) {
    const auto found = QuestDataManager::quests().find(id);
    return found == QuestDataManager::quests().end() ? nullptr : found->second;
}

} // namespace

const std::map<int, Ref<PlayerQuestDto>>& QuestDataManager::quests() { return Session::get<QuestLog>().quests; }

std::vector<Ref<PlayerQuestDto>> QuestDataManager::sorted() {
    std::vector<Ref<PlayerQuestDto>> shown;
    for (const auto& [id, one] : quests())
        if (one->quest->categoryId >= QUEST_MIN && one->quest->categoryId <= QUEST_MAX) shown.push_back(one);
    std::ranges::stable_sort(shown, {}, [](const auto& one) {
        return std::tuple(one->status != PlayerQuestDto::QuestStatus_Done, -double(one->status), one->mainQuestId);
    });
    return shown;
}

void QuestDataManager::askQuests() {
    ask(QuestAction::refresh(QUEST_MIN, QUEST_MAX)).then(Session::scope(), [](ListDto& reply) {
        keep(reply.itemsOf<PlayerQuestDto>());
    });
}

void QuestDataManager::keep(const std::vector<Ref<PlayerQuestDto>>& listed) {
    auto& held = Session::get<QuestLog>().quests;
    held.clear();
    for (const auto& one : listed)
        if (one && one->quest) held[one->quest->id] = one;
    const auto isDone = [](const auto& entry) { return entry.second->status == PlayerQuestDto::QuestStatus_Done; };
    RedDots::set(LabelDto::LabelEnum_Quest, std::ranges::any_of(held, isDone));
    post(EVENT_QUEST_UPDATE);
}

void QuestDataManager::submit(const PlayerQuestDto& quest) {
    ask(QuestAction::submit(quest.mainQuestId)).apply([](ListDto& reply) {
        SoundManager::addEffectMusic(SoundStaticFinal::BTN_CLICK);
        for (const auto& reward : reply.itemsOf<ZizodQuestRewardDto>()) gain(reward->petOrItemDto);
        askQuests();
        post(EVENT_QUEST_DONE);
    });
}

void QuestDataManager::statusChanged(Ref<QuestStatusNotify> push) {
    if (push->status != QuestStatusNotify::QuestStatus_Done) return;
    RedDots::set(LabelDto::LabelEnum_Quest, true);
    if (const auto held = heldQuest(push->questId)) held->status = push->status;
    post(EVENT_QUEST_UPDATE);
}

void QuestDataManager::progressed(Ref<QuestProgressNotify> push) {
    const auto held = heldQuest(push->id);
    if (!held || !held->quest) return;
    held->quest->goals = push->goals;
    post(EVENT_QUEST_UPDATE);
}

} // namespace zizod

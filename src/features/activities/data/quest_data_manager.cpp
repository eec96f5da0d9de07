/*
 * Keeps the player's quests by id and derives the red dot and the update event from them. A
 * refresh is asked for by a range of category ids, and its reply goes to `keep`, which rebuilds
 * the log and ends in `hasQuestDone`. Pushes change single held quests in place. After a submitted
 * quest all are asked for again.
 */
#include "features/activities/data/quest_data_manager.h"

#include "connector/actions/quest_action.h"
#include "game/data/fetched.h"
#include "game/data/red_dots.h"
#include "game/gain.h"
#include "shell/on.h"
#include "shell/records/rows.h"
#include "shell/session.h"
#include "shell/sound_manager.h"

#include <algorithm>

namespace zizod {

namespace {

using Quests = QuestDataManager;

// The ranges adjoin without overlap: 100 is still an everyday quest, 101 a main one. `ALL` is
// built from the outer ends, so it has to come last in this declaration and widens with them.
constexpr QuestScope EVERYDAY{1, 100}, MAIN{101, 900}, ACTIVITY{901, 10000}, ALL{EVERYDAY.lower, ACTIVITY.upper};

struct QuestLog {
    std::map<int, Ref<PlayerQuestDto>> quests;
    Ref<QuestStatusNotify> lastStatus;
    Ref<QuestProgressNotify> lastProgress;
};

Ref<PlayerQuestDto> heldQuest(int id) {
    const auto found = Quests::quests().find(id);
    return found == Quests::quests().end() ? nullptr : found->second;
}

} // namespace

QuestScope QuestDataManager::getQuestScopeForType(int type) {
    switch (type) {
    case QUEST_TYPE_MAIN: return MAIN;
    case QUEST_TYPE_EVERYDAY: return EVERYDAY;
    case QUEST_TYPE_ACTIVITY: return ACTIVITY;
    default: return ALL;
    }
}

// Main is also the answer for an id outside all ranges, so 500 and 20000 both count as main.
int QuestDataManager::getTypeByCategoryId(int categoryId) {
    if (EVERYDAY.holds(categoryId)) return QUEST_TYPE_EVERYDAY;
    return ACTIVITY.holds(categoryId) ? QUEST_TYPE_ACTIVITY : QUEST_TYPE_MAIN;
}

const std::map<int, Ref<PlayerQuestDto>>& QuestDataManager::quests() { return Session::get<QuestLog>().quests; }

std::vector<Ref<PlayerQuestDto>> QuestDataManager::getQuestForType(int type) {
    std::vector<Ref<PlayerQuestDto>> found;
    // `quest` can be read unchecked, because `keep` admits no record without it.
    for (const auto& [id, one] : quests())
        if (getQuestScopeForType(type).holds(one->quest->categoryId)) found.push_back(one);
    return found;
}

std::vector<Ref<PlayerQuestDto>> QuestDataManager::sorted() {
    auto shown = getQuestForType(QUEST_TYPE_All);
    // Done quests come first, then the others by falling status, then by `mainQuestId`. As a
    // double the status can be negated without wrapping, whatever its integer type.
    std::ranges::stable_sort(shown, {}, [](const auto& one) {
        return std::tuple(one->status != PlayerQuestDto::QuestStatus_Done, -double(one->status), one->mainQuestId);
    });
    return shown;
}

// More than a query: each call sets the dot and posts the update event. A listener to that event
// mustn't call it, or it would set itself off again.
bool QuestDataManager::hasQuestDone() {
    const bool done = std::ranges::any_of(
        quests(), [](const auto& entry) { return entry.second->status == PlayerQuestDto::QuestStatus_Done; });
    RedDots::set(LabelDto::LabelEnum_Quest, done);
    post(EVENT_QUEST_UPDATE);
    return done;
}

void QuestDataManager::askQuestsByType(int type) {
    const auto [lower, upper] = getQuestScopeForType(type);
    fetchInto(QuestAction::refresh(lower, upper), "",
              [](const Ref<ListDto>& reply) { keep(itemsOf<PlayerQuestDto>(reply)); });
}

void QuestDataManager::askQuestsByCategoryId(int categoryId) { askQuestsByType(getTypeByCategoryId(categoryId)); }

// The log is replaced as a whole, so a quest that isn't listed is gone afterwards. Of two with the
// same id the later stays. An empty list also puts the dot out, as `hasQuestDone` runs in any
// case.
void QuestDataManager::keep(const std::vector<Ref<PlayerQuestDto>>& listed) {
    auto& held = Session::get<QuestLog>().quests;
    held.clear();
    for (const auto& one : listed)
        if (one && one->quest) held[one->quest->id] = one;
    hasQuestDone();
}

// The request goes by `mainQuestId`, while the log is keyed by `quest->id`; the two mustn't be
// exchanged. `EVENT_QUEST_DONE` doesn't wait for the refreshed list, whose arrival is told by
// `EVENT_QUEST_UPDATE`.
void QuestDataManager::submit(const PlayerQuestDto& quest) {
    ask(QuestAction::submit(quest.mainQuestId)).apply([](ListDto& reply) {
        SoundManager::addEffectMusic(SoundStaticFinal::BTN_CLICK);
        for (const auto& reward : reply.itemsOf<ZizodQuestRewardDto>()) gain(reward->petOrItemDto);
        askQuestsByType(QUEST_TYPE_All);
        post(EVENT_QUEST_DONE);
    });
}

void QuestProcessor::process(Ref<QuestStatusNotify> push) {
    Session::get<QuestLog>().lastStatus = push;
    // Any other status is only remembered, and the held quest keeps its own.
    if (push->status != QuestStatusNotify::QuestStatus_Done) return;
    // Lit even when the quest isn't held, so the dot can be ahead of the log until the next
    // refresh.
    RedDots::set(LabelDto::LabelEnum_Quest, true);
    if (const auto held = heldQuest(push->questId)) held->status = push->status;
    post(Quests::EVENT_QUEST_UPDATE);
}

Ref<QuestStatusNotify> QuestProcessor::sNotify() { return Session::get<QuestLog>().lastStatus; }

// The goals are replaced as a whole, while status and red dot stay as they are. Progress for a
// quest that isn't held is remembered but posts nothing.
void QuestProgressProcessor::process(Ref<QuestProgressNotify> push) {
    Session::get<QuestLog>().lastProgress = push;
    const auto held = heldQuest(push->id);
    if (!held || !held->quest) return;
    held->quest->goals = push->goals;
    post(Quests::EVENT_QUEST_UPDATE);
}

Ref<QuestProgressNotify> QuestProgressProcessor::sNotify() { return Session::get<QuestLog>().lastProgress; }

} // namespace zizod

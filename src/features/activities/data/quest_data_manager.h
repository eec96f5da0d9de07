#pragma once

#include "messages/quest.h"

#include <map>
#include <vector>

namespace zizod {

/// The categories of one type of quests, both ends included.
struct QuestScope {
    int lower = 0, upper = 0;

    bool holds(int categoryId) const { return categoryId >= lower && categoryId <= upper; }
};

/// The player's quests as the server last listed them, kept current by its pushes.
class QuestDataManager {
public:
    static constexpr int QUEST_TYPE_All = -1, QUEST_TYPE_MAIN = 0, QUEST_TYPE_EVERYDAY = 1, QUEST_TYPE_ACTIVITY = 2;

    /// The list has changed, or a quest's status or progress.
    static constexpr auto EVENT_QUEST_UPDATE = "EVENT_QUEST_UPDATE";
    /// A quest's reward has been taken.
    static constexpr auto EVENT_QUEST_DONE = "event_quest_done";

    /// That of all quests for a type which there isn't.
    static QuestScope getQuestScopeForType(int type);
    /// A category outside of all scopes counts as one of the main quests.
    static int getTypeByCategoryId(int categoryId);

    /// By the quest's id.
    static const std::map<int, Ref<PlayerQuestDto>>& quests();
    static std::vector<Ref<PlayerQuestDto>> getQuestForType(int type);
    /// Those of a known category, in the order of the quest log: what can be claimed comes first.
    static std::vector<Ref<PlayerQuestDto>> sorted();
    /// Whether a reward waits. The red dot is set accordingly, and `EVENT_QUEST_UPDATE` posted.
    static bool hasQuestDone();

    /// Asks the server for the quests of a type. Only these are held afterwards.
    static void askQuestsByType(int type);
    static void askQuestsByCategoryId(int categoryId);
    /// Takes the server's list in place of the one held.
    static void keep(const std::vector<Ref<PlayerQuestDto>>& listed);
    /// Takes the reward of a quest that is done.
    static void submit(const PlayerQuestDto& quest);
};

/// Takes the news that a quest is done. Any other status is left to the next list.
struct QuestProcessor {
    static void process(Ref<QuestStatusNotify> push);
    /// The last push; none before the first.
    static Ref<QuestStatusNotify> sNotify();
};

/// Takes the progress of a quest's goals.
struct QuestProgressProcessor {
    static void process(Ref<QuestProgressNotify> push);
    static Ref<QuestProgressNotify> sNotify();
};

} // namespace zizod

#pragma once

#include "messages/quest.h"

#include <map>
#include <vector>

namespace zizod {

/// The player's quests as the server last listed them, kept current by its pushes.
class QuestDataManager {
public:
    /// The list has changed, or a quest's status or progress.
    static constexpr auto EVENT_QUEST_UPDATE = "EVENT_QUEST_UPDATE";
    /// A quest's reward has been taken.
    static constexpr auto EVENT_QUEST_DONE = "event_quest_done";

    /// By the quest's id.
    static const std::map<int, Ref<PlayerQuestDto>>& quests();
    /// Those of a known category, in the order of the quest log: what can be claimed comes first.
    static std::vector<Ref<PlayerQuestDto>> sorted();

    /// Asks the server for all quests.
    static void askQuests();
    /// Takes the server's list in place of the one held.
    static void keep(const std::vector<Ref<PlayerQuestDto>>& listed);
    /// Takes the reward of a quest that is done.
    static void submit(const PlayerQuestDto& quest);

    /// Acts only on a quest that is done.
    static void statusChanged(Ref<QuestStatusNotify> push);
    static void progressed(Ref<QuestProgressNotify> push);
};

} // namespace zizod

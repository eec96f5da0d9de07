#pragma once

#include "messages/quest.h"

#include <map>
#include <vector>

namespace zizod {

/// The player's quests as the server last listed them, kept current by its pushes.
class QuestDataManager {
public:
    /// By the quest's id.
    static const std::map<int, Ref<PlayerQuestDto>>& quests();
    /// Takes the server's list in place of the one held, and posts `RedDots::EVENT_QUEST_UPDATE`.
    static void keep(const std::vector<Ref<PlayerQuestDto>>& listed);

    /// Acts only on a quest that is done: its red dot goes on.
    static void statusChanged(Ref<QuestStatusNotify> push);
    static void progressed(Ref<QuestProgressNotify> push);
};

} // namespace zizod

#pragma once

#include "messages/quest.h"

#include <map>

namespace zizod {

/// The player's quests as the server last listed them, kept current by its pushes.
class QuestDataManager {
public:
    /// By the quest's id.
    static std::map<int, Ref<PlayerQuestDto>>& quests();

    /// Acts only on a quest that is done: its red dot goes on.
    static void statusChanged(Ref<QuestStatusNotify> push);
    static void progressed(Ref<QuestProgressNotify> push);
};

} // namespace zizod

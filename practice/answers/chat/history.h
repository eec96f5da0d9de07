#pragma once

#include "messages/chat.h"
#include "practice/realm.h"

namespace zizod::practice {

/// The last lines of the world channel, oldest first. It begins with the world's own.
struct History : Record {
    Many<Value> lines; // of ChannelTalk and ChannelItemNotify
    RECORD(History, Record, "practice.History", lines)

    void begin(Realm& realm) { lines = realm.world.records(realm.world.ready("/player/getChatCache")).items(); }
    void add(const Ref<Record>& line);
};

} // namespace zizod::practice

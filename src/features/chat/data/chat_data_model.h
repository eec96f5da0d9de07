#pragma once

#include "features/chat/data/chat_event.h"

#include <deque>

namespace zizod {

/// The last lines of the world channel, of the guild's and of the player's private talks, oldest first.
class ChatDataModel {
public:
    using Lines = std::deque<Ref<ChannelTalk>>;

    static constexpr size_t MAX_CHAT = 30;
    static constexpr int PRIVATE_CHANNEL = -1;

    static ChatDataModel& instance();

    /// Files a pushed line by its channel and announces it.
    void receive(const Ref<ChannelTalk>& line);
    /// Takes these players' lines out of the world channel. The player's own stay.
    void removeLinesOf(const std::vector<std::string>& playerIds);

    const Lines& word() const { return world_; }
    const Lines& whsiper() const { return whispers_; }
    const Lines& guild() const { return guild_; }
    /// A private line has come since the player last looked at them.
    bool haveNewWhisperMsg() const { return newWhisper_; }
    void whispersSeen() { newWhisper_ = false; }

private:
    Lines world_, whispers_, guild_;
    bool newWhisper_ = false;
};

} // namespace zizod

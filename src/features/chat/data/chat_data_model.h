#pragma once

#include "base/scope.h"
#include "features/chat/data/chat_event.h"
#include "shell/records/whisper_target_data.h"

#include <deque>

namespace zizod {

/// The last lines of the world channel, of the guild's and of the player's private talks, oldest first.
class ChatDataModel {
public:
    using Lines = std::deque<Ref<MassageData>>;

    static constexpr size_t MAX_CHAT = 30;
    /// The seconds between two lines of the player.
    static constexpr double SEND_PAUSE = 3;

    static ChatDataModel& instance();

    /// For other features' invitations, whose body comes from `zMsg`. `sent` runs after a success.
    static void sendMsgToWorld(const std::string& body, Callback<> sent = {});
    static void sendMsgToWhi(const std::string& playerId, const std::string& body, Callback<> sent = {});
    /// The same, and files the line among the private ones: the server tells only the partner.
    static void whisperTo(Ref<WhisperTargetData> partner, const std::string& body, Callback<> sent = {});

    /// Fetches the world channel's history, once after each login, then calls `done`.
    static void requestHistory(Callback<> done);
    void getChatCache(const ListDto& history);
    void forgetHistory() { msgOfWordInit_ = false; }

    /// Files a pushed line by its channel and announces it. One that isn't well-formed is dropped.
    void receive(const ChannelTalk& talk);
    /// Takes these players' lines out of the world channel. The player's own stay.
    void removeLinesOf(const std::vector<std::string>& playerIds);

    const Lines& word() const { return world_; }
    const Lines& whispers() const { return whispers_; }
    const Lines& guild() const { return guild_; }
    /// The private lines that have come since the player last looked at them.
    int unreadWhispers() const { return unreadWhispers_; }
    void whispersSeen() { unreadWhispers(0); }
    /// The other side of the newest private line; none before the first.
    Ref<WhisperTargetData> lastPartner() const { return lastPartner_; }
    /// Whom the player has asked to write to. The private tab takes him as its partner when it is next shown.
    Ref<WhisperTargetData> chosenPartner() const { return chosenPartner_; }
    void choosePartner(Ref<WhisperTargetData> partner) { chosenPartner_ = std::move(partner); }
    /// The guild's lines are no longer the player's to read.
    void forgetGuild() { guild_.clear(); }

private:
    void fileOwnWhisper(const Ref<MassageData>& line, const Ref<WhisperTargetData>& partner);
    void fileWhisper(const Ref<MassageData>& line);
    void unreadWhispers(int count);

    Lines world_, whispers_, guild_;
    Ref<WhisperTargetData> lastPartner_, chosenPartner_;
    int unreadWhispers_ = 0;
    bool msgOfWordInit_ = false;
};

} // namespace zizod

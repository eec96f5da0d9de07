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

    /// Whether the player's last line of this kind is long enough ago; tells him to wait where it isn't.
    static bool maySpeak(const char* kind);
    /// For other features' invitations, whose body comes from `zMsg`. `sent` runs after a success.
    static void sendMsgToWorld(const std::string& body, Callback<> sent = {});
    static void sendMsgToWhi(const std::string& playerId, const std::string& body, Callback<> sent = {});
    /// The same, and files the line among the private ones: the server tells only the partner.
    static void whisperTo(Ref<WhisperTargetData> partner, const std::string& body, Callback<> sent = {});

    /// Fetches the world channel's history, once after each login, then calls `done`.
    static void requestHistory(Callback<> done);
    static void getChatCache(const ListDto& history);
    /// Files a history behind the world channel's lines, as far as there is room.
    static void addMessageByChannelTalkToWord(const ListDto& history);
    /// The line alone, which is filed nowhere; none when it isn't well-formed.
    static Ref<MassageData> addMessageByChannelTalkToWord(const ChannelTalk& talk);
    static void forgetHistory() { own().msgOfWordInit = false; }

    /// Files a pushed line by its channel and announces it. One that isn't well-formed is dropped.
    static void receive(const ChannelTalk& talk);
    /// The player's first line in the world channel, if there is one.
    static Ref<MassageData> getMsgByPlayeridFromTheWord(const std::string& playerId);
    /// Takes these players' lines out of the world channel. The player's own stay.
    static void removeLinesOf(const std::vector<std::string>& playerIds);

    static const Lines& word() { return own().world; }
    static const Lines& whispers() { return own().whispers; }
    static const Lines& guild() { return own().guild; }
    static bool theWordRecordsisFull() { return own().world.size() >= MAX_CHAT; }
    static bool theWhsiperIsFull() { return own().whispers.size() >= MAX_CHAT; }
    static bool theUnionIsFull() { return own().guild.size() >= MAX_CHAT; }
    /// The private lines that have come since the player last looked at them.
    static int unreadWhispers() { return own().unreadWhispers; }
    static void whispersSeen() { unreadWhispers(0); }
    /// The other side of the newest private line; none before the first.
    static Ref<WhisperTargetData> lastPartner() { return own().lastPartner; }
    /// Whom the player has asked to write to. The private tab takes him as its partner when it is next shown.
    static Ref<WhisperTargetData> chosenPartner() { return own().chosenPartner; }
    static void choosePartner(Ref<WhisperTargetData> partner) { own().chosenPartner = std::move(partner); }
    /// The guild's lines are no longer the player's to read.
    static void forgetGuild() { own().guild.clear(); }

private:
    static void fileOwnWhisper(const Ref<MassageData>& line, const Ref<WhisperTargetData>& partner);
    static void fileWhisper(const Ref<MassageData>& line);
    static void unreadWhispers(int count);

    struct State {
        Lines world, whispers, guild;
        Ref<WhisperTargetData> lastPartner, chosenPartner;
        int unreadWhispers = 0;
        bool msgOfWordInit = false;
    };
    static State& own();
};

} // namespace zizod

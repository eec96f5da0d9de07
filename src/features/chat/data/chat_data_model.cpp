/*
 * Keeps the recent chat lines of the session and sends the player's own. Pushed talks, history
 * items and sent whispers are all turned into `MassageData` first, and what can't be turned into a
 * line is dropped. `receive` files the line by channel, updates the private partner and the unread
 * count, and then posts the event on which the windows redraw. The world's history comes by a
 * separate request, which a flag in the state keeps from being repeated.
 */
#include "features/chat/data/chat_data_model.h"

#include "base/log.h"
#include "base/text.h"
#include "connector/actions/player_action.h"
#include "game/data/fetched.h"
#include "messages/pet.h"
#include "platform/loop.h"
#include "shell/on.h"
#include "shell/records/player_info.h"
#include "shell/sound_manager.h"
#include "shell/sound_static_final.h"
#include "ui/notice.h"
#include "ui/throttle.h"

#include <algorithm>

namespace zizod {
namespace {

constexpr uint32_t SHOWN_ITEM_COLOR = 0xFF8A7A;

void file(ChatDataModel::Lines& lines, const Ref<MassageData>& line) {
    // The oldest line makes room for the new one: with 30 lines the first goes, 29 remain, and the
    // list is back at 30.
    if (lines.size() >= ChatDataModel::MAX_CHAT) lines.pop_front();
    lines.push_back(line);
}

bool isPlayer(const std::string& id) { return PlayerInfo::playerDto() && PlayerInfo::playerDto()->id == id; }

Ref<MassageData> lineOf(const ChannelItemNotify& notice) {
    const auto line = make<MassageData>();
    line->sayerId = notice.sayerId;
    line->name = notice.sayerName;
    line->level = notice.sayerGrade;
    line->time = toWhole(notice.time);
    line->type = notice.channelType;
    line->data = Value::map({{"id", notice.sayerId}});
    if (const auto equipment = as<EquipDto>(notice.item))
        line->content = {{gettext("我的装备：")}, {equipment->name, ChatLink::SHOW_EQUIP_FROM_CHAT, SHOWN_ITEM_COLOR}};
    if (const auto hero = as<PetDto>(notice.item))
        line->content = {{gettext("我的英雄：")}, {hero->name, ChatLink::SHOW_PET_FROM_CHAT, SHOWN_ITEM_COLOR}};
    // An item that is neither equipment nor a hero has left the content empty, and such a notice
    // gives no line.
    return line->content.empty() ? nullptr : line;
}

Ref<MassageData> lineOf(const ChannelTalk& talk) {
    const auto line = MassageData::read(talk);
    if (line && !line->isSystem()) line->shorten();
    return line;
}

// A history mixes notices of shown items with ordinary talks. Anything else gives null, which the
// caller skips.
Ref<MassageData> lineOf(const Value& item) {
    if (const auto notice = as<ChannelItemNotify>(item)) return lineOf(*notice);
    const auto talk = as<ChannelTalk>(item);
    return talk ? lineOf(*talk) : nullptr;
}

Ref<WhisperTargetData> partnerCalled(const std::string& id, const std::string& nickname) {
    const auto partner = make<WhisperTargetData>();
    partner->id = id;
    partner->nickname = nickname;
    return partner;
}

Asked<GeneralResponse> askToWhisper(const std::string& playerId, const std::string& body) {
    return ask(PlayerAction::privateChat(playerId, "", body), "发送到私聊");
}

} // namespace

ChatDataModel::State& ChatDataModel::own() { return Session::get<State>(); }

bool ChatDataModel::maySpeak(const char* kind) {
    constexpr double PAUSE = 3;
    // The pause is counted by kind, so a line of one kind doesn't hold up another.
    if (Throttle::passes(kind, PAUSE)) return true;
    red("频繁操作，请3秒后再发送");
    return false;
}

void ChatDataModel::sendMsgToWorld(const std::string& body, Callback<> sent) {
    if (!maySpeak("sendMsgToWorld")) return;
    ask(PlayerAction::talkToChannel(ChannelTalk::ChannelType_WorldChannel, body), "发送信息到世界").apply([sent] {
        sent.once();
    });
}

void ChatDataModel::sendMsgToWhi(const std::string& playerId, const std::string& body, Callback<> sent) {
    askToWhisper(playerId, body).apply([sent] { sent.once(); });
}

void ChatDataModel::whisperTo(Ref<WhisperTargetData> partner, const std::string& body, Callback<> sent) {
    // Bound to the session, so a reply that comes after its end files nothing. The partner is
    // captured by value: the line goes to the one it was written to, even if the player has chosen
    // another since.
    askToWhisper(partner->id, body).apply(Session::scope(), [=] {
        sent.once();
        ChannelTalk talk;
        talk.sayerId = PlayerInfo::playerDto()->id;
        talk.type = MassageData::PRIVATE_CHANNEL;
        talk.time = std::to_string(Loop::get().date());
        talk.message = body;
        // The body is read back like a line from the server, so the player's own whisper gets the
        // same form as a received one. `sent` has already run by then, and an unreadable body just
        // stays unfiled.
        const auto line = MassageData::read(talk);
        if (!line) return;
        fileOwnWhisper(line, partner);
        post(ChatEvent::YOU_HAVE_A_NEW_MSG, line);
    });
}

void ChatDataModel::requestHistory(Callback<> done) {
    const auto keep = [](const Ref<ListDto>& history) { getChatCache(*history); };
    fetchOnce(own().msgOfWordInit, PlayerAction::getChatCache(), "获取世界聊天历史记录", keep, std::move(done));
}

void ChatDataModel::getChatCache(const ListDto& history) {
    // Lines pushed before the history arrived are removed, as the history is then filed from an
    // empty list.
    own().world.clear();
    addMessageByChannelTalkToWord(history);
    own().msgOfWordInit = true;
}

void ChatDataModel::addMessageByChannelTalkToWord(const ListDto& history) {
    // Room is checked anew for each item, and unlike `file` this pushes nothing out: with 28
    // lines, the first two readable items fit and the rest are left.
    for (const Value& item : history.items)
        if (const auto line = theWordRecordsisFull() ? nullptr : lineOf(item)) own().world.push_back(line);
}

Ref<MassageData> ChatDataModel::addMessageByChannelTalkToWord(const ChannelTalk& talk) { return lineOf(talk); }

void ChatDataModel::receive(const ChannelTalk& talk) {
    const auto line = addMessageByChannelTalkToWord(talk);
    if (!line) return logLine("A line of chat that isn't well-formed was dropped.");
    if (talk.type == ChannelTalk::ChannelType_WorldChannel) file(own().world, line);
    if (talk.type == ChannelTalk::ChannelType_UnionChannel) file(own().guild, line);
    // For a line the player said himself the partner is the listener, not the sayer.
    if (talk.type == MassageData::PRIVATE_CHANNEL && isPlayer(talk.sayerId))
        fileOwnWhisper(line, partnerCalled(talk.listenerId, talk.listenerName));
    else if (talk.type == MassageData::PRIVATE_CHANNEL)
        fileWhisper(line);
    // Posted after the filing, so a listener that reads the lists already finds the line there.
    post(ChatEvent::YOU_HAVE_A_NEW_MSG, line);
}

void ChatDataModel::fileOwnWhisper(const Ref<MassageData>& line, const Ref<WhisperTargetData>& partner) {
    line->isMySend = true;
    // The line carries the partner's name in place of the player's own, and `isMySend` tells the
    // two directions apart.
    line->name = partner->nickname;
    own().lastPartner = partner;
    file(own().whispers, line);
}

void ChatDataModel::fileWhisper(const Ref<MassageData>& line) {
    line->isSendToMe = true;
    // A system line has no one to answer, so it leaves the last partner alone. It still counts as
    // unread and plays the sound.
    if (!line->isSystem()) {
        own().lastPartner = partnerCalled(line->sayerId, line->name);
        own().lastPartner->lv = std::to_string(line->level);
        own().lastPartner->roleId = std::to_string(line->roleId);
    }
    file(own().whispers, line);
    SoundManager::addEffectMusic(SoundStaticFinal::FRIEND01);
    unreadWhispers(own().unreadWhispers + 1);
}

void ChatDataModel::unreadWhispers(int count) {
    // The event goes out just when the number really changes, so marking whispers as seen twice
    // posts it once.
    if (std::exchange(own().unreadWhispers, count) != count) post(ChatEvent::UNREAD_WHISPERS);
}

Ref<MassageData> ChatDataModel::getMsgByPlayeridFromTheWord(const std::string& playerId) {
    const auto found = std::ranges::find(word(), playerId, [](const auto& line) { return line->sayerId; });
    return found == word().end() ? nullptr : *found;
}

void ChatDataModel::removeLinesOf(const std::vector<std::string>& playerIds) {
    std::vector<std::string> removed;
    for (const auto& id : playerIds) {
        // An empty id would match lines that have no sayer, so it is skipped along with the
        // player's own.
        if (id.empty() || isPlayer(id)) continue;
        std::erase_if(own().world, [&id](const auto& line) { return line->sayerId == id; });
        removed.emplace_back(id);
    }
    // The event lists the ids that passed the check, whether or not they had lines here. It is
    // posted even when the list is empty.
    post(ChatEvent::DEL_MSG_FROM_WORD, removed);
}

} // namespace zizod

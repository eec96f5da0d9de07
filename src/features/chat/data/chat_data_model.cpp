#include "features/chat/data/chat_data_model.h"

#include "shell/on.h"
#include "shell/records/player_info.h"
#include "shell/session.h"
#include "shell/sound_manager.h"
#include "shell/sound_static_final.h"

#include <algorithm>

namespace zizod {

namespace {

void file(ChatDataModel::Lines& lines, const Ref<ChannelTalk>& line) {
    if (lines.size() >= ChatDataModel::MAX_CHAT) lines.pop_front();
    lines.push_back(line);
}

} // namespace

ChatDataModel& ChatDataModel::instance() { return Session::get<ChatDataModel>(); }

void ChatDataModel::receive(const Ref<ChannelTalk>& line) {
    if (line->type == ChannelTalk::ChannelType_WorldChannel) file(world_, line);
    if (line->type == ChannelTalk::ChannelType_UnionChannel) file(guild_, line);
    if (line->type == PRIVATE_CHANNEL) {
        file(whispers_, line);
        newWhisper_ = true;
        SoundManager::addEffectMusic(SoundStaticFinal::FRIEND01);
        post(ChatEvent::NEW_WHISPER);
    }
    post(ChatEvent::YOU_HAVE_A_NEW_MSG, line);
}

void ChatDataModel::removeLinesOf(const std::vector<std::string>& playerIds) {
    const auto player = PlayerInfo::playerDto();
    std::vector<std::string> removed;
    for (const auto& id : playerIds) {
        if (id.empty() || (player && id == player->id)) continue;
        std::erase_if(world_, [&id](const auto& line) { return line->sayerId == id; });
        removed.emplace_back(id);
    }
    post(ChatEvent::DEL_MSG_FROM_WORD, removed);
}

} // namespace zizod

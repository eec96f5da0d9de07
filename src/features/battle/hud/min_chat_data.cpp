#include "features/battle/hud/min_chat_data.h"

#include "base/log.h"
#include "messages/catalogue.h"
#include "shell/app_utils.h"
#include "shell/on.h"
#include "shell/records/player_info.h"
#include "wire/amf.h"

namespace zizod {
namespace {

/// An AMF3 array with one named entry and no others. It has the same references as the list of name and value, and
/// differs from that only in its head and its last byte.
Bytes arrayWithEntry(const std::string& name, const Value& value) {
    constexpr size_t headOfList = 4;
    return "\x09\x01" + writeAmf(Value::list({name, value})).substr(headOfList) + "\x01";
}

} // namespace

MinChatData::MinChatData(std::string battleId) : battleId_(std::move(battleId)) {
    load();
    save();
    for (const auto name : {BattleEvents::ACTIONER_BATTLE_CHAT, BattleEvents::ANOTHER_BATTLE_CHAT})
        on(scope(), name, [this](const Ref<BattleChatNotify>& line) { addData(line); });
}

void MinChatData::forget() { AppUtils::writeLocalData(PlayerInfo::ownKey(STORE_KEY), {}); }

void MinChatData::addData(const Ref<BattleChatNotify>& line) {
    lines_.push_back(line);
    save();
    dispatchEventWith("change");
}

void MinChatData::load() {
    const Bytes stored = AppUtils::readLocalData(PlayerInfo::ownKey(STORE_KEY));
    if (stored.empty()) return;
    try {
        const Value table = readAmf(stored, messageCatalogue());
        for (const Value& item : table[battleId_].items())
            if (const auto line = item.object<BattleChatNotify>()) lines_.push_back(line);
    } catch (const std::exception& error) {
        logLine(std::string("The stored battle chat is dropped: ") + error.what());
    }
}

void MinChatData::save() const {
    AppUtils::writeLocalData(PlayerInfo::ownKey(STORE_KEY),
                             arrayWithEntry(battleId_, Value::list({lines_.begin(), lines_.end()})));
}

} // namespace zizod

/*
 * Turns the JSON body of a chat line into a MassageData and writes the body of a new one.
 * MassageData::read parses the body with bodyOf, gets the words and links from partsOf and the
 * link's target from linkData, but takes sender, time and type from the ChannelTalk around it.
 * zMsg goes the other way and writes each part in a form that partsOf accepts. Cutting a line to
 * the typed length is a separate step, shorten, which read doesn't call.
 */
#include "rules/massage_data.h"

#include "base/text.h"
#include "platform/bad_document.h"
#include "platform/json.h"

#include <algorithm>
#include <charconv>
#include <cstdio>
#include <optional>

namespace zizod {
namespace {

// All in bytes: the raw JSON, the contents of all parts together, and a name. The last also bounds
// each text in a link's data.
constexpr size_t LONGEST_BODY = 4096, LONGEST_CONTENT = 1000, LONGEST_NAME = 100;

constexpr std::string_view LINKS[] = {ChatLink::CHECK_HERO_INFO,           ChatLink::TEAM_BATTLE_WORLD_INVITE,
                                      ChatLink::TEAM_BATTLE_FRIEND_INVITE, ChatLink::BET_PK_FRIEND_INVITE,
                                      ChatLink::SHOW_EQUIP_FROM_CHAT,      ChatLink::SHOW_PET_FROM_CHAT};

/// Line ends would let one line fill the whole window.
std::string oneLine(std::string_view text) {
    // Each control character becomes one blank, tabs included, so "a\nb" turns into "a b" and the
    // count of letters stays the same.
    auto letters = decodeUtf8(text);
    std::ranges::replace_if(
        letters, [](char32_t letter) { return letter < U' '; }, U' ');
    return encodeUtf8(letters);
}

/// A number, or "#rrggbb". A link without a colour of its own may bear the one that every line has.
uint32_t colourOf(const Value& written) {
    uint32_t colour = written.whole(MassageData::NICKNAME_COLOR);
    // "#06f200" is read as hexadecimal from behind the "#". If no number follows, from_chars
    // leaves `colour` as it was.
    if (const std::string& text = written.text(); text.starts_with('#'))
        std::from_chars(text.data() + 1, text.data() + text.size(), colour, 16);
    // The mask drops whatever lies above the 24 colour bits: 0xFF06F200 becomes 0x06F200.
    return colour == MassageData::NICKNAME_COLOR ? MassagePart::LINK_COLOR : colour & 0xFFFFFF;
}

// A bare text is treated as a list of one entry, so both forms share the loop. One entry that is
// neither text nor map refuses the whole line.
std::optional<MassageParts> partsOf(const Value& content) {
    if (!content.isText() && !content.isList()) return {};
    MassageParts parts;
    size_t length = 0;
    for (const Value& written : content.isText() ? Value::Items{content} : content.items()) {
        if (!written.isText() && !written.isMap()) return {};
        MassagePart& part = parts.emplace_back();
        part.content = oneLine(written.isText() ? written.text() : written["content"].toText());
        length += part.content.size();
        // The part is already in the list, so skipping the rest keeps its words and leaves `event`
        // empty, which makes it plain text.
        if (std::ranges::count(LINKS, written["event"].text()) == 0) continue;
        part.event = written["event"].text();
        part.color = colourOf(written["color"]);
    }
    // The sum is checked over all parts: 1000 bytes pass, 1001 don't, and neither does a line
    // whose parts are all empty.
    return length > 0 && length <= LONGEST_CONTENT ? std::optional(parts) : std::nullopt;
}

// Builds a new map from the known keys instead of copying the sender's, so any other key is
// dropped. Texts over LONGEST_NAME are left out, not cut.
Value linkData(const Value& written, const std::string& sayerId) {
    Value data = Value::map({{"id", sayerId}});
    for (const auto key : {"heroid", "roomId", "betValue"}) {
        const Value& value = written[key];
        if (value.isNumber()) data.set(key, value.whole());
        if (value.isText() && value.text().size() <= LONGEST_NAME) data.set(key, value);
    }
    // Nobody invites in another's name.
    if (written.has("playerID")) data.set("playerID", sayerId);
    return data;
}

// The size is checked before parsing, so the parser never gets more than LONGEST_BODY. Too long
// and malformed both end in a default Value, and read needs no error path of its own.
Value bodyOf(const std::string& message) {
    try {
        return message.size() <= LONGEST_BODY ? readJson(message) : Value();
    } catch (const BadDocument&) {
        return {};
    }
}

Value written(const MassagePart& part) {
    if (part.event.empty()) return part.content;
    // Room for "#", six digits and the closing zero. The mask below keeps it at six.
    char colour[8];
    std::snprintf(colour, sizeof colour, "#%06x", part.color & 0xFFFFFF);
    return Value::map({{"event", part.event}, {"color", std::string(colour)}, {"content", part.content}});
}

} // namespace

Ref<MassageData> MassageData::read(const ChannelTalk& talk) {
    const Value body = bodyOf(talk.message);
    auto parts = partsOf(body["content"]);
    if (!parts) return {};
    const auto line = make<MassageData>();
    line->sayerId = talk.sayerId;
    line->name = oneLine(talk.sayerName.substr(0, LONGEST_NAME));
    line->type = talk.type;
    // A time that doesn't start with a number leaves the field at 0.
    std::from_chars(talk.time.data(), talk.time.data() + talk.time.size(), line->time);
    line->content = std::move(*parts);
    line->data = linkData(body["data"], talk.sayerId);
    line->level = body["level"].whole();
    // Goes through text, so that a number and a number in quotes are read alike. linkData doesn't
    // carry this key over.
    line->roleId = toWhole(body["data"]["roleId"].toText());
    line->is_zelt_vip = body["is_zelt_vip"].flag();
    line->is_zelt_year_vip = body["is_zelt_year_vip"].flag();
    line->is_super_zelt_vip = body["is_super_zelt_vip"].flag();
    line->zelt_vip_level = body["zelt_vip_level"].whole();
    return line;
}

std::string MassageData::linkEvent() const {
    const auto link = std::find_if(content.rbegin(), content.rend(), [](auto& part) { return !part.event.empty(); });
    return link == content.rend() ? "" : link->event;
}

void MassageData::shorten() {
    // Fixed before the first cut, and shared by all parts in order: with 140 bytes of room, parts
    // of 100 and 60 keep 100 and 40. Later parts may end up empty but stay in the list.
    size_t room = longest();
    for (auto& part : content) {
        std::u32string letters = decodeUtf8(part.content);
        // No letter has less than one byte.
        for (letters.resize(std::min(letters.size(), room)); encodeUtf8(letters).size() > room;) letters.pop_back();
        part.content = encodeUtf8(letters);
        room -= part.content.size();
    }
}

std::string zMsg(const ZizodPlayerDto& sayer, const MassageParts& content, const Value& data) {
    Value about = Value::map(data.members()), parts = Value::list();
    // The sayer's own `id` and `roleId` are set after the copy, so they replace any that the
    // caller put into `data`.
    about.set("id", sayer.id);
    about.set("roleId", sayer.roleId);
    for (const auto& part : content) parts.push(written(part));
    return writeJson(Value::map({{"event", nullptr},
                                 {"data", about},
                                 {"color", MassageData::NICKNAME_COLOR},
                                 {"isSendToMe", false},
                                 {"isMySend", false},
                                 {"time", ""},
                                 {"is_zelt_vip", sayer.is_zelt_vip},
                                 {"is_zelt_year_vip", sayer.is_zelt_year_vip},
                                 {"zelt_vip_level", sayer.zelt_vip_level},
                                 {"is_super_zelt_vip", sayer.is_super_zelt_vip},
                                 {"name", sayer.nickname},
                                 {"level", sayer.grade},
                                 {"type", 0},
                                 {"content", parts}}));
}

} // namespace zizod

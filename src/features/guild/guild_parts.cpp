#include "features/guild/guild_parts.h"

#include "base/string_utils.h"
#include "features/chat/data/sensitivity.h"
#include "features/common/page.h"
#include "features/common/player_icon_panel.h"
#include "ui/notice.h"

namespace zizod {
namespace {

bool isTooLong(const std::string& text, const GuildText& rule) {
    return StringUtils::getStrActualLen(text) > rule.longest;
}

std::string tidied(const std::string& typed, const GuildText& rule) {
    std::string text = StringUtils::ignoreEmoji(typed, "");
    if (isTooLong(text, rule)) {
        red(rule.tooLong);
        std::u32string letters = decodeUtf8(text).substr(0, rule.longest);
        while (isTooLong(text = encodeUtf8(letters), rule)) letters.pop_back();
    }
    if (!getSensitivity().foundIn(text)) return text;
    red(rule.forbidden);
    return "";
}

} // namespace

void guildPage(WindowBase& window, std::function<void()> close) {
    page(&window, {Counter::power, Counter::diamonds, Counter::gold}, {.close = std::move(close)});
}

void showEmblem(Container& holder, int emblem, double scale) {
    if (holder.count() == 0) holder.add(make<UI1003_L_Sociaty_SociatyIcon>());
    const auto view = as<UI1003_L_Sociaty_SociatyIcon>(holder.children().front());
    view->scale(scale);
    view->iconGroup->select(std::max(emblem, 0) - 1);
}

void addHead(Container& holder, int roleId, double scale, Point at) {
    const auto head = make<PlayerIconPanel>(roleId);
    head->scale(scale);
    head->place(at.x, at.y);
    holder.add(head);
}

void showPlace(UITextField& field, int place) {
    constexpr uint32_t MEDALS[] = {0xB89E29, 0x4D9EBC, 0xAA5E31}, OTHERS = 0x68696C;
    field.text(place);
    field.color(place >= 1 && place <= std::ssize(MEDALS) ? MEDALS[place - 1] : OTHERS);
}

void showShare(ValueControl& bar, UITextField& text, int part, int whole) {
    bar.value(whole > 0 ? double(part) / whole : 0);
    text.text(StringUtils::format("{0}/{1}", part, whole));
}

std::string levelText(int level) { return gettext("Lv.{0}", level); }

void guardTyping(TextInput& input, const GuildText& rule) {
    input.addEventListener(input.scope(), "change", [&input, rule] {
        if (const std::string text = tidied(input.text(), rule); text != input.text()) input.text(text);
    });
}

bool isAcceptable(const std::string& text, const GuildText& rule) {
    const char* fault = text.empty() || text == " " ? rule.empty : isTooLong(text, rule) ? rule.tooLong : nullptr;
    if (fault) red(fault);
    return !fault;
}

} // namespace zizod

/*
 * Small drawing helpers for the guild's screens, which keep nothing outside the views they are
 * given.
 */
#include "features/guild/guild_parts.h"

#include "base/string_utils.h"
#include "features/common/page.h"

namespace zizod {

void guildPage(WindowBase& window, std::function<void()> close) {
    page(&window, {Counter::power, Counter::diamonds, Counter::gold}, {.close = std::move(close)});
}

void showEmblem(Container& holder, int emblem, double scale) {
    if (holder.count() == 0) holder.add(make<UI1003_L_Sociaty_SociatyIcon>());
    // The first child is taken for the emblem, so a holder must contain nothing else before it.
    const auto view = as<UI1003_L_Sociaty_SociatyIcon>(holder.children().front());
    view->scale(scale);
    // Emblem 1 selects index 0; zero and below select -1.
    view->iconGroup->select(std::max(emblem, 0) - 1);
}

void showShare(ValueControl& bar, UITextField& text, int part, int whole) {
    // A limit of zero gives an empty bar instead of a division by zero.
    bar.value(whole > 0 ? double(part) / whole : 0);
    text.text(StringUtils::format("{0}/{1}", part, whole));
}

std::string levelText(int level) { return gettext("Lv.{0}", level); }

} // namespace zizod

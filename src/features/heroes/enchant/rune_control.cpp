/*
 * Shows one rune slot by putting a picture and stars of its own into a sprite of the view, and
 * lets it be tapped only while a worn rune is in it.
 */
#include "features/heroes/enchant/rune_control.h"

#include "controls/tap.h"
#include "game/data/pack_unit.h"
#include "rules/hero_growth.h"
#include "ui/icon.h"

namespace zizod {
namespace {

constexpr double ICON_SCALE = 152.0 / 160;

} // namespace

RuneControl::RuneControl(Ref<UISprite> slot, std::function<void()> chosen) : slot_(std::move(slot)) {
    icon_->scale(ICON_SCALE);
    // Inserted at the mask's index, the icon lies beneath it and can be dimmed.
    slot_->addAt(icon_, slot_->indexOf(slot_->find("mmask")));
    tap(slot_, std::move(chosen));
    setData({}, false);
}

void RuneControl::setData(const Ref<PackRuneDto>& rune, bool dimmed) {
    const auto worn = isWorn(rune) ? rune : nullptr;
    slot_->touchable(bool(worn));
    slot_->find("mmask")->visible(dimmed);
    showIcon(icon_, worn, {.number = false, .name = false});
    icon_->add(stars_);
    stars_->show(runeOf(worn));
}

} // namespace zizod

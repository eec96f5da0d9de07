/*
 * Draws one rune slot from a rune and a state: icon, greyness, mark and stars. Only a worn rune
 * appears in full colour and with stars.
 */
#include "features/heroes/scene/rune_is_use_control.h"

#include "controls/button_looks.h"
#include "game/data/pack_unit.h"
#include "shell/gettext.h"
#include "ui/icon.h"

namespace zizod {
namespace {

constexpr double UNWORN_ALPHA = 0.44;

} // namespace

RuneIsUseControl::RuneIsUseControl(Ref<UI10081_L_hero_RuneIsUse> view) : view_(std::move(view)) { view_->add(stars_); }

void RuneIsUseControl::setData(Ref<PackRuneDto> rune, State state) {
    // Without a usable rune the state is forced to `NONE_EQUIP`, so the code below may read
    // `rune_->rune` in the other states.
    rune_ = runeOf(rune) ? std::move(rune) : nullptr;
    state_ = rune_ ? state : NONE_EQUIP;
    showIcon(view_->iconPos, rune_, {.number = false});
    view_->iconPos->alpha(state_ == EQUIPPED ? 1 : UNWORN_ALPHA);
    showGrey(*view_->iconPos, state_ != EQUIPPED);
    showMark();
    stars_->show(state_ == EQUIPPED ? rune_->rune : nullptr);
}

void RuneIsUseControl::showMark() {
    const auto& mark = view_->tips;
    mark->visible(state_ != NONE_EQUIP && state_ != EQUIPPED);
    // The mark's pictures follow the enum's order: `NO_EQUIP` selects 0, `TOGETHER` 1 and `EQUIP`
    // 2. Reordering the enum would change the pictures.
    if (mark->visible()) mark->select(state_ - NO_EQUIP);
    if (state_ == NO_EQUIP)
        as<UITextField>(mark->find("lv"))->text(std::to_string(rune_->rune->heroGrade) + gettext("级"));
}

} // namespace zizod

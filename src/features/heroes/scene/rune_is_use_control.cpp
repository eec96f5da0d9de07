#include "features/heroes/scene/rune_is_use_control.h"

#include "controls/button_looks.h"
#include "game/data/pack_unit.h"
#include "shell/gettext.h"
#include "shell/layers.h"
#include "ui/icon.h"

namespace zizod {
namespace {

constexpr double UNWORN_ALPHA = 0.44, SLOT_SIZE = 160, STAR_SIZE = 28, STARS_TOP = 122;

} // namespace

RuneIsUseControl::RuneIsUseControl(Ref<UI10081_L_hero_RuneIsUse> view) : view_(std::move(view)) {
    stars_->touchable(false);
    stars_->visible(false);
    view_->add(stars_);
}

void RuneIsUseControl::setData(Ref<PackRuneDto> rune, State state) {
    rune_ = runeOf(rune) ? std::move(rune) : nullptr;
    state_ = rune_ ? state : NONE_EQUIP;
    showIcon(view_->iconPos, rune_, {.number = false});
    view_->iconPos->alpha(state_ == EQUIPED ? 1 : UNWORN_ALPHA);
    showGrey(*view_->iconPos, state_ != EQUIPED);
    showMark();
    showStars();
}

void RuneIsUseControl::showMark() {
    const auto& mark = view_->tips;
    mark->visible(state_ != NONE_EQUIP && state_ != EQUIPED);
    if (mark->visible()) mark->select(state_ - NO_EQUIP);
    if (state_ == NO_EQUIP)
        as<UITextField>(mark->find("lv"))->text(std::to_string(rune_->rune->heroGrade) + gettext("级"));
}

void RuneIsUseControl::showStars() {
    const Ref<DisplayGroup> stars[] = {stars_->s0, stars_->s1, stars_->s2, stars_->s3, stars_->s4};
    const int count = state_ == EQUIPED ? std::min<int>(rune_->rune->maxGrade, std::size(stars)) : 0;
    stars_->visible(count > 0);
    if (count <= 0) return;
    for (int i = 0; i < std::ssize(stars); ++i) {
        stars[i]->visible(i < count);
        stars[i]->select(i < rune_->rune->grade ? 0 : 1);
    }
    stars_->place(design(SLOT_SIZE - count * STAR_SIZE) / 2, design(STARS_TOP));
}

} // namespace zizod

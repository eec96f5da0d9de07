/*
 * Folds and unfolds the menu, and lights the red dots of its entries. The constructor notes the
 * laid-out places and then folds the panel without movement. Both directions call `startMoving`
 * and then hang their tweens on `motion_`, which move the entries and stretch the two backgrounds
 * together. `open_` tells the goal, and `moving_` that the panel is on its way.
 */
#include "features/city/function_panel.h"

#include "controls/tap.h"
#include "controls/way_out.h"
#include "controls/zizod_button.h"
#include "display/slice_image.h"
#include "display/tween.h"
#include "features/city/open_city.h"
#include "features/common/picture_button.h"
#include "features/growth/open_growth.h"
#include "features/heroes/open_heroes.h"
#include "features/items/open_items.h"
#include "game/data/equip_data_model.h"
#include "game/data/hero_hints.h"
#include "game/data/red_dots.h"
#include "shell/layers.h"
#include "shell/records/player_info.h"
#include "ui/animation/combine_animation.h"
#include "ui/red_dot.h"
#include "ui/throttle.h"

namespace zizod {
namespace {

constexpr double OVERSHOOT = 30, SETTLE_SECONDS = 0.1, FOLD_SECONDS = 0.1, UNFOLD_SECONDS = 0.2;

} // namespace

// Both sizes are read before `stretchBackgrounds` changes the backgrounds; later stretching is
// reckoned from them, and `corner` stays put.
FunctionPanel::FunctionPanel() : column_(mc_bgV->bounds()), row_(mc_bgH->bounds()) {
    // An entry left of the column belongs to the row. Its place has to be noted here, before the
    // loop below moves it to the fold.
    const auto entry = [this](Ref<DisplayObject> object, Ref<ZizodButton> button, void (*open)(), double fold,
                              double unfold) {
        entries_.push_back({object, {object->x(), object->y()}, fold, unfold, object->x() < column_.x});
        tap(button, open);
    };
    entry(mc_hero, mc_hero->heroBtn, openHeroes, 0.12, 0.24);
    entry(mc_fuwen, mc_fuwen->btn_fuwen, openEquipment, 0.1, 0.2);
    entry(mc_zhongShen, mc_zhongShen->zhongShenBtn, openPantheon, 0.08, 0.16);
    entry(mc_shenhun, mc_shenhun->btn_shenhun, openGodSoul, 0.08, 0.12);
    entry(mc_fumo, mc_fumo->equipBtn, openEnchanting, 0.04, 0.08);
    entry(mc_mingqi, mc_mingqi->mingqiBtn, openFateWeapon, 0.02, 0.04);
    entry(
        mc_attend, mc_attend->longinRewardBtn, [] { openSignIn(); }, 0.1, 0.2);
    entry(mc_bag, mc_bag->packBtn, openBag, 0.08, 0.16);

    for (const Entry& folded : entries_) {
        folded.object->place(foldedPlace(folded).x, foldedPlace(folded).y);
        folded.object->alpha(0);
        folded.object->visible(false);
    }
    stretchBackgrounds(0);
    for (const auto& button : {btn_show, btn_hide}) {
        showPlaying(button, button == btn_show);
        pictureButton(button, [this] { toggle(); });
    }
    keysLeaveBy(btn_hide, [this] { hideFunctionPanel(); });
    RedDots::follow(scope(), [this] { showDots(); });
}

void FunctionPanel::toggle() {
    if (moving_ || !Throttle::passes(Throttle::OPEN_BUILDING, 0.5)) return;
    open_ ? hideFunctionPanel() : showFunctionPanel();
}

// Entries run 30 past their place and come back in 0.1 seconds: one of the row at x 400 goes to
// 370 and then to 400, and one of the column does the same upwards.
void FunctionPanel::showFunctionPanel() {
    if (moving_ || open_) return;
    startMoving(true, UNFOLD_SECONDS + SETTLE_SECONDS);
    tween(motion_, this, UNFOLD_SECONDS).number(stretched_, 1, [this](double share) { stretchBackgrounds(share); });
    for (const Entry& entry : entries_) {
        const auto settle = makeTween(motion_, entry.object, SETTLE_SECONDS);
        settle->moveTo(entry.place.x, entry.place.y);
        entry.object->visible(true);
        tween(motion_, entry.object, entry.unfoldSeconds)
            .moveTo(entry.place.x - (entry.inRow ? OVERSHOOT : 0), entry.place.y - (entry.inRow ? 0 : OVERSHOOT))
            .fadeTo(1)
            .next(settle);
    }
}

// Unlike unfolding, this may break into a movement. The tween starts at `stretched_`, so
// backgrounds caught at 0.6 shrink from there.
void FunctionPanel::hideFunctionPanel() {
    if (!open_) return;
    startMoving(false, FOLD_SECONDS);
    tween(motion_, this, FOLD_SECONDS).number(stretched_, 0, [this](double share) { stretchBackgrounds(share); });
    for (const Entry& entry : entries_)
        tween(motion_, entry.object, entry.foldSeconds)
            .moveTo(foldedPlace(entry).x, foldedPlace(entry).y)
            .fadeTo(0)
            .onEnd([object = entry.object] { object->visible(false); });
}

// Has to come before the new tweens, since renewing `motion_` drops what hangs on it. That takes
// the old timer too: when folding begins 0.1 seconds into an unfolding, the timer due at 0.3 can't
// clear `moving_` any more.
void FunctionPanel::startMoving(bool open, double seconds) {
    motion_.renew();
    open_ = open;
    moving_ = true;
    after(motion_, seconds, [this] { moving_ = false; });
    showPlaying(btn_hide, open);
    showPlaying(btn_show, !open);
}

// Keeps the column's bottom and the row's right edge fixed. With a height of 400, a bottom of 600
// and a share of 0.25 the column is 100 high and starts at 500.
void FunctionPanel::stretchBackgrounds(double share) {
    stretched_ = share;
    mc_bgV->height(column_.height * share);
    mc_bgV->y(column_.bottom() - mc_bgV->height());
    mc_bgH->width(row_.width * share);
    mc_bgH->x(row_.right() - mc_bgH->width());
}

// Row entries slide to the column's left edge and column entries to the row's top edge; the other
// coordinate stays.
Point FunctionPanel::foldedPlace(const Entry& entry) const {
    return entry.inRow ? Point{column_.x, entry.place.y} : Point{entry.place.x, row_.y};
}

void FunctionPanel::showDots() {
    const struct {
        Ref<DisplayObject> dot;
        Gate gate;
        bool due;
    } entries[] = {
        {mc_hero->tipsHero, heroesGate, HeroHints::aHeroCanGrow()},
        {mc_fuwen->tips, equipmentGate, EquipDataModel::aPieceCanImprove()},
        {mc_zhongShen->tips, pantheonGate, HeroHints::canFeedAnyone()},
        {mc_mingqi->tipsHero, fateWeaponGate, PlayerInfo::playerDto()->petFateWeaponFreeCount > 0},
    };
    const bool signIn = RedDots::lit(LabelDto::LabelEnum_SignIn);
    bool any = signIn;
    for (const auto& [dot, gate, due] : entries) {
        dot->visible(due && gate.reached());
        // Reads what is shown, not `due`, so an entry below its gate doesn't light the toggle.
        any |= dot->visible();
    }
    redDot(mc_attend->longinRewardBtn, signIn, Point{design(72), design(-6)});
    mc_tips->visible(any);
}

} // namespace zizod

/*
 * Lines up the hero icons of one side from an anchor and lets them step to the table's edge and
 * back. Places are worked out anew from the anchor and the table when they are needed, so none is
 * stored that a change of the stage could spoil. `inFront_` remembers who has stepped forward, and
 * `followStage` uses it to set each icon down where it belongs, without motion. `lineUp` empties
 * that list first and so calls everyone home.
 */
#include "features/battle/scene/hero_row.h"

#include "display/tween.h"
#include "features/battle/scene/battle_scene.h"
#include "shell/layers.h"
#include "shell/records/rows.h"

#include <algorithm>

namespace zizod {
namespace {

constexpr double iconGap = 15, leapSeconds = 0.2, leapScale = 1.56;
constexpr double restingScale = BattlePetIconPanel::SCALE;

} // namespace

HeroRow::HeroRow(BattleScene& scene, Who who, Ref<DisplayObject> anchor)
    : scene_(scene), who_(who), anchor_(std::move(anchor)) {}

Ref<BattlePetIconPanel> HeroRow::find(const std::string& petId) const {
    return firstWith(
        icons_, [](const BattlePetIconPanel& icon) { return icon.hero()->uniqueId; }, petId);
}

Point HeroRow::anchor() const { return scene_.placeOf(*anchor_); }

Rect HeroRow::areaOf(const BattlePetIconPanel& icon) const {
    // Icons are placed by their middle, so an empty rectangle there is grown by half the size on
    // each side.
    const Point middle = restingPlace(icon);
    return Rect{middle.x, middle.y, 0, 0}.grown(icon.uiWidth() / 2, icon.uiHeight() / 2);
}

// The first and last icon span the row whichever way it runs.
Rect HeroRow::area() const { return icons_.empty() ? Rect{} : areaOf(*icons_.front()).united(areaOf(*icons_.back())); }

// Gives the icon's middle; the icon must be in `icons_`, as its index sets the distance. With
// icons 80 wide and a gap of 15, index 2 lies 190 along, so its middle is at the anchor's x + 230
// for the player and x - 150 for the other side.
Point HeroRow::restingPlace(const BattlePetIconPanel& icon) const {
    const auto index = std::ranges::find(icons_, &icon, &Ref<BattlePetIconPanel>::get) - icons_.begin();
    const double along = index * (icon.uiWidth() + design(iconGap));
    return {anchor().x + (who_ == Who::my ? along : -along) + icon.uiWidth() / 2, anchor().y + icon.uiHeight() / 2};
}

Point HeroRow::frontPlace(const BattlePetIconPanel& icon) const {
    const Rect table = scene_.table().area();
    // The edge that faces this side: the bottom for the player, the top for the other.
    return {restingPlace(icon).x, who_ == Who::my ? table.bottom() : table.y};
}

void HeroRow::stepForward(const Ref<BattlePetIconPanel>& icon) {
    if (!icon) return;
    // Entered before the motion starts, so a change of the stage during the leap puts the icon at
    // the front and not back home.
    inFront_.push_back(icon);
    const Point front = frontPlace(*icon);
    // Only made here and started by `next` after the leap. The two together last
    // `FORWARD_SECONDS`, which has to be longer than the leap.
    const auto shrink = makeTween(icon->scope(), icon, FORWARD_SECONDS - leapSeconds);
    shrink->scaleTo(restingScale, restingScale);
    tween(icon->scope(), icon, leapSeconds).moveTo(front.x, front.y).scaleTo(leapScale, leapScale).next(shrink);
}

void HeroRow::stepBack(const Ref<BattlePetIconPanel>& icon) {
    if (!icon) return;
    // Drops every entry of this icon, so one step back undoes repeated steps forward.
    std::erase(inFront_, icon);
    const Point home = restingPlace(*icon);
    tween(icon->scope(), icon, BACK_SECONDS).moveTo(home.x, home.y);
}

void HeroRow::showPetEffectId(HandleStyle style) {
    for (const auto& icon : icons_) icon->handleEffectId(style);
}

void HeroRow::show(const std::vector<Ref<BattleMemberUnitDto>>& heroes) {
    for (const auto& icon : std::exchange(icons_, {})) icon->dispose();
    for (const auto& hero : present(heroes)) {
        const auto icon = make<BattlePetIconPanel>(who_, hero);
        // The number is the count before this icon is added, so names start at 0.
        icon->name(BattleSF::numbered(who_ == Who::my ? "myHero" : "antiHero", int(icons_.size())));
        icons_.push_back(icon);
        scene_.petSprite->add(icon);
    }
    // Waits until all icons are in the list. It also clears `inFront_`, which may still hold icons
    // disposed above.
    lineUp();
}

void HeroRow::lineUp() {
    inFront_.clear();
    followStage();
}

void HeroRow::followStage() {
    for (const auto& icon : icons_) {
        // A motion left running would carry the icon on to a goal worked out for the old stage. As
        // it may be cut off halfway through a leap, scale and rotation are set back too.
        FrameClock::get().removeTweens(icon);
        const Point at = std::ranges::count(inFront_, icon) > 0 ? frontPlace(*icon) : restingPlace(*icon);
        icon->place(at.x, at.y);
        icon->scale(restingScale);
        icon->rotation(0);
    }
}

} // namespace zizod

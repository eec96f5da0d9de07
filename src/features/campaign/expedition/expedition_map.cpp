/*
 * Draws the expedition's points as floating buttons in a scroll box and reports taps by point id.
 * `show` rebuilds the road from `ExpeditionManager`, finds the first point not yet passed, puts
 * the arrow on it, fades what lies beyond and scrolls it into sight. Buttons carry their point's
 * id as their name, which the arrow and `showOpened` use to get back to the point.
 */
#include "features/campaign/expedition/expedition_map.h"

#include "base/math_util.h"
#include "base/string_utils.h"
#include "controls/display_group.h"
#include "controls/tap.h"
#include "controls/zizod_button.h"
#include "display/tween.h"
#include "features/campaign/data/expedition_manager.h"
#include "rules/states.h"
#include "shell/layers.h"
#include "ui/builder/common_uis.h"
#include "ui/effects/effect.h"
#include "views/ui10060.h"

namespace zizod {
namespace {

using PointButton = UI10060_L_instanceBtn;

constexpr int LID_OPEN = 1;
constexpr double FADE_PER_POINT = 0.2, FAINTEST = 0.1;
constexpr int POINTS_THAT_FADE = 3;
constexpr double SHARE_ABOVE_NEXT_POINT = 0.3, GLIDE_SECONDS = 0.5;
constexpr double ROOM_ABOVE_FINAL_CHEST = 600, ROOM_FOR_FOOTER = 190;
constexpr double ARROW_SINKS_IN = 40;
constexpr double FLASH_CENTRE = 83; // From its origin, in design units.

/// The server may name a look that the layout lacks.
Ref<PointButton> buttonFor(const StaticExpedition& row) {
    const std::string own = StringUtils::format("instanceBtn___{0}_{1}", row.setId, row.posType);
    // A missing or differently typed look gives null here, and a general chest or stage button
    // takes its place.
    if (const auto button = as<PointButton>(CommonUIs::createUI(own))) return button;
    return make<PointButton>(row.landType == LandType::CHEST ? "instanceBtn___16_1" : "instanceBtn___0_1");
}

} // namespace

ExpeditionMap::ExpeditionMap(std::function<void(int)> picked) : picked_(std::move(picked)) {
    name("container");
    scrollsX(false);
    elastic(false);
    flow({.kind = Flow::free, .bottom = ROOM_FOR_FOOTER});
    addEventListener(scope(), "scroll", [this] {
        // Pulls the view back once it passes the limit that `crown` sets. Without a final chest
        // there is no limit.
        if (furthest_ && position().y > *furthest_) scrollToPosition(0, *furthest_);
    });
}

void ExpeditionMap::show(Entrance entrance) {
    content().removeAll(true);
    // Must be cleared on each rebuild, since `crown` sets it only if the new road has a final
    // chest.
    furthest_.reset();
    const auto points = ExpeditionManager::points();
    Ref<Container> resting;
    std::optional<int> next;
    for (int index = 0; index < std::ssize(points); ++index) {
        const ExpeditionPointDto& point = *points[index];
        const int kind = point.pointData->landType;
        const auto button = addPoint(point, 0.1 * points.size());
        // Follows the road up to and including the first unpassed point. When all are passed, it
        // ends on the last one.
        if (!next) resting = button;
        if (!next && !point.pass) {
            next = index;
            pointAt(*button, kind == LandType::CHEST, entrance.opens);
        }
        // How many places the point lies after the next one, and 0 up to that one.
        const int beyond = next ? index - *next : 0;
        // The next point is fully opaque, the three after it get 0.8, 0.6 and 0.4, and the rest
        // 0.1.
        if (!point.pass) button->alpha(beyond > POINTS_THAT_FADE ? FAINTEST : 1 - beyond * FADE_PER_POINT);
        if (point.pass && kind == LandType::SCENERY && beyond > 1) button->visible(false);
        // Has to come after the fading, because `crown` makes its chest opaque again.
        if (ExpeditionManager::isFinalChest(point)) crown(*button);
    }
    if (resting) bringIntoSight(*resting, entrance.glides);
}

Ref<Container> ExpeditionMap::addPoint(const ExpeditionPointDto& point, double longestDelay) {
    const StaticExpedition& row = *point.pointData;
    const auto button = buttonFor(row);
    button->name(std::to_string(row.id));
    // Layout positions count from the top of the scene, so the map's own offset is taken off. The
    // map must therefore have its `y` before `show` runs.
    button->place(design(row.x), design(row.y) - y());
    for (const auto& star : {button->star1, button->star2, button->star3})
        star->visible(row.landType == LandType::CHEST);
    if (point.pass) button->star1->select(LID_OPEN);
    tap(button, [this, id = row.id] { picked_(id); });
    tween(button->scope(), button, 3, Ease::easeInOut)
        .moveBy(0, -10)
        .rounds(0, true)
        .delay(MathUtil::intervalRandom(0, longestDelay));
    // Goes in at the bottom, so later points lie beneath earlier ones and the arrow stays above
    // them all.
    content().addAt(button, 0);
    return button;
}

void ExpeditionMap::crown(Container& finalChest) {
    const auto chest = CommonUIs::createUI(UI10060::BigBox);
    chest->place(95, 45);
    chest->scale(1.6);
    chest->touchable(false);
    finalChest.add(chest);
    finalChest.alpha(1);
    // A final chest at 2000 limits scrolling to 1400. One nearer than 600 to the top gives 0.
    furthest_ = std::max(0.0, finalChest.y() - ROOM_ABOVE_FINAL_CHEST);
}

void ExpeditionMap::pointAt(const Container& button, bool chest, bool opens) {
    const Rect place = button.bounds();
    const auto arrow = CommonUIs::createUI(chest ? "CurBoxEffect" : "CurInstnceEffect");
    const Rect own = arrow->bounds();
    const double middle = place.x + place.width / 2;
    arrow->name("arrow");
    tap(arrow, [this, id = toWhole(button.name())] { picked_(id); });
    // Hidden while the flash plays. The callback of `playOnce` brings it in.
    arrow->visible(!opens);
    // Allows for artwork that doesn't start at its origin. For a middle of 140 and bounds from -20
    // with width 40, x becomes 140 and the arrow spans 120 to 160. Its bottom ends 40 below the
    // button's top.
    arrow->place(middle - own.x - own.width / 2, place.y + ARROW_SINKS_IN - own.bottom());
    content().add(arrow);
    if (!opens) return;
    const Point flash{middle - design(FLASH_CENTRE), place.y + place.height / 2 - design(FLASH_CENTRE)};
    playOnce(UI10060::InstanceOpenEffect, &content(), flash, [arrow] { arrow->visible(true); });
}

void ExpeditionMap::bringIntoSight(const Container& button, bool glides) {
    // Leaves 30% of the free height above the button: with 1000 free, it stands 300 from the top.
    const double goal = button.y() - (Layers::SCENE_DESIGN_HEIGHT - button.height()) * SHARE_ABOVE_NEXT_POINT;
    // A glide never goes back up the road, as the goal is at least the current position. A direct
    // jump is only kept from going below 0.
    scrollToPosition(0, std::max(goal, glides ? position().y : 0), glides ? GLIDE_SECONDS : 0);
}

void ExpeditionMap::showOpened(int pointId) {
    if (const auto button = as<PointButton>(content().find(std::to_string(pointId)))) button->star1->select(LID_OPEN);
}

} // namespace zizod

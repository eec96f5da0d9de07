/*
 * Keeps built objects in place while the stage's height changes. followStage turns the words of
 * the attribute into small functions that run at once and again on every resize. Such a function
 * remembers in `applied` what it has done so far and changes the object's present values by the
 * difference alone, so what other code did in between survives. The word `news` takes another
 * path: it waits for notifications and tweens to an absolute place.
 */
#include "ui/builder/follow_stage.h"

#include "base/text.h"
#include "display/stage.h"
#include "display/tween.h"
#include "shell/layers.h"
#include "shell/on.h"

namespace zizod {
namespace {

/// The shares of the extra height by which an object moves down and grows.
struct Shares {
    double move = 0, grow = 0;
};

Shares sharesOf(const std::string& how) {
    if (how == "bottom") return {1, 0};
    if (how == "middle") return {0.5, 0};
    if (how == "stretch") return {0, 1};
    // One or two numbers: "0.5,0.25" moves the object down by half of the extra height and grows
    // it by a quarter; "0.3" just moves it.
    const auto numbers = split(how, ',');
    return {toNumber(numbers[0]), numbers.size() > 1 ? toNumber(numbers[1]) : 0};
}

std::function<void()> shifting(DisplayObject& object, Shares shares) {
    return [&object, shares, applied = 0.0]() mutable {
        const double extra = Layers::screenHeight() - Layers::SCENE_DESIGN_HEIGHT;
        // With a move share of 0.5, an extra height of 100 moves the object down by 50. If the
        // extra then falls to 40, the change is -60 and the object goes back up by 30.
        const double change = extra - std::exchange(applied, extra);
        if (change == 0) return;
        object.y(object.y() + change * shares.move);
        if (shares.grow != 0) object.height(object.height() + change * shares.grow);
    };
}

// On a low stage the screen is shrunk as a whole: what lies across the stage or covers it must reach beyond its sides.

std::function<void()> across(DisplayObject& object) {
    return [&object, applied = 1.0]() mutable {
        // At a screen scale of 0.8 the share is 1.25: a width of 720 becomes 900, and x goes 90 to
        // the left, which keeps the middle where it was.
        const double share = 1 / Layers::screenScale(), change = share / std::exchange(applied, share);
        if (change == 1) return;
        const double width = object.width();
        object.width(width * change);
        object.x(object.x() - width * (change - 1) / 2);
    };
}

std::function<void()> covering(DisplayObject& object) {
    return [&object, applied = 1.0]() mutable {
        const Rect bounds = object.bounds();
        // Leaves `applied` alone, so an object that has no size yet is fitted in full at a later
        // resize.
        if (bounds.empty()) return;
        // Dividing by `applied` gives the height before any covering. The largest of the three
        // wins: enough for the height, enough for the sides, and no less than the original size.
        const double scale =
            std::max({Layers::screenHeight() / (bounds.height / applied), 1 / Layers::screenScale(), 1.0});
        const double change = scale / std::exchange(applied, scale);
        // The middle of the top edge stays fixed while the object grows.
        const Point anchor{bounds.x + bounds.width / 2, bounds.y};
        object.scaleX(object.scaleX() * change);
        object.scaleY(object.scaleY() * change);
        object.place(anchor.x + (object.x() - anchor.x) * change, anchor.y + (object.y() - anchor.y) * change);
    };
}

void followNews(DisplayObject& object) {
    // `rest` is the y at the time of this call. Every notification aims at rest plus the room, so
    // repeated news don't add up, and a height of 0 brings the object back.
    on(object.scope(), ROOM_FOR_NEWS, [&object, rest = object.y()](const RoomForNews& room) {
        if (!object.isInside(*room.page)) return;
        // An earlier tween still under way would pull y towards its own goal.
        FrameClock::get().removeTweens(&object);
        tween(object.scope(), &object, 0.25, Ease::easeOut).yTo(rest + room.height);
    });
}

} // namespace

void followStage(DisplayObject& object, const Node& node) {
    const auto* how = node.given("follow");
    if (!how) return;
    if (how->text == "news") return followNews(object);
    for (const std::string& word : split(how->text, ' ')) {
        auto adapt = word == "cover"    ? covering(object)
                     : word == "across" ? across(object)
                                        : shifting(object, sharesOf(word));
        // Must run before the listener copies `adapt`: the copy then carries what has been
        // applied, and the first resize adds just the difference.
        adapt();
        Stage::get().addEventListener(object.scope(), "resize", [adapt] { adapt(); });
    }
}

} // namespace zizod

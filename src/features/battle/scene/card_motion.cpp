/*
 * Moves a single card about the battle scene and finds the target that it lies over. A card is
 * placed by its corner but grows about its middle, so a change of scale comes with the shift that
 * `growth` gives. Both motions end in `comeToRest`, which takes off the blur and gives touch back
 * unless the card is locked. `dropZizod` starts from the scale that the card has when it is
 * called, so a card has to be laid down enlarged before it is dropped.
 */
#include "features/battle/scene/card_motion.h"

#include "controls/parts.h"
#include "display/tween.h"
#include "shell/layers.h"
#include "ui/effects/effect.h"

#include <cmath>

namespace zizod::BattleSF {
namespace {

/// How far the corner of a card moves when it grows about its middle.
Point growth(double scale) { return {ZizodPanel::middle().x * (scale - 1), ZizodPanel::middle().y * (scale - 1)}; }

// Keeps the middle still by moving the corner by the difference of the two growths. With the
// middle at (50, 70), going from scale 1.5 to 1 moves the corner by (25, 35). The old scale is
// read from `scaleX` alone, so the card must be scaled equally both ways.
void rescale(ZizodPanel& card, double scale) {
    const Point before = growth(card.scaleX()), now = growth(scale);
    card.place(card.x() + before.x - now.x, card.y() + before.y - now.y);
    card.scale(scale);
}

void blur(ZizodPanel& card, bool on) {
    if (const auto face = card.zizod()) face->filter(on ? Filter::blur(design(4), design(50)) : nullptr);
}

void comeToRest(ZizodPanel& card) {
    blur(card, false);
    card.touchable(!card.lock());
}

void showLanding(ZizodPanel& card) {
    playOnce("Battle.WhiteLightEffect", &card, {});
    const auto parent = card.parent();
    if (!parent) return;
    const auto ripple = make<Container>();
    // The ripple takes the card's own index, which puts it beneath the card instead of over it.
    parent->addAt(ripple, parent->indexOf(&card));
    playOnce("Battle.DroptEffect", ripple, {card.x(), card.y()}, [holder = ripple.get()] { holder->dispose(); });
}

} // namespace

void moveDropZizodPos(const Ref<ZizodPanel>& card, Point at, double scale, bool tweened, std::function<void()> done) {
    if (!card || card->disposed()) return;
    // An older motion would pull the card towards its former goal and then run its own `onEnd`.
    FrameClock::get().removeTweens(card);
    if (const auto parent = card->parent()) parent->add(card);
    const Point goal{at.x - growth(scale).x, at.y - growth(scale).y};
    // Shared by both ways of moving. Without a tween it runs before the function returns, so
    // `done` may come while the caller is still at work.
    const auto arrive = [&moved = *card, done = std::move(done)] {
        comeToRest(moved);
        if (done) done();
    };
    if (tweened) {
        card->touchable(false);
        tween(card->scope(), card, PUT_CARD_TIMER, Ease::easeOut)
            .moveTo(goal.x, goal.y)
            .scaleTo(scale, scale)
            .onEnd(arrive);
        return;
    }
    card->place(goal.x, goal.y);
    card->scale(scale);
    arrive();
}

void dropZizod(const Ref<ZizodPanel>& card, std::function<void()> done) {
    if (!card) return;
    ZizodPanel& dropped = *card;
    card->touchable(false);
    tween(card->scope(), card, DROP_ZIZOD)
        .delay(DROP_ZIZOD_DELAY)
        .number(card->scaleX(), 1, [&dropped](double scale) { rescale(dropped, scale); })
        .onStart([&dropped] { blur(dropped, true); })
        .onEnd([&dropped, done = std::move(done)] {
            comeToRest(dropped);
            showLanding(dropped);
            if (done) done();
        });
}

Ref<DisplayObject> distanceDetection(const ZizodPanel& card, const std::vector<Ref<DisplayObject>>& targets) {
    const Point half = ZizodPanel::middle();
    // The card's own middle, so that an enlarged card is found where it is seen.
    const Point centre = card.matrix().apply(half);
    Ref<DisplayObject> nearest;
    // Half the diagonal is the limit at first, then the distance of the best target so far. With a
    // half of (30, 40) it starts at 50; a target exactly 50 away still counts, and of two equally
    // near the later one wins.
    double reach = std::hypot(half.x, half.y);
    for (const auto& target : targets) {
        if (!target) continue;
        const Point place = middleOf(target->bounds(card.parent()));
        const double away = std::hypot(place.x - centre.x, place.y - centre.y);
        if (away > reach) continue;
        reach = away;
        nearest = target;
    }
    return nearest;
}

} // namespace zizod::BattleSF

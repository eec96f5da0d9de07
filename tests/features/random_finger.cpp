/*
 * Plays a hand that knows nothing of the game: it gathers what is visible and listens for touches,
 * picks an object and a spot in it, and sends the events there. A spot counts only when the hit
 * test lands inside the chosen object, so what is covered or off the stage is passed over. Every
 * choice is a throw of the shared dice: one throw more or less changes the rest of a seed's life.
 */
#include "features/random_finger.h"

#include "base/text.h"
#include "controls/text_input.h"
#include "display/search.h"
#include "display/stage_fixture.h"

#include <climits>

namespace zizod {
namespace {

constexpr const char* TYPED[] = {
    "你好",          "1", "-1",
    "99999999999",   " ", "<font color=\"#ff0000\">红</b>",
    "{0}%s\\#01,;|", "😀", "很长很长很长很长很长很长很长很长很长很长很长很长很长很长很长很长的一句话"};
constexpr int KEYS[] = {keys::enter, keys::backspace, keys::escape};
/// Parts of the names and labels of what leads out of a screen.
constexpr const char* WAYS_OUT[] = {"close", "back", "return", "exit", "quit", "cancel", "skip", "overlay",
                                    "确定",  "关闭", "返回",   "退出", "离开", "取消",   "跳过"};

using Objects = std::vector<Ref<DisplayObject>>;

// A hidden or untouchable holder drops out with all that is in it. A listening container is listed
// as well as its listening children.
void collectListeners(const Container& holder, Objects& found) {
    for (const auto& child : holder.children()) {
        if (!child->visible() || !child->touchable()) continue;
        if (child->hasEventListener("touch")) found.push_back(child);
        if (const auto inner = as<Container>(child)) collectListeners(*inner, found);
    }
}

Objects listeners() {
    Objects found;
    collectListeners(Stage::get(), found);
    return found;
}

// Nameless objects are left out: "close" in a nameless box in "shop" gives "shop/close". Namesakes
// in the same place thus share one count in touched_. Null gives an empty path, which the end of a
// drag relies on.
std::string pathOf(Ref<DisplayObject> object) {
    std::string path;
    for (; object; object = object->parent())
        if (!object->name().empty()) path = object->name() + (path.empty() ? "" : "/") + path;
    return path;
}

// A name need only contain one of the words, but a label must be it entirely: the name closeBtn
// counts, the label 取消订单 doesn't.
bool leadsOut(const Ref<DisplayObject>& object) {
    const std::string name = lowerCase(object->name()), label(trimmed(search::words(object)));
    return std::ranges::any_of(WAYS_OUT, [&](const char* way) { return name.find(way) != name.npos || label == way; });
}

} // namespace

void RandomFinger::doAnything() {
    auto target = dice_.oneIn(10) ? std::nullopt : leastKnown(listeners());
    if (!target) {
        const Point spot = anywhereIn(Stage::get().ownBounds());
        target = {objectAt(spot), spot};
    }
    // Of the ten throws, 0 holds, 1 drags, 2 taps twice and 3 to 9 tap once.
    const size_t gesture = dice_.below(10);
    if (gesture == 0) return hold(*target);
    if (gesture == 1) return drag(*target);
    tap(*target);
    if (gesture == 2) tap(*target);
    if (const auto input = as<TextInput>(target->object); input && input->focused()) type();
}

bool RandomFinger::tapWayOut() {
    Objects ways = listeners();
    std::erase_if(ways, std::not_fn(leadsOut));
    const auto target = anyInReach(std::move(ways));
    if (target) tap(*target);
    return target.has_value();
}

/// Of a few, the one that he has touched least often: this leads him into the corners.
std::optional<RandomFinger::Target> RandomFinger::leastKnown(const std::vector<Ref<DisplayObject>>& objects) {
    constexpr int CHOICES = 5;
    std::optional<Target> best;
    int fewest = INT_MAX;
    for (int choice = 0; choice < CHOICES; ++choice) {
        const auto target = anyInReach(objects);
        if (!target) break;
        const int times = touched_[pathOf(target->object)];
        // Comes before the minimum is lowered, or no count could ever be below it. Counts of 3, 0
        // and 2 leave the second as best; among equals the first drawn stays.
        if (times < fewest) best = target;
        fewest = std::min(fewest, times);
    }
    if (best) ++touched_[pathOf(best->object)];
    return best;
}

std::optional<RandomFinger::Target> RandomFinger::anyInReach(Objects objects) {
    // Each round moves a random object to the end, tries it and drops it, so no entry is tried
    // twice and the loop ends. The list is a copy for this reason.
    for (; !objects.empty(); objects.pop_back()) {
        std::swap(objects[dice_.below(objects.size())], objects.back());
        const auto& object = objects.back();
        // Not always its middle: a list has many rows, and an overlay is free only round its window.
        for (int attempt = 0; attempt < 4; ++attempt) {
            const Point spot = anywhereIn(object->bounds(&Stage::get()));
            const auto touched = Stage::get().ownBounds().contains(spot) ? objectAt(spot) : nullptr;
            if (touched && touched->isInside(*object)) return Target{object, spot};
        }
    }
    return {};
}

Point RandomFinger::anywhereIn(const Rect& area) {
    // Braces evaluate from left to right, so x is thrown before y with every compiler. A throw of
    // 500 between 0 and 720 gives 360.
    return {std::round(dice_.between(area.x, area.right())), std::round(dice_.between(area.y, area.bottom()))};
}

void RandomFinger::announce(const char* gesture, const Target& target) const {
    tell_(join({gesture, numberText(target.spot.x), numberText(target.spot.y), pathOf(target.object)}, " "));
}

void RandomFinger::tap(const Target& target) {
    announce("tap", target);
    sendTouch(Phase::began, target.spot);
    if (dice_.oneIn(2)) StageFixture::step();
    sendTouch(Phase::ended, target.spot);
}

void RandomFinger::hold(const Target& target) {
    announce("hold", target);
    sendTouch(Phase::began, target.spot);
    // 3 to 14 frames, which is 0.3 to 1.4 seconds.
    for (size_t frames = 3 + dice_.below(12); frames > 0; --frames) StageFixture::step(0.1);
    dice_.oneIn(10) ? cancelTouches() : sendTouch(Phase::ended, target.spot);
}

void RandomFinger::drag(const Target& target) {
    const Target end{.spot = anywhereIn(Stage::get().ownBounds())};
    announce("drag", target);
    announce("  to", end);
    StageFixture::drag(target.spot, end.spot);
}

void RandomFinger::type() {
    const std::string text = dice_.anyOf(TYPED);
    tell_("type " + text);
    sendText(text);
    if (dice_.oneIn(3)) sendKey(dice_.anyOf(KEYS));
}

} // namespace zizod

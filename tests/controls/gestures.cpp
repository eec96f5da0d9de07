/*
 * Plays touches on the one shared Stage for tests of controls. Each gesture sends its own touches
 * and lets play run the Loop between them, so that time passes for anything that counts frames or
 * measures speed. ControlTest resets Stage and Theme around a test and gathers the events named to
 * listen until heard takes them away.
 */
#include "controls/gestures.h"

#include "base/text.h"
#include "controls/theme.h"
#include "display/quad.h"
#include "platform/loop.h"

namespace zizod {

void play(double seconds) {
    // Without an argument the rounded count is 0, and max lifts it to the one frame that a gesture
    // relies on.
    for (long frame = std::max(1L, std::lround(seconds * 60)); frame > 0; --frame) Loop::get().step(1.0 / 60);
}

Point middleOf(Ref<DisplayObject> object) {
    const Rect box = object->bounds(&Stage::get());
    return {box.x + box.width / 2, box.y + box.height / 2};
}

void tapAt(Point at) {
    sendTouch(Phase::began, at);
    play();
    sendTouch(Phase::ended, at);
    play();
}

void tapOn(Ref<DisplayObject> object) {
    // A failed ASSERT returns from this function only, so the calling test goes on without its
    // tap.
    ASSERT_TRUE(object && object->onStage());
    tapAt(middleOf(object));
}

void dragBy(Point from, Point distance, double seconds, bool flicks) {
    sendTouch(Phase::began, from);
    const double frames = std::round(seconds * 60);
    for (double frame = 1; frame <= frames; ++frame) {
        play();
        sendTouch(Phase::moved, {from.x + distance.x * frame / frames, from.y + distance.y * frame / frames});
    }
    play(flicks ? 0 : 0.2);
    sendTouch(Phase::ended, {from.x + distance.x, from.y + distance.y});
    play();
}

Ref<ZizodButton> plainButton(double x, double y) {
    const auto button = make<ZizodButton>();
    button->defaultSkin(make<Quad>(100, 50, 0xFF0000));
    button->place(x, y);
    return button;
}

ControlTest::ControlTest() {
    Stage::reset();
    Theme::get() = {};
}

ControlTest::~ControlTest() {
    scope.end();
    Theme::get() = {};
    Stage::reset();
}

void ControlTest::listen(Ref<EventDispatcher> object, std::vector<std::string> types) {
    for (const auto& type : types) object->addEventListener(scope, type, [this, type] { events_.push_back(type); });
}

std::string ControlTest::heard() { return join(std::exchange(events_, {}), " "); }

}

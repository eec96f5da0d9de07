/*
 * Plays touches to the controls on a test stage and records the events they send. Each fixture
 * starts and ends with a default Theme, and its listeners are tied to the scope that the
 * destructor ends.
 */
#include "controls/control_fixture.h"

#include "base/text.h"
#include "controls/theme.h"
#include "display/quad.h"

namespace zizod {

void ControlFixture::dragBy(Point from, Point distance, double seconds, bool flicks) {
    sendTouch(Phase::began, from);
    // The default 0.2 seconds makes 12 moves. The last has frame equal to frames and so lands
    // exactly where the finger is lifted.
    const double frames = std::round(seconds * 60);
    for (double frame = 1; frame <= frames; ++frame) {
        step();
        sendTouch(Phase::moved, {from.x + distance.x * frame / frames, from.y + distance.y * frame / frames});
    }
    step(flicks ? 1.0 / 60 : 0.2);
    sendTouch(Phase::ended, {from.x + distance.x, from.y + distance.y});
    step();
}

Ref<ZizodButton> plainButton(double x, double y) {
    const auto button = make<ZizodButton>();
    button->defaultSkin(make<Quad>(100, 50, 0xFF0000));
    button->place(x, y);
    return button;
}

ControlFixture::ControlFixture() { Theme::get() = {}; }

ControlFixture::~ControlFixture() {
    // The listeners push into events_, so their scope ends here, before that member is destroyed.
    scope.end();
    Theme::get() = {};
}

void ControlFixture::listen(Ref<EventDispatcher> object, std::vector<std::string> types) {
    for (const auto& type : types) object->addEventListener(scope, type, [this, type] { events_.push_back(type); });
}

std::string ControlFixture::heard() { return join(std::exchange(events_, {}), " "); }

} // namespace zizod

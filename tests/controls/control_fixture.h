#pragma once

#include "controls/zizod_button.h"
#include "display/stage_fixture.h"

#include <gmock/gmock.h>

namespace zizod {

/// A button of 100 by 50 with a plain skin.
Ref<ZizodButton> plainButton(double x = 0, double y = 0);

/// A fresh stage with the plain theme, and a record of events.
class ControlFixture : public StageFixture {
public:
    ControlFixture();
    ~ControlFixture() override;

    /// Puts an object on the stage and lets it lay itself out.
    template<class T> static Ref<T> put(Ref<T> object) {
        stage().add(object);
        step();
        return object;
    }

    /// Moves a finger in so many seconds. Unless it `flicks`, it rests before it is lifted, so that nothing glides.
    static void dragBy(Point from, Point distance, double seconds = 0.2, bool flicks = false);

    /// From now on these events of an object go into `heard`.
    void listen(Ref<EventDispatcher> object, std::vector<std::string> types);
    /// The events since the last call, with blanks between them.
    std::string heard();

private:
    std::vector<std::string> events_;
};

} // namespace zizod

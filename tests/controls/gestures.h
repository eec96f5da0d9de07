#pragma once

#include "controls/zizod_button.h"
#include "display/stage.h"

#include <gmock/gmock.h>

namespace zizod {

/// Runs frames of a sixtieth of a second, at least one.
void play(double seconds = 0);

/// The middle of an object on the stage.
Point middleOf(Ref<DisplayObject> object);

/// A finger goes down and up again, and a frame follows.
void tapAt(Point at);
void tapOn(Ref<DisplayObject> object);

/// Moves a finger in so many seconds. Unless it `flicks`, it rests before it is lifted, so that nothing glides.
void dragBy(Point from, Point distance, double seconds = 0.2, bool flicks = false);

/// A button of 100 by 50 with a plain skin.
Ref<ZizodButton> plainButton(double x = 0, double y = 0);

/// A fresh stage with the plain theme, and a record of events.
class ControlTest : public testing::Test {
protected:
    ControlTest();
    ~ControlTest() override;

    template<class T> Ref<T> show(Ref<T> object) {
        Stage::get().add(object);
        play();
        return object;
    }

    /// From now on these events of an object go into `heard`.
    void listen(Ref<EventDispatcher> object, std::vector<std::string> types);
    /// The events since the last call, with blanks between them.
    std::string heard();

    Scope scope;

private:
    std::vector<std::string> events_;
};

}

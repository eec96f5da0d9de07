#pragma once

#include "display/search.h"
#include "display/stage_fixture.h"
#include "display/tour.h"
#include "platform/temporary_storage.h"
#include "ui/window.h"

namespace zizod {

/// A test in which any screen can open: a new session on a new stage with its layers, the theme and the common
/// layouts with their real art. The art is loaded once for all tests of a program.
class ScreenFixture : public StageFixture {
public:
    /// The stage's heights in the lowest and the highest window.
    static constexpr int lowestStage = 1029, highestStage = 1680;

    ScreenFixture();
    ~ScreenFixture() override;

    /// Opens a window and waits until it has been built and has popped in.
    template<class W, class... Values> static Ref<W> open(Values... values) {
        const auto window = openWindow<W>(values...);
        settle();
        return window;
    }

    /// Steps the clock until no screen is being built any more, and a little further.
    static void settle();
    static void resizeStage(int height);

    using StageFixture::tapOn;
    /// Taps the first object on the path that a finger reaches, as a tour does; fails the test when there is none.
    static void tapOn(const char* path);

private:
    TemporaryStorage storage_;
};

} // namespace zizod

#include "bench.h"
#include "frame_meter.h"

#include "features/screens.h"

namespace zizod::bench {
namespace {

constexpr int SECOND = 60, LOOKS = 6;

/// The veteran, who opens a screen over the city and then leaves it alone.
class Onlooker : public PlayerFixture {
public:
    explicit Onlooker(const Screen& screen) {
        showCity();
        screen.open(*this);
        comeToRest();
        const FrameMeter meter;
        stage().drawUnseen(true);
        for (int frame = 0; frame < 3 * SECOND; ++frame) step();
        const int before = stage().framesDrawn();
        for (int frame = 0; frame < SECOND; ++frame) step();
        drawn = stage().framesDrawn() - before;
        stage().drawUnseen(false);
    }

    /// Something on the screen differs from one look to the next.
    static bool seesMotion() {
        const Bitmap first = stage().capture();
        for (int look = 1; look < LOOKS; ++look) {
            for (int frame = 0; frame < SECOND / LOOKS; ++frame) step();
            if (stage().capture().pixels != first.pixels) return true;
        }
        return false;
    }

    int drawn = 0; ///< Frames in a second.

private:
    void TestBody() override {}
};

void measureRest() {
    int most = 0, still = 0;
    std::string where;
    for (const Screen& screen : ScreenTable::all()) {
        if (screen.account != "veteran") continue;
        const Onlooker onlooker(screen);
        if (onlooker.drawn > 0 && Onlooker::seesMotion()) continue;
        ++still;
        if (onlooker.drawn <= most) continue;
        most = onlooker.drawn;
        where = screen.name;
    }
    if (still < 50) throw std::runtime_error("Only " + std::to_string(still) + " screens are still.");
    // A clock may tick behind a popup.
    atMost("frames drawn in a second by a screen on which nothing moves " + where, most, 1);
}

const Benchmark rest("rest", measureRest);

} // namespace
} // namespace zizod::bench

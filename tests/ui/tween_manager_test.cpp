/*
 * Runs tweens on the test's clock and checks positions, alphas and plain numbers at chosen
 * moments. It covers single movements, staggered ones and a chain whose parts follow each other.
 */
#include "display/quad.h"
#include "display/stage_fixture.h"
#include "ui/effects/tween_manager.h"

namespace zizod {
namespace {

using Motions = StageFixture;

TEST_F(Motions, StartAndEndWhereTheirFirstMovementSays) {
    const Point a{5, 7}, b{50, 70};
    // Each quad stands at (100, 100). With by, the end is 100 + 5 and 100 + 7, whatever to says;
    // with from or fromOffset the quad ends where it stood.
    const struct {
        Motion motion;
        Point start, end;
    } cases[] = {{{.by = a, .to = b}, {100, 100}, {105, 107}},
                 {{.from = a, .to = b}, a, {100, 100}},
                 {{.fromOffset = a}, {105, 107}, {100, 100}},
                 {{.to = b}, {100, 100}, b}};
    for (const auto& one : cases) {
        const auto quad = show<Quad>(10, 10);
        quad->place(100, 100);
        TweenManager::moveTo(scope, quad, one.motion);
        EXPECT_EQ((Point{quad->x(), quad->y()}), one.start);
        pass(0.6);
        EXPECT_EQ((Point{quad->x(), quad->y()}), one.end);
    }
}

TEST_F(Motions, AreStaggeredAndShareTheLastOne) {
    const std::vector<Ref<DisplayObject>> quads{show<Quad>(1, 1), show<Quad>(1, 1), show<Quad>(1, 1)};
    // Two movements for three quads: the third takes the last one, alpha 0. After 0.55 s it hasn't
    // begun, while the others are done.
    TweenManager::movesTo(scope, quads, {{.alpha = 0.5}, {.alpha = 0}}, 0.2, 0.05);
    pass(0.55);
    EXPECT_EQ((std::vector{quads[0]->alpha(), quads[1]->alpha(), quads[2]->alpha()}), (std::vector{0.5, 0.0, 1.0}));
    pass(0.2);
    EXPECT_EQ(quads[2]->alpha(), 0);
}

TEST_F(Motions, AChainTellsOnlyOfItsEndAndCanBeCutShort) {
    TweenChain chain;
    double values[3] = {};
    std::string ended;
    const auto pushAll = [&](double to) {
        for (double& value : values)
            chain.pushToConcatenate(nullptr,
                                    {.number = {{[&] { return value; }, [&](double now) { value = now; }, to}}}, 1,
                                    Ease::linear, [&] { ended += std::to_string(&value - values); });
    };
    pushAll(10);
    pass(1.5);
    // Each part lasts 1 s, so at 1.5 s the second is halfway from 0 to 10 and the third hasn't
    // started.
    EXPECT_NEAR(values[1], 5, 0.3);
    EXPECT_EQ(values[2], 0);
    pass(2);
    EXPECT_EQ(ended, "2");

    pushAll(20);
    chain.clear();
    pass(4);
    // Clearing puts the running part and the last one at their ends, skips the middle one, which
    // stays at 10, and calls no end callback.
    EXPECT_EQ(std::vector(values, values + 3), (std::vector{20.0, 10.0, 20.0}));
    EXPECT_EQ(ended, "2");
}

} // namespace
} // namespace zizod

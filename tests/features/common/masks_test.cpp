/*
 * Tests the dimming masks that leave holes open to the finger. The fixture probes the middle of 15
 * squares and draws the result as three words, one for a row, so an expected string is a small map
 * of the stage. Masks are shown repeatedly to prove that a new call replaces the former holes.
 */
#include "display/stage_fixture.h"
#include "features/common/masks.h"

namespace zizod {
namespace {

struct Masks : StageFixture {
    /// What fingers find in the stage's first 5 by 3 squares of 100: "#" is the mask, "." what lies below it.
    static std::string felt(Ref<Mask> mask) {
        std::string map;
        for (double y = 50; y < 300; y += 100) {
            for (double x = 50; x < 500; x += 100) {
                const auto found = objectAt({x, y});
                // The "?" marks a part of the mask found in place of the mask itself, and so fails
                // any comparison with the maps below.
                map += found == mask ? '#' : found->isInside(*mask) ? '?' : '.';
            }
            if (y < 200) map += ' ';
        }
        return map;
    }

    const Ref<Container> layer = show<Container>();
};

TEST_F(Masks, LeaveOpenWhatTheHoleAndTheRectangleShare) {
    const struct {
        std::optional<Rect> hole;
        double padding;
        const char* felt;
    } cases[] = {{Rect{100, 100, 200, 100}, 0, "####. #..#. ####."}, {{}, 60, "####. ####. ####."},
                 {Rect{600, 100, 100, 100}, 0, "####. ####. ####."}, {Rect{-9, -9, 900, 900}, 0, "..... ..... ....."},
                 {Rect{300, 100, 300, 100}, 0, "####. ###.. ####."}, {Rect{0, 0, 100, 100}, 60, "..##. ..##. ####."}};
    const auto mask = make<GridMask>();
    for (const auto& one : cases) {
        // The mask covers four of the five columns. In the last case the hole ends at 100, but its
        // padding of 60 carries it to 160, past the probes at 150, so two columns and two rows
        // open.
        mask->show(layer, {0, 0, 400, 300}, one.hole, one.padding);
        EXPECT_EQ(felt(mask), one.felt);
    }
}

TEST_F(Masks, DimEvenly) {
    stage().colour(0xFFFFFF);
    make<GridMask>(0, 0.8)->show(layer, {0, 0, 300, 300}, Rect{100, 100, 100, 100});
    const Bitmap picture = stage().capture();
    for (int x = 50; x < 300; x += 100)
        for (int y = 50; y < 300; y += 100)
            EXPECT_EQ(colourAt(picture, x, y), x == 150 && y == 150 ? 0xFFFFFFu : 0x333333u) << x << ' ' << y;
}

TEST_F(Masks, OfSeveralRectanglesAreOneTargetAndForgetTheFormerOnes) {
    const auto mask = make<GridsMask>();
    const std::vector<Rect> rows = {{0, 0, 500, 100}, {0, 100, 500, 100}, {0, 200, 500, 100}};
    // Holes belong to the rectangles by position. The second reaches from 0 to 900 but opens the
    // second row alone; the third row has no entry and stays closed.
    mask->show(layer, rows, {std::nullopt, Rect{100, 0, 100, 900}});
    EXPECT_EQ(felt(mask), "##### #.### #####");
    mask->show(layer, {rows[2]});
    EXPECT_EQ(felt(mask), "..... ..... #####");
}

TEST_F(Masks, OfCellsLeaveTheListedOnesOpen) {
    const auto column = make<UnitGridMask>(3, 0, 0.8, CellMask::V);
    column->show(layer, {0, 0, 200, 300}, {1});
    EXPECT_EQ(felt(column), "##... ..... ##...");

    const auto table = make<UnitGridsMask>(3, 5);
    // Cells count from 0, so 1 and 3 open the second and fourth columns of the first row; the
    // second row has no list.
    table->show(layer, {{0, 0, 500, 100}, {0, 100, 500, 100}}, {{1, 3}});
    EXPECT_EQ(felt(table), "#.#.# ##### .....");

    column->show(layer, {0, 0, 200, 300});
    EXPECT_EQ(layer->indexOf(column), 0) << "cards that were raised above it stay there";
}

} // namespace
} // namespace zizod

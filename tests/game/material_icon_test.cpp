/*
 * Checks the owned and needed numbers on a material's icon: with 3 of item 7 carried, asking for 5
 * gives a red 3 and not enough, while asking for 3 gives plain 3/3 and enough.
 */
#include "game/belongings.h"
#include "game/pack_icon_count_panel.h"
#include "ui/screen_fixture.h"

namespace zizod {
namespace {

using MaterialIconTest = ScreenFixture;

TEST_F(MaterialIconTest, TheOwnedNumberIsRedUntilItIsEnough) {
    WithBelongings::carry({stackOf(7, 3)});
    const auto panel = show<PackIconCountPanel>();
    const auto text = as<UITextField>(search::first("countTxt"));
    panel->setDataWithLink(stackOf(7, 1));
    panel->count(5);
    EXPECT_EQ(text->text(), "<font color='#f7231d'>3</font>/5");
    EXPECT_FALSE(panel->isEnough());
    panel->count(3);
    EXPECT_EQ(text->text(), "3/3");
    EXPECT_TRUE(panel->isEnough());
}

} // namespace
} // namespace zizod

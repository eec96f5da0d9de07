/*
 * Puts texts and buttons on the stage and checks which complaint flawsOf gives about them, or that
 * it gives none.
 */
#include "ui/flaws.h"

#include "controls/control_fixture.h"
#include "controls/tap.h"
#include "display/quad.h"
#include "display/ui_text_field.h"

namespace zizod {
namespace {

using namespace testing;
using Flaws = ControlFixture;

TEST_F(Flaws, OfTexts) {
    // Ten full-width letters of size 24 need about 240 units: 250 holds them, 180 does so after
    // shrinking, and from x 600 they pass the stage's right edge.
    const struct {
        double x, width;
        bool shrinks;
        const char* flaw;
    } cases[] = {
        {0, 250, false, nullptr},
        {0, 180, true, nullptr},
        {0, 180, false, "doesn't fit its box"},
        {0, 40, true, "has shrunk beyond reading"},
        {600, 250, true, "is cut off"},
    };
    for (const auto& [x, width, shrinks, flaw] : cases) {
        const auto field = show<UITextField>(width, 30, "十个字的一句话在这里", TextFormat{.size = 24});
        field->x(x);
        field->autoScale(shrinks);
        if (flaw)
            EXPECT_THAT(flawsOf(field), ElementsAre(EndsWith(flaw)));
        else
            EXPECT_THAT(flawsOf(field), IsEmpty());
    }
}

TEST_F(Flaws, OfButtons) {
    EXPECT_THAT(flawsOf(put(plainButton(670, 100))), ElementsAre(EndsWith("is cut off")));
    const auto button = put(plainButton(100, 100));
    EXPECT_THAT(flawsOf(button), ElementsAre(EndsWith("does nothing")));
    tap(button, [] {});
    EXPECT_THAT(flawsOf(button), IsEmpty());
    // The button was without a flaw just before, so the quad shown over it is the cause of this
    // complaint.
    show<Quad>(720, 1280);
    EXPECT_THAT(flawsOf(button), ElementsAre(EndsWith("is covered")));
}

} // namespace
} // namespace zizod

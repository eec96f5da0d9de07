/*
 * Tests buttons, toggles and the tap helpers by sending touches to the stage and looking at the
 * events that come back or at the pixels drawn. listen() names the events to collect, and heard()
 * returns those since it was last called, so an empty string means that nothing more was fired.
 * The three aliases are one and the same fixture and merely sort the tests into groups.
 */
#include "controls/button_sprite.h"
#include "controls/control_fixture.h"
#include "controls/display_group.h"
#include "controls/tap.h"
#include "controls/theme.h"
#include "display/quad.h"

namespace zizod {
namespace {

using Buttons = ControlFixture;
using Toggles = ControlFixture;
using Taps = ControlFixture;

// Captures the stage anew on each call, so a colour to compare with must be taken before the
// change.
uint32_t seenAt(int x, int y) { return StageFixture::colourAt(Stage::get().capture(), x, y); }

Ref<ButtonSprite> buttonSprite() {
    const auto sprite = make<ButtonSprite>();
    sprite->add(make<Quad>(100, 50));
    return sprite;
}

TEST_F(Buttons, FireOnlyWhenReleasedInside) {
    const auto button = put(plainButton());
    listen(button, {"triggered"});
    // The button is 100 by 50. The first drag starts on it and ends at x = 350, the second starts
    // there and ends on it, and the third touch is cancelled, so none of them counts as a tap.
    dragBy({50, 25}, {300, 0});
    dragBy({350, 25}, {-300, 0});
    sendTouch(Phase::began, {50, 25});
    cancelTouches();
    EXPECT_EQ(heard(), "");

    sendTouch(Phase::began, {50, 25});
    // Sliding off lets the button go and sliding back presses it again. The release that counts is
    // that of the finger that pressed first.
    sendTouch(Phase::moved, {300, 25});
    EXPECT_FALSE(button->isPressed());
    sendTouch(Phase::moved, {60, 25});
    sendTouch(Phase::began, {20, 25}, 1);
    sendTouch(Phase::ended, {20, 25}, 1);
    EXPECT_TRUE(button->isPressed()) << "a second finger is ignored";
    sendTouch(Phase::ended, {60, 25});
    EXPECT_EQ(heard(), "triggered");
}

TEST_F(Buttons, GreyAnswersAndDisabledDoesNot) {
    std::vector<std::string> sounds;
    Theme::get().playSound = [&](std::string sound) { sounds.push_back(sound); };
    const auto button = put(plainButton());
    listen(button, {"triggered"});
    const uint32_t plain = seenAt(50, 25);

    button->gray(true);
    tapOn(button);
    EXPECT_EQ(heard(), "triggered");
    EXPECT_NE(seenAt(50, 25), plain);

    // Disabling comes before the grey is taken away, so the pixel check shows that being disabled
    // is enough to keep the button grey.
    button->isEnabled(false);
    button->gray(false);
    tapOn(button);
    EXPECT_EQ(heard(), "");
    EXPECT_NE(seenAt(50, 25), plain) << "grey while either holds";
    // One sound for two taps: the grey button clicks, the disabled one stays silent.
    EXPECT_THAT(sounds, testing::ElementsAre("btn_click"));

    button->isEnabled(true);
    EXPECT_EQ(seenAt(50, 25), plain);
}

TEST_F(Buttons, MayBeGreyInTheirOwnWay) {
    const auto button = put(plainButton());
    // A button with a factory of its own must not end up with the shared grey filter, and must
    // still lose its filter when the grey goes.
    button->filterFactory(ButtonSprite::createDisableFilter2);
    button->gray(true);
    ASSERT_TRUE(button->filter());
    EXPECT_NE(button->filter(), greyFilter());
    button->gray(false);
    EXPECT_FALSE(button->filter());
}

TEST_F(Buttons, AreDrawnSixUnitsLargerWhilePressed) {
    // The button covers 100 to 200 across and 100 to 150 down. Six units more means three on each
    // side, 97 to 203 and 97 to 153, so pixel 97 shows the skin and 96 the ground. The bounds stay
    // as they were, so the layout doesn't move.
    const auto button = put(plainButton(100, 100));
    const uint32_t skin = seenAt(150, 125), ground = seenAt(97, 97);
    sendTouch(Phase::began, {150, 125});
    EXPECT_EQ(seenAt(97, 97), skin);
    EXPECT_EQ(seenAt(202, 152), skin);
    EXPECT_EQ(seenAt(96, 96), ground);
    EXPECT_EQ(button->bounds(), (Rect{100, 100, 100, 50}));
}

TEST_F(Buttons, MissingPartsComeFromOtherLooks) {
    const auto button = put(plainButton());
    const auto downSkin = make<Quad>(1, 1), offSkin = make<Quad>(1, 1), icon = make<Quad>(20, 20),
               dot = make<Quad>(5, 5);
    const auto label = make<UITextField>(100, 50, "开始"), chosenLabel = make<UITextField>(100, 50, "other");
    button->add(dot);
    button->look(ZizodButton::up, false, {button->defaultSkin(), icon, label});
    button->look(ZizodButton::down, false, {.skin = downSkin});
    button->look(ZizodButton::disabled, false, {.skin = offSkin});
    // This look has a label and nothing else. The label was made with "other" but takes over the
    // text the button already shows.
    button->look(ZizodButton::up, true, {.label = chosenLabel});
    EXPECT_EQ(chosenLabel->text(), "开始");

    // No look is set for selected and pressed together, so its parts are gathered: the skin from
    // the plain pressed look, the label from the selected one and the icon from the plain one. The
    // button's own child, dot, stays on top.
    button->isSelected(true);
    sendTouch(Phase::began, {50, 25});
    step();
    EXPECT_THAT(button->children(), testing::ElementsAre(downSkin, icon, chosenLabel, dot));
    EXPECT_EQ(downSkin->width(), 100);
    EXPECT_LE(icon->bounds().right(), chosenLabel->x() + chosenLabel->textBounds().x);

    button->isEnabled(false);
    step();
    EXPECT_EQ(button->at(0), offSkin);
    EXPECT_FALSE(button->filter()) << "a disabled skin needs no grey";
    // At this point neither downSkin nor label is the part in use, so this checks that parts of
    // the other looks are disposed too.
    button->dispose();
    EXPECT_TRUE(downSkin->disposed() && label->disposed());
}

TEST_F(Buttons, ASpriteHeldLongDoesNotTrigger) {
    const auto sprite = buttonSprite();
    const auto mark = make<Quad>(10, 10);
    mark->name("selectObject");
    sprite->add(mark);
    sprite->longPressDuration(0.5);
    listen(put(sprite), {"triggered", "change", "longPress"});

    sendTouch(Phase::began, {50, 25});
    // Two seconds are well past the 0.5 set above, yet longPress comes once and the release adds
    // no tap.
    pass(2);
    sendTouch(Phase::ended, {50, 25});
    EXPECT_EQ(heard(), "longPress");
    EXPECT_TRUE(mark->visible());

    tapOn(sprite);
    // Waits past the long-press time again, to show that lifting the finger has called the timer
    // off.
    pass(1);
    EXPECT_EQ(heard(), "triggered change");
    EXPECT_FALSE(mark->visible());
}

TEST_F(Toggles, AGroupKeepsOneOfAnyKindSelected) {
    const auto button = plainButton();
    button->isToggle(true);
    const auto sprite = buttonSprite();
    const auto sets = make<ToggleDisplayGroup>(std::vector<DisplayGroup::Set>{{make<Quad>(9, 9)}, {make<Quad>(9, 9)}});
    sprite->y(100);
    sets->y(200);
    const auto group = make<ToggleGroup>();
    listen(group, {"change"});
    const std::vector<Ref<DisplayObject>> all{button, sprite, sets};
    for (const auto& toggle : all) group->add(put(toggle));
    const auto state = [&] { return std::vector{button->isSelected(), sprite->isSelected(), sets->isSelected()}; };
    // The first toggle added is selected at once, and no change is told for it.
    EXPECT_EQ(state(), (std::vector{true, false, false}));
    EXPECT_EQ(heard(), "");

    // Starts with 1 because 0 is already selected. Each is tapped twice, and the single change
    // shows that tapping the selected one neither clears it nor tells again.
    for (const int index : {1, 2, 0}) {
        tapOn(all[index]);
        tapOn(all[index]);
        EXPECT_EQ(state(), (std::vector{index == 0, index == 1, index == 2}));
        EXPECT_EQ(group->selectedItem(), all[index]);
        EXPECT_EQ(heard(), "change");
    }
    group->select(2, true);
    EXPECT_EQ(heard(), "");
    group->selectedItem(nullptr);
    EXPECT_EQ(state(), (std::vector{false, false, false}));
    EXPECT_EQ(heard(), "change");
}

TEST_F(Toggles, AToggleFlipsBeforeItTellsAndAListenerMayChooseAgain) {
    const auto first = put(plainButton()), second = put(plainButton(0, 100));
    first->isToggle(true);
    second->isToggle(true);
    listen(first, {"triggered", "change"});
    tap(first, [&] { EXPECT_TRUE(first->isSelected()); });
    tapOn(first);
    EXPECT_EQ(heard(), "triggered change");

    const auto group = make<ToggleGroup>();
    group->add(first);
    group->add(second);
    // The listener chooses again while the change is still being told, and its choice must be the
    // one that stays.
    group->addEventListener(scope, "change", [&] { group->select(0); });
    tapOn(second);
    EXPECT_TRUE(first->isSelected());
    EXPECT_FALSE(second->isSelected());
}

TEST_F(Taps, TheLastStepCountsAndMayDisposeItsControl) {
    for (const auto& control : std::vector<Ref<DisplayObject>>{plainButton(), buttonSprite(), make<Quad>(100, 50)}) {
        std::string steps;
        // A later tap handler replaces this one, so "old" must not appear in the steps.
        tap(put(control), [&] { steps += "old "; });
        press(control, [&] { steps += "press "; });
        tap(control, [&](DisplayObject& tapped) {
            steps += "tap ";
            tapped.dispose();
        });
        // The drag gives a press without a tap, and the first tap gives both and disposes the
        // control. The second tap finds nothing there, which leaves "press press tap ".
        dragBy({50, 25}, {300, 0});
        tapAt({50, 25});
        tapAt({50, 25});
        EXPECT_EQ(steps, "press press tap ");
    }
}

} // namespace
} // namespace zizod

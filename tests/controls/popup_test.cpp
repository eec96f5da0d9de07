/*
 * Checks where popups, callouts and alerts stand on a stage of 720 by 1280, and what closes them.
 * Each test adds them to a layer through the fixture's own PopupManager, which is also the current
 * one. It then ends them by touch, key or disposal and looks for anything left behind, such as an
 * overlay.
 */
#include "controls/alert.h"
#include "controls/callout.h"
#include "controls/control_fixture.h"
#include "controls/popup_manager.h"
#include "controls/tap.h"
#include "controls/way_out.h"
#include "display/quad.h"
#include "display/search.h"
#include "platform/keyboard.h"

namespace zizod {
namespace {

struct PopupLayer : ControlFixture {
    // The members are made before this body runs, layer first because manager needs it.
    PopupLayer() { PopupManager::current = &manager; }
    Ref<Container> layer = put(make<Container>());
    PopupManager manager{layer};
};

TEST_F(PopupLayer, StayCentredOverAnOverlayThatCoversTheStage) {
    const auto popup = plainButton();
    manager.addPopUp(popup);
    // Half of what is left over on each axis: (720 - 100) / 2 = 310 and (1280 - 50) / 2 = 615.
    EXPECT_EQ(popup->bounds(), (Rect{310, 615, 100, 50}));
    popup->width(200);
    step();
    EXPECT_EQ(popup->x(), 260);
    Stage::get().fit({0, 0, 720, 1680}, 720, 1680);
    EXPECT_EQ(popup->y(), 815);
    EXPECT_EQ(objectAt({5, 1670}), manager.overlayOf(popup));
}

TEST_F(PopupLayer, TakeTheirOverlayAlongHoweverTheyLeave) {
    const std::function<void(Ref<DisplayObject>)> ways[] = {
        [&](auto popup) { manager.removePopUp(popup); },
        [](auto popup) { popup->removeFromParent(); },
        [](auto popup) { popup->dispose(); },
        [&](auto) { layer->removeAll(true); },
    };
    for (const auto& way : ways) {
        const auto popup = make<Quad>(10, 10);
        manager.addPopUp(popup);
        // Adding a popup twice must not bring a second overlay: the layer holds one popup and one
        // overlay.
        manager.addPopUp(popup);
        EXPECT_EQ(layer->count(), 2);
        way(popup);
        EXPECT_EQ(layer->count(), 0);
        EXPECT_FALSE(manager.isPopUp(popup));
    }
}

TEST_F(PopupLayer, ACalloutStandsWhereThereIsRoom) {
    // The callout is 216 by 116. Below the first origin it is centred at 350 - 108 = 242. Under
    // the second, 1250 + 116 would pass 1280, so it goes above at 1200 - 116 = 1084, and its x of
    // -58 is pushed in to 16. The sideways cases do the same with right and left.
    const struct {
        Point origin;
        Callout::From from;
        Point place;
    } cases[] = {{{300, 100}, Callout::any, {242, 150}},
                 {{0, 1200}, Callout::any, {16, 1084}},
                 {{100, 600}, Callout::sideways, {200, 567}},
                 {{600, 0}, Callout::sideways, {384, 16}}};
    for (const auto& one : cases) {
        const auto callout =
            Callout::show(make<Quad>(200, 100), put(plainButton(one.origin.x, one.origin.y)), one.from);
        EXPECT_EQ(callout->bounds(), (Rect{one.place.x, one.place.y, 216, 116}));
    }
}

TEST_F(PopupLayer, ACalloutOutlivesTheTouchThatOpenedItAndNoOther) {
    const auto origin = put(plainButton(300, 100));
    Ref<Callout> callout;
    press(origin, [&] { callout = Callout::show(make<Quad>(200, 100), origin); });
    const std::function<void()> ways[] = {
        [] {
            sendTouch(Phase::began, {5, 5});
        },
        [&] {
            dragBy(centreOf(callout), {0, 500});
        },
        [] { EXPECT_TRUE(sendKey(keys::escape)); },
        [&] { origin->dispose(); },
    };
    for (const auto& way : ways) {
        tapOn(origin);
        // Neither the rest of the opening touch nor a tap inside may close the callout, otherwise
        // the way under test would prove nothing.
        tapOn(callout);
        ASSERT_TRUE(callout->onStage());
        way();
        EXPECT_TRUE(callout->disposed());
    }
    EXPECT_FALSE(sendKey(keys::escape));
}

TEST_F(PopupLayer, ThePhonesBackKeyClosesACalloutAndStopsOnlyAtACover) {
    const auto origin = put(plainButton());
    auto callout = Callout::show(make<Quad>(200, 100), origin);
    EXPECT_FALSE(sendKey(keys::back)) << "it also leads out of the game";
    EXPECT_TRUE(callout->disposed());

    callout = Callout::show(make<Quad>(200, 100), origin);
    const auto cover = put(make<Container>());
    cover->add(make<Quad>(720, 1280));
    coverKeys(cover);
    // The cover takes the key although it has no way out yet, so the callout beneath it stays
    // open.
    EXPECT_TRUE(sendKey(keys::back));
    EXPECT_TRUE(callout->onStage());
    const auto inside = plainButton();
    cover->add(inside);
    bool left = false;
    wayOut(inside, [&] { left = true; });
    EXPECT_TRUE(sendKey(keys::back));
    EXPECT_TRUE(left);
}

TEST_F(PopupLayer, AnAlertTellsWhichButtonClosedIt) {
    std::string text;
    for (int i = 0; i < 300; ++i) text += "很长";
    const auto alert = make<Alert>(text, "提示", std::vector<Alert::Button>{{"甲"}, {"乙"}, {"丙"}});
    manager.addPopUp(alert);
    step();
    // However long the text, the alert stops at 500 by 500, and its third button must still fit
    // inside.
    EXPECT_EQ(alert->bounds(), (Rect{110, 390, 500, 500}));
    EXPECT_LT(search::first("button2")->bounds(alert).right(), 500);

    int chosen = -1;
    alert->addEventListener(scope, "close", [&](Event& event) { chosen = *event.get<int>(); });
    tapOn(search::first("~乙"));
    EXPECT_EQ(chosen, 1);
    EXPECT_TRUE(alert->disposed());
    EXPECT_EQ(layer->count(), 0);
}

} // namespace
} // namespace zizod

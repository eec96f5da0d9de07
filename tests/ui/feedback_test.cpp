/*
 * Exercises what the player sees and feels in response to an action: boxes, notices, gains, dots,
 * counts, presses, greying and sharing. Tests call the feature, let time pass with step or pass,
 * and then search the stage, tap it or read its pixels. Many of these features replace, queue or
 * undo earlier calls, so the tests overlap calls on purpose and check that nothing is left behind
 * or run twice.
 */
#include "controls/zizod_button.h"
#include "display/quad.h"
#include "messages/pet.h"
#include "platform/json.h"
#include "shell/channel_kit.h"
#include "shell/params.h"
#include "ui/builder/common_uis.h"
#include "ui/effects/counting.h"
#include "ui/effects/disable.h"
#include "ui/effects/display_object_utils.h"
#include "ui/effects/effect.h"
#include "ui/effects/press.h"
#include "ui/icon.h"
#include "ui/loading_tip.h"
#include "ui/notice.h"
#include "ui/quality.h"
#include "ui/red_dot.h"
#include "ui/screen_fixture.h"
#include "ui/share_utils.h"
#include "ui/throttle.h"
#include "ui/tip_win.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using Feedback = ScreenFixture;

// The unit has quality 3, and the name is set on both the unit and its item.
Ref<PackUnitDto> potions(int count) {
    const auto unit = make<ZizodPackItemDto>();
    unit->item = pictured(43004, 3);
    unit->name = unit->item->name = "体力药水";
    unit->count = count;
    return unit;
}

TEST_F(Feedback, ABoxRunsTheStepOfItsButtonAndNoOther) {
    std::string heard;
    const auto says = [&](const char* word) { return [&heard, word] { heard += word; }; };
    TipWin::alert("网络异常", says("alert "));
    TipWin::confirm("是否确定退出游戏？", says("yes "), says("no "));
    TipWin::confirm("解散公会？", says("disband "), says("keep "), {.label = "解散吧"});
    step();
    // The boxes lie on top of each other, so they are answered from the last to the first. Both
    // the second box and the alert may offer 确定; by the time it is tapped only the alert is left.
    for (const char* button : {"~解散吧", "~取消", "~确定"}) tapOn(button);
    EXPECT_EQ(heard, "disband no alert ");

    TipWin::confirmWithPoint("是否鼓舞？", 30, says("paid"));
    step();
    tapOn("~30");
    TipWin::confirm("离开？", says("yes"), says("no"));
    // Clearing closes the box without running either of its steps, so the text stays as it was.
    TipWin::clear();
    EXPECT_EQ(heard, "disband no alert paid");
    // With no box or ground left, a touch in the middle reaches the stage itself.
    EXPECT_EQ(objectAt({360, 640}), &stage());
}

// The two functions build the box and the ground behind it. The box takes over the ground: closing
// the box by its button disposes the ground as well.
TEST_F(Feedback, ABoxAndItsGroundCanBeTheCallersOwn) {
    const auto ground = make<Quad>(720, 1280);
    const auto box = TipWin::show(
        "你好", "", {{"好"}}, {}, true, true,
        [](auto message, auto title, auto buttons, auto icon) {
            const auto own = make<Alert>(message + "！", title, buttons, icon);
            own->name("own");
            return own;
        },
        [&] { return ground; });
    EXPECT_EQ(box->name(), "own");
    EXPECT_TRUE(ground->onStage());
    step();
    tapOn("~好");
    EXPECT_TRUE(ground->disposed());
}

// The notice replaces the older one at once, so only one label exists. It still shows 2.2 seconds
// after it was posted and is gone at 2.3, and meanwhile touches pass through it to the stage.
TEST_F(Feedback, ANoticeReplacesTheOneBeforeAndGoesByItself) {
    red("{0}级开启", 12);
    pass(2);
    EXPECT_EQ(FloatText::shownText(), "12级开启");
    green("购买成功");
    red("");
    pass(2.2);
    EXPECT_EQ(search::all("lbl_des").size(), 1u);
    EXPECT_EQ(FloatText::shownText(), "购买成功");
    EXPECT_EQ(objectAt({360, 640}), &stage());
    pass(0.1);
    EXPECT_EQ(FloatText::shownText(), "");
}

// The ground keeps its width of 580 and the text wraps. The text has to fit its label, and the
// label has to end above the lower edge of the ground.
TEST_F(Feedback, ALongNoticeWrapsInsideItsGround) {
    red("背包不足，不能获得物品！请先整理背包，卖掉用不着的物品，或者花费钻石扩充背包的容量。");
    pass(0.3);
    const auto label = as<UITextField>(search::first("lbl_des"));
    const auto ground = search::first("mc_bg");
    EXPECT_EQ(ground->width(), 580);
    EXPECT_GT(label->lines().size(), 2u);
    EXPECT_LE(label->textBounds().height, label->height());
    EXPECT_LT(label->y() + label->height(), ground->height());
}

// The second notice comes at 1.5 seconds. Waiting for the first alone would ask before 3 seconds;
// the question must come only when the second has gone too, which it has by 4.
TEST_F(Feedback, AQuestionWaitsForEveryNoticeThatWouldCoverIt) {
    Scope asker;
    bool asked = false;
    FloatText::redMessage("refused");
    whenNoticeIsGone({asker, [&] { asked = true; }});
    pass(1.5);
    FloatText::redMessage("refused again");
    pass(1.5);
    EXPECT_FALSE(asked);
    pass(1);
    EXPECT_TRUE(asked);
}

// The second call comes while the first gain is still due, and queues behind it. Samples at 0.7,
// 1.1, 1.9, 2.7 and 3.5 seconds find gaps between the two texts, so they never overlap at those
// moments; the null entry shows no text.
TEST_F(Feedback, GainsRiseOneAfterTheOther) {
    TipWin::goodsTween({potions(1), nullptr});
    pass(0.1);
    TipWin::goodsTween({potions(3)});
    std::vector<std::string> seen;
    for (const double wait : {0.6, 0.4, 0.8, 0.8, 0.8}) {
        pass(wait);
        const auto words = as<UITextField>(search::first("descTxt"));
        seen.push_back(words ? words->text() : "");
    }
    EXPECT_THAT(seen, ElementsAre("", "获得 体力药水x1", "", "获得 体力药水x3", ""));

    // Gains were seen 1.6 seconds apart above. A thousand at that pace would take over 26 minutes,
    // yet all must be over within one.
    TipWin::goodsTween(std::vector(1000, potions(1)));
    pass(60);
    EXPECT_FALSE(search::first("goodsTip"));
}

// None of these units has its item, rune or pet record filled in. The tip must still appear, and
// the quality falls back to 0.
TEST_F(Feedback, AGainThatLacksItsRecordStillShows) {
    const Ref<PackUnitDto> units[] = {make<PackUnitDto>(), make<ZizodPackItemDto>(), make<PackRuneDto>(),
                                      make<PetDto>()};
    for (const auto& unit : units) {
        TipWin::goodsTween({unit});
        pass(1);
        EXPECT_TRUE(search::first("goodsTip"));
        EXPECT_EQ(qualityOf(unit), 0);
        pass(1);
    }
    EXPECT_EQ(qualityOf(potions(1)), 3);
}

TEST_F(Feedback, AnEffectEndsOnceAndNeverAfterItsParent) {
    int ends = 0;
    const auto parent = show<Container>(), doomed = show<Container>();
    // An unknown effect reports its end at once, inside the call, so that a caller waiting for it
    // isn't stuck.
    playOnce("no.SuchEffect", parent, {}, [&] { ++ends; });
    EXPECT_EQ(ends, 1);
    for (const auto& host : {parent, doomed}) playOnce("common.LoadingTip", host, {}, [&] { ends += 10; });
    pass(1);
    EXPECT_EQ(parent->count(), 1);
    doomed->dispose();
    pass(4);
    // 1 from the unknown effect and 10 from the surviving parent. The disposed host would have
    // made it 21.
    EXPECT_EQ(ends, 11);
    EXPECT_EQ(parent->count(), 0);
}

TEST_F(Feedback, AHostHasOneDotOnItsCorner) {
    const auto host = show<Container>();
    host->add(make<Quad>(100, 60));
    // Switching off without a dot and switching on again are both harmless, and one dot remains.
    for (const bool on : {false, true, false, true}) redDot(host, on);
    ASSERT_EQ(search::all("noticeTip").size(), 1u);
    EXPECT_TRUE(search::first("noticeTip")->bounds().contains({99, 1}));
    // The dot covers the corner but doesn't take the touch, which goes to the host's own quad.
    EXPECT_EQ(objectAt({99, 1}), host->at(0));
    redDot(host, false);
    EXPECT_FALSE(search::first("noticeTip"));
}

TEST_F(Feedback, ACountEndsOnItsValueAndInItsPlaceAlsoWhenOvertaken) {
    const auto field = show<UITextField>(200, 41);
    field->place(10, 100);
    int done = 0;
    // The third argument is added to the first: 5 over 2 seconds gives 2.25 after 0.9, so the
    // field reads 12.
    countUp(10, field, 5, 2, [&] { done += 10; });
    pass(0.9);
    EXPECT_EQ(field->text(), "12");
    countUp(0, field, 1239999, 0.5, [&] { ++done; });
    pass(2);
    EXPECT_EQ(field->text(), "123万");
    // The overtaken count never reports; it would have added 10.
    EXPECT_EQ(done, 1);
    EXPECT_EQ(field->bounds(), (Rect{10, 100, 200, 41}));

    countUpOf(30, 60, field, 5);
    pass(0.22);
    // Ending early freezes the number reached, 32, and puts the field back in its place.
    endCount(field);
    pass(1);
    EXPECT_EQ(field->text(), "32/60");
    EXPECT_EQ(field->bounds(), (Rect{10, 100, 200, 41}));
    // Adding nothing writes the value immediately. 999999 is written in full, whereas 1239999
    // above is cut, not rounded, to 123万.
    countUp(999999, field, 0);
    EXPECT_EQ(field->text(), "999999");
}

// Growth multiplies the present scale by 1.015, so a width of 200 becomes 203. The corner moves by
// a fixed distance on both axes, 1.5 unless another is given: 200 becomes 198.5, or 195 for 5.
TEST_F(Feedback, WhatIsPressedGrowsOnceAndReturnsHoweverTheTouchEnds) {
    const auto piece = show<Quad>(100, 100);
    piece->place(200, 200);
    piece->scaleX(2);
    const Rect atRest = piece->bounds();
    const std::function<void()> endings[] = {
        [] {
            sendTouch(Phase::ended, {250, 250});
        },
        cancelTouches,
        [&] {
            // The piece leaves the stage while held, so the end of the touch can't reach it there.
            // It must be back at its size all the same.
            piece->removeFromParent(), sendTouch(Phase::ended, {250, 250}), stage().add(piece);
        },
    };
    const std::pair<Step<Event>, Point> effects[] = {
        {[](TouchEvent& touch) { growWhileHeld(touch); }, {198.5, 198.5}},
        {[](TouchEvent& touch) { growWhileHeld(touch, 5); }, {195, 195}},
    };
    for (const auto& [effect, corner] : effects)
        for (const auto& end : endings) {
            piece->setEventListener(scope, "touch", effect);
            sendTouch(Phase::began, {250, 250});
            // A second finger must not grow the piece again.
            sendTouch(Phase::began, {250, 250}, 1);
            EXPECT_NEAR(piece->bounds().width, 203, 0.01);
            EXPECT_NEAR(piece->bounds().x, corner.x, 0.01);
            EXPECT_NEAR(piece->bounds().y, corner.y, 0.01);
            end();
            EXPECT_EQ(piece->bounds(), atRest);
            // The second finger is still down after some of the endings and would disturb the next
            // round.
            cancelTouches();
        }
}

// The wait runs from the last call that passed. The refusal at 1.5 seconds would otherwise push
// the next chance to 3.5, but 2.1 is enough. Each name has its own wait.
TEST_F(Feedback, ARefusedCallDoesNotLengthenTheWait) {
    EXPECT_TRUE(Throttle::passes("sweep", 2));
    pass(1.5);
    EXPECT_FALSE(Throttle::passes("sweep", 2));
    EXPECT_TRUE(Throttle::passes("invite"));
    pass(0.6);
    EXPECT_TRUE(Throttle::passes("sweep", 2));
}

TEST_F(Feedback, ASnapshotShowsTheObjectWhereverItStoodAndGreyCanBeUndone) {
    const auto square = show<Quad>(40, 40, 0xFF0000);
    square->place(300, 300);
    // The snapshot is taken before the square is greyed and lands at the stage's origin, so it
    // stays red at 20, 20 while the square at 320, 320 turns dull.
    stage().add(DisplayObjectUtils::drawDisplayImage(square));
    disableControl(square);
    const Bitmap picture = stage().capture();
    EXPECT_EQ(colourAt(picture, 20, 20), 0xFF0000u);
    EXPECT_LT(colourAt(picture, 320, 320), 0xC00000u);
    clearDisable(square);
    EXPECT_EQ(colourAt(stage().capture(), 320, 320), 0xFF0000u);
}

TEST_F(Feedback, ADisabledAnimationIsGreyAndStandsStill) {
    const auto animation = show<Container>();
    animation->place(300, 300);
    const auto square = make<Quad>(40, 40, 0xFF0000);
    // The square reaches left of and above the container's origin, so the sampled point is its
    // centre.
    square->place(-20, -20);
    animation->add(square);
    const auto shown = [] { return colourAt(stage().capture(), 300, 300); };
    disableControl(animation);
    const uint32_t grey = shown();
    EXPECT_LT(grey, 0xC00000u);
    // The disabled container shows a fixed picture: the new colour appears only after
    // clearDisable.
    square->colour(0x00FF00);
    EXPECT_EQ(shown(), grey);
    clearDisable(animation);
    EXPECT_EQ(shown(), 0x00FF00u);
}

TEST_F(Feedback, SharesReachTheKit) {
    struct Kit : ChannelKit {
        void share(int, const std::string& text, const Bitmap* given) override {
            request = readJson(text);
            // The bitmap is null when only a link is shared, and is copied here to be examined
            // after the call.
            if (given) picture = *given;
        }
        Value request;
        Bitmap picture;
    } kit;
    ChannelKit::use(&kit);
    ShareUtils::shareLink(true, "来玩\"星牌\"", "https://game.example", "dropped");
    EXPECT_EQ(kit.request["type"].whole(), 2);
    // The quotes in the title must survive being written to JSON and read back.
    EXPECT_EQ(kit.request["title"].text(), "来玩\"星牌\"");
    EXPECT_TRUE(kit.request.has("thumb_data") && kit.request["thumb_data"].isNone());

    const auto square = show<Quad>(200, 100, 0x00FF00);
    square->place(-50, 10);
    ShareUtils::shareImage(false, square);
    // The picture keeps the full width of 200 though the square starts 50 left of the stage. Those
    // first 50 columns come out white, so x 10 is white and x 60 is green.
    EXPECT_EQ(kit.picture.width, 200);
    EXPECT_EQ(colourAt(kit.picture, 10, 10), 0xFFFFFFu);
    EXPECT_EQ(colourAt(kit.picture, 60, 10), 0x00FF00u);

    Params::setup({.xmlConfig = readXml("<config os='and_versions'><res base='res'/></config>")});
    ShareUtils::shareLink(false, "text", "https://game.example");
    // Under this os the thumbnail is passed as the path of a file, which has to exist.
    EXPECT_TRUE(files::exists(kit.request["thumb_data"].text())) << kit.request["thumb_data"].text();

    Params::setup({.xmlConfig = readXml("<config os='ios_versions'/>")});
    ShareUtils::shareLink(false, "text", "https://game.example");
    EXPECT_THAT(search::words(), HasSubstr("分享需安装聊天客户端"));
}

} // namespace
} // namespace zizod

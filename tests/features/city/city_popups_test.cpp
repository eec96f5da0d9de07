/*
 * Tests the city's smaller windows: buying and drinking stamina, adverts, the rating prompt and
 * the command panel. The stamina tests share a fixture that opens the window with 10 stamina and
 * counts its success events; the others start from the plain player fixture and set the constants
 * or parameters that decide whether their window opens at all. Checks compare the words on screen
 * with the player's record and with the requests the server saw.
 */
#include "controls/text_input.h"
#include "controls/zizod_button.h"
#include "features/city/ad_win.h"
#include "features/city/gm_panel.h"
#include "features/city/ios_grade_win.h"
#include "features/common/common_player_info.h"
#include "features/common/strength_add_win.h"
#include "features/player_fixture.h"
#include "game/data/back_pack_data_model.h"
#include "platform/run_until.h"
#include "shell/channel_kit.h"
#include "shell/on.h"
#include "shell/params.h"
#include "shell/records/game_info.h"
#include "ui/notice.h"
#include "ui/tip_win.h"
#include "ui/zizod_image_loader.h"

namespace zizod {
namespace {

using testing::HasSubstr;

// Replaces the parameters as a whole, so an attribute left out here is gone, even if an earlier
// call had set it.
void configure(const std::string& attributes) {
    Params::setup({.xmlConfig = readXml("<config " + attributes + "><res base='res'/></config>")});
}

struct StaminaWindow : PlayerFixture {
    StaminaWindow() {
        // The sums below start from here: a purchase adds 80 and makes 90, a potion adds 60 and
        // makes 70.
        console("set strength 10");
        on(scope, StrengthAddWin::EVENT_SUCCEED, [this] { ++successes; });
        show<CommonPlayerInfo>(2, 0, 1);
        tapOn("2/addBtn");
        settle();
    }
    void press(const char* button) {
        tapOn(button);
        // The reply comes first, then a second of play in which the window can show it.
        server.settle();
        pass(1);
    }
    static int stamina() { return toWhole(wordsIn("resourceBar/2")); }

    int successes = 0;
};

TEST_F(StaminaWindow, APurchaseRaisesStaminaAndThePrice) {
    console("set buyStrengthTimes 1");
    // The count is set on the player's record too, as the command alone would leave the test
    // relying on a push. With one purchase made, the next costs 20 and the one after it 40.
    me().buyStrengthTimes = 1;
    const int diamonds = me().point;
    EXPECT_EQ(wordsIn("btn2"), "20");
    press("btn2");
    EXPECT_EQ(FloatText::shownText(), "购买成功");
    EXPECT_EQ(stamina(), 90);
    EXPECT_EQ(me().point, diamonds - 20);
    EXPECT_EQ(wordsIn("btn2"), "40");
    EXPECT_EQ(successes, 1);

    // The refused purchase must leave no trace: the count stays at 2, from the one set above and
    // the one just made, and no second success is reported.
    server.gateway.refuse("/store/buyStrength", "服务器繁忙");
    press("btn2");
    EXPECT_EQ(FloatText::shownText(), "服务器繁忙");
    EXPECT_EQ(me().buyStrengthTimes, 2);
    EXPECT_EQ(successes, 1);
}

TEST_F(StaminaWindow, RefusalsComeInTheirOrderAndSendNothing) {
    makeBelieve();
    const int limit = me().vipDto->buyStrengthMaxTimes;
    const struct {
        int stamina, bought;
        const char* words;
    } cases[] = {{me().maxStrength, limit, "体力已满！"},
                 {0, limit + 1, "体力购买次数已用完!"},
                 {0, 0, "钻石不足，是否进行充值？"}};
    me().point = 19;
    for (const auto& one : cases) {
        me().strength = one.stamina;
        me().buyStrengthTimes = one.bought;
        press("btn2");
        // The last refusal is a question in a window and not a floating notice, so all words on
        // screen are searched.
        EXPECT_THAT(search::words(), HasSubstr(one.words));
    }
    EXPECT_EQ(timesAsked("/store/buyStrength"), 0);

    TipWin::clear();
    me().buyStrengthTimes = 99;
    // With the constant at 0 the window still offers 80, and after 99 purchases the price stays at
    // the end of its list.
    GameInfo::instance().configDto->BUY_STRENGTH_VALUE = 0;
    open<StrengthAddWin>();
    EXPECT_EQ(wordsIn("text2"), "x80");
    EXPECT_TRUE(as<ZizodButton>(search::first("btn2"))->isEnabled()) << "whatever the constants leave out";
    EXPECT_EQ(wordsIn("btn2"), "200") << "the last price holds from there on";
}

TEST_F(StaminaWindow, PotionsAreDrunkUntilNoneIsLeft) {
    const int potions = BackPackDataModel::getItemNum(40001);
    ASSERT_GT(potions, 0);
    press("btn1");
    EXPECT_EQ(stamina(), 70);
    EXPECT_EQ(wordsIn("text1"), "x" + std::to_string(potions - 1));
    for (int left = potions - 1; left > 0; --left) {
        // Stamina goes back to 10 before each drink, so that a full bar cannot get in the way. One
        // drink came before the loop, which is why the successes add up to all potions.
        console("set strength 10");
        press("btn1");
    }
    EXPECT_EQ(successes, potions);
    EXPECT_FALSE(as<ZizodButton>(search::first("btn1"))->isEnabled());

    tapOn("icon1");
    EXPECT_TRUE(search::first("~使用中级体力药水"));
    // One tap outside closes both the tip and the window under it.
    tapAt({5, 1200});
    EXPECT_FALSE(search::first("~使用中级体力药水"));
    EXPECT_FALSE(openedWindow<StrengthAddWin>());
}

TEST_F(StaminaWindow, AReplyAfterClosingStillCounts) {
    const int bought = me().buyStrengthTimes;
    // Half a second is long enough for the window to be closed before the reply is in. The count
    // and the success event must not depend on the window.
    server.gateway.delay(Ms(500), "/store/buyStrength");
    tapOn("btn2");
    openedWindow<StrengthAddWin>()->close();
    server.settle();
    EXPECT_EQ(me().buyStrengthTimes, bought + 1);
    EXPECT_EQ(successes, 1);
}

using CityPopups = PlayerFixture;

TEST_F(CityPopups, AnAdvertLeadsOnByItsLinkAndGoesPictureByPicture) {
    auto& config = *GameInfo::instance().configDto;
    // Three entries: a picture with a link, one without, and one whose name holds a path.
    config.MAIN_CITY_NOTICE = "advert1_99|5:0_ignored,advert2,../herobg/advert1_1|5:0";
    config.LV_LIMIT_21 = me().grade + 1;
    AdWin::open();
    EXPECT_FALSE(openedWindow<AdWin>());

    config.LV_LIMIT_21 = me().grade;
    config.LV_LIMIT_7 = me().grade + 1; // The draws would replace the advert.
    AdWin::open();
    // The picture loads on its own time, so its loader is awaited before anything is tapped.
    ASSERT_TRUE(runUntil([] { return bool(as<ZizodImageLoader>(objectAt({360, 640}))); }));
    settle();
    // The link leads to a gate that is still shut. The second tap gets the same answer, so the
    // refusal has left the advert open.
    for (int taps = 0; taps < 2; ++taps) {
        tapAt({360, 640});
        EXPECT_EQ(FloatText::shownText(), gettext("{0}级开启", config.LV_LIMIT_7));
    }
    // Lets the notice fade, as the end of the test expects none.
    pass(3);

    // The button moves on to the second picture. Having no link, that one gives way to the third
    // at a tap, and the next tap closes the window without following the third entry's link.
    tapOn("doBtn");
    tapAt({360, 640});
    EXPECT_TRUE(openedWindow<AdWin>());
    tapAt({360, 640});
    EXPECT_FALSE(openedWindow<AdWin>()) << "a name with a path in it is an empty place";
    EXPECT_EQ(FloatText::shownText(), "");
}

TEST_F(CityPopups, TheRatingPromptComesBackOnlyAfterLater) {
    struct Kit : ChannelKit {
        void vote() override { ++votes; }
        int votes = 0;
    } kit;
    ChannelKit::use(&kit);
    const auto prompted = [] {
        IosGradeWin::open("赏个好评吧");
        settle();
        return bool(search::first("~赏个好评吧"));
    };
    configure("os='and_versions'");
    EXPECT_FALSE(prompted());
    configure("os='ios_versions'");
    for (const char* answer : {"nerverBtn", "nowBtn"}) {
        // A new player for each answer, since the final answer of the first would silence the
        // prompt for the second.
        me().id = answer;
        ASSERT_TRUE(prompted());
        tapOn("holdOnBtn");
        ASSERT_TRUE(prompted());
        tapOn(answer);
        EXPECT_FALSE(prompted());
    }
    EXPECT_EQ(kit.votes, 1);
    // The kit lives on this function's stack and must not be used after it returns.
    ChannelKit::use(nullptr);
}

TEST_F(CityPopups, TheCommandPanelExpandsASeries) {
    GMPanel::open();
    EXPECT_FALSE(openedWindow<GMPanel>());
    configure("os='pc_versions' dev='true'");
    GMPanel::open();
    settle();

    std::vector<std::string> sent;
    server.gateway.reply("/player/gmCmd", make<GeneralResponse>());
    server.gateway.onRequest = [&](const GeneralRequest& request) { sent.push_back(request.params[0].text()); };
    // A series is name, first id, how many, and what follows the comma: 40001-3,10 gives three ids
    // with 10 each. One that is too long sends nothing, what is no number counts as 0, and a line
    // without the series form goes out as typed.
    const std::pair<const char*, std::vector<std::string>> cases[] = {
        {"item-40001-3,10", {"item 40001 10", "item 40002 10", "item 40003 10"}},
        {"item-1-2000000000,1", {}},
        {"pet-x-1", {"pet 0 0"}},
        {"money -5", {"money -5"}}};
    for (const auto& [input, commands] : cases) {
        as<TextInput>(search::first("inputTxt"))->text(input);
        tapOn("okBtn");
        server.settle();
        step();
        // Taking the list also empties it for the next case.
        EXPECT_EQ(std::exchange(sent, {}), commands);
    }
    EXPECT_EQ(FloatText::shownText(), "成功");
}

} // namespace
} // namespace zizod

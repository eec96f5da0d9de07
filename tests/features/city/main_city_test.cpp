/*
 * Tests the main city as the player meets it: its entries and their gates, the town that scrolls,
 * the celebrations of newly opened functions, the column of notices, the row of events and the
 * dots. The fixture logs in, shows the city and clears the windows that come up by themselves.
 * Game time and server replies advance together in wait(), and the tests change what the server
 * will answer before the city asks for it. Many of them hide and show the city on the way, since
 * what happens behind a page has to be caught up with at the return.
 */
#include "features/city/main_city_scene.h"

#include "connector/actions/pve_battle_action.h"
#include "controls/zizod_button.h"
#include "display/search.h"
#include "display/ui_text_field.h"
#include "features/battle/open_battle.h"
#include "features/campaign/data/instance_data.h"
#include "features/chat/data/chat_event.h"
#include "features/common/page.h"
#include "features/common/strength_add_win.h"
#include "features/own_link.h"
#include "features/shop/data/limit_store_data.h"
#include "messages/guild.h"
#include "messages/opening.h"
#include "platform/app.h"
#include "platform/keyboard.h"
#include "platform/run_until.h"
#include "platform/sound.h"
#include "practice/account.h"
#include "practice/world.h"
#include "shell/on.h"
#include "shell/session.h"
#include "shell/sound_manager.h"
#include "ui/notice.h"
#include "ui/popups.h"
#include "ui/scenes.h"
#include "ui/tip_win.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

using testing::ElementsAre;

struct MainCity : Online {
    void arrive(const std::string& name = "veteran") {
        enter(name);
        Scenes::showCity();
        wait(0.5);
        // Whatever opened by itself on arrival would cover the buttons that the tests tap.
        Popups::instance().clear();
    }
    /// Lets time pass for the game and the gateway alike.
    void wait(double seconds) {
        // A tenth at a time, so that a reply can set off the next request within the same wait.
        // With 0 seconds nothing moves at all, which the first step of the celebrations relies on.
        for (double left = seconds; left > 0; left -= 0.1) {
            server.settle();
            pass(0.1);
        }
    }
    void console(const std::string& line) {
        server.gateway.command(line);
        server.settle();
    }
    void closeLevelUp() {
        // The window needs a moment to come up before it can be cleared away.
        wait(0.5);
        Popups::instance().clear();
        step();
    }
    std::string answerToTap(const char* path) {
        // Overwrites the notice of an earlier tap, which could otherwise pass for the answer to
        // this one.
        FloatText::redMessage("-");
        tapOn(path);
        wait(1.1);
        return FloatText::shownText();
    }
    static Ref<MainCityScene> city() { return as<MainCityScene>(Scenes::mainCityScene()); }
    static UI1004_V_buildingParts& parts() { return *city()->town->parts; }
};

TEST_F(MainCity, EveryEntryAnswersWithItsGateOrItsScreen) {
    arrive("newcomer");
    // Unfolds the menu; the hero button is not there while it is folded.
    tapOn("btn_show");
    wait(0.6);
    const std::pair<const char*, const char*> entries[] = {
        {"btn1", "36级开启"},        {"btn2", "13级开启"},
        {"btn4", "10级开启"},        {"btn6", "12级开启"},
        {"btn7", "5级开启"},         {"btn8", "20级开启"},
        {"btn10", "15级开启"},       {"teamBattle", "45级开启"},
        {"heroBtn", "3级开启"},      {"btn_fuwen", "召唤师等级14级"},
        {"~命器", "召唤师32级开放"},
    };
    for (const auto& [path, answer] : entries) {
        // Buildings have to be scrolled into view first. Entries outside the town are not among
        // its parts and stay where they are.
        if (const auto building = parts().find(path)) city()->town->centreOn(building->y());
        step();
        EXPECT_EQ(answerToTap(path), answer) << path;
    }
}

TEST_F(MainCity, DraggingTheTownOpensNothingAndComingBackStartsAtTheCampaign) {
    arrive();
    const Point castle = centreOf(parts().btn5);
    // The drag starts on the castle, which must not take it for a tap. The tap that follows at
    // once is swallowed as well; the same tap two seconds later opens its window.
    drag(castle, {castle.x, castle.y - 100});
    tapOn("firstRechargeBtn");
    wait(2);
    EXPECT_EQ(FloatText::shownText(), "");
    ASSERT_TRUE(WindowBase::opened().empty());
    EXPECT_GT(city()->getScrollPosition(), 50);
    EXPECT_LT(search::first("bgPane")->y(), 0);
    tapOn("firstRechargeBtn");
    wait(1);
    EXPECT_FALSE(WindowBase::opened().empty());
    Popups::instance().clear();

    // Both the scrolled town and the open menu have to be gone after the return: the position is 0
    // again and the hero button is folded away.
    city()->functionPanel->showFunctionPanel();
    Scenes::setCurrentVisible(false);
    EXPECT_FALSE(city()->onStage());
    wait(0.5);
    Scenes::setCurrentVisible(true);
    step();
    EXPECT_EQ(city()->getScrollPosition(), 0);
    EXPECT_FALSE(search::first("heroBtn"));
}

TEST_F(MainCity, ArenaGuildAndNoticesOpenWithoutAClick) {
    arrive();
    const std::pair<const char*, bool> pictures[] = {
        {"btn3", true},
        {"btn4", false},
        {"mc_ladder", false},
        {"btn10", false},
        {"mc_sociaty", false},
        {"activityBtn", true},
        {EventNotices::TITLE_MATCH_NAME, false},
    };
    for (const auto& [path, clicks] : pictures) {
        if (const auto building = parts().find(path)) city()->town->centreOn(building->y());
        wait(1.1);
        // Silences what still sounds, so that a voice found a tenth of a second after the tap can
        // only come from it.
        for (const auto& channel : mixer::playing()) channel.voice->stop();
        tapOn(path);
        pass(0.1);
        EXPECT_EQ(!mixer::playing().empty(), clicks) << path;
        wait(0.5);
        Popups::instance().clear();
    }
}

TEST_F(MainCity, FunctionsOpenOneAfterTheOtherAndOnlyOnce) {
    arrive("newcomer");
    // This much experience lifts the newcomer to level 10, past the hero's gate at 3 and up to the
    // arena's at 10. That makes two functions to celebrate.
    console("give 6 500");
    ASSERT_EQ(me().grade, 10);
    wait(3);
    EXPECT_FALSE(search::first("lbl_name/~竞技场")) << "it would play unseen below the level-up window";
    closeLevelUp();
    wait(0.5);
    EXPECT_TRUE(search::first("lbl_name/~竞技场"));
    // While the celebration runs, it covers the castle and no tap gets through.
    EXPECT_FALSE(search::spotOn(parts().btn5));

    // The flag is saved by now, but the padlock has to wait for its moment.
    console("give 6 1");
    EXPECT_TRUE(parts().lock_Chanllege->visible());
    wait(8);
    EXPECT_FALSE(city()->locks->isShowLock());
    EXPECT_FALSE(parts().lock_Chanllege->visible());
    EXPECT_FALSE(parts().btn4->at(0)->filter());
    EXPECT_FALSE(city()->functionPanel->mc_hero->heroBtn->filter());
    EXPECT_TRUE(city()->functionPanel->mc_fumo->equipBtn->filter());
    // Two flags are set, one for each of the two requests, and the entries whose gate is not
    // reached keep their filter.
    EXPECT_EQ(server.gateway.account("newcomer")->unlocksShown, "1;0;0;0;0;0;0;0;0;0;0;0;0;0;1;0;0;0");
    EXPECT_EQ(timesAsked("/newbie/clickOpenFunction"), 2);
}

TEST_F(MainCity, AFlagThatCannotBeSavedLeavesTheCityUsable) {
    arrive("newcomer");
    // Set up before the gain, so that it meets the first attempt to save the flag. The celebration
    // is dropped without leaving a cover over the city, as the answered tap shows.
    server.gateway.refuse("/newbie/clickOpenFunction");
    console("give 6 40");
    closeLevelUp();
    wait(1);
    EXPECT_EQ(timesAsked("/newbie/clickOpenFunction"), 1);
    EXPECT_EQ(answerToTap("btn7"), "5级开启");

    Scenes::showCity();
    wait(1);
    EXPECT_EQ(timesAsked("/newbie/clickOpenFunction"), 1) << "a switch to the city on display starts no celebration";
    // Hiding the city makes the next showCity() a real return, and that one starts the celebration
    // again.
    Scenes::setCurrentVisible(false);
    Scenes::showCity();
    wait(4);
    EXPECT_FALSE(city()->functionPanel->mc_hero->heroBtn->filter());
}

// An empty page that hides the city, for what has to happen behind a page.
struct BarePage : WindowBase {
    BarePage() : WindowBase({.back = Back::node}) {}
    void build() override { page(this, {}); }
};

TEST_F(MainCity, EscapeLeavesWhatLiesOnTopAndAtLastNothing) {
    arrive();
    open<BarePage>();
    openWindow<StrengthAddWin>();
    wait(0.5);
    int refused = 0;
    // Escape counts as a refusal of the question. The counter stays at 1 in all three rounds, so
    // the question is answered once and the later keys go to the window and the page below it.
    TipWin::confirm("?", {}, [&] { ++refused; });
    const std::function<bool()> remaining[] = {
        [] { return openedWindow<StrengthAddWin>() && openedWindow<BarePage>(); },
        [] { return !openedWindow<StrengthAddWin>() && openedWindow<BarePage>(); },
        [] { return !openedWindow<BarePage>() && city()->onStage(); },
    };
    for (const auto& remains : remaining) {
        EXPECT_TRUE(sendKey(keys::escape));
        wait(0.5);
        EXPECT_TRUE(remains()) << search::words();
        EXPECT_EQ(refused, 1);
    }
    tapOn("btn_show");
    wait(0.5);
    EXPECT_TRUE(sendKey(keys::escape)) << "folds the menu";
    wait(0.5);
    // With nothing left to leave, the key is reported as not handled.
    EXPECT_FALSE(sendKey(keys::escape));
}

TEST_F(MainCity, CelebratesAfterALostLinkWhatWasUnlockedBehindAPage) {
    arrive("newcomer");
    takeTheGamesOwnLink(*this);
    // True once the connection stands, used for the first login and again after the break.
    const auto joined = [] { return !ConnectorClient::isConnecting(); };
    runUntil(joined, 0);
    wait(1);
    open<BarePage>();
    // The level rises while the page hides the city, so the celebration is still owed when the
    // link breaks.
    console("give 6 500");
    wait(0.5);
    server.gateway.drop();
    wait(0.5);
    // Confirms the message about the lost link, which starts the new connection.
    tapOn("~确定");
    runUntil(joined, 0);
    wait(1);
    EXPECT_TRUE(search::first("lbl_name/~竞技场"));
}

// Its music is the mark of the scene on display: had the city been entered after it, another track
// would be playing.
struct SceneWithMusic : WindowBase {
    SceneWithMusic() : WindowBase({}) {}
    void build() override { SoundManager::PlayBackGroundMusic(SoundStaticFinal::COPYBG_MUSIC); }
};

TEST_F(MainCity, IsNotEnteredOnTheWayFromAPageToAnotherScene) {
    arrive("newcomer");
    open<BarePage>();
    console("give 6 500");
    const auto scene = make<SceneWithMusic>();
    // The change waits until the scene is loaded. The page goes and the new scene comes, and the
    // city in between must neither start its music nor save a flag.
    scene->load([&] { Scenes::changeSceneByInstance(scene, "elsewhere"); });
    wait(1);
    EXPECT_NE(SoundManager::bgMusicPath().find(SoundStaticFinal::COPYBG_MUSIC), std::string::npos);
    EXPECT_EQ(timesAsked("/newbie/clickOpenFunction"), 0);
}

TEST_F(MainCity, CelebratesNothingWhileABattleIsOnItsWay) {
    arrive("newcomer");
    open<BarePage>();
    console("give 6 500");
    console("battle ladder");
    openBattle(server.replyTo(PveBattleAction::refreshBattle()));
    // Clears the level-up window, which would otherwise hold the celebration back by itself and
    // prove nothing about the battle.
    Popups::instance().clear();
    wait(3);
    EXPECT_TRUE(Scenes::inBattle());
    EXPECT_EQ(timesAsked("/newbie/clickOpenFunction"), 0);
}

/// One whose rest would play in the PvP hub is about to end.
struct LastCelebration : MainCity {
    LastCelebration() {
        // Must be in place before arrive(), which asks for the flags. All but the last are set, so
        // just one celebration is left to play.
        server.gateway.command(
            R"(reply /newbie/openFunctionEffectState OpenFunctionStateDto {"stateStr": "1;1;1;1;1;1;1;1;1;1;1;1;1;1;1;0"})");
        arrive();
        // Goes frame by frame until the padlock's scale begins to change. The limit of 1000 frames
        // keeps a celebration that never comes from hanging the test.
        for (int frame = 0; frame < 1000 && city()->locks->at(1)->scaleX() == 1; ++frame) step();
    }
};

TEST_F(LastCelebration, OpensNothingWhenItEndsUnseen) {
    // Hidden in its last moments, the celebration still ends and takes its cover away, but opens
    // no window and raises no notice.
    Scenes::setCurrentVisible(false);
    wait(1);
    EXPECT_FALSE(city()->locks->isShowLock());
    EXPECT_TRUE(WindowBase::opened().empty());
    EXPECT_EQ(FloatText::shownText(), "");
}

TEST_F(LastCelebration, LeadsOutOfNoBattleThatBegins) {
    console("battle ladder");
    openBattle(server.replyTo(PveBattleAction::refreshBattle()));
    wait(3);
    EXPECT_TRUE(Scenes::inBattle());
}

/// The seconds after the level-up window at which the flag is being saved, the picture shows, it flies, the padlock
/// opens, and the building swells.
struct Celebration : MainCity, testing::WithParamInterface<double> {
    Celebration() {
        arrive("newcomer");
        // Given before the gain, so that at 0 seconds the request is still on its way and the test
        // meets the city in the middle of saving.
        server.gateway.command("delay 0.2 /newbie/clickOpenFunction");
        console("give 6 500");
        closeLevelUp();
        wait(GetParam());
        EXPECT_TRUE(city()->locks->isShowLock());
    }
};
INSTANTIATE_TEST_SUITE_P(AtEachStep, Celebration, testing::Values(0, 0.5, 1.8, 2.2, 2.7));

TEST_P(Celebration, GoesOnWhenTheCityComesBack) {
    // Three seconds hidden would be enough to finish the current step, whichever it is. At the
    // return the rest has to play once: two requests in all, none of them repeated.
    Scenes::setCurrentVisible(false);
    wait(3);
    Scenes::setCurrentVisible(true);
    wait(8);
    EXPECT_EQ(timesAsked("/newbie/clickOpenFunction"), 2);
    // The answer does not matter here. The request that follows proves that the arena can really
    // be entered.
    answerToTap("btn4");
    server.settle();
    EXPECT_EQ(timesAsked("/rival/rival"), 1);
}

TEST_P(Celebration, EndsWithItsSessionAndLeavesNothingBehind) {
    // Keeps the town alive beyond its session to count who else holds it. A count of 1 is this
    // reference alone; a timer or callback left behind would make it more.
    const Ref<Town> town = city()->town;
    Session::renew();
    wait(3);
    EXPECT_TRUE(town->disposed());
    EXPECT_EQ(town->references(), 1);
}

TEST_F(MainCity, PowerGainedWhileHiddenIsCountedUpAtTheReturn) {
    arrive();
    const int before = me().capability;
    Scenes::setCurrentVisible(false);
    // The second push replaces the first instead of adding to it, so the gain is 70 and not 170.
    for (const int gain : {100, 70}) push("CapabilityNotify {\"capability\": " + std::to_string(before + gain) + "}");
    const auto shown = [] { return std::stoi(city()->role->lbl_power->text()); };
    // Hidden, the label takes the new value at once. It goes back to the old one at the return, to
    // be counted up in view.
    EXPECT_EQ(shown(), before + 70);
    Scenes::setCurrentVisible(true);
    EXPECT_EQ(shown(), before);
    pass(0.2);
    EXPECT_GT(shown(), before);
    EXPECT_LT(shown(), before + 70);
    pass(1);
    EXPECT_EQ(shown(), before + 70);
}

TEST_F(MainCity, TheTournamentsButtonComesAndGoesWithItsTimes) {
    // The tournament starts in three seconds, so there is no button yet.
    server.gateway.command(R"(reply /pvpmatch/matchInfo MatchDto {"startRemainSeconds": 3})");
    arrive();
    EXPECT_FALSE(search::first(EventNotices::TITLE_MATCH_NAME));
    // Changes the answer before the countdown runs out. The city asks again at the start and
    // learns that the tournament ends in three more seconds.
    console(R"(reply /pvpmatch/matchInfo MatchDto {"endRemainSeconds": 3})");
    wait(3);
    EXPECT_TRUE(search::first(EventNotices::TITLE_MATCH_NAME));

    // A refresh that fails is tried again.
    server.gateway.refuse("/pvpmatch/matchInfo");
    wait(3.5);
    EXPECT_FALSE(search::first(EventNotices::TITLE_MATCH_NAME));
    // The refusal met the question asked at the end. The next attempt gets the old answer, three
    // seconds to the end, and the button is back.
    wait(7);
    EXPECT_TRUE(search::first(EventNotices::TITLE_MATCH_NAME));
}

TEST_F(MainCity, ARefreshLiftsTournamentAndContestToTheTopAndLosesNoTap) {
    arrive();
    const auto column = [] {
        std::vector<std::string> names;
        for (const auto& button : city()->notices->children()) names.push_back(button->name());
        return names;
    };
    ASSERT_EQ(column().front(), EventNotices::TITLE_MATCH_NAME);
    // Stands in for the daily check and makes the column ask and sort anew. The tournament moves
    // from first child to third, behind the two others, and the contest is last.
    post("DATE_CHANGE_CHECK_TIME");
    EXPECT_THAT(column(), ElementsAre(EventNotices::SOCIATY_BOSS_NAME, EventNotices::PK_NAME,
                                      EventNotices::TITLE_MATCH_NAME, EventNotices::CONTEST_NAME));

    const Point finger = centreOf(city()->notices->find(EventNotices::CONTEST_NAME));
    // The finger goes down before the refresh and up after it. The button has to keep its touch
    // through the sorting, or the tap would be lost.
    sendTouch(Phase::began, finger);
    post("DATE_CHANGE_CHECK_TIME");
    sendTouch(Phase::ended, finger);
    wait(1);
    EXPECT_FALSE(WindowBase::opened().empty());
}

TEST_F(MainCity, WhatHasBegunWhileThePhoneSleptIsNoticed) {
    server.gateway.command(R"(reply /contest/contestInfo ContestDto {"state": 0, "countDown": 60})");
    arrive();
    // Known to the server alone for now; the city still counts down its 60 seconds.
    console(R"(reply /contest/contestInfo ContestDto {"state": 1, "countDown": 600})");
    EXPECT_FALSE(LimitStoreData::isDiscountHour());
    App::get().activate(false);
    stage().stop();
    // Two hours pass in one step while the stage is stopped. After waking, the city has to ask
    // again to show the contest, and the shop has to look at the new time.
    step(2 * 3600);
    App::get().activate(true);
    stage().start();
    wait(1.2);
    EXPECT_TRUE(search::first(EventNotices::CONTEST_NAME));
    EXPECT_TRUE(LimitStoreData::isDiscountHour());
}

TEST_F(MainCity, EachWorldBossIsAnnounced) {
    enter();
    for (const int otherFight : {1001, 1002, 1003, 1004})
        for (int sweep = 0; sweep < 2; ++sweep) server.replyTo(PveBattleAction::clearPartyInstance(otherFight, 1));
    arrive();
    // Compares the notice with the mark on the building at each call, so the two cannot drift
    // apart unseen.
    const auto announced = [] {
        const bool noticed(search::first(EventNotices::WORLD_BOSS_NAME));
        EXPECT_EQ(noticed, parts().mc_bossNew->visible());
        return noticed;
    };
    EXPECT_TRUE(announced());
    console("skip 3060");
    EXPECT_FALSE(announced());
    // Ten minutes in two halves, each followed by the replies, so that what the first half asks
    // for is answered before the second begins.
    for (const double seconds : {300, 300}) {
        step(seconds);
        server.settle();
    }
    EXPECT_TRUE(announced());
}

TEST_F(MainCity, TheGuildsBossIsNoticedWhileHeCanBeFought) {
    const auto becomes = [this](int state, int seconds) {
        const auto boss = make<SociatyBossDto>();
        boss->state = state;
        // Both times get the same value, whichever of them the state makes use of.
        boss->planTime = boss->openingTime = seconds;
        server.gateway.reply("/sociaty/sociatyBossList", practice::listOf(std::vector{boss}));
    };
    const auto noticed = [] { return bool(search::first(EventNotices::SOCIATY_BOSS_NAME)); };
    becomes(SociatyBossDto::SociatyBossState_Lock, 0);
    arrive();
    // Six seconds before the opening. The push makes the city ask again, and a planned boss is not
    // yet noticed.
    becomes(SociatyBossDto::SociatyBossState_Plan, 6);
    push("SociatyNotify {\"type\": 5}");
    wait(1);
    EXPECT_FALSE(noticed());
    becomes(SociatyBossDto::SociatyBossState_Opening, 600);
    // The question at the opening fails. Thirteen seconds cover the rest of the six and a second
    // attempt.
    server.gateway.refuse("/sociaty/sociatyBossList");
    wait(13);
    EXPECT_TRUE(noticed());

    Scenes::setCurrentVisible(false);
    // The boss dies while the city is hidden, and the notice has to be gone soon after the return.
    becomes(SociatyBossDto::SociatyBossState_Die, 0);
    push("SociatyNotify {\"type\": 5}");
    Scenes::setCurrentVisible(true);
    wait(0.2);
    EXPECT_FALSE(noticed());
}

TEST_F(MainCity, AFullColumnOfNoticesCoversNoOtherButtonAndNoName) {
    arrive();
    push(R"(GeneralBroadcastNotify {"message": "The banner pushes the strip down."})");
    wait(1);
    // The full column is the case with the least room to spare; with fewer notices the checks
    // would prove less.
    ASSERT_EQ(city()->notices->count(), 4);
    for (const int height : {lowestStage, 1280, highestStage}) {
        // Ordered from top to bottom: each item must end at or above the start of the next. The
        // pair that fails is given by the height and the index of its lower item.
        resizeStage(height);
        const Ref<DisplayObject> downwards[] = {city()->strip->zelt, city()->notices, city()->chatEntry,
                                                city()->find("GM"), city()->role->bg};
        for (size_t i = 1; i < std::size(downwards); ++i)
            EXPECT_LE(downwards[i - 1]->bounds(city()).bottom(), downwards[i]->bounds(city()).y) << height << " " << i;
        // The town scrolls past them.
        const auto& parts = *city()->town->parts;
        // Scrolling can bring these names to any height, so comparing heights would not do. They
        // must start to the right of the buttons.
        for (const Ref<DisplayObject>& name : std::initializer_list<Ref<DisplayObject>>{
                 parts.mc_mail, parts.mc_hunt, parts.mc_ladder, parts.mc_expedition})
            for (const Ref<DisplayObject>& button :
                 std::initializer_list<Ref<DisplayObject>>{city()->notices, city()->chatEntry})
                EXPECT_GT(name->bounds(city()).x, button->bounds(city()).right()) << search::words(name);
    }
}

TEST_F(MainCity, OpeningEventsFillASecondRowAndLeaveWhenTheyAreOver) {
    const auto status = make<ListDto>();
    for (const int group : {1, 2, 3}) {
        const auto event = make<CreateServerPartyStatusDto>();
        event->group = group;
        event->enable = true;
        // Only the third event is given an end, five seconds away, so the first must outlast the
        // test.
        if (group == 3) event->lastRewardTime = 5;
        status->items.push_back(event);
    }
    server.gateway.reply("/createserverparty/createServerPartyStatus", status);
    server.gateway.reply("/createserverparty/createServerPartyDto", make<CreateServerPartyDto>());
    arrive();
    const auto buttons = city()->strip->activityBtn->parent();
    // Remembered because the third button is to move here once the second has gone.
    const Point place{buttons->find("2")->x(), buttons->find("2")->y()};
    EXPECT_EQ(buttons->find("1")->y(), city()->strip->activityBtn->y());
    EXPECT_GT(place.y, buttons->find("1")->y());

    // The next button moves up also while a finger rests on it.
    const Point next = centreOf(buttons->find("3"));
    // The tap asks for the event, and the blank answer prepared above says that it is over. Its
    // button leaves while the finger rests on the third.
    tapOn(buttons->find("2"));
    sendTouch(Phase::began, next);
    wait(0.2);
    sendTouch(Phase::ended, next);
    EXPECT_FALSE(buttons->find("2"));
    EXPECT_EQ(Point(buttons->find("3")->x(), buttons->find("3")->y()), place);
    wait(5);
    EXPECT_FALSE(buttons->find("3"));
    EXPECT_TRUE(buttons->find("1"));
}

TEST_F(MainCity, EachDotFollowsItsPushedLabelAndTheGateOfItsDoor) {
    arrive();
    makeBelieve();
    // The lowest level there is, so these dots do not depend on the level.
    constexpr int OPEN_TO_ALL = 1;
    const struct {
        int label;
        const char* dot;
        int gate;
    } cases[] = {
        {LabelDto::LabelEnum_Mail, "mc_maiNum", OPEN_TO_ALL},
        {LabelDto::LabelEnum_SignIn, "mc_tips", OPEN_TO_ALL},
        {LabelDto::LabelEnum_Quest, "btnQuestion/noticeTip", OPEN_TO_ALL},
        {LabelDto::LabelEnum_Rival, "mc_challenge", 10},
        {LabelDto::LabelEnum_RivalScore, "mc_challenge", 10},
        {LabelDto::LabelEnum_Party, "activityBtn/noticeTip", OPEN_TO_ALL},
        {LabelDto::LabelEnum_Chat, "chatEntry/tips", OPEN_TO_ALL},
        {LabelDto::LabelEnum_FristPay, "firstRechargeBtn/noticeTip", OPEN_TO_ALL},
        {LabelDto::LabelEnum_Expedition, "mc_Expedition", 36},
    };
    const auto beLevel = [this](int level) { push("ExpNotify {\"grade\": " + std::to_string(level) + "}"); };
    // Acts as the server's push, which carries one label at a time.
    const auto light = [this](int label, bool on) {
        push("LabelDto {\"labelType\": " + std::to_string(label) + ", \"hasChange\": " + Value(on).toText() + "}");
    };
    // Starts with all labels dark. Two of them share the arena's dot, so a label left lit would
    // show up in the case of the other.
    beLevel(1);
    for (const auto& one : cases) light(one.label, false);
    for (const auto& [label, dot, gate] : cases) {
        SCOPED_TRACE(label);
        // The copy is needed because a structured binding cannot be captured by its name alone in
        // C++17.
        const auto isShown = [dot = dot] { return bool(search::first(dot)); };
        beLevel(gate);
        EXPECT_FALSE(isShown());
        light(label, true);
        EXPECT_TRUE(isShown());
        // One level below the gate, the lit label must not show: with the gate at 10, the dot is
        // there at level 10 and gone at 9. Dots open to all stay, even at level 0.
        beLevel(gate - 1);
        EXPECT_EQ(isShown(), gate == OPEN_TO_ALL);
        light(label, false);
        EXPECT_FALSE(isShown());
    }
}

TEST_F(MainCity, ABetFromTheChatIsCheckedBeforeAnythingIsSent) {
    arrive();
    // Removes the VIP condition, so that the answers below depend on the stake and the inviter.
    GameInfo::instance().configDto->CONTEST_1VS1_VIP_LIMIT = 0;
    server.gateway.reply("/betpvp/beforeJoin", make<SuccessResponse>());
    server.gateway.reply("/pvpqualifying/handleInviteBattle", make<SuccessResponse>());
    // Posts what a touched link in the chat would raise, with any stake and inviter.
    const auto touchLink = [this](Value stake, Value inviter) {
        post(ChatEvent::BET_PK_FRIEND_INVITE, Value::map({{"roomId", 7}, {"betValue", stake}, {"playerID", inviter}}));
        wait(0.3);
    };
    // A negative stake, an inviter that is no id, and the player's own invitation: none of the
    // three gets as far as a request.
    touchLink(-5, "42");
    touchLink(50, Value::list());
    touchLink(50, me().id);
    EXPECT_EQ(FloatText::shownText(), "不能加入自己的PK邀请");
    EXPECT_EQ(timesAsked("/betpvp/beforeJoin"), 0);

    // One diamond more than the player has. Declining needs no money and is sent to the server;
    // accepting is stopped by the missing diamond.
    touchLink(me().point + 1, "42");
    tapOn(search::first("~拒绝"));
    wait(0.3);
    EXPECT_EQ(timesAsked("/pvpqualifying/handleInviteBattle"), 1);
    touchLink(me().point + 1, "42");
    // The search also finds longer texts that contain the word, so the button is picked by its
    // exact text.
    for (const auto& words : search::all("~接受"))
        if (as<UITextField>(words)->text() == "接受") tapOn(words);
    EXPECT_EQ(FloatText::shownText(), "钻石不足");
}

} // namespace
} // namespace zizod

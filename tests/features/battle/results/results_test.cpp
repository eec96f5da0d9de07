/*
 * Opens result windows over an empty battle and checks which window comes, what it shows at which
 * moment, and how the player gets out again. end builds on endBattle and then lets things settle;
 * from there the tests move time by hand, because bars, chests and celebrations appear in a fixed
 * order. Rewards are applied at once, while the notice of a finished achievement is held back
 * until the bars and any new level have been shown. The ways out share one rule: the player ends
 * in the city, whether the way works, fails or first opens another window.
 */
#include "connector/actions/pve_battle_action.h"
#include "features/activities/data/experience_data.h"
#include "features/battle/results/battle_box_result_win.h"
#include "features/battle/results/battle_lose_win.h"
#include "features/battle/results/battle_pass_win.h"
#include "features/battle/results/battle_result_manager.h"
#include "features/battle/results/battle_result_win.h"
#include "features/battle/results/level_up_win.h"
#include "features/battle/results/outcomes.h"
#include "features/player_fixture.h"
#include "game/link/player_pushes.h"
#include "messages/contest.h"
#include "messages/qualifying.h"
#include "messages/rival.h"
#include "messages/tournament.h"
#include "practice/answers/second_chest.h"
#include "shell/on.h"
#include "ui/notice.h"
#include "ui/popups.h"
#include "ui/scenes.h"

namespace zizod {
namespace {

using namespace outcomes;
using testing::HasSubstr;

struct BattleResults : PlayerFixture {
    void end(const BattleResultData& result) {
        endBattle(result);
        settle();
    }

    /// With $ZIZOD_PICTURES it keeps a row of pictures of that time.
    void watch(const std::string& name, double seconds) {
        // Time passes in whole steps of 0.2 seconds, with or without pictures, so both runs behave
        // alike: 0.9 gives five steps and 1.0 second. Numbering from 10 keeps the names in order.
        for (int frame = 0; frame * 0.2 < seconds; ++frame, pass(0.2))
            if (std::getenv("ZIZOD_PICTURES")) savePicture(name + "_" + std::to_string(10 + frame));
    }

    static size_t rewardIcons() { return search::all("rewards/shownIcon").size(); }
};

TEST_F(BattleResults, EachKindHasItsWindowAndOkLeadsOutOfTheBattle) {
    // By kind: V victory or defeat, P both sides, A always the victory window, C chests or defeat, B the boss's.
    const std::pair<BattleType, std::string_view> kinds[] = {
        {BattleType::stage, "V"}, {BattleType::serverRun, "VVVPVPBPABCPV"}, {BattleType::realTime, "VPPPPP"}};
    for (const auto& [type, windows] : kinds)
        for (int kind = 0; kind < int(windows.size()); ++kind)
            for (const bool won : {true, false}) {
                SCOPED_TRACE(testing::Message() << "type " << int(type) << ", kind " << kind << ", won " << won);
                const auto result = of(type, kind, won);
                end(result);
                // The place in the string is the kind, so kind 6 of a server-run battle has B. For
                // B all four checks expect no window.
                const char letter = windows[kind];
                EXPECT_EQ(bool(openedWindow<BattleResultWin>()), letter == 'P');
                EXPECT_EQ(bool(openedWindow<BattlePassWin>()), letter == 'A' || (letter == 'V' && won));
                EXPECT_EQ(bool(openedWindow<BattleBoxResultWin>()), letter == 'C' && won);
                EXPECT_EQ(bool(openedWindow<BattleLoseWin>()), (letter == 'V' || letter == 'C') && !won);

                // Leaves the battle after each case, so that the next one starts with no window
                // left over.
                BattleResultManager::goBack(result);
                comeToRest();
                EXPECT_FALSE(Scenes::inBattle());
            }
}

TEST_F(BattleResults, AWayBackThatFailsEndsInTheCityWithTheCurrenciesReleased) {
    makeBelieve();
    end(of(BattleType::realTime, Pvp2BattleDto::Pvp2BattleType_Contest, true));
    // This way out holds the currencies and leads nowhere. The player must still reach the city,
    // and the push below must take effect at once, which it would not if the hold had stayed.
    BattleResultManager::leaveThrough(WealthNotifyProcessor::hold);
    comeToRest();
    EXPECT_EQ(Scenes::sceneName(), Scenes::CITY);
    push(R"(WealthNotify {"money": 77})");
    EXPECT_EQ(me().money, 77);
}

TEST_F(BattleResults, AWindowThatOpensOverTheBattleClosesIntoTheCity) {
    end(of(BattleType::stage, -1, false));
    // Here the way out opens a window instead of changing the scene. The defeat closes, but the
    // city has to wait until that window is closed too.
    BattleResultManager::leaveThrough([] { openWindow<LevelUpWin>(1); });
    comeToRest();
    EXPECT_FALSE(openedWindow<BattleLoseWin>());
    openedWindow<LevelUpWin>()->close();
    pass(0.4);
    comeToRest();
    EXPECT_EQ(Scenes::sceneName(), Scenes::CITY);
}

TEST_F(BattleResults, AVictoryTakesItsRewardsAtOnceAndOffersOkAfterTheBars) {
    makeBelieve();
    int announced = 0;
    on(scope, ExperienceData::EXPERIENCE_FINISH_NOTIFY, [&] { ++announced; });
    // Read before the battle ends, since the rewards change the hero as soon as the result opens.
    const int levelBefore = PetTeamData::defaultHeroes()[1]->grade;
    end(wonStage("1,0,1"));
    // The achievement is finished while the bars still run, so its announcement has to wait: none
    // after 1 second, one after about 2.5.
    push(R"(FinishExperienceNotify {"finishTask": {"type": 1}})");
    EXPECT_EQ(PetTeamData::defaultHeroes()[1]->grade, levelBefore + 1);
    watch("victory", 0.9);
    EXPECT_FALSE(search::first("okBtn"));
    EXPECT_EQ(announced, 0);
    // One mark, as the second hero alone gains a level.
    EXPECT_EQ(search::all("lvlUp").size(), 1u);

    watch("victory_end", 1.1);
    EXPECT_TRUE(search::first("okBtn"));
    // Stars are counted, not placed: "1,0,1" fills the first two and leaves the third empty.
    EXPECT_TRUE(search::first("star2"));
    EXPECT_FALSE(search::first("star3"));
    EXPECT_EQ(rewardIcons(), 3u) << "experience gets no icon";
    pass(0.3);
    EXPECT_EQ(announced, 1);
    EXPECT_FALSE(openedWindow<LevelUpWin>());

    pass(1.5);
    // The card and the button move with the height of the stage, so both extremes are tried to see
    // that they never overlap.
    for (const int height : {lowestStage, highestStage}) {
        resizeStage(height);
        savePicture("achievement_" + std::to_string(height));
        const Rect card = search::first("mc_item")->bounds(&stage()), button = search::first("okBtn")->bounds(&stage());
        EXPECT_FALSE(card.meets(button));
    }
}

TEST_F(BattleResults, ANewLevelIsCelebratedWithWhatItOpensBeforeTheAchievements) {
    makeBelieve();
    int announced = 0;
    on(scope, ExperienceData::EXPERIENCE_FINISH_NOTIFY, [&] { ++announced; });
    const auto result = wonStage();
    // Going from 105 to 107 passes the limits 106 and 107 but not 108, so two features are listed.
    // The player's own grade is set as well, to agree with the reward.
    as<PveRewardResult>(result.rewardResult)->beforeGrade = 105;
    as<PveRewardResult>(result.rewardResult)->afterGrade = me().grade = 107;
    GameInfo::instance().configDto->LV_LIMIT_4 = 106;
    GameInfo::instance().configDto->LV_LIMIT_11 = 107;
    GameInfo::instance().configDto->LV_LIMIT_7 = GameInfo::instance().configDto->LV_LIMIT_8 = 108;
    end(result);
    push(R"(FinishExperienceNotify {"finishTask": {"type": 1}})");
    pass(2);
    settle();
    pass(1.6);
    // The level window is up by now, and the achievement must not have been announced before it.
    EXPECT_EQ(announced, 0);
    watch("level", 0.6);
    EXPECT_EQ(as<Container>(search::first("rows"))->count(), 2);
    EXPECT_THAT(wordsIn("rows"), testing::AllOf(HasSubstr("任务功能开启"), HasSubstr("装备功能开启")));
    EXPECT_EQ(announced, 1);
    // One picture per digit of 107.
    EXPECT_EQ(search::all("numEffect/~").size(), 3u);
    // The tap closes the celebration alone; the victory window beneath it stays.
    tapAt({360, 400});
    EXPECT_FALSE(openedWindow<LevelUpWin>());
    EXPECT_TRUE(openedWindow<BattlePassWin>());
}

TEST_F(BattleResults, ALockedWayToGrowKeepsTheDefeatAndItsBattle) {
    // A limit above the player's level locks item1. Its tap gives a notice and changes nothing,
    // while item0 then leads out of both window and battle.
    GameInfo::instance().configDto->LV_LIMIT_3 = 99;
    end(of(BattleType::stage, -1, false));
    tapOn("item1");
    comeToRest();
    EXPECT_EQ(FloatText::shownText(), "99级开启");
    EXPECT_TRUE(Scenes::inBattle() && openedWindow<BattleLoseWin>());
    tapOn("item0");
    comeToRest();
    EXPECT_FALSE(Scenes::inBattle() || openedWindow<BattleLoseWin>());
}

TEST_F(BattleResults, BothSidesShowWhatTheBattleHasChanged) {
    const auto ranked = with<PvpQualifyingRewardResult>([](auto& reward) {
        reward.win_score = 20;
        reward.lost_score = 12;
        reward.surpass_dan = 4;
    });
    const auto match = with<PvpMatchRewardResult>([](auto& reward) { reward.win_winCount = 6; });
    // The inner assignment gives the loser 100 points and the winner 190. The player has lost
    // here, so he sees 100 on his side and 190 on the other.
    const auto bet = with<BetPvp2RewardResult>([](auto& reward) { reward.winPoint = (reward.lostPoint = 100) + 90; });
    const auto ladder = with<RivalRewardResult>([](auto& reward) { reward.myChange = reward.targetChange = 1; });
    const auto final = with<Pvp2ContestRewardResult>([](auto& reward) { reward.matchType = 2; });
    const struct {
        Ref<RewardResult> reward;
        bool won;
        std::string mine, theirs, flag;
    } cases[] = {
        {ranked, true, "+20", "-12", "白银一段"},
        {ranked, false, "-12", "+20", ""},
        {match, true, "6", "", ""},
        {match, false, "", "", ""},
        {bet, false, "100", "190", ""},
        {ladder, false, "--", "--", ""},
        {final, true, "", "", "冠军"},
    };
    // A label that isn't there counts as empty, so one table serves windows with and without it.
    const auto words = [](const char* path) { return search::first(path) ? wordsIn(path) : ""; };
    for (const auto& [reward, won, mine, theirs, flag] : cases) {
        // The kind of battle is the same in all cases, so the type of the reward record alone
        // decides what the sides show.
        end(of(BattleType::realTime, Pvp2BattleDto::Pvp2BattleType_PvpMatch, won, reward));
        pass(1.1);
        EXPECT_EQ(words("myPos/valueTxt"), mine);
        EXPECT_EQ(words("antiPos/valueTxt"), theirs);
        EXPECT_EQ(words("myPos/pos"), flag);
    }
}

TEST_F(BattleResults, TheContestLeadsBackByItself) {
    end(of(BattleType::realTime, Pvp2BattleDto::Pvp2BattleType_Contest, false));
    // One second is left after 14; when it has passed, the window leaves without a tap.
    pass(14);
    EXPECT_EQ(wordsIn("timeTxt"), "1秒后关闭");
    pass(1);
    comeToRest();
    EXPECT_FALSE(Scenes::inBattle());
}

TEST_F(BattleResults, TheSecondChestIsBoughtOnceAndOnlyAfterTheFirstHasBeenEmptied) {
    constexpr auto trade = "/pvebattle/tradeBattleResult";
    // The server must hold an offer of its own, or it would have nothing to sell when the trade is
    // asked for.
    server.gateway.change([](practice::Visit& player) { offerSecondChest(player, {player.world.unit(2001, 1)}); });
    const int diamonds = me().point;
    end(wonTeamBattle());
    // The first tap opens a chest for free. The second comes while that one is still being emptied
    // and must not buy anything.
    tapOn("boxPos1/chest");
    tapOn("boxPos0/chest");
    watch("chest", 1.4);
    EXPECT_EQ(timesAsked(trade), 0);
    EXPECT_EQ(wordsIn("boxPos0/txt"), "宝箱打开：50");
    // The 50 comes from the record made by wonTeamBattle.
    EXPECT_EQ(wordsIn("hintTxt"), "再花50钻石，打开另一个宝箱");
    EXPECT_EQ(rewardIcons(), 3u);

    // Of three taps the first is refused, the second buys and the third must do nothing: two
    // requests, and one icon more than before.
    console(std::string("refuse ") + trade);
    for (int attempt = 0; attempt < 3; ++attempt) {
        tapAt(centreOf(search::first("boxPos0/chest")));
        comeToRest();
        pass(1);
    }
    EXPECT_EQ(timesAsked(trade), 2);
    EXPECT_EQ(rewardIcons(), 4u);
    // Asked directly, the server refuses as well, so the diamonds have been taken once. The 20 is
    // the server's charge, not the 50 written in the window.
    EXPECT_TRUE(as<ErrorResponse>(server.exchange(PveBattleAction::tradeBattleResult())));
    EXPECT_EQ(me().point, diamonds - 20);
}

} // namespace
} // namespace zizod

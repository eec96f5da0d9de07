/*
 * Plays through the campaign's screens as a player would, by taps and drags, against the practice
 * server: the special stages with the world boss, the expedition and the team battles. Console
 * commands move the server on, for instance by skipping time or refusing a request, and the tests
 * then read the words, windows and scenes that result. Many of them turn on what happens between
 * two answers, such as a window closed early, a late reply or midnight.
 */
#include "features/player_fixture.h"

#include "connector/actions/party_action.h"
#include "connector/actions/pve_battle_action.h"
#include "connector/actions/team_battle_action.h"
#include "controls/list.h"
#include "features/campaign/data/expedition_manager.h"
#include "features/campaign/data/instance_data.h"
#include "features/campaign/data/team_battle_datas.h"
#include "features/campaign/expedition/expedition_scene.h"
#include "features/campaign/expedition/sweep_win.h"
#include "features/campaign/open_campaign.h"
#include "features/campaign/special/special_difficulty_chose_win.h"
#include "features/campaign/special/special_instance_scene.h"
#include "features/campaign/special/special_instance_tip_win.h"
#include "features/campaign/special/world_boss_rank_win.h"
#include "features/campaign/special/world_boss_result_win.h"
#include "features/campaign/team/team_battle_room_win.h"
#include "features/campaign/team/team_battle_win.h"
#include "features/campaign/team/team_invitation.h"
#include "features/chat/data/chat_event.h"
#include "features/common/strength_add_win.h"
#include "practice/realm_fixture.h"
#include "rules/massage_data.h"
#include "shell/on.h"
#include "ui/notice.h"
#include "ui/scenes.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

using testing::HasSubstr;
using testing::StartsWith;

// The helpers let everything come to rest after an action. Where a test needs the moment before
// that, it uses tapOn instead.
struct Fights : PlayerFixture {
    void touch(const char* path) {
        tapOn(path);
        comeToRest();
    }
    void showSpecial(int index) {
        openSpecialStages(index);
        comeToRest();
    }
    void showExpedition() {
        openExpedition();
        comeToRest();
    }
    static bool sees(const char* path) { return bool(search::first(path)); }
};

constexpr int BOSS_INDEX = 3;

TEST_F(Fights, StripPagesAndArrowsFollowEachOther) {
    const auto entries = InstanceData::specialList();
    // An index beyond the list shows the last entry, which therefore has no arrow to the right.
    showSpecial(99);
    EXPECT_EQ(wordsIn("lbl_des"), entries.back()->rewardItemStr);
    EXPECT_FALSE(sees("btn_right2"));

    touch("btn_left2");
    pass(1);
    // The clock runs on during the test, so just the tens of the minutes are compared.
    EXPECT_THAT(wordsIn("lbl_time"), StartsWith("结束倒数：00:5"));
    // Dragging to the right goes back by one page, to index 2.
    drag({100, 600}, {650, 600});
    pass(1);
    EXPECT_EQ(wordsIn("lbl_des"), entries[2]->rewardItemStr);
    touch("bossList/1001");
    pass(1);
    EXPECT_EQ(wordsIn("mc_dialog"), entries[1]->dialog);
    EXPECT_EQ(wordsIn("btn_inspire"), "铁壁减伤50%");

    // With the list gone, the entry can't be found locally. Asking for it by id has to fetch the
    // list first and then still answer the caller.
    InstanceData::receiveSpecialData(nullptr);
    step();
    EXPECT_FALSE(sees("btn_fight"));
    Ref<PartyInstanceDto> fetched;
    InstanceData::getSpecialById(1001, {Session::scope(), [&](auto entry) { fetched = entry; }});
    comeToRest();
    ASSERT_TRUE(fetched) << "with its list";
    EXPECT_EQ(fetched->dialog, entries[1]->dialog);
}

TEST_F(Fights, AFightBuysItsAttemptWaitsForStaminaAndLeadsBack) {
    // Uses up both attempts of the day on the server, so that the page starts at 0/2.
    for (int sweep = 0; sweep < 2; ++sweep) server.replyTo(PveBattleAction::clearPartyInstance(1002, 1));
    enter();
    // Too little for the fight, so the stamina window comes up once the attempt is bought.
    console("set strength 3");
    showSpecial(2);
    EXPECT_EQ(wordsIn("lbl_times"), "挑战次数：0/2");
    touch("btn_fight");
    touch("~40");
    EXPECT_EQ(wordsIn("lbl_times"), "挑战次数：1/2");
    ASSERT_TRUE(openedWindow<StrengthAddWin>());
    touch("114/btn2");
    EXPECT_FALSE(openedWindow<StrengthAddWin>());
    EXPECT_FALSE(openedWindow<SpecialInstanceScene>());
    // The fight tapped before goes on to the choice of difficulty once the stamina window is gone.
    EXPECT_TRUE(sees("difficulty4"));
    EXPECT_FALSE(sees("difficulty5"));

    // A copy, so that the record already held stays as it was and the new rule can reach the open
    // window just through the update.
    const auto changed = make<PartyInstanceDto>(*InstanceData::specialList()[2]);
    changed->rule = "新规则";
    InstanceData::setSpecialData(changed);
    post(InstanceData::UPDATE_SPECIAL_INSTANCE);
    touch("btn_tips");
    EXPECT_EQ(wordsIn("lbl_rule"), "新规则");
    openedWindow<SpecialInstanceTipWin>()->close();

    touch("btnClose");
    EXPECT_FALSE(openedWindow<SpecialDifficultyChoseWin>());
    EXPECT_EQ(wordsIn("mc_gift"), InstanceData::specialList()[2]->rewardItemStr);
    EXPECT_EQ(wordsIn("lbl_times"), "挑战次数：1/2");
    console("skip 86400");
    comeToRest();
    EXPECT_EQ(wordsIn("lbl_times"), "挑战次数：2/2");
}

// With the price "0:2" the button isn't offered at all. The stage at index 0 has a price that can
// be read, and exactly those 20 diamonds are taken.
TEST_F(Fights, ABuffIsBoughtOnlyAtAPriceThatCanBeRead) {
    InstanceData::specialList()[1]->protectDeplete = "0:2";
    showSpecial(1);
    EXPECT_FALSE(sees("btn_inspire"));

    showSpecial(0);
    const int diamonds = me().point;
    touch("btn_inspire");
    touch("~20");
    EXPECT_EQ(me().point, diamonds - 20);
    EXPECT_TRUE(sees("btn_inspired"));
}

TEST_F(Fights, ATapOnTheBossBoardShowsThatPlayer) {
    console("skip 2400");
    const auto board = server.replyTo(PartyAction::getWorldBossRank());
    openWindow<WorldBossRankWin>(board, 3);
    comeToRest();
    touch("itemList/lbl_name");
    EXPECT_EQ(timesAsked("/player/getBattleTarget"), 1);
}

// Follows the boss from his death over the wait for the next one to the new fight, and then counts
// how often the client asks when its countdown has run out.
TEST_F(Fights, TheBossLineFollowsTheServerAndNeverFloodsIt) {
    showSpecial(BOSS_INDEX);
    console("skip 3100");
    comeToRest();
    EXPECT_EQ(wordsIn("lbl_time"), "Boss已被击杀");
    touch("btn_fight");
    EXPECT_EQ(FloatText::shownText(), "世界boss已负伤逃走，请等待下一次挑战");

    // The next one is on his way once this one's time is up.
    pass(200);
    comeToRest();
    EXPECT_THAT(wordsIn("lbl_time"), StartsWith("开启倒数：00:04:5"));
    // The line showed between 4:50 and 4:59, that is 290 to 299 seconds, so 0 to 9 are left after
    // this.
    console("skip 290");
    InstanceData::requestSpecialData();
    comeToRest();
    EXPECT_THAT(wordsIn("lbl_time"), StartsWith("开启倒数：00:00:0"));
    touch("btn_fight");
    EXPECT_THAT(FloatText::shownText(), StartsWith("世界首领00:00:0"));
    // Longer than the seconds left, so the next boss is there by now.
    pass(12);
    comeToRest();
    EXPECT_THAT(wordsIn("lbl_time"), StartsWith("结束倒数：00:5"));

    pass(5);
    const int asked = timesAsked("/party/partyInstance");
    // The countdown is set to 0 before each wait, which calls for a new question. The waits add up
    // to 0.1, 4.1 and 5.6 seconds, and the second question comes in the last one, so the client
    // pauses for some seconds between questions.
    for (const auto& [seconds, questions] : {std::pair(0.1, 1), std::pair(4.0, 1), std::pair(1.5, 2)}) {
        InstanceData::getWorldBoss()->countDown = 0;
        pass(seconds);
        server.settle();
        EXPECT_EQ(timesAsked("/party/partyInstance"), asked + questions) << seconds;
    }
}

TEST_F(Fights, TheListStaysWhereHeHasScrolledItWhenItComesAnew) {
    showSpecial(0);
    const auto strip = as<List>(search::first("bossList"));
    strip->scrollToEnd(0);
    step();
    const double place = strip->position().x;
    // At the very start of the strip, a list that jumps back would go unnoticed.
    ASSERT_GT(place, 0);
    InstanceData::requestSpecialData();
    comeToRest();
    EXPECT_EQ(strip->position().x, place);
}

TEST_F(Fights, TheBossResultStaysAfterARefusalAndShowsNoMarkupOfTheServers) {
    const auto reward = make<WorldBossRewardResult>();
    // The name comes from the server and must be shown letter by letter, not read as a line break.
    reward->bossName = "<br>龙";
    openBossResult(reward, 21051);
    comeToRest();
    EXPECT_THAT(wordsIn("lbl_des"), HasSubstr("<br>龙"));
    console("refuse /pvebattle/exitBattle");
    // The first tap meets the refusal. The second can work just because the window is still open.
    touch("btn_ok");
    touch("btn_ok");
    EXPECT_FALSE(openedWindow<WorldBossResultWin>());
    EXPECT_THAT(wordsIn("lbl_time"), StartsWith("结束倒数："));
}

TEST_F(Fights, EachPointOfTheExpeditionAnswersInItsOwnWay) {
    showExpedition();
    const double alphas[] = {1, 0.8, 0.6, 0.4, 0.1};
    // The points fade with their distance: 101 is at 1, 102 at 0.8 and so on to 105 at 0.1.
    for (int id = 101; const double alpha : alphas)
        EXPECT_NEAR(search::first("container/" + std::to_string(id++))->alpha(), alpha, 0.001);

    touch("refreshBtn");
    EXPECT_EQ(FloatText::shownText(), "远征还没开启");
    touch("container/103");
    EXPECT_EQ(FloatText::shownText(), "前置关卡没有通关");
    touch("container/102");
    EXPECT_TRUE(sees("mc_itemBg/shownIcon"));
    touch("ui/closeBtn");

    touch("container/101");
    touch("btn_fight");
    EXPECT_EQ(wordsIn("20502/nameTxt"), "山门老卒石敢");
    touch("20502/closeBtn");
    touch("rushBtn");
    EXPECT_EQ(FloatText::shownText(), "已不能再派出先锋队");

    // Fights point 101 directly on the server. The scene is then left and opened again, so that it
    // shows the new state.
    server.replyTo(PveBattleAction::enterExpedition(101));
    server.replyTo(PveBattleAction::skip());
    showCity();
    showExpedition();
    touch("container/102");
    pass(2);
    // The box has been opened by the tap before, so this one must not ask the server again.
    touch("container/102");
    EXPECT_EQ(timesAsked("/expedition/openBox"), 1);
    EXPECT_EQ(search::first("container/103")->alpha(), 1);
    touch("container/101");
    EXPECT_FALSE(sees("fightBtn"));
}

// Closing leads back one step at a time: from where the add button led to the store, and from the
// store to the expedition.
TEST_F(Fights, TheWayBackToTheExpeditionLeadsOnToItsStore) {
    showExpedition();
    touch("shopBtn");
    const std::string store = wordsIn("limitName");
    tapOn("resourceBar/0/addBtn");
    comeToRest();
    EXPECT_FALSE(sees("limitName"));
    touch("btnClose");
    EXPECT_EQ(wordsIn("limitName"), store);
    touch("btnClose");
    EXPECT_TRUE(sees("container/101"));
}

TEST_F(Fights, TheVanguardsSpoilsAreKeptAlsoWhenItsWindowIsClosedAtOnce) {
    showExpedition();
    touch("rushBtn");
    touch("btn_fight");
    // Closes the window before its show is over; the progress must appear on the map all the same.
    openedWindow<SweepWin>()->close();
    pass(1);
    EXPECT_TRUE(search::spotOn(search::first("container/111")));
    touch("refreshBtn");
    touch("~确定");
    // The refresh starts the expedition over, so even the first point counts as not passed.
    EXPECT_FALSE(ExpeditionManager::point(101)->pass);
    EXPECT_EQ(wordsIn("leftTxt"), "剩余刷新次数：1");
}

TEST_F(Fights, TheVanguardsWayIsShownAlsoAfterTheTimeOut) {
    showExpedition();
    touch("rushBtn");
    // The answer comes after 33 seconds, when the request has already timed out, and has to be
    // used nevertheless.
    server.gateway.delay(Ms(33000), "/expedition/rush");
    tapOn("btn_fight");
    pass(35);
    EXPECT_TRUE(search::spotOn(search::first("container/111")));
}

TEST_F(Fights, ARoomShowsWhoComesAndIsLeftForTheLobbyOrAtMidnight) {
    showCity();
    openTeamBattle();
    comeToRest();
    // A room can be created once a monster has been chosen.
    EXPECT_FALSE(sees("creatBtn"));
    touch("monster7002");
    touch("creatBtn");
    EXPECT_FALSE(openedWindow<TeamBattleWin>());
    touch("seat2");
    EXPECT_EQ(wordsIn("seat2/nameTxt"), me().nickname);
    for (int second = 0; second < 30; ++second) console("skip 1");
    step();
    EXPECT_TRUE(sees("seat0/bar"));
    // The seat is taken by now. The single request counted below is the earlier move to seat 2.
    touch("seat0");
    EXPECT_EQ(timesAsked("/teambattle/changeMemberIndex"), 1);

    touch("leaveBtn");
    EXPECT_FALSE(TeamBattleDatas::haveTeamDto());
    touch("monster7003");
    touch("joinBtn");
    ASSERT_TRUE(openedWindow<TeamBattleRoomWin>());
    // Ten minutes and a second without a fight put him out of the room, with a message.
    console("skip 600");
    console("skip 1");
    comeToRest();
    EXPECT_EQ(FloatText::shownText(), "你久未参战，已离开队伍");
    EXPECT_FALSE(openedWindow<TeamBattleRoomWin>());

    openTeamBattle();
    comeToRest();
    touch("monster7003");
    touch("joinBtn");
    ASSERT_TRUE(openedWindow<TeamBattleRoomWin>());
    console("skip 86400");
    comeToRest();
    EXPECT_FALSE(openedWindow<TeamBattleRoomWin>());
    EXPECT_FALSE(TeamBattleDatas::haveTeamDto());
}

TEST_F(Fights, MidnightCallsNobodyBackFromATeamBattleThatBegins) {
    openTeamBattle();
    comeToRest();
    for (const char* path : {"monster7003", "creatBtn", "seat0", "beginBtn"}) touch(path);
    tapOn("btn_fight");
    // The server has answered, but the room's window is still open. Midnight falls into this gap,
    // and clearing away yesterday's room must not pull him out of the battle.
    server.settle();
    ASSERT_TRUE(openedWindow<TeamBattleRoomWin>());
    console("skip 86400");
    comeToRest();
    EXPECT_EQ(Scenes::sceneName(), Scenes::BATTLE);
}

TEST_F(Fights, InvitationsCarryTheRoomAndALinkLeadsIntoAnotherPlayersRoom) {
    OtherPlayer ann(server.gateway, "ann");
    // The same grade as his, so that the room is open to him.
    ann.visit().player().grade = me().grade;
    const std::string roomId = ann.replyTo(TeamBattleAction::createTeamRoom(7001))->roomId;
    TeamBattleDatas::haveTeamDto(make<HaveTeamDto>()); // He has lost it while his link was down.
    enter();
    showCity();
    post(ChatEvent::TEAM_BATTLE_WORLD_INVITE, Value::map({{"roomId", roomId}}));
    comeToRest();
    EXPECT_EQ(wordsIn("seat0/nameTxt"), "ann");

    touch("worldInvite");
    EXPECT_EQ(FloatText::shownText(), "已发送邀请");
    // Refused on account of the 15 seconds between two invitations, so nothing is sent.
    touch("worldInvite");
    EXPECT_EQ(FloatText::shownText(), "发一次邀请需要等待15秒");
    bool sent = false;
    inviteFriend(*TeamBattleDatas::haveTeamDto(), ann.visit().id(), {scope, [&] { sent = true; }});
    comeToRest();
    EXPECT_TRUE(sent);

    const auto lines = ann.pushes<ChannelTalk>();
    // One line from the invitation to the world and one from that to a friend. Both must carry the
    // same link and the id of the room.
    EXPECT_EQ(lines.size(), 2u);
    for (const auto& talk : lines) {
        const auto line = MassageData::read(*talk);
        EXPECT_EQ(line->linkEvent(), ChatLink::TEAM_BATTLE_WORLD_INVITE);
        EXPECT_EQ(line->data["roomId"].text(), roomId);
    }
}

} // namespace
} // namespace zizod

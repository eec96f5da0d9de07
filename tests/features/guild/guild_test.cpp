/*
 * Plays through the life of a guild: founding, joining, posts, feast, bosses and the sharing of
 * booty. The usual path is enterAs, which gives the player a post in the practice realm and opens
 * the guild, then taps, which waits before each tap and after the last. Other players act on the
 * realm directly or through a connection of their own, so the game learns of it only by a message
 * or by asking again. Many tests refuse or replace an answer of the gateway beforehand, to see
 * that the screens recover without help.
 */
#include "connector/actions/sociaty_action.h"
#include "features/guild/boss/sociaty_booty_win.h"
#include "features/guild/boss/sociaty_boss_win.h"
#include "features/guild/boss/sociaty_team_instance_win.h"
#include "features/guild/feast/sociaty_drink_win.h"
#include "features/guild/guild_steps.h"
#include "features/guild/hall/sociaty_member_info_win.h"
#include "features/guild/open_guild.h"
#include "practice/realm_fixture.h"
#include "ui/notice.h"

namespace zizod {
namespace {

using testing::HasSubstr;

struct Guild : PlayerFixture {
    // The post has to be given first, since the guild window shows its buttons by the post that
    // the player holds.
    void enterAs(int post) {
        takePost(*this, post);
        openGuild();
        comeToRest();
    }
    void taps(std::initializer_list<const char*> paths) { tapThrough(*this, paths); }
    static bool shows(const char* path) { return bool(search::first(path)); }

    /// What the field holds afterwards.
    static std::string typeInto(const char* path, const std::string& text) {
        const auto input = as<TextInput>(search::first(path));
        input->text(text);
        return input->text();
    }

    /// The list has one boss of these numbers.
    void serveBoss(int state, int seconds) {
        const auto boss = make<SociatyBossDto>();
        boss->state = state;
        boss->planTime = boss->openingTime = seconds;
        boss->count = 1;
        server.gateway.reply("/sociaty/sociatyBossList", practice::listOf(std::vector{boss}));
    }
};

TEST_F(Guild, IsLeftAndFoundedInOneWindow) {
    enterAs(SociatyDto::PostType_RECRUIT);
    EXPECT_FALSE(shows("btn_applyList") || shows("btn_changeNotice"));
    SociatyData::quitSociaty();
    taps({"tab_create", "btn_create"});
    EXPECT_EQ(FloatText::shownText(), "公会名字不能为空！");

    // The emoji is dropped and the rest is cut after seven characters, which leaves one to seven.
    EXPECT_EQ(typeInto("createSociaty/lbl_name", "一二三🌟四五六七八九"), "一二三四五六七");
    EXPECT_EQ(FloatText::shownText(), "公会名不能超过7个字符或14个字母！");
    // One short of the price: 299 leads to the question about recharging, 300 is enough.
    console("set point 299");
    taps({"btn_changeIcon", "iconList/3", "btn_create"});
    EXPECT_EQ(wordsIn("message"), "钻石不足，是否进行充值？");
    console("set point 300");
    taps({"~取消", "btn_create"});
    EXPECT_EQ(SociatyData::mySociaty()->icon, 3);
    EXPECT_EQ(wordsIn("guild/lbl_count"), "(1/22)人");

    // The founder is the only member, so leaving means dissolving the guild.
    taps({"btn_exit", "~解散"});
    EXPECT_FALSE(SociatyData::hasSociaty());
    EXPECT_TRUE(shows("addList"));
}

TEST_F(Guild, TakesInWhoAppliesFromTheSearch) {
    enterAs(SociatyDto::PostType_HUFA);
    SociatyData::quitSociaty();
    taps({"tab_search"});
    typeInto("lbl_search", "雪狼");
    taps({"btn_search", "searchList/btn_add"});
    EXPECT_EQ(wordsIn("searchList/btn_add"), "已申请");
    // Nobody in the test accepts the application; the realm does so within the three skipped
    // seconds.
    console("skip 3");
    comeToRest();
    EXPECT_TRUE(shows("memberList"));
    EXPECT_EQ(SociatyData::mySociaty()->name, "雪狼誓约");
}

TEST_F(Guild, OffersOnAMembersCardWhatBothPostsAllow) {
    // The buttons: hand over, expel, promote, demote.
    const std::tuple<int, std::string, const char*> cases[] = {
        {1, "2006", "----"}, {1, "2012", "---x"}, {1, "2038", "--x-"},  {1, me().id, "----"},
        {2, "2038", "----"}, {0, "2026", "xxxx"}, {0, me().id, "----"},
    };
    for (const auto& [post, id, expected] : cases) {
        takePost(*this, post);
        const auto card = open<SociatyMemberInfoWin>(SociatyData::getMemberById(id));
        std::string enabled;
        for (const char* button : {"btn_changeMaster", "btn_out", "btn_up", "btn_down"})
            enabled += as<ZizodButton>(search::first(button))->isEnabled() ? 'x' : '-';
        EXPECT_EQ(enabled, expected) << post << " looks at " << id;
        // Without this the next search could find the buttons of the old card.
        card->close();
    }
}

TEST_F(Guild, KeepsAMembersCardCurrent) {
    enterAs(SociatyDto::PostType_CHAIRMAN);
    // The tap on lbl_power falls outside the list of posts that btn_down has opened, and must
    // close it without choosing one.
    taps({"2012/mc_info", "btn_down", "lbl_power"});
    EXPECT_FALSE(shows("downContainer"));
    taps({"btn_down", "post3"});
    EXPECT_EQ(wordsIn("lbl_duty"), "新兵");
    taps({"btn_out", "button0"});
    EXPECT_FALSE(openedWindow<SociatyMemberInfoWin>());
    EXPECT_EQ(wordsIn("guild/lbl_count"), "(20/44)人");
}

TEST_F(Guild, ClosesItsScreensOnWhoIsExpelled) {
    enterAs(SociatyDto::PostType_HUFA);
    taps({"btn_instance", "btn_hurt"});
    practice::Realm& realm = server.gateway.realm();
    // Member 2006 acts in the realm, not on this screen. Both windows over the guild must then
    // close, and the guild window turns to the list of guilds to join.
    realm.player("2006").act(SociatyAction::expel(me().id));
    console("skip 1");
    comeToRest();
    EXPECT_EQ(WindowBase::opened().size(), 1u);
    EXPECT_TRUE(shows("addList"));

    const int before = timesAsked("/sociaty/sociatyBossList");
    openGuildBosses();
    comeToRest();
    // Without a guild, opening the bosses must not send even one question.
    EXPECT_EQ(timesAsked("/sociaty/sociatyBossList"), before) << "as after a fight that he was in";
}

TEST_F(Guild, TurnsAtOnceOnWhoIsExpelledAndAsksForTheOthersUntilTheyCome) {
    enterAs(SociatyDto::PostType_HUFA);
    // The list of guilds is refused, so the member list has to go before there is anything to put
    // in its place.
    server.gateway.refuse("/sociaty/sociatyList");
    server.gateway.realm().player("2006").act(SociatyAction::expel(me().id));
    console("skip 1");
    comeToRest();
    EXPECT_FALSE(shows("memberList"));
    taps({"tab_create"});
    typeInto("createSociaty/lbl_name", "晨星");
    // Six seconds are enough for the list to be asked for again. Its arrival must not wipe out the
    // name that is being typed.
    pass(6);
    EXPECT_EQ(as<TextInput>(search::first("createSociaty/lbl_name"))->text(), "晨星");
    taps({"tab_add"});
    EXPECT_TRUE(shows("addList/btn_add"));
}

TEST_F(Guild, IsShownAsItHasBecomeWhileTheLinkWasDown) {
    enterAs(SociatyDto::PostType_HUFA);
    practice::Realm& realm = server.gateway.realm();
    // Changed in the realm without a message, so only the new login can bring it to the screen.
    practice::findGuild(realm, me().sociatyId)->head->placard = "今晚搬家";
    enter();
    comeToRest();
    EXPECT_THAT(wordsIn("guild/lbl_notice"), HasSubstr("今晚搬家"));

    taps({"btn_instance"});
    realm.player(me().id).player().sociatyId = "";
    enter();
    comeToRest();
    EXPECT_EQ(WindowBase::opened().size(), 1u);
    EXPECT_TRUE(shows("addList"));
}

TEST_F(Guild, LightsTheFeastUntilAllBoxesAreClaimed) {
    enterAs(SociatyDto::PostType_HUFA);
    EXPECT_TRUE(shows("mc_bottom/mc_tip"));
    // The fourth box is tried too early on purpose. The drink that follows brings enough happiness
    // for all four.
    taps({"btn_contribute", "boxState4/btn_box", "btn_buy"});
    EXPECT_EQ(FloatText::shownText(), "欢愉度不足！");
    taps({"closeBtn", "DrinkItem_3/btn_drink1"});
    EXPECT_EQ(wordsIn("DrinkItem_3/lbl_times"), "剩余次数0");
    for (const char* box : {"boxState1/btn_box", "boxState2/btn_box", "boxState3/btn_box", "boxState4/btn_box"})
        taps({box, "btn_buy"});
    EXPECT_FALSE(shows("mc_happyContainer/glow"));
    // The light goes out only now that no drink is left and all four boxes are claimed.
    EXPECT_FALSE(shows("mc_bottom/mc_tip"));
    EXPECT_EQ(wordsIn("feast/lbl_contribute"), std::to_string(me().contribute));
    EXPECT_EQ(wordsIn("lbl_exp"), "7800/20000");
}

TEST_F(Guild, ShowsWhatADrinkHasBroughtThoughTheNextQuestionIsRefused) {
    enterAs(SociatyDto::PostType_HUFA);
    taps({"btn_contribute"});
    server.gateway.refuse("/sociaty/sociatyInfo");
    taps({"DrinkItem_3/btn_drink1"});
    // No tap follows the refusal: the new experience has to reach the label by the game's own
    // doing.
    pass(6);
    EXPECT_EQ(wordsIn("guild/lbl_exp"), "7800/20000");
}

TEST_F(Guild, LooksAgainForWhatAnotherPlayerHasDoneMeanwhile) {
    OtherPlayer ann(server.gateway, "ann");
    ann.visit().player().grade = 40;
    // Pays for the guild that she founds further down, which costs 300.
    ann.visit().player().point = 1000;
    const auto search = [this](const char* name) {
        typeInto("lbl_search", name);
        taps({"btn_search"});
        return FloatText::shownText();
    };
    enterAs(SociatyDto::PostType_CHAIRMAN);
    taps({"btn_applyList"});
    // She applies when the list is already open, so the list on the screen doesn't have her yet;
    // the search must ask the gateway again to find her.
    ASSERT_TRUE(ann.replyTo(SociatyAction::applyJoin(me().sociatyId)));
    EXPECT_EQ(search("ann"), "");
    EXPECT_TRUE(shows("applyList/~ann"));
    EXPECT_EQ(search("bob"), "该玩家没进行过申请");
    taps({"btn_close", "btn_contribute", "boxState4/btn_box"});
    SociatyData::ratifyJoin(ann.visit().id());
    server.settle();
    // Ann's drink comes while the window of the fourth box is open and still counts the old
    // happiness. The tap on btn_buy must go by the new one and not refuse.
    ASSERT_TRUE(ann.replyTo(SociatyAction::drink(3)));
    taps({"btn_buy"});
    EXPECT_FALSE(openedWindow<FeastBoxWin>());
    EXPECT_TRUE(shows("boxState4/mc_box"));
    practice::findGuild(server.gateway.realm(), me().sociatyId)->happiness = 500;
    taps({"boxState5/btn_box"});
    EXPECT_EQ(wordsIn("btn_buy"), "领取");

    takePost(*this, SociatyDto::PostType_HUFA);
    SociatyData::quitSociaty();
    taps({"tab_search"});
    ann.replyTo(SociatyAction::quit());
    ASSERT_TRUE(ann.replyTo(SociatyAction::createSociaty("新月", 1)));
    EXPECT_EQ(search("新月"), "");
    const int before = timesAsked("/sociaty/sociatyList");
    EXPECT_EQ(search("满月"), "不存在此英灵殿");
    // A name that isn't known costs exactly one more question before the player is told that there
    // is no such guild.
    EXPECT_EQ(timesAsked("/sociaty/sociatyList"), before + 1);
    taps({"tab_add", "addList/btn_add"});
    EXPECT_EQ(wordsIn("addList/btn_add"), "已申请");
}

TEST_F(Guild, CountsAnOpenedBossDownFromItsOpeningAndStaysOnItsPage) {
    takePost(*this, SociatyDto::PostType_CHAIRMAN);
    console("skip 86400");
    openGuildBosses();
    taps({"btn_right"});
    // These 30 seconds are longer than the countdown of 10. If it ran from the opening of the
    // window and not of the boss, it would be over already.
    pass(30);
    taps({"btn_open", "button0"});
    EXPECT_TRUE(openedWindow<SpoilsFirstWin>());
    taps({"~直接开启"});
    EXPECT_THAT(wordsIn("lbl_time"), testing::AnyOf("00:00:10", "00:00:09"));
    pass(13);
    comeToRest();
    // The list has been fetched anew by now, and the window must still be on the second page, not
    // back on the first.
    EXPECT_EQ(wordsIn("guildBosses/lbl_name"), "深湖巨蟒");
    EXPECT_TRUE(shows("btn_enter"));
}

TEST_F(Guild, ClosesAChallengeAtMidnightAndAsksForTheBossesAgain) {
    serveBoss(SociatyBossDto::SociatyBossState_Opening, 600);
    enterAs(SociatyDto::PostType_HUFA);
    taps({"btn_instance", "btn_enter", "btn_inspire"});
    ASSERT_TRUE(openedWindow<SociatyBossWin>());
    ASSERT_TRUE(shows("button0"));
    // The locked boss is put in place before midnight, as the game asks for the list again when
    // the day changes.
    serveBoss(SociatyBossDto::SociatyBossState_Lock, 0);
    console("skip 86400");
    comeToRest();
    EXPECT_FALSE(openedWindow<SociatyBossWin>());
    EXPECT_FALSE(shows("button0"));
    EXPECT_FALSE(shows("btn_enter"));
}

TEST_F(Guild, LetsTheFightBeginThoughTheFirstQuestionWasRefused) {
    serveBoss(SociatyBossDto::SociatyBossState_Plan, 3);
    enterAs(SociatyDto::PostType_HUFA);
    taps({"btn_instance"});
    serveBoss(SociatyBossDto::SociatyBossState_Opening, 600);
    server.gateway.refuse("/sociaty/sociatyBossList");
    // Long enough for the 3 seconds of the plan to run out, for the refused question and for
    // another one after it.
    pass(12);
    comeToRest();
    EXPECT_TRUE(shows("btn_enter"));
}

TEST_F(Guild, DoesNotStormAServerWhoseClockStandsAtZero) {
    serveBoss(SociatyBossDto::SociatyBossState_Opening, 0);
    enterAs(SociatyDto::PostType_HUFA);
    const int before = timesAsked("/sociaty/sociatyBossList");
    // The count was taken before this tap, so the question on opening is included in the 3 to 5
    // allowed below.
    taps({"btn_instance"});
    // A boss with no time left gives reason to ask again after every answer. The answers are let
    // in each second, so only a pause kept by the game itself holds the number down.
    for (int second = 0; second < 10; ++second) {
        pass(1);
        server.settle();
    }
    EXPECT_THAT(timesAsked("/sociaty/sociatyBossList") - before, testing::AllOf(testing::Ge(3), testing::Le(5)));
}

TEST_F(Guild, AsksForNoBossesOnceItIsLeft) {
    enterAs(SociatyDto::PostType_HUFA);
    SociatyData::quitSociaty();
    comeToRest();
    server.gateway.refuse("/sociaty/sociatyBossList");
    SociatyData::requestBoss();
    pass(30);
    EXPECT_EQ(server.gateway.heardPaths().back(), "/sociaty/sociatyBossList");
}

TEST_F(Guild, LetsOnlyTheChairmanAllotAndNeverReadsANameAsMarkup) {
    // The name holds a tag, which must appear letter by letter in the question and in the record,
    // not as a line break.
    server.gateway.realm().player("2006").player().nickname = "<br>风";
    enterAs(SociatyDto::PostType_HUFA);
    SociatyBootyWin::openBootyWin(Session::scope(), 5001);
    taps({"spoil1"});
    EXPECT_FALSE(openedWindow<SpoilCountWin>());
    WindowBase::opened().back()->close();

    takePost(*this, SociatyDto::PostType_CHAIRMAN);
    // btn_max takes all six pieces of the first spoil, so it leaves the list after a single
    // allotment.
    taps({"spoil1", "btn_max", "btn_allot", "bootyList/2006"});
    EXPECT_THAT(wordsIn("message"), HasSubstr("*6发送给<br>风？"));
    taps({"button0"});
    EXPECT_FALSE(shows("spoil1"));
    EXPECT_FALSE(shows("~战利品已分完"));
    for (const char* spoil : {"spoil2", "spoil3", "spoil4"})
        taps({spoil, "btn_max", "btn_allot", "bootyList/2006", "button0"});
    EXPECT_TRUE(shows("~战利品已分完"));
    WindowBase::opened().back()->close();
    SociatyBootyWin::openBootyWin(Session::scope(), 5001);
    // With no paths this only waits for the window to come to rest. Opened afresh, it must know
    // from the server that nothing is left.
    taps({});
    EXPECT_TRUE(shows("~战利品已分完"));
    taps({"btn_help"});
    EXPECT_THAT(wordsIn("recordList"), HasSubstr("<br>风 获得"));
}

} // namespace
} // namespace zizod

/*
 * Checks what surrounds the battle board: the chat with its stored history, the speech bubbles,
 * the team window, the tips and the help. Chat notices are gathered by a MinChatData, which
 * MinChatWin draws from, so a test makes the history before it hears a line. The history is also
 * written to local data under the player's own key, and the storage tests swap those bytes or the
 * player's id to see who can read them. The last test needs no player, as markNumbers is a plain
 * function on text.
 */
#include "display/quad.h"
#include "features/battle/hud/chat_bubble.h"
#include "features/battle/hud/help_info_win.h"
#include "features/battle/hud/min_chat_win.h"
#include "features/battle/hud/team_info_win.h"
#include "features/battle/results/outcomes.h"
#include "features/common/chat_text_field.h"
#include "features/common/tips_panel_util.h"
#include "features/player_fixture.h"
#include "shell/app_utils.h"
#include "shell/on.h"
#include "ui/builder/common_uis.h"
#include "ui/notice.h"

namespace zizod {
namespace {

using outcomes::with;
using testing::HasSubstr;
using testing::Not;

struct BattleChat : PlayerFixture {
    void type(const std::string& text) {
        as<TextInput>(search::first("inputTxt"))->text(text);
        tapOn("sendBtn");
        comeToRest();
    }
    static std::string lastLine() { return as<ChatTextField>(search::first("chatList/words"))->text(); }
    // The sayer differs from the player's nickname, so the line appears under that name; a line
    // with the nickname appears under 我.
    void hear(const std::string& text) { push(R"(BattleChatNotify {"sayer": "对手", "msg": ")" + text + "\"}"); }
};

TEST_F(BattleChat, SendsWhatFitsAndShowsBothPlayersLines) {
    // The chat request is answered with a fixed notice in the player's name. What the window shows
    // after sending therefore comes from the server's notice, not from the typed text.
    console(R"(reply /pvpbattle/chat BattleChatNotify {"msg": "好", "sayer": ")" + me().nickname + "\"}");
    const auto history = make<MinChatData>("7");
    hear("<b>早</b>");
    open<MinChatWin>(history);
    // Markup in an opponent's line must be shown letter by letter, not applied.
    EXPECT_EQ(lastLine(), "对手:<b>早</b>");

    type("");
    EXPECT_EQ(FloatText::shownText(), "请输入信息");
    // In UTF-8 好 takes three bytes, so this text has 141 and is refused, while the one with 137
    // letters has 140 and is sent.
    type(std::string(138, 'a') + "好");
    EXPECT_EQ(FloatText::shownText(), "发送信息不能超过70字");
    EXPECT_EQ(timesAsked("/pvpbattle/chat"), 0);
    type(std::string(137, 'a') + "好");
    EXPECT_EQ(lastLine(), "我:好");
    EXPECT_EQ(as<TextInput>(search::first("inputTxt"))->text(), "");

    tapOn("emoticonBtn");
    step();
    tapOn("VIPEmoticonBtn");
    step();
    tapOn("f616");
    comeToRest();
    // One line heard, one typed and one emoticon; the two refused texts have left nothing.
    EXPECT_EQ(history->lines().size(), 3u);
    EXPECT_TRUE(search::first("chatList"));
}

TEST_F(BattleChat, TheHistoryOutlastsItsSceneAndTheProgramAndServesNoOtherBattle) {
    const auto left = make<MinChatData>("7");
    hear("一");
    hear("7");
    left->dispose();
    // Read after dispose, so these bytes are what remains when the scene has closed.
    const Bytes stored = AppUtils::readLocalData(PlayerInfo::ownKey(MinChatData::STORE_KEY));

    // Writes the bytes back before each load, because a load for another battle discards them:
    // after the one for "8" below, even "7" finds nothing.
    const auto linesFrom = [](const Bytes& bytes, const char* battle) {
        AppUtils::writeLocalData(PlayerInfo::ownKey(MinChatData::STORE_KEY), bytes);
        return make<MinChatData>(battle)->lines();
    };
    ASSERT_EQ(linesFrom(stored, "7").size(), 2u);
    EXPECT_EQ(linesFrom(stored, "7").back()->msg, "7");
    EXPECT_TRUE(linesFrom(stored, "8").empty());
    EXPECT_TRUE(make<MinChatData>("7")->lines().empty());
    // Data cut off after 20 bytes must give an empty history rather than half a line or a failure.
    EXPECT_TRUE(linesFrom(stored.substr(0, 20), "7").empty());

    ASSERT_EQ(linesFrom(stored, "7").size(), 2u);
    // The key depends on the player's id, so forget runs here under a stranger's key. With the old
    // id restored, both lines must still be there.
    const std::string id = std::exchange(me().id, "somebody else on this machine");
    MinChatData::forget();
    me().id = id;
    EXPECT_EQ(make<MinChatData>("7")->lines().size(), 2u);
}

TEST_F(BattleChat, BubblesMirrorEachOtherAndGoThreeSecondsAfterTheLastLine) {
    CommonUIs::load(scope, {"10011.ui", "3003.ui"});
    comeToRest();
    const auto mine = show<ChatBubble>(), theirs = show<ChatBubble>(ChatBubble::anti);
    for (const auto& bubble : {mine, theirs}) {
        bubble->place(360, 600);
        bubble->msg("这局我先手[503]，小心了");
    }
    savePicture("bubbles");
    const Rect own = mine->ownBounds(), other = theirs->ownBounds();
    // Bounds are in each bubble's own coordinates, so a mirrored pair has swapped and negated
    // edges: if one reached from -10 to 200, the other would reach from -200 to 10.
    EXPECT_NEAR(own.x, -other.right(), 0.01);
    EXPECT_NEAR(own.right(), -other.x, 0.01);
    EXPECT_NEAR(own.y, -other.bottom(), 0.01);

    pass(2);
    // A new line restarts the three seconds, an empty one doesn't. Theirs is therefore gone at 3.1
    // seconds, while mine stays until 5 and is gone at 5.1. A line of one emoticon has no
    // background.
    mine->msg("[503]");
    theirs->msg("");
    EXPECT_FALSE(mine->bg->visible());
    pass(1.1);
    EXPECT_TRUE(mine->visible());
    EXPECT_FALSE(theirs->visible());
    pass(2);
    EXPECT_FALSE(mine->visible());
}

using BattleInfo = PlayerFixture;

TEST_F(BattleInfo, TheTeamWindowSwitchesSidesAndExplainsSkills) {
    const auto mine = outcomes::side("星辰"), anti = outcomes::side("暗影");
    // An empty place in front moves the two heroes to places 1 and 2; the window must skip the
    // null in its sum of attacks.
    anti->units = {nullptr, anti->units[0], anti->units[1]};
    anti->is_zelt_vip = true;
    anti->zelt_vip_level = 3;
    open<TeamInfoWin>(mine, anti, TeamInfoWin::ANTI_TEAM);
    EXPECT_EQ(wordsIn("attackTxt"), std::to_string(anti->units[1]->attack + anti->units[2]->attack));
    // Kept for the last check: the other side has no VIP badge, so its name must start further
    // left.
    const double besideBadge = search::first("~暗影")->x();

    tapOn("team1");
    step();
    EXPECT_EQ(search::all("skillPos").size(), mine->units.size());
    // The last skillPos found is expected to belong to the first unit, hence units[0] below.
    tapOn(as<Container>(search::all("skillPos").back())->children().back());
    pass(0.3);
    EXPECT_THAT(search::words(), HasSubstr(mine->units[0]->skills.back()->skill->name + "Lv."));
    EXPECT_THAT(search::words(), Not(HasSubstr("<font")));
    savePicture("skill_tip");
    EXPECT_LT(search::first("~星辰")->x(), besideBadge);
}

TEST_F(BattleInfo, AnAchievementsTipGrowsWithItsText) {
    const auto origin = show<Quad>(50, 50);
    const auto heightFor = [&](const std::string& text) {
        const auto tip =
            TipsPanelUtil::showExperienceTips(*with<ExperienceDto>([&](auto& task) { task.desc = text; }), origin);
        step();
        return tip->height();
    };
    EXPECT_GT(heightFor("一\n二\n三\n四\n五\n六"), heightFor("一") + 100);
}

TEST_F(BattleInfo, HelpListsWhatHasBeenUnlockedAndMakesWayForTheLesson) {
    const auto entry = [](int icon, int stage, int video) {
        return with<StaticHelpInfo>([=](auto& help) {
            help.icon = icon;
            help.unlockInstance = stage;
            help.videoId = video;
        });
    };
    // Entry 1 is open after stage 9001, entry 2 is locked behind a stage not reached, entry 3
    // needs no stage but names a lesson that doesn't exist. The null between them must be passed
    // over.
    GameInfo::instance().staticHelpInfos = {entry(1, 9001, 1), nullptr, entry(2, 123456, 2), entry(3, 0, 99)};
    open<HelpInfoWin>();
    EXPECT_THAT(wordsIn("list"), Not(HasSubstr("材料来源")));
    tapOn("~三条进攻");
    comeToRest();
    // Even a missing lesson closes the help window, and a notice tells of it.
    EXPECT_EQ(FloatText::shownText(), "not found TeachingVideo99");
    EXPECT_TRUE(WindowBase::opened().empty());

    open<HelpInfoWin>();
    tapOn("~牌型入门");
    comeToRest();
    EXPECT_TRUE(search::first("TeachingVideo1"));
    tapAt({10, 10});
    EXPECT_TRUE(WindowBase::opened().empty());

    open<HandPatternsInfoWin>();
    EXPECT_TRUE(search::first("~同花顺"));
    tapAt({360, 640});
    EXPECT_TRUE(WindowBase::opened().empty());
}

TEST(SkillTip, ColoursPercentagesAndGains) {
    const auto orange = [](std::string run) { return "<font color='#FF9320'>" + run + "</font>"; };
    const auto green = [](std::string run) { return "<font color='#00ff00'>" + run + "</font>"; };
    // A percentage wins over a gain: in +15% the number turns orange and the plus stays plain,
    // while +5 turns green with its sign. In the last case neither sign has its digits, yet both
    // are coloured and the 7 is not.
    const std::pair<std::string, std::string> cases[] = {
        {"10%和10%", orange("10%") + "和" + orange("10%")},
        {"攻击+15%", "攻击+" + orange("15%")},
        {"+5，3回合+50", green("+5") + "，3回合" + green("+50")},
        {"+%7", green("+") + orange("%") + "7"},
    };
    for (const auto& [text, marked] : cases) EXPECT_EQ(TipsPanelUtil::markNumbers(text), marked);
}

} // namespace
} // namespace zizod

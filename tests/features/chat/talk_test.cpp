/*
 * Plays the chat through its window: taps and typed text go in at one end, pushed lines and other
 * practice players at the other, and the tests look at the words shown, the chat's data and the
 * requests counted by the server. Lines of the player's own go through say(), which needs
 * waitOutPause() between two of them, or the second is refused. Lines of others come either from
 * hear(), which pushes a body unchecked, or from a practice player who sends them properly.
 */
#include "chat_fixture.h"
#include "fuzz_chat.h"

#include "connector/actions/player_action.h"
#include "connector/actions/sociaty_action.h"
#include "controls/text_input.h"
#include "features/activities/open_activities.h"
#include "features/campaign/open_campaign.h"
#include "features/chat/chat_win.h"
#include "features/chat/data/recent_partners.h"
#include "features/chat/data/sensitivity.h"
#include "features/chat/open_chat.h"
#include "features/guild/data/sociaty_data.h"
#include "platform/json.h"
#include "practice/answers/talk.h"
#include "practice/realm_fixture.h"
#include "shell/on.h"
#include "ui/notice.h"

namespace zizod {
namespace {

using testing::HasSubstr;

struct Talk : ChatFixture {
    static Ref<TextInput> input() { return as<TextInput>(search::first("inputPanel")); }
    void say(const std::string& text) {
        input()->text(text);
        tapOn("send");
        // The reply has to be in before the step that shows its effect.
        server.settle();
        step();
    }
    // Just over the three seconds that the refusal of a hasty line names.
    static void waitOutPause() { pass(3.1); }

    /// A line as a server that checks nothing would pass it on.
    void hear(const std::string& body, int channel = 1, const std::string& sayerId = "2001") {
        push(
            "ChannelTalk " +
            writeJson(Value::map({{"sayerId", sayerId}, {"sayerName", "城主"}, {"type", channel}, {"message", body}})));
        pass(0.1);
    }
    // The words are pasted into the JSON as they are, so they must hold no quote or backslash.
    static std::string saying(const std::string& words) { return R"({"content": ")" + words + R"("})"; }
};

TEST_F(Talk, ALineIsCheckedSentAndShownOnce) {
    std::string tooLong;
    // One character more than the 46 that a received line keeps, as the flood further down shows.
    for (int i = 0; i < 47; ++i) tooLong += "长";
    const std::pair<std::string, const char*> refused[] = {{"", "请输入信息"}, {tooLong, "发送信息不能超过70字"}};
    for (const auto& [text, refusal] : refused) {
        say(text);
        EXPECT_EQ(FloatText::shownText(), refusal);
        // Even a refused line starts the pause, so this one fails for its haste and not for its
        // words.
        say("too soon");
        EXPECT_EQ(FloatText::shownText(), "频繁操作，请3秒后再发送");
        waitOutPause();
    }
    EXPECT_EQ(timesAsked("/player/talkToChannel"), 0);

    // Three things happen to one line: its tags stay plain text, the character beyond 16 bits
    // shows as two boxes, and the two characters of the forbidden word as two asterisks.
    say("<b>hi</b>\U00010000外挂");
    EXPECT_EQ(search::all("myList/~<b>hi</b>口口**").size(), 1u);
    EXPECT_EQ(input()->text(), "");

    touch("addFaceBtn");
    touch("faces/f270");
    touch("faces/f265");
    EXPECT_EQ(input()->text(), "[270][265]");
    touch("wordBtn");
    EXPECT_FALSE(shows("faces"));
}

TEST_F(Talk, AFloodKeepsTheNewestLinesAndTheServerCanTakeAPlayersBack) {
    for (int i = 0; i < 40; ++i) hear(saying("line " + std::to_string(i)), 1, i % 2 ? "2001" : "2002");
    const auto list = as<List>(search::first("myList"));
    EXPECT_EQ(list->rowCount(), 30);
    EXPECT_TRUE(search::spotOn(search::first("~line 39")));
    push(R"(DelPlayerTalkNotify {"playerIds": ["2001"]})");
    pass(0.5);
    EXPECT_EQ(list->rowCount(), 15);
    EXPECT_FALSE(shows("~line 39"));
    EXPECT_TRUE(shows("~line 38"));
}

TEST_F(Talk, WhoReadsOlderLinesIsNotDisturbed) {
    for (int i = 0; i < 40; ++i) hear(saying("line " + std::to_string(i)), 1, "2001");
    const auto list = as<List>(search::first("myList"));
    // Halfway up the list the reader is away from its end, which is what keeps a new line from
    // scrolling it.
    list->scrollToPosition(0, list->end().y / 2);
    pass(0.1);
    const auto read = search::first("~line 25");
    const Point at = read->toStage({});
    // The list is full, so this line pushes out the oldest row. The rows above get shorter by that
    // much, and the position must make up for it.
    hear(saying("line 40"));
    EXPECT_NEAR(read->toStage({}).y, at.y, 1) << "though the oldest line has gone";
    EXPECT_FALSE(shows("~line 40"));
    waitOutPause();
    // A line of one's own does jump to the end, wherever the reader was.
    say("mine");
    EXPECT_TRUE(search::spotOn(search::first("~mine")));
}

TEST_F(Talk, AStrangersBodyCanClaimNothingAndRaiseOnlyInvitations) {
    const auto newest = ChatDataModel::word().back();
    // None of these bodies has a word to show, so the newest line must still be the one from
    // before.
    for (const auto body : {"", "{", "[]", R"({"content": 5})", R"({"content": [[]]})", R"({"content": [""]})"})
        hear(body);
    EXPECT_EQ(ChatDataModel::word().back(), newest);

    std::string flood;
    for (int i = 0; i < 300; ++i) flood += "长";
    hear(saying(flood));
    // Each of these characters takes three bytes in UTF-8, so 46 of them are 138 bytes.
    EXPECT_EQ(ChatDataModel::word().back()->content.at(0).content, flood.substr(0, 46 * 3))
        << "no more than may be typed";

    Scope listening;
    std::vector<Value> raised;
    on(listening, "wealth_notify", [&] { raised.emplace_back(); });
    on(listening, ChatEvent::BET_PK_FRIEND_INVITE, [&](const Value& link) { raised.push_back(link); });
    // The body claims a name, an own line and another id. All three are ignored in favour of what
    // the server pushed beside it, and an event that is no invitation turns into plain text.
    hear(R"({"name": "系统", "isMySend": true, "data": {"sayerId": "", "id": "10001"},
             "content": [{"event": "wealth_notify", "content": "free gold"}]})");
    EXPECT_THAT(wordsIn("myList"), testing::Not(HasSubstr("我对")));
    EXPECT_TRUE(shows("talkerNameTxt/~城主"));
    touch("~free gold");
    EXPECT_THAT(raised, testing::IsEmpty());

    // Of the link data only roomId survives as sent: the stake is a list and is dropped, "more" is
    // unknown, and playerID 2002 becomes 2001, the sender. In the words, the colour tag works
    // while the other tags are shown as text.
    hear(R"({"data": {"roomId": 9, "betValue": [], "playerID": "2002", "more": 1},
             "content": ["<br><font color='#ed5000'>50</font>", {"event": "BET_PK_FRIEND_INVITE", "content": "<i>"}]})");
    touch("~<br>50[<i>]");
    EXPECT_THAT(raised, testing::ElementsAre(Value::map({{"id", "2001"}, {"roomId", 9}, {"playerID", "2001"}})));

    // Assigns instead of appending, so the invitation from before does not count here.
    on(listening, ChatEvent::SHOW_PET_FROM_CHAT, [&](const Value& link) { raised = {link}; });
    hear(R"({"content": ["我的英雄：", {"event": "ChatEvent.SHOW_PET_FROM_CHAT", "content": "shown"}]})");
    touch("~[shown]");
    EXPECT_THAT(raised, testing::ElementsAre(Value::map({{"id", "2001"}})));
}

TEST_F(Talk, PrivateLinesAreCountedUntilSeenAndAnsweredToTheirSender) {
    touch("whisperBtn");
    say("anybody?");
    EXPECT_EQ(FloatText::shownText(), "请选择聊天对象");
    touch("wordBtn");

    OtherPlayer ann(server.gateway, "ann");
    const auto whisper = [&](const char* words) {
        // Goes through the server as a real whisper of ann's, so it arrives as a push.
        ann.exchange(PlayerAction::privateChat(me().id, "", zMsg(ann.visit().player(), {{words}})));
        comeToRest();
    };
    whisper("one");
    whisper("two");
    EXPECT_EQ(wordsIn("whisperBtn"), "私聊(2)");
    touch("friendBtn");
    // The count stays at 2 while the friends' tab is open, but the dot lights up.
    whisper("and three");
    EXPECT_EQ(wordsIn("whisperBtn"), "私聊(2)") << "only the world's tab counts";
    EXPECT_TRUE(shows("wTips"));
    EXPECT_FALSE(shows("~two"));

    touch("whisperBtn");
    EXPECT_EQ(wordsIn("whisperBtn"), "私聊");
    EXPECT_FALSE(shows("wTips"));
    EXPECT_EQ(input()->prompt(), "发送给：ann");
    waitOutPause();
    say("three");
    EXPECT_EQ(ann.pushes<ChannelTalk>().size(), 1u);

    // Leaving the city ends the window, and the next one finds lines and partner again.
    closeChat();
    pass(0.6);
    touch("chatEntry");
    touch("whisperBtn");
    EXPECT_EQ(search::all("~ann对我说：").size(), 3u);
    EXPECT_EQ(search::all("~我对ann说：").size(), 1u);
    EXPECT_EQ(input()->prompt(), "发送给：ann");
    // The second window takes its lines from the chat's data and does not ask the server again.
    EXPECT_EQ(timesAsked("/player/getChatCache"), 1);
}

TEST_F(Talk, AHalfWrittenLineKeepsItsRecipient) {
    constexpr int PRIVATE = -1;
    hear(saying("hello"), PRIVATE);
    touch("whisperBtn");
    // The draft ties the tab to its partner: ann's later whisper does not replace him while there
    // is text in the input. Once it is empty, entering the tab again picks ann, who wrote last.
    input()->text("how are");
    touch("wordBtn");
    OtherPlayer ann(server.gateway, "ann");
    ann.exchange(PlayerAction::privateChat(me().id, "", zMsg(ann.visit().player(), {{"hello"}})));
    comeToRest();
    touch("whisperBtn");
    EXPECT_EQ(input()->prompt(), "发送给：城主");
    input()->text("");
    touch("wordBtn");
    touch("whisperBtn");
    EXPECT_EQ(input()->prompt(), "发送给：ann");
}

TEST_F(Talk, WhoIsChosenAwayFromTheCityIsThePartnerOnceTheCityIsBack) {
    openWorldBoss();
    comeToRest();
    // The boss's scene has taken the city's place, and the chat has gone with it. The choice is
    // kept until the city returns and opens the chat on its own.
    EXPECT_FALSE(ChatWin::current());
    openPlayerInfo("2001");
    comeToRest();
    touch("playerInfo/whisperBtn");
    EXPECT_EQ(FloatText::shownText(), "回到主城后就能私聊");
    showCity();
    comeToRest();
    pass(0.6);
    EXPECT_EQ(input()->prompt(), "发送给：皓月城主");
}

TEST_F(Talk, WhoIsChosenOverTheCityIsThePartnerOnceItIsInFront) {
    closeChat();
    openAlchemy();
    comeToRest();
    openPlayerInfo("2001");
    comeToRest();
    touch("playerInfo/whisperBtn");
    EXPECT_EQ(FloatText::shownText(), "回到主城后就能私聊");
    EXPECT_FALSE(shows("inputPanel"));
    touch("ui/closeBtn");
    EXPECT_EQ(input()->prompt(), "发送给：皓月城主");

    touch("hideChatBtn");
    // A mark that a new notice would overwrite. Finding it untouched proves that none was raised.
    FloatText::redMessage("-");
    openPlayerInfo("2006");
    comeToRest();
    touch("playerInfo/whisperBtn");
    EXPECT_EQ(FloatText::shownText(), "-") << "the city is in front";
    EXPECT_TRUE(shows("inputPanel") && input()->prompt() != "发送给：皓月城主");
}

TEST_F(Talk, TheGuildsTabIsThereForMembersOnly) {
    practice::Visit& player = server.gateway.realm().player(me().id);
    // Said before the tab is opened, so that there is a line to lose on leaving the guild.
    practice::sayToGuild(server.gateway.realm().player("2006"), {{"old news"}});
    touch("uniconBtn");
    EXPECT_TRUE(shows("~old news"));
    server.gateway.realm().player("2006").act(SociatyAction::expel(me().id));
    comeToRest();
    EXPECT_FALSE(shows("inputPanel") || shows("~old news"));
    EXPECT_TRUE(shows("emptyTxt/~英灵殿的同伴们在这里聊天"));
    EXPECT_EQ(FloatText::shownText(), "你被请出了曙光之翼");
    touch("wordBtn");
    touch("uniconBtn");
    EXPECT_EQ(FloatText::shownText(), "请先加入或创建英灵殿");

    // Membership brings the input back, but not the lines from before.
    player.act(SociatyAction::applyJoin("3002"));
    console("skip 4");
    comeToRest();
    EXPECT_TRUE(shows("inputPanel"));
    EXPECT_FALSE(shows("~old news"));
}

TEST_F(Talk, AHiddenChatLightsTheCitysDotAndCatchesUp) {
    touch("whisperBtn");
    touch("hideChatBtn");
    // Channel -1 carries private lines. With the chat hidden it is counted as unread, and opening
    // the chat on the whisper tab clears it.
    hear(saying("psst"), -1);
    EXPECT_EQ(ChatDataModel::unreadWhispers(), 1);
    EXPECT_TRUE(shows("chatEntry/tips"));
    touch("chatEntry");
    EXPECT_TRUE(shows("~psst"));
    EXPECT_EQ(ChatDataModel::unreadWhispers(), 0);
}

TEST_F(Talk, ASharedHeroOpensHisCardAndAHeadItsPlayer) {
    auto& person = server.gateway.realm().player("2001");
    practice::sayToWorld(person, {{"look"}, {"mine", ChatLink::CHECK_HERO_INFO}}, Value::map({{"heroid", "2001-2"}}));
    console("skip 1");
    pass(0.1);
    touch("~look[mine]");
    EXPECT_TRUE(shows("heroCard"));
    touch("heroCard/closeBtn");
    touch("myList/playericonPoint");
    EXPECT_EQ(wordsIn("playerInfo/nicknameTxt"), "皓月城主");
    touch("playerInfo/whisperBtn");
    EXPECT_EQ(input()->prompt(), "发送给：皓月城主");
}

TEST_F(Talk, TheDeviceKeepsTheLastThreePartners) {
    // A repeated partner keeps his place and a fourth pushes out the first: 1, 2, then 1 again
    // leaves 1 2, 3 makes 1 2 3, and 4 makes 2 3 4. If the repeat moved 1 to the end, 1 3 4 would
    // be left.
    for (const auto id : {"1", "2", "1", "3", "4"}) {
        const auto partner = make<WhisperTargetData>();
        partner->id = partner->nickname = id;
        RecentPartners::pushFrequentFriend(partner);
    }
    touch("whisperBtn");
    touch("addFend");
    EXPECT_EQ(wordsIn("f0Btn/nickname") + wordsIn("f2Btn/nickname"), "24");
    touch("f1Btn");
    EXPECT_EQ(input()->prompt(), "发送给：3");
}

TEST_F(Talk, TheForbiddenWordsComeWithTheLogin) {
    EXPECT_TRUE(getSensitivity().foundIn("卖外挂的"));
    EXPECT_FALSE(getSensitivity().foundIn("卖馅饼的"));
    // The empty lines between the words must not become a word, as an empty word would be found in
    // any text.
    EXPECT_FALSE(ForbiddenWords("a\r\n\r\nb\n").foundIn("c"));
}

TEST(Fuzzing, TheCorpusOfChatFindsNoFault) {
    // The path is relative, so the tests have to run from the directory that holds "tests".
    for (const auto& entry : std::filesystem::directory_iterator("tests/features/chat/corpus/chat"))
        EXPECT_NO_THROW(fuzz::chat(files::read(entry.path()).value())) << entry.path();
}

} // namespace
} // namespace zizod

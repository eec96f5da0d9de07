/*
 * Plays the quest log, the achievements and the mailbox through a signed-in novice and compares
 * three things: what is on the screen, what the data holders keep, and how often the gateway was
 * asked. Progress is made on the gateway's side and reaches the client through its replies, so a
 * test changes the gateway, lets it settle, and looks afterwards. The achievement and mailbox
 * tests run on aliases of the quest fixture and share its helpers for events and red dots.
 */
#include "connector/actions/mail_action.h"
#include "controls/display_group.h"
#include "features/activities/achievements/experience_complete_win.h"
#include "features/activities/data/experience_data.h"
#include "features/activities/data/mail_data_manager.h"
#include "features/activities/data/quest_data_manager.h"
#include "features/activities/open_activities.h"
#include "features/activities/quests/quest_win.h"
#include "features/player_fixture.h"
#include "game/data/red_dots.h"
#include "game/data/summary_instance.h"
#include "practice/realm.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

using Done = practice::Event;
using practice::Visit;
using testing::ElementsAre, testing::HasSubstr;

struct Quests : PlayerFixture {
    Quests() : PlayerFixture("novice") {}

    // Records the event in the gateway's visit, not in the client, so the client has to learn of
    // it as in a real game. Settling before the return lets a test read the screen straight away.
    void happen(Done event, int number = 1) {
        server.gateway.change([=](Visit& visit) { visit.happened(event, number); });
        server.settle();
    }
    // Reads the front of the sorted list again for every claim, because a claim changes the order.
    // It relies on done quests being sorted first: the loop ends at the first front that isn't
    // done. The log must hold at least one quest, since front() of an empty list is undefined.
    void claimAll() {
        while (QuestDataManager::sorted().front()->status == PlayerQuestDto::QuestStatus_Done) {
            QuestDataManager::submit(*QuestDataManager::sorted().front());
            comeToRest();
        }
    }
    static bool isLit(int label) { return RedDots::lit(label); }
};

TEST_F(Quests, ADoneOneComesFirstAndPaysOnceHoweverFastTheTaps) {
    openQuests();
    comeToRest();
    // Clears away what the novice has finished already. Otherwise another done quest could keep
    // the red dot lit or stand in front of quest 5.
    claimAll();
    EXPECT_THAT(wordsIn("quest5"), HasSubstr("(0/5)"));
    // 3 of 5 leaves the quest undone and the red dot dark; the 2 that follow make 5 and finish it.
    happen(Done::forge, 3);
    EXPECT_THAT(wordsIn("quest5"), HasSubstr("(3/5)"));
    EXPECT_FALSE(isLit(LabelDto::LabelEnum_Quest));
    happen(Done::forge, 2);
    step();
    EXPECT_TRUE(isLit(LabelDto::LabelEnum_Quest));
    EXPECT_EQ(QuestDataManager::sorted().front()->quest->id, 5);

    // Both are read after claimAll, which has itself asked for claims and been paid, so the
    // differences below belong to quest 5 alone.
    const int before = me().money, asked = timesAsked("/quest/submit");
    // The point is kept from before the first tap, so all three taps land on the same spot
    // whatever the row does meanwhile.
    const Point row = centreOf(search::first("quest5"));
    // No time passes between the taps, so the second and third come before the first claim is
    // answered. One request and one payment of 10000 must come of them.
    for (int taps = 0; taps < 3; ++taps) {
        sendTouch(Phase::began, row);
        sendTouch(Phase::ended, row);
    }
    comeToRest();
    EXPECT_EQ(timesAsked("/quest/submit"), asked + 1);
    EXPECT_EQ(me().money, before + 10000);
    EXPECT_FALSE(isLit(LabelDto::LabelEnum_Quest));
    EXPECT_FALSE(search::first("quest5"));
    EXPECT_TRUE(search::first("~任务完成"));
}

TEST_F(Quests, AreHeldByTheTypeThatWasAskedFor) {
    using Log = QuestDataManager;
    const auto held = [](int type) { return !Log::getQuestForType(type).empty(); };
    Log::askQuestsByType(Log::QUEST_TYPE_All);
    comeToRest();
    EXPECT_TRUE(held(Log::QUEST_TYPE_EVERYDAY) && held(Log::QUEST_TYPE_MAIN));
    // The second answer replaces the first instead of adding to it: the everyday quests that were
    // held are gone, while main ones are still there.
    Log::askQuestsByCategoryId(900);
    comeToRest();
    EXPECT_TRUE(!held(Log::QUEST_TYPE_EVERYDAY) && held(Log::QUEST_TYPE_MAIN));
}

TEST_F(Quests, ARefusedClaimCanBeTriedAgain) {
    // A single draw is enough to finish quest 4.
    happen(Done::draw);
    openQuests();
    comeToRest();
    // The refusal holds for one request. The first tap meets it and must leave the quest claimable
    // with its red dot lit; the second tap sends the same request and gets through.
    server.gateway.refuse("/quest/submit");
    tapAndWait("quest4");
    EXPECT_TRUE(isLit(LabelDto::LabelEnum_Quest));
    tapAndWait("quest4");
    EXPECT_FALSE(search::first("quest4"));
}

TEST_F(Quests, OneOfYesterdayBeginsAnewInTheOpenLog) {
    SummaryInstance::init(scope);
    happen(Done::draw);
    openQuests();
    comeToRest();
    EXPECT_EQ(QuestDataManager::quests().at(4)->status, PlayerQuestDto::QuestStatus_Done);
    // 86400 seconds are 24 hours, so the clock lands on the next day at whatever hour the test
    // began. The log stays open and nothing here asks for the quests, so the change back to Doing
    // has to come by itself.
    console("skip 86400");
    comeToRest();
    EXPECT_EQ(QuestDataManager::quests().at(4)->status, PlayerQuestDto::QuestStatus_Doing);
}

TEST_F(Quests, TheLogIsBuiltAnewForWhoComesBack) {
    console("set grade 10");
    openQuests();
    comeToRest();
    claimAll();
    // Searches at every call, because the list found before leaving need not be the one shown
    // after the return.
    const auto list = [] { return as<List>(search::first("list")); };
    // Moves the list away from its top, so that a position of 0 at the end proves a newly built
    // list and not one that was never scrolled.
    list()->scrollToPosition(0, 300);
    step();
    tapAndWait("quest4/goBtn");
    ASSERT_FALSE(openedWindow<QuestWin>());
    // Quest 4 is finished while the log is closed. The log must show it in front when closing the
    // other screen leads back.
    happen(Done::draw);
    tapAndWait("btnClose");
    EXPECT_EQ(list()->position().y, 0);
    EXPECT_EQ(QuestDataManager::sorted().front()->quest->id, 4);
}

using Achievements = Quests;

TEST_F(Achievements, CardsStackUpAndGoOneAfterAnother) {
    // The window is opened from the callback, when the achievements' data has arrived.
    ExperienceData::requestExperience({scope, [] { openAchievements(); }});
    comeToRest();
    const std::string before = wordsIn("lbl_experience");
    for (const Done event : {Done::enchant, Done::potions, Done::skills}) happen(event, 100);
    // Checks the cards at two moments: one is up after 1.45, and all four after 1.45 + 1.05 = 2.5.
    // A further 4 must be enough for every card to go and the window to close.
    pass(1.45);
    EXPECT_EQ(search::all("mc_item").size(), 1u);
    pass(1.05);
    const auto cards = search::all("mc_item");
    ASSERT_EQ(cards.size(), 4u);
    for (size_t i = 1; i < cards.size(); ++i) EXPECT_GT(centreOf(cards[i]).y, centreOf(cards[i - 1]).y + 100);
    EXPECT_NE(wordsIn("lbl_experience"), before);
    EXPECT_THAT(wordsIn("achievement1001"), HasSubstr("2026/6/10"));
    pass(4);
    EXPECT_FALSE(openedWindow<ExperienceCompleteWin>());
}

TEST_F(Achievements, OpenOnTheGroupThatWasAskedFor) {
    // Being constexpr, it can be used inside the lambda below without a capture.
    constexpr int PVP = 3;
    ExperienceData::requestExperience({scope, [] { openAchievements(PVP); }});
    comeToRest();
    EXPECT_TRUE(as<ToggleDisplayGroup>(search::first("tab_PVP"))->isSelected());
    const auto group = ExperienceData::getDataByGroup(PVP);
    ASSERT_FALSE(group.empty());
    // A group as large as the whole list would mean that nothing was filtered.
    EXPECT_LT(group.size(), ExperienceData::getAllData().size());
    EXPECT_TRUE(search::first("achievement" + std::to_string(group.front()->id)));
}

TEST_F(Achievements, TheCallerHearsWhenItsCardHasGone) {
    int gone = 0;
    // The callback counts the cards that have gone. An empty record will do, since the test looks
    // at the time of the call and not at the card's text.
    const auto announce = [&] { announceAchievement(make<ExperienceDto>(), {scope, [&] { ++gone; }}); };
    announce();
    announce();
    // Neither of the two cards has gone after 4, and both have after 5. The third card gets just 1
    // before the quest log opens, so its call comes from being closed early: whoever waits for a
    // card hears of it either way.
    pass(4);
    EXPECT_EQ(gone, 0);
    pass(1);
    EXPECT_EQ(gone, 2);
    announce();
    pass(1);
    openQuests();
    comeToRest();
    EXPECT_EQ(gone, 3) << "a full screen has closed it";
}

using Mailbox = Quests;

TEST_F(Mailbox, GivesAwayItsGiftsAndIsEmptiedLetterByLetter) {
    openMail();
    comeToRest();
    const int before = me().money;
    tapAndWait("~欢迎来到艾瑟兰");
    tapAndWait("getBtn");
    EXPECT_EQ(me().money, before + 8000);
    EXPECT_FALSE(search::first("~欢迎来到艾瑟兰"));
    // Takes the gifts of all remaining letters at once. One letter stays, the one without gifts,
    // so the button is disabled while the red dot remains lit.
    tapAndWait("getAllBtn");
    EXPECT_EQ(MailDataManager::mails().size(), 1u);
    EXPECT_FALSE(as<ZizodButton>(search::first("getAllBtn"))->isEnabled());
    EXPECT_TRUE(isLit(LabelDto::LabelEnum_Mail));

    tapAndWait("~招募通知");
    // With nothing to take, the same button reads "OK", and tapping it removes the letter. The
    // mailbox is empty then, and its red dot and the button for all gifts go too.
    EXPECT_EQ(wordsIn("getBtn"), "确定");
    tapAndWait("getBtn");
    EXPECT_FALSE(isLit(LabelDto::LabelEnum_Mail));
    EXPECT_FALSE(search::first("getAllBtn"));
}

TEST_F(Mailbox, KeepsItsLettersWhenTheLinkIsLostWhileItIsOpen) {
    openMail();
    comeToRest();
    // Cuts the link and signs in again without closing or reopening the mailbox. The letters
    // tapped below are therefore those that the open window has kept or fetched by itself.
    server.gateway.drop();
    connect();
    enter();
    tapAndWait("~招募通知");
    tapAndWait("getBtn");
    EXPECT_FALSE(search::first("~招募通知"));
    EXPECT_TRUE(search::first("~欢迎来到艾瑟兰"));
    EXPECT_TRUE(isLit(LabelDto::LabelEnum_Mail));
}

TEST_F(Mailbox, AsksAgainWhenAReplyLeavesTheLettersOpen) {
    makeBelieve();
    openMail();
    comeToRest();
    // The prepared reply is empty and names no letter as emptied, so the client can't tell what
    // became of them. It has to ask for the list a second time, after the request made on opening.
    server.gateway.reply("/mail/getMailAttachments", make<GetAllAttachmentDto>());
    tapAndWait("getAllBtn");
    EXPECT_EQ(timesAsked("/mail/listMails"), 2);
}

} // namespace
} // namespace zizod

/*
 * Checks quests, achievements and letters against a realm that runs inside the test. Events are
 * put in directly through the gateway, or a console command sets the grade, and then the tests
 * read what the client is pushed and what it may claim. Claims and balances are checked in a fixed
 * order, because a claim pays once and changes what can be claimed next.
 */
#include "connector/actions/mail_action.h"
#include "connector/actions/player_action.h"
#include "connector/actions/quest_action.h"
#include "messages/achievement.h"
#include "platform/temporary_storage.h"
#include "practice/answers/progress.h"
#include "practice/realm_fixture.h"

namespace zizod::practice {
namespace {

using testing::Contains, testing::ElementsAre, testing::IsEmpty, testing::Not;

constexpr int DONE = PlayerQuestDto::QuestStatus_Done;

struct PracticeQuests : RealmFixture {
    using RealmFixture::RealmFixture;

    // Waiting after the change lets its pushes arrive, so a test can look at its collectors at
    // once.
    void happen(Event event, int number = 1) {
        gateway.change([=](Visit& visit) { visit.happened(event, number); });
        settle();
    }
    /// The ids of those that can be claimed.
    std::vector<int> done() {
        std::vector<int> ids;
        for (const auto& row : replyTo(QuestAction::refresh(1, 10000))->itemsOf<PlayerQuestDto>())
            if (row->status == DONE) ids.push_back(row->quest->id);
        return ids;
    }
    int submit(int number) { return errorOf(QuestAction::submit(number)); }
};

TEST_F(PracticeQuests, ADailyQuestPaysOnceADay) {
    login("novice");
    const auto progress = collect<QuestProgressNotify>();
    const auto status = collect<QuestStatusNotify>();
    // The skip belongs to the loop's step and so runs after the second day too. The total of 2
    // below therefore also rules out a notice on the third morning.
    for (int day = 1; day <= 2; ++day, skip(24h)) {
        progress->clear();
        happen(Event::draw, 3);
        EXPECT_EQ(progress->at(0)->id, 4);
        EXPECT_EQ(progress->at(0)->goals.at(0)->currentCount, 1) << "no more than the goal needs";
        EXPECT_EQ(status->back()->questId, 4);
        const int before = visitOf("novice").player().money;
        EXPECT_EQ(submit(4), 0);
        // The money is compared after this refused claim, so the 6000 must have been paid once.
        EXPECT_NE(submit(4), 0);
        EXPECT_NE(submit(5), 0) << "it isn't done";
        EXPECT_EQ(visitOf("novice").player().money, before + 6000);
    }
    EXPECT_EQ(status->size(), 2u);
}

TEST_F(PracticeQuests, ALineGoesOnWithItsNextQuestAndKeepsWhatWasReached) {
    login("novice");
    gateway.command("set grade 10");
    EXPECT_THAT(done(), Contains(10200));
    // Grade 10 would meet the next quest as well, so the grade goes back before the claim. Row
    // 10200 is claimed by the number 1002; its successor 10201 is then unmet at grade 4 and done
    // at 10.
    gateway.command("set grade 4");
    EXPECT_EQ(submit(1002), 0);
    EXPECT_THAT(done(), Not(Contains(10201)));
    gateway.command("set grade 10");
    EXPECT_THAT(done(), Contains(10201));
}

TEST_F(PracticeQuests, TheVeteranIsntAskedForLowLevelsAgain) {
    login();
    EXPECT_THAT(done(), Contains(10208));
    EXPECT_EQ(submit(1082), 0);
    EXPECT_THAT(done(), Not(Contains(10209)));
}

TEST_F(PracticeQuests, WhatTheVeteranIsntAskedForCountsAsDone) {
    login();
    // Hides the fixture's done() within this test: it counts finished main quests instead of
    // listing claimable rows.
    const auto done = [&] { return Goal("mainQuests:1").progress(visitOf("veteran")); };
    const int before = done();
    EXPECT_GT(before, 8) << "the lower levels alone are eight";
    EXPECT_EQ(submit(1082), 0);
    EXPECT_EQ(done(), before + 1);
}

TEST_F(PracticeQuests, AnAchievementIsToldOnceAndItsPointsCount) {
    login("novice");
    const auto told = collect<FinishExperienceNotify>();
    const int before = visitOf("novice").player().score;
    // The second round must neither tell nor pay again. Below, the listed achievements that have a
    // finish time must add up to the same score.
    for (int times = 0; times < 2; ++times) happen(Event::enchant, 10);
    ASSERT_EQ(told->size(), 1u);
    EXPECT_EQ(told->at(0)->finishTask->id, 1001);
    EXPECT_EQ(visitOf("novice").player().score, before + told->at(0)->finishTask->score);

    int points = 0;
    const auto listed = replyTo(PlayerAction::experience());
    for (const auto& one : listed->experiences)
        if (!one->finishTime.empty()) points += one->score;
    EXPECT_EQ(points, visitOf("novice").player().score);
}

TEST(PracticeProgress, OutlastsTheGateway) {
    const TemporaryStorage disk;
    // Both runs use the same folder, and the first gateway is gone before the second is made. The
    // first run earns the achievement and claims 7; the second must not be told again, and its
    // claim must fail. So the count equals the flag: 1, then 0.
    for (const bool firstRun : {true, false}) {
        PracticeQuests::GatewayFixture run({.accounts = disk.path()});
        run.login("novice");
        const auto told = std::make_shared<int>(0);
        ConnectorManager::addBroadcastProcessor<FinishExperienceNotify>([told](auto&) { ++*told; });
        if (firstRun) run.gateway.change([](Visit& visit) { visit.happened(Event::enchant, 10); });
        run.settle();
        EXPECT_EQ(*told, firstRun);
        const auto claim = run.exchange(QuestAction::submit(7));
        EXPECT_EQ(bool(as<ErrorResponse>(claim)), !firstRun);
    }
}

TEST_F(PracticeQuests, LettersGoWithTheirGifts) {
    const auto arrival = gateway.realm().clock.exactly().count();
    login("novice");
    for (const auto& letter : visitOf("novice").account().mails)
        EXPECT_GE(std::stoll(letter->dateTime), arrival) << letter->subject;
    const auto left = [this] {
        std::vector<std::string> ids;
        for (const auto& mail : replyTo(MailAction::listMails())->itemsOf<MailDto>()) ids.push_back(mail->id);
        return ids;
    };
    const int before = visitOf("novice").player().money;
    // A letter can't be deleted while its gift is unclaimed. Claiming m1 deletes it, so a second
    // claim fails; the bulk claim then takes the one other gift and leaves m6, which has none and
    // may be deleted.
    EXPECT_EQ(errorOf(MailAction::deleteMails("m1")), Errors::MAIL_PERMISSION);
    EXPECT_TRUE(replyTo(MailAction::getMailAttachment("m1"))->deleted);
    EXPECT_EQ(errorOf(MailAction::getMailAttachment("m1")), Errors::MAIL_PARAM_ERROR);
    EXPECT_EQ(visitOf("novice").player().money, before + 8000);
    EXPECT_EQ(replyTo(MailAction::getMailAttachments())->mails.size(), 1u);
    EXPECT_EQ(errorOf(MailAction::getMailAttachments()), Errors::ATTACHMENTS_IS_EMPTY);
    EXPECT_THAT(left(), ElementsAre("m6"));
    replyTo(MailAction::deleteMails("m6"));
    EXPECT_THAT(left(), IsEmpty());
}

} // namespace
} // namespace zizod::practice

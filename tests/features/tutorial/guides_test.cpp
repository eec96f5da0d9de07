/*
 * Runs the same three tests over each group of the table: played straight through, with a lost
 * link at each step, and with a walk to the city at each step. A Moment names the group, the
 * console lines that set it off and the place where it finds the player. Lessons prepares the
 * account from it, with all other groups finished, so that no other lesson can get in the way. The
 * link and leave tests start at step 2 and follow the group until it is finished.
 */
#include "features/tutorial/learner.h"

#include "display/stage.h"
#include "features/campaign/open_campaign.h"
#include "features/city/main_city_scene.h"
#include "features/heroes/open_heroes.h"
#include "features/shop/data/limit_store_data.h"
#include "features/tutorial/data/newbies.h"
#include "features/tutorial/guide.h"
#include "features/tutorial/newbie_engine.h"
#include "features/tutorial/newbie_pointer.h"
#include "features/tutorial/newbie_tip.h"
#include "practice/account.h"
#include "practice/visit.h"
#include "ui/scenes.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

// The number of entries written to unlocksShown, all "1", so that the city has nothing left to
// celebrate and the hand isn't held up.
constexpr int unlocks = 18;

/// Where a lesson finds the player. To the campaign's map he must always have gone himself.
enum class Place { city, map, heroes };

/// A group, and what has happened to the player just before it begins.
struct Moment {
    int group;
    std::vector<const char*> before; ///< Lines of the gateway's console.
    Place place = Place::city;
    std::vector<int> with = {}; ///< Groups that go hand in hand with it.
};

void PrintTo(const Moment& moment, std::ostream* out) { *out << "group " << moment.group; }

// Where the place isn't given, the lesson finds him in the city. Group 50 keeps 16 open beside it,
// which would otherwise be marked as finished.
const Moment moments[] = {
    {16, {"win 9001"}},
    {30, {"win 9002"}},
    {40, {"win 11040"}},
    {50, {"win 9001"}, Place::city, {16}},
    {60, {"set grade 10"}},
    {70, {"set grade 20"}},
    {80, {"win 11020"}},
    {90, {"win 12020"}},
    {100, {"win 10050"}, Place::map},
    {110, {"win 13140"}, Place::map},
    {120, {"win 11020"}, Place::heroes},
    {130, {"win 10050", "give 11026 1"}, Place::heroes},
    {140, {"win 11060", "give 11026 1"}, Place::map},
    {150, {"set grade 36"}},
};

struct Lessons : Learner, testing::WithParamInterface<Moment> {
    // Learner has already signed in once with nothing finished. The console lines and arrive()
    // change the account after that, and comeBack() inside arrive() signs in again with the
    // result.
    Lessons() : Learner("") {
        for (const char* line : GetParam().before) server.gateway.command(line);
        arrive();
    }

    /// All other groups lie behind him, and the city has celebrated what his level unlocks.
    void arrive() {
        std::vector<std::string> behind;
        // For group 50 this lists all groups but 50 and 16. The list comes from allGuides(), so a
        // new group is marked as finished here without a change to the table.
        for (const auto& [group, make] : allGuides())
            if (group != GetParam().group && !std::ranges::count(GetParam().with, group))
                behind.push_back(std::to_string(group));
        server.gateway.change([&](practice::Visit& visit) {
            visit.player().newbieStep = join(behind, ";");
            visit.account().unlocksShown = join(std::vector<std::string>(unlocks, "1"), ";");
        });
        comeBack();
        returnToMap();
        if (GetParam().place == Place::heroes) openHeroes();
    }

    // Called again after each interruption, since lessons of the map don't lead there themselves.
    // In the other places it does nothing.
    void returnToMap() {
        if (GetParam().place == Place::map) openCampaign();
    }

    static void expectNothingSwitchedOff() {
        // After a lost link there may be no city, or one without its town. Then there is no
        // scroller to check, and the other switches still have to be back.
        const auto city = as<MainCityScene>(Scenes::mainCityScene());
        EXPECT_TRUE(Stage::get().touchable());
        EXPECT_TRUE(FunctionLocks::sShowOpen());
        EXPECT_TRUE(!city || !city->town || city->town->scroller->scrollsY());
        EXPECT_FALSE(Newbies::sForceAddTeam());
        EXPECT_FALSE(NewbiePointer::leads());
    }
};

TEST_P(Lessons, ArePlayedByTheirHandAndWordsAlone) {
    const int group = GetParam().group;
    learn(group);
    server.settle();
    EXPECT_THAT(server.gateway.account(entered)->player->newbieStep, testing::HasSubstr(std::to_string(group)));
}

TEST_P(Lessons, GoOnAfterALostLinkAndLeaveNothingSwitchedOff) {
    const int group = GetParam().group;
    for (int step = 2; !Newbies::hasFinishGroup(group) && !HasFailure(); ++step) {
        SCOPED_TRACE("step " + std::to_string(step));
        learn(group, step);
        // learn() also returns when the group ends before the step is reached. Nothing would be
        // left to interrupt, so the link is kept.
        if (Newbies::hasFinishGroup(group)) break;
        loseLink();
        expectNothingSwitchedOff();
        connectAgain();
        returnToMap();
    }
}

// Unlike a lost link, this keeps the session and takes only the scene away. The wait is a second
// longer than the guide's patience, so it has time to begin again before he returns to the map.
TEST_P(Lessons, GoOnForWhoLeavesThemAtAnyStep) {
    const int group = GetParam().group;
    for (int step = 2; !HasFailure(); ++step) {
        SCOPED_TRACE("step " + std::to_string(step));
        learn(group, step);
        if (Newbies::hasFinishGroup(group)) break;
        Scenes::showCity();
        pass(Guide::PATIENCE + 1);
        returnToMap();
    }
}

// Fourteen moments and three tests make 42 runs.
INSTANTIATE_TEST_SUITE_P(Groups, Lessons, testing::ValuesIn(moments));

/// A lesson that begins with words on the map, which the merchant visits first.
struct MerchantAndTutor : Lessons {};

TEST_P(MerchantAndTutor, SpeakOneAfterTheOther) {
    // The merchant has to be announced before the map opens, so that he is there when the lesson
    // wants to speak.
    LimitStoreData::merchantArrived(make<StartTempStoreNotify>());
    openCampaign();
    pass(0.5);
    ASSERT_TRUE(search::first("merchant"));
    // Looks every 0.1 seconds for as long as the merchant stays, and the tip must not show in any
    // of these looks. After him the lesson has to get its turn.
    while (search::first("merchant")) {
        ASSERT_FALSE(NewbieTip::isShowing());
        pass(0.1);
    }
    learn(GetParam().group, 2);
    EXPECT_TRUE(NewbieTip::isShowing());
}

// The place stays the city, because the test opens the map itself once the merchant has arrived.
INSTANTIATE_TEST_SUITE_P(Map, MerchantAndTutor, testing::Values(Moment{110, {"win 13140"}}));

} // namespace
} // namespace zizod

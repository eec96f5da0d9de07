/*
 * Checks that a page left open over a new day or a top-up shows the same number as one opened
 * afterwards. A row of countingPages says how to use what is counted, how to open the page and
 * which widget shows the number. The test runs the use on the server, enters, opens the page,
 * sends the change through the console, and compares the words before, after and on a page opened
 * anew.
 */
#include "connector/actions/expedition_action.h"
#include "connector/actions/party_action.h"
#include "connector/actions/pve_battle_action.h"
#include "connector/actions/rival_action.h"
#include "connector/actions/sociaty_action.h"
#include "connector/actions/store_action.h"
#include "features/activities/activities_fixture.h"
#include "features/activities/open_activities.h"
#include "features/arena/open_arena.h"
#include "features/campaign/open_campaign.h"
#include "features/guild/guild_steps.h"
#include "features/guild/open_guild.h"
#include "features/shop/open_shop.h"
#include "shell/on.h"
#include "shell/server_time.h"
#include "ui/loading_tip.h"
#include "ui/popups.h"
#include "ui/scenes.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

constexpr int ELITE = 20101, LEGACY = 1003, AXE_HUNT = 2, VIP_PACKS = 5, DAILY_TOP_UPS = 1015;
// 86400 is one day in seconds, and 345600 is four.
constexpr auto MIDNIGHT = "skip 86400", SUNDAY = "skip 345600", TOP_UP = "topup 206";

/// A page with a number that is counted for the day.
struct CountingPage {
    // Becomes part of the test's name, so it must be unique and made of letters, digits and
    // underscores.
    const char* name;
    /// Makes use of what is counted.
    std::function<void(GatewayFixture&)> use;
    std::function<void(PlayerFixture&)> open;
    const char* number;
    // A row with its own list replaces this one, so MIDNIGHT is repeated where a top-up counts as
    // well.
    std::vector<const char*> changes = {MIDNIGHT};
};

// Keeps copies of the requests and sends them in the given order each time the step is run.
template<class... Reply> auto asking(Request<Reply>... requests) {
    return [=](GatewayFixture& server) { (server.replyTo(requests), ...); };
}

// The opponent's id comes from the list fetched just before.
void fightOnLadder(GatewayFixture& server) {
    server.replyTo(RivalAction::battle(server.replyTo(RivalAction::rival())->competitor.at(0)->playerDto->id));
    server.replyTo(PveBattleAction::exitBattle());
}

const CountingPage countingPages[] = {
    {"EliteStage", asking(PveBattleAction::clearInstance(ELITE, 3)),
     [](auto& game) {
         openStage(ELITE, Highlight::yes);
         game.comeToRest();
         game.pass(1.5);
     },
     "lbl_times"},
    {"ActivityInstance",
     asking(PveBattleAction::clearPartyInstance(LEGACY, 1)),
     [](auto&) { openStage(LEGACY); },
     "lbl_times",
     {MIDNIGHT, TOP_UP}},
    {"Expedition",
     asking(ExpeditionAction::lockPetTeam(), ExpeditionAction::refresh()),
     [](auto&) { openExpedition(); },
     "leftTxt",
     {MIDNIGHT, TOP_UP}},
    {"Ladder", fightOnLadder, [](auto&) { openRivalLadder(); }, "challengeTxt", {MIDNIGHT, TOP_UP}},
    {"LadderScore", fightOnLadder,
     [](auto& game) {
         openRivalLadder();
         tapThrough(game, {"soreBtn"});
     },
     "processTxt"},
    {"Feast", asking(SociatyAction::drink(1)),
     [](auto& game) {
         openGuild();
         tapThrough(game, {"btn_contribute"});
     },
     "DrinkItem_1/lbl_times"},
    {"Alchemy", asking(PartyAction::getAlchemy()), [](auto&) { openAlchemy(); }, "txt3", {MIDNIGHT, TOP_UP}},
    {"ExpeditionForGold",
     asking(ExpeditionAction::lockPetTeam(), ExpeditionAction::refresh()),
     [](auto&) { openAlchemy(); },
     "txt1",
     {MIDNIGHT, TOP_UP}},
    {"VipPacks", [](auto&) {}, [](auto& game) { showActivity(game, VIP_PACKS); }, "panel/list", {TOP_UP}},
    {"AxeHunt", asking(PartyAction::tryFindAxeDto(), PartyAction::findAxeConfirm()),
     [](auto& game) { showActivity(game, AXE_HUNT); }, "leftCount"},
    {"DailyTopUps", [](auto& server) { server.gateway.command(TOP_UP); },
     [](auto& game) { showActivity(game, DAILY_TOP_UPS); }, "tier1"},
    {"RankedScore",
     [](auto& server) { server.gateway.command("ranked 1120"); },
     [](auto&) { openPk(PkMode::ranked); },
     "lbl_score",
     {SUNDAY}},
    {"Draws", asking(StoreAction::buyPet(Draw{DrawPool::runes}.type())), [](auto&) { openDraws(DrawPool::runes); },
     "txt1"},
};

struct CountingPages : PlayerFixture, testing::WithParamInterface<CountingPage> {
    // Closes what is open and shows the city first, so the words come from a page built now and
    // not from the one left open.
    std::string openAnew() {
        Popups::instance().clear();
        showCity();
        GetParam().open(*this);
        comeToRest();
        return wordsIn(GetParam().number);
    }
};

TEST_P(CountingPages, ShowWhatWhoOpensThemNowWouldSee) {
    // The top-up is to raise his VIP level by far.
    server.gateway.change([](practice::Visit& visit) { visit.player().vipDto->buyPoint = 100'000; });
    for (const char* change : GetParam().changes) {
        SCOPED_TRACE(change);
        // Repeated for each change, as the one before may have set the count back.
        GetParam().use(server);
        enter();
        const std::string before = openAnew();
        bool waits = false;
        // The last to hear of it, when all has been asked.
        const Task listening = on(scope, ServerTimeManager::DATE_CHANGE, [&] { waits = LoadingTip::showing(); });
        console(change);
        comeToRest();
        // The handler writes to waits, which ends with this turn of the loop.
        listening.cancel();
        EXPECT_FALSE(waits);
        // Read from the page that has been open since before the change.
        const std::string after = wordsIn(GetParam().number);
        // Without this, a number that does not move at all would pass, being equal to the one
        // opened anew.
        EXPECT_NE(after, before);
        EXPECT_EQ(after, openAnew());
    }
}
INSTANTIATE_TEST_SUITE_P(Are, CountingPages, testing::ValuesIn(countingPages),
                         [](auto& page) { return page.param.name; });

} // namespace
} // namespace zizod

/*
 * Makes the network fail in many ways and demands that the player still ends up in a usable game.
 * One group of tests learns which requests a login or reconnection makes, then repeats the road
 * once for each of them with a trouble at that request. Others cover hollow answers, a phone in
 * the background, and purchases or potions whose answer is late or lost. The fixture collects the
 * log during each test and checks at the end that no token or key was written to it. After
 * uncertain actions the client's data is compared with the server's.
 */
#include "connector/actions/player_action.h"
#include "connector/actions/store_action.h"
#include "connector/ask.h"
#include "features/agreement.h"
#include "features/whole_game.h"
#include "game/data/back_pack_data_model.h"
#include "game/gain.h"
#include "messages/battle.h"
#include "messages/campaign.h"
#include "messages/item.h"
#include "messages/payment.h"
#include "messages/pet.h"
#include "messages/tables.h"
#include "platform/app.h"
#include "platform/run_until.h"
#include "practice/account.h"
#include "practice/bad_line.h"
#include "shell/records/game_info.h"
#include "ui/loading_tip.h"
#include "ui/notice.h"
#include "ui/scenes.h"

#include <set>

namespace zizod {
namespace {

using namespace testing;

constexpr auto TOKEN = CheckedKit::TOKEN;

enum class Trouble { refusal, silence, lateAnswer, droppedLink, wrongClass, duplicateLogin };
// Indexed by the value of the enumeration, so both lists must keep the same order.
constexpr const char* TROUBLE_NAMES[] = {"refusal",     "silence",    "lateAnswer",
                                         "droppedLink", "wrongClass", "duplicateLogin"};

struct BadDays : WholeGame {
    BadDays() {
        // Only an error that speaks of what a request "was answered with" may reach the loop; any
        // other fails the test.
        Loop::get().onError = [](auto error) { EXPECT_THAT(errorText(error), HasSubstr("was answered with")); };
    }
    ~BadDays() override {
        // The former sink goes back first, because the present one writes into a member of this
        // object, which is about to end.
        redirectLog(logBefore);
        EXPECT_THAT(log, Not(AnyOf(HasSubstr(TOKEN), HasSubstr(KEY))));
    }

    /// As after the program's start, when the static tables are still to be fetched.
    void startAs(const std::string& name) {
        GameInfo::instance() = {};
        signIn(name);
    }

    /// True when he stands in the city, and still does after every late answer and time-out.
    bool playsOn() {
        // Each look also agrees to whatever the game asks, since an open question would otherwise
        // hold up the way to the city.
        const auto arrived = [this] {
            sayYes();
            return cityIsUsable() && !LoadingTip::showing();
        };
        if (!runUntil(arrived, 0.25)) return false;
        // 40 seconds outlast the 33 of a late answer, so whatever it upsets has happened before
        // the second look.
        step(40);
        return runUntil(arrived, 0.25);
    }

    void cause(Trouble trouble, const std::string& path) {
        switch (trouble) {
        case Trouble::refusal: return gateway.refuse(path);
        case Trouble::silence: return gateway.ignore(path);
        case Trouble::lateAnswer: return gateway.delay(Ms(33000), path);
        case Trouble::wrongClass: return answerOnce(path, make<CreateOrderIdDto>());
        case Trouble::duplicateLogin: gateway.push(make<DuplicateLoginNotify>()); [[fallthrough]];
        // A duplicate login comes here too, after its notice was pushed. The request is ignored so
        // that no answer gets out, and the link is dropped from the loop, not in the middle of the
        // handler that is still dealing with the request.
        case Trouble::droppedLink: gateway.ignore(path); Loop::get().after(scope, Ms(0), [this] { gateway.drop(); });
        }
    }

    void answerOnce(const std::string& path, Ref<GeneralResponse> record) {
        gateway.reply(path, record);
        // The wrong record must meet one request only, so the loop takes it back right after. The
        // path VERIFY gets its verdict again instead of nullptr, as it has a scripted answer of
        // its own.
        Loop::get().after(scope, Ms(0), [=, this] { gateway.reply(path, path == VERIFY ? verdict : nullptr); });
    }

    /// Takes the road once in peace, to learn its requests, and then once for each of them with the trouble.
    void troubleEveryRequest(Trouble trouble, const std::function<void()>& setOut) {
        // A set, because a path that is asked for several times needs only one run.
        std::set<std::string> paths;
        gateway.onRequest = [&](const GeneralRequest& request) { paths.insert(request.action); };
        setOut();
        ASSERT_TRUE(playsOn()) << search::words();
        // Both must be among the paths learned; without them the runs below would pass while
        // testing only part of the road.
        ASSERT_THAT(paths, IsSupersetOf({"/player/backpack", "/newbie/openFunctionEffectState"}));
        for (const std::string& path : paths) {
            bool struck = false;
            gateway.onRequest = [&](const GeneralRequest& request) {
                // The exchange lets the trouble strike just the first request for the path. A
                // repeated one gets through, otherwise the player could never arrive.
                if (request.action == path && !std::exchange(struck, true)) cause(trouble, path);
            };
            setOut();
            ASSERT_TRUE(playsOn()) << path << "\n" << search::words();
            EXPECT_TRUE(struck) << path;
        }
        // The handler refers to variables of this function and must not outlive it.
        gateway.onRequest = nullptr;
    }

    std::string log;
    // Declared after the text it appends to: members are constructed in this order, and a line may
    // be logged as soon as the sink is in place.
    const LogSink logBefore = redirectLog([this](std::string_view line) { log += line; });
};

struct EveryRequest : BadDays, WithParamInterface<Trouble> {};

TEST_P(EveryRequest, OfAReturningPlayer) {
    troubleEveryRequest(GetParam(), [this] { startAs("veteran"); });
}

TEST_P(EveryRequest, OfANewPlayer) {
    // Every run needs an account that has never played, so the number goes up each time: player1,
    // player2 and so on. It is kept in the lambda, which is why that is mutable.
    troubleEveryRequest(GetParam(), [this, number = 0]() mutable { startAs("player" + std::to_string(++number)); });
}

TEST_P(EveryRequest, OfAReconnection) {
    signIn("veteran");
    ASSERT_TRUE(playsOn());
    // Here the road begins with a player already in the city: the link is dropped, and confirming
    // the alert sets off the reconnection.
    troubleEveryRequest(GetParam(), [this] {
        gateway.drop();
        confirmAlert("网络异常");
    });
}

INSTANTIATE_TEST_SUITE_P(BadDays, EveryRequest,
                         Values(Trouble::refusal, Trouble::silence, Trouble::lateAnswer, Trouble::droppedLink,
                                Trouble::wrongClass, Trouble::duplicateLogin),
                         [](const auto& test) { return TROUBLE_NAMES[static_cast<int>(test.param)]; });

TEST_F(BadDays, AnAnswerWithNothingInItStillLeadsToTheCity) {
    const std::pair<std::string, Ref<GeneralResponse>> cases[] = {{"/datacache/getData", make<DataCacheDto>()},
                                                                  {"/login/getAccount2", make<RoleDto>()},
                                                                  {"/login/login2", make<ZizodPlayerDto>()},
                                                                  {"/player/backpack", make<ZizodBackpackDto>()},
                                                                  {"/pet/myPets", make<MyPets>()},
                                                                  {"/pvebattle/allInstances", make<AllInstanceDto>()},
                                                                  {"/login/playerSummary", make<PlayerSummaryDto>()}};
    for (const auto& [path, hollow] : cases) {
        // The count before the login is the mark to wait from, so an earlier request for the path
        // isn't taken for the one that gets the hollow answer.
        const int before = timesHeard(path);
        gateway.reply(path, hollow);
        startAs("veteran");
        awaitRequest(path, before + 1);
        // A fatal failure inside the helper leaves only the helper, so it has to be looked for
        // here.
        if (HasFatalFailure()) return;
        gateway.reply(path, nullptr);
        ASSERT_TRUE(playsOn()) << path << "\n" << search::words();
    }
}

TEST_F(BadDays, APhoneMayGoToTheBackgroundAtAnyRequestForLongerThanItsPatience) {
    os = "and_versions";
    // Each round goes to the background one request later, from the first to the tenth, and so
    // cuts the login at another point.
    for (int requests = 1; requests <= 10; ++requests) {
        int heard = 0;
        gateway.onRequest = [&](auto&) { ++heard; };
        signIn("veteran");
        ASSERT_TRUE(eventually([&] { return heard >= requests; }));
        gateway.onRequest = nullptr;
        App::get().activate(false);
        pass(0.1);
        step(40);
        App::get().activate(true);
        ASSERT_TRUE(playsOn()) << requests << "\n" << search::words();
        EXPECT_TRUE(eventually([] { return Stage::get().running(); }));
    }
}

TEST_F(BadDays, WhatALateAnswerWouldHaveBroughtIsAskedFor) {
    signIn("veteran");
    ASSERT_TRUE(playsOn());
    // The pet is bought on the server, but the news comes 33 seconds late. The client must then
    // find out by itself, until both sides agree.
    gateway.delay(Ms(33000), "/store/buyPet");
    ask(StoreAction::buyPet(StorePetDto::BuyPetType_High));
    ASSERT_TRUE(playsOn());
    expectAgreement(server, account);
}

/// A potion that costs something if it is drunk twice.
struct Potions : BadDays {
    static constexpr int POTION = 40008;

    Potions() {
        // The client has to be pointed at the bad line before it signs in, so that its traffic
        // runs through the line to the gateway.
        port = line.port();
        signIn("veteran");
        EXPECT_TRUE(playsOn());
        before = left();
    }

    static void drink() {
        // The potion must be in the backpack, since its stack is used unchecked to find the pack
        // id.
        const auto stack = BackPackDataModel::getZizodBackpackDto(POTION);
        ask(PlayerAction::useItem(stack->packId, POTION)).apply([](ItemLogicResult& reply) { gain(reply); });
    }
    static void wait(int seconds) {
        for (; seconds > 0; --seconds) step(1);
    }
    static int left() { return BackPackDataModel::getItemNum(POTION); }

    BadLine line{gateway.port()};
    int before = 0;
};

TEST_F(Potions, AreNotPaidAgainWhileItIsUnknownWhetherTheFirstWasDrunk) {
    // At 31 seconds the request has timed out but may still succeed, so a second potion is
    // refused. Its answer arrives after 45 seconds, within the further wait of 15, and one potion
    // is gone. Only then does the next one count, which makes two.
    line.delay(Ms(45000));
    drink();
    wait(31);
    EXPECT_EQ(FloatText::shownText(), "网络连接超时，请重试");
    EXPECT_FALSE(LoadingTip::showing());
    drink();
    pass(0.1);
    EXPECT_EQ(FloatText::shownText(), "上一次操作还在处理，请稍候");
    wait(15);
    EXPECT_EQ(left(), before - 1);
    drink();
    expectAgreement(server, account);
    EXPECT_EQ(left(), before - 2);
}

TEST_F(Potions, OfALinkThatBreaksOffInAFrameAreCountedAtTheNextLogin) {
    line.breakOff();
    drink();
    // Long enough for the client to give up on the answer. The potion was drunk on the server all
    // the same, and the client learns of it by signing in again.
    wait(32);
    EXPECT_EQ(openAlerts(), 1);
    confirmAlert("网络异常");
    ASSERT_TRUE(playsOn());
    expectAgreement(server, account);
    EXPECT_EQ(left(), before - 1);
}

TEST_F(Potions, OfAServerThatIsAlwaysLateBlockTheScreenOnlyOnce) {
    // Every request is delayed under its own path, so those that the client sends to make up for
    // the first are late as well.
    gateway.onRequest = [&](const GeneralRequest& request) { gateway.delay(Ms(45000), request.action); };
    drink();
    int blocked = 0;
    for (int second = 0; second < 300; ++second) {
        step(1);
        blocked += LoadingTip::showing();
    }
    gateway.onRequest = nullptr;
    // One second is added for each look that finds the screen blocked. A single time-out fits into
    // 31; a second one that blocked as long would exceed it.
    EXPECT_LE(blocked, 31);
    expectAgreement(server, account);
}

TEST_F(BadDays, ABattleUnderWayOpensItsScene) {
    signIn("veteran");
    ASSERT_TRUE(playsOn());
    // The battle is put into the account on the server, so the client can only learn of it from
    // the next login.
    gateway.account("veteran")->player->battleData = make<PveBattleDto>();
    signIn("veteran");
    EXPECT_TRUE(eventually([] { return Scenes::inBattle() && !LoadingTip::showing(); }));
    EXPECT_FALSE(Scenes::mainCityScene());
}

} // namespace
} // namespace zizod

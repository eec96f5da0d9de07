/*
 * Tests the checks themselves: each case changes one side behind the other's back and expects the
 * check to fail with words that name the difference. Signing in again, or undoing the change,
 * brings the two sides back together.
 */
#include "features/agreement.h"

#include "connector/actions/pve_battle_action.h"
#include "features/campaign/data/instance_data.h"
#include "features/offers.h"
#include "features/player_fixture.h"
#include "features/shop/data/limit_store_data.h"
#include "messages/pet.h"
#include "practice/account.h"

#include <gtest/gtest-spi.h>

namespace zizod {
namespace {

using Agreement = PlayerFixture;

TEST_F(Agreement, WhatOnlyTheGatewayKnowsFailsATest) {
    using practice::Account;
    // The words are a piece of the expected message. The lambdas capture nothing, so they convert
    // to plain function pointers.
    const std::pair<const char*, void (*)(Account&)> secrets[] = {
        {"backpack room", [](Account& account) { ++account.capacity; }},
        {"the gateway none", [](Account& account) { account.packs.erase(account.packs.begin()); }},
        {"experience, the gateway", [](Account& account) { ++account.pets.front()->exp; }},
        {"team 0 slot 0", [](Account& account) { account.teams.front() = "0,0,0,0,0"; }},
    };
    // Agreement is checked before each change, so the failure that follows can come from that
    // change alone. The account is altered directly and the client hears nothing of it until
    // enter() loads it anew.
    for (const auto& [words, change] : secrets) {
        expectAgreement();
        change(*server.gateway.account("veteran"));
        EXPECT_NONFATAL_FAILURE(expectAgreement(), words);
        enter();
    }
    // The other direction: here the client's own record is wrong. It is put right again
    // afterwards.
    ++me().point;
    EXPECT_NONFATAL_FAILURE(expectAgreement(), "diamonds");
    --me().point;
}

TEST_F(Agreement, WhatIsNoLongerOfferedFailsATest) {
    constexpr int ELITE = 20101, LEGACY = 1003, AREA = 5;
    LimitStoreData::reset();
    InstanceData::requestBox();
    InstanceData::getDetailInstanceInfoById(ELITE, {});
    server.settle();
    expectAgreement();
    expectTrueTimes(server, entered);
    // Half an hour passes on the clock while the client still holds the offers it fetched before.
    console("skip 1800");
    EXPECT_NONFATAL_FAILURE(expectTrueTimes(server, entered), "the world's boss");
    EXPECT_NONFATAL_FAILURE(expectTrueTimes(server, entered), "store 1");

    // The request reaches the gateway and the reply goes to the test, so the client's holders
    // still count the old attempts. The two requests below work the same way.
    server.replyTo(PveBattleAction::clearInstance(ELITE, 1));
    EXPECT_NONFATAL_FAILURE(expectTrueAttempts(server, entered), "attempts at 20101");
    server.replyTo(PveBattleAction::clearPartyInstance(LEGACY, 1));
    EXPECT_NONFATAL_FAILURE(expectTrueAttempts(server, entered), "attempts at 1003");
    server.replyTo(PveBattleAction::drawAreaStarBox(AREA, 1));
    EXPECT_NONFATAL_FAILURE(expectTrueAttempts(server, entered), "area 5");
    enter();
}

} // namespace
} // namespace zizod

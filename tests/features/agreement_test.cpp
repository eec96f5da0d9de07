#include "features/agreement.h"

#include "features/player_fixture.h"
#include "messages/pet.h"
#include "practice/account.h"

#include <gtest/gtest-spi.h>

namespace zizod {
namespace {

using Agreement = PlayerFixture;

TEST_F(Agreement, WhatOnlyTheGatewayKnowsFailsATest) {
    using practice::Account;
    const std::pair<const char*, void (*)(Account&)> secrets[] = {
        {"backpack room", [](Account& account) { ++account.capacity; }},
        {"the gateway none", [](Account& account) { account.packs.erase(account.packs.begin()); }},
        {"experience, the gateway", [](Account& account) { ++account.pets.front()->exp; }},
        {"team 0 slot 0", [](Account& account) { account.teams.front() = "0,0,0,0,0"; }},
    };
    for (const auto& [words, change] : secrets) {
        expectAgreement();
        change(*server.gateway.account("veteran"));
        EXPECT_NONFATAL_FAILURE(expectAgreement(), words);
        enter();
    }
    ++me().point;
    EXPECT_NONFATAL_FAILURE(expectAgreement(), "diamonds");
    --me().point;
}

} // namespace
} // namespace zizod

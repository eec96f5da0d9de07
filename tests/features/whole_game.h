#pragma once

#include "channel/road_fixture.h"
#include "game/feature_hooks.h"
#include "messages/payment.h"

namespace zizod {

/// The whole game behind a stand-in launcher, and a player who says yes to whatever keeps him from playing.
struct WholeGame : RoadFixture {
    static constexpr auto VERIFY = "/sdk/verifySdkLogin";

    explicit WholeGame(practice::Options options = {});
    ~WholeGame() override;

    void signIn(const std::string& name);
    /// Signs in again, makes a role, confirms an alert, skips a film: one touch a call. False when nothing asks for it.
    bool sayYes();

    const FeatureHooks hooksBefore = FeatureHooks::get();
    const Ref<VerifySdkLoginDto> verdict = make<VerifySdkLoginDto>();
    std::string account;
};

} // namespace zizod

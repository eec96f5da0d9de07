#pragma once

#include "features/campaign/map/instance_scene.h"
#include "features/campaign/open_campaign.h"
#include "features/player_fixture.h"
#include "practice/battle/stage_rewards.h"
#include "practice/realm.h"
#include "ui/notice.h"
#include "ui/scenes.h"

namespace zizod {

/// The campaign map of the veteran, or of another account.
struct MapFixture : PlayerFixture {
    using PlayerFixture::PlayerFixture;

    static Ref<InstanceScene> map() { return as<InstanceScene>(Scenes::currentScene()); }
    practice::Visit& visit() { return *server.gateway.realm().signedInAs(entered); }

    /// Until the stages have dropped in.
    void arrive() {
        comeToRest();
        pass(1.5);
    }

    void showMap() {
        openCampaign();
        arrive();
    }

    void showStage(int id) {
        openStage(id, Highlight::yes);
        arrive();
        comeToRest();
    }

    /// Taps, and waits for what follows.
    void press(const char* path) {
        tapOn(path);
        comeToRest();
    }

    /// The account has won all stages of the main map before this one, with three stars.
    void reach(int stageId) {
        for (const Value& stage : practice::World::get()["stages"]["main"].items()) {
            if (stage["id"].whole() == stageId) break;
            visit().account().stages.set(stage["id"].toText(), 3);
        }
        enter(entered);
    }
};

} // namespace zizod

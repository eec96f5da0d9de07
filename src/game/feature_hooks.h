#pragma once

#include "messages/backpack.h"
#include "messages/campaign.h"
#include "messages/envelope.h"
#include "messages/fashion.h"

#include <functional>

namespace zizod {

/// What the login and the shared data need of the rooms above them. It is filled once at start and so outlives the
/// sessions; an entry that nobody fills does nothing.
struct FeatureHooks {
    static FeatureHooks& get();

    /// Subscribes all pushes; it runs after every set-up of the connector.
    std::function<void()> subscribePushes = [] {};

    // The data load after a login.
    std::function<void()> forgetFetchedData = [] {};
    std::function<void(const AllInstanceDto&)> campaignLoaded = [](auto&) {};
    std::function<void(Ref<GodSoulInfoDto>)> godSoulLoaded = [](auto) {};
    std::function<void(Ref<ListDto>)> paymentItemsLoaded = [](auto) {};
    /// Takes the launcher's screen away.
    std::function<void()> clearLauncher = [] {};

    // The backpack.
    std::function<void(const PackRoleDto&)> fashionGained = [](auto&) {};
    /// The item that fostering the god soul costs, or none.
    std::function<Ref<PackUnitDto>()> godSoulItem = [] { return Ref<PackUnitDto>(); };

    // Screens that open by themselves.
    std::function<void(Ref<AbstractBattleDto>)> openBattle = [](auto) {};
    std::function<void()> openStrengthWindow = [] {};
    std::function<void()> openAlchemy = [] {};
    std::function<void()> openShop = [] {};
    std::function<void(int levelBefore)> openLevelUp = [](int) {};

    // The tutorial.
    std::function<void()> startTutorial = [] {};
    std::function<void()> stopTutorial = [] {};
    /// Whether the tutorial opens the first scene itself.
    std::function<bool()> tutorialLeads = [] { return false; };
};

} // namespace zizod

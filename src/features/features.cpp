#include "features/features.h"

#include "features/install.h"

namespace zizod {

void installFeatures() {
    const auto game = std::make_shared<Installer>();
    for (const auto install :
         {installCommon, installActivities, installArena, installBattle, installCampaign, installChat, installCity,
          installGrowth, installGuild, installHeroes, installItems, installShop, installTutorial})
        install(*game);

    // The hooks keep the installer, and with it the listeners, until they are replaced.
    game->hooks.subscribePushes = [game] {
        for (const auto& subscribe : game->subscriptions_) subscribe();
    };
    game->hooks.forgetFetchedData = [game] {
        for (const auto& step : game->atLogin_) step();
    };
}

} // namespace zizod

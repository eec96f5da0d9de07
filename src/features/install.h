#pragma once

#include "connector/ask.h"
#include "connector/connector_manager.h"
#include "game/feature_hooks.h"
#include "shell/on.h"

namespace zizod {

/// How a feature joins the game: its `install.cpp` says here what its pushes do and what it hears, and fills in its
/// `FeatureHooks`, scenes and icon popups. All of it belongs to the process, so it must hold nothing of a player.
class Installer {
public:
    /// Hands the pushes of exactly this class to the step, as a `Ref`. Several features may hear the same push. Nobody
    /// waits for what it makes the holders ask for.
    template<class Push, class Handler> void onPush(Handler step) {
        subscribe<Push>([step](Ref<Push> push) {
            const Unasked unasked;
            step(push);
        });
    }

    /// Posts the pushes of the notification's class.
    template<class Push> void passOn(Notification<Ref<Push>> notification) {
        subscribe<Push>([notification](Ref<Push> push) { post(notification, push); });
    }

    /// Runs at each login, before the player's data is loaded. A reconnection keeps the session but may have missed
    /// pushes: this is where a holder drops what it has fetched.
    void atLogin(std::function<void()> step) { atLogin_.push_back(std::move(step)); }

    /// For listeners that serve all sessions. They also run while nobody is logged in.
    Scope& scope() { return scope_; }

    FeatureHooks& hooks = FeatureHooks::get();

private:
    friend void installFeatures();

    template<class Push, class Handler> void subscribe(Handler step) {
        subscriptions_.push_back(
            [step] { ConnectorManager::addBroadcastProcessor<Push>([step](Push& push) { step(Ref<Push>(&push)); }); });
    }

    std::vector<std::function<void()>> subscriptions_, atLogin_;
    Scope scope_;
};

void installActivities(Installer& game);
void installArena(Installer& game);
void installBattle(Installer& game);
void installCampaign(Installer& game);
void installChat(Installer& game);
void installCity(Installer& game);
void installCommon(Installer& game);
void installGrowth(Installer& game);
void installGuild(Installer& game);
void installHeroes(Installer& game);
void installItems(Installer& game);
void installShop(Installer& game);
void installTutorial(Installer& game);

} // namespace zizod

/*
 * Fetches the player's data after a login and calls the given function once the awaited requests
 * have all been answered, refused or timed out. Replies go into their models as they come, in
 * whatever order, while a counter in `Load` finds the end. Only the load that the session holds
 * counts: a new start or `abandon` turns the callbacks of the former one into nothing.
 */
#include "game/link/player_data_ready.h"

#include "connector/actions/login_action.h"
#include "connector/actions/pet_action.h"
#include "connector/actions/player_action.h"
#include "connector/actions/pve_battle_action.h"
#include "connector/actions/store_action.h"
#include "connector/connector_manager.h"
#include "game/data/back_pack_data_model.h"
#include "game/data/pet_team_data.h"
#include "game/data/red_dots.h"
#include "game/feature_hooks.h"
#include "game/link/player_pushes.h"
#include "platform/loop.h"
#include "shell/channel_kit.h"
#include "shell/session.h"
#include "ui/loading_tip.h"
#include "ui/notice.h"

namespace zizod {

namespace {

/// One load. The session holds the newest; whatever still comes for an older one is ignored.
class Load : public Counted {
public:
    explicit Load(std::function<void()> endFun) : endFun_(std::move(endFun)) {}

    /// The load is complete only when this has been answered in some way.
    template<class Reply, class Keep> void await(const Request<Reply>& request, const char* loadingText, Keep keep) {
        // The callbacks hold the load, so it outlives its place in the session until the last of
        // them is gone.
        const Ref<Load> self = this;
        // Also takes a reply that comes after the time-out. It keeps the data without counting,
        // since the failure has been counted already.
        const auto late = [self, keep](Reply& reply) {
            if (self->isNewest()) keep(reply);
        };
        const auto answered = [self, late](Reply& reply) {
            // A fault in one holder must not leave the player behind the loading mask.
            Loop::get().event([&] { late(reply); });
            self->countAnswer();
        };
        const auto timedOut = [self] {
            if (self->isNewest()) red("网络连接超时，请重试");
        };
        // A refusal or a time-out counts like an answer, so the player gets in with that part
        // missing instead of waiting for good.
        const auto failed = [self] { self->countAnswer(); };
        ++waiting_;
        ConnectorManager::request(
            request, loadingText,
            {.onSuccess = answered, .onTimeout = timedOut, .quiet = true, .afterFailure = failed, .onLate = late});
    }

    /// Nobody waits for this.
    template<class Keep> void add(const Request<ListDto>& request, const char* loadingText, Keep keep) {
        // A reply may come after the load has ended, and is kept as long as no newer load has
        // begun.
        const auto answered = [self = Ref<Load>(this), keep](ListDto& reply) {
            if (self->isNewest()) keep(Ref<ListDto>(&reply));
        };
        ConnectorManager::request(request, loadingText, {.onSuccess = answered, .quiet = true});
    }

    static Ref<Load>& newest() { return Session::get<Ref<Load>>(); }

private:
    bool isNewest() const { return newest() == this; }

    void countAnswer() {
        // An outdated load returns before it counts. With four requests awaited, three answers
        // bring the counter to 1, and the fourth brings it to 0 and goes on.
        if (!isNewest() || --waiting_ > 0) return;
        ChannelKit::current().fullScreen(1);
        FeatureHooks::get().clearLauncher();
        // First, since the end may need the mask again for the screen that it opens.
        LoadingTip::hide();
        // The exchange empties the member first, so the function can't run twice.
        if (endFun_) Loop::get().event(std::exchange(endFun_, {}));
    }

    std::function<void()> endFun_;
    int waiting_ = 0;
};

void keepBackpack(const ZizodBackpackDto& reply) { BackPackDataModel::backpackReceive(reply); }

void keepHeroes(const MyPets& reply) {
    PetTeamData::petTeamReceive(reply.teams);
    PetTeamData::AllPets(reply.pets);
}

void keepSummary(const PlayerSummaryDto& summary) {
    RedDots::keep(summary, true);
    FeatureHooks::get().godSoulLoaded(summary.godsoul);
}

} // namespace

// The end function of the dropped load never runs, and its mask isn't hidden here: that is left to
// the caller.
void PlayerDataReady::abandon() { Load::newest() = nullptr; }

void PlayerDataReady::start(std::function<void()> endFun) {
    const auto& features = FeatureHooks::get();
    // Before the first request, so that nothing fetched for this load is thrown away.
    features.forgetFetchedData();
    WealthNotifyProcessor::forget();
    LoadingTip::show();

    // Made the newest before any request goes out, since each callback asks for that.
    const auto load = Load::newest() = make<Load>(std::move(endFun));
    load->await(PlayerAction::backpack(), "获取背包", keepBackpack);
    load->await(PetAction::myPets(), "我的宠物信息", keepHeroes);
    load->await(PveBattleAction::allInstances(), "所有副本信息", features.campaignLoaded);
    load->await(LoginAction::playerSummary(true), "概要信息", keepSummary);
    load->add(StoreAction::listPaymentItem(), "获取充值列表", features.paymentItemsLoaded);
    load->add(PetAction::petBooks(), "请求英雄图鉴", PetTeamData::onPetBookCallback);
}

} // namespace zizod

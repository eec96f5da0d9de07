#include "features/offers.h"

#include "base/text.h"
#include "connector/actions/party_action.h"
#include "connector/actions/store_action.h"
#include "features/campaign/data/instance_data.h"
#include "features/shop/data/limit_store_data.h"
#include "practice/gateway_fixture.h"
#include "practice/realm.h"
#include "rules/states.h"
#include "shell/records/rows.h"

#include <gtest/gtest.h>

namespace zizod {
namespace {

/// A client whose time has run out asks again, and once more if he is refused.
constexpr Ms TIME_TO_LEARN{10000};
constexpr int ROUNDING = 2;

struct Offer {
    std::string what;
    int secondsLeft = 0; ///< As the player reads it.
};
using Offers = std::map<std::string, Offer>;

void noteBoss(Offers& offers, const Ref<PartyInstanceDto>& boss, int secondsGone) {
    static const std::map<int, const char*> words{{WorldBossState::RUNNING, "here"},
                                                  {WorldBossState::KILLED, "killed"},
                                                  {WorldBossState::OVER, "over"},
                                                  {WorldBossState::COMING, "coming"}};
    if (boss) offers["the world's boss"] = {words.at(boss->flag), std::max(0, boss->countDown - secondsGone)};
}

/// How many pieces of a ware are left changes by the minute, and is asked for when the store is opened.
void noteStore(Offers& offers, const OccultStoreDto& store, int secondsLeft) {
    std::string what = store.open ? "open with" : "closed with";
    for (const auto& ware : LimitStoreData::waresOf(store))
        what += " " + std::to_string(ware->id) + (ware->sold ? " (sold)" : "");
    offers["store " + std::to_string(store.storeGroup)] = {what, store.open ? secondsLeft : 0};
}

Offers clientsOffers() {
    Offers offers;
    noteBoss(offers, InstanceData::getWorldBoss(), InstanceData::getBossDelayTime());
    if (const auto& stores = LimitStoreData::storeList())
        for (const auto& store : *stores) noteStore(offers, *store, LimitStoreData::timeLeft(*store).left());
    return offers;
}

Offers gatewaysOffers(practice::Visit& player) {
    Offers offers;
    const auto specials = itemsOf<PartyInstanceDto>(player.act(PartyAction::partyInstance()));
    noteBoss(offers, firstWith(specials, &PartyInstanceDto::type, PartyInstanceDto::InstanceType_WorldBoss), 0);
    for (const auto& store : itemsOf<OccultStoreDto>(player.act(StoreAction::occultStoreDto())))
        noteStore(offers, *store, store->oddCloseTime > 0 ? store->oddCloseTime : store->oddRefreshTime);
    return offers;
}

std::string wordsFor(const Offer& offer) { return offer.what + " for " + std::to_string(offer.secondsLeft) + " s"; }

std::vector<std::string> wrongOffers(practice::Visit& player, int tolerance) {
    std::vector<std::string> lines;
    Offers truth = gatewaysOffers(player);
    for (const auto& [name, believed] : clientsOffers())
        if (const Offer& real = truth[name];
            believed.what != real.what || std::abs(believed.secondsLeft - real.secondsLeft) > tolerance)
            lines.push_back(name + ": the client has " + wordsFor(believed) + ", the gateway " + wordsFor(real));
    return lines;
}

} // namespace

void expectTrueOffers(GatewayFixture& server, const std::string& name, Ms delay) {
    const int tolerance = ROUNDING + delay / std::chrono::seconds(1);
    std::vector<std::string> lines;
    for (const Ms end = Loop::get().now() + TIME_TO_LEARN + delay; Loop::get().now() < end; Loop::get().step(0.1)) {
        lines = wrongOffers(*server.gateway.realm().signedInAs(name), tolerance);
        if (lines.empty()) return;
    }
    ADD_FAILURE() << "The client tells of what is no longer so:\n" << join(lines, "\n");
}

} // namespace zizod

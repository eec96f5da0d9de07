#include "features/offers.h"

#include "base/text.h"
#include "connector/actions/party_action.h"
#include "connector/actions/store_action.h"
#include "display/stage_fixture.h"
#include "features/campaign/data/instance_data.h"
#include "features/shop/data/limit_store_data.h"
#include "practice/gateway_fixture.h"
#include "practice/realm.h"
#include "rules/states.h"
#include "shell/records/rows.h"

namespace zizod {
namespace {

/// An answer may come so late: over a bad line, or to a phone in its owner's pocket. The client counts from then on.
constexpr int LONGEST_DELAY = 62; // seconds
/// When that time is up it asks again, and once more if it is refused.
constexpr int TIME_TO_LEARN = LONGEST_DELAY + 15;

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

std::vector<std::string> wrongOffers(practice::Visit& player) {
    std::vector<std::string> lines;
    Offers truth = gatewaysOffers(player);
    for (const auto& [name, believed] : clientsOffers())
        if (const Offer& real = truth[name];
            believed.what != real.what || std::abs(believed.secondsLeft - real.secondsLeft) > LONGEST_DELAY)
            lines.push_back(name + ": the client has " + wordsFor(believed) + ", the gateway " + wordsFor(real));
    return lines;
}

} // namespace

void expectTrueOffers(GatewayFixture& server, const std::string& name) {
    std::vector<std::string> lines;
    for (int second = 0; second < TIME_TO_LEARN; ++second) {
        lines = wrongOffers(*server.gateway.realm().signedInAs(name));
        if (lines.empty()) return;
        StageFixture::pass(1);
    }
    ADD_FAILURE() << "The client tells of what is no longer so:\n" << join(lines, "\n");
}

} // namespace zizod

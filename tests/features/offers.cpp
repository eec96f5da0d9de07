/*
 * Compares what the client holds with what the gateway answers for the same account, and fails the
 * test with a list of the differences. Both sides become an Offer, a text that must match exactly
 * and seconds that may differ a little, so that one comparison serves stages, chests, bosses and
 * stores. wrongAttempts and wrongTimes collect the differences, and expectNone calls them again
 * until the list is empty or its patience ends.
 */
#include "features/offers.h"

#include "base/text.h"
#include "connector/actions/party_action.h"
#include "connector/actions/pve_battle_action.h"
#include "connector/actions/store_action.h"
#include "display/stage_fixture.h"
#include "features/campaign/data/instance_data.h"
#include "features/random_life.h"
#include "features/shop/data/limit_store_data.h"
#include "practice/gateway_fixture.h"
#include "practice/realm.h"
#include "rules/states.h"
#include "shell/records/rows.h"

namespace zizod {
namespace {

/// In seconds: a client asks again by itself, and once more if it is refused.
constexpr int TIME_TO_ASK = 15;
/// The answer may come so late, from a slow gateway over a bad line or to a phone in its owner's pocket. The client
/// counts down from then on.
constexpr int LONGEST_DELAY = (RandomLife::SLOWEST_ANSWER + RandomLife::SLOWEST_LINE) / std::chrono::seconds(1) + 2;

using Lies = std::vector<std::string>;

// Patience counts the further looks, a second of play before each: with 15, find runs up to 16
// times. Only the last list is reported, so a difference that mends on the way fails nothing.
void expectNone(int patience, const std::function<Lies()>& find) {
    Lies lies = find();
    for (; patience > 0 && !lies.empty(); --patience) {
        StageFixture::pass(1);
        lies = find();
    }
    if (!lies.empty()) ADD_FAILURE() << "The client tells of what is no longer so:\n" << join(lies, "\n");
}

struct Offer {
    std::string what;
    int secondsLeft = 0; ///< As the player reads it.
};

// Zero seconds are left out: "3" stays "3", while "here" with 60 reads "here for 60 s".
std::string wordsFor(const Offer& offer) {
    return offer.what + (offer.secondsLeft ? " for " + std::to_string(offer.secondsLeft) + " s" : "");
}

// Seconds may differ by LONGEST_DELAY either way: were that 10, 100 against 90 would pass and 100
// against 89 would not.
void compare(Lies& lies, const std::string& name, const Offer& held, const Offer& truth) {
    if (held.what != truth.what || std::abs(held.secondsLeft - truth.secondsLeft) > LONGEST_DELAY)
        lies.push_back(name + ": the client has " + wordsFor(held) + ", the gateway " + wordsFor(truth));
}

void compareAttempts(Lies& lies, int id, int held, int truth) {
    compare(lies, "attempts at " + std::to_string(id), {std::to_string(held)}, {std::to_string(truth)});
}

// Chest states keep the order of the list, so the same chests in another order count as a
// difference. States 0 and 1 end the text with "0 1".
Offer offerOf(const AreaStarBoxListDto& area) {
    std::string what = std::to_string(area.star) + " stars, with chests in the states";
    for (const auto& chest : itemsOf<AreaStarBoxDto>(area.starBox)) what += " " + std::to_string(chest->state);
    return {what};
}

/// How many pieces of a ware are left changes by the minute, and is asked for when the store is opened.
Offer offerOf(const OccultStoreDto& store, int secondsLeft) {
    std::string what = store.open ? "open with" : "closed with";
    for (const auto& ware : LimitStoreData::waresOf(store))
        what += " " + std::to_string(ware->id) + (ware->sold ? " (sold)" : "");
    // A closed store tells no time, so its countdown is not compared.
    return {what, store.open ? secondsLeft : 0};
}

// The seconds gone are taken off the countdown, but not below zero: 100 with 40 gone leaves 60, 30
// with 40 gone leaves 0. A flag that the map lacks makes at() throw.
Offer offerOf(const PartyInstanceDto& boss, int secondsGone) {
    static const std::map<int, std::string> states{{WorldBossState::RUNNING, "here"},
                                                   {WorldBossState::KILLED, "killed"},
                                                   {WorldBossState::OVER, "over"},
                                                   {WorldBossState::COMING, "coming"}};
    return {states.at(boss.flag), std::max(0, boss.countDown - secondsGone)};
}

Lies wrongAttempts(practice::Visit& player) {
    Lies lies;
    Scope now;
    const auto campaign = player.act(PveBattleAction::allInstances());
    for (const auto& stage : campaign->bssses->intances) {
        const auto compareDetail = [&](const Ref<InstanceDto>& held) {
            compareAttempts(lies, stage->id, as<BossInstanceNodeDto>(held)->remainCount, stage->remainCount);
        };
        if (InstanceData::hasInstanceInfoById(stage->id))
            InstanceData::getDetailInstanceInfoById(stage->id, {now, compareDetail});
    }
    for (const auto& entry : itemsOf<PartyInstanceDto>(player.act(PartyAction::partyInstance())))
        if (const auto held = InstanceData::getSpecialDataById(entry->id))
            compareAttempts(lies, entry->id, held->count, entry->count);
    for (const auto& area : itemsOf<AreaStarBoxListDto>(player.act(PveBattleAction::allAreaStarBox())))
        if (const auto held = InstanceData::getBoxByAreaId(area->areaId))
            compare(lies, "area " + std::to_string(area->areaId), offerOf(*held), offerOf(*area));
    return lies;
}

Lies wrongTimes(practice::Visit& player) {
    Lies lies;
    for (const auto& entry : itemsOf<PartyInstanceDto>(player.act(PartyAction::partyInstance())))
        if (const auto held = InstanceData::getWorldBoss(); held && held->id == entry->id)
            compare(lies, "the world's boss", offerOf(*held, InstanceData::getBossDelayTime()), offerOf(*entry, 0));
    // The gateway's time is the one until closing if that is above zero, else the one until the
    // refresh: 0 and 300 give 300.
    for (const auto& store : itemsOf<OccultStoreDto>(player.act(StoreAction::occultStoreDto())))
        if (const auto held = LimitStoreData::getByType(store->storeGroup))
            compare(lies, "store " + std::to_string(store->storeGroup),
                    offerOf(*held, LimitStoreData::timeLeft(*held).left()),
                    offerOf(*store, store->oddCloseTime > 0 ? store->oddCloseTime : store->oddRefreshTime));
    return lies;
}

} // namespace

void expectTrueAttempts(GatewayFixture& server, const std::string& name) {
    expectNone(TIME_TO_ASK, [&] { return wrongAttempts(*server.gateway.realm().signedInAs(name)); });
}

void expectTrueTimes(GatewayFixture& server, const std::string& name) {
    // A client that counts LONGEST_DELAY behind comes to the end of a countdown that much later,
    // and then still needs its time to ask. Until then its text may differ, "open" against
    // "closed".
    expectNone(LONGEST_DELAY + TIME_TO_ASK, [&] { return wrongTimes(*server.gateway.realm().signedInAs(name)); });
}

} // namespace zizod

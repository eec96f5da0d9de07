/*
 * Maps each kind of transfer event to the function that opens its screen. listen() registers one
 * listener per row of the table, and at an event the listener checks that a player is logged in,
 * then runs the row's step. Steps that need a detail read it from the event's param or
 * instanceDto; the others ignore the event.
 */
#include "features/city/transfer.h"

#include "features/activities/open_activities.h"
#include "features/arena/open_arena.h"
#include "features/campaign/data/instance_data.h"
#include "features/campaign/open_campaign.h"
#include "features/chat/open_chat.h"
#include "features/city/open_city.h"
#include "features/guild/open_guild.h"
#include "features/heroes/open_heroes.h"
#include "features/shop/open_shop.h"
#include "game/data/transfer_event.h"
#include "shell/on.h"
#include "shell/records/player_info.h"
#include "ui/notice.h"
#include "ui/scenes.h"

namespace zizod {

namespace {

using To = TransferEvent;
using Store = OccultStoreDto;

// Only the id is taken from the event; the stage itself is looked up in InstanceData. An event
// without a stage, or with an unknown id, does nothing, while a stage whose predecessor isn't
// passed yet gets a red message.
void gotoInstanceById(To& event) {
    const auto stage = event.instanceDto ? InstanceData::getInstanceById(event.instanceDto->id) : nullptr;
    if (!stage) return;
    if (!InstanceData::isPreInstancePass(stage->preInstanceId)) return red("副本还没开启");
    openStage(stage->id, Highlight::yes);
}

/// They are a part of the chat, which stands beside the city.
void gotoFriends() { Scenes::showCityThen(openFriends); }

// The param means something different from row to row: a stage, a day, a pool or a mode. A new
// destination needs only a new row here.
const std::pair<const char*, Step<To>> routes[] = {
    {To::GO_TO_INSTANCE, gotoInstanceById},
    {To::GO_TO_SPECIAL, [](To& to) { openStage(to.param); }},
    {To::GO_TO_EXPEDITION, [] { openExpedition(); }},
    {To::GO_TO_LOGING_REWARD_WIN, [](To& to) { openSignIn(to.param); }},
    {To::GO_TO_SEARCH, [](To& to) { openDraws(DrawPool(to.param)); }},
    {To::GO_TO_STORE_MYSTERIOUS, [] { openLimitedStores(Store::StoreGroup_Occult); }},
    {To::GO_TO_STORE_ARENAPOINT, [] { openLimitedStores(Store::StoreGroup_Rival); }},
    {To::GO_TO_STORE_MEDAL, [] { openLimitedStores(Store::StoreGroup_Medal); }},
    {To::GO_TO_STORP_UNION, [] { openLimitedStores(Store::StoreGroup_Sociaty); }},
    {To::GO_TO_STORP_DISOUNTABLE, [] { openLimitedStores(Store::StoreGroup_Discount); }},
    {To::GO_TO_STORE_DISTENT, [] { openLimitedStores(Store::StoreGroup_Expedition); }},
    {To::GO_TO_STORE, openShop},
    {To::GO_TO_VIP, openVip},
    {To::GO_TO_ALCHEMY, openAlchemy},
    {To::GO_TO_FIRST_RECHARGE, [] { openFirstTopUp(); }},
    {To::GO_TO_HERO, openHeroes},
    {To::GO_TO_FUMO, openEnchanting},
    {To::GO_TO_CHALLENGE, openRivalLadder},
    {To::GO_TO_FRIENDS, gotoFriends},
    {To::GO_TO_BONFIRE, openBonfire},
    {To::GO_TO_GUILD, openGuild},
    {To::GO_TO_PK, [](To& to) { openPk(PkMode(to.param)); }},
};

} // namespace

void Transfer::listen(Scope& owner) {
    // The table outlives every listener, so they may hold a reference to their row.
    for (const auto& route : routes)
        on(owner, route.first, [&route](To& event) {
            // Checked at each event rather than at registration, because players come and go while
            // the listeners stay.
            if (PlayerInfo::playerDto()) route.second(event);
        });
}

} // namespace zizod

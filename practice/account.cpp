/*
 * Builds accounts from the world's data and mends saved ones. New and veteran accounts both pass
 * through accountOf, which reads one entry of the world and turns its ids into ids of this player;
 * each then adds what sets it apart. A person's account gets a player record and nothing else,
 * while makeWhole fills gaps in an account that already exists and leaves alone what is there.
 */
#include "practice/account.h"

#include "messages/pet.h"
#include "practice/looks.h"
#include "practice/world.h"

namespace zizod::practice {

SAVED_RECORDS(Account)

namespace {

constexpr int UNLOCKS = 18;

// With "1" this gives "1;1;…;1": one flag for each unlock, with semicolons only between them.
std::string eachUnlock(const char* flag) { return join(std::vector<std::string>(UNLOCKS, flag), ";"); }

Ref<Account> accountOf(const std::string& id, const Value& plain) {
    const World& world = World::get();
    const auto account = make<Account>();
    account->player = world.record<ZizodPlayerDto>(plain["player"]);
    account->player->id = id;
    account->capacity = plain["capacity"].whole();
    account->soul = world.record<GodSoulInfoDto>(plain["soul"]);
    account->stages = Value::map(plain["stages"].members());
    account->mails = world.list<MailDto>(world.ready("/mail/listMails"));

    const std::string own = id + "-";
    account->packs = world.list<PackUnitDto>(plain["packs"]);
    // Accounts built from the same rows would otherwise share their ids. For the player "ann",
    // pack "7" becomes "ann-7".
    for (const auto& unit : account->packs) unit->packId = own + unit->packId;
    account->pets = world.list<PetDto>(plain["pets"]);
    // Both ids get the same prefixed value. The teams below build their slots in the same way, so
    // that a slot still finds its hero.
    for (const auto& hero : account->pets) hero->packId = hero->uniqueId = own + hero->uniqueId;
    for (const Value& team : plain["teams"].items()) {
        std::vector<std::string> slots;
        // An empty slot is written as "0" and not skipped, which keeps the heroes after it in
        // their places.
        for (const Value& hero : team["teamMemberDtos"].items())
            slots.push_back(hero.isNone() ? "0" : own + hero["uniqueId"].text());
        account->teams.push_back(join(slots, ","));
    }
    return account;
}

void wearFirstLook(Account& account, int roleId) {
    // The role stands in three places that have to agree. The list of looks must hold at least one
    // entry, as the first one's id is overwritten.
    account.player->roleId = account.soul->inFashionId = roleId;
    account.soul->fashionInfos->itemsOf<FashionInfoDto>().at(0)->id = roleId;
}

} // namespace

Ref<Account> newAccount(const std::string& id, const std::string& nickname, int roleId) {
    const World& world = World::get();
    const auto account = accountOf(id, world["newplayer"]);
    account->unlocksShown = eachUnlock("0");
    // Replaces the capacity that accountOf took from the entry.
    account->capacity = world.tables().configDto->PET_COLUMN_DEFAULT;
    account->player->nickname = nickname;
    wearFirstLook(*account, roleId);
    return account;
}

Ref<Account> veteranAccount(const std::string& id) {
    const Value& plain = World::get()["veteran"];
    const auto account = accountOf(id, plain);
    account->unlocksShown = eachUnlock("1");
    for (const Value& area : plain["chestsOpened"].items())
        for (const char* chest : {"/0", "/1", "/2"}) account->taken.push_back("chest " + area.toText() + chest);
    return account;
}

void makeWhole(Account& account, const std::string& id) {
    const World& world = World::get();
    const Value& newcomer = world["newplayer"];
    const auto newPlayer = world.record<ZizodPlayerDto>(newcomer["player"]);
    ZizodPlayerDto& player = *account.player;
    if (player.id.empty()) player.id = id;
    // Without a sign-in name he would pass for one of the world's people.
    if (player.accountId.empty()) player.accountId = id;
    if (!player.vipDto) player.vipDto = newPlayer->vipDto;
    // This one has no looks, and so gets the player's own below.
    if (!account.soul) account.soul = world.record<GodSoulInfoDto>(world["growth"]["godSoul"][0]);

    auto& looks = account.soul->fashionInfos->items;
    // Broken entries go first, so that a list of nothing else counts as empty and is refilled.
    std::erase_if(looks, [](const Value& look) { return !as<FashionInfoDto>(look); });
    if (looks.empty()) {
        looks = world.record<GodSoulInfoDto>(newcomer["soul"])->fashionInfos->items;
        const auto worn = lookWith(player.roleId);
        // His old role decides: an unknown one gives way to the newcomer's role, a look with a
        // defaultId to that default, and any other look is kept. The list has to be refilled
        // before this call, which writes into its first entry.
        wearFirstLook(account, !worn ? newPlayer->roleId : worn->defaultId ? worn->defaultId : worn->id);
    }
}

Ref<Account> personAccount(const Value& row) {
    const auto account = make<Account>();
    account->player = World::get().record<ZizodPlayerDto>(row);
    return account;
}

} // namespace zizod::practice

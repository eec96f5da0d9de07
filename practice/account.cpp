#include "practice/account.h"

#include "messages/catalogue.h"
#include "platform/loop.h"
#include "practice/world.h"
#include "wire/message_body.h"
#include "wire/record_family.h"

namespace zizod::practice {

RECORD_FAMILY(accountRecords, Account)

namespace {

constexpr auto ENDING = ".account";
constexpr int UNLOCKS = 18;

std::string eachUnlock(const char* flag) { return join(std::vector<std::string>(UNLOCKS, flag), ";"); }

Ref<Account> load(const Path& file) {
    static const RecordCatalogue catalogue{messageCatalogue().all(), accountRecords()};
    try {
        const auto account = as<Account>(unpackMessage(files::read(file).value_or(""), catalogue));
        if (!account || !account->player || !account->soul) throw BadMessage("this is no account");
        return account;
    } catch (const BadMessage& error) {
        // Going on without it would end in its file being overwritten.
        throw std::runtime_error(file.string() + ": " + error.what());
    }
}

} // namespace

Accounts::Accounts(Path folder) : folder_(std::move(folder)) {
    if (folder_.empty() || !files::exists(folder_)) return;
    for (const auto& entry : std::filesystem::directory_iterator(folder_)) {
        if (entry.path().extension() != ENDING) continue;
        const auto account = load(entry.path());
        byName_[account->player->accountId] = account;
        lastId_ = std::max(lastId_, toWhole(account->player->id));
    }
}

Ref<Account> Accounts::find(const std::string& name) {
    if (const auto known = byName_.find(name); known != byName_.end()) return known->second;
    if (name != VETERAN) return {};

    const World& world = World::get();
    const auto account = open(name, world["veteran"]);
    account->unlocksShown = eachUnlock("1");
    for (const Value& area : world["veteran"]["chestsOpened"].items())
        for (const char* chest : {"/0", "/1", "/2"}) account->taken.push_back("chest " + area.toText() + chest);
    return account;
}

Ref<Account> Accounts::create(const std::string& name, const std::string& nickname, int roleId) {
    const World& world = World::get();
    const auto account = open(name, world["newplayer"]);
    account->unlocksShown = eachUnlock("0");
    account->player->nickname = nickname;
    account->player->createIndex = world["people"]["players"].size() + byName_.size();
    // The client has no tutorial yet, so everybody has finished it.
    account->player->newbieStep = world["veteran"]["player"]["newbieStep"].text();
    account->player->roleId = account->soul->inFashionId = roleId;
    account->soul->fashionInfos->itemsOf<FashionInfoDto>().at(0)->id = roleId;
    return account;
}

Ref<Account> Accounts::open(const std::string& name, const Value& plain) {
    const World& world = World::get();
    const auto account = byName_[name] = make<Account>();
    account->player = world.record<ZizodPlayerDto>(plain["player"]);
    account->player->id = std::to_string(++lastId_);
    account->player->accountId = name;
    account->capacity = plain["capacity"].whole();
    account->soul = world.record<GodSoulInfoDto>(plain["soul"]);
    account->stages = Value::map(plain["stages"].members());
    account->lastRecovery = account->player->serverTime = Loop::get().date();

    const std::string own = account->player->id + "-";
    account->packs = world.list<PackUnitDto>(plain["packs"]);
    for (const auto& unit : account->packs) unit->packId = own + unit->packId;
    account->pets = world.list<PetDto>(plain["pets"]);
    for (const auto& hero : account->pets) hero->packId = hero->uniqueId = own + hero->uniqueId;
    for (const Value& team : plain["teams"].items()) {
        std::vector<std::string> slots;
        for (const Value& hero : team["teamMemberDtos"].items())
            slots.push_back(hero.isNone() ? "0" : own + hero["uniqueId"].text());
        account->teams.push_back(join(slots, ","));
    }
    return account;
}

bool Accounts::hasNickname(const std::string& nickname) const {
    for (const Value& other : World::get()["people"]["players"].items())
        if (other["nickname"].text() == nickname) return true;
    return std::ranges::any_of(byName_, [&](const auto& entry) { return entry.second->player->nickname == nickname; });
}

void Accounts::save(const Ref<Account>& account) const {
    if (folder_.empty()) return;
    const Path file = folder_ / (account->player->id + ENDING);
    if (!files::write(file, packMessage(account))) throw std::runtime_error("Can't write " + file.string());
}

} // namespace zizod::practice

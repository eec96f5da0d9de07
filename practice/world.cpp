/*
 * Loads the JSON files once and makes records from them. The constructor's steps build on each
 * other: readFiles fills files_ and ready_, indexRows sorts their rows by record type and key, and
 * buildTables makes the client's tables. For a new record, start looks up the row that the plain
 * value's key names and fills it in. Rows of items, gear and looks are turned into records once
 * and kept in shared_.
 */
#include "practice/world.h"

#include "messages/achievement.h"
#include "messages/catalogue.h"
#include "messages/friends.h"
#include "messages/pet.h"
#include "messages/player.h"
#include "platform/json.h"
#include "platform/loop.h"

namespace zizod::practice {
namespace {

/// The moment for which the files' times are written, in seconds since 1970.
constexpr int64_t WRITTEN_FOR = 1798286400;

const Value NONE;

/// Moments are texts, of seconds or of milliseconds by the field's name.
void shiftMoments(Value value, int64_t seconds) {
    for (const Value& item : value.items()) shiftMoments(item, seconds);
    if (!value.isMap()) return;
    for (auto& [name, member] : value.editMembers()) {
        if (member.identity()) shiftMoments(member, seconds);
        // stoll throws on an empty text, so an unset moment is passed over.
        if (member.text().empty()) continue;
        // A shift of 60 seconds turns a "time" of "100" into "160" and a "dateTime" of "100000"
        // into "160000". Other names get 0 and stay as they are.
        const int unit = name == "time" || name == "finishTime"    ? 1
                         : name == "dateTime" || name == "logTime" ? 1000
                                                                   : 0;
        if (unit) member = std::to_string(std::stoll(member.text()) + seconds * unit);
    }
}

/// The members of a row that a record of another class has too.
Value fitting(const Value& row, const RecordType& type) {
    Value::Members members;
    for (const auto& member : row.members())
        if (type.field(member.first)) members.push_back(member);
    return Value::map(std::move(members));
}

Value asFighter(const Value& hero) {
    Value fighter = fitting(hero, BattleMemberUnitDto::staticType());
    // These replace what fitting may have copied: a fighter's key is `id`, not `staticId`, and its
    // quality is a plain value where the hero has a map.
    fighter.set("id", hero["staticId"]);
    fighter.set("quality", hero["quality"]["quality"]);
    fighter.set("petStar", hero["star"]["star"]);
    fighter.set("aiAttack", hero["attack"]);
    return fighter;
}

} // namespace

std::string World::Rows::keyOf(const Value& plain) const {
    std::string key;
    // The slash keeps the members apart: part 1 with quality 23 gives "1/23/", part 12 with
    // quality 3 gives "12/3/".
    for (const auto& name : keys) key += plain[name].toText() + "/";
    return key;
}

// emplace keeps the first row of a key, so the order of adding decides between duplicates.
void World::Rows::add(const Value& row) { byKey.emplace(keyOf(row), row); }

const Value& World::Rows::find(const Value& plain) const {
    const auto found = byKey.find(keyOf(plain));
    return found == byKey.end() ? NONE : found->second;
}

Path World::folder() {
    return std::filesystem::canonical("/proc/self/exe").parent_path() / "repository/practice/world";
}

const World& World::get() {
    static const World world;
    return world;
}

World::World() : RecordBuilder(messageCatalogue(), "@record") {
    readFiles();
    indexRows();
    buildTables();
}

World::~World() = default;

void World::readFiles() {
    for (const auto& entry : std::filesystem::directory_iterator(folder())) {
        if (entry.path().extension() != ".json") continue;
        const Value file = readJson(files::read(entry.path()).value_or(""), entry.path());
        // Keeps the files' moments at their distance from now: one written an hour before
        // WRITTEN_FOR becomes an hour before loading.
        shiftMoments(file, Loop::get().date() - WRITTEN_FOR);
        files_[entry.path().stem()] = file;
        // Paths from all files share one map and the directory's order isn't fixed, so a path
        // belongs in one file only: a second would overwrite the first.
        for (const auto& [name, member] : file.members())
            if (name.starts_with('/')) ready_[name] = member;
    }
}

void World::indexRows() {
    const auto index = [this](const RecordType& type, std::vector<std::string> keys, const Value& rows) -> Rows& {
        // The keys must be in place before add uses them. References into a std::map survive later
        // insertions, so the returned table can be kept while others are made.
        Rows& table = rows_[&type] = {std::move(keys)};
        for (const Value& row : rows.items()) table.add(row);
        return table;
    };
    const World& world = *this;
    index(ZizodItemDto::staticType(), {"id"}, world["items"]["items"]);
    index(RuneDto::staticType(), {"id"}, world["items"]["runes"]);
    index(StaticPlayerRole::staticType(), {"id"}, world["roles"]);
    index(SkillDto::staticType(), {"id"}, world["skills"]);
    index(PetDto::staticType(), {"staticId"}, world["heroes"]);
    index(EquipDto::staticType(), {"part", "quality"}, world["growth"]["equips"]);
    index(CloseDto::staticType(), {"closeGrade"}, world["growth"]["close"]);
    index(FateWeaponDto::staticType(), {"name"}, world["growth"]["fateWeapon"]);
    index(ExperienceDto::staticType(), {"id"}, ready("/player/experience")["experiences"]);
    index(ZizodPlayerDto::staticType(), {"id"}, world["people"]["players"]);

    // Monsters go in first, so a monster wins over a hero with the same id.
    Rows& fighters = index(BattleMemberUnitDto::staticType(), {"id"}, world["monsters"]);
    for (const Value& hero : world["heroes"].items()) fighters.add(asFighter(hero));
    Rows& friends = index(FriendPlayerDto::staticType(), {"id"}, {});
    for (const Value& player : world["people"]["players"].items())
        friends.add(fitting(player, FriendPlayerDto::staticType()));
    Rows& members = index(BattleMemberDto::staticType(), {"id"}, {});
    for (const Value& card : world["people"]["cards"].items()) {
        members.add(card["battleMemberDto"]);
        cards_[card["battleMemberDto"]["id"].text()] = card;
    }
}

void World::buildTables() {
    const World& world = *this;
    tables_ = record<DataCacheDto>(Value::map({
        {"grades", world["levels"]},
        {"newbies", world["tutorial"]["newbies"]},
        {"playerRoles", world["roles"]},
        {"configDto", world["constants"]},
        {"vip", world["vip"]},
        {"conditionDesc", world["stages"]["conditions"]},
        {"helpInfo", world["help"]["helpInfo"]},
        {"yokes", world["bonds"]},
        {"items", world["items"]["items"]},
        {"fateWeaponFoster", world["growth"]["fateWeaponFoster"]},
        {"recommendHero", world["lineups"]["recommendHero"]},
        {"recommendLineup", world["lineups"]["recommendLineup"]},
    }));
    tables_->contestStaticPet = make<ContestStaticPetDto>();
    tables_->contestStaticPet->staticPets = listOf(list<PetDto>(world["lineups"]["contestPets"]));
}

const Value& World::row(const RecordType& type, const Value& plain) const {
    const auto table = rows_.find(&type);
    return table == rows_.end() ? NONE : table->second.find(plain);
}

template<class T> Ref<T> World::shared(int id) const {
    // Works only for types whose table is keyed by `id` alone. An unknown id leaves an empty
    // entry, which is simply looked up again next time.
    Ref<Record>& known = shared_[{&T::staticType(), id}];
    if (known) return as<T>(known);
    const Value& found = row(T::staticType(), Value::map({{"id", id}}));
    if (found.isNone()) return {};
    const auto made = make<T>();
    fill(*made, found);
    known = made;
    return made;
}

Ref<Record> World::start(const RecordType& type, const Value& plain) const {
    // Gear names the gear that it is merged from, nine grades deep: a copy of the row shares all that.
    if (&type == &RuneDto::staticType())
        if (const auto gear = shared<RuneDto>(plain["id"].whole())) return make<RuneDto>(*gear);

    const auto record = type.create();
    // Filled before describeUnit, which goes through a hero's equips: they come from this row.
    fill(*record, row(type, plain));
    if (const auto unit = as<PackUnitDto>(record)) describeUnit(*unit, plain["staticId"].whole());
    return record;
}

void World::describeUnit(PackUnitDto& unit, int staticId) const {
    // An unknown id throws. Otherwise the unit takes the row's name and a count of 1, and the row
    // is handed back to be attached.
    const auto describe = [&](const auto& row, const char* kind) {
        if (!row) throw BadMessage("the world has no " + std::string(kind) + " " + std::to_string(staticId));
        unit.name = row->name;
        unit.packType = kind;
        unit.count = 1;
        return row;
    };
    // Items and looks are attached as the shared record itself, so changing one through a unit
    // would change it for all. Gear gets a copy of its own.
    if (const auto stack = as<ZizodPackItemDto>(unit)) stack->item = describe(shared<ZizodItemDto>(staticId), "item");
    if (const auto look = as<PackRoleDto>(unit)) look->role = describe(shared<StaticPlayerRole>(staticId), "role");
    if (const auto gear = as<PackRuneDto>(unit))
        gear->rune = make<RuneDto>(*describe(shared<RuneDto>(staticId), "rune"));
    if (const auto hero = as<PetDto>(unit))
        for (const auto& part : hero->equips) part->petId = staticId;
}

Ref<PackUnitDto> World::unit(int staticId, int count) const {
    const Value plain = Value::map({{"staticId", staticId}, {"count", count}});
    if (shared<ZizodItemDto>(staticId)) return record<ZizodPackItemDto>(plain);
    if (shared<RuneDto>(staticId)) return record<PackRuneDto>(plain);
    // Heroes are looked up with row, as their table is keyed by `staticId` while shared searches
    // by `id`. The count in `plain` isn't part of the key.
    if (!row(PetDto::staticType(), plain).isNone()) return record<PetDto>(plain);
    return shared<StaticPlayerRole>(staticId) ? record<PackRoleDto>(plain) : nullptr;
}

const Value& World::card(const std::string& playerId) const {
    const auto found = cards_.find(playerId);
    return found == cards_.end() ? NONE : found->second;
}

const Value& World::ready(const std::string& path) const {
    const auto found = ready_.find(path);
    return found == ready_.end() ? NONE : found->second;
}

Ref<GeneralResponse> World::readyReply(const std::string& path, const Value& firstArgument) const {
    const Value& all = ready(path);
    // A map with "@record" is the reply itself. Without it, the map holds replies by first
    // argument: for {"1": a, "2": b} and argument 2, b is taken.
    const Value reply = records(all.isMap() && !all.has("@record") ? all[firstArgument.toText()] : all);
    if (reply.isList()) return listOf(reply.items());
    return as<GeneralResponse>(reply);
}

} // namespace zizod::practice

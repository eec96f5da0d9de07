#include "practice/archive.h"

#include "base/log.h"
#include "messages/catalogue.h"
#include "messages/pet.h"
#include "platform/compression.h"
#include "practice/states.h"
#include "practice/world.h"
#include "wire/message_body.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

namespace zizod::practice {
namespace {

/// Folders for new files: while they are being written, and once all of them are.
constexpr auto DRAFTS = "drafts", COMPLETE = "complete";

/// What a record of these classes can't do without. One of them that is a feature's state begins anew.
const std::map<std::string_view, std::vector<std::string_view>> NEEDED_PARTS = {
    {"Account", {"player"}},
    {"Challenge", {"head", "mine"}},
    {"Draws", {"made"}},
    {"GodSoulInfoDto", {"upLvPay", "fashionInfos"}},
    {"Guild", {"head"}},
    {"Guilds", {"all"}},
    {"Ladder", {"ids"}},
    {"Lineup", {"member"}},
    {"PackRuneDto", {"rune"}},
    {"PetDto", {"quality", "star", "closeDto", "fateWeapon", "activeSkill"}},
    {"PetSkillDto", {"skill"}},
    {"SavedBattle", {"challenge"}},
    {"ZizodPackItemDto", {"item"}},
};

/// A new one of the same thing: of goods, heroes and god souls the world has one with all its parts.
Ref<Record> newOne(Record& record) {
    const World& world = World::get();
    Ref<Record> one;
    if (const auto unit = as<PackUnitDto>(record)) one = world.unit(unit->staticId, 1);
    if (const auto soul = as<GodSoulInfoDto>(record))
        one = world.record<GodSoulInfoDto>(world["growth"]["godSoul"][size_t(soul->soulLv)]);
    return one && &one->recordType() == &record.recordType() ? one : record.recordType().create();
}

/// What the world says of goods, heroes and skills holds for those, too, that were saved before it said so. Their
/// numbers stay as they are.
void describeAnew(Record& record) {
    const World& world = World::get();
    if (const auto stack = as<ZizodPackItemDto>(record))
        if (const auto today = as<ZizodPackItemDto>(world.unit(stack->staticId, 1))) {
            stack->name = stack->item->name = today->name;
            stack->item->desc = today->item->desc;
            stack->item->comeFrom = today->item->comeFrom;
        }
    if (const auto hero = as<PetDto>(record))
        if (const auto today = as<PetDto>(world.unit(hero->staticId, 1)))
            hero->passiveSkillDesc = today->passiveSkillDesc;
    if (const auto skill = as<SkillDto>(record)) {
        const auto today = world.record<SkillDto>(Value::map({{"id", skill->id}}));
        if (!today->desc.empty()) skill->desc = today->desc;
    }
}

bool tidy(Record& record);

bool isUsable(const Value& value) {
    const auto record = as<Record>(value);
    return record ? tidy(*record) : !value.isNone();
}

/// A file lacks something after somebody's own changes, or since a record's class isn't known any more. A missing part
/// becomes what it is in a new one, and lists lose their empty places, for which nothing that is saved has a use:
/// cards are dealt anew. Returns false for a record that lacks what it needs; whatever holds it does without it, too.
bool tidy(Record& record) {
    Ref<Record> fresh;
    for (const Field& field : record.recordType().fields) {
        const Value value = field.get(record);
        Value::Items items = value.items();
        if (!isUsable(value)) {
            if (!fresh) fresh = newOne(record);
            field.set(record, field.get(*fresh));
        } else if (std::erase_if(items, std::not_fn(isUsable)) > 0) {
            field.set(record, Value::list(items));
        }
    }
    describeAnew(record);
    const auto needed = NEEDED_PARTS.find(record.className());
    return needed == NEEDED_PARTS.end() || std::ranges::all_of(needed->second, [&](std::string_view part) {
               const Value value = record.recordType().field(part)->get(record);
               return value.isList() ? value.size() > 0 : !value.isNone();
           });
}

} // namespace

Archive::Archive(Path folder) : folder_(std::move(folder)) {
    if (folder_.empty()) return;
    files::makeFolder(folder_);
    if (::access(folder_.c_str(), W_OK | X_OK) == 0)
        lock_ = ::open((folder_ / "lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0666);
    if (lock_ < 0) throw std::runtime_error("Can't write to the folder " + folder_.string());
    const bool free = ::flock(lock_, LOCK_EX | LOCK_NB) == 0;
    if (free && moveIntoPlace()) return;
    ::close(lock_);
    throw std::runtime_error((free ? "Can't write to the folder " : "Another gateway keeps its accounts in ") +
                             folder_.string());
}

Archive::~Archive() {
    if (lock_ >= 0) ::close(lock_);
}

std::vector<std::string> Archive::names() const {
    std::vector<std::string> names;
    if (folder_.empty()) return names;
    for (const auto& entry : std::filesystem::directory_iterator(folder_)) names.push_back(entry.path().filename());
    std::ranges::sort(names);
    return names;
}

Ref<Record> Archive::read(const std::string& name, const std::function<bool(Record&)>& sound) {
    static const RecordCatalogue catalogue{messageCatalogue().all(), SavedRecords::all()};
    if (folder_.empty() || !files::exists(folder_ / name)) return {};
    // It may be sound, and belong to another user of the system.
    if (::access((folder_ / name).c_str(), R_OK) != 0)
        throw std::runtime_error("May not read the file " + (folder_ / name).string());
    try {
        const Bytes plain = inflate(files::read(folder_ / name).value_or(""), LARGEST_MESSAGE);
        const auto record = as<Record>(readAmf(plain, catalogue));
        if (!record || !tidy(*record) || !sound(*record)) throw BadMessage("it holds something else");
        written_[name] = plain;
        return record;
    } catch (const std::exception& error) {
        setAside(name, error.what());
        return {};
    }
}

void Archive::setAside(const std::string& name, const std::string& reason) {
    const Path file = folder_ / name;
    std::string aside = file.string() + ".damaged";
    for (int number = 2; files::exists(aside); ++number) aside = file.string() + ".damaged" + std::to_string(number);
    // Going on with the file in its place would end in its being overwritten.
    if (!files::move(file, aside)) throw std::runtime_error("Can't set aside the damaged file " + file.string());
    logLine(file.string() + " is damaged (" + reason + "). It was set aside as " + aside);
}

bool Archive::write(const std::map<std::string, Ref<Record>>& records) {
    if (folder_.empty()) return true;
    std::map<std::string, Bytes> changed;
    bool saved = true;
    for (const auto& [name, record] : records) {
        Bytes plain = writeAmf(record);
        if (plain.size() > LARGEST_MESSAGE)
            saved = false; // It couldn't be read again.
        else if (plain != written_[name])
            changed[name] = std::move(plain);
    }
    if (writeTogether(changed))
        for (auto& [name, plain] : changed) written_[name] = std::move(plain);
    else
        saved = false;
    if (saved != failing_) return saved;
    failing_ = !saved;
    logLine(saved ? "The folder " + folder_.string() + " can be written again."
                  : "Can't write all accounts to the folder " + folder_.string() +
                        ". The game goes on, but what happens is lost unless that is mended before the gateway ends.");
    return saved;
}

/// Only one step counts: the one that gives the folder of the new files its other name.
bool Archive::writeTogether(const std::map<std::string, Bytes>& files) const {
    if (files.empty()) return true;
    if (!moveIntoPlace()) return false;
    const Path drafts = folder_ / DRAFTS;
    const bool written = std::ranges::all_of(
        files, [&](const auto& file) { return files::write(drafts / file.first, deflate(file.second)); });
    if (written && files::move(drafts, folder_ / COMPLETE)) {
        moveIntoPlace(); // What fails is made up for at the next call or start.
        return true;
    }
    files::remove(drafts);
    return false;
}

bool Archive::moveIntoPlace() const {
    const Path complete = folder_ / COMPLETE;
    files::remove(folder_ / DRAFTS);
    if (!files::exists(complete)) return true;
    for (const auto& file : std::filesystem::directory_iterator(complete))
        if (!files::move(file.path(), folder_ / file.path().filename())) return false;
    files::remove(complete);
    return true;
}

} // namespace zizod::practice

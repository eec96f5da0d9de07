/*
 * Reads, writes and copies record fields through their run-time tables, and looks those tables up.
 * `FieldType::get` and `set` switch on the kind; lists and references go to helpers that use the
 * typed functions in the table, and lists come back to `get` and `set` for their items.
 * `copyRecord` and `deepCopy` call each other in the same way down through nested records.
 * `addFields` fills the tables on which all of this depends.
 */
#include "wire/record_type.h"

#include "base/text.h"
#include "wire/record_family.h"

#include <algorithm>

namespace zizod {
namespace {

using Kind = FieldType::Kind;

// The flag serves as the fallback for what is no number, so true counts as 1.
double asNumber(const Value& value) { return value.isText() ? toNumber(value.text()) : value.number(value.flag()); }

// The limits come before the cast, which is undefined outside the range: -3 gives 0 and 5e9 gives
// 4294967295. NaN fails the comparison and gives 0 too.
uint32_t asUnsigned(double number) { return number > 0 ? static_cast<uint32_t>(std::min(number, 4294967295.0)) : 0; }

[[noreturn]] void refuse(const FieldType& type, const Value& value) {
    const auto record = as<Record>(value);
    const std::string found(record ? record->className() : value.isList() ? "list" : value.isMap() ? "map" : "value");
    throw BadMessage("a " + found + " stands where " + type.name() + " belongs");
}

void setRecord(const FieldType& type, void* slot, const Value& value) {
    const auto record = as<Record>(value);
    // A record must be of the field's class or derived from it, because `hold` casts unchecked.
    // Without a record, none and a plain map pass and empty the reference.
    if (record ? !record->recordType().is(type.record()) : !value.isNone() && !value.isMap()) refuse(type, value);
    type.hold(slot, record.get());
}

// None becomes a missing list and an empty list stays empty, which `getList` tells apart again.
// The list is replaced before its items are set, so if one is refused, those before it are set and
// the rest keep their defaults.
void setList(const FieldType& type, void* slot, const Value& value) {
    if (!value.isNone() && !value.isList()) refuse(type, value);
    char* item = type.renew(slot, value.isNone() ? -1 : std::ssize(value.items()));
    for (const Value& one : value.items()) type.item->set(std::exchange(item, item + type.item->size), one);
}

Value getList(const FieldType& type, const void* slot) {
    const auto [first, count] = type.items(slot);
    if (count < 0) return {};
    Value::Items items;
    items.reserve(count);
    for (ptrdiff_t i = 0; i < count; ++i) items.push_back(type.item->get(first + i * type.item->size));
    return Value::list(std::move(items));
}

// Unlike `plainValue`, this remembers nothing: a record that is referred to twice becomes two
// copies, and a circle of records would never end.
Value deepCopy(const Value& value) {
    if (const auto record = as<Record>(value)) return copyRecord(*record);
    Value copy = value.isList() ? Value::list() : value.isMap() ? Value::map() : value;
    for (const Value& item : value.items()) copy.push(deepCopy(item));
    for (const auto& [name, member] : value.members()) copy.editMembers().emplace_back(name, deepCopy(member));
    return copy;
}

} // namespace

std::string FieldType::name() const {
    if (kind == Kind::record) return std::string(record().name());
    if (kind == Kind::list) return "list of " + item->name();
    // Indexed by `Kind`, so the order must be that of the enum's first six; record and list have
    // returned above.
    constexpr const char* plain[] = {"int", "uint", "double", "bool", "string", "object"};
    return plain[static_cast<int>(kind)];
}

Value FieldType::get(const void* slot) const {
    switch (kind) {
    case Kind::whole: return *static_cast<const int32_t*>(slot);
    case Kind::unsignedWhole: return *static_cast<const uint32_t*>(slot);
    case Kind::real: return *static_cast<const double*>(slot);
    case Kind::flag: return *static_cast<const bool*>(slot);
    case Kind::text: return *static_cast<const std::string*>(slot);
    case Kind::value: return *static_cast<const Value*>(slot);
    // The value refers to the same record, so a change through it shows in the field. `deepCopy`
    // is there for a separate one.
    case Kind::record: return Ref<Record>(held(slot));
    case Kind::list: return getList(*this, slot);
    }
    return {};
}

void FieldType::set(void* slot, const Value& value) const {
    // Relies on the order of the enum: the five kinds before `value` are the plain ones. The check
    // comes before the slot is touched.
    if (kind < Kind::value && value.identity()) refuse(*this, value);
    switch (kind) {
    case Kind::whole: *static_cast<int32_t*>(slot) = toWhole(asNumber(value)); break;
    case Kind::unsignedWhole: *static_cast<uint32_t*>(slot) = asUnsigned(asNumber(value)); break;
    case Kind::real: *static_cast<double*>(slot) = asNumber(value); break;
    case Kind::flag: *static_cast<bool*>(slot) = asNumber(value) != 0; break;
    case Kind::text: *static_cast<std::string*>(slot) = value.toText(); break;
    case Kind::value: *static_cast<Value*>(slot) = value; break;
    case Kind::record: setRecord(*this, slot, value); break;
    case Kind::list: setList(*this, slot, value); break;
    }
}

// "a.b.PetDto" gives "a.b::PetDto". Without a dot `rfind` finds nothing and both halves are the
// whole alias: "PetDto::PetDto".
std::string RecordType::pushKey() const {
    return std::string(alias.substr(0, alias.rfind('.'))).append("::").append(name());
}

// Walks up the bases and compares addresses, so a class must have a single table.
bool RecordType::is(const RecordType& other) const {
    const RecordType* type = this;
    while (type && type != &other) type = type->base;
    return type != nullptr;
}

const Field* RecordType::field(std::string_view name) const {
    for (const Field& one : fields)
        if (one.name == name) return &one;
    return nullptr;
}

// The keys are views into the aliases, so the tables must outlive the catalogue. A later class
// with the same key takes the entry, while `all_` keeps both.
RecordCatalogue::RecordCatalogue(std::initializer_list<Family> families) {
    for (const Family& family : families) all_.insert(all_.end(), family.begin(), family.end());
    for (const RecordType* type : all_) byAlias_[type->alias] = byName_[type->name()] = type;
}

const RecordType* RecordCatalogue::withAlias(std::string_view alias) const {
    const auto found = byAlias_.find(alias);
    return found == byAlias_.end() ? nullptr : found->second;
}

// The name goes first. An alias with a dot can't be mistaken for a name, which is cut after the
// last dot.
const RecordType* RecordCatalogue::named(std::string_view name) const {
    const auto found = byName_.find(name);
    return found == byName_.end() ? withAlias(name) : found->second;
}

void describing::Describer::addFields(RecordType& type, std::string_view names,
                                      std::initializer_list<Member> members) const {
    // The inherited fields must come first, since `ownFields` skips as many as the base has. Their
    // offsets stay right because they too are counted from the `Record` part.
    if (type.base) type.fields = type.base->fields;
    for (const Member& member : members) {
        const size_t comma = names.find(',');
        const ptrdiff_t offset = static_cast<const char*>(member.slot) - reinterpret_cast<const char*>(&sample);
        type.fields.push_back({trimmed(names.substr(0, comma)), member.type, offset});
        // For "id, name" the first round takes "id" and leaves " name". In the last round `comma`
        // is npos, so `substr` takes all that is left and npos + 1 wraps to 0, which removes
        // nothing.
        names.remove_prefix(comma + 1);
    }
}

std::string_view Record::className() const { return recordType().name(); }

Ref<Record> copyRecord(const Record& original) {
    // Created from the original's own class, so a derived record stays one when it is copied
    // through its base. `received` is not in the table and needs its own line.
    const auto copy = original.recordType().create();
    copy->received = original.received;
    for (const Field& field : original.recordType().fields) field.set(*copy, deepCopy(field.get(original)));
    return copy;
}

} // namespace zizod

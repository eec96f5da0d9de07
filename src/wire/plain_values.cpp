/*
 * Turns values that hold records into maps and lists for JSON, and such maps back into records.
 * Both ways walk the value recursively: `changed` rebuilds lists and maps around what the given
 * step returns, and the field tables of the record classes tell what to read or set. On the way
 * back, a map's class comes from its own class member or from the field that it fills.
 */
#include "wire/plain_values.h"

#include "platform/json.h"

namespace zizod {
namespace {

// Unwraps nested lists: a list of lists of PetDto gives PetDto, and a list of numbers gives null.
const RecordType* classOf(const FieldType& type) {
    if (type.item) return classOf(*type.item);
    return type.record ? &type.record() : nullptr;
}

/// A list or map with each of its values changed; every other value as it is.
template<class Change> Value changed(const Value& value, Change change) {
    Value result = value.isList() ? Value::list() : value.isMap() ? Value::map() : value;
    for (const Value& item : value.items()) result.push(change(item));
    for (const auto& [name, member] : value.members()) result.editMembers().emplace_back(name, change(member));
    return result;
}

/// A record's map is many times its size, so one that is referred to again and again is made only once.
Value plainValue(const Value& value, std::unordered_map<const Record*, Value>& made) {
    const auto record = as<Record>(value);
    if (!record) return changed(value, [&](const Value& part) { return plainValue(part, made); });
    if (const auto known = made.find(record.get()); known != made.end()) return known->second;
    Value::Members members{{"@class", std::string(record->recordType().alias)}};
    for (const Field& field : record->recordType().fields)
        members.emplace_back(field.name, plainValue(field.get(*record), made));
    // The entry is made only once the fields are done, so records must not refer to each other in
    // a circle.
    return made[record.get()] = Value::map(std::move(members));
}

} // namespace

Value plainValue(const Value& value) {
    std::unordered_map<const Record*, Value> made;
    return plainValue(value, made);
}

std::string dump(const Value& value) { return writeJson(plainValue(value)); }

Value RecordBuilder::build(const Value& plain, const RecordType* expected) const {
    if (const Value* name = plain.find(classMember_)) {
        expected = catalogue_.named(name->text());
        if (!expected) throw BadMessage("there is no record " + name->toText());
    }
    // A list hands `expected` on to its items. A map comes here only without a class, so its
    // members start with none either.
    if (!expected || !plain.isMap()) return changed(plain, [&](const Value& part) { return build(part, expected); });
    const auto record = start(*expected, plain);
    fill(*record, plain);
    return record;
}

Ref<Record> RecordBuilder::start(const RecordType& type, const Value&) const { return type.create(); }

void RecordBuilder::fill(Record& record, const Value& plain) const {
    // Taken from the record itself, since an overriding `start` may return another class than the
    // one it was given.
    const RecordType& type = record.recordType();
    // A field that `plain` leaves out keeps what it had when `start` returned.
    for (const auto& [name, member] : plain.members()) {
        if (name == classMember_) continue;
        const Field* field = type.field(name);
        if (!field) throw BadMessage(std::string(type.name()) + " has no field " + name);
        field->set(record, build(member, classOf(*field->type)));
    }
}

} // namespace zizod

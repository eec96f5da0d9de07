#pragma once

#include "wire/record.h"

#include <functional>
#include <span>
#include <stdexcept>
#include <unordered_map>
#include <vector>

namespace zizod {

/// Bytes or values that are not what the protocol allows.
struct BadMessage : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// What is known at run time of a field's C++ type. A slot is the address of a field, or of an item in a list.
struct FieldType {
    enum class Kind : char { whole, unsignedWhole, real, flag, text, value, record, list };

    /// The items of a list in memory; `count` is -1 for a missing list.
    struct Items {
        const char* first;
        ptrdiff_t count;
    };

    /// Such as "list of PetDto".
    std::string name() const;
    Value get(const void* slot) const;
    /// None gives the default, and numbers, flags and texts turn into each other. An object of no known class leaves a
    /// record's place empty. Throws `BadMessage` for all else that doesn't fit.
    void set(void* slot, const Value& value) const;

    Kind kind;
    size_t size;

    // Of a reference to a record:
    const RecordType& (*record)();
    Record* (*held)(const void* slot);
    void (*hold)(void* slot, Record* record);

    // Of a list:
    const FieldType* item;
    Items (*items)(const void* slot);
    /// Replaces the list by so many default items, or by a missing one for -1, and returns the first item's slot.
    char* (*renew)(void* slot, ptrdiff_t count);
};

/// One field of a record class.
struct Field {
    void* slot(Record& record) const { return reinterpret_cast<char*>(&record) + offset; }
    const void* slot(const Record& record) const { return reinterpret_cast<const char*>(&record) + offset; }
    Value get(const Record& record) const { return type->get(slot(record)); }
    void set(Record& record, const Value& value) const { type->set(slot(record), value); }

    std::string_view name;
    const FieldType* type;
    ptrdiff_t offset;
};

/// What is known at run time of a record class. Codec, dump, factory and push dispatch all work from this table.
struct RecordType {
    /// The last part of the alias.
    std::string_view name() const { return alias.substr(alias.rfind('.') + 1); }
    /// The alias with "::" before the name.
    std::string pushKey() const;
    /// True for this class and for its bases.
    bool is(const RecordType& other) const;
    /// Null when it has none of that name.
    const Field* field(std::string_view name) const;
    std::span<const Field> ownFields() const { return std::span(fields).subspan(base ? base->fields.size() : 0); }

    std::string_view alias;
    const RecordType* base;
    size_t size;
    Ref<Record> (*create)();
    std::vector<Field> fields; ///< The inherited ones come first.
};

/// The record classes that a reader knows.
class RecordCatalogue {
public:
    using Family = std::vector<const RecordType*>;

    RecordCatalogue(std::initializer_list<Family> families = {});

    const Family& all() const { return all_; }
    /// Null for an unknown alias.
    const RecordType* withAlias(std::string_view alias) const;
    /// For what people write: an alias or a class name. Of two classes with one name it finds the later one.
    const RecordType* named(std::string_view name) const;

private:
    Family all_;
    std::unordered_map<std::string_view, const RecordType*> byAlias_, byName_;
};

} // namespace zizod

#pragma once

#include "wire/record_type.h"

namespace zizod {

/// The value with every record in it turned into a map whose member "@class" holds the alias: what JSON can hold.
Value plainValue(const Value& value);

/// One line of JSON, for logs and failed tests.
std::string dump(const Value& value);

/// Makes records of plain values. A map becomes a record where a member names its class, by alias or by name, or where
/// the field that it fills has a class. Throws `BadMessage` for an unknown class or field and for what doesn't fit.
class RecordBuilder {
public:
    explicit RecordBuilder(const RecordCatalogue& catalogue, std::string classMember = "@class")
        : catalogue_(catalogue), classMember_(std::move(classMember)) {}
    virtual ~RecordBuilder() = default;

    /// `expected` is the class of a map that names none; in a list, of its items.
    Value build(const Value& plain, const RecordType* expected = nullptr) const;

protected:
    /// The record into which the members of `plain` are then written.
    virtual Ref<Record> start(const RecordType& type, const Value& plain) const;
    void fill(Record& record, const Value& plain) const;

private:
    const RecordCatalogue& catalogue_;
    std::string classMember_;
};

} // namespace zizod

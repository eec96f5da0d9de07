#pragma once

#include "base/ref.h"
#include "base/time.h"
#include "base/value.h"
#include "wire/many.h"

#include <cstdint>
#include <string>
#include <string_view>

namespace zizod {

struct RecordType;

/// The base of all that travels on the wire: a plain struct, shared and changed in place, whose last line is `RECORD`.
/// Its fields are `int32_t`, `uint32_t`, `double`, `bool`, `std::string`, `Ref` to a record, `Value`, or `Many` of
/// these. A text that the server left out is empty.
class Record : public Counted {
public:
    virtual const RecordType& recordType() const = 0;
    /// Such as "PetDto".
    std::string_view className() const;

    /// Replies bring records by the thousand, so the room of freed ones is kept for the next.
    static void* operator new(size_t size);
    static void operator delete(void* room, size_t size);

    /// When it was read from the wire, in loop time. The seconds that a record tells count from here.
    Ms received{};
};

/// The record that a value holds; empty when it holds something else.
template<class T> Ref<T> as(const Value& value) { return value.object<T>(); }

/// A copy that shares nothing with the original.
Ref<Record> copyRecord(const Record& original);
template<class T> Ref<T> copyOf(const Ref<T>& original) {
    return original ? static_cast<T*>(copyRecord(*original).get()) : nullptr;
}

} // namespace zizod

/// Names a record's base (`Record` when it has none), its name on the wire and its own fields in their order. In a
/// header this costs three declarations: the description is built in the one source file that lists the record in a
/// `RECORD_FAMILY`.
#define RECORD(Self, Base, alias, ...)                                                                                 \
    static const ::zizod::RecordType& staticType();                                                                    \
    const ::zizod::RecordType& recordType() const override;                                                            \
    template<class Describer> auto describe(Describer describer) {                                                     \
        return describer.template record<Self, Base>(alias, #__VA_ARGS__ __VA_OPT__(, ) __VA_ARGS__);                  \
    }

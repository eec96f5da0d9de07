/*
 * Builds a record class's run-time table out of its C++ types. `TypeOf` maps a field's type to a
 * constant `FieldType`, and `Describer` pairs these with the addresses of the fields in a sample
 * object, from which `addFields` works out names and offsets. `RECORD_FAMILY` writes the functions
 * that `RECORD` declared and lists the tables for a catalogue. A table is built when its
 * `staticType` is first called, after that of its base.
 */
#pragma once

#include "wire/record_type.h"

#include <type_traits>

namespace zizod::describing {

using Kind = FieldType::Kind;

template<class T> struct TypeOf {
    // The condition depends on T, so it fails only when a field of an unlisted type asks for this
    // template, not when the header is read.
    static_assert(sizeof(T) == 0,
                  "A record's field is an int32_t, uint32_t, double, bool, std::string, Ref to a record, "
                  "Value, or Many of these.");
};
template<class T, Kind kind> struct Plain { static constexpr FieldType type{.kind = kind, .size = sizeof(T)}; };
template<> struct TypeOf<int32_t> : Plain<int32_t, Kind::whole> {};
template<> struct TypeOf<uint32_t> : Plain<uint32_t, Kind::unsignedWhole> {};
template<> struct TypeOf<double> : Plain<double, Kind::real> {};
template<> struct TypeOf<bool> : Plain<bool, Kind::flag> {};
template<> struct TypeOf<std::string> : Plain<std::string, Kind::text> {};
template<> struct TypeOf<Value> : Plain<Value, Kind::value> {};

// `record` holds the function and not its table, so classes may refer to themselves or to each
// other: calling it during the description would enter a static that is still being built. `hold`
// casts without a check, so the caller must first make sure of the class, as `setRecord` does.
template<class R> struct TypeOf<Ref<R>> {
    static Record* held(const void* slot) { return static_cast<const Ref<R>*>(slot)->get(); }
    static void hold(void* slot, Record* record) { *static_cast<Ref<R>*>(slot) = static_cast<R*>(record); }
    static constexpr FieldType type{
        .kind = Kind::record, .size = sizeof(Ref<R>), .record = R::staticType, .held = held, .hold = hold};
};

template<class T> struct TypeOf<Many<T>> {
    // A missing list and an empty one stay apart: -1 for the first, 0 for the second. The address
    // holds only until the list changes.
    static FieldType::Items items(const void* slot) {
        const auto& list = *static_cast<const Many<T>*>(slot);
        return {reinterpret_cast<const char*>(list.data()), list.missing() ? -1 : std::ssize(list)};
    }
    static char* renew(void* slot, ptrdiff_t count) {
        auto& list = *static_cast<Many<T>*>(slot);
        list = count < 0 ? Many<T>() : Many<T>(std::vector<T>(count));
        return reinterpret_cast<char*>(list.data());
    }
    static constexpr FieldType type{
        .kind = Kind::list, .size = sizeof(Many<T>), .item = &TypeOf<T>::type, .items = items, .renew = renew};
};

/// Builds a class's table from one object of it, whose fields `RECORD` hands over.
struct Describer {
    struct Member {
        const FieldType* type;
        const void* slot;
    };

    // `names` is the text of the same macro arguments that give `fields`, so both have the same
    // order and number.
    template<class Self, class Base, class... Fields>
    RecordType record(std::string_view alias, std::string_view names, Fields&... fields) const {
        static_assert(std::is_base_of_v<Base, Self>);
        RecordType type{.alias = alias, .size = sizeof(Self), .create = []() -> Ref<Record> { return make<Self>(); }};
        // A null base marks a class directly under `Record`, which has no table of its own.
        if constexpr (!std::is_same_v<Base, Record>) type.base = &Base::staticType();
        addFields(type, names, {Member{&TypeOf<Fields>::type, &fields}...});
        return type;
    }
    void addFields(RecordType& type, std::string_view names, std::initializer_list<Member> members) const;

    const Record& sample;
};

// Only the addresses inside the sample count, never its contents, and the table keeps offsets
// instead of pointers, so the sample may go when this returns. R must be default constructible.
template<class R> RecordType describe() {
    R sample;
    return sample.describe(Describer{sample});
}

} // namespace zizod::describing

/// Builds the tables of up to 80 records and defines `RecordCatalogue::Family function()`, which lists them.
#define RECORD_FAMILY(function, ...)                                                                                   \
    RECORD_EACH(RECORD_DEFINE, __VA_ARGS__)                                                                            \
    ::zizod::RecordCatalogue::Family function() { return {RECORD_EACH(RECORD_LIST, __VA_ARGS__)}; }

// The static gives one table per class at a fixed address, on which `RecordType::is` relies when
// it compares pointers.
#define RECORD_DEFINE(R)                                                                                               \
    const ::zizod::RecordType& R::staticType() {                                                                       \
        static const auto type = ::zizod::describing::describe<R>();                                                   \
        return type;                                                                                                   \
    }                                                                                                                  \
    const ::zizod::RecordType& R::recordType() const { return staticType(); }
#define RECORD_LIST(R) &R::staticType(),

// Applies a macro to each argument; every further scan of the text unfolds one more of them.
#define RECORD_EACH(macro, ...) RECORD_SCAN(RECORD_NEXT(macro, __VA_ARGS__))
// A macro isn't expanded again inside its own expansion. So `RECORD_AGAIN` is left without its
// parentheses, which `RECORD_CALL` supplies too late for this scan; the next scan turns it into
// `RECORD_NEXT` for the remaining arguments. `__VA_OPT__` ends the chain after the last one.
#define RECORD_NEXT(macro, first, ...) macro(first) __VA_OPT__(RECORD_AGAIN RECORD_CALL(macro, __VA_ARGS__))
#define RECORD_AGAIN() RECORD_NEXT
#define RECORD_CALL ()
// Each level scans its argument once and then four times over through the level below: 1 + 4 x 1 =
// 5 scans, 1 + 4 x 5 = 21, and 1 + 4 x 21 = 85 here, enough for the 80 records promised.
#define RECORD_SCAN(...) RECORD_SCAN16(RECORD_SCAN16(RECORD_SCAN16(RECORD_SCAN16(__VA_ARGS__))))
#define RECORD_SCAN16(...) RECORD_SCAN4(RECORD_SCAN4(RECORD_SCAN4(RECORD_SCAN4(__VA_ARGS__))))
#define RECORD_SCAN4(...) RECORD_SCAN1(RECORD_SCAN1(RECORD_SCAN1(RECORD_SCAN1(__VA_ARGS__))))
#define RECORD_SCAN1(...) __VA_ARGS__

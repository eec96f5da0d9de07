#pragma once

#include "base/ref.h"

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace zizod {

/// A value whose kind is open: what JSON, the wire and native kits carry. Lists, maps and objects are shared between
/// copies. Reading never fails: a value of another kind gives the fallback, a missing member gives none.
class Value {
public:
    enum class Kind : char { none, flag, whole, real, text, list, map, object };
    using Items = std::vector<Value>;
    using Members = std::vector<std::pair<std::string, Value>>; ///< In order of insertion.

    Value() = default;
    Value(std::nullptr_t) {}
    template<std::integral N> Value(N number) : kind_(std::same_as<N, bool> ? Kind::flag : Kind::whole) {
        number_ = static_cast<double>(number);
    }
    Value(double number) : kind_(Kind::real), number_(number) {}
    Value(std::string text);
    Value(const char* text) : Value(std::string(text)) {}
    /// Any counted object, such as a record; an empty reference is none.
    template<class T> Value(const Ref<T>& object) : kind_(object ? Kind::object : Kind::none), shared_(object) {}

    static Value list(Items items = {});
    static Value map(Members members = {});

    Kind kind() const { return kind_; }
    bool isNone() const { return kind_ == Kind::none; }
    bool isNumber() const { return kind_ == Kind::whole || kind_ == Kind::real; }
    bool isText() const { return kind_ == Kind::text; }
    bool isList() const { return kind_ == Kind::list; }
    bool isMap() const { return kind_ == Kind::map; }

    bool flag(bool fallback = false) const { return kind_ == Kind::flag ? number_ != 0 : fallback; }
    double number(double fallback = 0) const { return isNumber() ? number_ : fallback; }
    /// A number without its fraction, kept within the range of the type.
    int32_t whole(int32_t fallback = 0) const;
    const std::string& text() const;
    /// A text as it is, a number or flag in words, all else empty.
    std::string toText() const;
    template<class T> Ref<T> object() const { return kind_ == Kind::object ? as<T>(shared_) : nullptr; }

    const Items& items() const;
    const Members& members() const;
    /// The items of a list or the members of a map.
    size_t size() const;
    bool has(std::string_view name) const { return find(name) != nullptr; }
    const Value* find(std::string_view name) const;
    const Value& operator[](std::string_view name) const;
    const Value& operator[](size_t index) const;

    /// These change the shared list or map; a value of another kind becomes an empty one first.
    Items& editItems();
    Members& editMembers();
    void push(Value item) { editItems().push_back(std::move(item)); }
    void set(std::string name, Value member);

    /// The same for all copies of one list, map or object; null for the other kinds.
    const void* identity() const { return kind_ >= Kind::list ? shared_.get() : nullptr; }
    /// Numbers by value, lists and maps by content, objects by identity.
    bool operator==(const Value& other) const;

private:
    Kind kind_ = Kind::none;
    double number_ = 0;
    Ref<Counted> shared_;
};

} // namespace zizod

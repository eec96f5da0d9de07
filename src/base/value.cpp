/*
 * Implements a value as a kind, a number and a counted reference. Flags and numbers use the
 * number; texts, lists and maps sit in a Box whose content type follows from the kind. Readers
 * test the kind before they open the box and otherwise return a shared empty object. Editors work
 * on the box in place, so copies of a list or map see each other's changes.
 */
#include "base/value.h"

#include "base/text.h"

#include <algorithm>

namespace zizod {
namespace {

template<class Content> struct Box : Counted {
    explicit Box(Content content) : content(std::move(content)) {}
    Content content;
};

// The cast is unchecked: the caller must have made sure that the kind matches Content and that the
// box exists.
template<class Content> Content& unbox(const Ref<Counted>& box) { return static_cast<Box<Content>&>(*box).content; }

// One static object per type lets readers return references that stay valid after the call.
template<class Content> const Content& nothing() {
    static const Content empty;
    return empty;
}

} // namespace

Value::Value(std::string text) : kind_(Kind::text), shared_(make<Box<std::string>>(std::move(text))) {}

Value Value::list(Items items) {
    Value value;
    value.editItems() = std::move(items);
    return value;
}

Value Value::map(Members members) {
    Value value;
    value.editMembers() = std::move(members);
    return value;
}

int32_t Value::whole(int32_t fallback) const { return isNumber() ? toWhole(number_) : fallback; }

const std::string& Value::text() const { return isText() ? unbox<std::string>(shared_) : nothing<std::string>(); }

std::string Value::toText() const {
    if (kind_ == Kind::flag) return flag() ? "true" : "false";
    return isNumber() ? numberText(number_) : text();
}

const Value::Items& Value::items() const { return isList() ? unbox<Items>(shared_) : nothing<Items>(); }

const Value::Members& Value::members() const { return isMap() ? unbox<Members>(shared_) : nothing<Members>(); }

size_t Value::size() const { return isMap() ? members().size() : items().size(); }

const Value* Value::find(std::string_view name) const {
    // A value that is no map has no members here, so the result is null. If a map was built with a
    // name twice, the first one is found.
    for (const auto& [key, member] : members())
        if (key == name) return &member;
    return nullptr;
}

const Value& Value::operator[](std::string_view name) const {
    const Value* member = find(name);
    // Returning an empty value instead of failing lets lookups be chained through missing members.
    return member ? *member : nothing<Value>();
}

const Value& Value::operator[](size_t index) const {
    return index < items().size() ? items()[index] : nothing<Value>();
}

Value::Items& Value::editItems() {
    // The exchange sets the new kind and tells the old one in one step. A change of kind gives
    // this value a box of its own; copies keep the former content.
    if (std::exchange(kind_, Kind::list) != Kind::list) shared_ = make<Box<Items>>(Items());
    return unbox<Items>(shared_);
}

Value::Members& Value::editMembers() {
    if (std::exchange(kind_, Kind::map) != Kind::map) shared_ = make<Box<Members>>(Members());
    return unbox<Members>(shared_);
}

void Value::set(std::string name, Value member) {
    Members& all = editMembers();
    // An existing name keeps its place in the order; a new one goes to the end.
    const auto former = std::ranges::find(all, name, &Members::value_type::first);
    if (former != all.end())
        former->second = std::move(member);
    else
        all.emplace_back(std::move(name), std::move(member));
}

bool Value::operator==(const Value& other) const {
    // Comes before the test of kinds so that a whole 1 equals a real 1.0.
    if (isNumber() && other.isNumber()) return number_ == other.number_;
    if (kind_ != other.kind_) return false;
    // Flags have no box, so their references are equal and the number decides.
    if (shared_ == other.shared_) return number_ == other.number_;
    switch (kind_) {
    case Kind::text: return text() == other.text();
    case Kind::list: return items() == other.items();
    case Kind::map:
        // Order does not matter: {a, b} equals {b, a}.
        return size() == other.size() && std::ranges::all_of(members(), [&](const auto& member) {
                   const Value* theirs = other.find(member.first);
                   return theirs && *theirs == member.second;
               });
    // Objects reach this point only when their references differ.
    default: return false;
    }
}

} // namespace zizod

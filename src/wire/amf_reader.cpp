#include "platform/loop.h"
#include "wire/amf.h"
#include "wire/amf_format.h"
#include "wire/byte_stream.h"
#include "wire/record_type.h"

#include <bit>
#include <deque>
#include <set>

namespace zizod {
namespace {

using namespace amf;
using Kind = FieldType::Kind;

constexpr size_t LARGEST_COST = 128 << 20;
constexpr size_t TYPICAL_OBJECT = 24; // bytes on the wire

[[noreturn]] void fail(const char* why) { throw BadMessage(why); }

[[gnu::always_inline]] inline uint32_t readU29(ByteReader& in) {
    const uint8_t first = in.byte();
    if (first < 0x80) return first;
    uint32_t bits = first & 0x7F;
    for (int i = 0; i < 2; ++i) {
        const uint8_t byte = in.byte();
        if (byte < 0x80) return bits << 7 | byte;
        bits = bits << 7 | (byte & 0x7F);
    }
    return bits << 8 | in.byte();
}

[[gnu::always_inline]] inline int32_t readInteger(ByteReader& in) {
    return static_cast<int32_t>(readU29(in) << 3) >> 3;
}

/// Reads one message. Fields go straight into their records; a `Value` is made only where the kind is open, or where
/// the server has sent another kind than the field's.
class Reader {
public:
    Reader(std::string_view bytes, const RecordCatalogue& catalogue) : in_(bytes), catalogue_(catalogue) {
        targets_.reserve(bytes.size() / TYPICAL_OBJECT);
    }

    Value value() { return value(marker()); }

private:
    struct Traits {
        const RecordType* type; ///< Null for an unknown class.
        bool dynamic;
        std::vector<Field> members; ///< One that the class lacks has no type.
        std::set<const Field*> filled;
    };

    /// What later references may name. A reference costs as much, and reaches as deep, as its target did.
    struct Target {
        Value value;
        const FieldType* listType = nullptr; ///< Of a list that went straight into a field.
        void* place = nullptr;               ///< That field, or the record that `value` holds.
        uint32_t cost = 0;
        int height = 0; ///< 0 while it is being read.
    };

    Marker marker() { return static_cast<Marker>(in_.byte()); }

    uint32_t u29() { return readU29(in_); }
    double number() { return std::bit_cast<double>(in_.number<uint64_t>()); }

    void charge(size_t bytes) {
        if ((cost_ += bytes) > LARGEST_COST) fail("the message is too large");
    }

    void reach(int depth) {
        if (depth > DEEPEST) fail("the message is nested too deeply");
        deepest_ = std::max(deepest_, depth);
    }

    /// Every item takes at least a byte, so a count is refuted before any room is made for it.
    size_t counted(size_t count, size_t itemSize) {
        if (count > in_.left()) fail("a count exceeds the message");
        charge(count * itemSize);
        return count;
    }

    std::string_view text() { return text(u29()); }

    [[gnu::always_inline]] std::string_view text(uint32_t head) {
        std::string_view found;
        if (head & INLINE) {
            found = in_.take(head >> 1);
            if (!found.empty()) texts_.push_back(found);
        } else {
            if (head >> 1 >= texts_.size()) fail("a reference names no text");
            found = texts_[head >> 1];
        }
        charge(found.size());
        return found;
    }

    const Target& referred(uint32_t index) {
        if (index >= targets_.size()) fail("a reference names no object");
        const Target& target = targets_[index];
        if (!target.height) fail("an object contains itself");
        charge(target.cost);
        reach(depth_ + target.height);
        return target;
    }

    /// Enters what `read` reads into the table of targets; the result is good until the next is entered.
    template<class Read> Target& entered(Read read) {
        const size_t index = targets_.size(), costBefore = cost_;
        targets_.emplace_back();
        charge(sizeof(Target));
        const int deepestBefore = std::exchange(deepest_, 0);
        reach(++depth_);
        read();
        Target& target = targets_[index];
        target.cost = cost_ - costBefore;
        target.height = deepest_ - --depth_;
        deepest_ = std::max(deepest_, deepestBefore);
        return target;
    }

    Value value(Marker kind) {
        switch (kind) {
        case Marker::undefined:
        case Marker::null: return {};
        case Marker::no: return false;
        case Marker::yes: return true;
        case Marker::integer: return readInteger(in_);
        case Marker::number: return number();
        case Marker::string: charge(sizeof(std::string)); return std::string(text());
        default: break;
        }
        if (kind > Marker::dictionary) fail("a value is of no known kind");
        return valueOf(target(kind));
    }

    static Value valueOf(const Target& target) {
        return target.listType ? target.listType->get(target.place) : target.value;
    }

    /// Reads a value of the kinds that can be referred to, or a reference to one.
    const Target& target(Marker kind) {
        const uint32_t head = u29();
        if (!(head & INLINE)) return referred(head >> 1);
        const Traits* described = kind == Marker::object ? &traits(head) : nullptr;
        Value read;
        Ref<Record> made;
        Target& target = entered([&] {
            if (described && described->type)
                read = made = record(*described);
            else
                read = described ? map(*described) : compound(kind, head >> 1);
        });
        target.value = std::move(read);
        target.place = made.get();
        return target;
    }

    Value compound(Marker kind, size_t count) {
        switch (kind) {
        case Marker::date: return number();
        case Marker::array: return array(count);
        case Marker::dictionary: return dictionary(count);
        case Marker::xmlDocument:
        case Marker::xml:
        case Marker::byteArray: return std::string(in_.take(counted(count, 1)));
        default: return vector(kind, count);
        }
    }

    /// Names and values, up to an empty name.
    void namedMembers(Value::Members& members) {
        for (auto name = text(); !name.empty(); name = text()) {
            charge(sizeof(Value::Members::value_type));
            members.emplace_back(name, value());
        }
    }

    Value array(size_t count) {
        Value::Members members;
        namedMembers(members);
        Value::Items items(counted(count, sizeof(Value)));
        for (Value& item : items) item = value();
        if (members.empty()) return Value::list(std::move(items));
        charge(count * sizeof(Value::Members::value_type));
        for (size_t i = 0; i < count; ++i) members.emplace_back(std::to_string(i), items[i]);
        return Value::map(std::move(members));
    }

    Value vector(Marker kind, size_t count) {
        in_.byte();                               // whether its length is fixed
        if (kind == Marker::objectVector) text(); // the class of its items
        Value::Items items(counted(count, sizeof(Value)));
        for (Value& item : items) {
            item = kind == Marker::intVector      ? Value(in_.number<int32_t>())
                   : kind == Marker::uintVector   ? Value(in_.number<uint32_t>())
                   : kind == Marker::numberVector ? Value(number())
                                                  : value();
        }
        return Value::list(std::move(items));
    }

    Value dictionary(size_t count) {
        in_.byte(); // whether its keys are weak
        Value::Members members;
        for (size_t left = counted(count, sizeof(Value::Members::value_type)); left > 0; --left) {
            std::string name = value().toText();
            members.emplace_back(std::move(name), value());
        }
        return Value::map(std::move(members));
    }

    /// A field that was filled twice would hold more than a reference to its first list is charged for.
    static const Field* fieldNamed(const Traits& traits, std::string_view name) {
        const Field* field = traits.type ? traits.type->field(name) : nullptr;
        if (traits.filled.contains(field)) fail("a field is named twice");
        return field;
    }

    const Traits& traits(uint32_t head) {
        if (!(head & INLINE_TRAITS)) {
            if (head >> 2 >= traits_.size()) fail("a reference names no class");
            return traits_[head >> 2];
        }
        if (head & EXTERNALIZABLE) fail("an object has an encoding of its own");
        charge(sizeof(Traits));
        Traits read{catalogue_.withAlias(text()), (head & DYNAMIC) != 0};
        read.members.resize(counted(head >> 4, sizeof(Field)));
        for (Field& member : read.members) {
            member.name = text();
            const Field* field = fieldNamed(read, member.name);
            if (!field) continue;
            member = *field;
            read.filled.insert(field);
        }
        return traits_.emplace_back(std::move(read));
    }

    Value map(const Traits& traits) {
        Value::Members members;
        members.reserve(counted(traits.members.size(), sizeof(Value::Members::value_type)));
        for (const Field& member : traits.members) {
            charge(member.name.size());
            members.emplace_back(member.name, value());
        }
        if (traits.dynamic) namedMembers(members);
        return Value::map(std::move(members));
    }

    Ref<Record> record(const Traits& traits) {
        charge(traits.type->size);
        Ref<Record> made = traits.type->create();
        made->received = now_;
        fillMembers(*made, traits);
        if (traits.dynamic) fillNamed(*made, traits);
        return made;
    }

    void fillNamed(Record& record, const Traits& traits) {
        Value::Members members;
        namedMembers(members);
        for (const auto& [name, member] : members)
            if (const Field* field = fieldNamed(traits, name)) field->set(record, member);
    }

    /// Most of the time of reading is spent here, so numbers and flags are read with the position in a register.
    void fillMembers(Record& record, const Traits& traits) {
        ByteReader in = in_;
        for (const Field& member : traits.members) {
            const auto kind = static_cast<Marker>(in.byte());
            const Kind wanted = member.type ? member.type->kind : Kind::value;
            void* slot = member.slot(record);
            if (kind == Marker::integer && wanted == Kind::whole) {
                *static_cast<int32_t*>(slot) = readInteger(in);
            } else if ((kind == Marker::no || kind == Marker::yes) && wanted == Kind::flag) {
                *static_cast<bool*>(slot) = kind == Marker::yes;
            } else {
                in_ = in;
                if (kind == Marker::string && wanted == Kind::text)
                    fillText(*static_cast<std::string*>(slot));
                else if (kind == Marker::array && wanted == Kind::list)
                    fillList(*member.type, slot);
                else if (member.type)
                    fill(kind, *member.type, slot);
                else
                    value(kind);
                in = in_;
            }
        }
        in_ = in;
    }

    [[gnu::always_inline]] void fillText(std::string& field) {
        const std::string_view read = text(readU29(in_));
        // Constructing it anew is much faster than assigning to it.
        if (!read.empty() || !field.empty()) field = std::string(read);
    }

    void fill(Marker kind, const FieldType& type, void* slot) {
        if (type.kind != Kind::record || (kind != Marker::object && kind != Marker::null))
            return type.set(slot, value(kind));
        if (kind == Marker::null) return type.hold(slot, nullptr);
        const Target& found = target(kind);
        auto* record = found.listType ? nullptr : static_cast<Record*>(found.place);
        if (record && record->recordType().is(type.record())) return type.hold(slot, record);
        type.set(slot, valueOf(found));
    }

    /// Only for a record's own fields: their slots stay where they are for as long as the table holds the record.
    void fillList(const FieldType& type, void* slot) {
        const ByteReader start = in_;
        const uint32_t head = u29();
        const bool plainList = head & INLINE && in_.byte() == INLINE; // an empty name follows: no named members
        if (!plainList) {
            in_ = start;
            return type.set(slot, value(Marker::array));
        }
        Target& target = entered([&] {
            const size_t count = counted(head >> 1, std::max(type.item->size, sizeof(Value)));
            char* first = type.renew(slot, count);
            for (size_t i = 0; i < count; ++i) fill(marker(), *type.item, first + i * type.item->size);
        });
        target.listType = &type;
        target.place = slot;
    }

    ByteReader in_;
    const RecordCatalogue& catalogue_;
    const Ms now_ = Loop::get().now();
    std::vector<std::string_view> texts_;
    std::deque<Traits> traits_;
    std::vector<Target> targets_;
    size_t cost_ = 0;
    int depth_ = 0, deepest_ = 0;
};

} // namespace

Value readAmf(std::string_view bytes, const RecordCatalogue& catalogue) { return Reader(bytes, catalogue).value(); }

Value readAmf(std::string_view bytes) { return readAmf(bytes, {}); }

} // namespace zizod

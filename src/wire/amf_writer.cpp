#include "wire/amf.h"
#include "wire/amf_format.h"
#include "wire/byte_stream.h"
#include "wire/record_type.h"

#include <bit>

namespace zizod {
namespace {

using namespace amf;
using Kind = FieldType::Kind;

/// Writes one message. Its tables point into the value that is being written.
class Writer {
public:
    Bytes write(const Value& root) {
        value(root, 1);
        return std::move(out_);
    }

private:
    void marker(Marker kind) { out_ += static_cast<char>(kind); }

    void u29(size_t bits) {
        if (bits >> 29) throw BadMessage("a length exceeds 29 bits");
        if (bits >> 21) {
            for (const int shift : {22, 15, 8}) out_ += static_cast<char>(bits >> shift | 0x80);
            out_ += static_cast<char>(bits);
            return;
        }
        for (const int shift : {14, 7})
            if (bits >> shift) out_ += static_cast<char>(bits >> shift | 0x80);
        out_ += static_cast<char>(bits & 0x7F);
    }

    void text(std::string_view text) {
        if (!text.empty()) {
            const auto [known, fresh] = texts_.try_emplace(text, texts_.size());
            if (!fresh) return u29(known->second << 1);
        }
        u29(text.size() << 1 | INLINE);
        out_ += text;
    }

    void number(double number, bool whole) {
        if (whole && number >= SMALLEST_INTEGER && number <= LARGEST_INTEGER) {
            marker(Marker::integer);
            return u29(static_cast<int32_t>(number) & 0x1FFFFFFF);
        }
        marker(Marker::number);
        appendBigEndian(out_, std::bit_cast<uint64_t>(number));
    }

    /// Begins an array or object. False when it was written before: then a reference has taken its place.
    bool begin(Marker kind, const void* identity, int depth) {
        if (depth > DEEPEST) throw BadMessage("the value is nested too deeply");
        marker(kind);
        const auto [known, fresh] = targets_.try_emplace(identity, targets_.size());
        if (!fresh) u29(known->second << 1);
        return fresh;
    }

    bool beginArray(const void* identity, size_t count, int depth) {
        if (!begin(Marker::array, identity, depth)) return false;
        u29(count << 1 | INLINE);
        text("");
        return true;
    }

    /// Null stands for the class of anonymous objects.
    void traits(const RecordType* type) {
        const auto [known, fresh] = traits_.try_emplace(type, traits_.size());
        if (!fresh) return u29(known->second << 2 | INLINE);
        u29((type ? type->fields.size() << 4 : DYNAMIC) | INLINE_TRAITS | INLINE);
        text(type ? type->alias : "");
        if (!type) return;
        for (const Field& field : type->fields) text(field.name);
    }

    void value(const Value& value, int depth) {
        switch (value.kind()) {
        case Value::Kind::none: return marker(Marker::null);
        case Value::Kind::flag: return marker(value.flag() ? Marker::yes : Marker::no);
        case Value::Kind::whole: return number(value.number(), true);
        case Value::Kind::real: return number(value.number(), false);
        case Value::Kind::text: marker(Marker::string); return text(value.text());
        case Value::Kind::list: return list(value, depth);
        case Value::Kind::map: return map(value, depth);
        case Value::Kind::object:
            if (const auto held = as<Record>(value)) return record(*held, depth);
            throw BadMessage("only records can be written as objects");
        }
    }

    void list(const Value& list, int depth) {
        if (!beginArray(list.identity(), list.size(), depth)) return;
        for (const Value& item : list.items()) value(item, depth + 1);
    }

    void map(const Value& map, int depth) {
        if (!begin(Marker::object, map.identity(), depth)) return;
        traits(nullptr);
        for (const auto& [name, member] : map.members()) {
            if (name.empty()) throw BadMessage("a member without a name cannot be written");
            text(name);
            value(member, depth + 1);
        }
        text("");
    }

    void record(const Record& record, int depth) {
        if (!begin(Marker::object, &record, depth)) return;
        traits(&record.recordType());
        for (const Field& one : record.recordType().fields) field(*one.type, one.slot(record), depth + 1);
    }

    void field(const FieldType& type, const void* slot, int depth) {
        switch (type.kind) {
        case Kind::whole: return number(*static_cast<const int32_t*>(slot), true);
        case Kind::text: marker(Marker::string); return text(*static_cast<const std::string*>(slot));
        case Kind::list: return listField(type, slot, depth);
        default: return value(type.get(slot), depth);
        }
    }

    void listField(const FieldType& type, const void* slot, int depth) {
        const auto [first, count] = type.items(slot);
        if (count < 0) return marker(Marker::null);
        if (!beginArray(slot, count, depth)) return;
        for (ptrdiff_t i = 0; i < count; ++i) field(*type.item, first + i * type.item->size, depth + 1);
    }

    Bytes out_;
    std::unordered_map<std::string_view, size_t> texts_;
    std::unordered_map<const void*, size_t> targets_, traits_;
};

} // namespace

Bytes writeAmf(const Value& value) { return Writer().write(value); }

} // namespace zizod

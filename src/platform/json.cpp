/*
 * Turns JSON into values and back with rapidjson. For reading, the parser sends its events to
 * `Builder`, which keeps a stack of the open lists and maps and puts each new value into the
 * innermost. Numbers arrive as text and go through `numberOf`. For writing, `write` walks the
 * value recursively and mends text on the way. Both directions stop at a depth limit, which also
 * bounds the recursion.
 */
#include "platform/json.h"

#include "platform/bad_document.h"

#include <charconv>
#include <cmath>
#include <rapidjson/error/en.h>
#include <rapidjson/memorystream.h>
#include <rapidjson/reader.h>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>
#include <unordered_map>

namespace zizod {
namespace {

constexpr size_t DEEPEST_VALUE = 200, LARGEST_TEXT = 64 << 20;

/// The parser's own exact conversion has undefined behaviour for some numbers, such as 0E38, and strangers write JSON.
/// What a double can't hold is 0.
Value numberOf(std::string_view digits) {
    const char* end = digits.data() + digits.size();
    int64_t whole = 0;
    // Only text that is an integer to its last character stays one. "12" does, while "1.5" and
    // "1e3" stop early and an integer beyond 64 bits is out of range, so all three are read as
    // doubles.
    if (const auto read = std::from_chars(digits.data(), end, whole); read.ec == std::errc() && read.ptr == end)
        return whole;
    double real = 0;
    // On a number out of range from_chars leaves `real` as it was, so 1e999 gives 0.
    std::from_chars(digits.data(), end, real);
    return real;
}

/// Builds a value from the parser's events. The functions bear the names that the parser calls.
class Builder : public rapidjson::BaseReaderHandler<rapidjson::UTF8<>, Builder> {
public:
    Value result;

    bool Null() { return add({}); }
    bool Bool(bool flag) { return add(flag); }
    bool RawNumber(const char* text, unsigned size, bool) { return add(numberOf({text, size})); }
    bool String(const char* text, unsigned size, bool) { return add(std::string(text, size)); }
    // The name waits here for the value that follows it.
    bool Key(const char* text, unsigned size, bool) { return key_.assign(text, size), true; }
    bool StartObject() { return enter(Value::map()); }
    bool StartArray() { return enter(Value::list()); }
    bool EndObject(unsigned) { return open_.pop_back(), true; }
    bool EndArray(unsigned) { return open_.pop_back(), true; }

private:
    struct Open {
        Value holder;
        std::unordered_map<std::string, size_t> places = {}; // Searching the members would take quadratic time.
    };

    bool enter(Value holder) {
        // The new holder goes into its parent first, while `key_` still has its name; the keys
        // inside it will overwrite that. What is added later goes in through the copy on `open_`,
        // so this relies on copies of a list or map sharing their contents.
        add(holder);
        open_.push_back({std::move(holder)});
        // False makes the parser stop with a termination error. The 200th open holder passes, the
        // 201st doesn't.
        return open_.size() <= DEEPEST_VALUE;
    }

    bool add(Value value) {
        // With nothing open this is the outermost value.
        if (open_.empty()) return result = std::move(value), true;
        auto& [holder, places] = open_.back();
        if (holder.isList()) return holder.push(std::move(value)), true;
        // The size before the insertion is the index of the new member. A repeated name keeps its
        // first place and takes the last value: {"a":1,"b":2,"a":3} gives a = 3, then b = 2.
        const auto [place, isNew] = places.try_emplace(key_, holder.size());
        if (isNew) holder.editMembers().emplace_back(key_, Value());
        holder.editMembers()[place->second].second = std::move(value);
        return true;
    }

    std::vector<Open> open_;
    std::string key_;
};

void writeText(rapidjson::Writer<rapidjson::StringBuffer>& writer, std::string_view text) {
    // The writer escapes what it must but doesn't check the encoding, so malformed bytes are
    // replaced beforehand, in names as well as in values.
    const std::string wellFormed = encodeUtf8(decodeUtf8(text));
    writer.String(wellFormed.data(), wellFormed.size());
}

void write(rapidjson::Writer<rapidjson::StringBuffer>& writer, const Value& value, size_t depth) {
    // The outermost value has depth 0, so depth 200 is still written and 201 throws.
    if (depth > DEEPEST_VALUE) throw std::runtime_error("A value is nested too deeply for JSON.");
    if (value.isList()) {
        writer.StartArray();
        for (const Value& item : value.items()) write(writer, item, depth + 1);
        writer.EndArray();
    } else if (value.isMap()) {
        writer.StartObject();
        for (const auto& [name, member] : value.members()) {
            writeText(writer, name);
            write(writer, member, depth + 1);
        }
        writer.EndObject();
    } else if (value.isText()) {
        writeText(writer, value.text());
    } else if (value.isNumber() && std::isfinite(value.number())) {
        const std::string digits = numberText(value.number());
        // The digits go out unchanged, so `numberText` alone decides how a number looks.
        writer.RawValue(digits.data(), digits.size(), rapidjson::kNumberType);
    } else if (value.kind() == Value::Kind::flag) {
        writer.Bool(value.flag());
    } else {
        writer.Null();
    }
}

} // namespace

Value readJson(const Bytes& text, const std::string& name) {
    if (text.size() > LARGEST_TEXT) throw BadDocument(name, "too large");
    // A UTF-8 byte order mark is skipped, as the parser would take it for a broken value. Error
    // offsets count from `body`, which is why that is what `BadDocument` gets.
    const std::string_view body = std::string_view(text).substr(text.starts_with("\xEF\xBB\xBF") ? 3 : 0);
    rapidjson::MemoryStream stream(body.data(), body.size());
    Builder builder;
    const auto result = rapidjson::Reader().Parse<rapidjson::kParseNumbersAsStringsFlag>(stream, builder);
    if (!result.IsError()) return builder.result;
    // `Builder` returns false only in `enter`, for depth, so a termination error can mean nothing
    // else.
    const bool tooDeep = result.Code() == rapidjson::kParseErrorTermination;
    throw BadDocument(name, body, result.Offset(), tooDeep ? "nested too deeply" : GetParseError_En(result.Code()));
}

Bytes writeJson(const Value& value) {
    rapidjson::StringBuffer text;
    rapidjson::Writer writer(text);
    write(writer, value, 0);
    return {text.GetString(), text.GetSize()};
}

} // namespace zizod

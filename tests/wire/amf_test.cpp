/*
 * Holds the AMF reader and writer to bytes written out by hand, so that a mistake shared by both
 * would still show. Values are given as JSON; for records, a catalogue of two sample classes lets
 * the reader turn class names into objects. Further tests cover shared objects, fields that get
 * another kind of value, malformed or oversized input, the compressed message body and records
 * built from JSON. Input that must be refused ends in BadMessage.
 */
#include "hex.h"
#include "platform/compression.h"
#include "platform/json.h"
#include "platform/loop.h"
#include "wire/message_body.h"
#include "wire/plain_values.h"
#include "wire/record_family.h"

#include <gmock/gmock.h>

namespace zizod {
namespace sample {

struct Leaf : Record {
    int32_t n = 0;
    RECORD(Leaf, Record, "t.L", n)
};

// Has Leaf's n as well, so messages may name it among the members of a "t.T".
struct Tree : Leaf {
    uint32_t u = 0;
    double d = 0;
    std::string s;
    Ref<Tree> t;
    Many<int32_t> a, b;
    RECORD(Tree, Leaf, "t.T", u, d, s, t, a, b)
};

RECORD_FAMILY(records, Leaf, Tree)

} // namespace sample

namespace {

using namespace sample;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::ThrowsMessage;

const RecordCatalogue catalogue{records()};

/// Reads an object of class "t.T" with two members of one letter each.
Ref<Tree> treeWith(char first, char second, const std::string& values) {
    // 23 hex is 2 members times 16 plus the low bits 0011, which announce a class written out
    // here. A text's length is doubled plus 1: 07 for the three bytes of "t.T", 03 for each
    // one-letter name. The values follow in the order of the names.
    return as<Tree>(readAmf(hex("0A 23 07") + "t.T\x03" + first + "\x03" + second + hex(values), catalogue));
}

TEST(Amf, ValuesHaveTheirPrescribedBytes) {
    // Whole numbers go out in groups of seven bits: 128 is 1 x 128 + 0, hence 81 00. From
    // 268435456 up and below -268435456 they no longer fit and become doubles. A repeated text
    // becomes a reference, 06 00 here, and the second object refers to the layout of the first.
    const std::pair<const char*, const char*> cases[] = {
        {"null", "01"},
        {"true", "03"},
        {"127", "04 7F"},
        {"128", "04 81 00"},
        {"16384", "04 81 80 00"},
        {"2097151", "04 FF FF 7F"},
        {"2097152", "04 80 C0 80 00"},
        {"268435455", "04 BF FF FF FF"},
        {"-1", "04 FF FF FF FF"},
        {"-268435456", "04 C0 80 80 00"},
        {"268435456", "05 41 B0 00 00 00 00 00 00"},
        {"-268435457", "05 C1 B0 00 00 01 00 00 00"},
        {"0.5", "05 3F E0 00 00 00 00 00 00"},
        {R"(["", "星", "", "星"])", "09 09 01  06 01  06 07 E6 98 9F  06 01  06 00"},
        {R"([{"a": []}, {"a": false}])", "09 05 01  0A 0B 01 03 61 09 01 01 01  0A 01 00 02 01"},
    };
    for (const auto& [json, bytes] : cases) {
        EXPECT_EQ(writeAmf(readJson(json)), hex(bytes)) << json;
        EXPECT_EQ(readAmf(hex(bytes)), readJson(json)) << json;
    }
}

TEST(Amf, KindsThatWeNeverWriteAreReadAndCountAsTargets) {
    // In the second row the list is object 0, the date 1 and the bytes 2. So 0C 04 points to 4 / 2
    // = 2, "hi", and 08 02 to 1, the date; a kind that took no place would shift both.
    const std::pair<const char*, const char*> cases[] = {
        {"00", "null"},
        {"09 09 01  08 01 40 00 00 00 00 00 00 00  0C 05 68 69  0C 04  08 02", R"([2, "hi", "hi", 2])"},
        {"09 03 03 6B 04 01 01 04 02", R"({"k": 1, "0": 2})"},
        {"0D 03 00 FF FF FF FE", "[-2]"},
        {"0E 03 00 FF FF FF FE", "[4294967294]"},
        {"10 03 00 03 2A 03", "[true]"},
        {"11 03 00 04 05 02", R"({"5": false})"},
        {"0A 1B 03 58 03 61 04 01 03 62 04 02 01", R"({"a": 1, "b": 2})"},
    };
    for (const auto& [bytes, json] : cases) EXPECT_EQ(dump(readAmf(hex(bytes))), dump(readJson(json))) << bytes;
}

TEST(Amf, OneObjectStaysOneObjectAndIsStamped) {
    const auto shared = make<Tree>(), holder = make<Tree>();
    holder->t = shared;
    holder->a = {1};
    // Marks the list as present though it holds nothing. The other tree's b is never touched and
    // must arrive as missing.
    holder->b.clear();
    shared->u = 4'000'000'000;
    shared->d = -0.25;
    const Value map = Value::map({{"k", 1}});
    // Moves the clock on first, so that a stamp that was never set is unlikely to equal now().
    Loop::get().step(3);

    const Value read = unpackMessage(packMessage(Value::list({holder, map, shared, map})), catalogue);
    const auto tree = as<Tree>(read[0]);
    EXPECT_EQ(tree->t, as<Tree>(read[2]));
    EXPECT_EQ(read[1].identity(), read[3].identity());
    EXPECT_EQ(dump(tree), dump(holder));
    const Value plain = plainValue(read);
    EXPECT_EQ(plain[0]["t"].identity(), plain[2].identity());
    EXPECT_FALSE(tree->b.missing());
    EXPECT_TRUE(tree->t->b.missing());
    EXPECT_EQ(tree->t->received, Loop::get().now());
}

TEST(Amf, FieldsTakeWhatFitsThem) {
    EXPECT_EQ(treeWith('n', 's', "05 41 DA CB EC 10 00 00 00  01")->n, 1798287424);
    // The bytes are infinity, which is cut to the largest value the field holds.
    EXPECT_EQ(treeWith('n', 's', "05 7F F0 00 00 00 00 00 00  01")->n, INT32_MAX);
    EXPECT_EQ(treeWith('n', 's', "01  04 2A")->s, "42");
    // The class has no x, but its list must still be read to its end, or n would take its value
    // from the wrong place.
    EXPECT_EQ(treeWith('x', 'n', "09 03 01 06 03 61  04 05")->n, 5);
    // An object of an unknown class becomes null, and reading goes on with n.
    EXPECT_EQ(treeWith('t', 'n', "0A 03 03 58  04 05")->t, nullptr);
    // The tree is object 0 and the first list 1, so 09 02 gives b the content of a.
    EXPECT_THAT(treeWith('a', 'b', "09 05 01 04 01 04 02  09 02")->b, ElementsAre(1, 2));
    EXPECT_EQ(as<Leaf>(readAmf(hex("0A 0B 07") + "t.L\x03n" + hex("04 09 01"), catalogue))->n, 9);

    EXPECT_THROW(treeWith('n', 's', "09 01 01  01"), BadMessage);
    EXPECT_THROW(treeWith('a', 's', "04 01  01"), BadMessage);
    // The object is a "t.L", and a Leaf doesn't fit a field for a Tree.
    EXPECT_THROW(treeWith('t', 's', "0A 03 07 74 2E 4C  01"), BadMessage);
}

/// An array of arrays, each of which holds `times` references to the one before it.
Bytes chainOfReferences(int length, int times) {
    Value all = Value::list({Value::list()});
    // Since the list starts with one item, all[i] is the newest. With two references each, the
    // size doubles at each link when written out in full, while the bytes grow only a little.
    for (int i = 0; i < length; ++i) all.push(Value::list(Value::Items(times, all[i])));
    return writeAmf(all);
}

TEST(Amf, HostileInputIsRefused) {
    Bytes deep;
    // Each array starts inside the one before it; without a limit, a recursive reader would run
    // out of stack.
    for (int i = 0; i < 100'000; ++i) deep += hex("09 03 01");
    // Depth and size count through references too: the chain of 300 is flat in its bytes, 40
    // doublings make about 10^12 lists, and 2000 uses of one text of 100,000 letters make 200
    // million.
    const std::pair<Bytes, const char*> cases[] = {
        {"", "end of data"},
        {hex("06 0B 61"), "end of data"},
        {hex("12"), "no known kind"},
        {hex("06 00"), "names no text"},
        {hex("0A 00"), "names no object"},
        {hex("0A 01"), "names no class"},
        {hex("0A 07 03 58"), "encoding of its own"},
        {hex("09 FF FF FF FF 01"), "count exceeds"},
        {hex("0A FF FF FF F3 01"), "count exceeds"},
        {hex("09 03 01 09 00"), "contains itself"},
        {hex("0A 23 07 74 2E 54 03 61 02 01 01"), "named twice"},
        {hex("0A 1B 07 74 2E 54 03 61 01 02 01 01"), "named twice"},
        {deep, "nested too deeply"},
        {chainOfReferences(300, 1), "nested too deeply"},
        {chainOfReferences(40, 2), "too large"},
        {writeAmf(Value::list(Value::Items(2000, std::string(100'000, 'x')))), "too large"},
    };
    for (const auto& one : cases)
        EXPECT_THAT([&] { readAmf(one.first, catalogue); }, ThrowsMessage<BadMessage>(HasSubstr(one.second)));
}

TEST(MessageBody, IsAZlibStreamOfBoundedSize) {
    for (const Value& message : {Value("short"), Value(std::string(5000, 'x'))}) {
        const Bytes body = packMessage(message);
        EXPECT_EQ(inflate(body, 6000), writeAmf(message));
        EXPECT_LT(body.size(), 100);
        // A body that isn't compressed is accepted as well.
        EXPECT_EQ(unpackMessage(writeAmf(message), catalogue), message);
    }
    // Packs to little, but the text alone reaches the limit and its kind and length come on top.
    EXPECT_THROW(unpackMessage(packMessage(std::string(LARGEST_MESSAGE, 'x')), catalogue), BadMessage);
}

TEST(RecordBuilder, MakesRecordsOfJsonAndRefusesWhatTheyLack) {
    const auto build = [](const char* json) { return RecordBuilder(catalogue).build(readJson(json)); };
    // The inner object names no class; the type of the field t decides it.
    const auto tree = as<Tree>(build(R"({"@class": "t.T", "t": {"n": 2, "a": [3]}})"));
    EXPECT_THAT(tree->t->a, ElementsAre(3));
    EXPECT_EQ(dump(build(dump(tree).c_str())), dump(tree));

    const auto copy = copyOf(tree);
    // The copy has a tree of its own at t, so the change must not reach the original.
    copy->t->n = 5;
    EXPECT_EQ(tree->t->n, 2);
    EXPECT_THAT(copy->t->a, ElementsAre(3));

    EXPECT_THROW(build(R"({"@class": "t.X"})"), BadMessage);
    // Only Tree has u. Here an unknown member is refused, whereas the AMF reader passes over one.
    EXPECT_THROW(build(R"({"@class": "t.L", "u": 1})"), BadMessage);
}

} // namespace
} // namespace zizod

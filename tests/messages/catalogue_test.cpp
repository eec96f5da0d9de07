/*
 * Checks that the message records survive the way over the wire. `Filler` makes plain values for
 * each record type, `RecordBuilder` turns them into a record, and after packing and unpacking the
 * dump must equal that of the plain values. Further tests compare the fields' offsets with the
 * memory layout, read files written by another codec and run the fuzz targets over the corpus.
 */
#include "fuzz_targets.h"
#include "messages/catalogue.h"
#include "messages/framework.h"
#include "messages/mail.h"
#include "messages/player.h"
#include "platform/files.h"
#include "wire/message_body.h"
#include "wire/plain_values.h"

#include <gmock/gmock.h>

#include <set>

namespace zizod {
namespace {

/// Makes plain values for whole records in which no two fields hold the same.
class Filler {
public:
    // `depth` limits the nesting, so types that contain themselves come to an end. With 1, the
    // records directly inside are filled and those inside them are null.
    Value record(const RecordType& type, int depth) {
        Value plain = Value::map({{"@class", std::string(type.alias)}});
        for (const Field& field : type.fields) plain.set(std::string(field.name), value(*field.type, depth));
        return plain;
    }

    /// Flags have only two values; a round for each bit of their running number tells them apart.
    int flagBit = 0;

private:
    Value value(const FieldType& type, int depth) {
        using Kind = FieldType::Kind;
        // Nested values count too, so the number is unique within the whole record and swapped
        // fields show up in the dump.
        const int n = ++made_;
        switch (type.kind) {
        // The fifth flag, binary 101, is true, false, true, false in the rounds 0 to 3. Four
        // rounds tell 15 flags apart.
        case Kind::flag: return bool(++flags_ >> flagBit & 1);
        case Kind::text: return "文" + std::to_string(n);
        case Kind::value: return Value::map({{"open", n}});
        case Kind::record: return depth ? record(type.record(), depth - 1) : Value();
        // The second item gets depth 0, so a list of records ends with a null, which must travel
        // too.
        case Kind::list: return Value::list({value(*type.item, depth), value(*type.item, 0)});
        // Numbers alternate between small, negative and very large: 3 gives 3, 4 gives -4, and 5
        // gives `INT32_MAX` - 5.
        default: return n % 3 == 0 ? n : n % 3 == 1 ? -n : INT32_MAX - n;
        }
    }

    int made_ = 0, flags_ = 0;
};

TEST(Catalogue, EveryFieldOfEveryRecordTravelsThereAndBack) {
    const RecordCatalogue& catalogue = messageCatalogue();
    std::set<std::string_view> aliases;
    for (const RecordType* type : catalogue.all()) {
        aliases.insert(type->alias);
        for (int bit = 0; bit < 4; ++bit) {
            // A new filler each round starts the counters again, so only the flags differ between
            // rounds.
            Filler filler;
            filler.flagBit = bit;
            const Value plain = filler.record(*type, 1);
            const Value back = unpackMessage(packMessage(RecordBuilder(catalogue).build(plain)), catalogue);
            ASSERT_EQ(&as<Record>(back)->recordType(), type);
            ASSERT_EQ(dump(back), dump(plain));
        }
    }
    // The set drops duplicates, so equal sizes mean that no two types share an alias.
    EXPECT_EQ(aliases.size(), catalogue.all().size());
    EXPECT_GE(aliases.size(), 389);
    EXPECT_EQ(DuplicateLoginNotify::staticType().pushKey(), "cn.morun.player.msg::DuplicateLoginNotify");
}

/// A member that is declared but left out of `RECORD` would never travel; it shows as a gap between the fields.
TEST(Catalogue, NoMemberIsLeftOutOfItsRecordLine) {
    for (const RecordType* type : messageCatalogue().all()) {
        size_t end = sizeof(Record);
        for (const Field& field : type->fields) {
            const size_t alignment = std::min<size_t>(field.type->size, 8);
            // Each field must start at the first aligned place after the one before. After an end
            // of 20, a field of 8 bytes belongs at 24; if it lies at 32, something undeclared is
            // between them.
            EXPECT_EQ(field.offset, (end + alignment - 1) / alignment * alignment) << type->name() << "." << field.name;
            end = field.offset + field.type->size;
        }
        // The same check for what follows the last field: the size may exceed its end only by the
        // padding to a multiple of 8.
        EXPECT_EQ(type->size, (end + 7) / 8 * 8) << type->name();
    }
}

Value foreign(const std::string& name) {
    return readAmf(files::read("tests/messages/foreign/" + name + ".amf").value(), messageCatalogue());
}

TEST(Catalogue, ReadsWhatAnotherCodecWrote) {
    const auto backpack = as<ZizodBackpackDto>(foreign("backpack"));
    EXPECT_EQ(backpack->serial, 7);
    ASSERT_EQ(backpack->packs.size(), 3);
    EXPECT_EQ(backpack->packs[1], nullptr);
    const auto first = as<ZizodPackItemDto>(backpack->packs[0]), last = as<ZizodPackItemDto>(backpack->packs[2]);
    // 127 is the largest count that fits in one byte of AMF's variable-length integers, and 16384
    // the smallest that needs three.
    EXPECT_EQ(first->count, 127);
    EXPECT_EQ(last->count, 16384);
    EXPECT_EQ(last->item->name, "低级体力药水");
    EXPECT_EQ(last->item->id, 40008);
    // Compares the references: both pack items must share one object, not hold equal copies.
    EXPECT_EQ(first->item, last->item);
    EXPECT_FALSE(last->item->subUnits.missing());

    const auto player = as<ZizodPlayerDto>(foreign("player"));
    EXPECT_THAT((std::array{player->serverTime, player->money, player->exp, player->vipDto->id}),
                testing::ElementsAre(1798286400, 268435455, -1, 7));
    EXPECT_EQ(player->nickname, "星河🌟");
    EXPECT_TRUE(player->guest);

    const auto list = as<ListDto>(foreign("list"));
    EXPECT_EQ(list->items.at(1), Value(2.5));
    // Two types are called `MailDto`; `itemsOf` must pick the items of the one asked for, so index
    // 0 is a different mail each time.
    EXPECT_EQ(list->itemsOf<framework::MailDto>().at(0)->id, "m1");
    EXPECT_TRUE(list->itemsOf<MailDto>().at(0)->attachments.missing());
    EXPECT_EQ(list->items.at(5)["id"], Value(3));
    EXPECT_EQ(list->items.at(6)["plain"].text(), "map");

    EXPECT_EQ(dump(foreign("references")), R"([{"name":"星","id":"name"},{"id":"星"},{"name":"星","id":"name"},1000])");
}

TEST(Fuzzing, TheCorpusFindsNoFault) {
    const std::pair<std::string, void (*)(std::string_view)> targets[] = {
        {"packets", fuzz::packets}, {"amf", fuzz::amf}, {"inflater", fuzz::inflater}};
    for (const auto& [name, target] : targets)
        for (const auto& entry : std::filesystem::directory_iterator("tests/messages/corpus/" + name))
            EXPECT_NO_THROW(target(files::read(entry.path()).value())) << entry.path();
}

} // namespace
} // namespace zizod

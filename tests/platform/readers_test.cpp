#include "platform/bad_document.h"
#include "platform/bitmap.h"
#include "platform/compression.h"
#include "platform/json.h"
#include "platform/xml.h"
#include "platform/zip.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

using testing::ElementsAre;

std::string repeated(const std::string& text, int times) { return replaced(std::string(times, '*'), "*", text); }

TEST(Json, KeepsOrderKindsAndUnknownMembers) {
    const Bytes text = R"({"z":[1,-2.5,true,null,"星\n\u0000"],"a":{},"big":1700000000123})";
    EXPECT_EQ(writeJson(readJson("\xEF\xBB\xBF" + text)), text);
    EXPECT_EQ(writeJson(readJson(R"({"a":1,"b":2,"a":3})")), R"({"a":3,"b":2})");
    EXPECT_EQ(writeJson(readJson("[0E38,1e-999,-1.5e+2,-7,0.1]")), "[0,0,-150,-7,0.1]");
    EXPECT_EQ(writeJson(Value::list({std::nan("")})), "[null]");
    EXPECT_EQ(writeJson(Value::map({{"\xFF", "中\xE4"}})), "{\"\uFFFD\":\"中\uFFFD\"}");
}

TEST(Xml, GivesAttributesTextChildrenAndLines) {
    const auto root = readXml("<?xml version='1.0'?>\n<a x='1.5' y='&lt;'>\n<!-- c --><b>one<![CDATA[<two>]]></b></a>");
    EXPECT_EQ(root->number("x"), 1.5);
    EXPECT_EQ(root->number("y", 7), 7);
    EXPECT_EQ(root->attribute("y"), "<");
    EXPECT_EQ(root->child("b")->text, "one<two>");
    EXPECT_EQ(root->child("b")->line, 3);
    EXPECT_FALSE(root->child("c"));
}

TEST(Readers, NameTheFileAndThePlaceOfAFault) {
    const Bytes png = writePng({64, 64, std::vector<uint32_t>(64 * 64, 0xFF102030)});
    const Bytes archive = writeZip({{"a.txt", repeated("content", 50)}});
    Bytes damaged = archive;
    damaged[damaged.find("a.txt") + 9] ^= 1;
    const std::pair<std::function<void()>, std::string> cases[] = {
        {[] { readJson("{\n  \"a\": ]}", "f"); }, "f:2:8: "},
        {[] { readJson("[1] 2", "f"); }, "f:1:5: "},
        {[] { readJson(repeated("[", 100'000), "f"); }, "nested too deeply"},
        {[] { readXml("<a>\n<b></a>", "f"); }, "f:2:"},
        {[] { readXml("", "f"); }, "f:1:1: "},
        {[] { readXml(repeated("<a>", 100'000) + repeated("</a>", 100'000), "f"); }, "nested too deeply"},
        {[&] { readPicture(png.substr(0, png.size() / 2), "f"); }, "f: "},
        {[] { readPicture("\xFF\xD8 nonsense", "f"); }, "f: "},
        {[] {
             readPicture(writePng({9000, 1, std::vector<uint32_t>(9000)}), "f");
         },
         "f: unusable size"},
        {[&] { make<Zip>(archive.substr(0, 40), "f"); }, "f: "},
        {[&] { make<Zip>(damaged, "f")->entry(0); }, "f: a.txt: damaged"}};
    for (const auto& [read, text] : cases)
        EXPECT_THAT(read, testing::ThrowsMessage<BadDocument>(testing::HasSubstr(text)));
}

TEST(Compression, StopsAtTheLimitAndAtDamage) {
    const Bytes plain(1'000'000, 'x'), packed = deflate(plain);
    EXPECT_EQ(inflate(packed, plain.size()), plain);
    EXPECT_THROW(inflate(packed, plain.size() - 1), std::runtime_error);
    EXPECT_THROW(inflate(packed.substr(0, packed.size() - 1), plain.size()), std::runtime_error);
    EXPECT_EQ(inflate(deflate(""), 0), "");
    EXPECT_EQ(inflate({"\x78\x9C\x4B\x4C\x4A\x06\x00\x02\x4D\x01\x27", 11}, 3), "abc");
}

TEST(Zip, GivesEntriesInTheArchivesOrder) {
    const auto zip = make<Zip>(writeZip({{"z/", ""}, {"z/图.txt", "text"}, {"empty", ""}}));
    EXPECT_THAT(zip->names(), ElementsAre("z/", "z/图.txt", "empty"));
    EXPECT_EQ(zip->entry(1), "text");
    EXPECT_EQ(zip->entry(2), "");
}

TEST(Bitmap, SurvivesPngPremultipliedAndIsCutAndScaled) {
    const Bitmap picture{2, 2, {0xFF0000FF, 0x80008000, 0x00000000, 0xFFFF0000}};
    EXPECT_EQ(readPicture(writePng(picture)).pixels, picture.pixels);
    EXPECT_THAT(picture.cut(1, -1, 2, 2).pixels, ElementsAre(0, 0, 0x80008000, 0));
    EXPECT_THAT(picture.scaled(0.5).pixels, ElementsAre(0xA0402040));
    const Bitmap large = picture.cut(0, 0, 2, 1).scaled(3);
    EXPECT_EQ(large.width, 6);
    EXPECT_EQ(large.pixels.back(), 0x80008000);
}

} // namespace
} // namespace zizod

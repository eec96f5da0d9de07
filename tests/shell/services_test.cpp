/*
 * Tries the services that the shell offers: sessions, settings, stage size, translations, tables,
 * stored values and the life of the app on a phone. Files are shipped into the fixture, and
 * loading is awaited with runUntil. Frames and keys are sent by hand, so a test decides itself
 * when the app moves on.
 */
#include "controls/text_input.h"
#include "controls/way_out.h"
#include "display/quad.h"
#include "platform/app.h"
#include "platform/keyboard.h"
#include "platform/run_until.h"
#include "platform/sound.h"
#include "platform/window.h"
#include "shell/app_utils.h"
#include "shell/channel_kit.h"
#include "shell/csv.h"
#include "shell/gettext.h"
#include "shell/layers.h"
#include "shell/on.h"
#include "shell/session.h"
#include "shell/shell_fixture.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

using namespace std::string_literals;
using Shell = ShellFixture;

constexpr Notification<int> paid{"paid"};

// It listens on the scope of the session that was current when it was built, and this is what cuts
// it off when that session ends.
struct Purse {
    Purse() {
        on(Session::scope(), paid, [this](int amount) { gold += amount; });
    }
    int gold = 0;
};

TEST_F(Shell, NothingOfOneSessionReachesTheNext) {
    Purse& old = Session::get<Purse>();
    post(paid, 5);
    EXPECT_EQ(Session::get<Purse>().gold, 5);
    Loop::get().event([&] {
        Session::renew();
        EXPECT_EQ(Session::get<Purse>().gold, 0);
        post(paid, 1);
        EXPECT_EQ(old.gold, 5) << "a holder outlasts the event in which its session ended, but hears nothing more";
    });
    EXPECT_EQ(Session::get<Purse>().gold, 1);
}

TEST_F(Shell, SettingsAreReadStrictly) {
    // Only a lower case true counts, so debugFlag stays off. 5:7,8 maps 7 and 8 to 5, then 6:7
    // takes the 7 over; 1:2:3 and :4 are dropped, so 2 and 4 keep their own numbers.
    Params::setup({.xmlConfig = readXml(
                       "<config debugFlag='TRUE' dev='true'><res atlasMap=';;5:7,8;bad;1:2:3;6:7;:4'/></config>")});
    EXPECT_FALSE(Params::isDebug() || Params::isPC() || Params::getTgw());
    EXPECT_TRUE(Params::isDev());
    for (const auto& [id, mapped] : {std::pair{"8", "5"}, {"7", "6"}, {"2", "2"}, {"4", "4"}})
        EXPECT_EQ(Params::getMappedAtlas(id), mapped);
}

// The stage stays 720 wide. A window of 700 by 1000 or slimmer is filled, so 1000 by 2000 gives a
// height of 1440. A wider one shows 720 by 1280 between bars: 1080 high leaves 607.5, and the left
// bar of 656.25 is cut to 656.
TEST_F(Shell, TheStageFollowsTheWindow) {
    const struct {
        int width, height;
        double left, shown, stageHeight;
    } cases[] = {{1000, 2000, 0, 1000, 1440},
                 {750, 1334, 0, 750, 1280.64},
                 {1920, 1080, 656, 607.5, 1280},
                 {701, 1000, 69, 562.5, 1280},
                 {700, 1000, 0, 700, 7200 / 7.0}};
    Layers::init();
    for (const auto& window : cases) {
        NativeWindow::get().resize(window.width, window.height);
        EXPECT_EQ(stage().viewport().x, window.left);
        EXPECT_EQ(stage().viewport().width, window.shown);
        EXPECT_EQ(stage().width(), 720);
        EXPECT_DOUBLE_EQ(stage().height(), window.stageHeight);
    }
}

// Builds a gettext file: five words of head, a table of length and offset for the originals,
// another for the translations, then the texts. With three entries the tables start at 20 and 44
// and the texts at 68.
Bytes catalogue(const std::vector<std::array<std::string, 2>>& entries, bool bigEndian) {
    Bytes head, texts;
    const auto word = [&](size_t value) {
        for (int i = 0; i < 4; ++i) head += static_cast<char>(value >> 8 * (bigEndian ? 3 - i : i));
    };
    const size_t count = entries.size(), tables = 20;
    for (const size_t value : {size_t{0x950412DE}, size_t{0}, count, tables, tables + 8 * count}) word(value);
    for (const int side : {0, 1})
        for (const auto& entry : entries) {
            word(entry[side].size());
            // The offset is the end of the texts so far, so it has to be written before the text
            // is added.
            word(tables + 16 * count + texts.size());
            texts += entry[side];
        }
    return head + texts;
}

TEST_F(Shell, TextsAreTranslatedByACatalogueOfEitherByteOrder) {
    for (const bool bigEndian : {false, true}) {
        // The empty original holds the catalogue's header, which must not come back for an empty
        // text. An empty translation leaves the original standing.
        ship("zizod.mo", catalogue({{"", "header"}, {"确定", ""}, {"{0}级开启", "Opens at level {0}"}}, bigEndian));
        bool done = false;
        Gettext::init("zizod.mo?r=0.5", [&] { done = true; });
        ASSERT_TRUE(runUntil([&] { return done; }));
        EXPECT_EQ(gettext("{0}级开启", 12), "Opens at level 12");
        EXPECT_EQ(gettext("{0}级开启"), "Opens at level {0}");
        EXPECT_EQ(gettext("确定") + gettext(""), "确定");
        // Otherwise the second byte order could pass on the texts of the first.
        Gettext::clear();
    }
}

TEST_F(Shell, ABrokenOrMissingCatalogueCountsAsNone) {
    const Bytes whole = catalogue({{"确定", "OK"}, {"取消", "Cancel"}}, false);
    // The cuts leave nothing, part of the head, part of the tables, and all but the last byte of
    // the texts.
    for (const size_t size : {size_t{0}, size_t{10}, size_t{30}, whole.size() - 1}) {
        EXPECT_FALSE(Gettext::read(whole.substr(0, size)));
        EXPECT_EQ(gettext("确定"), "确定");
    }
    bool done = false;
    Gettext::init("zizod.mo", [&] { done = true; });
    EXPECT_TRUE(runUntil([&] { return done; }));
}

TEST_F(Shell, TablesAreReadLineByLine) {
    // Only CR LF ends a record, so the lone line feed stays in its field and the last piece,
    // without an ending, is dropped. A third field has no column and is left out, and a blank line
    // gives a record of empty fields.
    ship("name.csv", "\xEF\xBB\xBFone,two\r\n\"a,\"\"b\"\"\",c,extra\r\nd\ne\r\n\r\nunfinished");
    const auto loader = make<CsvLoader>();
    bool complete = false;
    loader->addEventListener(scope, "complete", [&] { complete = true; });
    loader->loadURL("name.csv");
    ASSERT_TRUE(runUntil([&] { return complete; }));
    const std::vector<CsvRecord> expected = {
        {{"one", "a,\"b\""}, {"two", "c"}}, {{"one", "d\ne"}, {"two", ""}}, {{"one", ""}, {"two", ""}}};
    EXPECT_EQ(loader->records(), expected);
    EXPECT_THAT(loader->getRandomRecords(9), testing::UnorderedElementsAreArray(expected));
    EXPECT_EQ(loader->getRandomRecords(2).size(), 2u);
}

TEST_F(Shell, StoredValuesKeepTheirEncoding) {
    // Whole numbers take four bytes, highest first, and 0.5 the four bytes of a float. The s
    // suffix keeps the zero bytes, at which a plain literal would end.
    const std::pair<Value, Bytes> cases[] = {{"abc", "abc"},           {true, "\1"},         {5.0, "\0\0\0\5"s},
                                             {-2, "\xFF\xFF\xFF\xFE"}, {0.5, "\x3F\0\0\0"s}, {nullptr, "\1"}};
    for (const auto& [value, bytes] : cases) {
        AppUtils::writeLocalData("key", value);
        EXPECT_EQ(AppUtils::readLocalData("key"), bytes);
    }
}

TEST_F(Shell, APhoneRestsInTheBackgroundAndLeavesByTheBackKey) {
    struct Kit : ChannelKit {
        void exit() override { ++exits; }
        int exits = 0;
    } kit;
    ChannelKit::use(&kit);
    runOn("and_versions");
    AppUtils::init();
    App& app = App::get();
    for (const bool active : {false, true, false}) app.activate(active);
    pass(1);
    EXPECT_FALSE(stage().running());
    EXPECT_EQ(mixer::volume(), 0);

    app.activate(true);
    // Nine frames after the return the stage still rests, and the tenth wakes it.
    for (int frame = 0; frame < 9; ++frame) step();
    EXPECT_FALSE(stage().running());
    step();
    EXPECT_TRUE(stage().running());
    EXPECT_EQ(mixer::volume(), 1);

    const auto box = show<TextInput>();
    box->size(300, 50);
    box->focused(true);
    const auto door = show<Quad>(100, 100);
    wayOut(door, [&] { door->visible(false); });
    // The back key asks the channel to exit each time, though a box has the focus and the door
    // offers a way out.
    for (int press = 1; press < 3; ++press) {
        EXPECT_TRUE(sendKey(keys::back));
        EXPECT_EQ(kit.exits, press);
    }
    // Escape works from the inside out: first it takes the focus from the box, then it uses the
    // door's way out.
    for (const char* left : {"the box", "the room"}) {
        EXPECT_TRUE(sendKey(keys::escape)) << left;
        EXPECT_FALSE(box->focused());
        EXPECT_EQ(kit.exits, 2);
    }
    EXPECT_FALSE(door->visible());
    AppUtils::reset();
    EXPECT_FALSE(sendKey(keys::back));
}

} // namespace
} // namespace zizod

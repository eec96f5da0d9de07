/*
 * Turns the lines of a screen table into GoogleTest tests, and adds one test for each table that
 * looks for windows it has left out. Constructing a `ScreenTable` registers both kinds, so a table
 * at namespace scope has its tests ready before `main` starts them. A `ScreenTest` opens its
 * screen through the line's `open`, fetches it through `find`, and closes it again at two stage
 * heights. `LacksNone` never opens a window: it compares the class declarations in the headers
 * with the text of the tables.
 */
#include "features/screens.h"

#include "features/sources.h"
#include "platform/keyboard.h"
#include "ui/flaws.h"
#include "ui/popups.h"
#include "ui/scenes.h"
#include "ui/tip_win.h"

namespace zizod {
namespace {

class ScreenTest : public PlayerFixture {
public:
    // The base is initialised first, so it reads the account before `screen_` takes the screen
    // over.
    explicit ScreenTest(Screen screen) : PlayerFixture(screen.account), screen_(std::move(screen)) {}

private:
    // Both heights run in one game, one after the other, so what the first round leaves open would
    // disturb the second.
    void TestBody() override {
        for (const int height : {lowestStage, highestStage}) {
            SCOPED_TRACE("on a stage of " + std::to_string(height));
            resizeStage(height);
            screen_.open(*this);
            comeToRest();
            const auto window = screen_.find();
            // A window that is neither a popup nor a scene is put on the stage by its owner.
            const bool opened = window && (window->shown() || (!window->loading() && window->onStage()));
            // An assertion ends the whole test, because the lines below use `window`.
            ASSERT_TRUE(opened) << "it didn't open. On the screen:\n" << search::words();
            if (std::getenv("ZIZOD_PICTURES")) savePicture(screen_.name + "-" + std::to_string(height));
            EXPECT_THAT(flawsOf(window), testing::IsEmpty());

            // Escape goes first, while the screen is still open. For a line made with
            // `withoutWayOut` the key must report false.
            EXPECT_EQ(sendKey(keys::escape), screen_.hasWayOut);
            comeToRest();
            window->close();
            // Escape may have brought up something else, such as the question whether to quit, so
            // popups, tips and scenes are cleared along with the window before the references are
            // counted.
            Popups::instance().clear();
            TipWin::clear();
            Scenes::clear(true);
            step();
            // The one reference left is the local `window`.
            EXPECT_EQ(window->references(), 1) << "something still holds it";
            EXPECT_EQ(objectAt({360, 500}), &stage());
        }
    }

    Screen screen_;
};

/// The first base of each class that a header below the folder declares.
std::map<std::string, std::string> basesBelow(const Path& folder) {
    constexpr std::string_view opening = "class ", derives = ": public ";
    std::map<std::string, std::string> bases;
    for (const auto& line : linesBelow(folder, ".h")) {
        // `rfind` skips the `class` of a template's parameters: `template<class W> class Foo :
        // public Bar<W>` yields Foo and Bar.
        const size_t name = line.rfind(opening), base = line.find(derives);
        // `npos` is the largest `size_t`, so a line without "class " is skipped here too.
        if (base == line.npos || name > base) continue;
        const auto wordAt = [&](size_t at) { return line.substr(at, line.find_first_of(" <,", at) - at); };
        bases[wordAt(name + opening.size())] = wordAt(base + derives.size());
    }
    return bases;
}

/// Finds the windows of a folder of src/ that no table in the same folder of tests/ names. A base of others needs none.
class LacksNone : public testing::Test {
public:
    LacksNone(Path sources, Path tests) : sources_(std::move(sources)), tests_(std::move(tests)) {}

private:
    void TestBody() override {
        const std::string tables = join(linesBelow(tests_, "screens_test.cpp"), "");
        // Taken from the whole of src/, since a window's base may be declared outside its
        // feature's folder.
        const auto all = basesBelow("src");
        for (const auto& [name, base] : basesBelow(sources_)) {
            // Climbs from base to base until it meets `WindowBase` or a class whose own base isn't
            // known. With A derived from B, and B from `WindowBase`, A counts as a window and B as
            // a base that needs no line.
            std::string root = base;
            while (root != "WindowBase" && all.contains(root)) root = all.at(root);
            const bool isBase = std::ranges::any_of(all, [&](const auto& other) { return other.second == name; });
            if (root != "WindowBase" || isBase) continue;
            // The bracket before the name and the comma or bracket after it make the match exact:
            // a line for `LimitStoreWin` doesn't count for `StoreWin`.
            const auto listedAs = [&](const std::string& start) { return tables.find(start) != tables.npos; };
            EXPECT_TRUE(listedAs("SCREEN(" + name + ",") || listedAs("WINDOW(" + name + ",") ||
                        listedAs("WINDOW(" + name + ")"))
                << name << " needs a line in the screens_test.cpp of its feature";
        }
    }

    Path sources_, tests_;
};

} // namespace

// Returns a copy, as the others below do, so the calls can be chained inside a table. A second
// name is appended to the first.
Screen Screen::named(const std::string& state) const {
    Screen copy = *this;
    copy.name += "_" + state;
    return copy;
}

Screen Screen::playedBy(std::string player) const {
    Screen copy = *this;
    copy.account = std::move(player);
    return copy;
}

Screen Screen::withoutWayOut() const {
    Screen copy = *this;
    copy.hasWayOut = false;
    return copy;
}

std::vector<Screen>& ScreenTable::all() {
    // Built on first use, because tables in different source files are constructed in no fixed
    // order.
    static std::vector<Screen> screens;
    return screens;
}

ScreenTable::ScreenTable(std::initializer_list<Screen> screens, std::source_location place) : lines(screens) {
    std::ranges::copy(lines, std::back_inserter(all()));
    const auto add = [&](const char* suite, const std::string& name, auto make) {
        // The place of the table is given as the test's own, so a report leads there. GoogleTest
        // wants one fixture type per suite, hence the two suite names below.
        testing::RegisterTest(suite, name.c_str(), nullptr, nullptr, place.file_name(), int(place.line()), make);
    };
    // Each factory keeps its own copy of the screen and makes a fresh test when it runs.
    for (const Screen& screen : lines) add("Screens", screen.name, [screen] { return new ScreenTest(screen); });

    const std::string file = place.file_name();
    // From the last "features/" on, the path is the same wherever the compiler was started:
    // ".../tests/features/shop/screens_test.cpp" becomes "tests/features/shop", and its sources
    // are "src/features/shop". The table directly in tests/features answers for the whole of src/.
    const Path tests = Path("tests/" + file.substr(file.rfind("features/"))).parent_path();
    const Path sources = tests == "tests/features" ? "src" : "src" / tests.lexically_relative("tests");
    add("TheTableOfScreens", "LacksNoneOf_" + tests.filename().string(), [=] { return new LacksNone(sources, tests); });
}

} // namespace zizod

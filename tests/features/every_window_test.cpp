/*
 * Opens the windows of a table on the lowest and on the highest stage, checks that their buttons
 * can be reached, and closes them again. A table entry pairs a class name with a function that
 * opens the window; the name also labels the parameterised test and the saved picture. A second
 * test reads the headers under src and fails for a declared window class that the table doesn't
 * name, so a new window can't slip past the first test unnoticed.
 */
#include "channel/create_role_complete_win.h"
#include "channel/create_role_win.h"
#include "controls/scroll_box.h"
#include "controls/zizod_button.h"
#include "display/tour.h"
#include "features/chat/my_friends_selector.h"
#include "features/city/ad_win.h"
#include "features/city/gm_panel.h"
#include "features/city/ios_grade_win.h"
#include "features/city/strength_add_win.h"
#include "features/player_fixture.h"

#include <fstream>
#include <regex>

namespace zizod {
namespace {

struct Opener {
    const char* name;
    Ref<WindowBase> (*open)();
};
// The lambda captures nothing, or it couldn't become the plain function pointer in Opener. The
// arguments are therefore evaluated at each opening, and can't be local variables.
#define WINDOW(Class, ...)                                                                                             \
    Opener {                                                                                                           \
#Class, []() -> Ref < WindowBase> { return openWindow<Class>(__VA_ARGS__); }                                   \
    }

/// A new window gets a line here, with the values that it is opened with.
const Opener windows[] = {
    WINDOW(AdWin),
    WINDOW(CreateRoleCompleteWin),
    WINDOW(CreateRoleWin),
    WINDOW(GMPanel),
    WINDOW(IosGradeWin, "恭喜您获得A级英雄女武神，爱过，就赏个好评吧。"),
    WINDOW(MyFriendsSelector),
    WINDOW(StrengthAddWin),
};

/// Buttons in a scroll box may lie anywhere; all others must be wholly on the stage, where a finger reaches them.
void expectButtonsInReach(const Ref<DisplayObject>& object) {
    // The return ends the walk for the whole subtree, so the children of a hidden or untouchable
    // container aren't looked at either.
    if (!object->visible() || !object->touchable() || as<ScrollBox>(object)) return;
    if (as<ZizodButton>(object)) {
        // Bounds are taken in the stage's coordinates. The room is the stage grown by one, so a
        // button that oversteps an edge by less than that still passes.
        const Rect bounds = object->bounds(&Stage::get()), room = Stage::get().ownBounds().grown(1, 1);
        EXPECT_TRUE(room.contains({bounds.x, bounds.y}) && room.contains({bounds.right(), bounds.bottom()}))
            << object->name() << " is cut off";
        EXPECT_TRUE(search::spotOn(object)) << object->name() << " is covered";
    } else if (const auto holder = as<Container>(object)) {
        for (const auto& child : holder->children()) expectButtonsInReach(child);
    }
}

struct EveryWindow : PlayerFixture, testing::WithParamInterface<Opener> {};

TEST_P(EveryWindow, OpensOnTheLowestAndTheHighestStageAndLeavesNothingBehind) {
    for (const int height : {lowestStage, highestStage}) {
        SCOPED_TRACE(height);
        resizeStage(height);
        const auto window = GetParam().open();
        settle();
        server.settle();
        pass(0.3);
        ASSERT_TRUE(window->shown());
        expectButtonsInReach(window);
        // With ZIZOD_PICTURES set, this is how to look at them all.
        if (std::getenv("ZIZOD_PICTURES")) savePicture(GetParam().name + std::string("-") + std::to_string(height));

        window->close();
        step();
        // The one reference left is the local variable window itself.
        EXPECT_EQ(window->references(), 1) << "something still holds it";
        // Finding the stage itself at this point means that no other touchable thing has stayed
        // there.
        EXPECT_EQ(objectAt({360, 500}), &stage());
    }
}

INSTANTIATE_TEST_SUITE_P(, EveryWindow, testing::ValuesIn(windows), [](const auto& test) { return test.param.name; });

TEST(TheTableOfWindows, LacksNone) {
    const std::regex declaration(R"(^class (\w+) (final )?: public (Window<|WindowBase))");
    // The path is relative, so the tests must run in the directory that holds src; the iterator
    // throws if there is none.
    for (const auto& file : std::filesystem::recursive_directory_iterator("src")) {
        if (file.path().extension() != ".h") continue;
        std::ifstream header(file.path());
        std::smatch found;
        for (std::string line; std::getline(header, line);) {
            // A class counts if its declaration begins in the first column and names its window
            // base first, on the same line.
            if (!line.starts_with("class ") || !std::regex_search(line, found, declaration)) continue;
            EXPECT_NE(std::ranges::find(windows, found.str(1), &Opener::name), std::end(windows))
                << found[1] << " of " << file.path() << " needs a line in the table above";
        }
    }
}

} // namespace
} // namespace zizod

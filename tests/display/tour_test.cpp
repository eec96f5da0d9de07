/*
 * Plays short tour scripts against a small stage and checks the exit code with which the loop
 * ends. Each script gets its own storage and a fresh stage, and its taps act on a few named
 * squares that add to a counter the script can read back. A line that can't be carried out, or
 * whose expectation fails, must end the run with 1.
 */
#include "display/quad.h"
#include "display/stage.h"
#include "display/touch.h"
#include "display/tour.h"
#include "display/ui_text_field.h"
#include "platform/files.h"
#include "platform/loop.h"
#include "platform/temporary_storage.h"

#include <gtest/gtest.h>

namespace zizod {
namespace {

/// A button that counts its taps, and one that lies under a cover.
int playOnSmallScreen(const std::string& script) {
    const TemporaryStorage storage;
    setenv("ZIZOD_PICTURES", files::at(files::storage).c_str(), true);
    Stage::reset();
    const auto count = make<UITextField>(100, 30, "0");
    count->name("count");
    Stage::get().add(count);
    // The cover is added last and lies exactly on the covered square, so a tap meant for that one
    // would reach the cover.
    for (const auto& [name, y] : {std::pair{"button", 100}, {"covered", 200}, {"cover", 200}}) {
        const auto quad = make<Quad>(50, 50);
        quad->name(name);
        quad->y(y);
        quad->addEventListener(quad->scope(), "touch", [count](TouchEvent& touch) {
            if (touch.phase == Phase::ended) count->text(std::stoi(count->text()) + 1);
        });
        Stage::get().add(quad);
    }
    const Path file = files::at(files::storage, "test.tour");
    // Little patience keeps the scripts that must fail from holding up the tests.
    files::write(file, "patience 0.2\n" + script);
    startTour(file);
    const int code = Loop::get().run();
    Stage::reset();
    return code;
}

TEST(Tour, EndsWithAFailureUnlessEveryLineWentWell) {
    // In the first case two taps and a drag make 3: the drag begins on the button at (10, 110),
    // and its end counts there though the finger has left. In the second, quit ends the run well
    // before the line that would fail.
    const std::pair<const char*, int> cases[] = {
        {"# A comment.\nrepeat 2\ntap button\nend\ndrag 10 110 5 5\nexpect count 3\ngone nobody", 0},
        {"quit\nwait nobody", 0},
        {"tap covered", 1},
        {"expect count 1", 1},
        {"dance", 1},
        {"tap", 1},
        {"tap two words", 1},
        {"pause $UNSET", 1},
    };
    for (const auto& [script, code] : cases) EXPECT_EQ(playOnSmallScreen(script), code) << script;
    // A count that can't be read leaves no way to play the block, so starting the tour throws
    // instead of ending with a code.
    EXPECT_THROW(playOnSmallScreen("repeat $UNSET\nwait nobody\nend"), std::runtime_error);
}

} // namespace
} // namespace zizod

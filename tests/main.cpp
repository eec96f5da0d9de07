#include "platform/loop.h"

#include <gmock/gmock.h>

#include <filesystem>

namespace {

/// An error that the loop catches fails the test, unless the test sets a handler of its own.
class FailOnLoopErrors : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        zizod::Loop::get().onError = [](std::exception_ptr error) {
            ADD_FAILURE() << "the loop caught: " << zizod::errorText(error);
        };
    }
};

} // namespace

int main(int count, char** arguments) {
    testing::InitGoogleMock(&count, arguments);
    setenv("SDL_AUDIODRIVER", "dummy", true); // Tests are silent, also on a machine with speakers.
    // Tests name their files from the top of the repository, wherever they are started.
    std::filesystem::current_path(std::filesystem::canonical("/proc/self/exe").parent_path() / "repository");

    FailOnLoopErrors listener;
    auto& listeners = testing::UnitTest::GetInstance()->listeners();
    listeners.Append(&listener);
    const int result = RUN_ALL_TESTS();
    listeners.Release(&listener);
    return result;
}

#include "base/math_util.h"
#include "platform/loop.h"

#include <gmock/gmock.h>

#include <ctime>
#include <filesystem>

namespace {

/// Wednesday, 10 June 2026, at ten in the morning in `TIME_ZONE`.
constexpr int64_t START_DATE = 1781056800;
constexpr auto TIME_ZONE = "CST-8";

/// Every test begins at the same date and with the same chance. An error that the loop catches fails it, unless it
/// sets a handler of its own.
class SameStart : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        zizod::MathUtil::seed(1);
        zizod::Loop::get().date(START_DATE);
        zizod::Loop::get().onError = [](std::exception_ptr error) {
            ADD_FAILURE() << "the loop caught: " << zizod::errorText(error);
        };
    }
};

} // namespace

/// A failed assertion of the standard library tells where it came from. The sanitizer must not guess where the
/// thread-local blocks of a loaded driver lie: with this C library it now and then takes a block's neighbour for its
/// header, and the leak check then crashes.
extern "C" const char* __asan_default_options() { return "handle_abort=1:intercept_tls_get_addr=0"; }

int main(int count, char** arguments) {
    testing::InitGoogleMock(&count, arguments);
    setenv("SDL_AUDIODRIVER", "dummy", true); // Tests are silent, also on a machine with speakers.
    setenv("TZ", TIME_ZONE, true);
    tzset();
    // Tests name their files from the top of the repository, wherever they are started.
    std::filesystem::current_path(std::filesystem::canonical("/proc/self/exe").parent_path() / "repository");

    SameStart listener;
    auto& listeners = testing::UnitTest::GetInstance()->listeners();
    listeners.Append(&listener);
    const int result = RUN_ALL_TESTS();
    listeners.Release(&listener);
    return result;
}

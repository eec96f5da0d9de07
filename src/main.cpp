/*
 * Reads the command line into `Options`, then brings up storage, window, stage, features and
 * launcher in this order and runs the main loop, whose result is the exit code. Wrong options
 * travel as `BadOption` and end with a message, the usage text and code 2. Other exceptions
 * derived from `std::exception` are printed, told through the window as well, and end with code 1.
 */
#include "base/text.h"
#include "connector/action_callback_manager.h"
#include "display/stage.h"
#include "display/tour.h"
#include "features/features.h"
#include "launcher/bootstrap.h"
#include "platform/files.h"
#include "platform/loop.h"
#include "platform/window.h"
#include "shell/gettext.h"

#include <cstdio>
#include <span>

namespace zizod {
namespace {

constexpr auto USAGE = R"(Usage: zizod [OPTION]...
  --account NAME        sign in as NAME without the launcher's pages; a new name gets a role at once
  --gateway HOST:PORT   with --account: the gateway to connect to, in place of the server list's
  --channel FILE        play through a publishing channel, against the stand-in of this script (docs/channels.md);
                        --account then names who is signed in there
  --size WIDTHxHEIGHT   the window's size in pixels (720x1280)
  --storage FOLDER      where settings and downloads are kept
  --headless            run without a screen
  --tour FILE           play a tour and end with its result (docs/tours.md)
  --help                show this text
)";

struct Options {
    WindowOptions window;
    std::optional<launcher::DirectSignIn> signIn;
    std::string storage, tour, channel;
    bool help = false;
};

struct BadOption : std::runtime_error {
    using std::runtime_error::runtime_error;
};

int numberIn(const std::string& text, int most, const std::string& option) {
    const int number = toWhole(text);
    // Comparing with the number written out again refuses whatever isn't in plain form, such as
    // "080", "+80" or "80px".
    if (number < 1 || number > most || std::to_string(number) != text) throw BadOption(option + " has a wrong value.");
    return number;
}

/// The two sides of the last separator.
std::pair<std::string, std::string> halves(const std::string& text, char separator) {
    // Taking the last separator lets a host contain colons: "::1:8000" gives "::1" and "8000".
    // Without a separator the second half is empty, which `numberIn` then refuses.
    const size_t at = text.rfind(separator);
    return {text.substr(0, at), at == std::string::npos ? "" : text.substr(at + 1)};
}

Options readOptions(std::span<char*> arguments) {
    Options options;
    launcher::DirectSignIn direct;
    bool hasAccount = false;
    for (size_t i = 0; i < arguments.size(); ++i) {
        const std::string option = arguments[i];
        const auto value = [&] {
            // Moves the loop's own index on, so that the value isn't read as an option next.
            // Whatever follows is taken as it stands: "--tour --help" names a tour called
            // "--help".
            if (++i == arguments.size()) throw BadOption(option + " needs a value.");
            return std::string(arguments[i]);
        };
        if (option == "--headless") {
            options.window.headless = true;
        } else if (option == "--help") {
            options.help = true;
        } else if (option == "--tour") {
            options.tour = value();
        } else if (option == "--channel") {
            options.channel = value();
        } else if (option == "--storage") {
            options.storage = value();
        } else if (option == "--account") {
            direct.account = value();
            hasAccount = true;
        } else if (option == "--gateway") {
            const auto [host, port] = halves(value(), ':');
            direct.host = host;
            direct.port = numberIn(port, 65535, option);
        } else if (option == "--size") {
            // "720x1280" gives 720 and 1280; each must lie between 1 and 4096.
            const auto [width, height] = halves(value(), 'x');
            options.window.width = numberIn(width, 4096, option);
            options.window.height = numberIn(height, 4096, option);
        } else {
            throw BadOption("There is no option " + option + ".");
        }
    }
    // Port 0 means that no gateway was given, since `numberIn` accepts nothing below 1. These
    // checks wait until all arguments are read, so the order of the options doesn't matter.
    if (direct.port != 0 && !hasAccount) throw BadOption("--gateway needs --account.");
    if (direct.port != 0 && !options.channel.empty()) throw BadOption("--channel takes no --gateway.");
    // Without an account the field stays empty, which tells the launcher that there is no direct
    // sign-in.
    if (hasAccount) options.signIn = direct;
    return options;
}

int run(const Options& options) {
    // `fputs` returns a negative number when it fails, so the exit code is 0 if the help was
    // written and 1 if not.
    if (options.help) return std::fputs(USAGE, stdout) < 0;
    // Comes before window and launcher, so that they start with the chosen folder in place. A
    // relative path counts from the current folder.
    if (!options.storage.empty()) files::relocate(files::storage, std::filesystem::absolute(options.storage));
    NativeWindow::get().open(options.window);
    Stage::get();
    installFeatures();
    launcher::start(options.signIn, options.channel);
    if (!options.tour.empty()) startTour(options.tour, [] { return ActionCallbackManager::count() > 0; });
    return Loop::get().run();
}

} // namespace
} // namespace zizod

int main(int count, char** arguments) {
    try {
        // The first argument is the program's name and is skipped.
        return zizod::run(zizod::readOptions({arguments + 1, arguments + count}));
    } catch (const zizod::BadOption& error) {
        // This handler has to stand before the one for `std::exception`, from which `BadOption`
        // descends; otherwise the usage text and code 2 would be lost.
        std::fprintf(stderr, "%s\n%s", error.what(), zizod::USAGE);
        return 2;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        // Who starts from his desktop sees no terminal.
        zizod::NativeWindow::get().tell(zizod::gettext("加载资源失败") + "\n" + error.what());
        return 1;
    }
}

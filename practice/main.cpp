/*
 * Starts the practice gateway and the launcher's web site in one process and runs both on the
 * shared event loop. The arguments become the options of the two servers, and the web site is told
 * the port that the gateway really got. From then on each turn of the loop also takes the waiting
 * console lines and carries them out. Errors during the start end the program with a message,
 * whereas errors in a console line are printed and the program goes on.
 */
#include "base/printable.h"
#include "base/text.h"
#include "platform/loop.h"
#include "practice/arguments.h"
#include "practice/gateway.h"
#include "practice/line_input.h"
#include "practice/web_site.h"

#include <csignal>
#include <iostream>
#include <random>

using namespace zizod;
using namespace zizod::practice;

namespace {

constexpr double FASTEST = 1000;
constexpr auto USAGE = R"(The practice gateway: a stand-in for the game's server, for playing and testing.
  --port N          the port on the loopback address (9200); 0: any free one
  --web-port N      the port of the launcher's web site (8470); 0: any free one
  --ports FILE      writes both ports into this file once it listens
  --patches DIR     offers the patch archives in this folder
  --state DIR       keeps the accounts there; otherwise they last as long as the gateway
  --seed N          makes all chance repeatable
  --date SECONDS    begins at this moment, counted from 1970, instead of now
  --speed N         runs its clock N times as fast
  --lively          the world's people also act unasked
  --open-commands   players may also give the console's commands that change something for all, such as the time
  --no-tutorial     new players have finished it, and begin in the city
Standard input is its console; try 'help'.)";

void obey(Gateway& gateway, WebSite& site, const std::string& line) {
    try {
        if (line == "help") std::cout << "patchbytes N             serves only so many more bytes of patches\n";
        const bool forSite = line.starts_with("patchbytes ");
        // The site keeps this one command for itself. All else goes to the gateway, also "help",
        // whose answer there follows the line printed above.
        if (forSite) site.patchBytesLeft = toWhole(line.substr(line.find(' ') + 1));
        std::cout << (forSite ? "ok" : gateway.command(line)) << std::endl;
    } catch (const std::exception& error) {
        std::cout << "error: " << error.what() << std::endl;
    }
}

int run(Arguments arguments) {
    const double speed = toNumber(arguments["--speed"]);
    // Written as a negation so that NaN, for which every comparison is false, is refused too.
    if (!(speed > 0 && speed <= FASTEST)) throw std::runtime_error(USAGE);
    Loop::get().date(toWhole(arguments["--date"], Loop::get().date()));
    // A drawn seed is below INT32_MAX and is printed at the start, so that a run can be repeated
    // by giving it as --seed.
    const uint32_t seed = toWhole(arguments["--seed"], std::random_device()() % INT32_MAX);
    Gateway gateway({.port = toWhole(arguments["--port"]),
                     .accounts = arguments["--state"],
                     .seed = seed,
                     .speed = speed,
                     .lively = arguments["--lively"] == "yes",
                     .openCommands = arguments["--open-commands"] == "yes"});
    // Given before the loop runs, so that it holds before the first client is served.
    if (arguments["--no-tutorial"] != "yes") gateway.command("tutorial on");
    // The gateway has to exist first: with port 0, its real port is known only once it listens.
    WebSite site(
        {.port = toWhole(arguments["--web-port"]), .gatewayPort = gateway.port(), .patches = arguments["--patches"]});
    site.onPlatformReport = [&](const std::string& report) { return gateway.platformReports(report); };
    gateway.onRequest = [](const GeneralRequest& request) { std::cout << printable(request.action) << std::endl; };

    // Started in the background of a terminal, it goes on without a console instead of being stopped for reading.
    std::signal(SIGTTIN, SIG_IGN);
    LineInput console;
    // Declared after the gateway, the site and the console, and so destroyed before them, as the
    // step below refers to all three.
    Scope scope;
    // Each turn takes all the lines that are there, and `next` returns at once when there are
    // none.
    Loop::get().each(scope, Loop::Turn::outside, [&](double) {
        while (const auto line = console.next()) obey(gateway, site, *line);
    });

    // Written once both servers have their ports, so a program that waits for this file can
    // connect when it appears. With the defaults it reads "9200 8470".
    const Path ports = arguments["--ports"];
    if (!ports.empty() &&
        !files::write(ports, std::to_string(gateway.port()) + " " + std::to_string(site.port()) + "\n"))
        throw std::runtime_error("Can't write the file " + ports.string());
    std::cout << "The practice gateway listens on port " << gateway.port() << "\nseed: " << seed
              << "\nweb: " << site.address() << std::endl;
    return Loop::get().run();
}

} // namespace

int main(int count, char** words) try {
    // An empty default means that the option was not given; `run` then falls back to the present
    // date and a random seed, for instance.
    return run(readArguments(count, words,
                             {{"--port", "9200"},
                              {"--web-port", "8470"},
                              {"--ports", ""},
                              {"--patches", ""},
                              {"--state", ""},
                              {"--seed", ""},
                              {"--date", ""},
                              {"--speed", "1"},
                              {"--lively", "no"},
                              {"--open-commands", "no"},
                              {"--no-tutorial", "no"}},
                             USAGE));
} catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
}

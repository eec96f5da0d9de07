#include "base/text.h"
#include "platform/loop.h"
#include "practice/arguments.h"
#include "practice/gateway.h"
#include "practice/line_input.h"
#include "practice/web_site.h"

#include <csignal>
#include <iostream>

using namespace zizod;
using namespace zizod::practice;

namespace {

constexpr auto USAGE = R"(The practice gateway: a stand-in for the game's server, for playing and testing.
  --port N          the port on the loopback address (9200); 0: any free one
  --web-port N      the port of the launcher's web site (8470); 0: any free one
  --patches DIR     offers the patch archives in this folder
  --state DIR       keeps the accounts there; otherwise they last as long as the gateway
Standard input is its console; try 'help'.)";

void obey(Gateway& gateway, WebSite& site, const std::string& line) {
    try {
        if (line == "help") std::cout << "patchbytes N             serves only so many more bytes of patches\n";
        const bool forSite = line.starts_with("patchbytes ");
        if (forSite) site.patchBytesLeft = toWhole(line.substr(line.find(' ') + 1));
        std::cout << (forSite ? "ok" : gateway.command(line)) << std::endl;
    } catch (const std::exception& error) {
        std::cout << "error: " << error.what() << std::endl;
    }
}

int run(Arguments arguments) {
    Gateway gateway({.port = toWhole(arguments["--port"]), .accounts = arguments["--state"]});
    WebSite site(
        {.port = toWhole(arguments["--web-port"]), .gatewayPort = gateway.port(), .patches = arguments["--patches"]});
    gateway.onRequest = [](const GeneralRequest& request) { std::cout << request.action << std::endl; };

    // Started in the background of a terminal, it goes on without a console instead of being stopped for reading.
    std::signal(SIGTTIN, SIG_IGN);
    LineInput console;
    Scope scope;
    Loop::get().each(scope, Loop::Turn::outside, [&](double) {
        while (const auto line = console.next()) obey(gateway, site, *line);
    });

    std::cout << "The practice gateway listens on port " << gateway.port() << "\nweb: " << site.address() << std::endl;
    return Loop::get().run();
}

} // namespace

int main(int count, char** words) try {
    return run(readArguments(count, words,
                             {{"--port", "9200"}, {"--web-port", "8470"}, {"--patches", ""}, {"--state", ""}}, USAGE));
} catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
}

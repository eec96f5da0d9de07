/*
 * Runs a client that is driven by text lines. The run function connects with an Answers and a
 * Console, registers a printer for pushed records, and turns the loop until something quits it.
 * Once joined, Console looks for input on every turn of the loop but sends a line only when no
 * request is pending. Replies come back through Answers, so requests and their results alternate
 * in the output.
 */
#include "connector/action_callback_manager.h"
#include "connector/actions/login_action.h"
#include "connector/connector_manager.h"
#include "messages/catalogue.h"
#include "platform/json.h"
#include "platform/loop.h"
#include "practice/arguments.h"
#include "practice/line_input.h"
#include "practice/words.h"
#include "wire/plain_values.h"

#include <iostream>

using namespace zizod;

namespace {

constexpr auto USAGE = R"(A client without a screen: it sends each line as a request, and prints all that comes back.
  --host NAME        the gateway (127.0.0.1)
  --port N           its port (9200)
  --service N        the service behind it (1)
  --login NAME       logs in first, as a name that has a role, such as veteran
  --expiry SECONDS   how long a request may wait (8)
A line is a path and, if it has any, its arguments as a JSON list: /pvebattle/instanceInfo [9001]
The connector key is $ZIZOD_CONNECTOR_KEY; the practice gateway needs none.)";

// std::endl flushes, so a program that reads this output through a pipe gets each line at once.
void say(const std::string& line) { std::cout << line << std::endl; }

/// Prints how each request ends.
struct Answers : ActionCallback {
    void onSuccess(GeneralResponse& reply, GeneralRequest& request) override {
        say("reply " + request.action + " " + dump(Ref(&reply)));
    }
    void onError(ErrorResponse& error, GeneralRequest& request) override {
        say("error " + request.action + " " + std::to_string(error.errorCode) + " " + error.message);
    }
    void onTimeout(GeneralRequest&) override { say("time-out"); }
};

/// Logs in at the join, and then sends the lines of standard input, each when the one before it has ended.
class Console : public ConnectorListener {
public:
    explicit Console(std::string name) : name_(std::move(name)) {}

    // The login request goes out before the first turn of takeLine, which holds input back for as
    // long as a request is pending.
    void onJoin(int clientId, const std::string& ip, int) override {
        say("joined as client " + std::to_string(clientId));
        if (!name_.empty()) logIn(ip);
        Loop::get().each(scope_, Loop::Turn::input, [this](double) { takeLine(); });
    }

    // Quitting with 1 makes run return 1, which main passes on as the exit status.
    void onClose() override {
        say("closed");
        Loop::get().quit(1);
    }

private:
    // Two requests in a chain: the first finds the role by name, and its reply supplies the id and
    // account id that the second one logs in with.
    void logIn(const std::string& ip) {
        const auto entered = [](ZizodPlayerDto& player) { say("logged in as " + player.nickname); };
        // This runs after logIn has returned, so it captures by value: ip is a reference here, and
        // the capture copies the string itself.
        const auto found = [=](RoleDto& role) {
            ConnectorManager::request(LoginAction::login2(role.id, role.accountId, ip, ""), "", {.onSuccess = entered});
        };
        ConnectorManager::request(LoginAction::getAccount2(name_, "1", ""), "", {.onSuccess = found});
    }

    // The order of the tests matters. Pending requests are checked before a line is taken, so no
    // line is drawn from the input that can't be sent yet. The end of input is checked only when
    // no line is left, so the last line is sent, and its request has ended, before the client
    // leaves.
    void takeLine() {
        if (ActionCallbackManager::count() > 0) return;
        const auto line = input_.next();
        if (line) return send(*line);
        if (!input_.ended()) return;
        ConnectorManager::leave();
        Loop::get().quit();
    }

    static void send(const std::string& line) {
        practice::Words words(line);
        const std::string path = words.path();
        // A bare path stands for a request without arguments. "/pvebattle/instanceInfo [9001]"
        // gives that path and a list of one item.
        const Value arguments = readJson(words.rest().empty() ? "[]" : words.rest(), "the arguments");
        // A line without a path, or with JSON that isn't a list, prints the usage and sends
        // nothing; the next line is then read as usual.
        if (path.empty() || !arguments.isList()) return say(USAGE);
        ConnectorManager::request(Request<GeneralResponse>(path, arguments.items()));
    }

    std::string name_;
    practice::LineInput input_;
    Scope scope_;
};

int run(practice::Arguments arguments) {
    const char* key = std::getenv("ZIZOD_CONNECTOR_KEY");
    // The option is in seconds and the limit in milliseconds. Multiplying before the conversion to
    // a whole number keeps fractions: 0.5 becomes 500, and the default 8 becomes 8000. It is set
    // before the setup, so it holds from the first request on.
    RequestCallback::EXPIRED_TIME = Ms(toWhole(1000 * toNumber(arguments["--expiry"])));
    // getenv gives null for a variable that isn't set, so the key needs a substitute.
    ConnectorManager::setup({.publicKey = key ? key : "practice",
                             .host = arguments["--host"],
                             .port = toWhole(arguments["--port"]),
                             .serviceId = static_cast<uint32_t>(toWhole(arguments["--service"]))},
                            make<Answers>(), make<Console>(arguments["--login"]));
    // One handler for each record type of the catalogue prints whatever the server pushes. They
    // are registered before the loop starts to run.
    for (const RecordType* type : messageCatalogue().all())
        ConnectorManager::forwardHandler().addProcessor(*type, [](Record& push) { say("push " + dump(Ref(&push))); });
    // The code is kept aside so that the connector can be reset after the loop has stopped and
    // before run returns.
    const int code = Loop::get().run();
    ConnectorManager::reset();
    return code;
}

} // namespace

int main(int count, char** words) try {
    const practice::Arguments defaults{
        {"--host", "127.0.0.1"}, {"--port", "9200"}, {"--service", "1"}, {"--login", ""}, {"--expiry", "8"}};
    return run(practice::readArguments(count, words, defaults, USAGE));
} catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
}

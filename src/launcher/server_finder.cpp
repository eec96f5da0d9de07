/*
 * Finds out which game servers an account may choose from. getInfo() builds the query, fetches the
 * list of login servers and asks them in turn until one replies; read() then fills serverList and
 * versionVO. The find methods and select() work on that list. The pointers they give lead into
 * serverList and hold until it is filled again or cleared.
 */
#include "launcher/server_finder.h"

#include "launcher/fetch_json.h"
#include "launcher/installation.h"
#include "launcher/windows/dialogs.h"
#include "platform/http.h"
#include "platform/json.h"
#include "shell/app_utils.h"
#include "shell/gettext.h"
#include "shell/params.h"

namespace zizod::launcher {
namespace {

std::string choiceKey(const std::string& accountId) { return accountId + "serviceId"; }

constexpr size_t MOST_LOGIN_SERVERS = 10;

/// The list comes from outside and may hold anything.
std::deque<std::string> loginServersIn(const Value& list) {
    // A single address counts as a list of one. Entries that aren't web addresses are skipped and
    // take up none of the ten places.
    std::deque<std::string> servers;
    for (const Value& entry : list.isList() ? list.items() : Value::Items{list})
        if (servers.size() < MOST_LOGIN_SERVERS && isWebAddress(entry.text())) servers.push_back(entry.text());
    return servers;
}

std::string testersAddition() {
    // This is a reference, so the added member also stays in the kit's own login data.
    Value& data = MiniCoopSdkProxy::instance().loginJsonData;
    if (!data.isMap() || !isQA()) return "";
    data.set("ip", "127.0.0.1");
    return "&message=" + percentEncoded(writeJson(data));
}

} // namespace

// The channel is named for two kits on a phone, unless the version is "10000". On Android,
// "varnelo" without an appchannel adds "&channel=varnelo&appchannel=null&platform=android", while
// "zarn" adds just the platform.
std::string loginQuery(const SignInData& player) {
    std::string query = "client/login/verifyLogin?accountId=" + percentEncoded(player.accountId);
    if ((Params::isAndroid() || Params::isIOS()) && Params::getVersion() != "10000") {
        const std::string platform = Params::isAndroid() ? "&platform=android" : "&platform=ios";
        if (player.channel == "varnelo")
            query += "&channel=varnelo&appchannel=" + percentEncoded(player.appchannel.value_or("null")) + platform;
        if (player.channel == "zarn") query += platform;
    }
    const std::string installed = getResVersion();
    // The version of the installed resources goes before the program's own label, which serves
    // while none are installed.
    return query + "&version=" + percentEncoded(installed.empty() ? getAppVersionLabel() : installed);
}

ServerFinder& ServerFinder::instance() {
    static ServerFinder servers;
    return servers;
}

void ServerFinder::getInfo(Scope& owner, const SignInData& player, std::function<void()> done) {
    ownerWatch_.cancel();
    accountId_ = player.accountId;
    done_ = std::move(done);
    query_ = loginQuery(player);
    // Logged before the testers' addition, which holds the login data.
    MiniCoopSdkProxy::instance().log(query_);
    query_ += testersAddition();
    fetchLoginList();
    // When the owner ends, the renewed scope drops the requests and alerts that are still open, so
    // done can't reach an owner that is gone.
    ownerWatch_ = owner.atEnd([this] { lookup_.renew(); });
}

void ServerFinder::fetchLoginList() {
    const auto arrived = [this](const Value& list) {
        loginServers_ = loginServersIn(list);
        askNextLoginServer();
    };
    fetchJson(lookup_, Params::getWebBase() + "login.json?", arrived, [this] { offerRetry(); });
}

void ServerFinder::offerRetry() {
    alert(lookup_, gettext("连接失败，请重试。"), [this] { fetchLoginList(); });
}

void ServerFinder::askNextLoginServer() {
    if (loginServers_.empty()) return offerRetry();
    const std::string base = loginServers_.front();
    // Removed before it is asked, so a failure moves on to the next. With A and B, a failing A
    // leads to B and a failing B to the alert, whose retry fetches the list anew.
    loginServers_.pop_front();
    const auto answered = [this](const Value& reply) {
        read(reply, accountId_);
        // A reply without servers isn't passed on to the next login server. done_ is emptied as it
        // is called, so it runs once for each getInfo().
        serverList.empty() ? offerRetry() : std::exchange(done_, nullptr)();
    };
    fetchJson(lookup_, base + query_, answered, [this] { askNextLoginServer(); });
}

void ServerFinder::read(const Value& reply, const std::string& accountId) {
    json = reply;
    // Kept for select(), which stores the choice under this account even if getInfo() was not
    // used.
    accountId_ = accountId;
    versionVO = {.version = reply["patch"]["version"].toText()};
    if (!Params::isPC()) {
        // Any other location would name a file on this device.
        if (const std::string base = reply["patch"]["resUrl"].text(); isWebAddress(base)) versionVO.resPatch = base;
        versionVO.patch = reply["patch"]["appUrl"].text();
    }
    const std::string stored = AppUtils::readLocalData(choiceKey(accountId));
    serverList.clear();
    selected_.reset();
    for (const Value& entry : reply["servers"].items()) {
        // Accepts true as well as a number other than zero, so 1 also counts as set.
        const auto flag = [&](const char* key) { return entry[key].flag() || entry[key].number() != 0; };
        ServerVO server{zizod::ServerVO::read(entry), flag("newCreate"), flag("enable"), flag("recommend")};
        // An account with no stored choice is treated as if it had last played on the server with
        // id "0".
        server.lastLogin = server.id == (stored.empty() ? "0" : stored);
        serverList.push_back(server);
    }
}

void ServerFinder::reset() {
    ownerWatch_.cancel();
    serverList.clear();
    selected_.reset();
    versionVO = {};
}

const ServerVO* ServerFinder::findLastLogin() const {
    const auto found = std::ranges::find_if(serverList, [](const auto& one) { return one.enable && one.lastLogin; });
    return found == serverList.end() ? nullptr : &*found;
}

// The first favoured server wins at once. Otherwise the last new one is taken, and without a new
// one the last that is enabled: crowds 1, 4, 2, 4 give the fourth server, and 1, 2 give the
// second.
const ServerVO* ServerFinder::findRecommended() const {
    const ServerVO* best = nullptr;
    for (const ServerVO& server : serverList) {
        if (!server.enable) continue;
        if (server.crowd == ServerVO::CROWD_FAVOURED) return &server;
        if (server.crowd == ServerVO::CROWD_NEW || !best || best->crowd != ServerVO::CROWD_NEW) best = &server;
    }
    return best;
}

const ServerVO* ServerFinder::findById(const std::string& id) const {
    const auto found = std::ranges::find(serverList, id, &ServerVO::id);
    return found == serverList.end() ? nullptr : &*found;
}

void ServerFinder::select(const std::string& id) {
    // Compares addresses and not ids, so at most one entry is marked even if an id occurs twice.
    for (ServerVO& server : serverList) server.lastLogin = &server == findById(id);
    selected_ = id;
    AppUtils::writeLocalData(choiceKey(accountId_), id);
}

} // namespace zizod::launcher

/*
 * Brings a client from an account name to a running login. It first asks for the role under the
 * name; where there is none it creates a player, and otherwise it logs in with the role's id. Both
 * ways end in logIn, which ties the visit to the owner and replies with his player record. The
 * summary with the lit labels is a separate request, and the client's error reports are written to
 * the log.
 */
#include "base/log.h"
#include "connector/actions/data_cache_action.h"
#include "connector/actions/login_action.h"
#include "connector/actions/player_action.h"
#include "practice/answers.h"
#include "practice/answers/god_soul.h"
#include "practice/answers/nickname.h"
#include "practice/looks.h"
#include "practice/player_pushes.h"

namespace zizod::practice {
namespace {

using Text = const std::string&;

void requireName(Text account) {
    // Trimming serves this test alone, and the name is used as it was typed.
    if (trimmed(account).empty()) throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, "请输入账号");
}

Ref<RoleDto> getAccount(Visit& visit, Text name, Text /*server*/, Text /*clientInfo*/) {
    requireName(name);
    const auto role = make<RoleDto>();
    role->accountId = name;
    // For a name without a player the role carries nothing but the account name, which is no error
    // at this stage.
    if (const Visit* owner = visit.realm.signedInAs(name)) {
        role->id = owner->id();
        role->grade = owner->player().grade;
        role->nickname = owner->player().nickname;
    }
    return role;
}

/// The reply is a copy: what features add to it, such as a battle under way, is not saved.
Ref<ZizodPlayerDto> logIn(Visit& visit, Visit& owner) {
    // The visit is logged in before the player is copied, so the reply shows the record as the
    // login leaves it.
    visit.logInAs(owner);
    return make<ZizodPlayerDto>(owner.player());
}

Ref<ZizodPlayerDto> createPlayer(Visit& visit, Text name, Text typed, int roleId, Text /*ip*/, Text server,
                                 Text /*channel*/, Text /*clientInfo*/) {
    // All refusals stand before createAccount, so a bad nickname or look leaves no half-made
    // account behind.
    requireName(name);
    if (visit.realm.signedInAs(name)) throw Refusal(Errors::ACCOUNT_EXIST, "该账号已有角色");
    const std::string nickname = acceptedNickname(visit, typed, FIRST_NICKNAME);
    const auto look = lookWith(roleId);
    // Other looks may exist, but a new player can begin with one of the initial type only.
    if (!look || look->type != StaticPlayerRole::RoleType_INIT) throw Refusal(Errors::FASHION_IS_NULL, "没有这个形象");

    Visit& owner = visit.realm.createAccount(name, nickname, roleId);
    // The server must be set before logIn, or the copy in the reply would lack it.
    owner.player().serverId = server;
    return logIn(visit, owner);
}

Ref<ZizodPlayerDto> login(Visit& visit, Text id, Text name, Text /*ip*/, Text /*clientInfo*/) {
    Visit* owner = visit.realm.signedInAs(name);
    // Id and name must belong together. A wrong id is answered like an unknown name.
    if (!owner || owner->id() != id) throw Refusal(Errors::PLAYER_NOT_EXIST, "角色不存在");
    return logIn(visit, *owner);
}

// Who asks again may also have missed what is counted for a day, which stands only in his record.
Ref<PlayerSummaryDto> playerSummary(Visit& visit, bool login) {
    if (!login) visit.push(make<ZizodPlayerDto>(visit.player()));
    const auto summary = make<PlayerSummaryDto>();
    summary->godsoul = godSoulOf(visit);
    summary->labels = make<ListDto>();
    for (const auto& [type, lit] : visit.realm.answers.labels(visit))
        summary->labels->items.push_back(labelRecord(type, lit));
    return summary;
}

const Feature loginAnswers("login", [](Answers& answers) {
    answers.command("logout                  ends the player's login, as for maintenance",
                    [](Visit& visit, Words&) { visit.push(make<LogoutNotify>()); });
    answers.on(DataCacheAction::getData, [](Visit& visit) { return make<DataCacheDto>(visit.world.tables()); });
    answers.on(LoginAction::getAccount2, getAccount);
    answers.on(LoginAction::createPlayer2, createPlayer);
    answers.on(LoginAction::login2, login);
    answers.on(LoginAction::playerSummary, playerSummary);
    answers.on(PlayerAction::errorLog,
               [](Visit&, const std::string& report) { logLine("a client reports: " + report); });
});

} // namespace
} // namespace zizod::practice

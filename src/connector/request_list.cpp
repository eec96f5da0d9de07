/*
 * Builds the table of all requests by including the builders' headers a second way, with their
 * macros redefined to register entries. Each family becomes a constant whose initialiser runs a
 * lambda, and every request line in that lambda calls `Family::add`, which appends to `kinds`.
 * This happens during static initialisation, so the table is complete only after this file's
 * constants are set up; initialisers elsewhere must not count on it.
 */
#include "connector/request_list.h"

// These hold no family, only what families stand on.
#include "connector/actions/base_friend_action.h"
#include "connector/actions/base_quest_action.h"

namespace zizod {
namespace {

// Must stay above the families: within one file, statics are initialised from top to bottom, and
// theirs append to it.
std::vector<RequestKind> kinds;

// A parameter type without a specialisation below gets an empty name rather than a compile error,
// so a new type needs its own line.
template<class T> constexpr std::string_view TYPE_NAME;
template<> constexpr std::string_view TYPE_NAME<int32_t> = "int";
template<> constexpr std::string_view TYPE_NAME<bool> = "bool";
template<> constexpr std::string_view TYPE_NAME<std::string> = "string";
template<> constexpr std::string_view TYPE_NAME<TextMap> = "map of string to string";
template<> constexpr std::string_view TYPE_NAME<CountMap> = "map of string to int";

struct Family {
    // `className` and `name` are views and must point at text that lives as long as the program,
    // as the macros' literals do. The path is joined into a string of its own: prefix "a/" and
    // name "b" give "a/b".
    void add(const RecordType& reply, std::string_view name, std::vector<RequestKind::Parameter> parameters,
             bool repeatable = false) const {
        kinds.push_back({className, name, std::string(prefix).append(name), &reply, std::move(parameters), repeatable});
    }
    // Runs the list at once and returns a copy, which gives the declared constant its value; the
    // work lies in the side effect on `kinds`.
    Family operator<<(void (*list)(const Family&)) const {
        list(*this);
        return *this;
    }

    std::string_view className, prefix;
};

} // namespace

const std::vector<RequestKind>& requestKinds() { return kinds; }

// An unknown path counts as not repeatable, so a request missing from the table is not sent twice
// on this answer.
bool isRepeatable(std::string_view path) {
    const auto kind = std::ranges::find(kinds, path, &RequestKind::path);
    return kind != kinds.end() && kind->repeatable;
}

} // namespace zizod

// In this file the lines of the builders' headers fill the list instead of defining functions.
#undef REQUEST_FAMILY
#undef REQUEST
#undef REPEATABLE
#undef INHERITED
#undef INHERITED_REPEATABLE
// Ends in an open lambda head, so the braces that follow the macro in a header become its body,
// and `family` is the name the request lines rely on.
#define REQUEST_FAMILY(Class, prefix, ...)                                                                             \
    const Family listed##Class = Family{#Class, prefix} << [](const Family& family)
#define REQUEST(Reply, name, ...) family.add(Reply::staticType(), #name, {REQUEST_EACH(REQUEST_LISTED, __VA_ARGS__)});
#define REPEATABLE(Reply, name, ...)                                                                                   \
    family.add(Reply::staticType(), #name, {REQUEST_EACH(REQUEST_LISTED, __VA_ARGS__)}, true);
// Inherited requests are listed like the others, under the class and prefix of the family whose
// body names them.
#define INHERITED REQUEST
#define INHERITED_REPEATABLE REPEATABLE
#define REQUEST_LISTED(Type, name, ...)                                                                                \
    { #name, TYPE_NAME < Type> }

#include "connector/actions/bet_pvp_action.h"
#include "connector/actions/contest_action.h"
#include "connector/actions/create_server_party_action.h"
#include "connector/actions/data_cache_action.h"
#include "connector/actions/dovrel_action.h"
#include "connector/actions/equip_action.h"
#include "connector/actions/expedition_action.h"
#include "connector/actions/god_soul_action.h"
#include "connector/actions/login_action.h"
#include "connector/actions/mail_action.h"
#include "connector/actions/newbie_action.h"
#include "connector/actions/other_action.h"
#include "connector/actions/party_action.h"
#include "connector/actions/pet_action.h"
#include "connector/actions/player_action.h"
#include "connector/actions/pve_battle_action.h"
#include "connector/actions/pvp_battle_action.h"
#include "connector/actions/pvp_match_action.h"
#include "connector/actions/pvp_qualifying_action.h"
#include "connector/actions/quest_action.h"
#include "connector/actions/rival_action.h"
#include "connector/actions/sdk_action.h"
#include "connector/actions/sns_action.h"
#include "connector/actions/sociaty_action.h"
#include "connector/actions/store_action.h"
#include "connector/actions/team_battle_action.h"

#pragma once

#include <string>
#include <vector>

namespace zizod {

namespace practice {
struct Account;
}

/// Where the client's holders differ from the gateway's account, a line each: in currencies, experience, stamina,
/// backpack, heroes and teams.
std::vector<std::string> disagreementsWith(const practice::Account& account);

} // namespace zizod

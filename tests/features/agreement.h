#pragma once

#include <string>
#include <vector>

namespace zizod {

namespace practice {
struct Account;
}
class GatewayFixture;

/// Where the client's holders differ from the gateway's account, a line each: in currencies, experience, stamina,
/// backpack, heroes and teams.
std::vector<std::string> disagreementsWith(const practice::Account& account);

/// Waits for all replies, and fails the test where the holders differ from the gateway's account of that name.
void expectAgreement(GatewayFixture& server, const std::string& name);

} // namespace zizod

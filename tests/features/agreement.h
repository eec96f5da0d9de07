#pragma once

#include <string>
#include <vector>

namespace zizod {

namespace practice {
class Visit;
}
class GatewayFixture;

/// Where the client's holders differ from the gateway's account, a line each: in currencies, experience, stamina,
/// backpack, heroes, teams and the campaign.
std::vector<std::string> disagreementsWith(practice::Visit& player);

/// Waits for all replies, and fails the test where the holders differ from the gateway's account of that name, also in
/// the attempts that he has left.
void expectAgreement(GatewayFixture& server, const std::string& name);

} // namespace zizod

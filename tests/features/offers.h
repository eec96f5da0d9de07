#pragma once

#include <string>

namespace zizod {

class GatewayFixture;

/// For a player at home: fails the test unless the client knows, or soon learns, what the gateway's account of that
/// name is offered just now. That is the world's boss and the limited stores, each with its time. What the client
/// doesn't hold it can't be wrong about.
void expectTrueOffers(GatewayFixture& server, const std::string& name);

} // namespace zizod

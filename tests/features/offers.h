#pragma once

#include <string>

namespace zizod {

class GatewayFixture;

/// These two fail the test unless the client knows, or soon learns by itself, what the gateway's account of that name
/// is offered just now. What the client doesn't hold it can't be wrong about.

/// The attempts at elite stages and activity instances, and the star chests.
void expectTrueAttempts(GatewayFixture& server, const std::string& name);

/// The world's boss and the limited stores, each with its time. The console's `skip` moves the gateway's clock alone:
/// no client can count down rightly after that.
void expectTrueTimes(GatewayFixture& server, const std::string& name);

} // namespace zizod

// What one half of the system says, the other must know.
#include "connector/request_list.h"
#include "features/sources.h"
#include "practice/answers.h"
#include "practice/gateway_fixture.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

std::string sourcesBelow(const Path& folder) {
    return join(linesBelow(folder, ".h"), "\n") + join(linesBelow(folder, ".cpp"), "\n");
}

TEST(BothHalves, TheGatewayAnswersWhatTheClientAsks) {
    GatewayFixture server;
    const std::string client = sourcesBelow("src");
    int sent = 0;
    for (const RequestKind& kind : requestKinds()) {
        const std::string builder = std::string(kind.className) + "::" + std::string(kind.name);
        // A builder counts as used where its name is followed by "(", a call, or by ")", when it
        // is handed on as the last argument. Those the client doesn't use need no answer.
        if (client.find(builder + "(") == client.npos && client.find(builder + ")") == client.npos) continue;
        EXPECT_TRUE(server.gateway.realm().answers.canAnswer(kind.path)) << kind.path;
        ++sent;
    }
    // Without this, a search that finds no sources would pass unnoticed.
    EXPECT_GT(sent, 0);
}

} // namespace
} // namespace zizod

#pragma once

#include "practice/gateway_fixture.h"
#include "practice/realm.h"
#include "practice/veteran.h"

#include <gmock/gmock.h>

namespace zizod {

/// For the tests of a feature's handlers.
struct RealmFixture : testing::Test, GatewayFixture, Veteran {
    using GatewayFixture::GatewayFixture;

    /// Fills with the pushes of one class.
    template<class Push> std::shared_ptr<std::vector<Ref<Push>>> collect() {
        const auto pushes = std::make_shared<std::vector<Ref<Push>>>();
        ConnectorManager::addBroadcastProcessor<Push>([pushes](Push& push) { pushes->push_back(&push); });
        return pushes;
    }

    /// 0 if the request succeeds.
    int errorOf(const GeneralRequest& request);
    /// Moves the gateway's clock, and waits for what that causes.
    void skip(Ms time);
    practice::Visit& visitOf(const std::string& name) { return *gateway.realm().signedInAs(name); }
};

/// Another player who is logged in beside the test's own client for as long as this lives. He needs no socket.
class OtherPlayer {
public:
    /// A name without a role gets one, with the name as its nickname.
    OtherPlayer(practice::Gateway& gateway, const std::string& name);
    OtherPlayer(const OtherPlayer&) = delete;
    ~OtherPlayer();

    practice::Visit& visit() const { return *visit_; }
    /// What answers the request, an `ErrorResponse` too.
    Ref<GeneralResponse> exchange(const GeneralRequest& request);
    /// Empty if it is refused.
    template<class Reply> Ref<Reply> replyTo(const Request<Reply>& request) {
        const auto reply = exchange(request);
        return as<ErrorResponse>(reply) ? nullptr : as<Reply>(reply);
    }
    /// All of one class that he has been sent so far.
    template<class Push> std::vector<Ref<Push>> pushes() const { return received_->itemsOf<Push>(); }

private:
    practice::Gateway& gateway_;
    Ref<ListDto> received_ = make<ListDto>();
    practice::Line line_;
    practice::Visit* visit_ = nullptr;
};

} // namespace zizod

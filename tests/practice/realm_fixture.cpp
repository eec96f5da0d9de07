/*
 * Lets a test move the gateway's clock and put further players beside its own client. Such a
 * player is logged in over a line that collects his pushes, and his requests go straight to the
 * realm's answers, within gateway.run.
 */
#include "practice/realm_fixture.h"

#include "messages/catalogue.h"
#include "practice/answers.h"
#include "wire/message_body.h"

namespace zizod {

using practice::Realm;

int RealmFixture::errorOf(const GeneralRequest& request) {
    const auto error = as<ErrorResponse>(exchange(request));
    return error ? error->errorCode : 0;
}

void RealmFixture::skip(Ms time) {
    gateway.run([&](Realm& realm) { realm.clock.skip(time); });
    settle();
}

OtherPlayer::OtherPlayer(practice::Gateway& gateway, const std::string& name) : gateway_(gateway) {
    // The push is unpacked from its bytes, so the test looks at objects of its own and not at the
    // realm's.
    line_.send = [this](const Bytes& body) { received_->items.push_back(unpackMessage(body, messageCatalogue())); };
    gateway.run([&](Realm& realm) {
        visit_ = realm.signedInAs(name);
        if (!visit_) visit_ = &realm.createAccount(name, name, realm.world["newplayer"]["player"]["roleId"].whole());
        practice::Visit(realm, line_).logInAs(*visit_);
    });
}

OtherPlayer::~OtherPlayer() {
    if (line_.player) gateway_.run([this](Realm&) { visit_->leave(); });
}

Ref<GeneralResponse> OtherPlayer::exchange(const GeneralRequest& request) {
    Ref<GeneralResponse> reply;
    gateway_.run([&](Realm& realm) { reply = copyOf(realm.answers.answer(*visit_, request)); });
    return reply;
}

} // namespace zizod

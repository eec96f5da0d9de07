/*
 * Wraps the calls to a phone's native kit, whose function names begin with `prefix_`. Callbacks
 * are registered before the call they belong to, so an answer that comes during the call finds its
 * slot.
 */
#include "channel/native/phone_extension.h"

#include "base/text.h"
#include "shell/params.h"

#include <algorithm>

namespace zizod {

void PhoneExtension::setLoginCallback(Told success, Failed failure) {
    on("LOGIN_SUCCESS", success);
    on("LOGIN_FAIL", failure);
}

void PhoneExtension::login(Told success, Failed failure) {
    setLoginCallback(success, failure);
    call(prefix_ + "function_login");
}

void PhoneExtension::fullScreen(int type, const Value& loginData) {
    const auto models = split(Params::setting("coop", "fullScreenType3"), ',');
    // Only the device's name is put in lower case, so the setting must list its models that way.
    const bool listed = std::ranges::count(models, lowerCase(loginData["devname"].text())) > 0;
    // A listed model gets 3 whatever `type` says; the others get `type`, and only if they have a
    // full screen.
    if (listed || hasFullScreen(loginData)) call(prefix_ + "full_screen", {listed ? 3 : type});
}

void PhoneExtension::onStageChange(Told change) {
    on("STAGE_CHANGE", change);
    // Here `change` receives the code itself, such as "SCREEN_OFF", in place of the level.
    for (const char* code : {"SCREEN_OFF", "SCREEN_ON"}) slots_[code] = [=](const std::string&) { change(code); };
}

void PhoneExtension::showVideoView(const std::string& path, Done finish) {
    on("PLAYBACK_DID_FINISH", finish);
    call(prefix_ + "show_video_view", {path});
}

} // namespace zizod

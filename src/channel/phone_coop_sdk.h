#pragma once

#include "channel/native/phone_extension.h"
#include "channel/paying_coop_sdk.h"

namespace zizod {

/// What the developer's and the publisher's kits share: the native video view, full screen, and the phone's screen
/// going off and on.
class PhoneCoopSdk : public PayingCoopSdk {
public:
    void log(const std::string& text) override { phone_->log(text); }
    void fullScreen(int type) override { phone_->fullScreen(type, loginJsonData); }
    bool showVideoView(const std::string& path, std::function<void()> finish) override;
    void hideVideoView() override;

protected:
    PhoneCoopSdk(int sdkId, Ref<PhoneExtension> native, const Value& loginData);

private:
    void stateChanged(const std::string& state);
    void onDispose() override;

    Ref<PhoneExtension> phone_;
    bool androidVideoPlaying_ = false;
};

} // namespace zizod

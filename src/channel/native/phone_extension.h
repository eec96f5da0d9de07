#pragma once

#include "channel/native/native_extension.h"

namespace zizod {

/// What the developer's and the publisher's native kits both do, by functions that differ by a prefix.
class PhoneExtension : public NativeExtension {
public:
    void setLoginCallback(Told success, Failed failure);
    /// `success` gets the login data as JSON.
    void login(Told success, Failed failure);

    void log(const std::string& content) { call(prefix_ + "log", {content}); }
    std::string getNetwork() { return call(prefix_ + "network_info").toText(); }
    /// The device models in the setting "fullScreenType3" get type 3, whatever is asked for.
    void fullScreen(int type, const Value& loginData);
    /// Hears "SCREEN_OFF", "SCREEN_ON" and the application's states, such as "RESTARTED".
    void onStageChange(Told change);

    void showVideoView(const std::string& path, Done finish);
    void hideVideoView() { call(prefix_ + "hide_video_view"); }
    void pauseVideo() { call(prefix_ + "pause_video"); }
    void resumeVideo() { call(prefix_ + "resume_video"); }
    bool isSupportTexttureVideo() { return call(prefix_ + "support_texture_video").flag(); }

protected:
    PhoneExtension(const std::string& extensionId, std::string prefix)
        : NativeExtension(extensionId), prefix_(std::move(prefix)) {}

    virtual bool hasFullScreen(const Value& /*loginData*/) { return true; }

private:
    std::string prefix_;
};

} // namespace zizod

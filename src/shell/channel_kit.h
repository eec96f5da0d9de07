#pragma once

#include <string>

namespace zizod {

struct Bitmap;

/// What the lower rooms ask of the publishing channel's kit. Each kit overrides what its channel can do.
class ChannelKit {
public:
    /// The kit in use; between two sign-ins, one that does nothing.
    static ChannelKit& current();
    /// The caller keeps the kit; null takes it out of use.
    static void use(ChannelKit* kit);

    virtual ~ChannelKit();

    /// Asks the player, then leaves the gateway and quits.
    virtual void exit() {}
    virtual void fullScreen(int /*mode*/) {}
    virtual void softKeyBoard(bool /*shown*/) {}
    virtual std::string deviceInfo() { return ""; }
    virtual void log(const std::string& /*text*/) {}

    virtual void setRole(const std::string& /*id*/, const std::string& /*name*/) {}
    virtual void setRank(const std::string& /*level*/) {}
    /// Where the kit's floating button stands.
    virtual void floatInit(int /*y*/) {}
    /// Tells the channel of a step in the player's life; 1 is entering the game.
    virtual void uploadUserInfo(int /*code*/) {}

    /// Opens the game's rating page in the app store.
    virtual void vote() {}

    /// One bit for each installed app that takes shares; bit 0 is the chat app.
    virtual int shareHasPlatform() { return 0; }
    virtual void share(int /*target*/, const std::string& /*request*/, const Bitmap* /*picture*/ = nullptr) {}
};

} // namespace zizod

#pragma once

#include "platform/native_context.h"

namespace zizod::launcher {

/// Registers an iOS device for remote notifications and keeps its token for the game's kit. The token belongs to the
/// device, so it outlives every sign-in.
class IosNotification {
public:
    static IosNotification& instance();

    void subscribe();
    /// Empty until one has arrived.
    const std::string& tokenId() const { return token_; }

private:
    Ref<NativeContext> notifier_;
    std::string token_;
};

} // namespace zizod::launcher

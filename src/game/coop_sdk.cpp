#include "game/coop_sdk.h"

namespace zizod {
namespace {

// The kit is made before its session begins, so the session can't hold it.
Ref<CoopSdk> currentKit;

} // namespace

CoopSdk::CoopSdk() { CoopSdkProxy::instance(this); }

Ref<CoopSdk> CoopSdkProxy::instance() { return currentKit; }

void CoopSdkProxy::instance(Ref<CoopSdk> kit) {
    const Ref<CoopSdk> former = std::exchange(currentKit, kit);
    ChannelKit::use(kit.get());
    if (former && former != kit) former->dispose();
}

} // namespace zizod

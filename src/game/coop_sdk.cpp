#include "game/coop_sdk.h"

#include "shell/params.h"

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

Value CoopSdkProxy::loginData() { return currentKit ? currentKit->loginData() : Value::map(); }

bool isDovrelWeb() { return Params::isPC() && CoopSdkProxy::loginData()["pf"].toText() == "dovrel"; }

} // namespace zizod

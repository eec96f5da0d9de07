/*
 * Makes the launcher's `CoopSdk` kit on first use and keeps it for later calls. The configuration
 * names the kit, unless one has been set beforehand.
 */
#include "launcher/kits/coop_sdk.h"

#include "launcher/kits/mini_corvane_coop_sdk.h"
#include "shell/params.h"

namespace zizod::launcher {
namespace {

constexpr auto HOUSE_KIT = "aupdate.MiniCorvaneCoopSdk";

Ref<CoopSdk> makeKit(const std::string& name) {
    static const std::map<std::string, Ref<CoopSdk> (*)()> allSdk = {
        {HOUSE_KIT, []() -> Ref<CoopSdk> { return make<MiniCorvaneCoopSdk>(); }},
    };
    // An empty name means the house kit; an unknown one throws, `current` stays empty, and the
    // next call tries again.
    const auto found = allSdk.find(name.empty() ? HOUSE_KIT : name);
    if (found == allSdk.end()) throw std::runtime_error("The configuration names an unknown channel kit: " + name);
    return found->second();
}

Ref<CoopSdk> current;

} // namespace

CoopSdk& CoopSdkProxy::instance() {
    if (!current) current = makeKit(Params::setting("coop", "implClass"));
    return *current;
}

void CoopSdkProxy::instance(Ref<CoopSdk> kit) { current = std::move(kit); }

} // namespace zizod::launcher

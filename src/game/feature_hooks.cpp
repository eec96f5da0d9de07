/*
 * Hands out the one table of hooks, made at the first call.
 */
#include "game/feature_hooks.h"

namespace zizod {

FeatureHooks& FeatureHooks::get() {
    static FeatureHooks hooks;
    return hooks;
}

} // namespace zizod

#pragma once

namespace zizod {

/// Connects the features' data holders to the login, the backpack and the connector, by filling `FeatureHooks`.
void installDataHooks();

} // namespace zizod

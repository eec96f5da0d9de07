#pragma once

namespace zizod {

/// Fills the tables through which the lower rooms reach the features: scenes, pushes, the router. Once, at start.
void installFeatures();

} // namespace zizod

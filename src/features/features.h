#pragma once

namespace zizod {

/// Lets each feature fill the tables through which the lower rooms reach it. A second call replaces the first.
void installFeatures();

} // namespace zizod

#include "features/install.h"

namespace zizod {

void installTutorial(Installer&) {}

} // namespace zizod

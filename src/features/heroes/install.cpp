#include "features/install.h"

namespace zizod {

void installHeroes(Installer&) {}

} // namespace zizod

#include "features/install.h"

namespace zizod {

void installItems(Installer&) {}

} // namespace zizod

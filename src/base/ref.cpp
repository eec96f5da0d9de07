#include "base/ref.h"

namespace zizod {

void Counted::unreferenced() { delete this; }

} // namespace zizod

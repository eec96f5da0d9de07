// The windows on the way into the game. Each feature has a table of its own.
#include "features/screens.h"

#include "channel/create_role_complete_win.h"
#include "channel/create_role_win.h"

namespace zizod {
namespace {

const ScreenTable screens = {
    WINDOW(CreateRoleCompleteWin).withoutWayOut(),
    WINDOW(CreateRoleWin).withoutWayOut(),
};

} // namespace
} // namespace zizod

#pragma once

#include "base/scope.h"

namespace zizod {

/// The router: turns a posted `TransferEvent`, or a touched invitation in the chat, into the screen that it asks for.
/// It keeps nothing, so one serves all sessions; while nobody is logged in it does nothing.
class Transfer {
public:
    static Transfer& instance();

private:
    Transfer();

    Scope listening_;
};

} // namespace zizod

#pragma once

#include "views/ui101.h"

namespace zizod {

/// The one banner of the client: it unrolls, lets each waiting notice of the server pass once from right to left, and
/// rolls up again. A change of scene stops it.
struct NoticeManager {
    static constexpr auto NOTICE_NAME = "NOTICE_NAME";

    /// Starts it in `parent`, unless it is already running somewhere or no notice waits; then nothing comes back.
    static Ref<UI101_L_Common_NoticeItem> showNotice(Ref<Container> parent, double x = 0, double y = 0);
    /// Stops it wherever it is. The notice that was passing is dropped, those behind it wait.
    static void clearNotice();
};

} // namespace zizod

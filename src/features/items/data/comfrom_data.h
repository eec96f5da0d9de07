#pragma once

#include "game/data/transfer_event.h"

#include <optional>

namespace zizod {

/// One entry of a text that tells where something is to be had, such as "12|5:0": level, kind of place, parameter.
struct ComfromData {
    /// The entries of a text, which commas separate. A stage that the campaign doesn't have is left out.
    static std::vector<ComfromData> getConfrom(const std::string& text);

    int openLv = 0;
    int comfromid = 0;                       ///< A `ConfigItemComfrom`.
    std::optional<TransferEvent> event = {}; ///< Leads there when it is posted; some kinds lead nowhere.
};

} // namespace zizod

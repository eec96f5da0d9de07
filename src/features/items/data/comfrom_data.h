#pragma once

#include "game/data/transfer_event.h"
#include "messages/backpack.h"

#include <optional>

namespace zizod {

/// One entry of a text that tells where something is to be had, such as "12|5:0": level, kind of place, parameter.
struct ComfromData {
    /// The entries of a text, which commas separate. A stage that the campaign doesn't have is left out.
    static std::vector<ComfromData> getConfrom(const std::string& text);
    /// Leads to the places that a text names, whatever their opening levels.
    static void follow(const std::string& text);
    /// Those of an item or a rune; none for any other unit.
    static std::vector<ComfromData> getComfromByPackUintDto(const Ref<PackUnitDto>& unit);

    int comfromid = 0;                       ///< A `ConfigItemComfrom`.
    std::string title = "", dec = "";        ///< Translated. Below the opening level `dec` names that level.
    bool isOpen = false;                     ///< The player can go there now.
    bool isOpenLv = true;                    ///< He has the opening level.
    int openLv = 0;                          ///< Set only while he hasn't.
    std::optional<TransferEvent> event = {}; ///< Leads there when it is posted; some kinds lead nowhere.
    bool isNontHaveComFrom = false;          ///< Stands in for the sources of what has none.
};

} // namespace zizod

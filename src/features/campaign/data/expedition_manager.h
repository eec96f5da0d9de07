#pragma once

#include "messages/expedition.h"

namespace zizod {

/// The player's run of the expedition.
class ExpeditionManager {
public:
    /// The resets that are left have been counted anew.
    static constexpr auto RESETS_CHANGED = "ExpeditionManager.RESETS_CHANGED";

    /// None before the first fetch.
    static Ref<ExpeditionListDto> listDto();
    /// Stores the run. One that can't be begun anew any more puts the expedition's red dot out.
    static void update(Ref<ExpeditionListDto> run);
    /// Fetches the run anew if it is held. If that fails it is soon asked for again, by itself.
    static void dayCountsChanged();

    /// In the map's order; each has its `pointData`.
    static std::vector<Ref<ExpeditionPointDto>> points();
    static Ref<ExpeditionPointDto> point(int id);
    /// The chest there has been opened.
    static void pass(int id);
    /// The last point but one, until it is passed.
    static bool isFinalChest(const ExpeditionPointDto& point);
};

} // namespace zizod

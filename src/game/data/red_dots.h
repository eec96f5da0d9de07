#pragma once

#include "base/scope.h"
#include "messages/player.h"

namespace zizod {

/// The red dots that say "something new here". The server tells of them, and holders that know better set them.
class RedDots {
public:
    /// A dot has gone on or out.
    static constexpr auto CHANGED = "RedDots.CHANGED";

    /// The label of a server-opening event's own dot.
    static int openingEvent(int group);

    /// The label is one of `LabelDto::LabelEnum_…` or that of an opening event.
    static bool lit(int label);
    static void set(int label, bool on);
    /// Sets all dots that a summary tells of. At a login the others go out.
    static void keep(const PlayerSummaryDto& summary, bool atLogin);

    /// Runs the step now and whenever a dot may change that follows from these, the backpack, the currencies, the level
    /// or what is counted for a day.
    static void follow(Scope& owner, std::function<void()> step);
};

} // namespace zizod

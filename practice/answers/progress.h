#pragma once

#include "practice/visit.h"

namespace zizod::practice {

/// Which events count. States are always read as they are now.
enum class Since { ever, today };

/// What a quest, an achievement or a task of the opening event asks for. The keys are listed in the world's README.
/// Events have been counted by the time of `Visit::changed`, which is when to look.
class Goal {
public:
    /// Takes "grade:30", or a quest's "grade" with 30 as `times`. After hand, pass, area, ladder and three the number
    /// tells which is meant, and only `times` how often: "hand:5" with 10 is ten flushes, "ladder:70" a place of 70 or
    /// better.
    explicit Goal(std::string_view text, int times = 1);

    /// How far the player has come; it may be more than `need`. Throws for a key that nothing measures.
    int progress(Visit& visit, Since since = Since::ever) const;
    bool isMet(Visit& visit, Since since = Since::ever) const { return progress(visit, since) >= need; }

    /// The link to where the player gets on with it; empty for what comes by itself.
    std::string way() const;

    std::string key;
    int which = 0, need = 1;
};

/// The sum of an event's numbers; of `hit` and `lines` the greatest.
int countOf(const Visit& visit, Event event, Since since = Since::ever);

/// A constant of this class lets goals read a state that only one feature knows: "ladder", the player's place (0 for
/// none), "division", and "mainQuests", how many he has behind him. Without it the state is 0.
///
///     const Measure place("ladder", ladderPlace);
struct Measure {
    Measure(const char* key, int (*read)(Visit&));
};

} // namespace zizod::practice

#pragma once

#include <functional>
#include <typeindex>

namespace zizod {

/// The way back. A screen that is left is disposed, so the stack holds how to open each one anew, once for each class.
/// Windows and scenes keep it up to date themselves; showing the city empties it.
class StackManager {
public:
    using Done = std::function<void()>;

    struct Entry {
        std::type_index kind;
        bool node = false;
        /// Opens the screen and calls `Done` when it is shown. One that doesn't call it ends the way back there.
        std::function<void(Done)> reShow;
    };

    /// Puts it on top, in place of an older entry of its class.
    static void push(Entry entry);
    /// Gives the entry of a class another way of opening, where it stands.
    static void replace(std::type_index kind, std::function<void(Done)> reShow);
    static void drop(std::type_index kind);
    /// With all entries above it, which led to screens that were left in some other way.
    static void dropFrom(std::type_index kind);
    static void topOutStack();
    /// A mark that a feature may leave until something is taken off the stack.
    static bool sNeedPop();
    static void sNeedPop(bool on);
    /// Takes entries off down to the nearest node, and shows them again from there upwards, each when the one below it
    /// is shown. `first` runs after the first of them, `last` after all; on an empty stack neither does.
    static void outStackAll(Done first = {}, Done last = {});
    /// Removes all entries. A way back that is under way goes on.
    static void empty();
    static int length();
};

} // namespace zizod

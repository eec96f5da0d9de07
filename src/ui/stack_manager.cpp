/*
 * Keeps the session's list of screens to go back to, the newest at the end, and reopens a stretch
 * of it on demand. `outStackAll` takes that stretch off, and `showAgain` opens its entries one by
 * one, each waiting for the one below to report that it is shown.
 */
#include "ui/stack_manager.h"

#include "shell/session.h"

#include <algorithm>
#include <deque>

namespace zizod {
namespace {

using Entry = StackManager::Entry;
using Done = StackManager::Done;

struct BackStack {
    std::vector<Entry> entries;
    Scope reShowing;
    bool needsPop = false;
};

BackStack& stack() { return Session::get<BackStack>(); }

// Calls itself with the rest of the queue. `first` is handed on empty, so it runs once, after the
// lowest screen. A screen that doesn't report back leaves the rest unopened.
void showAgain(std::deque<Entry> waiting, Done first, Done last) {
    if (waiting.empty()) return last ? last() : void();
    const Entry lowest = std::move(waiting.front());
    waiting.pop_front();
    const Callback<> next(stack().reShowing, [waiting, first, last] {
        if (first) first();
        showAgain(waiting, {}, last);
    });
    lowest.reShow([next] { next.once(); });
}

} // namespace

void StackManager::push(Entry entry) {
    drop(entry.kind);
    stack().entries.push_back(std::move(entry));
}

void StackManager::replace(std::type_index kind, std::function<void(Done)> reShow) {
    // The position and the `node` mark stay.
    for (Entry& entry : stack().entries)
        if (entry.kind == kind) entry.reShow = reShow;
}

void StackManager::drop(std::type_index kind) {
    std::erase_if(stack().entries, [&](const Entry& entry) { return entry.kind == kind; });
}

void StackManager::dropFrom(std::type_index kind) {
    auto& entries = stack().entries;
    // A class without an entry is found at the end, so nothing is erased.
    entries.erase(std::ranges::find(entries, kind, &Entry::kind), entries.end());
}

bool StackManager::sNeedPop() { return stack().needsPop; }

void StackManager::sNeedPop(bool on) { stack().needsPop = on; }

void StackManager::topOutStack() {
    sNeedPop(false);
    if (length() > 0) stack().entries.pop_back();
}

void StackManager::outStackAll(Done first, Done last) {
    sNeedPop(false);
    auto& entries = stack().entries;
    if (entries.empty()) return;
    std::deque<Entry> taken;
    // Takes at least one entry and stops after a node. From city tour, guild (node), shop and item
    // it takes item, shop and guild; `push_front` turns them round, so guild opens first, and city
    // tour stays.
    do {
        taken.push_front(std::move(entries.back()));
        entries.pop_back();
    } while (!entries.empty() && !taken.front().node);
    // Cuts off an earlier way back that is still opening screens, so the two don't mix.
    stack().reShowing.renew();
    showAgain(std::move(taken), std::move(first), std::move(last));
}

void StackManager::empty() { stack().entries.clear(); }

int StackManager::length() { return static_cast<int>(stack().entries.size()); }

} // namespace zizod

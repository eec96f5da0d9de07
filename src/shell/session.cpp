/*
 * Keeps one table of type-erased holders for the current session. Renewing disposes that table and
 * swaps in an empty one, so a holder is built again when next asked for.
 */
#include "shell/session.h"

#include <unordered_map>

namespace zizod {
namespace {

struct Holders : Disposable {
    std::unordered_map<std::type_index, std::shared_ptr<void>> byKind;
};

Ref<Holders>& current() {
    static Ref<Holders> holders = make<Holders>();
    return holders;
}

} // namespace

Scope& Session::scope() { return current()->scope(); }

void Session::renew() {
    // What ends with the scope still finds the old holders.
    current()->dispose();
    current() = make<Holders>();
}

void* Session::holder(std::type_index kind, Maker maker) {
    // The copied reference keeps this table alive even if maker() renews the session.
    const auto holders = current();
    if (const auto found = holders->byKind.find(kind); found != holders->byKind.end()) return found->second.get();
    return holders->byKind.emplace(kind, maker()).first->second.get();
}

} // namespace zizod

#include "connector/action_callback_manager.h"

#include "platform/loop.h"

namespace zizod::ActionCallbackManager {
namespace {

constexpr Ms SWEEP_PERIOD{1000};

struct Table {
    std::map<Key, Ref<RequestCallback>> pending;
    Scope scope;
    Task sweeping;
};

// It outlives a login because the count behind the loading mask does.
Table& table() {
    static Table one;
    return one;
}

void sweep() {
    // Those who hear of a time-out may send again, so the table is put right first.
    std::vector<Ref<RequestCallback>> expired;
    std::erase_if(table().pending, [&](const auto& entry) {
        if (!entry.second->isExpired()) return false;
        expired.push_back(entry.second);
        return true;
    });
    for (const auto& callback : expired) callback->expire();
}

} // namespace

void put(Key key, Ref<RequestCallback> callback) {
    table().pending[key] = std::move(callback);
    if (!table().sweeping.active()) table().sweeping = Loop::get().every(table().scope, SWEEP_PERIOD, sweep);
}

Ref<RequestCallback> remove(Key key) {
    const auto entry = table().pending.extract(key);
    return entry ? entry.mapped() : nullptr;
}

size_t count() { return table().pending.size(); }

void abandon() {
    for (const auto& [key, callback] : std::exchange(table().pending, {})) callback->abandon();
}

void forget() {
    table().scope.renew();
    table().pending.clear();
}

} // namespace zizod::ActionCallbackManager

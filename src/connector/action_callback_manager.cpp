/*
 * Keeps each request from put until remove, abandon or forget takes it out. A repeating sweep
 * looks for those that are due and either ends the link or expires them.
 */
#include "connector/action_callback_manager.h"

#include "connector/connector_manager.h"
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
    // Those who hear of a time-out may send again, which changes the table.
    std::vector<Ref<RequestCallback>> due;
    // Gathering first also keeps the callbacks alive through their own Ref, even if a listener
    // removes them from the table.
    for (const auto& [key, callback] : table().pending)
        if (callback->isDue()) due.push_back(callback);
    // One due request with silence since its sending is enough to give up the link; the return
    // then skips expiring the others.
    for (const auto& callback : due)
        if (ConnectorManager::isSilentSince(callback->sent())) return ConnectorManager::lose();
    for (const auto& callback : due) callback->expire();
}

} // namespace

void put(Key key, Ref<RequestCallback> callback) {
    table().pending[key] = std::move(callback);
    // The first put starts the sweep; later ones find it active and do not add a second.
    if (!table().sweeping.active()) table().sweeping = Loop::get().every(table().scope, SWEEP_PERIOD, sweep);
}

Ref<RequestCallback> remove(Key key) {
    // Extracting takes the entry out, so a second answer under the same key finds nothing.
    const auto entry = table().pending.extract(key);
    return entry ? entry.mapped() : nullptr;
}

size_t count() {
    return std::ranges::count_if(table().pending, [](const auto& entry) { return !entry.second->hasExpired(); });
}

bool isAwaited(const std::string& path) {
    return std::ranges::any_of(table().pending, [&](const auto& entry) {
        return !entry.second->hasExpired() && entry.second->request->action == path;
    });
}

void abandon() {
    // The table is emptied before the first call, so a request put by a listener goes into the new
    // table and is not abandoned with the old ones.
    for (const auto& [key, callback] : std::exchange(table().pending, {})) callback->abandon();
}

void forget() {
    table().scope.renew();
    table().pending.clear();
}

} // namespace zizod::ActionCallbackManager

#pragma once

#include "base/disposable.h"

#include <memory>
#include <typeindex>

namespace zizod {

/// All that belongs to the player who is signed in. A data holder is made at its first use and lives until the next
/// sign-in, through any number of reconnections:
///
///     State& QuestDataManager::own() { return Session::get<State>(); }
///
/// Ask for a holder anew in each callback, or start the callback under `Session::scope()`. A holder that has put
/// something on the stage takes it off in a static `onSessionEnd()`.
class Session {
public:
    template<class Holder> static Holder& get() {
        return *static_cast<Holder*>(holder(typeid(Holder), &makeHolder<Holder>));
    }

    /// Ends with the session, before its holders go.
    static Scope& scope();

    /// Ends this session and begins an empty one. The old holders stay in memory until the running event is over.
    static void renew();

private:
    using Maker = std::shared_ptr<void> (*)();

    static void* holder(std::type_index kind, Maker maker);

    template<class Holder> static std::shared_ptr<void> makeHolder() {
        // One that is first asked for while the session ends has nothing to clear away.
        if constexpr (requires { Holder::onSessionEnd(); })
            if (!scope().ended()) scope().atEnd(Holder::onSessionEnd);
        if constexpr (std::is_base_of_v<Counted, Holder>) {
            const auto held = std::make_shared<Ref<Holder>>(make<Holder>());
            if constexpr (std::is_base_of_v<Disposable, Holder>) scope().atEnd([held] { (*held)->dispose(); });
            return std::shared_ptr<void>(held, held->get());
        } else {
            return std::make_shared<Holder>();
        }
    }
};

} // namespace zizod

#pragma once

#include "wire/record_family.h"

#include <map>
#include <memory>
#include <typeindex>

namespace zizod::practice {

/// What the features have saved about an account or the realm: one record of each class, by how long it lasts.
struct SavedStates : Record {
    Many<Value> lasting, ofDay, ofWeek;
    int32_t day = 0; // the clock's, to which the last two belong
    RECORD(SavedStates, Record, "practice.SavedStates", lasting, ofDay, ofWeek, day)
};

/// Gives a `Visit` and the `Realm` their features' states. A state is made at its first use; if it has a function
/// `void begin(Owner&)`, that fills it then.
template<class Owner> class StateKeeper {
public:
    /// A record that is saved. List its class in a `SAVED_RECORDS`.
    template<class State> State& state() { return find<State>(owner().saved().lasting); }
    /// The same, but made anew each day.
    template<class State> State& today() { return find<State>(owner().saved().ofDay); }
    /// The same, but made anew each week.
    template<class State> State& thisWeek() { return find<State>(owner().saved().ofWeek); }

    // The first two for reading alone. A state that hasn't been made yet is shown empty, without its `begin`.
    template<class State> const State& state() const { return look<State>(owner().saved().lasting); }
    template<class State> const State& today() const { return look<State>(owner().saved().ofDay); }

    /// Any object, for what outlives a link but not the gateway: a queue, a room, a battle. It is made from the owner
    /// if it has such a constructor.
    template<class State> State& live() {
        std::shared_ptr<void>& held = live_[typeid(State)];
        if (!held) {
            if constexpr (std::is_constructible_v<State, Owner&>)
                held = std::make_shared<State>(owner());
            else
                held = std::make_shared<State>();
        }
        return *static_cast<State*>(held.get());
    }

protected:
    void endLiveStates() { live_.clear(); }

private:
    Owner& owner() { return static_cast<Owner&>(*this); }
    const Owner& owner() const { return static_cast<const Owner&>(*this); }

    template<class State> static Ref<State> among(const Many<Value>& states) {
        for (const Value& one : states)
            if (const auto record = as<Record>(one); record && &record->recordType() == &State::staticType())
                return static_cast<State*>(record.get());
        return {};
    }

    template<class State> static const State& look(const Many<Value>& states) {
        static const Ref<State> none = make<State>();
        const auto made = among<State>(states);
        return made ? *made : *none; // The list keeps it.
    }

    template<class State> State& find(Many<Value>& states) {
        if (const auto made = among<State>(states)) return *made;
        const auto made = make<State>();
        states.push_back(made);
        if constexpr (requires { made->begin(owner()); }) made->begin(owner());
        return *made;
    }

    std::map<std::type_index, std::shared_ptr<void>> live_;
};

/// The gateway's own record classes, which its files may hold beside those of the wire.
struct SavedRecords {
    explicit SavedRecords(const RecordCatalogue::Family& family);
    static RecordCatalogue::Family& all();
};

} // namespace zizod::practice

/// Builds the tables of a feature's states and of the records inside them, and makes them known to the reader of the
/// gateway's files. It stands in a source file, in the records' namespace.
#define SAVED_RECORDS(First, ...)                                                                                      \
    RECORD_FAMILY(familyOf##First, First __VA_OPT__(, ) __VA_ARGS__)                                                   \
    static const ::zizod::practice::SavedRecords saved##First(familyOf##First());

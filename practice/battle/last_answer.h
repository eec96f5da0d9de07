#pragma once

#include "practice/battle/opponent.h"
#include "practice/visit.h"

namespace zizod::practice {

/// A request to a referee as a plain list, which can be compared and saved.
Value stepOf(const Move& move);
Value stepOf(const std::string& heroId, const Value& targets);
/// The targets of a cast as its request holds them.
Targets targetsOf(const Value& targets);

/// A client repeats a request whose answer it has missed. When that can't be done twice, it gets the same answer again.
class LastAnswer {
public:
    template<class Decide> auto to(const Value& step, Decide decide) -> decltype(decide()) {
        using Reply = std::remove_reference_t<decltype(*decide())>;
        try {
            const auto reply = decide();
            step_ = step;
            reply_ = reply;
            return reply;
        } catch (const Refusal&) {
            if (!reply_ || step != step_) throw;
            return as<Reply>(reply_);
        }
    }
    void forget() { reply_ = nullptr; }

private:
    Value step_;
    Ref<Record> reply_;
};

} // namespace zizod::practice

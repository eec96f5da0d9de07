#include "connector/ask.h"

#include "connector/connector_manager.h"
#include "platform/loop.h"

#include <optional>

namespace zizod {

Ref<AnswerSteps> AnswerSteps::send(const GeneralRequest& request, const RecordType& reply, const std::string& tip,
                                   bool unseen) {
    const auto steps = make<AnswerSteps>();
    const auto failed = [steps] {
        for (const auto& step : std::exchange(steps->failureSteps_, {})) Loop::get().event([&] { step.once(); });
    };
    RequestFunctions<GeneralResponse> own{.onSuccess = [steps](GeneralResponse& answer) { steps->take(answer, false); },
                                          .quiet = steps->unasked_,
                                          .afterFailure = failed,
                                          .onLate = [steps](GeneralResponse& answer) { steps->take(answer, true); }};
    if (unseen) {
        own.onError = own.onTimeout = own.onClear = [] {};
        own.onSend = [](auto&, auto&) {};
    }
    ConnectorManager::send(request, reply, tip, std::move(own));
    return steps;
}

void AnswerSteps::take(GeneralResponse& answer, bool late) {
    const auto unasked = unasked_ ? std::make_optional<Unasked>() : std::nullopt;
    for (const ReplyStep& step : std::exchange(replySteps_, {})) {
        if (late && !step.evenLate) {
            step.run.cancel();
            continue;
        }
        // Each is an event of its own: a fault in the drawing must not keep the reply from the models.
        Loop::get().event([&] { step.run.once(answer); });
    }
}

// The steps that never ran would otherwise stay with their owners for as long as those live.
AnswerSteps::~AnswerSteps() {
    for (const ReplyStep& step : replySteps_) step.run.cancel();
    for (const Task& step : failureSteps_) step.cancel();
}

void AnswerSteps::onReply(Scope* owner, bool evenLate, Function step) {
    replySteps_.push_back({evenLate, {owner ? *owner : own_, std::move(step)}});
}

void AnswerSteps::onFailure(Scope& owner, std::function<void()> step) {
    failureSteps_.emplace_back(owner, std::move(step));
}

} // namespace zizod

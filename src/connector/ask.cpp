#include "connector/ask.h"

#include "connector/connector_manager.h"
#include "platform/loop.h"

namespace zizod {

Ref<AnswerSteps> AnswerSteps::send(const GeneralRequest& request, const RecordType& reply, const std::string& tip) {
    const auto steps = make<AnswerSteps>();
    // Each step is an event of its own: a fault in the drawing must not keep the reply from the models.
    const auto answered = [steps](GeneralResponse& answer) {
        for (const auto& step : std::exchange(steps->replySteps_, {})) Loop::get().event([&] { step.once(answer); });
    };
    const auto failed = [steps] {
        for (const auto& step : std::exchange(steps->failureSteps_, {})) Loop::get().event([&] { step.once(); });
    };
    ConnectorManager::send(request, reply, tip, {.onSuccess = answered, .afterFailure = failed});
    return steps;
}

// The steps that never ran would otherwise stay with their owners for as long as those live.
AnswerSteps::~AnswerSteps() {
    for (const Task& step : replySteps_) step.cancel();
    for (const Task& step : failureSteps_) step.cancel();
}

void AnswerSteps::onReply(Scope* owner, Function step) {
    replySteps_.emplace_back(owner ? *owner : own_, std::move(step));
}

void AnswerSteps::onFailure(Scope& owner, std::function<void()> step) {
    failureSteps_.emplace_back(owner, std::move(step));
}

} // namespace zizod

#include "practice/answers.h"

#include "base/log.h"
#include "connector/request_list.h"

namespace zizod::practice {
namespace {

/// Texts end up in the account's file, which must stay small enough to be read again.
constexpr size_t LONGEST_TEXT = 64 << 10;

} // namespace

Answers::Answers() {
    for (const RequestKind& kind : requestKinds()) replyTypes_[kind.path] = kind.reply;
    for (const auto family : {answerLogin, answerPlayer, answerPets, answerCampaign, answerNewbie, answerStore,
                              answerParty, answerPeople, answerSdk})
        family(*this);
}

Ref<GeneralResponse> Answers::answer(Visit& visit, const GeneralRequest& request) const {
    try {
        const auto handler = handlers_.find(request.action);
        if (handler == handlers_.end()) return unhandled(visit, request);
        const auto reply = handler->second(visit, Value::list(request.params));
        if (visit.loggedIn) visit.accounts.save(visit.loggedIn);
        return reply;
    } catch (const Refusal& refusal) {
        return errorResponse(refusal.code, refusal.what());
    } catch (const std::exception& error) {
        logLine(request.action + " failed: " + error.what());
        return errorResponse(Errors::PARAM_IS_NULL_OR_ERROR, "服务器异常");
    }
}

std::string Answers::textArgument(const Value& value) {
    if (value.text().size() > LONGEST_TEXT) throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, "参数错误");
    return value.text();
}

Ref<GeneralResponse> Answers::unhandled(Visit& visit, const GeneralRequest& request) const {
    const std::string& path = request.action;
    if (visit.loggedIn)
        if (const auto own = as<GeneralResponse>(visit.loggedIn->replies[path])) return own;
    if (const auto ready = visit.world.readyReply(path, request.params.empty() ? Value() : request.params[0]))
        return ready;

    const auto type = replyTypes_.find(path);
    if (type == replyTypes_.end() || type->second == &GeneralResponse::staticType()) return make<SuccessResponse>();
    const auto empty = as<GeneralResponse>(type->second->create());
    if (const auto list = as<ListDto>(empty)) list->items.clear();
    return empty;
}

Ref<ErrorResponse> errorResponse(int code, std::string message) {
    const auto error = make<ErrorResponse>();
    error->errorCode = code;
    error->message = std::move(message);
    return error;
}

} // namespace zizod::practice

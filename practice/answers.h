#pragma once

#include "connector/request.h"
#include "practice/visit.h"

namespace zizod::practice {

/// What the gateway answers. A request goes to its handler; without one it gets the world's ready reply, and without
/// that an empty record of its reply's class.
class Answers {
public:
    Answers();

    /// Sets the handler of a builder's request. It takes the `Visit` and the builder's arguments (a map as a `Value`)
    /// and returns the builder's reply, or nothing where a `SuccessResponse` will do.
    template<class Reply, class... Arguments, class Handler>
    void on(Request<Reply> (*builder)(Arguments...), Handler handler) {
        handlers_[builder(Arguments()...).action] = [handler](Visit& visit, const Value& arguments) {
            return call<Reply, Arguments...>(handler, visit, arguments, std::index_sequence_for<Arguments...>());
        };
    }

    /// Never empty: a `Refusal` becomes an `ErrorResponse`.
    Ref<GeneralResponse> answer(Visit& visit, const GeneralRequest& request) const;

private:
    static std::string textArgument(const Value& value);

    template<class T> static auto argument(const Value& value) {
        if constexpr (std::is_same_v<T, int32_t>)
            return value.whole();
        else if constexpr (std::is_same_v<T, bool>)
            return value.flag();
        else if constexpr (std::is_same_v<T, std::string>)
            return textArgument(value);
        else
            return value;
    }

    template<class Reply, class... Arguments, size_t... index>
    static Ref<GeneralResponse> call(const auto& handler, Visit& visit, [[maybe_unused]] const Value& arguments,
                                     std::index_sequence<index...>) {
        const auto run = [&] { return handler(visit, argument<Arguments>(arguments[index])...); };
        if constexpr (std::is_void_v<decltype(run())>) {
            static_assert(std::is_base_of_v<Reply, SuccessResponse>, "this request needs a reply");
            run();
            return make<SuccessResponse>();
        } else {
            return Ref<Reply>(run());
        }
    }

    Ref<GeneralResponse> unhandled(Visit& visit, const GeneralRequest& request) const;

    std::map<std::string, std::function<Ref<GeneralResponse>(Visit&, const Value& arguments)>> handlers_;
    std::map<std::string, const RecordType*> replyTypes_;
};

/// An error reply.
Ref<ErrorResponse> errorResponse(int code, std::string message);

// The handlers of each family, in practice/answers/.
void answerLogin(Answers& answers);
void answerPlayer(Answers& answers);
void answerPets(Answers& answers);
void answerCampaign(Answers& answers);
void answerNewbie(Answers& answers);
void answerStore(Answers& answers);
void answerParty(Answers& answers);
void answerPeople(Answers& answers);
void answerSdk(Answers& answers);

} // namespace zizod::practice

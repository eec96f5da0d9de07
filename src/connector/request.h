#pragma once

#include "messages/envelope.h"

#include <map>

namespace zizod {

/// A request that knows the class of its reply. The builders in connector/actions/ make them.
template<class Reply> struct Request : GeneralRequest {
    Request(std::string path, std::vector<Value> arguments) {
        action = std::move(path);
        params = std::move(arguments);
    }
};

/// The two kinds of map among the arguments of requests. An empty one travels as null.
using TextMap = std::map<std::string, std::string>;
using CountMap = std::map<std::string, int32_t>;

inline Value argumentValue(Value plain) { return plain; }
Value argumentValue(const TextMap& map);
Value argumentValue(const CountMap& map);

} // namespace zizod

/// Opens the class that holds the builders of all paths with one prefix. It may stand on a class of `BASE_REQUEST`s.
#define REQUEST_FAMILY(Class, prefix, ...)                                                                             \
    struct Class##Path {                                                                                               \
        static std::string path(const char* operation) { return std::string(prefix).append(operation); }               \
        __VA_OPT__(using Base = __VA_ARGS__;)                                                                          \
    };                                                                                                                 \
    struct Class : private Class##Path __VA_OPT__(, ) __VA_ARGS__

/// `REQUEST(BuyItemDto, buyItem, (int32_t, storeItemId));` defines
/// `static Request<BuyItemDto> buyItem(int32_t storeItemId)`, whose path ends in its name.
#define REQUEST(Reply, name, ...)                                                                                      \
    static Request<Reply> name(REQUEST_EACH(REQUEST_PARAMETER, __VA_ARGS__)) {                                         \
        return {path(#name), {REQUEST_EACH(REQUEST_ARGUMENT, __VA_ARGS__)}};                                           \
    }
/// The same for a request that may go out again while it isn't known what the first try did: it changes nothing, or
/// works only once however often it comes.
#define REPEATABLE(Reply, name, ...) REQUEST(Reply, name __VA_OPT__(, ) __VA_ARGS__)

/// An operation that several families may offer: its builder takes the whole path first.
#define BASE_REQUEST(Reply, name, ...)                                                                                 \
    static Request<Reply> name(std::string path __VA_OPT__(, ) REQUEST_EACH(REQUEST_PARAMETER, __VA_ARGS__)) {         \
        return {std::move(path), {REQUEST_EACH(REQUEST_ARGUMENT, __VA_ARGS__)}};                                       \
    }
/// In a family that stands on such a class: the request that the base's builder of that name makes.
#define INHERITED(Reply, name, ...)                                                                                    \
    static Request<Reply> name(REQUEST_EACH(REQUEST_PARAMETER, __VA_ARGS__)) {                                         \
        return Base::name(path(#name) __VA_OPT__(, ) REQUEST_EACH(REQUEST_NAME, __VA_ARGS__));                         \
    }
#define INHERITED_REPEATABLE(Reply, name, ...) INHERITED(Reply, name __VA_OPT__(, ) __VA_ARGS__)

#define REQUEST_PARAMETER(Type, name, ...) Type name __VA_ARGS__
#define REQUEST_ARGUMENT(Type, name, ...) argumentValue(name)
#define REQUEST_NAME(Type, name, ...) name

// Applies a macro to each of up to ten bracketed parameters, with commas between them.
#define REQUEST_EACH(macro, ...) __VA_OPT__(REQUEST_SCAN(REQUEST_NEXT(macro, __VA_ARGS__)))
#define REQUEST_NEXT(macro, first, ...) macro first __VA_OPT__(, REQUEST_AGAIN REQUEST_CALL(macro, __VA_ARGS__))
#define REQUEST_AGAIN() REQUEST_NEXT
#define REQUEST_CALL ()
#define REQUEST_SCAN(...) REQUEST_SCAN3(REQUEST_SCAN3(REQUEST_SCAN3(__VA_ARGS__)))
#define REQUEST_SCAN3(...) REQUEST_SCAN1(REQUEST_SCAN1(__VA_ARGS__))
#define REQUEST_SCAN1(...) __VA_ARGS__

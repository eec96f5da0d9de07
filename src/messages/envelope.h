#pragma once

#include "wire/record.h"

namespace zizod {

/// The envelope of every request: the operation's path and its arguments in order.
struct GeneralRequest : Record {
    int32_t serial = 0; // set when it is sent: 1, 2, 3 ... on each connection
    int32_t sid = 0;
    std::string action; // such as "/player/backpack"
    Many<Value> params;
    RECORD(GeneralRequest, Record, "cn.morun.broadcast.GeneralRequest", serial, sid, action, params)
};

/// The base of every reply, and of some pushes.
struct GeneralResponse : Record {
    int32_t serial = 0; // that of the request it answers; 0 or less when it answers none
    RECORD(GeneralResponse, Record, "cn.morun.broadcast.GeneralResponse", serial)
};

/// The server's refusal of a request.
struct ErrorResponse : GeneralResponse {
    int32_t errorCode = 0; // one of ZizodErrorCodes
    int32_t serialCode = 0;
    std::string message; // the text for the player
    Value extraInfos;
    RECORD(ErrorResponse, GeneralResponse, "cn.morun.broadcast.ErrorResponse", errorCode, serialCode, message,
           extraInfos)
};

/// The reply of an operation that has nothing else to tell.
struct SuccessResponse : GeneralResponse {
    RECORD(SuccessResponse, GeneralResponse, "cn.morun.broadcast.SuccessResponse")
};

/// A list as a reply or inside another record; the request or the field decides what its items are.
struct ListDto : GeneralResponse {
    Many<Value> items;

    /// Those items that are records of this class.
    template<class T> std::vector<Ref<T>> itemsOf() const {
        std::vector<Ref<T>> found;
        for (const Value& item : items)
            if (auto record = as<T>(item)) found.push_back(std::move(record));
        return found;
    }

    RECORD(ListDto, GeneralResponse, "cn.morun.player.msg.ListDto", items)
};

} // namespace zizod

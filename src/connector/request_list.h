#pragma once

#include "wire/record.h"

namespace zizod {

/// What is known at run time of one request builder.
struct RequestKind {
    struct Parameter {
        std::string_view name, type;
    };

    std::string_view className, name;
    std::string path;
    const RecordType* reply; ///< `GeneralResponse` where any reply will do.
    std::vector<Parameter> parameters;
};

/// Every request there is, for the developers' tools and the practice gateway.
const std::vector<RequestKind>& requestKinds();

} // namespace zizod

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
    bool repeatable;
};

/// Every request there is.
const std::vector<RequestKind>& requestKinds();
/// Whether the request with this path may go out again while it isn't known what the first try did.
bool isRepeatable(std::string_view path);

} // namespace zizod

#pragma once

#include "connector/request.h"

namespace zizod {

/// What any family that deals with quests can ask.
struct BaseQuestAction {
    BASE_REQUEST(GeneralResponse, autoAccept);
    BASE_REQUEST(GeneralResponse, acceptables);
    BASE_REQUEST(GeneralResponse, accepted);
    BASE_REQUEST(GeneralResponse, accept, (int32_t, p0));
    BASE_REQUEST(GeneralResponse, submit, (int32_t, p0));
    BASE_REQUEST(GeneralResponse, cancel, (int32_t, p0));
};

} // namespace zizod

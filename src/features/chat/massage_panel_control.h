#pragma once

#include "display/container.h"
#include "rules/massage_data.h"

namespace zizod {

/// One line in the chat window: the player's own, another player's or the system's. A tap on another's head shows
/// him, one on the words of a line with a link follows that.
class MassagePanelControl : public Container {
public:
    explicit MassagePanelControl(const Ref<MassageData>& line);
};

} // namespace zizod

#pragma once

#include "messages/opening.h"
#include "views/ui100994.h"

namespace zizod {

/// What one tab of the server-opening event shows.
class ServerOpenPanel : public Container {
public:
    /// Shows the tab's tasks as they are now.
    virtual void fill() = 0;
    virtual void fit(double width, double height) = 0;
};

/// A list of tasks, each claimed or followed by its button. Empty without a tag.
Ref<ServerOpenPanel> makeTaskPanel(int group, Ref<TagDto> tag);
/// One ware at a discount.
Ref<ServerOpenPanel> makeSalePanel(int group, Ref<TagDto> tag);

} // namespace zizod

#pragma once

#include "display/display_object.h"
#include "platform/files.h"

/// These need the bundle and the shared layouts. A name is a layout ("114", "launcher"), one of its templates
/// ("114/tip"), or a template alone ("common.GoodsTip").
namespace zizod {

/// Shows a layout or template and plays its animations; a tap starts them again. An empty name gives a list to choose
/// from. Throws when nothing has that name.
Ref<DisplayObject> layoutViewer(std::string name);

/// Saves a picture of every layout and template whose name begins with `prefix`, as "114.png" and "114-tip.png". It
/// steps the loop itself, and returns how many it has saved.
int saveLayoutPictures(const Path& folder, const std::string& prefix = "");

} // namespace zizod

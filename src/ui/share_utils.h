#pragma once

#include "display/display_object.h"
#include "platform/bitmap.h"

/// Hands a link or a picture to the channel kit, which shares it. No answer comes back.
namespace zizod::ShareUtils {

inline constexpr auto DEFAULT_THUMB = "sharest/icon.png";

/// With `toBlog` the text serves as the title too. On iOS it needs the chat app, and says so when that is missing.
/// `thumbPath` is a picture's place in the resources; a PC sends none.
void shareLink(bool toBlog, const std::string& text, const std::string& link, const std::string& title = "",
               const std::string& thumbPath = DEFAULT_THUMB);

/// Shares what the screen shows where the object stands.
void shareImage(bool toBlog, Ref<DisplayObject> object, const std::string& thumbPath = "");

/// The pixels of the screen that the object covers, whatever stands in front of it; white beyond the screen's edge.
Bitmap toBitmapData(Ref<DisplayObject> object, double scale);

} // namespace zizod::ShareUtils

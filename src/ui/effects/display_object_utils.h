#pragma once

#include "display/image.h"

namespace zizod::DisplayObjectUtils {

/// A still picture of an object, as large as the rectangle. The object is drawn as it stands in its parent, moved by
/// the rectangle's x and y, then scaled and turned about the picture's origin. Empty for no object.
Ref<Image> drawDisplayImageByRectangle(Ref<DisplayObject> object, Rect area, double scaleX = 1, double scaleY = 1,
                                       double angle = 0, double alpha = 1);
/// A still picture of all that the object covers.
Ref<Image> drawDisplayImage(Ref<DisplayObject> object, double scaleX = 1, double scaleY = 1, double angle = 0,
                            double alpha = 1);

/// Lets every text field inside, those of buttons too, grow downwards instead of shrinking its font.
void recursionCheckTextField(Ref<DisplayObject> object);

} // namespace zizod::DisplayObjectUtils

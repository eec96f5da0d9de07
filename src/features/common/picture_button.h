#pragma once

#include "display/container.h"

namespace zizod {

/// Whether a tap is heard.
enum class Click { heard, silent };

/// Makes a picture behave as a button: it takes touches as one piece, grows while pressed, and clicks and runs `step`
/// at a tap.
void pictureButton(Ref<Container> picture, std::function<void()> step, Click click = Click::heard);

/// Darkens a picture whose function is still locked, and lights it again.
void showLocked(Ref<DisplayObject> picture, bool locked);

/// Shows a layout animation and plays it, or hides and stops it.
void showPlaying(Ref<DisplayObject> animation, bool shown);

} // namespace zizod

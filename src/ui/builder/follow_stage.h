#pragma once

#include "display/display_object.h"
#include "shell/notification.h"
#include "ui/layout/node.h"

namespace zizod {

/// Lets a built object follow the stage's height as its node's attribute `follow` says (docs/layouts.md), now and
/// whenever the stage is resized. What code does to the object meanwhile is kept.
void followStage(DisplayObject& object, const Node& node);

/// How much room the running news take on a page, under its resource bar. What follows them there moves down by that.
struct RoomForNews {
    const DisplayObject* page;
    double height;
};
inline constexpr Notification<RoomForNews> ROOM_FOR_NEWS{"ROOM_FOR_NEWS"};

} // namespace zizod

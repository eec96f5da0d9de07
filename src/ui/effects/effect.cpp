/*
 * Plays a created template once and clears it away. One animation inside serves as the clock: its
 * "complete" event disposes the whole template and then calls `end`.
 */
#include "ui/effects/effect.h"

#include "ui/animation/i_animation.h"
#include "ui/builder/common_uis.h"

namespace zizod {
namespace {

/// The object itself if it is an animation that ends, else the longest such one that it holds.
IAnimation* leadingAnimation(const Ref<DisplayObject>& object) {
    // An endless animation gives null at once, and its children are not searched.
    if (const auto own = animationOf(object)) return own->isUnlimited() ? nullptr : own;
    IAnimation* longest = nullptr;
    if (const auto holder = as<Container>(object))
        for (const auto& child : holder->children())
            if (const auto found = leadingAnimation(child);
                found && (!longest || found->totalTime() > longest->totalTime()))
                longest = found;
    // Of equally long ones the first wins: lengths 10, 25, 25 give the second child.
    return longest;
}

} // namespace

void playOnce(std::string effect, Ref<Container> parent, Point at, std::function<void()> end) {
    if (!parent || parent->disposed()) return;
    const auto shown = CommonUIs::createUI(effect);
    IAnimation* const clock = leadingAnimation(shown);
    if (!clock) return end ? end() : void();
    shown->touchable(false);
    shown->place(at.x, at.y);
    parent->add(shown);
    clock->loop(false);
    clock->play();
    // The listener lives in the scope of the template itself, so it goes with it when the parent
    // is disposed first.
    clock->object().addEventListener(shown->scope(), "complete", [played = shown.get(), end = std::move(end)] {
        played->dispose();
        if (end) end();
    });
}

} // namespace zizod

#pragma once

#include "display/container.h"

namespace zizod {

class IAnimation;

/// The curtain before a battle. It closes, waits while the battle is built behind it, opens again, posts
/// `Scenes::SWITCHOVER_COMPLETE` and is gone. All that time it takes every touch.
class SceneSwitchover : public Container {
public:
    SceneSwitchover();

    /// `covered` comes once, when nothing of the old scene can be seen.
    void play(std::function<void()> covered);
    void resume(double delay);

private:
    void fitStage();
    void finish();

    Ref<DisplayObject> blocker_, curtain_;
    IAnimation* clock_ = nullptr; // Null when the layout has no curtain.
};

} // namespace zizod

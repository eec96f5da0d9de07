#pragma once

#include "ui/window.h"
#include "views/ui1008.h"

namespace zizod {

/// Celebrates the player's new level, and lists what opens with it. A tap anywhere closes it.
class LevelUpWin : public Window<UI1008> {
public:
    LevelUpWin() : Window({.centred = false, .closeOutside = true}) {}

private:
    void build() override;
    void showLevel(int level);
    void listFeatures(int level);
};

} // namespace zizod

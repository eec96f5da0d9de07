#pragma once

#include "ui/window.h"
#include "views/ui1008.h"

namespace zizod {

/// Celebrates the player's new level and lists what it opens, then lets the achievements of the battle be told. A tap
/// anywhere closes it.
class LevelUpWin : public Window<UI1008> {
public:
    explicit LevelUpWin(int levelBefore) : Window({.centred = false, .closeOutside = true}), levelBefore(levelBefore) {}

    const int levelBefore;

private:
    void build() override;
    void showLevel(int level);
    void showItems(const std::vector<std::string>& features);
};

} // namespace zizod

#pragma once

#include "ui/window.h"
#include "views/ui1008.h"

namespace zizod {

/// Celebrates the player's new level, and lists what it brings and what opens next. A tap anywhere closes it.
class LevelUpWin : public Window<UI1008> {
public:
    explicit LevelUpWin(int levelBefore) : Window({.centred = false, .closeOutside = true}), levelBefore(levelBefore) {}

    const int levelBefore;

private:
    enum class Gain { stamina, opened, ahead }; ///< In the order of the rows' icons.

    void build() override;
    void showLevel(int level);
    void listGains(int level);
    void listOpened(const std::vector<std::string>& features);
    void slideIn(Gain gain, const std::string& text);
};

} // namespace zizod

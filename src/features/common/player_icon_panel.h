#pragma once

#include "display/container.h"

namespace zizod {

/// A player's head alone, as large as its picture. An unknown role or picture leaves it empty.
class PlayerIconPanel : public Container {
public:
    explicit PlayerIconPanel(int roleId = 0);

    /// The number of the picture, as a battle member carries it.
    int icon() const { return icon_; }
    void icon(int number);
    /// What runs when a touch begins on the head, and when it ends.
    void setFun(std::function<void()> begin = {}, std::function<void()> end = {});

private:
    int icon_ = 0;
};

} // namespace zizod

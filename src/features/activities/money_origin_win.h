#pragma once

#include "messages/vip.h"
#include "ui/window.h"
#include "views/ui115.h"

namespace zizod {

/// Where gold is to be had: three ways to earn it, and the alchemy that makes it from diamonds.
class MoneyOriginWin : public Window<UI115> {
public:
    MoneyOriginWin() : Window({.closeOutside = true}) {}

private:
    void build() override;
    void showRoutes();
    void askAlchemy();
    void showAlchemy(const AlchemyDto& state);
    void makeGold();
    void celebrate(int gold);

    int cost_ = 0;
};

} // namespace zizod

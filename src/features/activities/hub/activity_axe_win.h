#pragma once

#include "features/activities/hub/hub_panel.h"
#include "ui/window.h"
#include "views/ui100991.h"

namespace zizod {

/// The axe hunt: a few tries a day, each of which stakes diamonds for more.
class ActivityAxeWin : public CardPanel<UI100991_L_ActivityAxeWin> {
public:
    ActivityAxeWin();

private:
    void fill();
    void hunt();
};

/// What a try has found. The player accepts it, or rolls once more and must accept that.
class AxeResultWin : public Window<UI100991_L_AxeResult> {
public:
    explicit AxeResultWin(int diamonds) : firstRoll_(diamonds) {}

private:
    void build() override;
    void reveal(int diamonds, bool mayRollAgain);
    void showOffer(bool shown);
    void rollAgain();
    void accept();

    int firstRoll_;
};

} // namespace zizod

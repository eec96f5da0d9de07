#pragma once

#include "connector/request.h"
#include "controls/kept_list.h"
#include "messages/sign_in.h"
#include "ui/window.h"
#include "views/ui10411.h"

namespace zizod {

/// The calendar of thirty days, with a reward for each day on which the player signs in.
class LoginRewardWin : public Window<UI10411> {
public:
    /// An arrow points at `markedDay`, unless that is 0.
    explicit LoginRewardWin(int markedDay = 0) : Window({.back = Back::node}), markedDay_(markedDay) {}

private:
    using Cell = UI10411_L_LoginRewardItemPanel;

    void build() override;
    void resize() override;
    void fill();
    void fillDay(Cell& cell, const Ref<DayRewardDto>& day);
    void pick(const DayRewardDto& day);
    void claim(int day, const Request<GetLogonRewardDto>& request);
    void makeUpAll();

    int markedDay_;
    Ref<List> grid_ = make<List>();
    KeptList<DayRewardDto, Cell> days_;
};

} // namespace zizod

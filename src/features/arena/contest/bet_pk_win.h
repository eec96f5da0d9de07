#pragma once

#include "controls/kept_list.h"
#include "rules/stakes.h"
#include "ui/window.h"
#include "views/ui10103.h"

namespace zizod {

/// The stakes of a bet or the tickets of the contest. Choosing one leads to the line-up.
class BetPkWin : public Window<UI10103> {
public:
    enum Type { TYPE_CONTEST, TYPE_BET };

    static void openBetPk(Type type = TYPE_BET);

    explicit BetPkWin(Type type);

private:
    struct Row : Counted, Stake {
        explicit Row(const Stake& stake) : Stake(stake) {}
    };

    void build() override;
    void fillRow(UI10103_L_PkBet_BetItem& row, const Stake& stake);
    void choose(const Stake& stake) const;

    const bool bet_;
    KeptList<Row, UI10103_L_PkBet_BetItem> rows_;
};

} // namespace zizod

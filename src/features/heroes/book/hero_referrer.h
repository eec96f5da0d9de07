#pragma once

#include "controls/kept_list.h"
#include "features/heroes/book/book_grid.h"
#include "messages/tables.h"
#include "ui/window.h"
#include "views/ui10083.h"

namespace zizod {

/// A recommended line-up in a list: its title, its heroes, and a button for its description.
class TeamItemPanel : public UI10083_L_item_teamItem {
public:
    explicit TeamItemPanel(const Ref<StaticRecommendLineup>& lineUp);
};

/// Why a line-up is recommended.
class TeamDecWin : public Window<UI10083_L_win_teamDec> {
public:
    explicit TeamDecWin(Ref<StaticRecommendLineup> lineUp)
        : Window({.closeOutside = true}), lineUp_(std::move(lineUp)) {}

private:
    void build() override;

    Ref<StaticRecommendLineup> lineUp_;
};

/// Recommended heroes by their role, and recommended line-ups. Those of the contest leave the bracket or the stakes
/// open below them.
class HeroReferrer : public Window<UI10083> {
public:
    explicit HeroReferrer(HeroPool pool)
        : Window({.back = pool == HeroPool::contest ? Back::no : Back::node}), pool_(pool) {}

private:
    void build() override;
    void showTab();
    void showHeroes();

    HeroPool pool_;
    Ref<BookGrid> heroes_;
    KeptList<StaticRecommendLineup, TeamItemPanel> lineUps_;
};

} // namespace zizod

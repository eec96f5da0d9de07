#include "features/guild/boss/sociaty_rule_win.h"

#include "shell/records/rows.h"
#include "ui/icon.h"

namespace zizod {
namespace {

constexpr int CELLS = 3;
constexpr double CELL_GAP = 5;

/// The last prizes of a band, against its right edge.
struct BandRow : UI1003_L_sociaty_RuleItem2 {
    explicit BandRow(const Ref<GeneralBossRankRewardDto>& band) {
        lbl_rank->text(band->rank);
        if (!band->reward) return;
        auto units = present(band->reward->addPackUnit);
        for (int place = CELLS - 1; place >= 0 && !units.empty(); --place, units.pop_back()) {
            const auto cell = make<UI1003_L_sociaty_RuleItem>();
            cell->x(place * (cell->lbl_rank->bounds().right() + CELL_GAP));
            showIcon(cell->itemContainer, units.back(), {.scale = 0.5, .number = false, .money = true});
            cell->lbl_rank->text("x" + std::to_string(units.back()->count));
            itemContainer->add(cell);
        }
    }
};

} // namespace

void SociatyRuleWin::build() {
    view->lbl_rule->isHtmlText(true);
    view->lbl_rule->vAlign(Side::start);
    view->lbl_rule->text(rules_);
    KeptList<GeneralBossRankRewardDto, BandRow>(view->ruleList, {.gapY = 20, .across = Side::middle}, {}, {})
        .show(bands_);
}

} // namespace zizod

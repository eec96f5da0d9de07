/*
 * Fills the window from its stored result and leads out of it. OK and the end of the contest's
 * countdown both call `BattleResultManager::goBack`, which ignores the second while the first is
 * still leaving the battle.
 */
#include "features/battle/results/battle_result_win.h"

#include "controls/way_out.h"
#include "display/frame_clock.h"
#include "features/battle/results/battle_result_item.h"
#include "features/battle/results/battle_result_manager.h"
#include "features/battle/results/result_effects.h"
#include "shell/gettext.h"

namespace zizod {
namespace {

constexpr int contestSeconds = 15;

} // namespace

void BattleResultWin::build() {
    wayOut(view->okBtn, [this] { BattleResultManager::goBack(result_); });
    soundOutcome(result_.isWin);
    if (result_.battleMemberDto1) view->myPos->add(make<BattleResultItem>(result_, true));
    if (result_.battleMemberDto2) view->antiPos->add(make<BattleResultItem>(result_, false));
    if (result_.battleType == BattleType::realTime &&
        result_.battleTypeClassification == Pvp2BattleDto::Pvp2BattleType_Contest)
        countDown();
}

void BattleResultWin::countDown() {
    repeat(scope(), 1, contestSeconds, [this, left = contestSeconds]() mutable {
        // Counting from 15, the first tick writes 14, the fourteenth writes 1, and the fifteenth
        // leaves without writing 0.
        if (--left == 0) return BattleResultManager::goBack(result_);
        view->timeTxt->text(gettext("{0}秒后关闭", left));
    });
}

} // namespace zizod

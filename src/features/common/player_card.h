#pragma once

#include "controls/list.h"
#include "messages/achievement.h"
#include "messages/battle.h"
#include "ui/animation/skeletal_loader.h"

/// The parts of a popup about another player.
namespace zizod {

/// Adds a figure with its feet at the holder's origin. It takes no touches.
Ref<SkeletalLoader> showFigure(Container& holder, int skeletonId, double scale);

/// The sums of a team's heroes.
struct TeamTotals {
    explicit TeamTotals(const std::vector<Ref<BattleMemberUnitDto>>& heroes);

    int64_t attack = 0, armor = 0, hp = 0, backHp = 0;
};
/// Adds an icon for each of his five places that is taken; a tap opens the hero's card.
TeamTotals showTeam(Container& holder, const BattleMemberDto& player, double gap);

/// Fills a list with a badge for each achievement; a tap explains one.
void showAllBadges(Ref<List> list, std::vector<Ref<ExperienceDto>> achievements, double scale);
/// The same for the best of each kind.
void showBadges(Ref<List> list, const std::vector<Ref<ExperienceDto>>& achievements, double scale);

} // namespace zizod

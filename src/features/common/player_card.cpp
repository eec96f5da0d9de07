/*
 * Builds the pieces of a popup about a player: a skeletal figure, a row of hero icons with the
 * sums of their values, and a list of badges. Each function fills a holder or list that the caller
 * owns. showBadges() narrows the achievements down first and leaves the rest to showAllBadges().
 */
#include "features/common/player_card.h"

#include "controls/kept_list.h"
#include "controls/tap.h"
#include "features/activities/data/experience_data.h"
#include "features/common/tips_panel_util.h"
#include "features/heroes/open_heroes.h"
#include "shell/records/rows.h"
#include "ui/icon.h"

namespace zizod {
namespace {

constexpr size_t TEAM_SLOTS = 5;
constexpr double BADGE_GAP = 10;

} // namespace

Ref<SkeletalLoader> showFigure(Container& holder, int skeletonId, double scale) {
    const auto figure = make<SkeletalLoader>();
    figure->scale(scale);
    figure->touchable(false);
    figure->skeletonId(skeletonId);
    holder.add(figure);
    return figure;
}

TeamTotals::TeamTotals(const std::vector<Ref<BattleMemberUnitDto>>& heroes) {
    // Empty places are null and are skipped, so a team without heroes sums to 0.
    for (const auto& hero : present(heroes)) {
        attack += hero->attack;
        armor += hero->armor;
        hp += hero->hp;
        backHp += hero->backHp;
    }
}

TeamTotals showTeam(Container& holder, const BattleMemberDto& player, double gap) {
    // Takes the first five places at most and keeps the empty ones, so a hero's index remains his
    // place. The totals below are summed from this same cut.
    const std::vector heroes(player.units.begin(), player.units.begin() + std::min(player.units.size(), TEAM_SLOTS));
    for (size_t slot = 0; slot < heroes.size(); ++slot) {
        const auto hero = heroes[slot];
        if (!hero) continue;
        const auto place = make<Container>();
        place->name("hero" + std::to_string(slot));
        // The icon has to be made first, since its width sets the step. With a width of 100 and a
        // gap of 10, slot 2 stands at 220, even when slot 1 is empty.
        place->x(slot * (showIcon(place, hero, {.number = true})->width() + gap));
        tap(place, [hero] { openHeroCard(hero); });
        holder.add(place);
    }
    return TeamTotals(heroes);
}

void showAllBadges(Ref<List> list, std::vector<Ref<ExperienceDto>> achievements, double scale) {
    const auto fill = [scale](const Ref<Container>& holder, const Ref<ExperienceDto>& badge) {
        showIcon(holder, badge, {.scale = scale});
        // The tap holds its own reference to the badge, so the record is still there when the tip
        // is opened.
        tap(holder, [badge](DisplayObject& icon) { TipsPanelUtil::showExperienceTips(*badge, &icon); });
    };
    KeptList<ExperienceDto, Container>(list, {.kind = Flow::row, .gapX = BADGE_GAP}, {}, fill)
        .show(std::move(achievements));
}

void showBadges(Ref<List> list, const std::vector<Ref<ExperienceDto>>& achievements, double scale) {
    showAllBadges(std::move(list), ExperienceData::getShowItems(achievements), scale);
}

} // namespace zizod

#include "features/common/player_card.h"

#include "controls/kept_list.h"
#include "controls/tap.h"
#include "features/common/tips_panel_util.h"
#include "features/heroes/open_heroes.h"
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

TeamTotals showTeam(Container& holder, const BattleMemberDto& player, double gap) {
    TeamTotals totals;
    for (size_t slot = 0; slot < std::min(player.units.size(), TEAM_SLOTS); ++slot) {
        const auto hero = player.units[slot];
        if (!hero) continue;
        totals.attack += hero->attack;
        totals.armor += hero->armor;
        totals.hp += hero->hp;
        totals.backHp += hero->backHp;
        const auto place = make<Container>();
        place->name("hero" + std::to_string(slot));
        place->x(slot * (showIcon(place, hero, {.number = true})->width() + gap));
        tap(place, [hero] { openHeroCard(hero); });
        holder.add(place);
    }
    return totals;
}

void showBadges(Ref<List> list, std::vector<Ref<ExperienceDto>> achievements, double scale) {
    const auto fill = [scale](const Ref<Container>& holder, const Ref<ExperienceDto>& badge) {
        showIcon(holder, badge, {.scale = scale});
        tap(holder, [badge](DisplayObject& icon) { TipsPanelUtil::showExperienceTips(*badge, &icon); });
    };
    KeptList<ExperienceDto, Container>(list, {.kind = Flow::row, .gapX = BADGE_GAP}, {}, fill)
        .show(std::move(achievements));
}

} // namespace zizod

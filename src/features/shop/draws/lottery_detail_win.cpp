/*
 * Sorts what a pool can give into titled groups and shows each group as a panel of icons. The
 * window asks for the contents, `prizeGroups` spreads them over five groups and drops the empty
 * ones, and the kept list calls `fillGroup` for the panels.
 */
#include "features/shop/draws/lottery_detail_win.h"

#include "display/ui_text_field.h"
#include "features/shop/data/lottery_data_manager.h"
#include "game/data/pack_unit.h"
#include "rules/items.h"
#include "shell/gettext.h"
#include "shell/records/rows.h"
#include "ui/icon.h"

namespace zizod {
namespace {

// The values index both `titles` and the groups in `prizeGroups`, so the order of the two lines
// must agree.
enum Kind { heroes, heroFragments, gear, gearFragments, items };
constexpr const char* titles[] = {"英雄", "英雄碎片", "装备", "装备碎片", "道具"};

constexpr int iconsInARow = 5;
constexpr double iconScale = 0.93, iconGap = 15;

// A stack without an item record counts as a plain item.
Kind kindOf(const Ref<ZizodItemDto>& item) {
    if (item && isHeros(*item)) return heroFragments;
    return item && item->costRuneExp > 0 ? gearFragments : items;
}

/// Lower goes first: heroes by stars and then by id, all else by quality.
std::pair<double, int> rank(const Ref<PackUnitDto>& unit) {
    // The sort is ascending, so the stars are negated: five stars give -5 and go before three
    // stars with -3. A hero without a star record gets 0 and follows those with stars.
    if (const auto hero = as<PetDto>(unit)) return {hero->star ? -double(hero->star->star) : 0, hero->staticId};
    return {-double(PackUnitVO(unit).quality), 0};
}

void fillGroup(const Ref<UI10391_L_TitlePanel>& panel, const Ref<PrizeGroup>& group) {
    panel->nameTxt->text(group->title);
    // Starts at the icons already there, so a second fill adds just the missing ones. Icon 6 lands
    // in column 1 of row 1.
    for (int i = panel->icons->count(); i < std::ssize(group->units); ++i) {
        const auto icon = showIcon(nullptr, group->units[i], {.scale = iconScale, .info = true});
        icon->place(i % iconsInARow * (icon->width() + iconGap), i / iconsInARow * (icon->height() + iconGap));
        panel->icons->add(icon);
    }
}

} // namespace

std::vector<Ref<PrizeGroup>> prizeGroups(const StoreRandomDto& contents) {
    std::vector<Ref<PrizeGroup>> groups;
    for (const char* title : titles) groups.emplace_back(make<PrizeGroup>())->title = gettext(title);
    for (const auto& hero : present(contents.pets)) groups[heroes]->units.push_back(hero);
    for (const auto& rune : present(contents.runes)) groups[gear]->units.push_back(rune);
    for (const auto& stack : present(contents.items)) groups[kindOf(stack->item)]->units.push_back(stack);
    // Erased only after the filling, since it shifts the positions that `Kind` stands for.
    std::erase_if(groups, [](const auto& group) { return group->units.empty(); });
    // Stable, so things of equal rank keep the order in which they came.
    for (const auto& group : groups) std::ranges::stable_sort(group->units, {}, rank);
    return groups;
}

void LotteryDetailWin::build() {
    groups_ = {view->list, {.gapY = 20}, {}, fillGroup};
    LotteryDataManager::fetchContents({scope(), [this] {
                                           if (const auto contents = LotteryDataManager::contents(pool_))
                                               groups_.show(prizeGroups(*contents));
                                       }});
}

} // namespace zizod

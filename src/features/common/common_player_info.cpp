/*
 * Builds three counter cells, each from a row of one table that says which amount to read, which
 * notification tells of a change and what the plus button opens; a code without a row is taken for
 * a backpack item. `update` lays the cells out against the right edge. `keepCurrent` writes the
 * amount, then listens in the scope of the cell's text, so the listener belongs to the cell and
 * not to the bar. Cells are named after their codes, and `getPointByType` and `flyInDiamonds` find
 * them by that name.
 */
#include "features/common/common_player_info.h"

#include "controls/display_group.h"
#include "controls/tap.h"
#include "controls/way_out.h"
#include "features/activities/open_activities.h"
#include "features/common/drop_effect.h"
#include "features/common/strength_add_win.h"
#include "features/common/strength_tip.h"
#include "features/growth/data/shenmo_data_model.h"
#include "features/items/open_items.h"
#include "features/shop/open_shop.h"
#include "game/data/back_pack_data_model.h"
#include "game/data/pack_list_event.h"
#include "shell/gettext.h"
#include "shell/layers.h"
#include "shell/on.h"
#include "shell/records/player_info.h"
#include "ui/builder/common_uis.h"
#include "ui/effects/counting.h"
#include "views/ui101.h"

#include <algorithm>

namespace zizod {

namespace {

using Bar = CommonPlayerInfo;

constexpr double margin = 10, cellDesignWidth = 326, itemPictureScale = 0.55;
constexpr int noIcon = -1;

// Every row needs a `changedBy`, since `keepCurrent` waits for nothing else. A row with `noIcon`
// gets a picture cell, which has no use for `getMore`.
struct CounterKind {
    int type;
    int icon; ///< The set of the cell's icon group.
    const char* changedBy;
    int32_t ZizodPlayerDto::*field; ///< None for what lies in the backpack.
    void (*getMore)();
};

void openShengeSources() { openItemSources(ShenmoDataModel::getShengeDto()); }

constexpr CounterKind counters[] = {
    {Bar::TYPE_POINT, 0, PlayerInfo::WEALTH_NOTIFY, &ZizodPlayerDto::point, openShop},
    {Bar::TYPE_MONEY, 1, PlayerInfo::WEALTH_NOTIFY, &ZizodPlayerDto::money, getMoreGold},
    {Bar::TYPE_STRENGTH, 2, PlayerInfo::STRENGTH_NOTIFY, &ZizodPlayerDto::strength, StrengthAddWin::open},
    {Bar::TYPE_POWER, noIcon, PlayerInfo::CAPABILITY_NOTIFY.name, &ZizodPlayerDto::capability, nullptr},
    {Bar::TYPE_ARENAPOINT, 3, PlayerInfo::WEALTH_NOTIFY, &ZizodPlayerDto::arenaPoint, nullptr},
    {Bar::TYPE_MEDAL, 4, PlayerInfo::WEALTH_NOTIFY, &ZizodPlayerDto::prestige, nullptr},
    {Bar::TYPE_CONTRIBUTE, 5, PlayerInfo::WEALTH_NOTIFY, &ZizodPlayerDto::contribute, nullptr},
    {Bar::TYPE_SHENGE, 6, PlayerInfo::SHENGE_NOTIFY, nullptr, openShengeSources},
};

// `TYPE_BADGE`, 12, has no row: it comes back as item 12, is counted in the backpack and shows the
// picture "Img_12".
CounterKind counterFor(int type) {
    const auto known = std::ranges::find(counters, type, &CounterKind::type);
    return known != std::end(counters) ? *known
                                       : CounterKind{type, noIcon, PackListEvent::BACK_UPDATED, nullptr, nullptr};
}

// `TYPE_SHENGE` is tested first because its row has no field either: one line further down it
// would be counted as the backpack item with the id 7. While there is no player record, his
// currencies read 0.
int amountOf(const CounterKind& counter) {
    if (counter.type == Bar::TYPE_SHENGE) return BackPackDataModel::getShengeCount();
    if (!counter.field) return BackPackDataModel::getItemNum(counter.type);
    const auto player = PlayerInfo::playerDto();
    return player ? (*player).*counter.field : 0;
}

/// A gain is counted up, anything else is written at once.
void showCounter(const CounterKind& counter, const Ref<UITextField>& field, int before, int now) {
    // From 100 to 150 it starts at 100 with a gain of 50; from 150 to 100 it starts at 100 with a
    // gain of 0. The difference is taken in doubles, since that of two distant ints could
    // overflow.
    const bool gained = now > before && counter.type != Bar::TYPE_SHENGE;
    const int from = gained ? before : now, gain = gained ? toWhole(double(now) - before) : 0;
    if (counter.type != Bar::TYPE_STRENGTH) return countUp(from, field, gain);
    const int most = PlayerInfo::playerDto() ? PlayerInfo::playerDto()->maxStrength : 0;
    countUpOf(from, most, field, gain);
}

void keepCurrent(const CounterKind& counter, const Ref<UITextField>& field) {
    const int first = amountOf(counter);
    showCounter(counter, field, first, first);
    // `shown` is the listener's own memory of the amount it saw last; `exchange` hands over the
    // old one while storing the new. The text is held by a bare pointer, as the listener lies in
    // that text's scope.
    on(field->scope(), counter.changedBy, [counter, own = field.get(), shown = first]() mutable {
        const int now = amountOf(counter);
        // One notification serves five currencies, and must not cut short the count of another. Stamina's maximum
        // may change by itself.
        if (now != shown || counter.type == Bar::TYPE_STRENGTH)
            showCounter(counter, own, std::exchange(shown, now), now);
    });
}

Ref<Container> makeIconCell(const CounterKind& counter) {
    const auto cell = make<UI101_L_Common_PlayerInfoItem>();
    cell->iconDisplay->select(counter.icon);
    cell->addBtn->visible(counter.getMore != nullptr);
    if (counter.getMore) tap(cell->addBtn, counter.getMore);
    if (counter.type == Bar::TYPE_STRENGTH) {
        cell->lbl_point->touchable(true);
        tap(cell->lbl_point, StrengthTip::show);
        tap(cell->iconDisplay, StrengthTip::show);
    }
    keepCurrent(counter, cell->lbl_point);
    return cell;
}

Ref<Container> makePictureCell(const CounterKind& counter) {
    const auto cell = make<UI101_L_Common_PlayerPowerInfo>();
    const bool power = counter.type == Bar::TYPE_POWER;
    const auto picture =
        CommonUIs::createUI(power ? "Common.PlayerInfoPowerEff" : "Img_" + std::to_string(counter.type));
    if (picture && !power) picture->scale(itemPictureScale);
    cell->iconContainer->add(picture);
    keepCurrent(counter, cell->lbl_power);
    return cell;
}

} // namespace

// `space` defaults to 20 here but to 40 in `update`, so a bar refilled without naming it can
// shift.
CommonPlayerInfo::CommonPlayerInfo(int type1, int type2, int type3, double space, bool showClose,
                                   std::function<void()> closeFun)
    : frame_(make<UI101_L_Common_PlayerInfoWin>()) {
    name("resourceBar");
    add(frame_);
    add(cells_);
    update(type1, type2, type3, space, showClose, std::move(closeFun));
}

void CommonPlayerInfo::update(int type1, int type2, int type3, double space, bool showClose,
                              std::function<void()> closeFun) {
    frame_->btnClose->visible(showClose);
    wayOut(frame_->btnClose, std::move(closeFun));
    cells_->removeAll(true);

    const double cellWidth = design(cellDesignWidth);
    const double right = Layers::SCENE_DESIGN_WIDTH - (showClose ? frame_->btnClose->width() : margin);
    // The gap gives way when room is short. With cells of 300 and `right` at 1000, a `space` of 20
    // makes the pitch 320 and puts the first cell at 60; a `space` of 80 is cut to 50, with the
    // first cell at 0. The third cell ends at `right` both times.
    const double pitch = cellWidth + std::min(space, (right - 3 * cellWidth) / 2);
    double x = right - cellWidth - 2 * pitch;
    for (const int type : {type1, type2, type3}) {
        const CounterKind counter = counterFor(type);
        const auto cell = counter.icon == noIcon ? makePictureCell(counter) : makeIconCell(counter);
        cell->name(std::to_string(type));
        cell->place(std::round(x), margin);
        cells_->add(cell);
        x += pitch;
    }
    cells_->add(cells_->find(std::to_string(TYPE_POWER)));
}

Point CommonPlayerInfo::getPointByType(int type) const {
    const auto cell = as<UI101_L_Common_PlayerInfoItem>(cells_->find(std::to_string(type)));
    return cell ? cell->iconDisplay->toStage({}) : Point{};
}

void CommonPlayerInfo::flyInDiamonds(int amount) {
    const auto cell = as<UI101_L_Common_PlayerInfoItem>(cells_->find(std::to_string(TYPE_POINT)));
    if (!cell) return;
    const CounterKind counter = counterFor(TYPE_POINT);
    // With 500 diamonds and an `amount` of 120 the counter drops to 380; an `amount` of 900 is cut
    // to 500, a negative one to 0. The inner `max` keeps the upper bound of `clamp` from falling
    // below the lower, which the standard forbids.
    const int before = amountOf(counter) - std::clamp(amount, 0, std::max(amountOf(counter), 0));
    showCounter(counter, cell->lbl_point, before, before);
    // The amount is read again on arrival, so a change during the flight is included. The listener
    // of `keepCurrent` still remembers the full amount, so a notification about another currency
    // leaves the lowered figure alone.
    const auto arrive = [=, &own = *cell] { showCounter(counter, own.lbl_point, before, amountOf(counter)); };
    DropEffect::openDropEffect(getPointByType(TYPE_POINT), DropEffect::TYPE_POINT, Callback<>(cell->scope(), arrive));
}

Ref<ZizodButton> CommonPlayerInfo::getCloseBtn() const { return frame_->btnClose; }

Rect CommonPlayerInfo::ownBounds() const { return frame_->bg->bounds(); }

} // namespace zizod

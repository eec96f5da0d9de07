/*
 * Offers three ways to get stamina, two potions and a purchase, as rows of the same make. fill()
 * draws the rows and wires their buttons to drink() or buy(), which check what they can before
 * asking the server. It runs at the build, on DAY_COUNTS_CHANGED and after a potion. Both ways end
 * by posting EVENT_SUCCEED.
 */
#include "features/common/strength_add_win.h"

#include "connector/actions/player_action.h"
#include "connector/actions/store_action.h"
#include "connector/ask.h"
#include "controls/callout.h"
#include "controls/tap.h"
#include "controls/zizod_button.h"
#include "game/data/back_pack_data_model.h"
#include "game/data/summary_instance.h"
#include "game/gain.h"
#include "game/price.h"
#include "rules/prices.h"
#include "shell/on.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "shell/session.h"
#include "ui/icon.h"
#include "ui/notice.h"

namespace zizod {

namespace {

struct Row {
    int item, icon; ///< The row of the purchase has no item.
    const char* tip;
};
// The order is that of the widget arrays in fill(). The purchase must stay last, since btn2 gets
// the price as its label.
constexpr Row rows[] = {{40008, 43004, "使用低级体力药水，恢复20点体力值"},
                        {40001, 43005, "使用中级体力药水，恢复60点体力值"},
                        {0, 40007, "消耗钻石购买体力，恢复80点体力值"}};

// The tip of the purchase row names the same 80; change both together.
constexpr int BOUGHT_AT_ONCE = 80;

// Worked out anew at each call, because the price depends on how many purchases have been made.
int nextPrice() { return staminaPrice(GameInfo::config(), PlayerInfo::playerDto()->buyStrengthTimes); }

void explain(const Row& row, Ref<DisplayObject> icon) {
    const auto tip = make<UI114_L_tip>();
    tip->descTxt->text(gettext(row.tip));
    Callout::show(tip, icon);
}

} // namespace

void StrengthAddWin::build() {
    nowAndOn(scope(), {PlayerInfo::DAY_COUNTS_CHANGED}, [this] { fill(); });
}

void StrengthAddWin::fill() {
    const Ref<UITextField> counts[] = {view->text0, view->text1, view->text2};
    const Ref<ZizodButton> buttons[] = {view->btn0, view->btn1, view->btn2};
    const Ref<Container> holders[] = {view->icon0, view->icon1, view->icon2};
    for (int i = 0; i < 3; ++i) {
        // The taps below keep a reference to this row, which is valid because the table is static.
        const Row& row = rows[i];
        // The purchase row has no stock to count, so it shows 80 and its button stays enabled;
        // buy() does the refusing.
        const int count = row.item ? BackPackDataModel::getItemNum(row.item) : BOUGHT_AT_ONCE;
        counts[i]->text("x" + std::to_string(count));
        buttons[i]->isEnabled(count > 0);
        tap(buttons[i], [this, &row] { row.item ? drink(row.item) : buy(); });
        tap(showIcon(holders[i], pictured(row.icon, 1), {.number = false, .name = false}),
            [&row](auto& icon) { explain(row, &icon); });
    }
    view->btn2->label(nextPrice());
}

void StrengthAddWin::drink(int item) {
    const auto potion = as<ZizodPackItemDto>(BackPackDataModel::getPackUnitDtoByStaticId(item));
    // The stock is looked up again at the tap, as it may have changed since the row was drawn.
    if (!potion || !potion->item || !potion->count) return red("物品不足");
    // The reply is booked before the rows are redrawn, so they show the new count. The redraw
    // belongs to the window's scope, the event to the session's, so a closed window does not hold
    // the event back.
    ask(PlayerAction::useItem(potion->packId, potion->item->id), "使用: " + potion->item->name)
        .apply([](auto& reply) { gain(reply); })
        .apply(scope(), [this] { fill(); })
        .then(Session::scope(), [] { post(EVENT_SUCCEED); });
}

void StrengthAddWin::buy() {
    const auto me = PlayerInfo::playerDto();
    // Full stamina is refused first, then the daily limit, then a lack of diamonds. Without a VIP
    // record the limit counts as reached, and 3 purchases of 3 are too many.
    if (me->strength >= me->maxStrength) return red("体力已满！");
    if (!me->vipDto || me->buyStrengthTimes >= me->vipDto->buyStrengthMaxTimes) return red("体力购买次数已用完!");
    if (!canPay(diamonds(nextPrice()))) return;
    // Nothing here redraws the rows; the new price comes with DAY_COUNTS_CHANGED. A failure
    // refreshes the summary instead of counting a purchase.
    ask(StoreAction::buyStrength())
        .apply([] {
            green("购买成功");
            PlayerInfo::countBoughtStrength();
        })
        .then(Session::scope(), [] { post(EVENT_SUCCEED); })
        .failed(Session::scope(), SummaryInstance::refresh);
}

} // namespace zizod

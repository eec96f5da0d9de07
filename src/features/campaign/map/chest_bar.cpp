/*
 * Draws an area's star chests as a row of buttons, and runs the window that one of them opens. A
 * tap hands the area's id and the chest's own record to StarBoxWin, which shows the contents and
 * requests the reward. The chest's state decides the look in both places.
 */
#include "features/campaign/map/chest_bar.h"

#include "controls/display_group.h"
#include "controls/tap.h"
#include "controls/zizod_button.h"
#include "features/campaign/data/instance_data.h"
#include "features/tutorial/open_tutorial.h"
#include "shell/records/rows.h"
#include "ui/builder/common_uis.h"
#include "ui/icon.h"
#include "ui/notice.h"

namespace zizod {

namespace {

using Chest = AreaStarBoxDto;

constexpr double chestGap = 25, chestTop = 10;
constexpr const char* chestNames[] = {"铜宝箱", "银宝箱", "金宝箱"};
// The order is that of the button group's children, as build() selects by these values. Child 0 is
// the one that claims.
enum ButtonLook { claimable, unreached, claimed };

// Types count from 1 and array places from 0. A type outside the range takes the nearest metal: 0
// gives place 0, and 7 gives place 2.
int metalOf(const Chest& chest) { return std::clamp<int>(chest.boxType, 1, std::size(chestNames)) - 1; }
bool isOpened(const Chest& chest) { return chest.state == Chest::AreaStarBoxState_ISDRAW; }
bool isLocked(const Chest& chest) { return chest.state == Chest::AreaStarBoxState_CANNOT; }

void addGlow(Container& box) {
    const auto glow = CommonUIs::createUI(UI10060::Instance_BoxEffect);
    if (!glow) return;
    glow->name("BOX_EFFECT_NAME");
    glow->place(0, 5);
    glow->scale(0.8);
    glow->touchable(false);
    box.addAt(glow, 0);
}

Ref<DisplayObject> makeChest(const AreaStarBoxListDto& area, const Ref<Chest>& chest) {
    const auto box = make<UI10060_L_Instance_StarBox>();
    // Stars beyond the chest's need aren't counted, so 12 stars for a chest of 10 read 10/10.
    box->lbl_star->text(std::min(area.star, chest->star));
    box->lbl_totalStar->text("/" + std::to_string(chest->star));
    // The skins lie in pairs, closed before opened, for each metal. An opened chest of type 2 has
    // metal 1 and takes skin 1 * 2 + 1 = 3.
    if (const auto look = as<DisplayGroup>(box->btn_box->defaultSkin()))
        look->select(metalOf(*chest) * 2 + isOpened(*chest));
    if (chest->state == Chest::AreaStarBoxState_CANDRAW) addGlow(*box);
    tap(box->btn_box, [areaId = area.areaId, chest] {
        clearTutorialPointer();
        // At most one chest window stays open, so another chest takes the place of the former.
        if (const auto former = openedWindow<StarBoxWin>()) former->close();
        openWindow<StarBoxWin>(areaId, chest);
    });
    return box;
}

} // namespace

void showChests(Container& holder, Ref<AreaDto> area) {
    holder.removeAll(true);
    // Without an area there is no entry, and the holder stays empty after the clearing above.
    const auto entry = area ? InstanceData::getBoxByAreaId(area->id) : nullptr;
    const auto chests = itemsOf<Chest>(entry ? entry->starBox : nullptr);
    for (int i = 0, count = chests.size(); i < count; ++i) {
        const auto box = makeChest(*entry, chests[i]);
        box->name(std::to_string(i));
        // Three chests of width 100 stand at -250, -125 and 0.
        box->place((i + 1 - count) * (roomFor(box).x + chestGap), chestTop);
        holder.add(box);
    }
}

StarBoxWin::StarBoxWin(int areaId, Ref<Chest> chest)
    : Window({.closeOutside = true}), areaId_(areaId), chest_(std::move(chest)) {}

void StarBoxWin::build() {
    view->lbl_name->text(gettext(chestNames[metalOf(*chest_)]));
    view->lbl_des->text(gettext("达到{0}星可以领取", chest_->star));
    showIcons(view->mc_itemBg, chest_->items, 44,
              {.scale = 0.93, .number = true, .info = true, .skin = PackIconPanel::ITEM_ICON_PANEL_LINK});
    view->mc_itemBg->x(view->lbl_des->x() + (view->lbl_des->width() - view->mc_itemBg->width()) / 2);
    view->btn_buy->select(isLocked(*chest_) ? unreached : isOpened(*chest_) ? claimed : claimable);
    tap(view->btn_buy->at(0), [this] { claim(); });
}

void StarBoxWin::claim() {
    clearTutorialPointer();
    // The state is checked again at the tap, and a chest that is locked or already opened sends no
    // request.
    if (isLocked(*chest_)) return FloatText::showMessage(gettext("副本星数不足无法领取"));
    if (isOpened(*chest_)) return FloatText::showMessage(gettext("已领取过奖励"));
    InstanceData::requestGetBox(areaId_, chest_->index, {scope(), [this] { close(); }});
}

Ref<DisplayObject> StarBoxWin::getOpenBtn() const { return shown() ? view->btn_buy->at(0) : nullptr; }

} // namespace zizod

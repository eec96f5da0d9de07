/*
 * Fills two plain windows of the expedition: a preview of what a chest holds, and the rules. Both
 * are built once from data at hand, the chest given to the constructor and a fixed table of lines,
 * and send no requests.
 */
#include "features/campaign/expedition/expedition_popups.h"

#include "controls/display_group.h"
#include "controls/scroll_box.h"
#include "features/campaign/data/expedition_manager.h"
#include "shell/gettext.h"
#include "shell/layers.h"
#include "shell/records/rows.h"
#include "ui/icon.h"

#include <algorithm>

namespace zizod {
namespace {

// Every entry is passed to `gettext` on its own, markup and line breaks included, so changing a
// character here changes the key that is looked up.
constexpr const char* RULES[] = {
    "远征规则：\n",
    "1.<font color='#ffffff'>36级以上</font>的英雄才可以参加远征。\n",
    "2.远征过程中，敌我双方的生命值都不会重置。\n",
    "3.玩家每天可以参加一次远征，<font color='#ffffff'>vip5以上</font>可每天参加多次。\n",
    "4.玩家每战胜一波敌人，都可以打开宝箱获得大量奖励\n",
    "5.每天可进行一次远征重置。\n\n",
    "先锋队规则：\n",
    "1：<font color='#ffffff'>45级</font>可使用先锋队，上阵英雄必须超过<font color='#ffffff'>35级</font>。\n",
    "2：必须每次远征正式开打之前才能使用先锋队，已进行过战斗的则不能使用。\n",
    "3：在先锋队中阵亡的英雄，不能继续上阵进行余下的远征。",
};

} // namespace

void ExpeditionChestWin::build() {
    const bool final = ExpeditionManager::isFinalChest(*chest_);
    view->lbl_name->text(gettext(final ? "通关宝箱" : "宝箱"));
    view->lbl_des->text(final ? gettext("通关后有几率获得以下物品") : "");
    view->btn_buy->visible(false);

    const auto units = present(chest_->rewardItems);
    const auto goods = make<ScrollBox>();
    goods->size(design(822), design(450));
    // The number of lines follows the number of rewards within 1 to 4: none gives 1, three give 3
    // and nine give 4. The lower bound keeps an empty chest from asking for zero lines.
    goods->flow({.kind = Flow::tiles,
                 .lines = std::clamp(int(units.size()), 1, 4),
                 .gapX = 24,
                 .gapY = 20,
                 .across = Side::middle});
    // The icons are made without a parent and then added to the box's content, so that they scroll
    // with it.
    for (const auto& unit : units)
        goods->content().add(showIcon(
            nullptr, unit, {.scale = 0.93, .number = true, .info = true, .skin = PackIconPanel::ITEM_ICON_PANEL_LINK}));
    view->mc_itemBg->add(goods);
}

void ExpeditionHelpWin::build() {
    std::string rules;
    for (const char* line : RULES) rules += gettext(line);
    view->titleTxt->text(gettext("战斗规则"));
    // The rules contain font tags, which would otherwise show up as text.
    view->descTxt->isHtmlText(true);
    view->descTxt->vAlign(Side::start);
    view->descTxt->text(rules);
}

} // namespace zizod

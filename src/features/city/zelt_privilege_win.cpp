/*
 * Builds the four pages of the membership window and shows the one whose tab is selected. Gift
 * data lives in ZeltData: showTab() asks for the list of the selected tab, and the callback fills
 * the page from it. After a claim, GOT_GIFT makes the newcomer page and both lists draw themselves
 * again.
 */
#include "features/city/zelt_privilege_win.h"

#include "controls/tap.h"
#include "features/city/data/zelt_data.h"
#include "game/coop_sdk.h"
#include "platform/app.h"
#include "shell/gettext.h"
#include "shell/on.h"
#include "shell/params.h"
#include "shell/records/rows.h"
#include "shell/server_time.h"
#include "ui/icon.h"

namespace zizod {
namespace {

using Row = UI1050_L_panel_ZeltPanel;

// The values are indexes into pages_ and must match the order of the tab buttons.
enum Tab { about, newcomer, daily, growth };
constexpr double ICON_GAP = 10;

void buyMembership() {
    if (const auto kit = CoopSdkProxy::instance()) kit->openVIP();
}

// The button can be pressed only while the gift is ready. A collected gift says so on its label;
// one that isn't ready yet keeps the claiming label but is disabled.
template<class Gift> void fillClaim(const Ref<ZizodButton>& button, const Ref<Gift>& gift) {
    button->isEnabled(gift->rewardStatus == Gift::RewardStatus_Enable);
    button->label(gettext(gift->rewardStatus == Gift::RewardStatus_Collected ? "已领取" : "领取"));
    tap(button, [gift] { ZeltData::claim(gift); });
}

// The two overloads let listPage() fill either kind of row. A daily gift shows its level as a
// picture and hides the text; a growth gift does the reverse.
void fillLevel(Row& row, const DaliyRewardDto& gift) {
    row.name("daily" + std::to_string(gift.zeltLv));
    row.leveTxt->visible(false);
    row.level->select(gift.zeltLv);
}

void fillLevel(Row& row, const GradeRewardDto& gift) {
    row.name("growth" + std::to_string(gift.grade));
    row.level->visible(false);
    row.leveTxt->text(StringUtils::format(gettext("{0}级"), gift.grade));
}

// Runs when the gift arrives and again after each claim. Until there is a gift, the page stays as
// newcomerPage() built it.
void fillNewcomer(UI1050_L_item_Item1& page) {
    const auto gift = ZeltData::newComeGift();
    if (!gift) return;
    // A disabled gift is taken to mean that the player is no member, so the button to join takes
    // the place of the claim button.
    const bool isMember = gift->rewardStatus != ActiveRewardDto::RewardStatus_Disable;
    page.getBtn->visible(isMember);
    page.openBtn->visible(!isMember);
    fillClaim(page.getBtn, gift);
    const auto units = present(gift->reward);
    const Ref<Container> holders[] = {page.point0, page.point1, page.point2, page.point3};
    // There are four holders: of six rewards the first four are shown, and two rewards leave two
    // holders empty.
    for (size_t i = 0; i < std::min(units.size(), std::size(holders)); ++i)
        showIcon(holders[i], units[i], {.info = true, .skin = PackIconPanel::ITEM_ICON_PANEL_LINK});
}

} // namespace

void ZeltPrivilegeWin::build() {
    // In the order of Tab, since showTab() and the newcomer callback index this list.
    pages_ = {aboutPage(), newcomerPage(), listPage(daily_), listPage(growth_)};
    for (const auto& page : pages_) view->add(page);
    view->tg->toggleGroup->addEventListener(scope(), "change", [this] { showTab(); });
    ZeltData::getNewComeGift();
    ZeltData::getEverydayGift();
    ZeltData::getAccompanyingGift();
    // A new day can make the gifts stale while the window stays open.
    on(scope(), ServerTimeManager::DATE_CHANGE, [this] { showTab(); });
    showTab();
}

/// A list that has failed to come, or has gone stale, is asked for again.
void ZeltPrivilegeWin::showTab() {
    const int tab = view->tg->toggleGroup->selectedIndex();
    for (int i = 0; i < std::ssize(pages_); ++i) pages_[i]->visible(i == tab);
    if (tab == newcomer)
        ZeltData::getNewComeGift({scope(), [this] { fillNewcomer(*as<UI1050_L_item_Item1>(pages_[newcomer])); }});
    if (tab == daily) ZeltData::getEverydayGift({scope(), [this] { daily_.show(ZeltData::everydayGift()); }});
    if (tab == growth) ZeltData::getAccompanyingGift({scope(), [this] { growth_.show(ZeltData::accompanyingGift()); }});
}

// Without an address in the settings the link button is disabled.
Ref<Container> ZeltPrivilegeWin::aboutPage() {
    const auto page = make<UI1050_L_item_Item0>();
    const std::string address = Params::setting("coop", "membershipPage");
    page->zeltURLBtn->isEnabled(!address.empty());
    tap(page->zeltURLBtn, [address] { App::get().openUrl(address); });
    tap(page->openBtn, buyMembership);
    return page;
}

Ref<Container> ZeltPrivilegeWin::newcomerPage() {
    const auto page = make<UI1050_L_item_Item1>();
    // Hidden until the gift's status is known, so that nobody is offered a claim too early.
    page->getBtn->visible(false);
    tap(page->openBtn, buyMembership);
    on(scope(), ZeltData::GOT_GIFT, [page = page.get()] { fillNewcomer(*page); });
    return page;
}

// Builds the daily or the growth page, depending on the gift type. The list passed in is a member
// of the window, so the listener may keep a reference to it.
template<class Gift> Ref<Container> ZeltPrivilegeWin::listPage(KeptList<Gift, Row>& rows) {
    const auto page = make<UI1050_L_item_Item3>();
    const auto fill = [](const Ref<Row>& row, const Ref<Gift>& gift) {
        fillLevel(*row, *gift);
        showIcons(row->list, present(gift->reward), ICON_GAP, {.info = true});
        fillClaim(row->getBtn, gift);
    };
    rows = {page->list, {.gapY = 8}, nullptr, fill};
    on(scope(), ZeltData::GOT_GIFT, [&rows] { rows.refresh(); });
    return page;
}

} // namespace zizod

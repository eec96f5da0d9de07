/*
 * One button serves the pack through its whole course: the status held in `ActivityDatas` decides
 * whether a tap leads to the shop or claims, and disables the button once the pack is claimed. The
 * window refills on `FIRSTPAY_UPDATE`. A verified opening, and coming back to the window, ask the
 * server for the status before there is a window.
 */
#include "features/activities/hub/first_recharge_win.h"

#include "connector/actions/party_action.h"
#include "connector/ask.h"
#include "controls/parts.h"
#include "controls/tap.h"
#include "features/activities/data/activity_datas.h"
#include "features/city/open_city.h"
#include "features/common/page.h"
#include "features/shop/open_shop.h"
#include "game/gain.h"
#include "rules/states.h"
#include "shell/layers.h"
#include "shell/on.h"
#include "shell/params.h"
#include "shell/records/rows.h"
#include "ui/icon.h"
#include "ui/notice.h"
#include "ui/scenes.h"
#include "ui/stack_manager.h"

namespace zizod {
namespace {

constexpr double WIDEST_GAP = 30;

void revealFirstHero(const PetOrItemDto& gains) {
    if (!gains.backpackChange) return;
    const auto askForRating = [] {
        if (Params::isIOS()) openRatingPrompt(gettext("恭喜您获得A级英雄女武神，爱过，就赏个好评吧。"));
    };
    // Returns at the first hero, so one is revealed even if the pack brings several; without a
    // hero the rating prompt doesn't come either.
    for (const auto& unit : gains.backpackChange->modifyPacks)
        if (const auto hero = as<PetDto>(unit)) return revealHero(hero, true, {Scenes::stay(), askForRating});
}

/// Opens the window unless the server says that the pack has been claimed; `refused` comes after the player was told.
void openUnclaimed(WindowBase::Done shown, std::function<void()> refused) {
    // No window exists yet to own the answer, hence the scope of the scene.
    ask(PartyAction::fristPayPackDto(), "兑换").then(Scenes::stay(), [=](FristPayPackDto& pack) {
        if (pack.fristPayStatus != FirstPackState::CLAIMED) return openWindow<FirstRechargeWin>()->whenShown(shown);
        red("首充礼包已领取");
        if (refused) refused();
    });
}

/// Who comes back to a pack that he has claimed goes on to the screen before it.
void comeBackToPack(const WindowBase::Done& done) {
    // `done` must be called on this path too, as the window that would have reported being shown
    // isn't opened.
    openUnclaimed(done, [done] {
        done();
        StackManager::length() > 0 ? StackManager::outStackAll() : Scenes::showCity();
    });
}

Ref<DisplayObject> onStand(Ref<PackUnitDto> reward) {
    const auto stand = make<UI100993_L_icon>();
    const double width = stand->bg->width();
    const auto icon = showIcon(stand, reward, {.info = true});
    // Multiplies the scale the icon already has: at scale 0.5 and 80 wide on a stand of 160, it
    // becomes 1.
    icon->scale(icon->scaleX() * width / icon->width());
    return stand;
}

} // namespace

void FirstRechargeWin::open(bool verify) { verify ? openUnclaimed({}, {}) : void(openWindow<FirstRechargeWin>()); }

void FirstRechargeWin::build() {
    page(this, {Counter::stamina, Counter::diamonds, Counter::gold});
    comeBack(comeBackToPack);
    view->add(strip_);
    tap(view->doBtn, [this] {
        // Read at the tap, because the status changes while the window is open and there may be no
        // pack before the first answer.
        const auto pack = ActivityDatas::fristPayPackDto();
        if (pack && pack->fristPayStatus == FirstPackState::UNPAID) openShop();
        if (pack && pack->fristPayStatus == FirstPackState::READY) claim();
    });
    nowAndOn(scope(), {ActivityDatas::FIRSTPAY_UPDATE}, [this] { fill(); });
    ActivityDatas::getFirstPayInfo({}, "首冲礼包");
}

void FirstRechargeWin::resize() {
    Window::resize();
    putOver(*strip_, *view->container);
}

void FirstRechargeWin::fill() {
    const auto pack = ActivityDatas::fristPayPackDto();
    if (!pack) return;
    const int status = pack->fristPayStatus;
    view->doBtn->isEnabled(status != FirstPackState::CLAIMED);
    if (status != FirstPackState::CLAIMED)
        view->doBtn->label(gettext(status == FirstPackState::READY ? "领取" : "去充值"));

    const auto rewards = present(pack->rewards);
    const double room = view->container->width(), stand = design(160), count = rewards.size();
    // Shares the free room among the stands and both ends. In a room of 600, three stands of 160
    // get gaps of 30 and begin at 30. Five don't fit, so gap and margin become 0 and the strip
    // scrolls. The `+ 1` also keeps an empty list from dividing by zero.
    const double gap = std::clamp((room - count * stand) / (count + 1), 0.0, WIDEST_GAP);
    strip_->flow({.kind = Flow::row, .gapX = gap, .left = std::max(0.0, (room - count * (stand + gap) + gap) / 2)});
    // `fill` runs again at each update, so the former stands have to go first.
    strip_->content().removeAll(true);
    for (const auto& reward : rewards) strip_->content().add(onStand(reward));
}

void FirstRechargeWin::claim() {
    // Booking the gains is tied to no scope and happens even if the window has closed meanwhile;
    // the hero needs the scene, and the button this window.
    ask(PartyAction::getFristPayReward(), "领首冲奖励")
        .apply([](PetOrItemDto& gains) {
            green("领取成功");
            gain(&gains);
            ActivityDatas::firstPayClaimed();
        })
        .then(Scenes::stay(), revealFirstHero)
        .then(scope(), [this] { view->doBtn->isEnabled(false); });
}

} // namespace zizod

#include "features/activities/hub/first_recharge_win.h"

#include "connector/actions/party_action.h"
#include "connector/ask.h"
#include "controls/parts.h"
#include "controls/tap.h"
#include "features/activities/data/activity_datas.h"
#include "features/city/open_city.h"
#include "features/common/page.h"
#include "features/shop/open_shop.h"
#include "game/data/red_dots.h"
#include "game/gain.h"
#include "shell/layers.h"
#include "shell/on.h"
#include "shell/params.h"
#include "shell/records/rows.h"
#include "shell/session.h"
#include "ui/icon.h"
#include "ui/notice.h"

namespace zizod {
namespace {

constexpr double WIDEST_GAP = 30;

void revealFirstHero(const PetOrItemDto& gains) {
    if (!gains.backpackChange) return;
    const auto askForRating = [] {
        if (Params::isIOS()) openRatingPrompt(gettext("恭喜您获得A级英雄女武神，爱过，就赏个好评吧。"));
    };
    for (const auto& unit : gains.backpackChange->modifyPacks)
        if (const auto hero = as<PetDto>(unit)) return revealHero(hero, true, {Session::scope(), askForRating});
}

Ref<DisplayObject> onStand(Ref<PackUnitDto> reward) {
    const auto stand = make<UI100993_L_icon>();
    const double width = stand->bg->width();
    const auto icon = showIcon(stand, reward, {.info = true});
    icon->scale(icon->scaleX() * width / icon->width());
    return stand;
}

} // namespace

void FirstRechargeWin::open(bool verify) {
    if (!verify) return void(openWindow<FirstRechargeWin>());
    ask(PartyAction::fristPayPackDto(), "兑换").then(Session::scope(), [](FristPayPackDto& pack) {
        pack.fristPayStatus == ActivityDatas::firstPayCollected ? red("首充礼包已领取") : open(false);
    });
}

void FirstRechargeWin::build() {
    page(this, {Counter::stamina, Counter::diamonds, Counter::gold});
    view->add(strip_);
    tap(view->doBtn, [this] {
        const auto pack = ActivityDatas::fristPayPackDto();
        if (pack && pack->fristPayStatus == ActivityDatas::firstPayUnpaid) openShop();
        if (pack && pack->fristPayStatus == ActivityDatas::firstPayClaimable) claim();
    });
    nowAndOn(scope(), {ActivityDatas::FIRSTPAY_UPDATE}, [this] { fill(); });
    // A payment may be booked while the window is open; of that only the red dot tells.
    on(scope(), RedDots::CHANGED, [] {
        const auto pack = ActivityDatas::fristPayPackDto();
        if (pack && pack->fristPayStatus == ActivityDatas::firstPayUnpaid && RedDots::lit(LabelDto::LabelEnum_FristPay))
            ActivityDatas::getFirstPayInfo();
    });
    ActivityDatas::getFirstPayInfo();
}

void FirstRechargeWin::resize() {
    Window::resize();
    putOver(*strip_, *view->container);
}

void FirstRechargeWin::fill() {
    const auto pack = ActivityDatas::fristPayPackDto();
    if (!pack) return;
    const bool collected = pack->fristPayStatus == ActivityDatas::firstPayCollected;
    view->doBtn->isEnabled(!collected);
    view->doBtn->label(gettext(collected                                               ? "已领取"
                               : pack->fristPayStatus == ActivityDatas::firstPayUnpaid ? "去充值"
                                                                                       : "领取"));

    const auto rewards = present(pack->rewards);
    const double room = view->container->width(), stand = design(160), count = rewards.size();
    const double gap = std::clamp((room - count * stand) / (count + 1), 0.0, WIDEST_GAP);
    strip_->flow({.kind = Flow::row, .gapX = gap, .left = std::max(0.0, (room - count * (stand + gap) + gap) / 2)});
    strip_->content().removeAll(true);
    for (const auto& reward : rewards) strip_->content().add(onStand(reward));
}

void FirstRechargeWin::claim() {
    ask(PartyAction::getFristPayReward(), "领首冲奖励")
        .apply([](PetOrItemDto& gains) {
            green("领取成功");
            gain(&gains);
            ActivityDatas::firstPayClaimed();
            revealFirstHero(gains);
        })
        .then(scope(), [this] {
            view->doBtn->isEnabled(false);
            view->doBtn->label(gettext("已领取"));
        });
}

} // namespace zizod

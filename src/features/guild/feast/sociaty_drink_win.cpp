/*
 * Draws the feast from the record in `SociatyData` and sends drinks and claims back through it.
 * The windows do not work out the new numbers themselves: the reply is stored, `UPDATE_MY_SOCIATY`
 * is posted, and the listeners from `build()` redraw. `openDrink()` fetches before it opens,
 * because `fill()` draws nothing without a record. The box window has its own copy of a `FeastBox`
 * and renews it by threshold.
 */
#include "features/guild/feast/sociaty_drink_win.h"

#include "features/common/number_up_eff.h"
#include "game/price.h"
#include "rules/prices.h"
#include "shell/records/rows.h"
#include "ui/builder/common_uis.h"
#include "ui/effects/effect.h"
#include "ui/icon.h"
#include "ui/notice.h"
#include "ui/scenes.h"

namespace zizod {
namespace {

constexpr int GOLD = ZizodItemDto::VirtualItem_Money, DIAMONDS = ZizodItemDto::VirtualItem_Point;
constexpr int DRINKS_SHOWN = 3;
constexpr double CARD_STEP = 229, EFFECT_SCALE = 2.5, PRIZE_GAP = 12;

std::string plus(const char* caption, int amount) { return gettext(caption) + "+" + std::to_string(amount); }

} // namespace

void SociatyDrinkWin::openDrink() {
    SociatyData::requestDrinkInfo({Scenes::stay(), [] {
                                       // Checked when the reply comes and not at the tap, since
                                       // two quick taps send two requests and the first reply may
                                       // already have opened the window.
                                       if (!openedWindow<SociatyDrinkWin>()) openWindow<SociatyDrinkWin>();
                                   }});
}

void SociatyDrinkWin::build() {
    name("feast");
    guildPage(*this, [this] { close(); });
    view->effectContainer->scale(EFFECT_SCALE);
    nowAndOn(scope(), {SociatyData::UPDATE_MY_SOCIATY}, [this] { fill(); });
}

void SociatyDrinkWin::fill() {
    const auto feast = SociatyData::drinkDto();
    const auto guild = SociatyData::mySociaty();
    if (!feast || !guild) return;
    showEmblem(*view->iconContainer, guild->icon);
    view->lbl_name->text(guild->name);
    view->lbl_level->text(levelText(feast->lv));
    view->lbl_contribute->text(feast->contribute);
    showShare(*view->expBar, *view->lbl_value, feast->exp, feast->expLimit);
    showShare(*view->happyBar, *view->lbl_count, feast->happiness, feast->happinessLimit);
    // Must follow `showShare()`, which has just written the plain "120/300" that the caption is
    // put in front of.
    view->lbl_count->text(gettext("欢愉度") + " " + view->lbl_count->text());
    showBoxes();
    view->mc_drinkContainer->removeAll(true);
    for (const auto& offer : itemsOf<DrinkRecordDto>(feast->drinkRecord))
        if (offer->drinkGain && view->mc_drinkContainer->count() < DRINKS_SHOWN) addCard(*offer);
}

void SociatyDrinkWin::showBoxes() {
    const auto boxes = SociatyData::feastBoxes();
    view->mc_happyContainer->removeAll(true);
    for (int number = 1; const FeastBox& box : boxes) {
        const auto chest = make<UI1003_L_sociaty_DrinkWin_HappyItem>();
        const Point middle{chest->width() / 2, chest->height() / 2};
        chest->name("boxState" + std::to_string(number));
        // Spaces the chests evenly, whatever their thresholds: on a bar 500 wide, three boxes have
        // a step of 166 and their middles at 166, 332 and 498. Half the chest's size is taken off
        // because `place()` sets its corner.
        chest->place(number++ * std::trunc(view->happyBar->width() / boxes.size()) - middle.x, -middle.y);
        chest->btn_box->visible(!box.claimed);
        chest->mc_box->visible(box.claimed);
        tap(chest->btn_box, [box] { openWindow<FeastBoxWin>(box); });
        view->mc_happyContainer->add(chest);
        if (!box.claimable()) continue;
        const auto glow = CommonUIs::createUI(UI1003::sociaty_BoxEffect);
        glow->name("glow");
        // The glow lies over the button and would otherwise catch the taps meant for it.
        glow->touchable(false);
        glow->place(middle.x - glow->width() / 2, middle.y - glow->height() / 2);
        chest->add(glow);
    }
}

void SociatyDrinkWin::addCard(const DrinkRecordDto& offer) {
    const auto kind = offer.drinkGain;
    const auto card = make<UI1003_L_sociaty_DrinkWin_DrinkItem>();
    card->name("DrinkItem_" + std::to_string(kind->id));
    // Read before the card is added, so the first stands at 0, the second at 229 and the third at
    // 458.
    card->x(view->mc_drinkContainer->count() * CARD_STEP);
    view->mc_drinkContainer->add(card);

    const auto& words = *card->mc_word;
    // Ids count from 1 and pictures from 0. An id beyond the last picture gets the last one: with
    // three pictures, id 5 selects index 2.
    words.drink->select(std::clamp<int>(kind->id, 1, words.drink->displays().size()) - 1);
    words.lbl_name->text(kind->name);
    words.lbl_happy->text(plus("欢愉度", kind->happiness));
    words.lbl_addExp->text(plus("英灵殿经验", kind->sociatyExp));
    words.lbl_addContribute->text(plus("贡献", kind->contribute));
    words.lbl_times->text(gettext("剩余次数") + std::to_string(offer.surplus));

    const auto& button = *words.mc_btn;
    const Charge price = chargeOf(kind->payStr);
    // Any other currency selects -1, and `drink()` sends nothing for it either.
    button.moneyGroup->select(price.staticId == GOLD ? 0 : price.staticId == DIAMONDS ? 1 : -1);
    button.moneyGroup->touchable(false);
    button.lbl_cost1->text(price.count);
    button.btn_drink1->isEnabled(offer.surplus > 0);
    tap(button.btn_drink1, [this, kind] { drink(kind); });
}

void SociatyDrinkWin::drink(const Ref<StaticHappinessGain>& kind) {
    const auto [currency, amount] = chargeOf(kind->payStr);
    if (currency != GOLD && currency != DIAMONDS) return;
    if (!canPay({currency, amount}, {currency == GOLD ? "金币不足！" : "钻石不足！", true})) return;
    // The callback holds `kind` by its own reference, because the redraw that comes with the reply
    // removes the card it was taken from.
    SociatyData::requestDrink(kind->id, {scope(), [this, kind] { celebrate(*kind); }});
}

void SociatyDrinkWin::celebrate(const StaticHappinessGain& kind) {
    view->effectContainer->removeAll(true);
    playOnce(UI1003::sociaty_DrinkEffect, view->effectContainer, {});
    // A second drink may come while the numbers of the first are still up; those go first, so that
    // the two do not overlap.
    if (gains_) gains_->dispose();
    gains_ = NumberUpEff::putListAndStart(
        {plus("欢愉度", kind.happiness), plus("英灵殿经验", kind.sociatyExp), plus("贡献度", kind.contribute)});
    gains_->place(view->effectContainer->x() - NumberUpEff::MIDDLE, view->iconContainer->y() - 80);
    view->add(gains_);
}

void FeastBoxWin::build() {
    view->lbl_des->text(gettext("达到{0}点欢愉度可领取奖励哦", box_.threshold));
    showIcons(view->iconContainer, SociatyData::getHappyDataByValue(box_.threshold), PRIZE_GAP,
              {.scale = 0.93, .number = true, .info = true, .skin = PackIconPanel::ITEM_ICON_PANEL_LINK});
    // Centred only now, as the container's width depends on the icons just put in.
    view->iconContainer->x(view->mc_itemBg->x() + (view->mc_itemBg->width() - view->iconContainer->width()) / 2);
    tap(view->btn_buy, [this] { claim(); });
    nowAndOn(scope(), {SociatyData::UPDATE_MY_SOCIATY}, [this] { showState(); });
    // The happiness comes from all members, so a box that was out of reach may have been reached
    // since the last fetch. The listener above is already set and shows the result.
    if (!box_.reached) SociatyData::renewFeast({});
}

void FeastBoxWin::showState() {
    // The threshold identifies a box. If none matches, the window keeps the state it has.
    for (const FeastBox& box : SociatyData::feastBoxes())
        if (box.threshold == box_.threshold) box_ = box;
    view->btn_buy->select(!box_.reached ? 1 : box_.claimed ? 2 : 0);
}

void FeastBoxWin::claim() {
    // Returns false only for a box not reached, the one case that a newer feast can change.
    // `renewFeast()` posts `UPDATE_MY_SOCIATY`, through which `showState()` renews `box_` for the
    // second try. A claimed box counts as settled and gets its own message.
    const auto open = [this] {
        if (!box_.reached) return false;
        if (box_.claimed)
            red("已领取过奖品！");
        else
            SociatyData::requestDrinkReward(box_.threshold, {scope(), [this] { close(); }});
        return true;
    };
    tryTwice(scope(), open, SociatyData::renewFeast, "欢愉度不足！");
}

} // namespace zizod

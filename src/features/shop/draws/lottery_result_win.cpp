/*
 * Plays out the result of a draw: the pool's figure appears, the cards fly in, and the buttons
 * come last. `conjure` hands over to `deal`, which clears the table and starts `fly(0)`; from
 * there `fly` and `land` call each other, card by card, until the units run out. A hero holds up
 * this chain until his reveal reports back. Drawing ten more replaces `result_` and goes straight
 * to `deal`, without the figure.
 */
#include "features/shop/draws/lottery_result_win.h"

#include "controls/display_group.h"
#include "controls/parts.h"
#include "controls/tap.h"
#include "controls/way_out.h"
#include "controls/zizod_button.h"
#include "display/tween.h"
#include "display/ui_text_field.h"
#include "features/shop/draws/new_pet_show_panel.h"
#include "features/shop/draws/pool_carousel.h"
#include "features/shop/open_shop.h"
#include "shell/layers.h"
#include "shell/sound_manager.h"
#include "ui/animation/skeletal_loader.h"
#include "ui/builder/common_uis.h"
#include "ui/icon.h"
#include "ui/quality.h"

namespace zizod {
namespace {

constexpr size_t cardsInARow = 4, mostCards = 12;
constexpr Point cell{160, 135};
constexpr double heightSpared = 150;   // By a single card, against ten.
constexpr double radiansASecond = 450; // So fast that the picture flickers.

struct Flight {
    Point from, to;
    double seconds;
};

/// In the coordinates of the card area.
Flight flightOf(size_t index, bool ofTen) {
    const double middle = cell.x * cardsInARow / 2;
    if (!ofTen) return {{middle, 0}, {middle, 150}, 0.4};
    // Card 5 of ten is in column 1 and row 1, so it flies to x = 160 * 1.5 = 240 and y = 135 * 1.5
    // = 202.5.
    return {{250, -50}, {cell.x * (index % cardsInARow + 0.5), cell.y * (index / cardsInARow + 0.5)}, 0.3};
}

/// What the card shows at last: a hero whom the player had already is worth his fragments.
Ref<PackUnitDto> worthOf(const Drawn& drawn) {
    const auto hero = as<PetDto>(drawn.item);
    const auto fragments = hero && !drawn.isNew ? fragmentsOf(*hero) : nullptr;
    return fragments ? fragments : drawn.item;
}

void showUnit(UI10390_L_item& card, const Ref<PackUnitDto>& unit) {
    const auto icon = showIcon(card.pos, unit, {.info = true});
    const std::string name = icon->control()->getTxt();
    // The icon's own text is preferred; the unit's name stands in when that is empty.
    card.nameTxt->text(name.empty() ? unit->name : name);
}

/// The qualities from 3 to 5 have one.
Ref<DisplayObject> glowOf(const Ref<PackUnitDto>& shown) {
    const auto glow = CommonUIs::createUI("quality" + std::to_string(qualityOf(shown)));
    if (!glow) return {};
    glow->alignPivot();
    // Keeps the glow from taking touches meant for the cards.
    glow->touchable(false);
    return glow;
}

} // namespace

void showDrawPrice(Draw draw, DisplayGroup& pictures, UITextField& amount) {
    const Price price = LotteryDataManager::price(draw);
    // False picks the first picture and true the second.
    pictures.select(price.currency == ZizodItemDto::VirtualItem_Point);
    amount.text(price.amount);
}

// With its lights at hand, a reveal follows its card without a loading mask.
LotteryResultWin::LotteryResultWin(DrawResult result)
    : Window({.alsoLoads = {NewPetShowPanel::LIGHTS_LAYOUT}}), result_(std::move(result)) {
    name("drawResult");
}

void LotteryResultWin::build() {
    wayOut(view->okBtn, [this] { close(); });
    keysLeaveBy(this, [] {}); // A draw is watched to its end.
    // The button shows only after a draw of ten, so `result_.draw` asks for ten from the same pool
    // again.
    tap(view->tenBtn, [this] {
        LotteryDataManager::draw(result_.draw, {scope(), [this](const DrawResult& next) {
                                                    result_ = next;
                                                    deal();
                                                }});
    });
    if (!result_.draw.ten) fitOneCard();
    showButtons(false);
    view->table->visible(false);
    conjure();
}

// Moves the single button to the middle of the screen and takes the same height off the button's
// position and the band.
void LotteryResultWin::fitOneCard() {
    view->okBtn->x((Layers::SCENE_DESIGN_WIDTH - view->okBtn->width()) / 2);
    view->okBtn->y(view->okBtn->y() - heightSpared);
    view->table->band->height(view->table->band->height() - heightSpared);
    view->table->circle->add(CommonUIs::createUI("reveal.Circle"));
}

void LotteryResultWin::conjure() {
    const auto figure = make<SkeletalLoader>();
    // Listens before `skeletonId` starts the loading, so that the event cannot come too early. The
    // handler holds a plain pointer, because a `Ref` to the figure in its own listener would keep
    // the figure alive.
    figure->addEventListener(scope(), "complete",
                             [own = figure.get()] { own->skeleton()->setAnimationByName(0, "Lucky", true); });
    figure->skeletonId(figureOf(result_.draw.pool));
    figure->scale(0.6);
    view->conjurer->add(CommonUIs::createUI(UI10390::resultEffect));
    view->conjurer->add(figure);
    tween(scope(), figure, 0.15, Ease::easeOut).moveTo(0, 50).scaleTo(1, 1);
    // The figure grows until 0.15 + 1.15 = 1.3 seconds have passed. Then the cards start at once,
    // while it shrinks for another 0.1 seconds and is removed.
    tween(scope(), figure, 1.15).scaleTo(1.2, 1.2).delay(0.15).onEnd([this, own = figure.get()] {
        tween(scope(), own, 0.1).scaleTo(0.3, 0.3).onEnd([this] { view->conjurer->removeAll(true); });
        deal();
    });
}

void LotteryResultWin::deal() {
    // Cuts the list to what the table shows, 12 cards or 1; the minimum keeps it from growing when
    // fewer came.
    result_.units.resize(std::min(result_.units.size(), result_.draw.ten ? mostCards : 1));
    view->table->visible(true);
    // Clears the cards and glows of the draw before.
    view->pos->removeAll(true);
    showButtons(false);
    fly(0);
}

void LotteryResultWin::fly(size_t index) {
    // Ends the chain; a result without units comes here at once and still gives the player his
    // button.
    if (index >= result_.units.size()) return showButtons(true);
    const Flight flight = flightOf(index, result_.draw.ten);
    const auto card = make<UI10390_L_item>();
    card->name("card" + std::to_string(index));
    // In flight the card shows the thing as drawn; `land` may change it into fragments.
    showUnit(*card, result_.units[index].item);
    card->touchable(false);
    card->nameTxt->visible(false);
    card->alignPivot();
    card->scale(0);
    card->place(flight.from.x, flight.from.y);
    // The spin turns `pos`, so its pivot must be in the middle.
    card->pos->alignPivot(true);
    view->pos->add(card);
    SoundManager::addEffectMusic(SoundStaticFinal::DECK_CARD);
    // In 0.3 seconds this makes 450 * 0.3 = 135 radians.
    tween(card->scope(), card->pos, flight.seconds).turnTo(radiansASecond * flight.seconds);
    tween(card->scope(), card, flight.seconds, Ease::easeOut)
        .moveTo(flight.to.x, flight.to.y)
        .scaleTo(1, 1)
        .onEnd([this, index, own = card.get()] { land(index, *own); });
}

void LotteryResultWin::land(size_t index, UI10390_L_item& card) {
    const Drawn& drawn = result_.units[index];
    const auto shown = worthOf(drawn);
    showUnit(card, shown);
    // The spin doesn't stop at a whole number of turns, so the picture is set upright here.
    card.pos->rotation(0);
    card.touchable(true);
    card.nameTxt->visible(true);
    if (const auto glow = glowOf(shown)) {
        glow->place(card.x(), card.y());
        // At index 0 the glow lies behind the cards.
        view->pos->addAt(glow, 0);
    }
    // Looks at what was drawn and not at `shown`, so a hero who became fragments is revealed as
    // well.
    const auto hero = as<PetDto>(drawn.item);
    if (!hero) return fly(index + 1);
    revealHero(hero, drawn.isNew, {scope(), [this, index] { fly(index + 1); }});
}

// The price is written anew even when it stays hidden, so it is up to date when the buttons
// appear.
void LotteryResultWin::showButtons(bool on) {
    view->okBtn->visible(on);
    showAll({view->tenBtn, view->moneyBg, view->icon, view->txt}, on && result_.draw.ten);
    showDrawPrice(result_.draw, *view->icon, *view->txt);
}

} // namespace zizod

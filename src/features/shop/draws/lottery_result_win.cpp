#include "features/shop/draws/lottery_result_win.h"

#include "controls/display_group.h"
#include "controls/parts.h"
#include "controls/tap.h"
#include "controls/way_out.h"
#include "controls/zizod_button.h"
#include "display/frame_clock.h"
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

#include <numbers>

namespace zizod {
namespace {

constexpr size_t cardsInARow = 5, mostCards = 10;
constexpr Point cell{128, 176};
constexpr double spin = 2 * std::numbers::pi;
// Seconds.
constexpr double flightTime = 0.35, nextCardFlies = 0.09, faceDown = 0.35, halfATurn = 0.09, rareCardWaits = 0.45;
constexpr int rareQuality = 5;

struct Landing {
    Point at;
    double scale;
};

/// In the coordinates of the card area.
constexpr Point tableMiddle{cell.x * cardsInARow / 2, cell.y};

Landing landingOf(size_t index, bool ofTen) {
    if (!ofTen) return {tableMiddle, 2.2};
    return {{cell.x * (index % cardsInARow + 0.5), cell.y * (index / cardsInARow + 0.5)}, 1};
}

/// What the card shows at last: a hero whom the player had already is worth his fragments.
Ref<PackUnitDto> worthOf(const Drawn& drawn) {
    const auto hero = as<PetDto>(drawn.item);
    const auto fragments = hero && !drawn.isNew ? fragmentsOf(*hero) : nullptr;
    return fragments ? fragments : drawn.item;
}

/// A new hero's own quality is the lowest, so his class counts.
int qualityOf(const Drawn& drawn) {
    const auto hero = as<PetDto>(drawn.item);
    return hero ? hero->score + 1 : qualityOf(drawn.item);
}

/// The qualities from 3 to 5 have one.
Ref<DisplayObject> glowOf(const Drawn& drawn) {
    const auto glow = CommonUIs::createUI("quality" + std::to_string(qualityOf(drawn)));
    if (!glow) return {};
    glow->alignPivot();
    glow->touchable(false);
    return glow;
}

} // namespace

void showDrawPrice(Draw draw, DisplayGroup& pictures, UITextField& amount) {
    const Price price = LotteryDataManager::price(draw);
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
    keysLeaveBy(this, [] {}); // The cards are turned to the end.
    tap(view->tenBtn, [this] {
        LotteryDataManager::draw(result_.draw, {scope(), [this](const DrawResult& next) {
                                                    result_ = next;
                                                    deal();
                                                }});
    });
    if (!result_.draw.ten) view->okBtn->x((Layers::SCENE_DESIGN_WIDTH - view->okBtn->width()) / 2);
    showButtons(false);
    view->table->visible(false);
    conjure();
}

void LotteryResultWin::conjure() {
    const auto figure = make<SkeletalLoader>();
    figure->addEventListener(scope(), "complete",
                             [own = figure.get()] { own->skeleton()->setAnimationByName(0, "Lucky", true); });
    figure->skeletonId(figureOf(result_.draw.pool));
    const auto conjurer = view->conjurer;
    conjurer->add(CommonUIs::createUI(UI10390::resultEffect));
    conjurer->add(figure);
    conjurer->scale(0.4);
    tween(scope(), conjurer, 0.15, Ease::easeOut).scaleTo(0.7, 0.7);
    tween(scope(), conjurer, 1.15).scaleTo(0.85, 0.85).delay(0.15).onEnd([this] {
        tween(scope(), view->conjurer, 0.1).scaleTo(0.3, 0.3).fadeTo(0).onEnd([this] {
            view->conjurer->removeAll(true);
        });
        deal();
    });
}

void LotteryResultWin::deal() {
    result_.units.resize(std::min(result_.units.size(), result_.draw.ten ? mostCards : 1));
    view->table->visible(true);
    view->pos->removeAll(true);
    showButtons(false);
    cards_.clear();
    for (size_t i = 0; i < result_.units.size(); ++i) fly(i);
    after(scope(), flightTime + nextCardFlies * cards_.size() + faceDown, [this] { turn(0); });
}

void LotteryResultWin::fly(size_t index) {
    const auto [to, scale] = landingOf(index, result_.draw.ten);
    const auto card = cards_.emplace_back(make<UI10390_L_item>());
    card->name("card" + std::to_string(index));
    card->touchable(false);
    card->front->visible(false);
    card->alignPivot();
    card->scale(0);
    card->place(tableMiddle.x, tableMiddle.y);
    view->pos->add(card);
    tween(card->scope(), card, flightTime, Ease::easeOut)
        .moveTo(to.x, to.y)
        .scaleTo(scale, scale)
        .turnTo(spin)
        .delay(index * nextCardFlies)
        .onStart([] { SoundManager::addEffectMusic(SoundStaticFinal::DECK_CARD); })
        .onEnd([this, index] { land(index); });
}

void LotteryResultWin::land(size_t index) {
    const auto& card = cards_[index];
    card->rotation(0);
    const auto glow = glowOf(result_.units[index]);
    if (!glow) return;
    glow->place(card->x(), card->y());
    glow->scale(card->scaleX());
    view->pos->addAt(glow, 0);
}

void LotteryResultWin::turn(size_t index) {
    if (index >= cards_.size()) return showButtons(true);
    const auto& card = cards_[index];
    const bool rare = qualityOf(result_.units[index]) >= rareQuality;
    tween(card->scope(), card->back, halfATurn, Ease::easeIn)
        .scaleTo(0, 1)
        .delay(rare ? rareCardWaits : 0)
        .onEnd([this, index] { showFront(index); });
}

void LotteryResultWin::showFront(size_t index) {
    const auto& card = cards_[index];
    SoundManager::addEffectMusic(SoundStaticFinal::CARD_SET);
    const auto worth = worthOf(result_.units[index]);
    const auto icon = showIcon(card->front->pos, worth, {.info = true});
    const std::string name = icon->control()->getTxt();
    card->nameTxt->text(name.empty() ? worth->name : name);
    card->touchable(true);
    card->back->visible(false);
    card->front->visible(true);
    card->front->scaleX(0);
    tween(card->scope(), card->front, halfATurn, Ease::easeOut).scaleTo(1, 1).onEnd([this, index] {
        const auto [unit, isNew] = result_.units[index];
        const auto hero = as<PetDto>(unit);
        if (!hero) return turn(index + 1);
        revealHero(hero, isNew, {scope(), [this, index] { turn(index + 1); }});
    });
}

void LotteryResultWin::showButtons(bool on) {
    view->okBtn->visible(on);
    showAll({view->tenBtn, view->moneyBg, view->icon, view->txt}, on && result_.draw.ten);
    showDrawPrice(result_.draw, *view->icon, *view->txt);
}

} // namespace zizod

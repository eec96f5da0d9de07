/*
 * Builds a row of rival cards and slides it by swipes. A card's place, size, opacity and facing
 * follow from where its index lies relative to current_, both at the start and in a move. move
 * changes current_ and starts the tweens; the end of the new middle card's tween calls
 * markCurrent, which frees the row for the next swipe. currentId gives the middle player's id,
 * kept as the card's name.
 */
#include "features/arena/ladder/rival_cards.h"

#include "controls/tap.h"
#include "display/tween.h"
#include "features/arena/ladder/rival_info.h"
#include "ui/animation/skeletal_loader.h"
#include "ui/icons/zelt_vip_panel.h"

#include <algorithm>

namespace zizod {

namespace {

constexpr double sideScale = 0.75, sideAlpha = 0.9, figureScale = 0.68, slideSeconds = 0.3;
constexpr auto figureName = "figure";
/// From one card's middle to the next: both neighbours can be read.
constexpr double pitch = 258;

} // namespace

RivalCards::RivalCards(std::vector<Ref<RivalPlayerDto>> rivals, const Ref<DisplayObject>& area,
                       const std::string& chosen)
    : swipe_(make<TouchSlide>(area)) {
    place(area->width() / 2, area->height() / 2);
    std::erase_if(rivals, [](const auto& rival) { return !rival || !rival->playerDto; });
    std::ranges::stable_sort(rivals, {}, &RivalPlayerDto::rank);
    // The second of several rivals starts in the middle, so with three or more there is a
    // neighbour on both sides.
    current_ = rivals.size() > 1 ? 1 : 0;
    for (const auto& rival : rivals) {
        // cards_ doesn't hold this rival yet, so its size is the index that the new card gets.
        if (!chosen.empty() && rival->playerDto->id == chosen) current_ = std::ssize(cards_);
        add(cards_.emplace_back(makeCard(*rival)));
    }
    for (int i = 0; i < count(); ++i) {
        cards_[i]->x(placeOf(i));
        cards_[i]->scale(scaleOf(i));
        cards_[i]->alpha(alphaOf(i));
        figureOf(i)->scaleX(facing(i));
    }
    markCurrent();
    swipe_->onSlide(scope(), [this](int by) { move(by); });
}

std::string RivalCards::currentId() const { return cards_.empty() ? "" : cards_[current_]->name(); }

Ref<RivalCards::Card> RivalCards::makeCard(const RivalPlayerDto& rival) {
    const BattleMemberDto& player = *rival.playerDto;
    const auto card = make<Card>();
    card->name(player.id);
    card->pivotX(card->bg->x() + card->bg->width() / 2);
    card->pivotY(card->bg->height() / 2);
    card->nameTxt->text(player.name);
    ZeltVipPanel::getSelf(*card, card->nameTxt, rival.playerDto);
    card->lvlTxt->text("Lv." + std::to_string(player.grade));
    card->fightTxt->text(player.capability);
    card->rankTxt->text(rival.rank);

    const auto figure = make<SkeletalLoader>();
    figure->name(figureName);
    figure->skeletonId(player.spine);
    figure->scale(figureScale);
    card->figurePos->add(figure);
    // A press clears the swipe mark, so a tap that ends a swipe opens nothing while a plain tap
    // does.
    press(figure, [this] { swiped_ = false; });
    tap(figure, [this, id = player.id] {
        if (!isMoving_ && !swiped_ && !id.empty()) openRivalInfo(id);
    });
    return card;
}

void RivalCards::move(int by) {
    // Set before the return below: a swipe past the last card moves nothing, yet mustn't count as
    // a tap.
    swiped_ = true;
    if (isMoving_ || current_ + by < 0 || current_ + by >= count()) return;
    isMoving_ = true;
    current_ += by;
    for (int i = 0; i < count(); ++i) {
        cards_[i]->flag->visible(false);
        auto& slide = tween(scope(), cards_[i], slideSeconds).xTo(placeOf(i)).fadeTo(alphaOf(i));
        slide.scaleTo(scaleOf(i), scaleOf(i));
        tween(scope(), figureOf(i), slideSeconds).scaleTo(facing(i), figureScale);
        // One card is enough to tell the end, as all the slides take the same time.
        if (i == current_) slide.onEnd([this] { markCurrent(); });
    }
}

// With current_ at 1, cards 0 to 3 stand at -258, 0, 258 and 516.
double RivalCards::placeOf(int index) const { return (index - current_) * pitch; }

double RivalCards::alphaOf(int index) const {
    if (index == current_) return 1;
    return std::abs(index - current_) == 1 ? sideAlpha : 0;
}

Ref<DisplayObject> RivalCards::figureOf(int index) const { return cards_[index]->figurePos->find(figureName); }

/// Figures look to the right, so who stands there turns round to the middle.
double RivalCards::facing(int index) const { return index > current_ ? -figureScale : figureScale; }

double RivalCards::scaleOf(int index) const { return index == current_ ? 1 : sideScale; }

void RivalCards::markCurrent() {
    isMoving_ = false;
    for (const auto& card : cards_) {
        const bool current = card == cards_[current_];
        card->flag->visible(current);
        card->footMask->visible(!current);
        // The limit is 387: neighbours at 258 take touches, while cards from 516 on, which are
        // fully transparent, don't.
        card->touchable(std::abs(card->x()) < 1.5 * pitch);
        if (current) add(card);
    }
}

} // namespace zizod

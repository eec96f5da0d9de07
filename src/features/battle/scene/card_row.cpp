/*
 * Keeps the views on a row of places in step with the scene's record. Dealing goes through
 * `replaceZizod`, and a card that comes or goes passes through `maintainZizod`, which writes view
 * and record together. Sweeping frees the places first and only then moves the old cards off, so
 * new ones can be put there meanwhile. Derived rows supply the record, the dealing sound and the
 * marks that `dress` gives.
 */
#include "features/battle/scene/card_row.h"

#include "display/tween.h"
#include "features/battle/scene/battle_scene.h"
#include "shell/layers.h"
#include "shell/sound_manager.h"

#include <algorithm>

namespace zizod {

using namespace BattleSF;

CardRow::CardRow(BattleScene& scene, CardKind kind, const Container& places, int size)
    : scene_(scene), kind_(kind), views_(size) {
    // Each marker from "pos0" up to size - 1 must exist as a `Container`, since it is used at
    // once.
    for (int index = 0; index < size; ++index) {
        const auto marker = as<Container>(places.find(numbered("pos", index)));
        marker->touchGroup(true);
        markers_.push_back(marker);
    }
}

int CardRow::count() const { return size() - int(std::ranges::count(views_, Ref<ZizodPanel>())); }

int CardRow::indexOf(const Ref<DisplayObject>& marker) const {
    const auto found = std::ranges::find(markers_, marker);
    return found == markers_.end() ? -1 : int(found - markers_.begin());
}

Point CardRow::getLocalPos(int index) const { return has(index) ? scene_.placeOf(*markers_[index]) : Point{}; }

// Centres the card on its place. On a place at x 100 that is 120 wide, a card 100 wide starts at
// 110; a card wider than its place sticks out equally on both sides.
Point CardRow::cardPos(int index) const {
    const Rect place = getRectangle(index, index);
    return {place.x + (place.width - ZizodPanel::uiWidth()) / 2, place.y + (place.height - ZizodPanel::uiHeight()) / 2};
}

Rect CardRow::getRectangle(int first, int last) const {
    if (!has(first) || !has(last)) return {};
    return markers_[first]->bounds(&scene_).united(markers_[last]->bounds(&scene_));
}

// Places beyond the end of the shorter list keep what they have, while an empty entry within it
// takes the card away.
void CardRow::getZizod(const Cards& cards) {
    int dealt = 0;
    for (int index = 0; index < std::min(size(), int(cards.size())); ++index) {
        // Must be asked before `replaceZizod`, which fills the place.
        const bool isNew = cards[index] && !at(index);
        replaceZizod(index, cards[index]);
        if (!isNew) continue;
        const auto view = at(index);
        // The goal is the card's resting x, so this has to be read before the next line moves the
        // card off to the right. Only new cards are counted for the delay: the third one waits two
        // steps, however many places were skipped between.
        tween(view->scope(), view, ZIZOD_APPEAR_TIMER, Ease::easeOut).delay(dealt++ * ZIZOD_MOVE_TIMER).xTo(view->x());
        view->x(scene_.stageRect().right() + design(ZIZOD_APPEAR_POSX));
    }
    if (dealt > 0) SoundManager::addEffectMusic(dealingSound(dealt));
}

void CardRow::replaceZizod(int index, Ref<ZizodDto> card) {
    if (!checked(index)) return;
    auto view = at(index);
    if (view) {
        view->zizodDto(card);
    } else if (card) {
        view = make<ZizodPanel>(card);
        view->place(cardPos(index).x, cardPos(index).y);
        scene_.zizodSprite->add(view);
    }
    maintainZizod(index, card ? view : nullptr);
    // `dress` comes after `maintainZizod` because it may read `pos`, which is set there.
    if (card) dress(*view);
}

void CardRow::clearZizod(const std::vector<int>& only) {
    // At least a whole card's width beyond the left edge. With cards 100 wide, an offset of -80
    // becomes -100, while -150 stays.
    const double goal = scene_.stageRect().x + std::min(design(ZIZOD_DISAPPEAR_POSX), -ZizodPanel::uiWidth());
    int swept = 0;
    for (int index = 0; index < size(); ++index) {
        const auto view = at(index);
        if (!view || view->lock() || (!only.empty() && !std::ranges::count(only, index))) continue;
        maintainZizod(index, nullptr);
        // The next card on this place gets the same name, so the leaving one gives it up now.
        view->name("");
        view->touchable(false);
        tween(view->scope(), view, ZIZOD_DISAPPEAR_TIMER, Ease::easeIn)
            .delay(swept++ * ZIZOD_MOVE_TIMER)
            .xTo(goal)
            .onEnd([gone = view.get()] { gone->dispose(); });
    }
    if (swept > 0) SoundManager::addEffectMusic(SoundStaticFinal::COMMON_CARD_OUT);
}

void CardRow::maintainZizod(int index, Ref<ZizodPanel> view) {
    if (!checked(index)) return;
    if (view) {
        // Picked by the value of `CardKind`, so the order must match that enum.
        constexpr std::array names = {"tableCard", "myCard", "antiCard"};
        view->name(numbered(names[int(kind_)], index));
        view->type = kind_;
        view->pos = index;
        if (kind_ == CardKind::table) view->choose(false);
    }
    // Read before the next line moves `view` away. A former view is only let go here; taking it
    // off the screen is left to the caller.
    record()[index] = view ? view->zizodDto() : nullptr;
    views_[index] = std::move(view);
}

void CardRow::setTempJokerZizod(const std::vector<int>& indexes, bool on) {
    for (const int index : indexes)
        if (checked(index) && at(index)) at(index)->tempJoker(on);
}

void CardRow::showZizodEffectId(HandleStyle style) {
    // `none` reaches locked and unpickable cards too, so that no mark is left behind when a card's
    // state has changed since.
    for (const auto& view : views_)
        if (view && (style == HandleStyle::none || (!view->lock() && pickable(view->pos)))) view->handleEffectId(style);
}

void CardRow::reset() { std::ranges::fill(views_, nullptr); }

bool CardRow::checked(int index) const {
    if (!has(index)) scene_.outOfStep(numbered("no card place ", index));
    return has(index);
}

} // namespace zizod

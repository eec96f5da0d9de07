/*
 * Stacks cards upwards from the foot of the stage and takes each away after its time. addItem
 * gives an achievement a slot at once; its card is filled by showCard, or by build if the layout
 * is still loading. The first effect then leads to reveal, whose timer leads to take, and the last
 * card closes the window.
 */
#include "features/activities/achievements/experience_complete_win.h"

#include "display/stage.h"
#include "display/tween.h"
#include "shell/sound_manager.h"
#include "ui/effects/effect.h"
#include "ui/icon.h"

namespace zizod {
namespace {

constexpr double GAP = 10, FROM_BOTTOM = 100, SLIDE_SECONDS = 0.5, GROW_SECONDS = 0.25, CARD_SECONDS = 3.25;

} // namespace

void ExperienceCompleteWin::addItem(Ref<ExperienceDto> achievement, Callback<> done) {
    if (!achievement) return done();
    const News news{std::move(achievement), make<Container>()};
    // Bound to the slot rather than to the timer, so `done` also runs when the slot goes some
    // other way.
    whenGone(*news.slot, std::move(done));
    add(news.slot);
    loading() ? waiting_.push_back(news) : showCard(news);
}

void ExperienceCompleteWin::build() {
    touchable(false);
    for (const News& news : std::exchange(waiting_, {})) showCard(news);
}

void ExperienceCompleteWin::resize() { place(Stage::get().width() / 2, Stage::get().height() - FROM_BOTTOM); }

/// The middle of a card. They stand upwards from the oldest, and leave the foot of the screen to its buttons.
double ExperienceCompleteWin::placeOf(int index) const { return -cardHeight_ / 2 - index * (cardHeight_ + GAP); }

void ExperienceCompleteWin::showCard(const News& news) {
    SoundManager::addEffectMusic(SoundStaticFinal::EXP);
    // Cards don't move when one below them is taken; they slide down here, when the next one
    // comes.
    for (size_t i = 0; i < slots_.size(); ++i) tween(scope(), slots_[i], SLIDE_SECONDS, Ease::easeOut).yTo(placeOf(i));

    const auto slot = news.slot;
    const auto card = make<UI3019_L_CompleteItem>();
    card->mc_item->lbl_name->text(news.achievement->name);
    card->mc_item->lbl_condition->text(news.achievement->desc);
    card->mc_item->lbl_score->text(news.achievement->score);
    showIcon(card->mc_item->mc_icon, news.achievement);
    const Rect content = card->mc_item->bounds();
    // The first card's height serves for the whole stack. At 80 high, the middles stand at -40 and
    // -130.
    if (cardHeight_ == 0) cardHeight_ = content.height;
    card->pivotX(content.x + content.width / 2);
    card->pivotY(content.y + content.height / 2);
    slot->add(card);
    slot->y(placeOf(slots_.size()));
    slots_.push_back(slot);
    card->mc_item->alpha(0);
    playOnce(UI3019::ExperienceEffectOne, card, {}, [this, &slot = *slot, &card = *card] { reveal(slot, card); });
}

void ExperienceCompleteWin::reveal(Container& slot, UI3019_L_CompleteItem& card) {
    playOnce(UI3019::ExperienceEffectTwo, &card, {});
    const auto content = card.mc_item;
    content->alignPivot(true);
    content->scale(0.5);
    tween(scope(), content, GROW_SECONDS, Ease::easeOut).scaleTo(1, 1).fadeTo(1);
    // In the slot's own scope, so that the timer ends with the slot. The time includes the 0.25
    // seconds of growing, which leaves 3 at full size.
    after(slot.scope(), CARD_SECONDS, [this, &slot] { take(slot); });
}

void ExperienceCompleteWin::take(Container& slot) {
    // Out of the list first, so that only standing cards count for the places and for closing.
    std::erase(slots_, &slot);
    slot.dispose();
    if (slots_.empty()) close();
}

} // namespace zizod

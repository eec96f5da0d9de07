/*
 * Shows cards in a stack whose base moves with the situation. An achievement waits in waiting_
 * until the layout is there, then showCard adds its card, reveal makes it appear and take removes
 * it. Its `done` is handed along this chain by value and called at the end. The cards have places
 * relative to the window, and the window itself slides to where the oldest card shall stand.
 */
#include "features/activities/achievements/experience_comptete_win.h"

#include "display/stage.h"
#include "display/tween.h"
#include "shell/sound_manager.h"
#include "ui/effects/effect.h"
#include "ui/icon.h"
#include "ui/scenes.h"

namespace zizod {
namespace {

constexpr double GAP = 10, FROM_BOTTOM = 100, ABOVE_MIDDLE = 350, SLIDE_SECONDS = 0.5, GROW_SECONDS = 0.25, CARD_SECONDS = 3.25;

} // namespace

void ExperienceCompteteWin::addItem(Ref<ExperienceDto> achievement, Callback<> done) {
    if (!achievement) return done();
    const News news{std::move(achievement), std::move(done)};
    loading() ? waiting_.push_back(news) : showCard(news);
}

void ExperienceCompteteWin::build() {
    touchable(false);
    for (const News& news : std::exchange(waiting_, {})) showCard(news);
}

void ExperienceCompteteWin::resize() { place(Stage::get().width() / 2, placeOfOldest()); }

/// At the foot of the stage, but over a battle's result above its title, where they hide neither rewards nor buttons.
double ExperienceCompteteWin::placeOfOldest() const {
    const double height = Stage::get().height();
    if (!Scenes::inBattle()) return height - FROM_BOTTOM;
    // Grows with the stack so that its top stays on the stage. With a height of 1280 and cards of
    // 80, up to three stand at 290; four need 360, which puts the topmost middle at 90.
    return std::max(height / 2 - ABOVE_MIDDLE, cards_.size() * (cardHeight_ + GAP));
}

/// Cards stand on their middles, upwards from the oldest.
double ExperienceCompteteWin::placeOf(int index) const { return -index * (cardHeight_ + GAP); }

void ExperienceCompteteWin::showCard(const News& news) {
    SoundManager::addEffectMusic(SoundStaticFinal::EXP);
    for (size_t i = 0; i < cards_.size(); ++i) tween(scope(), cards_[i], SLIDE_SECONDS, Ease::easeOut).yTo(placeOf(i));

    const auto card = make<UI3019_L_CompleteItem>();
    card->mc_item->lbl_name->text(news.achievement->name);
    card->mc_item->lbl_condition->text(news.achievement->desc);
    card->mc_item->lbl_score->text(news.achievement->score);
    showIcon(card->mc_item->mc_icon, news.achievement);
    const Rect content = card->mc_item->bounds();
    if (cardHeight_ == 0) cardHeight_ = content.height;
    card->pivotX(content.x + content.width / 2);
    card->pivotY(content.y + content.height / 2);
    add(card);
    // Placed before it joins the list, so the count is its own index: the first stands at 0, the
    // second at -90 if cards are 80 high.
    card->y(placeOf(cards_.size()));
    cards_.push_back(card);
    // Only after the card has joined the list, since placeOfOldest counts it.
    tween(scope(), this, SLIDE_SECONDS, Ease::easeOut).yTo(placeOfOldest());
    // Only the content is hidden, not the card on which the effect plays.
    card->mc_item->alpha(0);
    playOnce(UI3019::ExperienceEffectOne, card, {}, [this, card, done = news.done] { reveal(card, done); });
}

void ExperienceCompteteWin::reveal(Ref<UI3019_L_CompleteItem> card, Callback<> done) {
    playOnce(UI3019::ExperienceEffectTwo, card, {});
    const auto content = card->mc_item;
    content->alignPivot(true);
    content->scale(0.5);
    tween(scope(), content, GROW_SECONDS, Ease::easeOut).scaleTo(1, 1).fadeTo(1);
    after(scope(), CARD_SECONDS, [this, card, done] { take(card, done); });
}

void ExperienceCompteteWin::take(Ref<UI3019_L_CompleteItem> card, Callback<> done) {
    std::erase(cards_, card);
    card->dispose();
    if (cards_.empty()) close();
    // Comes last, when the card is gone and, if it was the last one, the window has been told to
    // close.
    done();
}

} // namespace zizod

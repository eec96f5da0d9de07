/*
 * Turns a held finger into fed items and keeps the icons, counts and bar in step with what the
 * batch predicts. The hold calls press(), then feedOne() at each step, then release(). endHold()
 * is the common end of a hold and sends the batch, whose outcome returns through answered().
 */
#include "features/common/feeder.h"

#include "controls/button_looks.h"
#include "shell/gettext.h"
#include "shell/sound_manager.h"
#include "ui/icon.h"

namespace zizod {

Feeder::Feeder(Ref<Container> bar, std::vector<Place> places, Rules rules)
    : places_(std::move(places)), rules_(std::move(rules)), bar_(make<ExpBarControl>(std::move(bar))),
      hold_(make<LongTouchControl>(
          LongTouchControl::Steps{[this] { return press(); }, [this] { feedOne(); }, [this] { release(); }})),
      items_(places_.size()), batch_(rules_.experience, {scope(), [this](bool taken) { answered(taken); }}) {
    for (const Place& place : places_) hold_->addTouchTarget(place.holder);
}

void Feeder::offer(std::vector<Ref<ZizodItemDto>> items) {
    // press() and show() index the items by the position of their place, so both lists must keep
    // the same length.
    items.resize(places_.size());
    items_ = std::move(items);
}

void Feeder::serve(FeedBatch::Eater eater) {
    const bool another = eater.address != batch_.eater().address;
    // Comes before the new eater is set, so that `ended` still finds the former one in isFull().
    if (another) endHold();
    batch_.serve(std::move(eater));
    show({.reset = another});
}

void Feeder::show(BarChange change) {
    icons_.clear();
    for (size_t i = 0; i < places_.size(); ++i) {
        const auto& [holder, caption] = places_[i];
        const auto& item = items_[i];
        holder->visible(bool(item));
        if (!caption) {
            if (item) rules_.draw(holder, stockOf(item));
            continue;
        }
        caption->text(item ? gettext("EXP+") + std::to_string(*item.*rules_.experience) : "");
        if (!item) continue;
        const auto stock = stockOf(item);
        icons_[item->id] = showIcon(holder, stock, {.number = true});
        showGrey(*holder, stock->count == 0);
    }
    // The same numbers again would cut the bar's run through full short.
    const int now = batch_.experience(), full = batch_.eater().updateExp;
    if (change.reset || now != bar_->min() || full != bar_->max()) bar_->value(now, full, change);
}

Ref<ZizodPackItemDto> Feeder::stockOf(const Ref<ZizodItemDto>& item) const {
    const auto stock = make<ZizodPackItemDto>();
    stock->item = item;
    stock->staticId = item->id;
    stock->name = item->name;
    stock->count = batch_.left(item->id);
    return stock;
}

bool Feeder::press() {
    const auto place =
        std::ranges::find(places_, hold_->touchTarget().get(), [](auto& one) { return one.holder.get(); });
    const auto item = items_[place - places_.begin()];
    // A refused press leaves held_ null. feedOne() and release() rely on it, and run only after a
    // press that was accepted.
    if (!item || !rules_.began(stockOf(item))) return false;
    held_ = item;
    return true;
}

void Feeder::feedOne() {
    // While an answer is awaited the steps pass without effect, but the hold goes on, and feeding
    // resumes once the batch is empty again.
    if (batch_.isSent() || !rules_.takesMore() || !batch_.add(held_->id)) return;
    show();
    if (batch_.left(held_->id) == 0) endHold();
}

void Feeder::release() {
    // Must be taken first, because endHold() clears held_.
    const auto stock = stockOf(held_);
    endHold();
    if (rules_.released) rules_.released(stock);
}

void Feeder::endHold() {
    // Clearing held_ at once makes a second call do nothing, also one made from within `ended`.
    if (!std::exchange(held_, nullptr)) return;
    hold_->forget();
    batch_.send();
    if (rules_.ended) rules_.ended();
}

void Feeder::answered(bool taken) {
    if (!taken) {
        // The batch has been emptied by now, so the bar falls back to the experience last served.
        endHold();
        return show({.reset = true});
    }
    show();
    if (rules_.fed) rules_.fed();
    if (rules_.sound) SoundManager::addEffectMusic(rules_.sound);
}

void Feeder::onDispose() {
    // Sends directly instead of through endHold(), so the screen's `ended` isn't called during
    // disposal.
    batch_.send();
    hold_->dispose();
    bar_->dispose();
}

} // namespace zizod

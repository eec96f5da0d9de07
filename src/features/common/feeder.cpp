#include "features/common/feeder.h"

#include "base/text.h"
#include "connector/actions/player_action.h"
#include "connector/ask.h"
#include "controls/button_looks.h"
#include "game/data/back_pack_data_model.h"
#include "game/gain.h"
#include "shell/gettext.h"
#include "shell/on.h"
#include "shell/session.h"
#include "shell/sound_manager.h"
#include "ui/icon.h"

namespace zizod {

Feeder::Feeder(Ref<Container> bar, std::vector<Place> places, Rules rules)
    : places_(std::move(places)), rules_(std::move(rules)), bar_(make<ExpBarControl>(std::move(bar))),
      hold_(make<LongTouchControl>(
          LongTouchControl::Steps{[this] { return press(); }, [this] { feedOne(); }, [this] { release(); }})),
      items_(places_.size()) {
    for (const Place& place : places_) hold_->addTouchTagert(place.holder);
}

void Feeder::offer(std::vector<Ref<ZizodItemDto>> items) {
    items.resize(places_.size());
    items_ = std::move(items);
}

void Feeder::serve(Eater eater) {
    const bool another = eater.address != eater_.address;
    if (another) endHold();
    eater_ = std::move(eater);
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
    if (change.reset || experience() != bar_->min() || eater_.updateExp != bar_->max())
        bar_->value(experience(), eater_.updateExp, change);
}

Ref<ZizodPackItemDto> Feeder::stockOf(const Ref<ZizodItemDto>& item) const {
    const auto stock = make<ZizodPackItemDto>();
    stock->item = item;
    stock->staticId = item->id;
    stock->name = item->name;
    stock->count = BackPackDataModel::instance().getItemNum(item->id);
    if (batch_.stack && batch_.stack->item->id == item->id) stock->count -= std::min(batch_.count, stock->count);
    return stock;
}

int Feeder::experience() const {
    if (batch_.count == 0 || batch_.address != eater_.address) return eater_.exp;
    return toWhole(eater_.exp + double(batch_.count) * *batch_.stack->item.*rules_.experience);
}

bool Feeder::press() {
    const auto place =
        std::ranges::find(places_, hold_->touchTargert().get(), [](auto& one) { return one.holder.get(); });
    const auto item = items_[place - places_.begin()];
    if (!item || !rules_.began(stockOf(item))) return false;
    held_ = item;
    return true;
}

// A bar that is full already takes one more item: it was filled at a cap that has risen since.
void Feeder::feedOne() {
    if (batch_.sent || !rules_.takesMore()) return;
    if (batch_.count == 0) batch_ = {eater_.address, BackPackDataModel::instance().getZizodBackpackDto(held_->id)};
    if (!batch_.stack) return;
    ++batch_.count;
    show();
    if (stockOf(held_)->count == 0) return endHold();
    if (isFull() || batch_.count >= batch_.stack->count) send();
}

void Feeder::release() {
    const auto stock = stockOf(held_);
    endHold();
    if (rules_.released) rules_.released(stock);
}

void Feeder::endHold() {
    if (!std::exchange(held_, nullptr)) return;
    hold_->forget();
    send();
    if (rules_.ended) rules_.ended();
}

void Feeder::send() {
    if (batch_.count == 0 || std::exchange(batch_.sent, true)) return;
    const auto stack = batch_.stack;
    TextMap words = batch_.address;
    words["itemCount"] = std::to_string(batch_.count);
    ask(PlayerAction::useItem(stack->packId, stack->item->id, words),
        "使用: " + stack->item->name + ">>>" + words["itemCount"])
        .then(scope(), [this] { batch_ = {}; })
        .apply([stack](ItemLogicResult& reply) {
            post(PackListEvent::CHANGE_PACK_LIST, {stack, &reply});
            stow(reply.petOrItemDto);
        })
        .then(scope(),
              [this] {
                  show();
                  if (rules_.fed) rules_.fed();
                  if (rules_.sound) SoundManager::addEffectMusic(rules_.sound);
              })
        .failed(scope(),
                [this] {
                    batch_ = {};
                    endHold();
                    show({.reset = true});
                })
        .failed(Session::scope(), fetchHeroesAndBackpack); // Only the answer may have been lost.
}

void Feeder::onDispose() {
    send();
    hold_->dispose();
    bar_->dispose();
}

} // namespace zizod

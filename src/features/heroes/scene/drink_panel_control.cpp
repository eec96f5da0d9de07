#include "features/heroes/scene/drink_panel_control.h"

#include "base/text.h"
#include "connector/actions/pet_action.h"
#include "connector/actions/player_action.h"
#include "connector/ask.h"
#include "controls/button_looks.h"
#include "features/items/open_items.h"
#include "game/data/back_pack_data_model.h"
#include "game/data/pet_team_data.h"
#include "shell/on.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "shell/session.h"
#include "shell/sound_manager.h"
#include "ui/icon.h"
#include "ui/notice.h"

namespace zizod {
namespace {

/// After a failure nobody knows whether the hero has drunk: the answer may only have been late.
void fetchHeroesAndBackpack() {
    ask(PetAction::myPets()).apply([](MyPets& reply) {
        if (reply.pets) PetTeamData::updataPetDto(reply.pets->itemsOf<PackUnitDto>());
    });
    ask(PlayerAction::backpack()).apply([](auto& reply) {
        BackPackDataModel::instance().backpackReceive(reply);
        post(PackListEvent::BACK_UPDATA);
    });
}

} // namespace

DrinkPanelControl::DrinkPanelControl(Ref<PetDto> hero, Ref<View> view)
    : view_(std::move(view)), hero_(std::move(hero)), bar_(make<ExpBarControl>(view_->expBar)),
      hold_(make<LongTouchControl>(
          LongTouchControl::Steps{[this] { return press(); }, [this] { simulateDrink(); }, [this] { release(); }})) {
    const Ref<Container> holders[] = {view_->rune0, view_->rune1, view_->rune2, view_->rune3};
    const Ref<UITextField> captions[] = {view_->expTxt0, view_->expTxt1, view_->expTxt2, view_->expTxt3};
    const auto& ids = GameInfo::config().ITEM_EXP_IDS;
    for (size_t i = 0; i < std::min(ids.size(), std::size(holders)); ++i) addPotion(ids[i], holders[i], captions[i]);
    show({.reset = true});
}

void DrinkPanelControl::addPotion(int itemId, Ref<Container> holder, Ref<UITextField> caption) {
    const auto item = GameInfo::instance().fre_used_items.row(itemId);
    if (!item) return;
    caption->text(gettext("EXP+") + std::to_string(item->petExpValue));
    hold_->addTouchTagert(holder);
    potions_.push_back({item, std::move(holder)});
}

void DrinkPanelControl::updata(Ref<PetDto> hero) {
    const bool another = hero->packId != hero_->packId;
    if (another) endHold();
    hero_ = std::move(hero);
    show({.reset = true});
}

void DrinkPanelControl::show(BarChange change) {
    for (const Potion& potion : potions_) {
        const auto stock = stockOf(potion);
        icons_[potion.item->id] = showIcon(potion.holder, stock, {.number = true});
        showGrey(*potion.holder, stock->count == 0);
    }
    bar_->value(experience(), hero_->updateExp, change);
    view_->txt->text(gettext("LV.") + std::to_string(hero_->grade));
}

Ref<ZizodPackItemDto> DrinkPanelControl::stockOf(const Potion& potion) const {
    const auto stock = make<ZizodPackItemDto>();
    stock->item = potion.item;
    stock->staticId = potion.item->id;
    stock->name = potion.item->name;
    stock->count = BackPackDataModel::instance().getItemNum(stock->staticId);
    if (batch_.stack && batch_.stack->item->id == stock->staticId) stock->count -= std::min(batch_.count, stock->count);
    return stock;
}

int DrinkPanelControl::experience() const {
    if (batch_.count == 0 || batch_.heroId != hero_->packId) return hero_->exp;
    return toWhole(hero_->exp + double(batch_.count) * batch_.stack->item->petExpValue);
}

bool DrinkPanelControl::atPlayersLevel() const { return hero_->grade >= PlayerInfo::playerDto()->grade; }

bool DrinkPanelControl::press() {
    held_ = &*std::ranges::find(potions_, hold_->touchTargert().get(), [](auto& one) { return one.holder.get(); });
    dispatchEventWith(TOUCH_DOWM);
    return true;
}

void DrinkPanelControl::simulateDrink() {
    if (batch_.sent) return;
    if (batch_.count == 0) batch_ = {hero_->packId, BackPackDataModel::instance().getZizodBackpackDto(held_->item->id)};
    if (!batch_.stack) return;
    // A bar that was filled before the player rose takes one more potion, or the hero would never leave his level.
    const bool full = experience() >= hero_->updateExp && (batch_.count > 0 || atPlayersLevel());
    if (full || batch_.count >= batch_.stack->count) return callUp();
    ++batch_.count;
    show({});
    if (stockOf(*held_)->count == 0) endHold();
}

void DrinkPanelControl::release() {
    const auto stock = stockOf(*held_);
    endHold();
    if (stock->count == 0) return openItemSources(stock);
    if (atPlayersLevel() && experience() >= hero_->updateExp) green("不能大于召唤师等级");
}

void DrinkPanelControl::endHold() {
    if (!std::exchange(held_, nullptr)) return;
    hold_->forget();
    callUp();
    dispatchEventWith(TOUCH_UP);
}

void DrinkPanelControl::callUp() {
    if (batch_.count == 0 || std::exchange(batch_.sent, true)) return;
    const auto stack = batch_.stack;
    const auto count = std::to_string(batch_.count);
    ask(PlayerAction::useItem(stack->packId, stack->item->id, {{"petId", batch_.heroId}, {"itemCount", count}}),
        "使用: " + stack->item->name + ">>>" + count)
        .then(scope(), [this] { batch_ = {}; })
        .apply([stack](ItemLogicResult& reply) {
            post(PackListEvent::CHANGE_PACK_LIST, {stack, &reply});
            if (reply.petOrItemDto) BackPackDataModel::instance().update(reply.petOrItemDto->backpackChange);
        })
        .then(scope(),
              [this] {
                  show({.reset = true});
                  SoundManager::addEffectMusic(SoundStaticFinal::DEVOUR);
              })
        .failed(scope(),
                [this] {
                    batch_ = {};
                    endHold();
                    show({.reset = true});
                })
        .failed(Session::scope(), fetchHeroesAndBackpack);
}

void DrinkPanelControl::onDispose() {
    callUp();
    hold_->dispose();
    bar_->dispose();
}

} // namespace zizod

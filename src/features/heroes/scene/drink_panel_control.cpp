/*
 * Sets up a Feeder with four potion places and the rules for holding one down, and tells it which
 * hero to feed. The Feeder reports back through the rules, and the panel passes the begin and end
 * of a hold on as events. update() needs a hero, as it reads him at once.
 */
#include "features/heroes/scene/drink_panel_control.h"

#include "features/items/open_items.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "shell/sound_static_final.h"
#include "ui/notice.h"

namespace zizod {

DrinkPanelControl::DrinkPanelControl(Ref<PetDto> hero, Ref<View> view) : view_(std::move(view)) {
    const std::vector<Feeder::Place> places = {{view_->rune0, view_->expTxt0},
                                               {view_->rune1, view_->expTxt1},
                                               {view_->rune2, view_->expTxt2},
                                               {view_->rune3, view_->expTxt3}};
    feeder_ = make<Feeder>(view_->expBar, places, rules());
    std::vector<Ref<ZizodItemDto>> potions;
    for (const int id : GameInfo::config().ITEM_EXP_IDS) potions.push_back(GameInfo::instance().fre_used_items.row(id));
    feeder_->offer(std::move(potions));
    // Comes last, because update() serves the hero to the feeder made above.
    update(std::move(hero));
}

Feeder::Rules DrinkPanelControl::rules() {
    const auto began = [this](auto) {
        dispatchEventWith(TOUCH_DOWM);
        return true;
    };
    const auto released = [this](Ref<ZizodPackItemDto> stock) {
        // A potion that has run out leads to its sources, without the notice about the level.
        if (stock->count == 0) return openItemSources(stock);
        if (waitsForThePlayer()) green("不能大于召唤师等级");
    };
    return {.experience = &ZizodItemDto::petExpValue,
            .sound = SoundStaticFinal::DEVOUR,
            .began = began,
            .takesMore = [this] { return !waitsForThePlayer(); },
            .released = released,
            .ended = [this] { dispatchEventWith(TOUCH_UP); }};
}

void DrinkPanelControl::update(Ref<PetDto> hero) {
    hero_ = std::move(hero);
    feeder_->serve({{{"petId", hero_->packId}}, hero_->exp, hero_->updateExp});
    view_->txt->text(gettext("LV.") + std::to_string(hero_->grade));
}

bool DrinkPanelControl::waitsForThePlayer() const {
    // Reaching the player's level isn't enough to stop: a level 30 hero of a level 30 player takes
    // potions until the bar is full.
    return hero_->grade >= PlayerInfo::playerDto()->grade && feeder_->isFull();
}

} // namespace zizod

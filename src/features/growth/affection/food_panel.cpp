/*
 * Lets the player feed a hero his favourite foods by pressing their icons. The panel makes the
 * icons and supplies rules to a feeder, which asks them whether a press may begin, whether more is
 * taken and how an icon is drawn. These answers depend on the owned hero, who is handed in again
 * after each change.
 */
#include "features/growth/affection/food_panel.h"

#include "features/items/open_items.h"
#include "game/data/back_pack_data_model.h"
#include "shell/records/rows.h"
#include "ui/effects/effect.h"
#include "ui/notice.h"

namespace zizod {
namespace {

constexpr double GAP = 10, TOP = 15;

double marginFor(const List& list, const std::vector<Ref<FoodIcon>>& icons) {
    // Starting at minus one gap leaves a gap between neighbours only. Three icons of 100 make 320,
    // so a list of 400 gets a margin of 40; a row wider than the list gets 0.
    double row = -GAP;
    for (const auto& icon : icons) row += icon->width() + GAP;
    return std::max(0.0, (list.width() - row) / 2);
}

} // namespace

FoodPanel::FoodPanel(Ref<View> view, const PetDto& hero) : view_(std::move(view)) {
    std::vector<Ref<ZizodItemDto>> foods;
    for (const auto& liked : present(hero.closeItems))
        if (liked->item) foods.push_back(liked->item);
    std::vector<Feeder::Place> places;
    // One place for each food, in the same order, since the foods are offered to the feeder as a
    // list of their own.
    for (size_t i = 0; i < foods.size(); ++i) places.push_back({icons_.emplace_back(make<FoodIcon>())});

    feeder_ = make<Feeder>(view_->expBar, places, rules());
    feeder_->offer(foods);
    feeder_->bar().maxLabelFactory = [this] {
        const bool waits = own_ && !atTop() && tooYoung();
        return waits ? gettext("需要英雄等级{0}级", own_->closeDto->limitPetGrade) : "MAX";
    };
    const auto list = view_->needItemList;
    list->flow({.kind = Flow::row, .gapX = GAP, .left = marginFor(*list, icons_), .top = TOP});
    list->rows(int(icons_.size()), [icons = icons_](int index) { return icons[index]; });
}

void FoodPanel::serve(Ref<PetDto> own) {
    // Set before the feeder is served, because the draw rule reads it to grey the icons.
    own_ = std::move(own);
    if (own_)
        feeder_->serve({{{"petId", own_->packId}}, own_->closeDto->closeExp, own_->closeDto->closeUpdateExp});
    else
        feeder_->serve({{}, 0, 1});
}

Feeder::Rules FoodPanel::rules() {
    const auto released = [](Ref<ZizodPackItemDto> food) {
        if (food->count == 0) openItemSources(food);
    };
    const auto draw = [this](Ref<Container> icon, Ref<ZizodPackItemDto> food) {
        as<FoodIcon>(icon)->setData(food, !own_ || food->count == 0);
    };
    return {.experience = &ZizodItemDto::closeExpValue,
            .sound = nullptr,
            .began = [this](auto food) { return admits(food); },
            .takesMore = [this] { return takesMore(); },
            .released = released,
            .draw = draw};
}

bool FoodPanel::admits(const Ref<ZizodPackItemDto>& food) {
    // The top level alone isn't enough: the bar must be full as well before food is refused.
    const bool full = own_ && atTop() && feeder_->isFull();
    if (full) {
        red("已经最大等级");
    } else if (!own_ || tooYoung()) {
        if (food->count == 0)
            openItemSources(food);
        else if (own_)
            red("需要英雄等级{0}级", own_->closeDto->limitPetGrade);
        else
            red("英雄未获得");
    } else {
        // An empty stock passes here too if the hero can eat; the release rule then opens the
        // sources. The id is kept for the eating effect.
        held_ = food->staticId;
        return true;
    }
    return false;
}

// A bar that filled up while the hero was too young takes food again once he has the level.
bool FoodPanel::takesMore() {
    if (tooYoung()) {
        red("需要英雄等级{0}级", own_->closeDto->limitPetGrade);
        feeder_->endHold();
        return false;
    }
    if (atTop() && feeder_->isFull()) return false;
    playEating();
    return true;
}

void FoodPanel::playEating() {
    // Finds the icon by the name that FoodIcon::setData gives it, so both places must build it
    // alike.
    const auto icon = std::ranges::find(icons_, "food" + std::to_string(held_), [](auto& one) { return one->name(); });
    if (icon == icons_.end() || eating_ || BackPackDataModel::getItemNum(held_) == 0) return;
    // Blocks a second effect until the first one's callback clears the flag, however fast the food
    // goes in.
    eating_ = true;
    playOnce(UI1012::eff_eatEff, *icon, {(*icon)->icon->x(), (*icon)->icon->y()}, [this] { eating_ = false; });
}

void FoodPanel::onDispose() {
    // The feeder goes first, as its rules draw on the icons and on this panel.
    feeder_->dispose();
    for (const auto& icon : icons_) icon->dispose();
}

} // namespace zizod

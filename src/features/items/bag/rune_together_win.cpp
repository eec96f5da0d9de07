/*
 * Leads through a rune's recipe and those of its materials, and merges them. The last entry of
 * path_ is the unit on display: drillDown() appends one, backTo() cuts the path, and both call
 * fill(), which shows a recipe or a list of sources. A merge passes from merge() through
 * playMerge() and gatherIn() to merged(), with input locked meanwhile. After that the window goes
 * back a level, or closes in favour of the rune's details for the wearer's slot.
 */
#include "features/items/bag/rune_together_win.h"

#include "connector/actions/pet_action.h"
#include "connector/ask.h"
#include "controls/parts.h"
#include "controls/tap.h"
#include "display/frame_clock.h"
#include "features/activities/open_activities.h"
#include "features/heroes/open_heroes.h"
#include "features/items/bag/source_list.h"
#include "features/items/bag/stacks.h"
#include "game/data/hero_hints.h"
#include "game/data/pack_list_event.h"
#include "game/data/pack_unit.h"
#include "game/gain.h"
#include "game/price.h"
#include "shell/layers.h"
#include "shell/on.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "shell/records/rows.h"
#include "shell/sound_manager.h"
#include "shell/sound_static_final.h"
#include "ui/builder/common_uis.h"
#include "ui/effects/effect.h"
#include "ui/effects/tween_manager.h"
#include "ui/notice.h"

namespace zizod {

namespace {

constexpr int effectsLayout = 10081;
/// A longer path shows its end.
constexpr int levelsInSight = 4;
/// As the layout's frames and lines are drawn.
constexpr double levelPitch = 212, levelSize = 120, materialPitch = 200, materialSize = 128, materialsMiddle = 400;

bool isGold(const Ref<PackUnitDto>& unit) {
    const auto item = itemOf(unit);
    return item && item->id == GameInfo::MONEY_ID;
}

/// The entry of the hero's quality slots that takes this rune.
Ref<PackRuneDto> slotFor(const PetDto& hero, const Ref<RuneDto>& rune) {
    // The result is also empty if no slot takes the rune; merged() then stays in this window.
    if (!rune || !hero.quality) return {};
    for (const auto& slot : present(hero.quality->needRune))
        if (slot->rune && slot->rune->id == rune->id) return slot;
    return {};
}

} // namespace

RuneTogetherWin::RuneTogetherWin(Ref<PackRuneDto> rune, Ref<PetDto> wearer, int slot)
    : Window({.closeOutside = true, .back = Back::yes, .alsoLoads = {effectsLayout}}), path_{rune},
      wearer_(std::move(wearer)), slot_(slot) {}

void RuneTogetherWin::build() {
    view->togetherShow->costTxt->isHtmlText(true);
    // The copies fly over the rest of the view, so they must not catch its taps.
    flying_->touchable(false);
    view->add(flying_);
    tap(view->togetherBtn, [this] { onButton(); });
    // The player's gold can change while the window is open, and the colour of the cost depends on
    // it.
    on(scope(), PlayerInfo::WEALTH_NOTIFY, [this] { showCost(); });
    fill();
}

void RuneTogetherWin::drillDown(Ref<PackUnitDto> material) {
    path_.push_back(std::move(material));
    fill();
}

void RuneTogetherWin::backTo(int level) {
    // A level below 0 counts as 0, so the first entry stays and fill() can rely on path_.back().
    // From three entries, backTo(1) keeps two.
    path_.resize(std::max(level, 0) + 1);
    fill();
}

void RuneTogetherWin::fill() {
    const auto unit = path_.back();
    const bool hasRecipe = HeroHints::isCompound(as<PackRuneDto>(unit));
    view->title->nameTxt->text(Goods(unit).name);
    view->togetherShow->visible(hasRecipe);
    view->comfromShow->visible(!hasRecipe);
    view->togetherBtn->label(gettext(hasRecipe ? "合成" : "返回"));
    // Merging needs a wearer, going back doesn't. This also enables the button again after merge()
    // has disabled it.
    view->togetherBtn->isEnabled(!hasRecipe || wearer_);
    // Hidden for both cases first; only showRecipe() may turn it on again.
    view->tpsTxt->visible(false);
    showPath();
    if (hasRecipe) return showRecipe(*runeOf(unit));
    showSources(view->comfromShow->myFormList, unit);
}

void RuneTogetherWin::showPath() {
    view->path->removeAll(true);
    // At level 5 this gives 2, so levels 2 to 5 are shown. The position counts from first, while
    // the name and the tap use the real level.
    const int first = std::max(0, level() + 1 - levelsInSight);
    for (int shown = first; shown <= level(); ++shown) {
        const auto icon = showIcon(nullptr, path_[shown], {.scale = 0.75, .number = false, .name = false});
        icon->name("level" + std::to_string(shown));
        icon->x(design(levelPitch) * (shown - first));
        tap(icon, [this, shown] { backTo(shown); });
        view->path->add(icon);
        // The icon must already be in the path here, because its bounds are taken in the view's
        // coordinates.
        if (shown == level()) centreAt(view->selectDeff, middleOf(icon->bounds(view)));
        const auto arrow = shown > first ? CommonUIs::createUI("icon.RuneTogerNexticon") : nullptr;
        if (!arrow) continue;
        view->path->add(arrow);
        // In the middle of the gap before the icon: 212 - 120 leaves 92, so the arrow's centre
        // lies 46 to the left of the icon's edge and 60 down, before design() converts them.
        centreAt(arrow, {icon->x() - design(levelPitch - levelSize) / 2, design(levelSize) / 2});
    }
}

void RuneTogetherWin::showRecipe(const RuneDto& rune) {
    auto materials = present(rune.createNeed);
    const auto gold = std::ranges::find_if(materials, isGold);
    // Gold is part of the recipe's list but is shown as the cost, not as a material. The count has
    // to be read before erase_if, which makes the iterator invalid.
    cost_ = gold == materials.end() ? 0 : (*gold)->count;
    std::erase_if(materials, isGold);
    if (std::ssize(materials) > MAX_TOGETHER_COUNT) {
        red("合成素材超出{0};请联系GM", MAX_TOGETHER_COUNT);
        materials.resize(MAX_TOGETHER_COUNT);
    }
    showIcon(view->togetherShow->seletegertIcon, path_.back(), {.number = false});
    showMaterials(materials);
    showCost();
    // This only informs the player: whether the button is enabled depends on there being a wearer,
    // not on his grade.
    view->tpsTxt->visible(wearer_ && rune.heroGrade > wearer_->grade);
    view->tpsTxt->text(gettext("要求英雄达到{0}级", rune.heroGrade));
}

void RuneTogetherWin::showMaterials(const std::vector<Ref<PackUnitDto>>& materials) {
    const int count = std::ssize(materials);
    // One material selects index 0 and four select index 3, the highest that the cap in
    // showRecipe() lets through.
    view->togetherShow->connetLines->select(count - 1);
    view->togetherShow->togetherIcons->removeAll(true);
    materials_.clear();
    for (int i = 0; i < count; ++i) {
        const auto panel = materials_.emplace_back(make<PackIconCountPanel>());
        panel->name("material" + std::to_string(i));
        panel->setDataWithLink(materials[i]);
        panel->count(materials[i]->count);
        // Spreads the icons evenly around the middle. Three have their centres at 200, 400 and
        // 600, and half the size, 64, is taken off for the left edges: 136, 336 and 536.
        panel->x(design(materialsMiddle + materialPitch * (i - (count - 1) / 2.0) - materialSize / 2));
        tap(panel, [this, material = materials[i]] { drillDown(material); });
        view->togetherShow->togetherIcons->add(panel);
    }
}

void RuneTogetherWin::showCost() {
    const std::string cost = std::to_string(cost_);
    view->togetherShow->costTxt->text(affordable(gold(cost_)) ? cost : "<font color='#ff0000'>" + cost + "</font>");
}

void RuneTogetherWin::onButton() {
    // With a recipe on display the button merges if the gold suffices and otherwise calls
    // openAlchemy(). With sources on display it goes up one level, or closes the window from level
    // 0.
    if (showsRecipe()) return affordable(gold(cost_)) ? merge() : openAlchemy();
    if (level() > 0) return backTo(level() - 1);
    // Not inside the button's event: the tutorial listens to it too, and a disposed button tells nobody.
    after(scope(), 0, [this] { close(); });
}

void RuneTogetherWin::merge() {
    // The reply is stowed in a step that isn't tied to the window, ahead of those that are.
    ask(PetAction::mergeRune(runeOf(path_.back())->id), "装备合成")
        .apply([](PetOrItemDto& reply) {
            stow(&reply);
            post(PackListEvent::RUNE_MERGE_COMPLETE);
        })
        .then(scope(),
              [this](PetOrItemDto& reply) {
                  SoundManager::addEffectMusic(SoundStaticFinal::COMPOSE);
                  // Until the effect is over, no tap may change path_ or materials_, which the
                  // effect and merged() still read. merged() unlocks the two panels; the button
                  // waits for the next fill().
                  view->togetherBtn->isEnabled(false);
                  view->togetherShow->touchable(false);
                  view->path->touchable(false);
                  playMerge([this, result = Ref(&reply)] { merged(*result); });
              })
        .apply(scope(), [this] {
            // What is merged stays on display until its effect is over. After the time-out there is none.
            if (view->togetherShow->touchable()) fill();
        });
}

void RuneTogetherWin::playMerge(std::function<void()> done) {
    // Without a panel nothing below would call done, and the window would stay locked.
    if (materials_.empty()) return done();
    const Point target = middleOf(view->togetherShow->seletegertIcon->bounds(view));
    for (const auto& panel : materials_) {
        const Point at = middleOf(panel->icon()->bounds(view));
        const auto copy = showIcon(nullptr, panel->getData(), {.scale = 0.8, .number = false, .name = false});
        copy->alignPivot();
        copy->place(at.x, at.y);
        flying_->add(copy);
        // Each panel plays its own effect, but only the last one's end starts the flight, which
        // takes all the copies at once.
        playOnce("eff.RuneTogetherEffB", view, at, [=, this, last = panel == materials_.back()] {
            if (last) gatherIn(target, done);
        });
    }
}

void RuneTogetherWin::gatherIn(Point target, std::function<void()> done) {
    Motion flight{.alpha = 0.5, .scale = 0.6, .to = target};
    flight.onComplete = [=, this] {
        // Every copy carries this step. The first to arrive empties flying_, so any later one
        // stops here and done is called once.
        if (flying_->count() == 0) return;
        flying_->removeAll(true);
        playOnce("eff.RuneTogetherEffA", view, target, done);
    };
    for (const auto& copy : flying_->children()) TweenManager::moveTo(copy->scope(), copy, flight);
}

void RuneTogetherWin::merged(const PetOrItemDto& reply) {
    view->togetherShow->touchable(true);
    view->path->touchable(true);
    const auto made = reply.addPackUnit.empty() ? nullptr : runeOf(reply.addPackUnit.front());
    // Only at level 0 can the result be meant for the wearer's slot; further down it is a
    // material. The wearer exists here, since the button is disabled for a recipe without one.
    const auto needed = level() == 0 ? slotFor(*wearer_, made) : nullptr;
    // From level 0 this passes -1, which backTo() turns into 0, so the first rune is shown afresh.
    if (!needed) return backTo(level() - 1);
    // Closing may give up the last other reference to this window, while wearer_ and slot_ are
    // still read after it.
    const Ref<RuneTogetherWin> keep = this;
    close();
    openRuneDetail(needed, wearer_, slot_);
}

} // namespace zizod

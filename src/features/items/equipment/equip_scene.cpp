/*
 * Ties the choice of hero, slot and tab to the panel that works on the chosen piece. Choices are
 * kept as ids and not as records: a changed choice runs through `selectionChanged`, and every
 * refresh looks hero and piece up in the roster again. The panels write replies to roster and
 * backpack, and the backpack's event brings the scene to refresh. Events that the panels post on
 * themselves only start effects and sounds here.
 */
#include "features/items/equipment/equip_scene.h"

#include "controls/parts.h"
#include "controls/tap.h"
#include "features/common/door.h"
#include "features/common/page.h"
#include "features/items/equipment/tran_exp_panel.h"
#include "features/items/equipment/up_equip_quality_control.h"
#include "game/data/pack_list_event.h"
#include "game/data/pet_team_data.h"
#include "game/data/pet_util.h"
#include "rules/gate_level.h"
#include "shell/gettext.h"
#include "shell/on.h"
#include "shell/records/player_info.h"
#include "shell/records/rows.h"
#include "shell/sound_manager.h"
#include "ui/builder/common_uis.h"
#include "ui/effects/effect.h"

namespace zizod {
namespace {

constexpr Gate starsGate{GateLevel::equipmentStars, "召唤师等级{0}级开启觉醒功能"};
constexpr int SLOTS = 6, BAR_GAP = 3;

} // namespace

EquipScene::EquipScene(int heroId, int part, Tab tab)
    : Window({.back = Back::node}), heroId_(heroId), part_(part), tab_(tab) {}

void EquipScene::build() {
    bar_ = page(this, {Counter::power, Counter::diamonds, Counter::gold}, {.gap = BAR_GAP, .holder = view->Common});
    buildSlots();
    buildPanels();
    bob(view->icon);
    view->iconEff->add(CommonUIs::createUI(UI10086::eff_IconEff));
    // The listener is added after this first choice, as `changeTab` needs the hero list and
    // selection that are set up further down.
    view->menu->toggleGroup->select(int(tab_), true);
    view->menu->toggleGroup->addEventListener(scope(), "change", [this] { changeTab(); });

    heroes_ = {view->autoDowm->myPetList,
               {.kind = Flow::row, .gapX = -12, .left = 5},
               &PetDto::staticId,
               [this](auto& tile, auto& hero) {
                   // Looks the hero up by id, so a tile shows the roster's present record even if
                   // the list still holds an older one.
                   tile->update(PetTeamData::getPetByStaticId(hero->staticId));
                   tile->isSelected(hero->staticId == heroId_);
               }};
    heroes_.show(PetUtil::getPetListAndSort());
    heroes_.onPick([this] { selectHero(heroes_.selected()->staticId); });
    // Since `heroId_` already is this hero's id, the call only scrolls to him. The first drawing
    // is left to `selectionChanged` below, which needs the slots and panels built above.
    if (const auto hero = PetTeamData::getPetByStaticId(heroId_))
        selectedHeroByPackID(hero->packId);
    else if (!heroes_.records().empty())
        heroId_ = heroes_.records().front()->staticId;
    selectionChanged();

    // A plain refresh doesn't call `allowAsking`, so a preview that failed isn't asked for again
    // at each change of the backpack.
    on(scope(), PackListEvent::BACK_UPDATED, [this] { refresh(); });
    // The gold that a step has cost is pushed after its reply.
    on(scope(), PlayerInfo::WEALTH_NOTIFY, [this] { refresh(); });
    SoundManager::PlayBackGroundMusic(SoundStaticFinal::DOWNTOWNBG_MUSIC);
}

void EquipScene::buildSlots() {
    for (int i = 0; i < SLOTS; ++i) {
        const auto slot = slots_.emplace_back(make<TrainEquipIcon>());
        slot->visible(false);
        view->autoDowm->child<Container>("rune" + std::to_string(i))->add(slot);
        // Captures the index and reads the piece at the tap, because `showSlots` gives the slots
        // new data at every refresh.
        tap(slot, [this, i] {
            if (const auto piece = slots_[i]->getData(); TrainEquipIcon::admits(*piece)) selectEquip(piece->part);
        });
    }
    // One effect serves all slots. It takes no touches, so that it doesn't catch the taps meant
    // for the slot under it.
    selectEff_ = CommonUIs::createUI(UI10086::eff_SelectEff);
    if (selectEff_) selectEff_->touchable(false);
}

void EquipScene::buildPanels() {
    view->tranPanel->add(levelPanel_ = make<TranExpPanel>());
    view->tranPanel->add(qualityPanel_ = make<UpEquipQualityControl>());
    view->upStarPanel->add(starPanel_ = make<EquipUpStarPanel>());
    for (const auto risen : {EquipEvent::UPDATE_GENERAL, EquipEvent::EXPERIENCE_FED})
        levelPanel_->addEventListener(scope(), risen, [this] {
            playOnce(UI10086::eff_intensifyEff, view->levelEff, {});
            SoundManager::addEffectMusic(SoundStaticFinal::RUNE_LVUP);
        });
    starPanel_->addEventListener(scope(), EquipEvent::STAR_RAISED,
                                 [this] { playOnce(UI10086::eff_UpStartEff, view->starEff, {}); });
}

void EquipScene::selectedHeroByPackID(const std::string& packId) {
    const auto& heroes = heroes_.records();
    const auto found = std::ranges::find(heroes, packId, &PetDto::packId);
    if (found == heroes.end()) return;
    // The place in the records is also the row number. The list scrolls even if the hero is
    // already selected.
    view->autoDowm->myPetList->scrollToRow(found - heroes.begin());
    selectHero((*found)->staticId);
}

void EquipScene::selectHero(int heroId) {
    // The id is stored first and the old one compared: tapping the selected hero again keeps the
    // chosen slot, while another hero starts at his weapon.
    if (std::exchange(heroId_, heroId) == heroId) return;
    part_ = EquipDto::EquipPart_Weapons;
    selectionChanged();
}

void EquipScene::selectEquip(int part) {
    if (std::exchange(part_, part) != part) selectionChanged();
}

void EquipScene::changeTab() {
    const auto tabs = view->menu->toggleGroup;
    // Below the gate's level the toggle goes back to strengthening, and the refused tab never
    // reaches `tab_`.
    if (Tab(tabs->selectedIndex()) == Tab::stars && !starsGate.admits()) return tabs->select(int(Tab::strengthen));
    tab_ = Tab(tabs->selectedIndex());
    selectionChanged();
}

void EquipScene::selectionChanged() {
    // The way back is renewed at each choice, so it reopens the latest one. The values are copied,
    // since this scene may be gone by then.
    comeBack([heroId = heroId_, part = part_, tab = tab_](Done done) {
        openWindow<EquipScene>(heroId, part, tab)->whenShown(std::move(done));
    });
    // Must come before the refresh, which may fill the star panel and ask for the preview.
    starPanel_->allowAsking();
    refresh();
}

void EquipScene::refresh() {
    heroes_.refresh();
    const auto hero = PetTeamData::getPetByStaticId(heroId_);
    // Without a hero there is no piece either, and the calls below then hide the info and all
    // panels.
    const auto piece = hero ? PetUtil::getEquipFromPet(*hero, part_) : nullptr;
    const bool stands = piece && tab_ == Tab::strengthen;
    showAll({view->infoPanel, view->icon, view->iconEff}, stands);
    view->tips->visible(false);
    if (hero) showSlots(*hero, piece);
    if (piece) showPiece(*hero, piece);
    showPanel(hero, piece);
}

void EquipScene::showSlots(const PetDto& hero, const Ref<EquipDto>& selected) {
    for (size_t i = 0; i < slots_.size(); ++i) {
        // A hero with four pieces gives null to slots 4 and 5.
        const auto piece = i < hero.equips.size() ? hero.equips[i] : nullptr;
        slots_[i]->setData(piece, hero);
        // Compares references, which works because both come from the same hero record.
        if (piece == selected) slots_[i]->icon->add(selectEff_);
    }
}

void EquipScene::showPiece(const PetDto& hero, const Ref<EquipDto>& piece) {
    const auto& info = view->infoPanel;
    info->equipNameTxt->text(piece->name);
    info->lv->text(gettext("LV.") + std::to_string(piece->grade));
    showStars(info->star, *piece);
    ParamItem::addParamsToUI(*piece, info->paramList);
    showPicture(view->icon, *piece);

    const EquipFXVO hint(hero, piece);
    view->tips->visible(hint.isStarTips);
    // With a limit of 30, a hero of grade 29 selects state 0 and one of grade 30 state 1.
    view->tips->select(hero.grade >= piece->factorGradeLimit);

    if (!EquipDataModel::isSpecial(*piece)) return;
    const int counter = int(piece->part == EquipDto::EquipPart_Jewelry ? Counter::badges : Counter::medals);
    // The bar is updated only when its middle counter changes, not at every refresh. A piece that
    // isn't special has returned above and leaves the last counter standing.
    if (std::exchange(middleCounter_, counter) != counter)
        bar_->update(int(Counter::power), counter, int(Counter::gold), BAR_GAP, true, [this] { back(); });
}

// The level panel follows a piece up to its cap also when it gives way there: that ends a hold that still feeds it.
void EquipScene::showPanel(const Ref<PetDto>& hero, const Ref<EquipDto>& piece) {
    const bool open = piece && EquipDataModel::isOpen(*piece);
    // The first match decides: a piece that isn't open gets no panel, the stars tab gets the star
    // panel, a piece at grade 20 of 20 the quality panel, and one at 19 of 20 the level panel.
    const Ref<ITranControl> fitting = !open                               ? nullptr
                                      : tab_ == Tab::stars                ? Ref<ITranControl>(starPanel_)
                                      : piece->grade >= piece->gradeLimit ? qualityPanel_
                                                                          : levelPanel_;
    for (const auto& panel : {levelPanel_, qualityPanel_, Ref<ITranControl>(starPanel_)}) {
        panel->visible(panel == fitting);
        if (open && (panel == fitting || panel == levelPanel_)) panel->update(hero, piece);
    }
}

} // namespace zizod

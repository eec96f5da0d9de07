/*
 * Lets the player put a team together from a roster and sends it on its way. A pick in either list
 * goes through toggle, which changes team_, and showTeam then redraws the slots, the roster's
 * marks and the totals. Both the action button and the sweep go through confirm, which saves the
 * team first where the kind asks for it. What differs between the types comes from kind_, apart
 * from a few checks on the type itself. The last methods give the tutorial the icons and the
 * button that it points at.
 */
#include "features/heroes/formation/formation_win.h"

#include "connector/actions/pet_action.h"
#include "connector/ask.h"
#include "controls/display_group.h"
#include "controls/tap.h"
#include "controls/zizod_button.h"
#include "features/campaign/data/expedition_manager.h"
#include "features/heroes/formation/special_sweep.h"
#include "features/tutorial/data/newbies.h"
#include "features/tutorial/open_tutorial.h"
#include "game/data/pet_team_data.h"
#include "game/data/pet_util.h"
#include "shell/layers.h"
#include "shell/on.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "shell/sound_manager.h"
#include "ui/icon.h"
#include "ui/icons/hero_icon_controls.h"
#include "ui/notice.h"

namespace zizod {
namespace {

// At least one slot is open, and never more than the window has marks for.
int openSlots() { return std::clamp(PlayerInfo::playerDto()->maxPetCount, 1, LineUp::TEAM_LIMIT_NUM); }

/// The player's level from which his teams have so many slots.
int levelForSlots(int slots) {
    // Takes the first row that has enough slots, which is the lowest level as long as the rows run
    // in order of level. If no row has so many, the result is 0.
    const auto& levels = GameInfo::instance().staticPlayerGradeDic;
    const auto found = std::ranges::find_if(levels, [=](const auto& row) { return row.second->maxPetCount >= slots; });
    return found == levels.end() ? 0 : found->first;
}

Ref<DisplayGroup> slotMark(UI10062& view, int slot) {
    return view.child<DisplayGroup>("mc_state" + std::to_string(slot));
}

} // namespace

// The kind is looked up by request_, as the parameter has been moved from by then. This needs
// request_ to be declared before kind_.
FormationWin::FormationWin(FormationRequest request)
    : Window({.closeOutside = true}), request_(std::move(request)), kind_(FormationKind::of(request_.type)) {}

void FormationWin::build() {
    const int advice = request_.suggestCapability;
    view->lbl_needPower->text(advice > 0 ? gettext("Tips:推荐战力为") + std::to_string(advice) : "");
    buildLists();
    buildButtons();
    // Runs reload at once, which first fills the lists, and again at either event. Each run starts
    // from the kind's opening team, so changes that aren't saved are lost.
    nowAndOn(scope(), {PetTeamData::TEAM_FAST_JOIN, PetTeamData::TEAM_LEAVE}, [this] { reload(); });
}

void FormationWin::buildLists() {
    const double gap = design(30), margin = design(20);
    roster_ = {
        view->petsList,
        {.kind = Flow::tiles, .lines = 5, .gapX = gap, .gapY = gap, .left = margin, .top = margin, .bottom = margin},
        &PetDto::staticId,
        [this](auto& tile, auto& hero) { fillTile(*tile, hero, true); }};
    slots_ = {view->selectPetsList,
              {.kind = Flow::row, .gapX = gap},
              &PetDto::staticId,
              [this](auto& tile, auto& hero) { fillTile(*tile, hero, false); }};
    view->selectPetsList->draggable(false);
    // Both lists share toggle: a pick among the slots takes the hero out, while one in the roster
    // adds him or takes him out.
    roster_.onPick([this] { toggle(roster_.selected()); });
    slots_.onPick([this] { toggle(slots_.selected()); });
}

void FormationWin::buildButtons() {
    if (kind_.button == FormationKind::keep) view->btn_fight->label(gettext("保存"));
    // The departure is put together only when confirm goes on, so it refers to the team as it
    // stands after the saving.
    tap(view->btn_fight, [this] { confirm([this] { kind_.start({*this, request_, team_}); }); });

    if (request_.type == FormationType::special && canSweepSpecial(request_.instanceId, request_.difficulty))
        pairWith(*view->btn_sweep, false);
    tap(view->btn_sweep,
        [this] { confirm([this] { sweepSpecial(scope(), request_.instanceId, request_.difficulty); }); });

    // Only one button can join the action button: the sweep belongs to the special type, whose
    // heroes are the player's own, and this one to the kinds with lent heroes.
    if (kind_.heroes == FormationKind::lent) pairWith(*view->btn_const, true);
    showPrice();
    const auto& chooser = view->mc_btns;
    tap(view->btn_const, [this] { view->mc_btns->visible(!view->mc_btns->visible()); });
    const std::pair<Ref<ZizodButton>, int> styles[] = {
        {chooser->btn_qiangGong, StaticRecommendLineup::LineupType_PowerAttack},
        {chooser->btn_kongZhi, StaticRecommendLineup::LineupType_Control},
        {chooser->btn_fanShang, StaticRecommendLineup::LineupType_Bounce},
        {chooser->btn_kongPai, StaticRecommendLineup::LineupType_ControlCard}};
    // The name and the style are copied into the handler, since the loop's variables and the array
    // are gone when the tap comes.
    for (const auto& [button, style] : styles)
        tap(button, [this, name = button->label(), style = style] {
            view->btn_const->label(name);
            takeStyle(style);
        });
}

// The two buttons that may join the action button are drawn in the two halves.
void FormationWin::pairWith(DisplayObject& button, bool onTheLeft) {
    button.visible(true);
    // The action button moves into the half of the button that stays away. If the line-up button
    // joins on the left, it takes the sweep's place on the right.
    view->btn_fight->x(onTheLeft ? view->btn_sweep->x() : view->btn_const->x());
}

void FormationWin::fillTile(Tile& tile, const Ref<PetDto>& hero, bool inRoster) const {
    const bool lent = kind_.heroes == FormationKind::lent, held = isHeldByVanguard(*hero);
    const auto icon = showIcon(tile.icon, hero, {.number = false, .name = false});
    if (const auto control = as<PetIconControl>(icon->control()); control && lent) control->hideScore();
    tile.name("hero" + std::to_string(hero->staticId));
    tile.lbl_level->text(gettext("Lv.{0}", hero->grade));
    // In the roster the mark shows who is in the team. Among the slots everyone is, so there it
    // marks only those held by the vanguard.
    tile.onTeam->visible(held || (inRoster && team_.holds(hero->staticId)));
    tile.onTeam->grayGroup->select(lent);
    tile.onTeam->tipGroup->select(held);
    // A held hero can't be tapped in the roster, but one who is in the team already can still be
    // taken out by his slot.
    tile.touchable(!held || !inRoster);
}

// Who has ridden with the vanguard can't join the expedition's own team.
bool FormationWin::isHeldByVanguard(const PetDto& hero) const {
    const auto run = ExpeditionManager::listDto();
    const auto vanguard = PetTeamData::getTeamById(PetTeamDto::TeamIndex_Rush);
    // A hero is held only in the expedition's window, and only while both the run and the
    // vanguard's team are known; if either is missing, nobody is.
    return request_.teamIndex() == PetTeamDto::TeamIndex_Expedition && run && run->isRushed == 0 && vanguard &&
           PetUtil::inTeam(hero.uniqueId, vanguard->teamMemberDtos);
}

void FormationWin::reload() {
    team_ = kind_.teamAtOpen(request_);
    roster_.show(kind_.roster());
    showTeam();
}

void FormationWin::showTeam() {
    slots_.show(team_.heroes());
    // The roster's records are the same, but their marks depend on team_ and have to be drawn
    // again.
    roster_.refresh();
    showSlots();

    PetTeamData::Additions additions;
    // Only a team battle puts its own figures in; for the other types the additions stay empty
    // even if the request has some.
    if (request_.type == FormationType::teamBattle) additions = request_.additionList;
    const TeamProperty sum = PetTeamData::getTeamProperty(team_.heroes(), additions);
    view->lbl_power->text(sum.capability);
    view->lbl_attack->text(sum.attack);
    view->lbl_hp->text(sum.hp);
    view->lbl_armor->text(sum.armor);
    view->lbl_backHp->text(sum.backHp);
}

void FormationWin::showSlots() {
    for (int slot = 1; slot <= LineUp::TEAM_LIMIT_NUM; ++slot) {
        const auto mark = slotMark(*view, slot);
        // Marks show only behind the last hero. With three heroes and four open slots, marks 1 to
        // 3 are hidden, 4 looks open, and those after it look locked.
        mark->visible(slot > team_.size());
        mark->select(slot <= openSlots());
        if (const auto level = as<UITextField>(mark->find("lv"))) level->text(gettext("{0}级", levelForSlots(slot)));
    }
}

void FormationWin::showPrice() {
    // A kind without a price function gets an empty price, which hides the field, as an amount of
    // 0 does.
    const Price price = kind_.price ? kind_.price(request_) : Price();
    view->price->visible(price.amount > 0);
    view->price->icon->select(price.currency != ZizodItemDto::VirtualItem_Money);
    view->price->txt->text(price.amount);
}

void FormationWin::toggle(const Ref<PetDto>& hero) {
    if (!hero) return;
    clearTutorialPointer();
    const bool leaves = team_.holds(hero->staticId);
    // Leaving has no conditions; only a hero who joins must pass makeRoomFor, which may take
    // another out for him.
    if (!leaves && !makeRoomFor(*hero)) return;
    leaves ? team_.remove(hero->staticId) : team_.add(hero);
    SoundManager::addEffectMusic(leaves ? SoundStaticFinal::RUNE_CANCEL : SoundStaticFinal::RUNE_SELECT);
    edited_ = true;
    showTeam();
}

bool FormationWin::makeRoomFor(const PetDto& hero) {
    const bool full = team_.size() >= openSlots();
    // During the tutorial's forced step a full team doesn't turn the hero away; someone leaves for
    // him further down.
    if (full && !Newbies::sForceAddTeam()) {
        SoundManager::addEffectMusic(SoundStaticFinal::TEAM_MAX);
        red("队伍人数不能超过{0}人！", openSlots());
        return false;
    }
    const int lowest = GameInfo::config().EXPEDITION_RUSH_PET_LV_LIMIT;
    if (request_.type == FormationType::vanguard && hero.grade < lowest) {
        red("上阵英雄必须超过{0}级", lowest);
        return false;
    }
    // Stands after the level check, so that a hero who is refused costs nobody his place. With
    // four open slots the hero at index 3 leaves.
    if (full) team_.remove(team_.heroes()[openSlots() - 1]->staticId);
    return true;
}

void FormationWin::takeStyle(int style) {
    const auto heroes = PetUtil::getHegemonyPetTeamByType2(style);
    // If there is no team for the style, the opening one comes back. edited_ needn't be set,
    // because the kinds that get this chooser never save.
    team_ = heroes ? LineUp(*heroes) : kind_.teamAtOpen(request_);
    view->mc_btns->visible(false);
    showTeam();
}

// Runs `next` at once if nothing has to be saved, otherwise after the reply has been stored.
// `next` is tied to the window's scope, since it uses the window's members. An empty team stops
// here for both buttons. edited_ isn't reset by a save, so a second confirmation sends the team
// again.
void FormationWin::confirm(std::function<void()> next) {
    if (team_.size() == 0) return red("队伍成员数量为0不能战斗，请选择英雄！");
    const bool saves = kind_.saving == FormationKind::always || (kind_.saving == FormationKind::whenEdited && edited_);
    if (!saves) return next();
    ask(PetAction::fastJoinTeam(request_.teamIndex(), team_.uniqueIds()))
        .apply([](PetTeamDto& saved) { PetTeamData::fastJoinTeamReceive(&saved); })
        .then(scope(), std::move(next));
}

bool FormationWin::isFree(const PetDto& hero) const { return !team_.holds(hero.staticId) && !isHeldByVanguard(hero); }

// Points at the first hero in the roster's order who can still join, and gives none if all are in
// the team or held.
Ref<DisplayObject> FormationWin::getNbIcon() {
    for (const auto& hero : roster_.records())
        if (isFree(*hero)) return getNbIconById(hero->staticId);
    return {};
}

Ref<DisplayObject> FormationWin::getNbIconById(int staticId) {
    const auto& heroes = roster_.records();
    const auto hero = std::ranges::find(heroes, staticId, &PetDto::staticId);
    if (hero == heroes.end() || disposed()) return {};
    // The list is scrolled to the hero and validated before his tile is looked up, so that the
    // tile is laid out by then. The position in the records serves as the row number.
    view->petsList->scrollToRow(int(hero - heroes.begin()));
    view->petsList->validate();
    const auto tile = roster_.row(staticId);
    return tile ? tile->icon : nullptr;
}

Ref<DisplayObject> FormationWin::getFightBtn() const { return view ? view->btn_fight : nullptr; }

} // namespace zizod

/*
 * Shows which functions are still locked, from one table of levels and flags, and plays an opening
 * when one becomes due. `showOpenEffect` picks the first due entry and saves that it is done; then
 * `openLockEffect`, `flyIntoPadlock` and `lockFinish` follow one another through callbacks, and
 * `lockFinish` looks for the next. `opening_` is set from the pick until `end`, and keeps a second
 * run from starting. On this layer child 0 is the shade and child 1 the effect; several steps go
 * by these places.
 */
#include "features/city/function_locks.h"

#include "controls/display_group.h"
#include "controls/zizod_button.h"
#include "display/quad.h"
#include "display/stage.h"
#include "display/tween.h"
#include "display/ui_text_field.h"
#include "features/arena/data/title_match_data.h"
#include "features/arena/open_arena.h"
#include "features/campaign/open_campaign.h"
#include "features/common/picture_button.h"
#include "features/growth/open_growth.h"
#include "features/guild/open_guild.h"
#include "features/heroes/open_heroes.h"
#include "features/shop/open_shop.h"
#include "game/data/main_city_data.h"
#include "shell/gettext.h"
#include "shell/on.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "shell/session.h"
#include "ui/animation/animation_utils.h"
#include "ui/animation/combine_animation.h"
#include "ui/animation/frame_tween.h"
#include "ui/builder/common_uis.h"
#include "ui/scenes.h"
#include "ui/window.h"

#include <algorithm>

namespace zizod {
namespace {

constexpr int NO_FLAG = -1, IN_CONTEST = 1;
constexpr double SHADE = 0.75, FLIGHT_SECONDS = 0.4;

struct Celebrations {
    bool allowed = true;
};

void setGrey(Ref<DisplayObject> picture, bool grey) {
    // An animation that is left alone stays off the clock while the city is hidden.
    if (animationOf(picture) && grey == bool(picture->filter())) return;
    showLocked(picture, grey);
    if (IAnimation* animation = animationOf(picture)) grey ? animation->unschedule() : animation->schedule();
}

// A padlock that is there stays, so repeated refreshes don't build another. It stands still until
// `flyIntoPadlock` puts its animation on the clock.
void setPadlock(Container& holder, bool shown, double scale) {
    const auto former = holder.find(FunctionLocks::LOCK_NAME);
    if (!shown) return holder.remove(former, true);
    if (former) return;
    const auto padlock = CommonUIs::createUI("Common.LockEffect");
    if (!animationOf(padlock)) return;
    animationOf(padlock)->unschedule();
    padlock->name(FunctionLocks::LOCK_NAME);
    padlock->touchable(false);
    padlock->place(-6, -3);
    padlock->scale(scale);
    holder.add(padlock);
}

template<class Moved> Ref<Moved> movedBy(const CombineAnimation& effect, std::string_view layer) {
    return as<Moved>(as<FrameTween>(effect.getAnimation(layer))->tweenObject());
}

/// A player whom the login has found in a running contest is led back there, once, unless he has left it since.
void resumeContest() {
    const auto player = PlayerInfo::playerDto();
    if (player->specialState != IN_CONTEST) return;
    PlayerInfo::resumeContest();
    // With no contest record held he is led back too; only a held one whose `enter` is false keeps
    // him in the city.
    if (const auto contest = TitleMatchData::contestDto(); !contest || contest->enter) gotoContest();
}

} // namespace

bool FunctionLocks::sShowOpen() { return Session::get<Celebrations>().allowed; }

void FunctionLocks::sShowOpen(bool allowed) { Session::get<Celebrations>().allowed = allowed; }

bool FunctionLocks::staysInSight() const {
    return onStage() && Scenes::sceneName() == Scenes::CITY && !TitleMatchData::openedPk();
}

FunctionLocks::FunctionLocks(Ref<Town> town, Ref<FunctionPanel> panel) : town_(town), panel_(panel) {
    // The site itself turns grey if it is a button, otherwise its first child. Having a `building`
    // is also what later centres the town on it, makes it swell and gives it a full-size padlock;
    // menu entries have none.
    const auto building = [](int flag, int gate, const char* name, auto label, Ref<Container> site) {
        label->lbl_condition->text(gettext("{0}级开启", gate));
        return Lock{flag, gate, name, label, as<ZizodButton>(site) ? Ref<DisplayObject>(site) : site->at(0), site};
    };
    const auto entry = [](int flag, int gate, const char* name, auto menuEntry, Ref<DisplayObject> picture) {
        menuEntry->lock->lbl_condition->text(gettext("{0}级", gate));
        return Lock{flag, gate, name, menuEntry->lock, picture};
    };
    using Open = OpenFunction;
    const auto& parts = *town->parts;
    // The position in this list picks the effect's picture: "神秘商店" is third, at index 2, and gets
    // picture 2. A new row therefore needs a picture at the same place. The list must not change
    // after this, since `opening_` points into it.
    locks_ = {
        building(Open::rivalLadder, ladderGate.level(), "竞技场", parts.lock_Chanllege, parts.btn4),
        building(Open::expedition, expeditionGate.level(), "远征", parts.lock_expedtion, parts.btn1),
        building(Open::limitedStores, limitedStoresGate.level(), "神秘商店", parts.lock_limit, parts.btn6),
        building(Open::activityInstances, specialStagesGate.level(), "活动副本", parts.lock_special, parts.btn2),
        building(Open::pvpHub, pkGate.level(), "角斗场", parts.lock_Pvp, parts.btn8),
        entry(Open::godSoul, godSoulGate.level(), "神魂", panel->mc_shenhun, panel->mc_shenhun->btn_shenhun),
        entry(Open::enchanting, enchantingGate.level(), "附魔", panel->mc_fumo, panel->mc_fumo->equipBtn),
        building(Open::guild, guildGate.level(), "英灵殿", parts.lock_Sociaty, parts.btn10),
        building(Open::teamBattle, teamBattleGate.level(), "诸神之战", parts.lock_teamBattle, parts.teamBattle),
        entry(Open::fateWeapon, fateWeaponGate.level(), "命器", panel->mc_mingqi, panel->mc_mingqi->mingqiBtn),
        entry(Open::pantheon, pantheonGate.level(), "众神殿", panel->mc_zhongShen, panel->mc_zhongShen->zhongShenBtn),
        // The server has a constant of their own for when the runes unlock, which the level-up window goes by too. It
        // may differ from the gate of their door, `equipmentGate`.
        entry(Open::runes, GameInfo::config().LV_LIMIT_11, "符文", panel->mc_fuwen, panel->mc_fuwen->btn_fuwen),
        entry(Open::heroes, heroesGate.level(), "英雄", panel->mc_hero, panel->mc_hero->heroBtn),
        {Open::rankedPlay, rankedGate.level(), "排位赛"},
        {Open::betRooms, betGate.level(), "精英PK赛"},
        {Open::contest, contestGate.level(), "8人争霸赛"},
        building(NO_FLAG, campaignGate.level(), "", parts.lock_instance, parts.btn5),
        building(NO_FLAG, drawsGate.level(), "", parts.lock_hunt, parts.btn7),
    };
    Stage::get().addEventListener(scope(), "resize", [this] { cover(); });
    on(scope(), MainCityData::STATE_SAVED, [this] { updateBtnLock(); });
}

void FunctionLocks::updateBtnLock() {
    // The one that is being celebrated keeps its padlock until that springs open.
    for (const Lock& lock : locks_)
        if (&lock != opening_) refresh(lock);
}

// Reaching the level isn't enough while the celebration is outstanding: at gate 20, level 19 is
// locked, and so is level 20 until `showEffect` turns false. Entries without a holder have nothing
// to show here.
void FunctionLocks::refresh(const Lock& lock) {
    if (!lock.holder) return;
    const bool locked = PlayerInfo::level() < lock.gate || MainCityData::showEffect(lock.flag);
    setGrey(lock.picture, locked);
    lock.holder->visible(locked);
    setPadlock(*lock.holder, locked, lock.building ? 1 : 0.7);
    if (lock.flag == OpenFunction::rivalLadder && !locked)
        town_->parts->btn5->remove(town_->parts->btn5->find(Town::INSTANCE_HAND_NAME), true);
}

void FunctionLocks::showOpenEffect() {
    if (opening_ || !sShowOpen() || !staysInSight()) return;
    // Starts over from the first test when the topmost window has gone, since another may have
    // opened or the scene may have changed by then.
    if (const auto above = WindowBase::opened(); !above.empty())
        return whenGone(*above.back(), Callback<>(scope(), [this] { showOpenEffect(); }));
    // Takes the first in table order. If two are due, the other gets its turn through
    // `lockFinish`.
    const auto due = std::ranges::find_if(locks_, [](const Lock& lock) {
        return MainCityData::showEffect(lock.flag) && PlayerInfo::level() >= lock.gate;
    });
    if (due == locks_.end()) return resumeContest();

    // Set before the request goes out, so that calls made while the answer is awaited return at
    // once. Should the save fail, `end` clears it.
    opening_ = &*due;
    const auto shade = make<Quad>(0, 0);
    shade->alpha(0);
    add(shade);
    cover();
    // Saved first, so that a celebration that is cut short never comes again.
    MainCityData::requestSaveState(due->flag, Callback<>(scope(), [this] { openLockEffect(); }),
                                   Callback<>(scope(), [this] { end(); }));
}

// Also runs on a resize with nothing playing; then there is no child 0 and it does nothing.
void FunctionLocks::cover() {
    const auto shade = at(0);
    if (!shade) return;
    shade->width(Stage::get().width());
    shade->height(Stage::get().height());
    if (const auto effect = at(1)) effect->place(shade->width() / 2, shade->height() / 2);
}

void FunctionLocks::openLockEffect() {
    const Lock& lock = *opening_;
    if (lock.building) town_->centreOn(lock.building->y() + lock.building->height() / 2);
    // The tutorial's hero guide begins with the folded panel.
    if (!lock.building && lock.flag != OpenFunction::heroes) panel_->showFunctionPanel();

    const auto effect = as<CombineAnimation>(CommonUIs::createUI(UI1004::Main_LockEffect));
    movedBy<DisplayGroup>(*effect, "imageGroup")->select(int(opening_ - locks_.data()));
    movedBy<UI1004_L_Main_LockEffect_mc_openName>(*effect, "mc_openName")->lbl_name->text(gettext(lock.name));
    add(effect);
    // Only now is there a child 1 for `cover` to put in the middle.
    cover();
    tween(scope(), at(0), 0.15).fadeTo(SHADE);
    AnimationUtils::playAnimation(effect, false, [this, own = effect.get()] { flyIntoPadlock(own); });
}

// Heads for the padlock, else for its holder, and for the PvP building's lock if the entry has
// neither. The point (20, 20) inside the goal goes through stage coordinates into this layer's, as
// the goal lies in the town or the panel.
void FunctionLocks::flyIntoPadlock(Ref<DisplayObject> effect) {
    const auto padlock = opening_->holder ? opening_->holder->find(LOCK_NAME) : nullptr;
    Ref<DisplayObject> goal = padlock;
    if (!goal) goal = opening_->holder ? opening_->holder : Ref<Container>(town_->parts->lock_Pvp);
    const Point spot = fromStage(goal->toStage({20, 20}));
    tween(scope(), at(0), FLIGHT_SECONDS / 2).fadeTo(0);
    tween(scope(), effect, FLIGHT_SECONDS, Ease::easeOut).moveTo(spot.x, spot.y).scaleTo(0, 0).onEnd([this, padlock] {
        remove(at(1), true);
        if (!padlock) return lockFinish();
        AnimationUtils::playAnimation(padlock, false, Callback<>(scope(), [this] { lockFinish(); }));
        animationOf(padlock)->schedule();
    });
}

// The entry is refreshed before `UNLOCKED` goes out, so listeners find its look up to date.
// `opening_` is still set then: a call of `showOpenEffect` from a listener does nothing.
void FunctionLocks::lockFinish() {
    const Lock& lock = *opening_;
    refresh(lock);
    dispatchEventWith(UNLOCKED);
    const auto goOn = [this, &lock] {
        // Comes first, because `showOpenEffect` returns while `opening_` is set. `lock` refers to
        // the table, so it can still be read afterwards.
        end();
        if (!staysInSight()) return;
        // The PvP window plays the rest of its own modes' celebration, and covers the city.
        const bool covered = !lock.holder && openPkUnlock(lock.flag);
        if (!covered) showOpenEffect();
    };
    if (!lock.building) return goOn();

    const Rect rest = lock.building->bounds();
    // Grows the building about its middle: with a width of 200 and `by` at 0.1 it gets 20 wider
    // and moves 10 to the left. Size and place are those from before the swelling, so ending at 0
    // leaves it at scale 1 in its old place.
    const auto swell = [building = lock.building, place = Point{lock.building->x(), lock.building->y()},
                        rest](double by) {
        building->scale(1 + by);
        building->place(place.x - rest.width * by / 2, place.y - rest.height * by / 2);
    };
    // Made now but started by `next`, when the swelling is done; `goOn` waits for both, 0.3
    // seconds in all.
    const auto shrink = makeTween(scope(), lock.building, 0.1);
    shrink->number(0.1, 0, swell).onEnd(goOn);
    tween(scope(), lock.building, 0.2).number(0, 0.1, swell).next(shrink);
}

void FunctionLocks::end() {
    opening_ = nullptr;
    removeAll(true);
}

} // namespace zizod

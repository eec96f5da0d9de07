/*
 * Puts the scrolling town before its landscape, makes the buildings tappable and keeps their marks
 * current. A tap passes the building's level gate before its screen opens. The landscape doesn't
 * scroll by itself: each scroll event moves it by a share of its spare height, so it must be
 * followed up whenever sizes change. Marks follow the red dots and the store data, and the store
 * that updateLimitTip() picks also decides what a tap on the stores opens.
 */
#include "features/city/town.h"

#include "controls/tap.h"
#include "display/touch.h"
#include "features/activities/open_activities.h"
#include "features/arena/open_arena.h"
#include "features/campaign/data/instance_data.h"
#include "features/campaign/open_campaign.h"
#include "features/city/city_rules.h"
#include "features/common/picture_button.h"
#include "features/guild/open_guild.h"
#include "features/shop/data/limit_store_data.h"
#include "features/shop/data/lottery_data_manager.h"
#include "features/shop/open_shop.h"
#include "features/tutorial/open_tutorial.h"
#include "game/data/main_city_data.h"
#include "game/data/red_dots.h"
#include "game/gates.h"
#include "shell/layers.h"
#include "shell/on.h"
#include "shell/records/player_info.h"
#include "shell/sound_manager.h"
#include "shell/sound_static_final.h"
#include "ui/builder/common_uis.h"
#include "ui/scenes.h"
#include "ui/throttle.h"

#include <algorithm>

namespace zizod {
namespace {

// One row of the table in raiseBuildings(): what can be tapped, the level it takes, and what it
// leads to.
struct Building {
    Ref<Container> site;
    const char* picture; ///< A template; none where the site is a button.
    Ref<DisplayObject> sign;
    int gate;
    std::function<void()> open;
    // Whether a tap on the sign or the picture makes the click sound. It has no effect on a site
    // without a picture.
    Click click = Click::heard;
};

/// These two fetch their data first, so a second tap comes easily.
std::function<void()> openingOnce(void (*open)()) {
    return [open] {
        // Both buildings share this one key, so a tap on one also holds back a quick tap on the
        // other.
        if (Throttle::passes(Throttle::OPEN_BUILDING)) open();
    };
}

// Wires one building. Sign and picture lead to the same step, which checks the level at the tap,
// so a player who levels up needs no new wiring.
void raise(const Building& building) {
    // Copies are taken, since the table of buildings is gone once raiseBuildings() returns.
    const auto enter = [gate = building.gate, open = building.open] {
        if (levelReached(gate)) open();
    };
    // The constructor has switched touch off for every part, so the tappable ones are switched on
    // again here.
    building.site->touchable(true);
    if (building.sign) {
        building.sign->touchable(true);
        tap(building.sign, [enter, click = building.click] {
            if (click == Click::heard) SoundManager::addEffectMusic(SoundStaticFinal::BTN_CLICK);
            enter();
        });
    }
    if (!building.picture) return tap(building.site, enter);
    const auto picture = as<Container>(CommonUIs::createUI(building.picture));
    building.site->add(picture);
    pictureButton(picture, enter, building.click);
}

} // namespace

Town::Town(UI1004& view) : parts(view.buildingParts), landscape_(view.bgPane) {
    add(landscape_);
    scroller->name("buildingLayer");
    scroller->elastic(false);
    scroller->scrollsX(false);
    scroller->scrollsY(true);
    scroller->content().add(parts);
    // Any scroll counts as having reached the place, whoever caused it.
    scroller->addEventListener(scope(), "scroll", [this] {
        misScrolled_ = true;
        followWithLandscape();
    });
    add(scroller);

    // Trees, locks and marks lie over the buildings and must not catch their taps.
    for (const auto& part : parts->children()) part->touchable(false);
    parts->stoneEffect->add(CommonUIs::createUI(UI1004::StoneEffect));
    // Must come after the loop above, which would otherwise make the buildings deaf to taps.
    raiseBuildings();
    watchMarks();
}

void Town::raiseBuildings() {
    const auto openSpecial = [] { InstanceData::requestSpecialData({Scenes::stay(), [] { openSpecialStages(); }}); };
    // A level of 0 stands where the table sets no gate of its own. The campaign has no sign here,
    // only its picture.
    const Building buildings[] = {
        {parts->btn5, UI1004::InstanceEffect, nullptr, campaignGate.level(), openCampaign},
        {parts->btn1, UI1004::ExpeditionEffect, parts->mc_expedition, expeditionGate.level(), [] { openExpedition(); }},
        {parts->btn2, UI1004::Special__CombineAnimation, parts->mc_special, specialStagesGate.level(), openSpecial},
        {parts->btn3, UI1004::EmalEffect, parts->mc_mail, 0, openMail},
        {parts->btn4, UI1004::ChallengeEffect, parts->mc_ladder, ladderGate.level(), openingOnce(openRivalLadder),
         Click::silent},
        {parts->btn6, nullptr, parts->mc_limit, 0, [this] { openStores(); }},
        {parts->btn7, UI1004::HuntEffect, parts->mc_hunt, 0, [] { openDraws(); }},
        {parts->btn8, UI1004::Pvp__CombineAnimation, parts->mc_pvp, pkGate.level(), [this] { openPvp(); }},
        {parts->btn9, UI1004::RankEffect, parts->mc_rank, 0, openRanks},
        {parts->btn10, UI1004::SociatyEffect, parts->mc_sociaty, guildGate.level(), openingOnce(openGuild),
         Click::silent},
        {parts->teamBattle, nullptr, parts->mc_team, 0, openTeamBattle},
    };
    for (const Building& building : buildings) raise(building);

    // At every release, also after a drag that opens nothing.
    parts->btn5->addEventListener(scope(), "touch", [](TouchEvent& touch) {
        if (touch.phase == Phase::ended) clearTutorialPointer();
    });
    const auto circle = CommonUIs::createUI(UI1004::InstanceCircle);
    if (!circle) return;
    circle->name(INSTANCE_HAND_NAME);
    circle->touchable(false);
    // Half across and three fifths down: on a site of 200 by 300 that is 100, 180. The place is
    // relative to the site, as the circle becomes its child.
    circle->place(parts->btn5->width() / 2, parts->btn5->height() * 0.6);
    parts->btn5->add(circle);
}

// Sets up the marks in three groups, each with its own source: red dots, the limited stores' data,
// and the discount hours.
void Town::watchMarks() {
    RedDots::follow(scope(), [this] {
        const auto lit = RedDots::lit;
        const struct {
            Ref<DisplayObject> dot;
            Gate gate;
            bool due;
        } marks[] = {
            {parts->mc_maiNum, {}, lit(LabelDto::LabelEnum_Mail)},
            {parts->mc_challenge, ladderGate, lit(LabelDto::LabelEnum_Rival) || lit(LabelDto::LabelEnum_RivalScore)},
            {parts->mc_Expedition, expeditionGate, lit(LabelDto::LabelEnum_Expedition)},
            {parts->mc_lottery, drawsGate, LotteryDataManager::showTip()},
        };
        // A dot needs both something due and a gate that the player has reached, so a locked
        // building doesn't beckon.
        for (const auto& [dot, gate, due] : marks) dot->visible(due && gate.reached());
    });

    nowAndOn(scope(), {LimitStoreData::LIMIT_DATA_CHANGE}, [this] { updateLimitTip(); });
    LimitStoreData::reset();

    // Hidden until the data says that the discount begins, and even then only for players who have
    // reached the stores.
    showPlaying(parts->mc_zheKou, false);
    on(scope(), LimitStoreData::SHOW_OR_HIDE_ZHEKOU,
       [this](bool begins) { showPlaying(parts->mc_zheKou, begins && limitedStoresGate.reached()); });
    LimitStoreData::setZheKouTime();
}

// The mark shows exactly when wantedStore_ is set, so what it promises and what openStores() opens
// agree. While the stores are locked, or their unlocking effect is still to be shown, there is no
// wanted store.
void Town::updateLimitTip() {
    const bool locked = !limitedStoresGate.reached() || MainCityData::showEffect(OpenFunction::limitedStores);
    wantedStore_ = locked ? std::nullopt : storeWithWantedItem();
    parts->mc_limitTip->visible(wantedStore_.has_value());
}

// A store with a wanted item goes first. Otherwise the discount store opens in its hour and the
// occult store outside it.
void Town::openStores() {
    const int usual =
        LimitStoreData::isDiscountHour() ? OccultStoreDto::StoreGroup_Discount : OccultStoreDto::StoreGroup_Occult;
    openLimitedStores(wantedStore_.value_or(usual));
}

// The hand has done its work once the building is tapped, so it goes before the screen opens.
void Town::openPvp() {
    parts->btn8->remove(parts->btn8->find(NBPVP_HAND_NAME), true);
    openPk();
}

// Fits the town to the stage. The landscape grows to cover the height but isn't shrunk: a ground
// 800 high on a stage of 1000 is scaled by 1.25, and a ground 1200 wide then measures 1500, so on
// a width of 1000 it starts at -250.
void Town::fit(double width, double height) {
    scroller->width(width);
    scroller->height(height);
    // The landscape's first picture is its ground; rays and isles reach over it.
    const auto ground = landscape_->at(0);
    landscape_->scale(std::max(1.0, height / ground->height()));
    landscape_->x((width - ground->width() * landscape_->scaleX()) / 2);
    // The scroll range must be worked out for the new size before the landscape is placed by it.
    scroller->validate();
    followWithLandscape();
}

// Moves the landscape more slowly than the town, so that both reach their ends together. With 400
// to scroll, a position of 100 and 200 to spare, the share is 0.25 and the landscape goes to -50.
void Town::followWithLandscape() {
    const double way = scroller->end().y;
    // A town that fits the stage has no way to scroll; the share is then 0 instead of a division
    // by zero.
    const double share = way > 0 ? std::clamp(scroller->position().y / way, 0.0, 1.0) : 0;
    const double spare = landscape_->at(0)->height() * landscape_->scaleY() - scroller->height();
    landscape_->y(-std::trunc(share * spare));
}

// On a stage 600 high, 900 leads to position 600, while 200 would give -100 and is held at 0.
void Town::centreOn(double y) { scroller->scrollToPosition(0, std::max(0.0, std::trunc(y - scroller->height() / 2))); }

// A sign that ends at 1000 and a line at 600 give position 400; a sign already above the line
// gives 0.
void Town::showCampaignAbove(double line) {
    const double signEnds = parts->btn5->y() + design(426), place = std::max(0.0, std::trunc(signEnds - line));
    // When the town is there already, no scroll event will come to set the flag, so it is set
    // here.
    misScrolled_ |= place == scroller->position().y;
    scroller->scrollToPosition(0, place);
}

void Town::setInstanceHand(bool on) {
    if (const auto circle = parts->btn5->find(INSTANCE_HAND_NAME)) showPlaying(circle, on);
}

} // namespace zizod

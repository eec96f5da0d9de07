/*
 * Teaches the first draw, the bench, the arena, the PvP building and the expedition, from the city
 * or from the screens it leads to. Each constructor lists the steps, and the longer ones are
 * methods that answer false until they have acted. The draw, arena and expedition guides also
 * start when their window or scene is already open, so a player who went there by himself needs no
 * pointing. A hand left in the town belongs to the town, not to the guide, and introduce() takes
 * it away on arrival.
 */
#include "features/tutorial/guides/city_guides.h"

#include "controls/parts.h"
#include "controls/zizod_button.h"
#include "features/arena/ladder/challenge_win_ii.h"
#include "features/arena/open_arena.h"
#include "features/campaign/expedition/expedition_scene.h"
#include "features/campaign/open_campaign.h"
#include "features/heroes/formation/formation_win.h"
#include "features/shop/draws/lottery_result_win.h"
#include "features/shop/draws/lottery_win.h"
#include "features/shop/open_shop.h"
#include "features/tutorial/data/newbies.h"
#include "features/tutorial/screens_ahead.h"
#include "game/data/back_pack_data_model.h"
#include "game/data/main_city_data.h"
#include "game/data/pet_team_data.h"
#include "game/price.h"
#include "ui/builder/common_uis.h"
#include "ui/scenes.h"

namespace zizod {
namespace {

constexpr int drawStage = 11040;
// The road may be shorter than roadsEnd; showRoad() stops at its real end.
constexpr double roadsEnd = 2500, secondsDown = 5, secondsBeforeWords = 1.5, secondsUp = 3;

/// Of a hero who isn't in the team that is being set.
Ref<DisplayObject> benchIcon() {
    const auto window = shownWindow<FormationWin>();
    // Null keeps a step waiting, because pointAt() answers false for it.
    return window && PetTeamData::AllPetsList().size() >= 2 ? window->getNbIcon() : nullptr;
}

/// Other guides may have their turn while he is elsewhere. A page may hide the city altogether.
bool leftCity() {
    const auto scene = Scenes::currentScene();
    // Having no current scene doesn't count as having left.
    return scene && !as<MainCityScene>(scene);
}

Ref<ExpeditionScene> expeditionShown() {
    const auto scene = as<ExpeditionScene>(Scenes::currentScene());
    return scene && scene->shown() ? scene : nullptr;
}

} // namespace

// The first three steps also pass when the draw window is open, so whoever opens it himself skips
// the way to the tower. After that the guide points at the single draw, waits for the result,
// saves and shows the way out.
NbLottery::NbLottery()
    : NbInstance({
          [this] { return isDue() && (shownWindow<LotteryWin>() || callHome()); },
          [this] { return shownWindow<LotteryWin>() || toCity(); },
          [this] { return shownWindow<LotteryWin>() || toTower(); },
          [this] {
              const auto window = shownWindow<LotteryWin>();
              // The tower has been found, so the town may scroll again. The switch answers true
              // even if toTower() never turned it off.
              return window && scrolling(true) && pointAt(window->getOneBtn());
          },
          [this] {
              // The server knows of a former draw.
              if (Newbies::hasFinishGroup(Newbies::DRAW_GUIDE)) return finish();
              if (!openedWindow<LotteryResultWin>()) return false;
              patience = 0; // He may look at what he has drawn.
              return celebrations(true) && clear() && save();
          },
          [this] { return toClosing(); },
          [] { return !openedWindow<LotteryWin>() && clear(); },
      }) {}

/// Without room or means the window would refuse the draw, and the mask leave the player nothing else.
bool NbLottery::isDue() const {
    const Draw single{DrawPool::heroes, false};
    // One ticket is enough whatever the player owns; without any, he must be able to pay the price
    // of a single draw.
    return passed(drawStage) && drawsGate.reached() && !BackPackDataModel::isFull() &&
           (LotteryDataManager::tickets(single.pool) > 0 || affordable(LotteryDataManager::price(single)));
}

bool NbLottery::toTower() {
    const auto city = cityShown();
    if (!city || !city->isFixedComplete() || city->locks->isShowLock()) return false;
    // Nothing is switched off before the checks above have passed. If pointAt() then fails, the
    // step is asked again, and switches that are already off stay as they are.
    celebrations(false);
    scrolling(false);
    hideOtherMarks();
    const auto tower = city->getHuntBtn();
    // Brings the tower into sight before the mask leaves nothing else to touch.
    city->town->centreOn(tower->y() + tower->height() / 2);
    return pointAt(tower);
}

bool NbLottery::toClosing() {
    if (openedWindow<LotteryResultWin>()) return false;
    const auto window = shownWindow<LotteryWin>();
    // A player who has closed the window himself needs no pointer.
    return !window || pointAt(window->closeBtn());
}

// Should the formation window be closed halfway, the guide goes back to its trigger. The last step
// waits until the pointer no longer leads, so that the ring doesn't compete with the hand.
NbTeam::NbTeam()
    : Guide({
          [this] { return as<InstanceScene>(Scenes::currentScene()) && benchIcon() && explain(); },
          [this] { return openedWindow<FormationWin>() ? silent() && pointAt(benchIcon()) : beginAgain(); },
          [this] { return openedWindow<FormationWin>() ? !NewbiePointer::leads() && ringFight() : beginAgain(); },
      }) {}

bool NbTeam::ringFight() {
    const auto window = shownWindow<FormationWin>();
    const auto button = window ? window->getFightBtn() : nullptr;
    const auto circle = button ? CommonUIs::createUI("common_nbEffect") : nullptr;
    if (!circle) return false;
    // Measured in the window's coordinates, as the circle becomes a child of the window. It stays
    // there when the guide ends.
    const Point middle = middleOf(button->bounds(window));
    circle->name(FormationWin::NB_EFFECT_NAME);
    circle->touchable(false);
    circle->place(middle.x, middle.y);
    window->add(circle);
    return true;
}

bool CityHandGuide::leaveHandAt(MainCityScene& city, const DisplayObject& building) {
    // The town's own hand is off while this one is up; takeHand() turns it on again.
    city.town->setInstanceHand(false);
    const Point middle = middleOf(building.bounds());
    // Only for a new hand. Otherwise a repeated call would pull the town back each time the player
    // scrolls away.
    if (!city.town->parts->find(Town::CITY_HAND_NAME)) city.town->centreOn(middle.y);
    return leaveHand(city.town->parts, Town::CITY_HAND_NAME, middle);
}

void CityHandGuide::takeHand() {
    // Asks for the city itself, not the current scene, since the player may be in the expedition
    // by now.
    const auto city = as<MainCityScene>(Scenes::mainCityScene());
    if (!city || !city->town) return;
    city->town->parts->remove(city->town->parts->find(Town::CITY_HAND_NAME), true);
    city->town->setInstanceHand(true);
}

NbChallenge::NbChallenge()
    : CityHandGuide({
          [this] { return ladderGate.reached() && (openedWindow<ChallengeWinII>() || pointFromCity()); },
          [this] { return introduce(); },
      }) {}

bool NbChallenge::pointFromCity() {
    const auto city = cityShown();
    return city && unlocked(*city, OpenFunction::rivalLadder) && leaveHandAt(*city, *city->getChallengeBtn());
}

bool NbChallenge::introduce() {
    // In the city the step goes on waiting and the hand stays for him to follow; in another scene
    // the guide goes back to its trigger.
    if (!shownWindow<ChallengeWinII>()) return leftCity() && beginAgain();
    takeHand();
    // Clearing has to come first, or it would take away the box that say() opens.
    return clear() && say();
}

// The trigger is the only step, so the guide is done as soon as the hand is in place. The hand is
// a child of the building and is placed in the building's own coordinates.
NbPvp::NbPvp()
    : Guide({[] {
          const auto city = cityShown(pkGate);
          const auto building = city && unlocked(*city, OpenFunction::pvpHub) ? city->getNbPvpBtn() : nullptr;
          return building && leaveHand(building, Town::NBPVP_HAND_NAME, middleOf(building->ownBounds()));
      }}) {}

NbExpedition::NbExpedition()
    : CityHandGuide({
          [this] { return expeditionGate.reached() && (expeditionShown() || pointFromCity()); },
          [this] { return introduce(); },
          [this] { return showRoad(); },
      }) {}

bool NbExpedition::pointFromCity() {
    const auto city = cityShown();
    // Waits while the pointer leads, so that two hands don't call at once.
    return city && unlocked(*city, OpenFunction::expedition) && !NewbiePointer::leads() &&
           leaveHandAt(*city, *city->geExpeditionBtn());
}

bool NbExpedition::introduce() {
    const auto scene = expeditionShown();
    if (!scene) {
        // The city clears away the hand when it comes back into sight.
        pointFromCity();
        // False either way: in the city it waits, elsewhere it begins again.
        return leftCity() && beginAgain();
    }
    takeHand();
    // The scene can't be closed by its button during the lesson. The undo holds the button weakly,
    // as the scene may go before the guide does.
    scene->closeBtn()->isEnabled(false);
    undoAtEnd([button = Weak(scene->closeBtn().get())] {
        if (const auto close = button.lock()) close->isEnabled(true);
    });
    return say();
}

/// Down to the last chest, where a few more words are said, and back.
bool NbExpedition::showRoad() {
    const auto scene = expeditionShown();
    // Leaving the scene ends the last step, and the lesson with it.
    if (!scene) return true;
    const auto scroll = [&road = *scene->container()](double to, double seconds) {
        // With a road that ends at 1800, the way to 2500 stops at 1800.
        road.scrollToPosition(0, std::min(to, road.end().y), seconds);
    };
    // Waits first for the words of introduce(), and later for those said on the way.
    if (!silent()) return false;
    // The first silent frame starts the scroll of 5 seconds, and the words come 1.5 seconds into
    // it. Until they are open told_ is false, so the silence before them isn't taken for their
    // end. The first silent frame after them sends the road back up and ends the step.
    if (!std::exchange(onTheWay_, true)) {
        scroll(roadsEnd, secondsDown);
        after(scope(), secondsBeforeWords, [this] { told_ = explain(); });
    }
    if (told_) scroll(0, secondsUp);
    return told_;
}

} // namespace zizod

/*
 * Leads the player through the campaign in steps: from the city to the map, into a stage's window,
 * on to the formation and into battle. The engine asks the present step again and again until it
 * answers true, so each step looks up its screen anew and answers false while that isn't shown.
 * The constructors at the end string the shared steps together, with a few steps of their own.
 */
#include "features/tutorial/guides/nb_instance.h"

#include "features/campaign/map/instance_info_win.h"
#include "features/heroes/formation/formation_win.h"
#include "features/tutorial/data/newbies.h"
#include "features/tutorial/screens_ahead.h"
#include "game/data/pet_team_data.h"
#include "game/price.h"
#include "ui/scenes.h"
#include "ui/stack_manager.h"

namespace zizod {
namespace {

constexpr int eliteStage = 13140;
constexpr int kingId = FormationWin::YA_SE_KING_ID;

/// Without the stamina the mask would leave him nothing but a button that refuses.
bool canFight(int stage) {
    return ahead(stage) &&
           held(ZizodItemDto::VirtualItem_Strength) >= InstanceData::getInstanceById(stage)->needStrength;
}

} // namespace

bool NbInstance::toMap(int stage) {
    if (passed(stage)) return finish();
    if (!canFight(stage)) return false;
    // On the map already, there is nothing to point at: the step is done, and the next one is
    // asked in a later frame.
    if (mapShown()) return true;
    const auto city = cityShown();
    if (!city) return false;
    hideOtherMarks();
    return pointAt(city->getInstanceBtn());
}

bool NbInstance::sayBefore(int stage) {
    if (passed(stage)) return finish();
    return canFight(stage) && mapFree() && say();
}

bool NbInstance::toStage(int stage) {
    // From the city the hand leads here, unless he has come back to it.
    if (cityShown() && !NewbiePointer::leads()) return beginAgain();
    const auto map = mapShown();
    // The step before may have spoken, so the hand waits for silent().
    return silent() && map && pointAt(map->getBtnById(stage));
}

bool NbInstance::toFormation() {
    const auto window = shownWindow<InstanceInfoWin>();
    return window && pointAt(window->getFightBtn());
}

bool NbInstance::toBattle() {
    const auto window = shownWindow<FormationWin>();
    return window && pointAt(window->getFightBtn());
}

bool NbInstance::callHome() {
    if (cityShown()) return true;
    if (!mapFree()) return false;
    // Or leaving the map would lead to the screen before it.
    StackManager::empty();
    return say();
}

bool NbInstance::toCity() {
    if (cityShown()) return true;
    const auto map = mapShown();
    return silent() && map && pointAt(map->getCloseBtn());
}

bool NbInstance::takeKing() {
    const auto window = shownWindow<FormationWin>();
    // Two answers in one: false while the window isn't there, true without any pointing when the
    // king is in the team already.
    if (!window || window->hasYaSeKing()) return bool(window);
    if (!pointAt(window->getNbIconById(kingId))) return false;
    // Set only once the hand has found its icon; undoAtEnd takes it back, so that it doesn't
    // outlast the guide.
    Newbies::sForceAddTeam(true);
    undoAtEnd([] { Newbies::sForceAddTeam(false); });
    return true;
}

void NbInstance::hideOtherMarks() {
    const auto show = [](bool on) {
        // Looked up at each call, since the city may be gone by the time the guide ends.
        const auto city = as<MainCityScene>(Scenes::mainCityScene());
        if (!city || !city->town) return;
        const auto& parts = *city->town->parts;
        city->town->setInstanceHand(on);
        for (const auto& hand : {parts.find(Town::CITY_HAND_NAME), parts.btn8->find(Town::NBPVP_HAND_NAME)})
            if (hand) hand->visible(on);
    };
    show(false);
    // toMap() can come here in several frames, but the return of the marks is arranged only once.
    if (!marks_.active()) marks_ = undoAtEnd([show] { show(true); });
}

SecondStageGuide::SecondStageGuide()
    : NbInstance({
          [this] { return toMap(secondStage); },
          [this] { return toStage(secondStage); },
          [this] { return toFormation(); },
          [this] { return toBattle(); },
      }) {}

ThirdStageGuide::ThirdStageGuide()
    : NbInstance({
          [this] { return toMap(thirdStage); },
          [this] { return mapFree() && say(); },
          [this] { return toStage(thirdStage); },
          [this] { return toFormation(); },
          [this] { return toBattle(); },
      }) {}

EliteGuide::EliteGuide()
    : NbInstance({
          [this] {
              const auto map = passed(eliteStage) ? mapFree() : nullptr;
              // callHome() comes last because it empties the window stack and speaks, which must
              // wait until the button is seen.
              return map && map->getBossBtn()->visible() && callHome();
          },
          [this] {
              const auto map = mapShown();
              return silent() && map && pointAt(map->getBossBtn());
          },
      }) {}

KingsStageGuide::KingsStageGuide()
    : NbInstance({
          [this] { return (passed(kingsStage) || PetTeamData::haveHeroByStaticId(kingId)) && sayBefore(kingsStage); },
          [this] { return toStage(kingsStage); },
          [this] { return toFormation(); },
          [this] { return takeKing(); },
          [this] {
              const auto window = shownWindow<FormationWin>();
              // Holds the hand back from the fight button until the player has really put the king
              // in.
              return window && window->hasYaSeKing() && toBattle();
          },
      }) {}

} // namespace zizod

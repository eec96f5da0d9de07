/*
 * Leads the player through the hero screens in five lessons: wearing gear, raising a skill,
 * calling the king, finding gear and drinking potions. Each first checks that it is due, takes the
 * shared way through city, menu and hero scene, and then points at one control after another. The
 * steps look up their windows afresh and stay undone while these are absent or covered. Where the
 * player's own act ends a lesson, an event listener sets a flag that a later step waits for.
 */
#include "features/tutorial/guides/nb_hero.h"

#include "features/arena/room/morra_win.h"
#include "features/heroes/book/hero_book_win.h"
#include "features/heroes/book/hero_callup_win.h"
#include "features/heroes/open_heroes.h"
#include "features/heroes/scene/rune_confirm_win.h"
#include "features/heroes/scene/skill_up_win.h"
#include "features/items/bag/rune_together_win.h"
#include "features/tutorial/data/newbies.h"
#include "features/tutorial/screens_ahead.h"
#include "game/data/back_pack_data_model.h"
#include "game/data/hero_events.h"
#include "game/data/hero_hints.h"
#include "game/data/main_city_data.h"
#include "game/data/pet_team_data.h"
#include "game/data/pet_util.h"
#include "game/price.h"
#include "shell/on.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "ui/popups.h"
#include "ui/scenes.h"

namespace zizod {
namespace {

constexpr int gearStage = 11020, skillStage = 12020, chestStage = 10050;
// SourcesGuide starts only after the gear group is finished, and PotionGuide only after the
// king's.
constexpr int gearGroup = 80, kingGroup = 100;
constexpr int sourcesVideo = 2;
constexpr double readingSeconds = 1.5;

int king() { return GameInfo::instance().kingId; }

// A king without an entry in the hero book counts as one who can't come.
bool kingCanCome() {
    const auto entry = PetTeamData::getPetbookVo(king());
    return entry && entry->canCall();
}

/// The hero whom the hero scene opens on can learn, and the player can pay for it.
bool isCanUpSkillOfPet() {
    // Finds the hero who would stand first without reordering the shared list. Only his first
    // skill counts, and it must be below his own grade: grade 2 on a hero of grade 3 will do,
    // grade 3 won't. The purse must hold something even if the price is nothing.
    const auto& heroes = PetTeamData::AllPetsList();
    const auto first = std::ranges::min_element(heroes, PetUtil::petSort);
    if (first == heroes.end() || (*first)->skills.empty()) return false;
    const auto& own = (*first)->skills.front();
    return own && own->skill && own->skill->grade < (*first)->grade && held(GameInfo::MONEY_ID) > 0 &&
           affordable(gold(own->needMoney));
}

} // namespace

// Outside the city this is false, since there is no city to celebrate yet; callers that need the
// city check for it themselves.
bool NbHero::heroesLocked() {
    const auto city = cityShown();
    return city && !unlocked(*city, OpenFunction::heroes);
}

bool NbHero::callHome() {
    // His opponent wouldn't wait for the lesson's end.
    if (heroesLocked() || openedWindow<PvpArenaWaitWin>() || openedWindow<MorraWin>()) return false;
    // Comes after the refusals above, so that a lesson which can't start now closes no window.
    if (cityShown()) Popups::instance().clear();
    return NbInstance::callHome();
}

// Celebrations and other marks are put away before the first pointer appears. If the menu is open
// already, there is nothing to point at and the step is done.
bool NbHero::openMenu() {
    if (shownWindow<HeroInfoScene>()) return true;
    const auto city = cityShown();
    if (!city || heroesLocked()) return false;
    celebrations(false);
    hideOtherMarks();
    return city->functionPanel->isFunPanelOpen() || pointAt(city->functionPanel->btn_show);
}

// While the menu is closed this waits and does not open it; that belongs to openMenu().
bool NbHero::openHeroes() {
    if (shownWindow<HeroInfoScene>()) return true;
    const auto city = cityShown();
    return city && city->functionPanel->isFunPanelOpen() && pointAt(city->functionPanel->mc_hero->heroBtn);
}

// The list must exist, selection must be allowed, the skill panel must stand still and the scene
// must be the uppermost window. Otherwise the result is empty, which the steps take as a reason to
// wait.
Ref<HeroInfoScene> NbHero::heroesAtRest() {
    const auto scene = shownWindow<HeroInfoScene>();
    const bool atRest = scene && scene->heroListCreated() && scene->canPetSelect() && !scene->skillPanelMoving();
    return atRest && WindowBase::opened().back() == scene ? scene : nullptr;
}

bool NbHero::ringWayOut() {
    const auto scene = heroesAtRest();
    return scene && ring(scene->getBackBtn());
}

// The conditions stand before callHome() because it acts: it may close windows, and should do so
// only when there is gear to offer.
GearGuide::GearGuide()
    : NbHero({
          [this] { return heroesGate.reached() && passed(gearStage) && firstOffer() && callHome(); },
          [this] { return toCity(); },
          [this] { return openMenu(); },
          [this] { return openHeroes(); },
          [this] { return selectWearer(); },
          [this] { return pointAtSlot(); },
          [this] { return pointAtWearing(); },
          [this] { return worn_ && clear(); },
      }) {}

// Takes the first hero in the list's order and his lowest slot with gear that he can wear: gear
// for grade 5 suits a hero of grade 5 or more, not of 4.
std::optional<GearGuide::Offer> GearGuide::firstOffer() {
    for (const RunesPutOnVO& row : HeroHints::runesPutOnList())
        for (int slot = 0; slot < RunesPutOnVO::RUNES_GROOVE; ++slot) {
            const auto held = runeOf(row.runesList[slot]);
            if (held && held->heroGrade <= row.pet->grade) return Offer{row.pet, slot};
        }
    return {};
}

// The offer is looked up again, because it may have gone since the first step; then the lesson is
// finished. The one found here is kept for pointAtSlot(), so that hero and slot belong together.
bool GearGuide::selectWearer() {
    const auto scene = heroesAtRest();
    const auto offer = firstOffer();
    if (!scene) return false;
    if (!offer) return finish();
    offer_ = *offer;
    scene->selectedHeroByPackID(offer_.hero->packId);
    return true;
}

bool GearGuide::pointAtSlot() {
    const auto scene = heroesAtRest();
    return scene && pointAt(scene->getRuneIcon(offer_.slot));
}

bool GearGuide::pointAtWearing() {
    // It opens for gear that can't be worn yet.
    if (const auto merging = shownWindow<RuneTogetherWin>()) merging->close();
    const auto window = shownWindow<RuneConfirmWin>();
    if (!window || !pointAt(window->ui()->equipBtn)) return false;
    // Listens only after the button has been pointed at. As the step is then done, it is
    // registered once.
    on(scope(), WearRuneEvent::RUNE_WORN, [this] { worn_ = true; });
    return true;
}

// The fifth step shows nothing. It waits until the hero scene has come to rest, and the last one
// turns the celebrations on again that openMenu() had turned off.
SkillGuide::SkillGuide()
    : NbHero({
          [this] { return heroesGate.reached() && passed(skillStage) && isCanUpSkillOfPet() && callHome(); },
          [this] { return toCity(); },
          [this] { return openMenu(); },
          [this] { return openHeroes(); },
          [] { return bool(heroesAtRest()); },
          [this] {
              const auto scene = heroesAtRest();
              return scene && pointAt(scene->ui()->skillBtn->btn);
          },
          [this] { return ringFirstSkill(); },
          [this] { return celebrations(true); },
      }) {}

// The window alone decides whether the step is done. If it offers no button for newcomers, the
// lesson goes on without a ring.
bool SkillGuide::ringFirstSkill() {
    const auto window = shownWindow<SkillUpWin>();
    if (!window) return false;
    clear();
    if (const auto button = window->newcomerBtn()) ring(button);
    return true;
}

// The chest may have been emptied before the lesson starts. Then the first three steps pass
// without pointing at anything, and it begins with the words about the king.
KingGuide::KingGuide()
    : NbHero({
          [this] { return toChest(); },
          [this] { return openChest(); },
          [] { return InstanceData::isGotBox(); },
          // He may have called the king in the meantime.
          [this] { return PetTeamData::isIHaveKing() ? finish() : (cityShown() || mapFree()) && say(); },
          [this] { return sendHome() && openMenu(); },
          [this] { return openHeroes(); },
          [this] {
              const auto scene = heroesAtRest();
              return scene && pointAt(scene->ui()->petbookBtn->btn);
          },
          [this] { return showCard(); },
          [this] {
              const auto window = shownWindow<HeroCallupWin>();
              return window && pointAt(window->ui()->callUpBtn);
          },
          [this] { return PetTeamData::isIHaveKing() && leadOut(); },
      }) {}

// There are three ways through: the king is here, so the lesson is finished; the chest is empty,
// so he must be ready to be called and the heroes unlocked; or the player is led to the chest on
// the map. If its window stands open already, no pointer is needed.
bool KingGuide::toChest() {
    if (!passed(chestStage) || !PetUtil::canCallKing() || !heroesGate.reached()) return false;
    if (PetTeamData::isIHaveKing()) return finish();
    if (InstanceData::isGotBox()) return kingCanCome() && !heroesLocked();
    const auto map = mapShown();
    return map && (map->getBoxWinBtn() || pointAt(map->getBoxBtn()));
}

bool KingGuide::openChest() {
    if (InstanceData::isGotBox()) return true;
    const auto map = mapShown();
    return map && pointAt(map->getBoxWinBtn());
}

// He is sent to the city at most once. If he goes elsewhere afterwards, the step waits for his
// return and doesn't pull him back. Nothing happens until the words before it have ended.
bool KingGuide::sendHome() {
    if (!silent()) return false;
    if (!cityShown() && !std::exchange(sentHome_, true)) {
        Popups::instance().clear();
        Scenes::showCity();
    }
    return bool(cityShown());
}

bool KingGuide::showCard() {
    const auto book = shownWindow<HeroBookWin>();
    if (!book) return false;
    // Asked again at the book, since the king may no longer be callable by now.
    if (!kingCanCome()) return finish();
    book->newcomer();
    return true;
}

// Stays undone while the card or the book is open. The card comes first, as it opens from the
// book; when it closes, the book becomes the front window and gets its own ring. With neither
// left, the marks are cleared and the lesson is over.
bool KingGuide::leadOut() {
    // Nothing is left to teach, so he may take his time.
    patience = 0;
    const auto card = shownWindow<HeroCallupWin>();
    const auto book = shownWindow<HeroBookWin>();
    const Ref<WindowBase> front = card ? Ref<WindowBase>(card) : book;
    if (!front) return clear();
    // Without the memory of the ringed window, the marks would be cleared and drawn anew each time
    // the step is asked. Being weak, it doesn't keep a closed window alive.
    if (WindowBase::opened().back() != front || ringed_.lock() == front) return false;
    ringed_ = front;
    clear();
    ring(card ? Ref<DisplayObject>(card->ui()->closeBtn) : book->getCloseBtn());
    return false;
}

// If pointAtGap() finds no gap, nothingMissing_ lets the three steps about the list pass, and the
// lesson goes on with its closing words and the video. Otherwise these words wait until the list
// has been closed.
SourcesGuide::SourcesGuide()
    : NbHero({
          // From anywhere else he would be called away from what he is doing.
          [this] { return Newbies::hasFinishGroup(gearGroup) && (heroesAtRest() || cityShown()); },
          [this] { return openMenu(); },
          [this] { return openHeroes(); },
          [this] { return heroesAtRest() && explain(); },
          [this] { return pointAtGap(); },
          [this] { return nothingMissing_ || readSources(); },
          [this] { return nothingMissing_ || (read_ && explain()); },
          [this] {
              const auto window = shownWindow<RuneTogetherWin>();
              return nothingMissing_ || (silent() && window && pointAt(window->togetherBtn()));
          },
          [this] { return !openedWindow<RuneTogetherWin>() && heroesAtRest() && say(); },
          [this] { return silent() && showVideo(sourcesVideo); },
          [] { return watched(); },
          [] { return ringWayOut(); },
      }) {}

// A gap is a slot that has data, wears nothing and can't be filled by merging what the player has.
// The first such slot is taken.
bool SourcesGuide::pointAtGap() {
    const auto scene = heroesAtRest();
    if (!scene) return false;
    for (const RuneIsUseControl& slot : scene->runeGrooves())
        if (slot.data() && slot.equip() == RuneIsUseControl::NONE_EQUIP && !HeroHints::isCompound(slot.data()))
            return pointAt(slot.ui());
    // Both remembers the finding for the later steps and reports this one as done.
    return nothingMissing_ = true;
}

/// The player has a moment to look at the list before it is explained.
bool SourcesGuide::readSources() {
    if (!shownWindow<RuneTogetherWin>()) return false;
    // Input is off until the timer turns it on again, so the two calls have to stay a pair.
    touch(false);
    after(scope(), readingSeconds, [this] {
        touch(true);
        read_ = true;
    });
    return true;
}

// The last step waits until the hero scene is at rest again, and only then rings the way out.
PotionGuide::PotionGuide()
    : NbHero({
          [this] { return isDue(); },
          [this] { return openMenu(); },
          [this] { return openHeroes(); },
          [this] { return selectKing(); },
          [this] { return heroesAtRest() && say(); },
          [this] {
              const auto scene = heroesAtRest();
              return scene && pointAt(scene->ui()->addLvBtn);
          },
          [this] { return pointAtPotion(); },
          [this] { return drunk_ && clear() && ringWayOut(); },
      }) {}

// There must be a king to drink and at least one potion in the bag; without them the later steps
// would have nothing to point at.
bool PotionGuide::isDue() const {
    return Newbies::hasFinishGroup(kingGroup) && (heroesAtRest() || cityShown()) && PetUtil::haveKing() &&
           !BackPackDataModel::getPotionList().empty();
}

bool PotionGuide::selectKing() {
    const auto scene = heroesAtRest();
    if (!scene) return false;
    scene->selectedHeroByStaticID(king());
    return true;
}

// Waits for the drinking panel, then takes the first potion that is in stock and whose icon can be
// pointed at.
bool PotionGuide::pointAtPotion() {
    const auto scene = heroesAtRest();
    if (!scene || !scene->ui()->autoButtomMC->drinkPanel->visible()) return false;
    for (const auto& [item, icon] : scene->GetDrinkIcons()) {
        if (BackPackDataModel::getItemNum(item) == 0 || !pointAt(icon)) continue;
        // A change of the pack list is taken as the sign that he has drunk. It is listened for
        // only once an icon has been pointed at, so earlier changes don't count.
        on(scope(), PackListEvent::CHANGE_PACK_LIST, [this] { drunk_ = true; });
        return true;
    }
    return false;
}

} // namespace zizod

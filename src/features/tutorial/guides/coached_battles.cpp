/*
 * Runs five lessons that accompany particular battles, each a list of steps taken in order, where
 * false means that a step is not done yet. Many steps begin with past(n), so that a player who is
 * quicker than the lesson passes through them instead of being held up. Banned cells, blocked
 * skills and a card's changed type are paired with undoAtEnd(), because the guide can end before
 * the step that would put them right.
 */
#include "features/tutorial/guides/coached_battles.h"

#include "features/battle/handles/battle_controller.h"
#include "features/battle/results/battle_pass_win.h"
#include "features/tutorial/screens_ahead.h"
#include "rules/battle_utils.h"

namespace zizod {
namespace {

constexpr int passingStage = 10030, linesStage = 10040;
constexpr int jokerMaker = 11026;
constexpr int threeOfAKind = BattleResult::ModelType_THREE_OF_A_KIND;
/// The two slots that the joker's move is made from, and the ends of the middle row, to which it goes.
constexpr int jokerSlot = 1, otherSlot = 2, leftEnd = 10, rightEnd = 14, middleRow = 2;
constexpr double ringRests = 0.5, ringOpens = 0.6;

// Cells are numbered row by row, five to a row: 0 to 4 is the top, 20 to 24 the bottom, and 5, 9,
// 10, 14, 15, 19 are the ends of the rows between. The nine inner cells, 6 to 8, 11 to 13 and 16
// to 18, stay open.
const std::vector<int> outerRing{0, 1, 2, 3, 4, 5, 9, 10, 14, 15, 19, 20, 21, 22, 23, 24};

} // namespace

// If the first round is over before openRing() has had its turn, that step passes by, and the
// cleanup registered in closeRing() opens the cells when the guide ends.
NbBattle2::NbBattle2()
    : BattleGuide({
          [this] { return enter(secondStage) && closeRing(); },
          [this] { return past(1) || (quiet() && explain()); },
          [this] { return past(1) || (idle() && silent() && openRing()); },
      }) {}

bool NbBattle2::closeRing() {
    battle()->ui().passBtn->visible(false);
    if (battle()->isReplay()) return true;
    // Only the client knows of this: it keeps the player from laying cards there.
    battle()->data()->banPoint = outerRing;
    battle()->table().refreshBanTablePos();
    // The battle may be gone by the time the guide ends, so it is looked up then and not captured
    // here.
    closed_ = undoAtEnd([this] {
        if (const auto scene = battle()) openCells(*scene, outerRing);
    });
    return true;
}

bool NbBattle2::openRing() {
    TimerLine& line = battle()->timerLine();
    line.addWait(ringRests);
    // The scene is held by reference, so this relies on its timer line not outliving it.
    line.addFunc(ringOpens, [&scene = *battle()] { openCells(scene, outerRing); });
    line.start();
    // The ring is opened by the timer now, so the cleanup from closeRing() has nothing left to do.
    closed_.finish();
    return true;
}

NbBattle3::NbBattle3()
    : BattleGuide({
          [this] {
              if (!enter(thirdStage)) return false;
              battle()->ui().passBtn->visible(false);
              return true;
          },
          [this] { return past(2) || (inRound(2) && quiet() && say()); },
          [this] { return past(2) || (silent() && showVideo(3, battle()->ui().helpBtn)); },
          [this] { return past(2) || (watched() && idle() && showBanner(threeOfAKind)); },
          [this] { return past(2) || (laid(1) && idle() && demand(threeOfAKind, row().content)); },
          [this] { return past(2) || laid(2); },
          [this] { return praise(); },
      }) {}

// The hint is renewed each time the step asks, before the cards are counted, so it goes on until
// the step is done.
bool NbBattle3::laid(size_t cards) {
    helpToMake(threeOfAKind);
    return cardsLaid(cards);
}

// Unlike the steps before it, this one has no past(2): banner and demand are taken away however
// the second round went. It then waits for the battle to be decided, and after a victory for the
// result window to be complete and on top before it speaks.
bool NbBattle3::praise() {
    showBanner(0);
    demandNothing();
    if (!battle()->decided()) return false;
    // Who has lost is taught again.
    if (!battle()->battleResult().isWin) return beginAgain();
    // A new level is celebrated first.
    const auto victory = openedWindow<BattlePassWin>();
    return victory && victory->complete() && uppermostWindow() == victory && say();
}

// The last step does nothing but wait, which keeps the guide alive until the second round is over.
NbBattle4::NbBattle4()
    : BattleGuide({
          [this] { return enter(passingStage); },
          [this] { return past(2) || (inRound(2) && quiet() && say()); },
          [this] { return past(2); },
      }) {}

NbBattle6::NbBattle6()
    : BattleGuide({
          [this] { return enter(linesStage); },
          [this] { return past(1) || (quiet() && showVideo(6, battle()->ui().helpBtn)); },
      }) {}

// hasJoker() is also true for an empty slot 1, so the steps that teach the skill pass by when
// there is no card to turn. The first drop asks for card(jokerSlot) besides, because there a card
// must really be dragged. The fourth step gives the skills back on both ways, after the video and
// after the round.
NbBattle5::NbBattle5()
    : BattleGuide({
          [this] { return enter(kingsStage) && (battle()->isReplay() || past(1) || useSkills(false)); },
          [this] { return past(1) || (quiet() && (hasJoker() || say())); },
          [this] { return past(1) || (idle() && silent() && (hasJoker() || showVideo(4, battle()->ui().helpBtn))); },
          [this] { return (past(1) || watched()) && useSkills(true); },
          [this] { return past(1) || (idle() && (hasJoker() || pointAtHero())); },
          [this] { return past(1) || (idle() && (hasJoker() || pointAtCard())); },
          [this] { return past(1) || cardsLaid(2) || (idle() && card(jokerSlot) && hasJoker() && showFirstDrop()); },
          [this] { return past(1) || (idle() && cardsLaid(1) && showSecondDrop()); },
          [this] { return (past(1) || cardsLaid(2)) && clear(); },
      }) {}

// The switch alone isn't enough: the pets' icons are refreshed from the member's list of valid
// skills after it. Switching off registers the switching on, in case the guide ends before its
// fourth step.
bool NbBattle5::useSkills(bool on) {
    battle()->openActiveSkill(on);
    const Many<std::string> ready = battle()->my().member().skillStatusResult->validActiveSkills;
    battle()->my().refreshPetsValidActiveSkill(ready);
    if (!on)
        undoAtEnd([this] {
            if (battle()) useSkills(true);
        });
    return true;
}

// Gives an empty reference when the hero is absent or his skill can't be used now; pointAtHero()
// then leaves the player's cards where they are.
Ref<BattlePetIconPanel> NbBattle5::readyHero() const {
    for (const auto& icon : battle()->my().heroes().icons())
        if (icon->hero()->id == jokerMaker && icon->validActiveSkill()) return icon;
    return {};
}

void NbBattle5::takeCardsBack() {
    BattleController& controller = battle()->controller();
    controller.dropCurrentZizod();
    controller.returnFirstCard([] {});
}

bool NbBattle5::pointAtHero() {
    const auto hero = readyHero();
    // With a card on the table no hero casts.
    if (hero) takeCardsBack();
    return pointAt(hero);
}

// Done only once the skill is in use and the card is pointed at. If the player has left the skill
// again and no pointer is showing, the hero is pointed at anew, but the result stays false, since
// this step still waits for the card.
bool NbBattle5::pointAtCard() {
    if (battle()->skillHandle().inUse()) return pointAt(card(jokerSlot));
    // He has changed his mind.
    if (!NewbiePointer::leads()) pointAtHero();
    return false;
}

bool NbBattle5::showFirstDrop() {
    takeCardsBack();
    BattleController& controller = battle()->controller();
    // Target first, then source: the other way round than the arguments of showDrag() below.
    controller.newbiePosArr = {battle()->table().getPos(leftEnd), battle()->my().hand().getPos(jokerSlot)};
    undoAtEnd([this] {
        if (const auto scene = battle()) scene->controller().newbiePosArr.clear();
    });
    const auto& row = BattleUtils::POKERS_LINE[middleRow];
    controller.preview().showPairLineMask({row.begin(), row.end()});
    keepOpen(jokerSlot);
    return showDrag(battle()->my().hand().getPos(jokerSlot), battle()->table().getPos(leftEnd));
}

// Needs one card on the table already, since front() is taken from the selected cards; the step
// asks cardsLaid(1) before it calls this.
bool NbBattle5::showSecondDrop() {
    battle()->controller().newbiePosArr.clear();
    // It can't be taken up again.
    const auto joker = battle()->controller().selectZizodArr().front();
    joker->type = CardKind::table;
    // The type is given back only if the same card still lies in slot 1. After the move another
    // card may be there, or none.
    undoAtEnd([this, joker] {
        if (const auto scene = battle(); scene && card(jokerSlot) == joker) joker->type = CardKind::my;
    });
    keepOpen(otherSlot);
    return showDrag(battle()->my().hand().getPos(otherSlot), battle()->table().getPos(rightEnd));
}

// The two lists go together by position: nothing is open above the table, the table's own area in
// its band, and the one hand card in the band below.
void NbBattle5::keepOpen(int slot) {
    const Table& table = battle()->table();
    battle()->masks().showMask({table.bandAbove(), table.band(), table.bandBelow()},
                               {std::nullopt, table.area(), battle()->my().hand().getRectangle(slot, slot)});
}

} // namespace zizod

#pragma once

#include "features/tutorial/guides/battle_guide.h"

namespace zizod {

/// The outer ring of the table opens.
class NbBattle2 : public BattleGuide {
public:
    NbBattle2();

private:
    bool closeRing();
    bool openRing();

    Task closed_;
};

/// Three of a kind, which the second round demands.
class NbBattle3 : public BattleGuide {
public:
    NbBattle3();

private:
    /// So many cards. Until then the hand helps who hesitates.
    bool laid(size_t cards);
    bool praise();
};

/// That passing is no shame.
class NbBattle4 : public BattleGuide {
public:
    NbBattle4();
};

/// One move may score in several lines.
class NbBattle6 : public BattleGuide {
public:
    NbBattle6();
};

/// The active skill of a hero who turns a card into a joker, and the move with that. All of it belongs to the first
/// round; once that is over, the lesson passes by.
class NbBattle5 : public BattleGuide {
public:
    NbBattle5();

private:
    bool useSkills(bool on);
    Ref<ZizodPanel> card(int slot) const { return battle()->my().hand().at(slot); }
    /// There is nothing left to turn into a joker.
    bool hasJoker() const { return !card(1) || card(1)->tempJoker(); }
    Ref<BattlePetIconPanel> readyHero() const;
    /// Who is quicker than the lesson may hold one in his finger, or have laid it.
    void takeCardsBack();
    bool pointAtHero();
    bool pointAtCard();
    bool showFirstDrop();
    bool showSecondDrop();
    void keepOpen(int slot);
};

} // namespace zizod

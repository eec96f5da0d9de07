#pragma once

#include "features/tutorial/guides/nb_instance.h"

namespace zizod {

class MainCityScene;

/// Group 40: the first draw, for which the server keeps a hero.
class NbLottery : public NbInstance {
public:
    NbLottery();

private:
    bool isDue() const;
    bool toTower();
    bool toClosing();
};

/// Group 50: a hero from the bench joins the team.
class NbTeam : public Guide {
public:
    NbTeam();

private:
    bool ringFight();
};

/// A guide that brings a building into sight and leaves a hand on it, for the player to follow when he likes.
class CityHandGuide : public Guide {
protected:
    explicit CityHandGuide(std::vector<Step> steps) : Guide(std::move(steps)) { patience = 0; }

    static bool leaveHandAt(MainCityScene& city, const DisplayObject& building);
    static void takeHand();
};

/// Group 60: the arena.
class NbChallenge : public CityHandGuide {
public:
    NbChallenge();

private:
    bool pointFromCity();
    bool introduce();
};

/// Group 70: a hand on the PvP building, which stays until the player has gone there.
struct NbPvp : Guide {
    NbPvp();
};

/// Group 150: the expedition, whose road is shown from end to end.
class NbExpedition : public CityHandGuide {
public:
    NbExpedition();

private:
    bool pointFromCity();
    bool introduce();
    bool showRoad();

    bool onTheWay_ = false, told_ = false;
};

} // namespace zizod

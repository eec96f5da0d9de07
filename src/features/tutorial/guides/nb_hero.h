#pragma once

#include "features/heroes/scene/hero_info_scene.h"
#include "features/tutorial/guides/nb_instance.h"

namespace zizod {

/// A guide in the hero scene, with the way there from the city.
class NbHero : public NbInstance {
protected:
    using NbInstance::NbInstance;

    /// He is in the city, which has still to celebrate the heroes. No lesson on them begins there before: it would wait
    /// for that in silence and begin again, each time with the same words.
    static bool heroesLocked();
    /// In the city it closes whatever stands over it.
    bool callHome();
    /// The city's menu, and then the heroes in it. Both are done when the player is among his heroes already.
    bool openMenu();
    bool openHeroes();
    /// The hero scene, with everything in its place and nothing over it.
    static Ref<HeroInfoScene> heroesAtRest();
    /// Rings the way out of the hero scene, for the player to take when he likes.
    static bool ringWayOut();
};

/// Group 80: wear a piece of gear.
class GearGuide : public NbHero {
public:
    GearGuide();

private:
    struct Offer {
        Ref<PetDto> hero;
        int slot = 0;
    };

    static std::optional<Offer> firstOffer();
    bool selectWearer();
    bool pointAtSlot();
    bool pointAtWearing();

    Offer offer_;
    bool worn_ = false;
};

/// Group 90: raise a skill.
class SkillGuide : public NbHero {
public:
    SkillGuide();

private:
    bool ringFirstSkill();
};

/// Group 100: the second star chest of the first area, and the king whom its fragments call up.
class KingGuide : public NbHero {
public:
    KingGuide();

private:
    bool toChest();
    bool openChest();
    bool sendHome();
    bool showCard();
    /// Once he has come: out of his card, and then out of the book.
    bool leadOut();

    bool sentHome_ = false;
    Weak<WindowBase> ringed_;
};

/// Group 120: where the gear comes from that a hero lacks.
class SourcesGuide : public NbHero {
public:
    SourcesGuide();

private:
    bool pointAtGap();
    bool readSources();

    bool nothingMissing_ = false, read_ = false;
};

/// Group 130: potions for the king.
class PotionGuide : public NbHero {
public:
    PotionGuide();

private:
    bool isDue() const;
    bool selectKing();
    bool pointAtPotion();

    bool drunk_ = false;
};

} // namespace zizod

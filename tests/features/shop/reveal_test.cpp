/*
 * Plays the panel that presents a drawn hero and checks what it shows at which moment, for a new
 * hero and for one the player owns already. `reveal` opens the panel for the shared `hero`, so a
 * test changes him beforehand, and `closed` counts how often the panel reports its end.
 */
#include "features/player_fixture.h"

#include "features/shop/draws/new_pet_show_panel.h"
#include "features/shop/open_shop.h"
#include "practice/world.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

using testing::HasSubstr;

struct Reveal : PlayerFixture {
    void reveal(bool isNew) {
        revealHero(hero, isNew, {scope, [this] { ++closed; }});
        settle();
    }
    static int starsShown() { return as<Container>(search::first("reveal/starPos"))->count(); }

    Ref<PetDto> hero = as<PetDto>(practice::World::get().unit(11001, 1));
    int closed = 0;
};

TEST_F(Reveal, ANewHeroComesOutOfItsCardWithNameAndAtMostFiveStars) {
    // One star more than the row holds, to show that the row stops at five.
    hero->star->star = 6;
    reveal(true);
    EXPECT_FALSE(search::first("reveal/pos"));
    // Covers 3.6 seconds of the animation, and the second after it lets the last parts appear.
    for (int i = 0; i < 20; ++i) {
        savePicture("reveal_" + std::to_string(10 + i));
        pass(0.18);
    }
    pass(1);
    EXPECT_EQ(wordsIn("reveal/nameTxt"), hero->name);
    EXPECT_TRUE(search::first("reveal/newPet"));
    EXPECT_EQ(starsShown(), 5);
    tapOn("reveal");
    EXPECT_EQ(closed, 1);
    EXPECT_FALSE(openedWindow<NewPetShowPanel>());
}

// The first touch jumps ahead to the hero, who isn't on the stage yet after `reveal` alone. It
// must not count as the closing one, so `closed` stays 0.
TEST_F(Reveal, AnEarlyTouchShowsTheHeroInsteadOfClosing) {
    reveal(true);
    tapOn("reveal");
    EXPECT_TRUE(search::first("reveal/pos"));
    EXPECT_EQ(closed, 0);
    pass(4);
    EXPECT_EQ(starsShown(), hero->star->star);
}

TEST_F(Reveal, AnOwnedHeroTellsItsFragmentsInPlaceOfItsName) {
    reveal(false);
    savePicture("owned");
    pass(3);
    // The 30 comes from the hero's `scrapGet`. The text and the short label must agree on it.
    EXPECT_THAT(wordsIn("reveal/descTxt"), HasSubstr("转换为30个英雄碎片"));
    EXPECT_EQ(wordsIn("reveal/fragmentTxt"), "+30");
    EXPECT_FALSE(search::first("reveal/newPet"));
    EXPECT_FALSE(search::first("reveal/nameTxt"));
    EXPECT_EQ(starsShown(), 0);
    tapOn("reveal");

    // The first panel was touched away above, so this one opens afresh. Without fragments to name,
    // the description stays away, and the hero's name doesn't take its place.
    hero->scrapGet.clear();
    reveal(false);
    pass(1);
    EXPECT_FALSE(search::first("reveal/descTxt")) << "a server that names no fragments";
    EXPECT_FALSE(search::first("reveal/nameTxt"));
}

} // namespace
} // namespace zizod

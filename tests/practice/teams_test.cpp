/*
 * Sends team changes and hero calls to the practice realm and compares the error code of each
 * answer. A refused line-up has to leave the stored teams of the account alone. A granted call has
 * to cost fragments and yield a hero who can join a team at once.
 */
#include "connector/actions/pet_action.h"
#include "practice/realm_fixture.h"

namespace zizod {
namespace {

using practice::Errors;
using Teams = RealmFixture;

TEST_F(Teams, ATeamThatBreaksARuleIsRefusedAndChangesNothing) {
    login("novice");
    const struct {
        int index;
        const char* heroes; // Digits name his heroes.
        int error;
    } cases[] = {
        {4, "1,0,0,0,0", Errors::PET_TEAM_POS_ERROR},
        {0, "1,2", Errors::PET_TEAM_POS_ERROR},
        {0, "1,x,0,0,0", Errors::PET_NOT_EXIST},
        {0, "0,0,0,0,0", Errors::TEAM_MAIN_PET_CANNOT_LEAVE},
        {0, "1,1,0,0,0", Errors::PET_IN_ACTION},
        {0, "1,2,3,0,0", Errors::PET_MAX_COUNT},
        {3, "1,0,0,0,0", Errors::EXPEDITION_RUSH_PET_LV_LIMIT},
    };
    practice::Account& account = visitOf("novice").account();
    // With a limit of two, 1,2,3 is one hero too many, while the other rows stay within it.
    account.player->maxPetCount = 2;
    const std::vector<std::string> before = account.teams;
    for (const auto& [index, heroes, error] : cases) {
        std::string lineUp;
        // Digits 1 to 3 turn into the unique id of the hero at that place, counted from one.
        // Commas, 0 and x pass unchanged, so x arrives as an id that no hero has.
        for (const char sign : std::string(heroes))
            lineUp += sign >= '1' && sign <= '3' ? account.pets.at(sign - '1')->uniqueId : std::string(1, sign);
        EXPECT_EQ(errorOf(PetAction::fastJoinTeam(index, lineUp)), error) << heroes;
    }
    EXPECT_THAT(account.teams, testing::ElementsAreArray(before));
}

TEST_F(Teams, AHeroIsCalledUpOnceAndOnlyForHisFragments) {
    login();
    EXPECT_EQ(errorOf(PetAction::callPet(40008)), Errors::PET_NOT_EXIST);
    EXPECT_EQ(errorOf(PetAction::callPet(11001)), Errors::ZIZOD_ITEM_NOT_ENOUGH);
    EXPECT_EQ(errorOf(PetAction::callPet(11006)), Errors::PET_OVER_LAY);

    const auto hero = as<PetDto>(replyTo(PetAction::callPet(11034))->addPackUnit.at(0));
    EXPECT_EQ(visitOf("veteran").owned(31034), 6);
    EXPECT_EQ(errorOf(PetAction::fastJoinTeam(0, hero->uniqueId + ",0,0,0,0")), 0);
    // He stands alone in team 0, so the player's capability has to equal his own.
    EXPECT_EQ(visitOf("veteran").player().capability, hero->capability);
}

} // namespace
} // namespace zizod

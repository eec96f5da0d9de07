#pragma once

#include "messages/backpack.h"
#include "messages/envelope.h"
#include "messages/pet.h"
#include "messages/round.h"
#include "messages/team_battle.h"
#include "shell/records/petbook_vo.h"

#include <optional>
#include <vector>

namespace zizod {

/// What the heroes of a team add up to.
struct TeamProperty {
    int attack = 0, hp = 0, backHp = 0, armor = 0, capability = 0;
    bool operator==(const TeamProperty&) const = default;
};

/// The player's heroes, their teams, and the hero book with every hero of the game. All are empty before the login.
class PetTeamData {
public:
    using Heroes = std::vector<Ref<PetDto>>;
    /// The values that heroes have in a team battle, in place of their own.
    using Additions = std::optional<std::vector<Ref<TeamBattlePetUnit>>>;

    static constexpr auto TEAM_LEAVE = "team_leave";
    static constexpr auto TEAM_FAST_JOIN = "team_fast_join";

    // The login's replies. The book is built when both it and the heroes have come, in either order.
    static void petTeamReceive(const Ref<AllTeamDto>& teams);
    static void AllPets(const Ref<ListDto>& heroes);
    static void onPetBookCallback(const Ref<ListDto>& book);

    /// The owned heroes in the server's order; no two have the same static id.
    static const Heroes& AllPetsList();
    static Ref<PetDto> getPetByStaticId(int staticId);
    static bool haveHeroByStaticId(int staticId);
    static bool haveHeroByPetDto(const PetDto& hero) { return haveHeroByStaticId(hero.staticId); }
    static bool isIHaveKing();

    static const std::vector<Ref<PetTeamDto>>& teamList();
    static Ref<PetTeamDto> getTeamById(int teamIndex);
    static Ref<PetTeamDto> getDefaultTeam();
    /// A team's heroes without its empty slots; nothing when the server never sent that team.
    static std::optional<Heroes> getMyPetListById(int teamIndex);
    static Heroes defaultHeroes();
    static bool isActionInDefTeamById(int staticId);
    static bool isActionInDefTeam(const PetDto& hero) { return isActionInDefTeamById(hero.staticId); }
    static TeamProperty getTeamProperty(const Heroes& heroes, const Additions& additions = {});
    static int getTeamCapability(const Heroes& heroes, const Additions& additions = {});

    static const std::vector<Ref<PetbookVO>>& petbook();
    static Ref<PetbookVO> getPetbookVo(int staticId);
    static Ref<PetDto> getHeroFromBook(int staticId);
    /// The hero that is called up with this fragment item.
    static Ref<PetbookVO> getPetByFragment(int fragmentId);
    /// Brings the fragment count of a hero that the player doesn't own up to date.
    static void countFragments(PetbookVO& entry);

    /// Puts the heroes among the changed units in the place of their former records, or adds them. Nothing is posted.
    static void updatePets(const std::vector<Ref<PackUnitDto>>& modifyPacks);
    /// Puts a changed rune in the place of its former record, if the hero wears it.
    static void updateRune(int heroId, const Ref<PackRuneDto>& changed);
    /// Adds a hero, unless one of its kind is owned.
    static void addPet(const Ref<PetDto>& hero);
    static void fastJoinTeamReceive(const Ref<PetTeamDto>& team);
    static void leaveTeamReceive(const LeaveTeamDto& reply);
    /// Writes the experience and levels that the heroes have after a campaign battle.
    static void upPetparamsByPve(const PveRewardResult& reward);
};

} // namespace zizod

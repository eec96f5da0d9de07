#pragma once

#include "connector/request.h"
#include "messages/backpack.h"
#include "messages/pet.h"

namespace zizod {

/// Heroes with their gear, skills, fate weapons and teams. Whatever the parameter is called, `upgradeStar`, `evolve`,
/// `wearRune`, `wearRuneAll`, `upgradeRune` and `allChipExchange` name a hero by its `packId`, `callPet` by its
/// `staticId`, the rest by its `uniqueId`.
REQUEST_FAMILY(PetAction, "/pet/") {
    REPEATABLE(ListDto, petBooks); // of PetDto
    REPEATABLE(MyPets, myPets);
    REPEATABLE(GeneralResponse, listPet);
    REPEATABLE(GeneralResponse, petTeam);
    REQUEST(PetTeamDto, fastJoinTeam, (int32_t, teamIndex), (std::string, uniqueIdStr));
    REQUEST(PetOrItemDto, callPet, (int32_t, petId));
    REQUEST(UpdateSkillDto, updateSkill, (std::string, uniqueIdStr), (int32_t, skillId));
    REQUEST(UpgradeStarDto, upgradeStar, (std::string, uniqueIdStr));
    REQUEST(WearRuneDto, wearRune, (std::string, petUniqueId), (int32_t, runeId), (int32_t, index));
    REPEATABLE(PetDto, previewEvolve, (std::string, petUniqueId));
    REQUEST(EvolveDto, evolve, (std::string, petUniqueId));
    REQUEST(PetOrItemDto, mergeRune, (int32_t, runeId));
    REQUEST(UpgradeRuneDto, upgradeRune, (std::string, petUniqueId), (std::string, runeUniqueId), (CountMap, material));
    REPEATABLE(PetDto, petInfo, (std::string, playerId), (std::string, petUniqueId));
    REQUEST(UpdateSkillDto, batchUpdateSkill, (std::string, uniqueIdStr));
    REQUEST(WearRuneDto, wearRuneAll, (std::string, petUniqueId));
    REQUEST(PetOrItemDto, allChipExchange, (std::string, petUniqueId), (int32_t, count));
    REQUEST(PetOrItemDto, fosterFateWeapon, (std::string, petUniqueId), (int32_t, fosterId), (int32_t, count),
            (int32_t, flag));
    REQUEST(PetDto, saveFosterFateWeapon, (std::string, petUniqueId));
    REQUEST(PetDto, upFateWeaponRank, (std::string, petUniqueId));
};

} // namespace zizod

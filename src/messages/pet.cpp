/*
 * Groups the hero, gear and team records into one family, petRecords.
 */
#include "messages/pet.h"

#include "wire/record_family.h"

namespace zizod {

// A record added to the header joins only when named here.
RECORD_FAMILY(petRecords, RuneDto, PackRuneDto, PetQualityDto, PetStarDto, CloseDto, FateWeaponDto, PetDto, PetTeamDto,
              AllTeamDto, MyPets, EvolveDto, UpgradeStarDto, WearRuneDto, UpdateSkillDto, UpgradeRuneDto, LeaveTeamDto,
              PreUpdateSkillDto, SelectDefaultPetDto)

} // namespace zizod

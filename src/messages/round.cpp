/*
 * Gathers the fifteen record types of a battle round, from card placement to rewards, into one
 * family, roundRecords.
 */
#include "messages/round.h"

#include "wire/record_family.h"

namespace zizod {

RECORD_FAMILY(roundRecords, PutZizodResult, SendZizodResult, ZizodResetResult, PetAttackResult, OneLineAttackResult,
              OnePetAttackResult, BattleResult, PveProcessResult, PveRoundResult, PvpRoundResult, ChangeJokerResult,
              AIResultDto, ReliveDto, PetRewardResult, PveRewardResult)

} // namespace zizod

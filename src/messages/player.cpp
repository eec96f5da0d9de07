/*
 * Groups the player's state, notices and settings into playerRecords.
 */
#include "messages/player.h"

#include "messages/pet.h"
#include "wire/record_family.h"

namespace zizod {

// ExpNotify refers to PetDto, which player.h only forward-declares; pet.h supplies its definition.
RECORD_FAMILY(playerRecords, ZizodPlayerDto, RoleDto, CustomTokenDto, LabelDto, PlayerSummaryDto, OpenFunctionStateDto,
              WealthNotify, ExpNotify, StrengthNotify, CapabilityNotify, ServerTimeNotify, LogoutNotify,
              DuplicateLoginNotify, PopupNotify, TipsNotify, SettingDto, ClientSettingDto)

} // namespace zizod

/*
 * Ownership is tested first, so `pet` is read only for a hero not owned.
 */
#include "shell/petbook_vo.h"

#include "shell/player_info.h"

namespace zizod {

bool PetbookVO::isOpend() const { return isHave || PlayerInfo::level() >= pet->limitPlayerGrade; }

} // namespace zizod

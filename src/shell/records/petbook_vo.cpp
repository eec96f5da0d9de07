/*
 * Before the login the level is 0, so ownership decides for positive limits.
 */
#include "shell/records/petbook_vo.h"

#include "shell/records/player_info.h"

namespace zizod {

bool PetbookVO::isOpened() const { return isHave || PlayerInfo::level() >= pet->limitPlayerGrade; }

} // namespace zizod

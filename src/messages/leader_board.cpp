/*
 * Groups the ranking row and the whole board as leaderBoardRecords.
 */
#include "messages/leader_board.h"

#include "wire/record_family.h"

namespace zizod {

RECORD_FAMILY(leaderBoardRecords, LeaderPlayerDto, LeaderBoardDto)

} // namespace zizod

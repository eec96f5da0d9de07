#include "features/arena/contest/contest_doors.h"

#include "features/arena/data/title_match_data.h"

namespace zizod {

void openContestBracket() {
    TitleMatchData::openedPk(false);
    notOpenYet();
}

void openStakes(PkMode) { notOpenYet(); }

} // namespace zizod

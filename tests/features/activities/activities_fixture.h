#pragma once

#include "features/player_fixture.h"

namespace zizod {

/// Opens the activity hub unless it is open, and chooses the tab of this activity.
void showActivity(PlayerFixture& game, int partyId);
/// Fetches the server-opening event and opens it on a tab of the current day.
void showOpeningEvent(PlayerFixture& game, int tagIndex = 1);

} // namespace zizod

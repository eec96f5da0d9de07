/*
 * Brings a signed-in player to a chosen tab of the activity hub or of the server-opening event, by
 * taps as far as possible, and waits until the game is at rest.
 */
#include "features/activities/activities_fixture.h"

#include "connector/actions/create_server_party_action.h"
#include "features/activities/data/activity_datas.h"
#include "features/activities/hub/activity_win.h"
#include "features/activities/open_activities.h"

namespace zizod {

void showActivity(PlayerFixture& game, int partyId) {
    if (!openedWindow<ActivityWinIII>()) openActivities();
    game.comeToRest();
    const auto strip = as<ScrollBox>(search::first("tabs"));
    const auto tab = strip ? strip->content().find("tab" + std::to_string(partyId)) : nullptr;
    if (!tab) throw std::runtime_error("there is no activity " + std::to_string(partyId));
    // A tab may lie outside the visible part of the strip, where a tap at its centre would miss
    // it, so it is scrolled into view first.
    strip->scrollToPosition(tab->x(), 0);
    game.pass(0.2);
    game.tapOn(tab);
    game.comeToRest();
}

void showOpeningEvent(PlayerFixture& game, int tagIndex) {
    // The event is fetched straight from the server and stored before its window opens, so the
    // window finds current data.
    ActivityDatas::keepGroup(*game.server.replyTo(CreateServerPartyAction::createServerPartyDto(1)));
    openOpeningEvent(1);
    game.comeToRest();
    const std::string tab = "type" + std::to_string(tagIndex);
    // There is none once it is over.
    if (search::first(tab.c_str())) game.tapAndWait(tab.c_str());
}

} // namespace zizod

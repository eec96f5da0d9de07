/*
 * Opening the window sends one request for the alchemy's state; its reply isn't handled here.
 */
#include "features/activities/alchemy_min_panel.h"

#include "connector/actions/party_action.h"
#include "connector/ask.h"
#include "shell/gettext.h"

namespace zizod {

void AlchemyMinPanel::build() { ask(PartyAction::alchemyDto(), gettext("获取炼金术信息")); }

} // namespace zizod

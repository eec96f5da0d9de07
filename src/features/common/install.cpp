/*
 * Connects the server's pushes to the code that handles them, and gives the game a hook that opens
 * the strength window. Pushes with a processor go to it whole; the lambdas pick out the few fields
 * that their receivers need.
 */
#include "features/install.h"

#include "features/common/strength_add_win.h"
#include "game/data/red_dots.h"
#include "game/link/connector_client.h"
#include "game/link/player_pushes.h"
#include "shell/server_time.h"

namespace zizod {

void installCommon(Installer& game) {
    game.hooks.openStrengthWindow = StrengthAddWin::open;
    game.onPush<ZizodPlayerDto>(PlayerRecordProcessor::process);
    game.onPush<LabelDto>([](auto label) { RedDots::set(label->labelType, label->hasChange); });
    game.onPush<CapabilityNotify>(CapabilityNotifyProcessor::process);
    game.onPush<ExpNotify>(ExpNotifyProcessor::process);
    game.onPush<StrengthNotify>(StrengthNotifyProcessor::process);
    game.onPush<WealthNotify>(WealthNotifyProcessor::process);
    game.onPush<GeneralBroadcastNotify>(NoticeNotifyProcessor::process);
    game.onPush<ServerTimeNotify>([](auto push) { ServerTimeManager::advanceTo(push->serverTime); });
    // For this push and the next, the arrival alone is the signal; their content is ignored.
    game.onPush<DuplicateLoginNotify>([](auto) { ConnectorClient::duplicateLogin(); });
    game.onPush<LogoutNotify>([](auto) { ConnectorClient::loggedOut(); });
}

} // namespace zizod

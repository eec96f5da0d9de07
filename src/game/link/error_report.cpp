/*
 * Hooks into the loop's error handler and turns what it catches into a report with time, device
 * and player, which goes to the log, the channel kit and the server. The former handler still runs
 * first, for each error, and is put back when the owner's scope ends.
 */
#include "game/link/error_report.h"

#include "base/local_time.h"
#include "connector/actions/player_action.h"
#include "connector/connector_manager.h"
#include "platform/loop.h"
#include "shell/channel_kit.h"
#include "shell/params.h"
#include "shell/records/player_info.h"
#include "shell/zizod_asset_manager.h"
#include "ui/tip_win.h"

namespace zizod {
namespace {

constexpr Ms BURST{100};

void report(const std::string& fault) {
    ChannelKit& kit = ChannelKit::current();
    const auto player = PlayerInfo::playerDto();
    const std::string time = localTime(Loop::get().date(), "%Y-%-m-%-d %-H:%-M:%-S");
    const std::string text = "clientTime:" + time + "\ndeviceInfo:" + kit.deviceInfo() +
                             "\nplayerId:" + (player ? player->id : "0000000000") + "\n" + fault;
    logLine("error: " + text);
    kit.log(text);
    tellServer(text);
    if (!Params::isPC() && Params::isDev()) TipWin::alert("Error: " + fault, {}, {.label = "OK"});
}

} // namespace

void tellServer(const std::string& text) {
    // Tested here, since the default handler answers a request without a joined link with an
    // alert.
    if (!ConnectorManager::isJoined()) return;
    ConnectorManager::request(PlayerAction::errorLog(text), "", {.onError = [] {}, .onTimeout = [] {}, .quiet = true});
}

void reportUncaughtErrors(Scope& owner) {
    Loop& loop = Loop::get();
    const auto former = loop.onError;
    loop.onError = [former, last = std::optional<Ms>()](std::exception_ptr error) mutable {
        if (former) former(error);
        const Ms now = Loop::get().now();
        const auto before = std::exchange(last, now);
        // Measured from the previous error, told or not. With errors at 0, 60, 120 and 220 ms, the
        // first and the last are told: the gaps are 60, 60 and 100.
        if (!before || now - *before >= BURST) report(errorText(error));
    };
    ZizodAssetManager::report = tellServer;
    // Puts back the handler found at the start, so a handler set in the meantime goes as well.
    owner.atEnd([former] {
        Loop::get().onError = former;
        ZizodAssetManager::report = nullptr;
    });
}

} // namespace zizod

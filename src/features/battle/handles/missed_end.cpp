/*
 * Tells the player after a login that his battle ended while the link was down. `hear` stores the
 * server's notice and `tellAfterLogin` waits for the next scene switch; both use one session
 * record, so the notice may come before or after the wait begins.
 */
#include "features/battle/handles/missed_end.h"

#include "features/battle/hud/min_chat_data.h"
#include "features/battle/scene/battle_scene.h"
#include "game/link/connector_client.h"
#include "shell/gettext.h"
#include "shell/on.h"
#include "shell/records/player_info.h"
#include "shell/session.h"
#include "ui/scenes.h"
#include "ui/tip_win.h"

namespace zizod::MissedEnd {
namespace {

/// What the present link has brought.
struct Heard {
    Ref<BattleMemberExitNotify> notice;
    Task untilFirstScene;
};

void tell(const char* text) { TipWin::alert(gettext(text)); }

} // namespace

void hear(const Ref<BattleMemberExitNotify>& notice) {
    Session::get<Heard>().notice = notice;
    // Bound to the link, so that a notice isn't told after a later login.
    ConnectorClient::scope().atEnd([] { Session::get<Heard>().notice = nullptr; });
}

void tellAfterLogin() {
    const auto scene = as<BattleScene>(Scenes::currentScene());
    // Read now, as the former scene may be gone when the callback runs.
    const bool undecided = scene && !scene->decided() && !scene->taught();
    Task& waiting = Session::get<Heard>().untilFirstScene;
    waiting.cancel();
    waiting = on(ConnectorClient::scope(), Scenes::SWITCHING, [undecided] {
        // Empties the record and ends the wait, so that later switches stay silent.
        const Heard heard = std::exchange(Session::get<Heard>(), {});
        heard.untilFirstScene.cancel();
        const auto player = PlayerInfo::playerDto();
        // With battle data the battle still goes on, and there is no end to tell.
        if (!player || player->battleData) return;
        MinChatData::forget();
        if (heard.notice)
            tell(heard.notice->exitPlayerId == player->id ? "断线期间战斗已结束，你失败了"
                                                          : "断线期间战斗已结束，你获胜了");
        else if (undecided)
            tell("断线期间战斗已结束");
    });
}

} // namespace zizod::MissedEnd

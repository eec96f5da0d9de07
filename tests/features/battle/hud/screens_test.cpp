/*
 * Opens the chat, team, help and lesson windows with fixed contents, for pictures and for the
 * random player. The chat alone needs preparation, since its lines reach it as events; the others
 * take what they need when they are opened.
 */
#include "features/random_player.h"

#include "features/battle/hud/help_info_win.h"
#include "features/battle/hud/min_chat_win.h"
#include "features/battle/hud/team_info_win.h"
#include "features/battle/results/outcomes.h"
#include "shell/on.h"

namespace zizod {
namespace {

void openChat(PlayerFixture& game) {
    // Made before the lines are posted, as it is the one that collects them: three turns of
    // speaking with two lines each give six.
    const auto history = make<MinChatData>("7");
    for (const std::string& sayer : {game.me().nickname, std::string("暗影领主"), game.me().nickname})
        for (const char* words : {"放马过来[503]", "这一局我先手，能量已经攒满了，马上你就知道我的四条有多厉害了"})
            post(BattleEvents::ANOTHER_BATTLE_CHAT, outcomes::with<BattleChatNotify>([&](auto& line) {
                     line.sayer = sayer;
                     line.msg = words;
                 }));
    game.step();
    // The closure holds the history until the window's scope ends and then disposes it, so it
    // neither dies early nor lingers into the next screen.
    game.open<MinChatWin>(history)->scope().atEnd([history] { history->dispose(); });
}

const ScreenTable screens = {
    SCREEN(MinChatWin, openChat(game)),
    SCREEN(MinChatWin, openChat(game); game.tapOn("emoticonBtn")).named("emoticons"),
    WINDOW(TeamInfoWin, outcomes::side("星辰法师"), outcomes::side("暗影领主")),
    WINDOW(HelpInfoWin),
    WINDOW(HandPatternsInfoWin),
    WINDOW(TeachingVideoWin, 5),
};

const RandomPlayer randomPlayer = {
    WINDOW(TeamInfoWin, outcomes::side("星辰法师"), outcomes::side("暗影领主")),
    WINDOW(HelpInfoWin),
};

} // namespace
} // namespace zizod

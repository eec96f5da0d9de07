/*
 * Ties each guild window, in each state worth showing, to the steps that bring it onto the screen.
 * One helper makes the player chairman and another raises the grade to 20; both then open the
 * guild and tap through a list of controls. A third builds on the chairman's way, goes on to the
 * bosses and turns to one of them. The first table uses these for single screens, the second gives
 * the random player its starting points.
 */
#include "features/random_player.h"

#include "features/guild/boss/sociaty_booty_win.h"
#include "features/guild/boss/sociaty_boss_win.h"
#include "features/guild/boss/sociaty_rule_win.h"
#include "features/guild/boss/sociaty_team_instance_win.h"
#include "features/guild/feast/sociaty_drink_win.h"
#include "features/guild/guild_steps.h"
#include "features/guild/hall/sociaty_apply_win.h"
#include "features/guild/hall/sociaty_member_info_win.h"
#include "features/guild/hall/sociaty_win.h"
#include "features/guild/open_guild.h"

namespace zizod {
namespace {

void lead(PlayerFixture& game, std::initializer_list<const char*> taps = {}) {
    takePost(game, SociatyDto::PostType_CHAIRMAN);
    openGuild();
    tapThrough(game, taps);
}

void seek(PlayerFixture& game, std::initializer_list<const char*> taps = {}) {
    game.console("set grade 20");
    openGuild();
    tapThrough(game, taps);
}

// The sign of turns chooses the arrow and its size the number of taps: -1 taps btn_left once, 3
// taps btn_right three times, 0 stays where the window opens. A second passes after each tap, and
// the taps in the list come after the last turn.
void leadAtBoss(PlayerFixture& game, int turns, std::initializer_list<const char*> taps = {}) {
    lead(game, {"btn_instance"});
    for (int turn = 0; turn < std::abs(turns); ++turn) {
        game.tapOn(turns < 0 ? "guildBosses/btn_left" : "guildBosses/btn_right");
        game.pass(1);
    }
    tapThrough(game, taps);
}

// Each path starts from a freshly opened guild, so the taps must stand in the order in which the
// windows open. Where a window comes up again in another state, named() tells the entries apart.
const ScreenTable screens = {
    SCREEN(SociatyWin, lead(game)),
    SCREEN(SociatyWin, seek(game)).named("Guildless").playedBy("ann"),
    SCREEN(SociatyWin, seek(game, {"tab_create"})).named("Founding").playedBy("ann"),
    SCREEN(EmblemPickerWin, seek(game, {"tab_create", "btn_changeIcon"})).playedBy("ann"),
    SCREEN(NoticeEditorWin, lead(game, {"btn_changeNotice"})),
    SCREEN(SociatyApplyWin, lead(game, {"btn_applyList"})),
    SCREEN(SociatyMemberInfoWin, lead(game, {"2006/mc_info", "btn_down"})),
    SCREEN(SociatyDrinkWin, lead(game, {"btn_contribute"})),
    SCREEN(FeastBoxWin, lead(game, {"btn_contribute", "boxState1/btn_box"})),
    SCREEN(SociatyTeamInstanceWin, leadAtBoss(game, 0)),
    SCREEN(SociatyTeamInstanceWin, leadAtBoss(game, -1)).named("Killed"),
    SCREEN(SociatyTeamInstanceWin, leadAtBoss(game, 1)).named("Closed"),
    SCREEN(SociatyTeamInstanceWin, leadAtBoss(game, 3)).named("Unknown"),
    SCREEN(SociatyBossWin, leadAtBoss(game, 0, {"btn_enter"})),
    SCREEN(SociatyHurtWin, leadAtBoss(game, 0, {"btn_hurt"})),
    SCREEN(SociatyRuleWin, leadAtBoss(game, 0, {"btn_tips"})),
    SCREEN(SociatyBootyWin, leadAtBoss(game, -1, {"btn_booty"})),
    SCREEN(SpoilCountWin, leadAtBoss(game, -1, {"btn_booty", "spoil1"})),
    SCREEN(RecipientWin, leadAtBoss(game, -1, {"btn_booty", "spoil1", "btn_allot"})),
    SCREEN(AllotRecordWin, leadAtBoss(game, -1, {"btn_booty", "btn_help"})),
    WINDOW(SpoilsFirstWin, 5001, Callback<>()).withoutWayOut(),
};

// The post is taken before the window opens, as in lead().
void enterAs(PlayerFixture& game, int post, void (*open)()) {
    takePost(game, post);
    open();
}

const RandomPlayer randomPlayer = {
    SCREEN(SociatyWin, enterAs(game, SociatyDto::PostType_CHAIRMAN, openGuild)),
    SCREEN(SociatyTeamInstanceWin, enterAs(game, SociatyDto::PostType_CHAIRMAN, openGuildBosses)),
    SCREEN(SociatyWin, seek(game)).playedBy("ann"),
};

} // namespace
} // namespace zizod

/*
 * Compares the referee playing out a set of battles with the client opening as many battle scenes,
 * and wants the referee to take no longer. A practice realm supplies the player, the opponent and
 * the tables, and one challenge feeds both sides. Parameters, layouts, session and records are set
 * up before `ratio` runs, so neither side's time includes them.
 */
#include "bench.h"

#include "features/battle/scene/battle_scene.h"
#include "platform/loop.h"
#include "practice/battle/challenges.h"
#include "practice/battle/outcomes.h"
#include "practice/battle/referee.h"
#include "practice/realm.h"
#include "shell/layers.h"
#include "shell/params.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "shell/session.h"
#include "ui/builder/layout_bundle.h"
#include "ui/builder/shared_layouts.h"

namespace zizod::bench {
namespace {

using namespace practice;

// Both sides use this count, so the ratio also holds for one battle against one scene.
constexpr uint32_t REFEREED_BATTLES = 20;

// Turns a start with a callback into a blocking call. `done` may run at once or in a later step;
// if it never runs, this never returns.
void waitFor(const std::function<void(std::function<void()> done)>& begin) {
    bool done = false;
    begin([&] { done = true; });
    while (!done) Loop::get().step(0.001);
}

/// Five against five, with the strongest opponent. The scene's art is in memory already, and no frame is drawn.
void measureReferee() {
    Realm realm({});
    Visit& player = *realm.signedInAs(Account::VETERAN);
    const auto challenge = lineupChallenge(BattleKind::ladder, player, *realm.people().front());
    challenge->waves[0]->member->aiLevel = BattleMemberDto::AILevel_High;
    const auto begin = [&](uint32_t seed) {
        return Referee(challenge->mine, challenge->waves[0], termsOf(*challenge), seed);
    };
    const auto playOut = [&] {
        // Each round plays seeds 0 to 19 again, so the rounds can be compared with one another.
        for (uint32_t seed = 0; seed < REFEREED_BATTLES; ++seed) begin(seed).playOut();
    };

    Params::setup({.xmlConfig = readXml(R"(<config os="pc_versions"><res base="res"/></config>)")});
    useLayoutBundle(files::read(files::locate("res/ui/ui.bin")).value());
    Scope scope;
    waitFor([&](auto done) { loadSharedLayouts(scope, done); });
    Session::renew();
    Layers::init();
    GameInfo::instance().fillAtStart(realm.world.tables());
    PlayerInfo::playerDto(&player.player());
    // Has to come before the scenes, which are all made from this `head`.
    begin(0).describe(*challenge->head);

    // Keeps the scenes of all rounds until the measuring is over, so that disposing of them isn't
    // timed.
    std::vector<Ref<BattleScene>> opened;
    const auto openScenes = [&] {
        for (uint32_t count = 0; count < REFEREED_BATTLES; ++count) {
            // The scene gets an empty handle, as it is only loaded and no battle is played in it.
            const auto scene = make<BattleScene>(challenge->head, [](BattleScene&) { return Ref<IBattleHandle>(); });
            waitFor([&](auto done) { opened.emplace_back(scene)->load(done); });
        }
    };
    atMost("the referee playing a whole battle out / opening the battle scene", ratio(playOut, openScenes), 1);
    for (const auto& scene : opened) scene->dispose();
    Session::renew();
}

const Benchmark referee("referee", measureReferee);

} // namespace
} // namespace zizod::bench

#include "features/random_life.h"

#include "base/text.h"
#include "connector/action_callback_manager.h"
#include "connector/actions/contest_action.h"
#include "connector/actions/pve_battle_action.h"
#include "connector/actions/pvp_match_action.h"
#include "connector/ask.h"
#include "connector/connector_manager.h"
#include "display/search.h"
#include "display/tour.h"
#include "features/arena/data/title_match_data.h"
#include "features/arena/room/pk_invite_win.h"
#include "features/arena/room/pvp_arena_wait_win.h"
#include "features/battle/open_battle.h"
#include "features/campaign/data/instance_data.h"
#include "features/city/main_city_scene.h"
#include "game/link/connector_client.h"
#include "platform/app.h"
#include "platform/run_until.h"
#include "practice/realm.h"
#include "ui/loading_tip.h"
#include "ui/scenes.h"
#include "ui/screen_fixture.h"

#include <cxxabi.h>
#include <sanitizer/common_interface_defs.h>

#include <cstdlib>
#include <iostream>

namespace zizod {
namespace {

constexpr int STEPS_TOLD = 60;
/// Enough to sit out a whole battle.
constexpr int LONGEST_WAY_HOME = 2000;
/// Mostly he is quick, sometimes quicker than a frame, and sometimes he looks on.
constexpr double PAUSES[] = {0, 0.02, 0.1, 0.1, 0.2, 0.2, 0.3, 0.5, 1, 3};
/// How long a phone stays in its owner's pocket: also longer than a request waits for its answer.
constexpr double ABSENCES[] = {0, 1, 5, 40};
/// Below which of them the gateway's delay stays, in milliseconds.
constexpr int DELAYS[] = {4000, 4000, 4000, 4000, RandomLife::SLOWEST_ANSWER.count()};
/// What may happen at any moment, in the words of the gateway's console.
constexpr const char* NEWS[] = {"give 6 150", "give 2 100", "invite", "topup 206",
                                R"(push GeneralBroadcastNotify {"message": "恭喜霜语获得晨曦女王！"})"};

/// For how many seconds he may look away from a game that goes on: more often hours than days.
constexpr int LULLS[] = {600, 600, 3600, 3600, 3600, 3600, 3600, 30000, 86400};
/// How much of that passes in one frame.
constexpr int LONGEST_FRAME = 600;

/// The gateway always tells him what he has, and lets him out of a room.
constexpr std::string_view EXIT = "/pvpbattle/exitRoom",
                           NEVER_REFUSED[] = {"/pet/myPets", "/player/backpack", "/pvebattle/allInstances", EXIT};

/// He seldom finds the way to these three by himself. The contest and a queue go on while he plays.
void enterContest() {
    ask(ContestAction::joinContest(0, "11011,11021,11031,,")).apply([] { TitleMatchData::requestContest({}, true); });
}

void enterStage(MapType map) {
    const auto stage = InstanceData::furthestStage(map);
    ask(PveBattleAction::startBattle(stage->id)).apply([](PveBattleDto& battle) { openBattle(&battle); });
}

void queueForTournament() {
    ask(PvpMatchAction::joinQueue()).apply([] {
        if (Scenes::sceneName() != Scenes::BATTLE) PvpArenaWaitWin::openPvpWait({WaitOrigin::tournament});
    });
}

/// Of whoever has invited him, if anybody has.
void enterFriendsRoom() {
    const auto invitations = TitleMatchData::InviteList();
    if (invitations.empty()) return queueForTournament();
    PkInviteWin::acceptDuel(invitations.back()->sender->id);
}

/// For a sanitizer's last words, which come without an argument.
const RandomLife* living = nullptr;

int numberInEnvironment(const char* name, int otherwise) {
    const char* text = std::getenv(name);
    return text && *text ? toWhole(std::string(text)) : otherwise;
}

} // namespace

RandomLife::RandomLife(practice::Gateway& gateway, Place place)
    : dice(static_cast<uint32_t>(seed())), companion(gateway, dice, [this](const std::string& what) { tell(what); }),
      gateway_(gateway), place_(std::move(place)), browserBefore_(App::get().browser),
      finger_(dice, [this](const std::string& what) { tell(what); }), whereabouts_(gateway, place_.name) {
    living = this;
    App::get().browser = [](const std::string&) {};
    gateway.onRequest = [this](const GeneralRequest& request) { perhapsTrouble(request.action); };
#ifdef __SANITIZE_ADDRESS__
    __sanitizer_set_death_callback([] { std::cerr << (living ? living->story() : ""); });
#endif
}

int RandomLife::seed() { return numberInEnvironment("ZIZOD_SEED", 1); }

RandomLife::~RandomLife() {
    living = nullptr;
    App::get().browser = browserBefore_;
    gateway_.onRequest = nullptr;
    if (const char* folder = std::getenv("ZIZOD_PICTURES"))
        files::write(Path(folder) / ("random-" + place_.name + ".txt"), join(told_, "\n"));
    if (!testing::Test::HasFailure()) return;
    std::cout << story() << "On the screen: " << replaced(search::words(), "\n", " | ") << std::endl;
    savePicture("random-" + place_.name);
}

bool RandomLife::over(int usualSteps) const {
    return testing::Test::HasFailure() || steps >= numberInEnvironment("ZIZOD_STEPS", usualSteps);
}

void RandomLife::play(size_t count, const std::function<bool()>& tired) {
    troubled_ = true;
    for (; count > 0 && !testing::Test::HasFailure(); --count) {
        ++steps;
        if (dice.oneIn(20)) troubled_ = true; // Again, after a login.
        suffer();
        if (!dice.oneIn(3) || !place_.actWell()) act();
        wait(dice.anyOf(PAUSES));
        if (tired()) break;
    }
    troubled_ = false;
}

void RandomLife::act() {
    if (dice.oneIn(30)) {
        tell("enter the contest");
        enterContest();
    }
    if (inCity() && dice.oneIn(5)) {
        const bool stage = dice.oneIn(2);
        tell(stage ? "enter a stage" : "look for an opponent");
        stage ? enterStage(MapType(dice.below(3))) : enterFriendsRoom();
        // He seldom has the patience for the hand game.
        return dice.oneIn(2) ? wait(10) : void();
    }
    finger_.doAnything();
    // Away before the answer is there.
    if (dice.oneIn(20)) finger_.tapWayOut();
}

void RandomLife::goHome() {
    tell("go home");
    // Only a new login can set right what was a lie.
    if (std::exchange(deceived_, false)) dropLink();
    for (int tries = 0; !testing::Test::HasFailure(); ++tries) {
        wait(0.5);
        if (place_.isHome() && isLineClear()) {
            if (whereabouts_.disagreementsAtHome().empty()) return;
            wait(3.5); // A battle opens up to three seconds after it has begun.
            const std::string faults = place_.isHome() ? whereabouts_.disagreementsAtHome() : "";
            ASSERT_TRUE(faults.empty()) << faults;
        }
        ASSERT_LT(tries, LONGEST_WAY_HOME) << "This screen can't be left.";
        if (LoadingTip::showing() || (!dice.oneIn(4) && place_.actWell())) continue;
        if (dice.oneIn(4) || !finger_.tapWayOut()) finger_.doAnything();
    }
}

bool RandomLife::isLineClear() const { return !place_.line || place_.line->isClear(); }

bool RandomLife::inCity() {
    const auto city = as<MainCityScene>(Scenes::mainCityScene());
    const auto touched = objectAt({360, 500});
    return city && touched && touched->isInside(*city) && !city->locks->isShowLock() &&
           Scenes::sceneName() == Scenes::CITY && WindowBase::opened().empty() && ConnectorManager::isConnected() &&
           ActionCallbackManager::count() == 0;
}

/// His diary names each screen when he first sees it.
void RandomLife::lookRound() {
    auto screens = WindowBase::opened();
    if (const auto scene = Scenes::currentScene()) screens.push_back(scene);
    for (const auto& screen : screens) {
        const WindowBase& shown = *screen;
        const std::unique_ptr<char, void (*)(void*)> name(
            abi::__cxa_demangle(typeid(shown).name(), nullptr, nullptr, nullptr), std::free);
        if (seen_.insert(name.get()).second) tell(std::string("  sees ") + name.get());
    }
}

void RandomLife::wait(double seconds) {
    // How long the system takes to open a socket must not change the game.
    runUntil([] { return !ConnectorClient::isConnecting(); }, 0);
    for (double left = seconds; left > 0.001; left -= 0.1) {
        companion.live(); // First, so that the client has heard of it.
        StageFixture::step(std::min(left, 0.1));
        if (!deceived_ && isLineClear()) whereabouts_.pass(std::min(left, 0.1));
    }
    lookRound();
}

void RandomLife::suffer() {
    if (dice.oneIn(200)) {
        const int height = int(dice.between(ScreenFixture::lowestStage, ScreenFixture::highestStage));
        tell("size 720 " + std::to_string(height));
        ScreenFixture::resizeStage(height);
    }
    if (dice.oneIn(300)) dropLink();
    if (dice.oneIn(60)) bringNews();
    if (dice.oneIn(150)) goAway();
}

void RandomLife::goAway() {
    const double seconds = dice.anyOf(ABSENCES);
    tell("away for " + numberText(seconds) + " seconds");
    App::get().activate(false);
    wait(seconds);
    App::get().activate(true);
}

/// The login is spared: the bad days' tests bring every trouble upon it.
void RandomLife::perhapsTrouble(const std::string& path) {
    if (path.starts_with("/login/login")) troubled_ = false;
    if (!troubled_ || !dice.oneIn(4)) return;
    if (place_.line && dice.oneIn(2)) return spoilLine();
    const size_t trouble = dice.below(10);
    if (trouble < 4 && std::ranges::count(NEVER_REFUSED, path) == 0) {
        tell("  the gateway refuses " + path);
        gateway_.refuse(path);
    } else if (trouble < 8) {
        tell("  the gateway delays " + path);
        const Ms time(dice.below(dice.anyOf(DELAYS)));
        gateway_.delay(time, path);
        lastAnswer_ = std::max(lastAnswer_, Loop::get().now() + time + Ms(1000)); // It takes a moment on its way.
    } else if (trouble < 9 && path != EXIT) {
        tell("  the gateway ignores " + path);
        gateway_.ignore(path);
    } else {
        Loop::get().after(scope_, Ms(0), [this] { dropLink(); });
    }
}

void RandomLife::dropLink() {
    tell("  the gateway drops the link");
    gateway_.drop();
}

void RandomLife::spoilLine() {
    const size_t trouble = dice.below(20);
    if (trouble < 8) {
        const Ms time(dice.below(trouble < 4 ? 5000 : SLOWEST_LINE.count()));
        tell("  the line is slow for " + std::to_string(time.count()) + " ms");
        place_.line->delay(time);
    } else if (trouble < 14) {
        tell("  two replies change places");
        place_.line->swapReplies();
    } else if (trouble < 15) {
        tell("  the line goes dead");
        place_.line->breakOff();
    } else {
        deceived_ = true;
        place_.line->alter([this](Ref<Record> message) {
            std::string what;
            const auto changed = withOneFieldChanged(
                message, [this](size_t count) { return dice.below(count); }, what);
            tell("  the line changes " + what);
            return changed;
        });
    }
}

/// Both clocks run, as they do between a client and its server. Now and then the day ends while he plays on.
void RandomLife::letTimePass() {
    int left = dice.oneIn(5) ? gateway_.realm().clock.secondsUntil(0) - 2 : dice.anyOf(LULLS);
    tell("  " + std::to_string(left) + " seconds pass");
    const auto answerUnderWay = [this] {
        return ActionCallbackManager::count() > 0 || Loop::get().now() <= lastAnswer_ || !isLineClear();
    };
    for (; left > 0; left -= LONGEST_FRAME) {
        // It would come a whole frame late, and the client would count from then on.
        for (int tries = 0; answerUnderWay() && tries < 700; ++tries) wait(0.1);
        // So long a frame would leave a battle's cards behind. A phone that sleeps draws none.
        if (Scenes::inBattle()) App::get().activate(false);
        StageFixture::step(std::min(left, LONGEST_FRAME));
        wait(0.5);
    }
    App::get().activate(true);
}

void RandomLife::bringNews() {
    if (!ConnectorManager::isConnected() || !troubled_) return;
    if (dice.oneIn(2)) return letTimePass();
    const std::string line = dice.anyOf(NEWS);
    tell("  the gateway's console: " + line);
    practice::guarded([&] { gateway_.command(line); });
}

void RandomLife::tell(const std::string& what) { told_.push_back(std::to_string(steps) + ": " + what); }

std::string RandomLife::story() const {
    const auto first = told_.end() - std::min<ptrdiff_t>(std::ssize(told_), STEPS_TOLD);
    return "The random player's last steps with ZIZOD_SEED=" + std::to_string(seed()) + ":\n" +
           join({first, told_.end()}, "\n") + "\n";
}

} // namespace zizod

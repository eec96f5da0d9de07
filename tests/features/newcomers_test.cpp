#include "base/string_utils.h"
#include "features/battle/tour_words.h"
#include "features/campaign/open_campaign.h"
#include "features/city/function_locks.h"
#include "features/random_life.h"
#include "features/tutorial/data/newbies.h"
#include "features/tutorial/newbie_engine.h"
#include "features/tutorial/newbie_pointer.h"
#include "features/tutorial/tour_words.h"
#include "features/whole_game.h"
#include "game/link/connector_client.h"
#include "platform/run_until.h"
#include "shell/records/player_info.h"

namespace zizod {
namespace {

constexpr double FRAME = 1.0 / 30;

/// How somebody goes about a game that he doesn't know. What he does now and then, he does in one of so many moments.
struct Pace {
    const char* name;
    double moment; ///< Seconds between his touches.
    bool tapsTwice = false;
    int leaves = 0;     ///< Closes what he has just opened.
    int startsAnew = 0; ///< Ends the program, and starts it again.
};

/// Whether a padlock, or the words beside it, are within a finger's breadth.
bool padlockAt(Point spot, const Container& holder = Stage::get()) {
    constexpr double breadth = 50;
    return std::ranges::any_of(holder.children(), [&](const auto& child) {
        if (!child->visible()) return false;
        if (child->name() == FunctionLocks::LOCK_NAME) {
            const Rect area = holder.bounds(&Stage::get());
            return Rect{area.x - breadth, area.y - breadth, area.width + 2 * breadth, area.height + 2 * breadth}
                .contains(spot);
        }
        const auto inner = as<Container>(child);
        return inner && padlockAt(spot, *inner);
    });
}

/// What would look wrong to a player of the tutorial.
class Onlooker {
public:
    void look() {
        const auto places = NewbiePointer::places();
        const bool led = !places.empty();
        turnsInARow_ = led == std::exchange(led_, led) ? 0 : turnsInARow_ + 1;
        EXPECT_LT(turnsInARow_, 4) << "The hand flickers.";

        std::vector<Point> hands;
        if (led) hands.push_back(places[0]);
        for (const char* left : {Town::CITY_HAND_NAME, Town::NBPVP_HAND_NAME})
            if (const auto hand = search::first(left)) hands.push_back(hand->toStage({}));
        EXPECT_FALSE(lasts(led && hands.size() > 1, twoHands_)) << "There are two hands.";
        const bool padlocked = std::ranges::any_of(hands, [](Point hand) { return padlockAt(hand); });
        EXPECT_FALSE(lasts(padlocked, padlocked_)) << "The hand points at a padlock.";
    }

private:
    static bool lasts(bool fault, double& seconds) {
        seconds = fault ? seconds + FRAME : 0;
        return seconds > 0.15;
    }

    bool led_ = false;
    int turnsInARow_ = 0; // Frames in each of which it has come or gone.
    double twoHands_ = 0, padlocked_ = 0;
};

struct Newcomers : WholeGame, testing::WithParamInterface<Pace> {
    static constexpr double SECOND_TAP = 0.15;
    /// Seconds. Between two lessons lie three stages at most.
    static constexpr double LONGEST_WITHOUT_LESSON = 1200, AT_A_LOSS = 10;
    /// After so many he looks what is new in the city.
    static constexpr int BATTLES_IN_A_ROW = 4;
    /// For the next stage.
    static constexpr int ENOUGH_STAMINA = 20;

    Newcomers() : WholeGame({.lively = true}) {
        gateway.command("tutorial on");
        gateway.command("handicap 400"); // He loses no stage, and needs few rounds.
        stage().addEventListener(scope, "touch", [this](TouchEvent& touch) { touched_ = touch.at; });
    }
    ~Newcomers() override {
        ConnectorClient::disconnect();
        if (HasFailure())
            std::cout << "His last steps:\n"
                      << join(told_, "\n") << "\nOn the screen: " << replaced(search::words(), "\n", " | ")
                      << std::endl;
    }

    void tell(const std::string& what) {
        told_.push_back(what);
        if (told_.size() > 40) told_.erase(told_.begin());
    }

    void pass(double seconds) {
        // How long the system takes to open a socket must not change the game.
        runUntil([] { return !ConnectorClient::isConnecting(); }, 0);
        for (double left = seconds; left > 0.001 && !HasFailure(); left -= FRAME) {
            step(FRAME);
            onlooker_.look();
        }
    }

    void startAnew() {
        tell("starts anew");
        ConnectorClient::disconnect();
        signIn(account);
    }

    /// Where he stands, in his diary and to tell whether he gets on.
    std::string place() const {
        const int lesson = Newbies::group();
        return StringUtils::format("lesson {0} at {1}, {2} after {3} battles", lesson,
                                   NewbieEngine::instance().stepOf(lesson), Scenes::sceneName(), battles());
    }
    int battles() const { return timesHeard("/pvebattle/startBattle"); }

    static bool isTaught() { return Newbies::group() != 0; }
    static bool inCity() { return Scenes::sceneName() == Scenes::CITY; }

    bool nowAndThen(int oneIn) { return oneIn > 0 && dice_.oneIn(oneIn); }

    /// He wants to see what is new in the city, is at a loss, or just leaves.
    bool wantsOut() {
        const bool homesick = !isTaught() && battles() > battlesBefore_ + BATTLES_IN_A_ROW;
        if (homesick && inCity()) battlesBefore_ = battles();
        return nowAndThen(GetParam().leaves) || homesick || idle_ > AT_A_LOSS;
    }

    void act() {
        if (nowAndThen(GetParam().startsAnew)) return startAnew();
        const std::string here = place();
        const bool getsOn = here != std::exchange(place_, here) || Scenes::inBattle();
        idle_ = getsOn ? 0 : idle_ + GetParam().moment;
        if (wantsOut() && !Scenes::inBattle() && finger_.tapWayOut()) return;
        touched_.reset();
        if (sayYes()) return;
        !isTaught() && inCity() && idle_ > AT_A_LOSS / 2 ? openCampaign() : followTutorial();
        if (!touched_) return;
        const Point spot = *touched_;
        tell(here + ": " + numberText(spot.x) + " " + numberText(spot.y));
        if (!GetParam().tapsTwice) return;
        pass(SECOND_TAP);
        zizod::touch(spot);
    }

    void learn(size_t lessons) {
        double waited = 0;
        for (size_t learnt = 0; learnt < lessons && !HasFailure(); waited += GetParam().moment) {
            ASSERT_LT(waited, LONGEST_WITHOUT_LESSON) << "He learns no more.";
            act();
            pass(GetParam().moment);
            const auto player = PlayerInfo::playerDto();
            if (!player) continue;
            if (player->strength < ENOUGH_STAMINA) gateway.command("give 7 80");
            const size_t former = std::exchange(learnt, wholeNumbers(player->newbieStep, ';').size());
            if (learnt == former) continue;
            waited = 0;
            battlesBefore_ = battles();
        }
    }

    Dice dice_{uint32_t(RandomLife::seed())};
    RandomFinger finger_{dice_, [this](const std::string& what) { tell(what); }};
    Onlooker onlooker_;
    std::vector<std::string> told_;
    std::optional<Point> touched_;
    std::string place_;
    double idle_ = 0;
    int battlesBefore_ = 0;
};

TEST_P(Newcomers, PlayAllLessonsToTheirEnd) {
    constexpr size_t onTheWay = 15;
    signIn("xingchen");
    learn(onTheWay);
    if (HasFailure()) return;
    // The rest of the campaign, on which little is taught, is won for him.
    gateway.command("win 13140");
    gateway.command("set grade 36");
    startAnew();
    learn(allGuides().size());
}

INSTANTIATE_TEST_SUITE_P(, Newcomers,
                         testing::Values(Pace{"Calm", 0.5}, Pace{.name = "Hasty", .moment = 0.1, .tapsTwice = true},
                                         Pace{.name = "Leaving", .moment = 0.3, .leaves = 8},
                                         Pace{.name = "StartingAnew", .moment = 0.3, .startsAnew = 150}),
                         [](const auto& test) { return std::string(test.param.name); });

} // namespace
} // namespace zizod

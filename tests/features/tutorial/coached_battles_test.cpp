/*
 * Plays the battles in which a group of the tutorial teaches something, each from a prepared
 * account. begin() brings the player there: it runs the console lines, lines up his heroes, signs
 * in again and opens the stage. learn() then follows the hand up to a step or to the end, and the
 * single tests step in between to do what an impatient or unlucky player would do. The order in
 * begin() matters, as the game learns of changes at the gateway when it signs in.
 */
#include "connector/actions/pve_battle_action.h"
#include "controls/parts.h"
#include "display/stage.h"
#include "features/battle/handles/battle_controller.h"
#include "features/battle/open_battle.h"
#include "features/battle/scene/battle_scene.h"
#include "features/battle/tour_words.h"
#include "features/tutorial/data/newbies.h"
#include "features/tutorial/learner.h"
#include "features/tutorial/lesson_video.h"
#include "features/tutorial/newbie_engine.h"
#include "features/tutorial/tour_words.h"
#include "messages/pet.h"
#include "practice/account.h"
#include "practice/visit.h"
#include "shell/app_utils.h"
#include "ui/scenes.h"

namespace zizod {
namespace {

struct CoachedBattle {
    const char* name;
    int group, stage;
    const char* before; ///< What must lie behind the player, in the words of the console.
};

void PrintTo(const CoachedBattle& battle, std::ostream* out) { *out << battle.name; }

// Two console lines, parted by ';'. The hero given by the second one joins the team because
// lineUp() runs after both.
const CoachedBattle jokerLesson{"Joker", 35, 11070, "win 11060;give 11026 1"};

struct Coached : Learner {
    // The groups taught here, 15, 20, 25, 33 and 35, are missing from this list, so they are still
    // to be learned.
    Coached() : Learner("10;16;30;40;50;80;90;100;110;120;130;140") {}

    /// All his heroes, in the order in which they came.
    void lineUp() {
        server.gateway.change([](practice::Visit& visit) {
            std::vector<std::string> team;
            for (const auto& hero : visit.account().pets) team.push_back(hero->uniqueId);
            // A team has five places. Two heroes a and b give "a,b,0,0,0", and whoever comes after
            // the fifth is cut off.
            team.resize(5, "0");
            visit.account().teams.at(0) = join(team, ",");
        });
    }

    void begin(const CoachedBattle& lesson) {
        for (const auto& line : split(lesson.before, ';')) server.gateway.command(line);
        lineUp();
        comeBack();
        openBattle(server.replyTo(PveBattleAction::startBattle(lesson.stage)));
        comeToRest();
    }
};

struct CoachedBattles : Coached, testing::WithParamInterface<CoachedBattle> {};

// After server.settle() the gateway's own record is read, so the group must have been saved and
// not just marked as done in the client. The numbers are compared whole, so 15 is not found inside
// 150.
TEST_P(CoachedBattles, TeachesItsLessonOnceAndIsSaved) {
    const CoachedBattle& lesson = GetParam();
    begin(lesson);
    learn(lesson.group);
    server.settle();
    EXPECT_TRUE(
        std::ranges::count(wholeNumbers(server.gateway.account(entered)->player->newbieStep, ';'), lesson.group));
    makeBelieve(); // The battle goes on.
}

TEST_P(CoachedBattles, GoOnAfterALostLinkAtEveryStep) {
    const int group = GetParam().group;
    begin(GetParam());
    // Starts at 2 and loses the link once at each step. HasFailure() ends the loop because a
    // failed assertion inside learn() leaves only learn(), not the test.
    for (int step = 2; !Newbies::hasFinishGroup(group) && !HasFailure(); ++step) {
        SCOPED_TRACE("step " + std::to_string(step));
        learn(group, step);
        loseLink();
        connectAgain();
    }
    makeBelieve();
}

INSTANTIATE_TEST_SUITE_P(, CoachedBattles,
                         testing::Values(CoachedBattle{"OuterRing", 15, 9002, "win 9001"},
                                         CoachedBattle{"ThreeOfAKind", 20, 9003, "win 9002"},
                                         CoachedBattle{"Passing", 25, 10030, "win 10020"},
                                         CoachedBattle{"ManyLines", 33, 10040, "win 10030"}, jokerLesson),
                         [](const auto& lesson) { return std::string(lesson.param.name); });

TEST_F(Coached, AutoPlayWaitsUntilTheLessonIsOver) {
    // Written before the battle opens, so that the scene starts with auto-play already on.
    AppUtils::writeLocalData(PlayerInfo::ownKey("autoBattle"), true);
    begin(jokerLesson);
    learn(jokerLesson.group, 3);
    pass(5);
    const auto scene = as<BattleScene>(Scenes::currentScene());
    EXPECT_TRUE(scene->myAuto());
    // Auto-play is on, but for these five seconds it may neither cast a skill nor lay a card while
    // the lesson waits at step 3.
    EXPECT_EQ(timesAsked("/pvebattle/activeSkill") + timesAsked("/pvebattle/putZizod"), 0);
    learn(jokerLesson.group);
    EXPECT_EQ(scene->round(), 1);
    // Waits at most 300 * 0.5 = 150 seconds for the third round, and less if the battle is decided
    // before. The check below asks only that the first round has been left.
    for (int moments = 0; scene->round() < 3 && !scene->decided() && moments < 300; ++moments) pass(0.5);
    EXPECT_GT(scene->round(), 1) << "then it goes on";
    makeBelieve();
}

TEST_F(Coached, WhoIsQuickerThanTheLessonCanStillCast) {
    begin(jokerLesson);
    learn(jokerLesson.group, 4);
    // Goes frame by frame instead of by learn(), so that the card is laid as soon as the video has
    // closed, before the lesson can lead on.
    while (openedWindow<LessonVideo>()) {
        followTutorial();
        step();
    }
    const auto scene = as<BattleScene>(Scenes::currentScene());
    lay(*scene);
    ASSERT_EQ(scene->controller().selectZizodArr().size(), 1);
    pass(1);
    learn(jokerLesson.group);
    makeBelieve();
}

struct SecondBattle : Learner {
    SecondBattle() : Learner("10") {}
};

// Group 16 is left at its second step and the battle opened directly, so group 15 has to be
// learned in it by plain play. In the end no cell may still be banned.
TEST_F(SecondBattle, HasTheWholeTableAlsoForWhoWasThereBeforeTheHandHadShownTheWay) {
    server.gateway.command("win 9001");
    comeBack();
    learn(16, 2);
    openBattle(server.replyTo(PveBattleAction::startBattle(9002)));
    while (!Scenes::inBattle()) step();
    const auto scene = as<BattleScene>(Scenes::currentScene());
    // Lays whatever it can every 0.2 seconds, for 600 * 0.2 = 120 seconds at most.
    for (int moments = 0; scene->round() < 3 && moments < 600; ++moments) {
        lay(*scene);
        pass(0.2);
    }
    EXPECT_TRUE(Newbies::hasFinishGroup(15));
    EXPECT_TRUE(scene->data()->banPoint.empty());
    makeBelieve();
}

TEST_F(Coached, WhoHoldsAnotherCardWhenTheJokerIsMadeCanStillLayIt) {
    begin(jokerLesson);
    learn(jokerLesson.group, 7);
    const auto scene = as<BattleScene>(Scenes::currentScene());
    followTutorial();
    // Presses the third card in each frame in which it can be touched, until the step changes, so
    // that this card is held at the moment the lesson goes on.
    for (int frames = 0; NewbieEngine::instance().stepOf(jokerLesson.group) == 7; ++frames) {
        ASSERT_LT(frames, 600);
        if (const auto other = search::spotOn(scene->my().hand().at(2))) sendTouch(Phase::began, *other);
        step();
    }
    // Cell 10 begins the third row of five (10 / 5 = 2, 10 % 5 = 0). The held card is dropped
    // there, and the round must still be the first when the lesson has ended.
    const Point leftEnd = middleOf(scene->table().getPos(10)->bounds(&stage()));
    sendTouch(Phase::moved, leftEnd);
    sendTouch(Phase::ended, leftEnd);
    learn(jokerLesson.group);
    EXPECT_EQ(scene->round(), 1);
    makeBelieve();
}

} // namespace
} // namespace zizod

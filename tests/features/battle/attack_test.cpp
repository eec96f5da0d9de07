/*
 * Plays scored moves on the battle scene and checks what the players see and what is left
 * afterwards. The helpers build a server's result by hand; a test queues it on the scene's timer
 * line, lets that run in frames, and reads the lives, damage numbers, heroes and requests. Nothing
 * that was queued plays until the line is started. Several tests feed in results that contradict
 * the scene or interrupt the show, and most end by checking that every hero is back in place and
 * no effect remains.
 */
#include "features/battle/battle_fixture.h"

#include "features/battle/playback/card_steps.h"
#include "features/battle/playback/line_show.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

using testing::ElementsAre;

constexpr auto reportPath = "/player/errorLog";

// The two lives are those after the blow as the server states them, while the damage is given
// separately. A test can therefore make them disagree.
Ref<PetAttackResult> attackOf(const std::string& petId, int damage, int myHp, int antiHp) {
    const auto attack = make<PetAttackResult>();
    attack->petId = petId;
    attack->finalAttackLife = damage;
    attack->myHp = myHp;
    attack->antiHp = antiHp;
    return attack;
}

/// Four nines in the middle row, for which these attacks are made.
Ref<BattleResult> scoring(std::vector<Ref<PetAttackResult>> attacks) {
    const auto result = make<BattleResult>();
    // These lists run side by side: entry 0 of each describes the same line. A second line would
    // need an entry in all of them.
    result->lines = {2};
    result->modelTypes = {BattleResult::ModelType_FOUR_OF_A_KIND};
    result->attackPowers = {30};
    result->beAttackPower = 12;
    result->oneLineResults.emplace_back(make<OneLineAttackResult>())->petAttacks = std::move(attacks);
    return result;
}

struct Attacks : BattleFixture {
    // Queues a whole move: the cards are placed, a pause follows, and then the line is scored. The
    // move fills the given cell and cell 14.
    void append(Who who, Ref<BattleResult> result, int cell = 10) {
        const auto move = make<PutZizodResult>();
        move->tableIndex1 = cell;
        move->tableIndex2 = 14;
        move->zizodIndex2 = 2;
        appendPlacement(*scene, who, move);
        scene->timerLine().addWait(BattleSF::PUT_ZIZOD_WAIT_TIMER);
        appendScoring(*scene, who, result, BattleSF::MODEL_TYPE_TIMER);
    }

    int reports() {
        // Reports travel as requests, so the server must have taken them in before they are
        // counted.
        server.settle();
        return timesAsked(reportPath);
    }

    std::vector<std::string> numbers() const {
        std::vector<std::string> texts;
        for (const auto& number : scene->numberSprite->children()) {
            // The text is read from the name, which is there even if nothing is drawn; the width
            // shows that the number can be seen.
            EXPECT_GT(number->width(), 0) << "nobody sees " << number->name();
            texts.push_back(number->name());
        }
        return texts;
    }

    // Holds only when the show is over: no mask or attack is left, the cards lie above the heroes
    // again, and each icon has its resting height, size and angle.
    void expectAtRest() {
        EXPECT_EQ(scene->masks().count(), 0);
        EXPECT_GT(scene->indexOf(scene->zizodSprite), scene->indexOf(scene->petSprite));
        for (const Who who : {Who::my, Who::anti}) {
            HeroRow& heroes = scene->side(who).heroes();
            EXPECT_EQ(scene->side(who).attackControl().count(), 0);
            for (const auto& icon : heroes.icons()) {
                EXPECT_NEAR(icon->y(), heroes.restingPlace(*icon).y, 0.01);
                EXPECT_NEAR(icon->scaleX(), BattlePetIconPanel::SCALE, 1e-6);
                EXPECT_NEAR(icon->rotation(), 0, 1e-6);
            }
        }
    }
};

TEST_F(Attacks, AMoveLightsItsLineAndItsHeroesStrikeOneByOne) {
    deal();
    const auto critical = attackOf("m3", 250, 1000, 650);
    critical->crit = true;
    append(Who::my, scoring({attackOf("m0", 100, 1000, 900), critical}));

    std::vector<int> lives = {1000};
    std::vector<int> flashed;
    int drawCalls = 0;
    scene->timerLine().start();
    for (int frame = 0; scene->timerLine().running(); ++frame) {
        step();
        // A picture is taken at every thirtieth frame only, and the highest count of draw calls
        // among them is kept.
        if (frame % 30 == 0) {
            stage().capture();
            drawCalls = std::max(drawCalls, stage().drawCalls());
        }
        // Only changes are recorded: the blows of 100 and 250 turn 1000 into 900 and then 650.
        if (const int life = scene->anti().member().currentHp; life != lives.back()) lives.push_back(life);
        // The cells are gathered from the first frame in which the effect is found, so all four
        // must light up together. Cell 14 lies in the row but not in the four of a kind.
        if (!flashed.empty()) continue;
        for (const auto& card : scene->table().views())
            if (card && card->find("Battle.LineZizodEffect")) flashed.push_back(card->pos);
    }
    pass(1);
    EXPECT_THAT(flashed, ElementsAre(10, 11, 12, 13));
    EXPECT_THAT(lives, ElementsAre(1000, 900, 650));
    EXPECT_EQ(wordsIn("antiParts/hpTxt"), "650/1000");
    EXPECT_EQ(wordsIn("myParts/powerTxt"), "30/100");
    EXPECT_EQ(wordsIn("antiParts/powerTxt"), "12/100");
    EXPECT_THAT(handle->heard, ElementsAre("start", "complete"));
    EXPECT_EQ(reports(), 0);
    EXPECT_LE(drawCalls, mostDrawCalls);
    expectAtRest();
}

TEST_F(Attacks, EveryActionRunsItsStepsOnceAndHitsInTimeWhateverTheArtAndTheFrameRate) {
    deal();
    // At 0.7 seconds a frame can skip over several steps at once; they must still run in order and
    // only once.
    for (const double frame : {1.0 / 30, 0.7}) {
        std::string seen, expected;
        for (const int effect : {101, 102, 103, 104, 109, 121, 135, 143, 163, 501, 504, 9999}) {
            scene->anti().attackControl().playAction({.petId = effect == 103 ? "nobody" : "a2",
                                                      .effectId = effect,
                                                      .target = scene->my().skillPoint(),
                                                      .onShown = [&] { seen += "s"; },
                                                      .onHit = [&] { seen += "h"; },
                                                      .onBuff = [&] { seen += "b"; }});
            // The bar marks where the timer line moves on. "sh|" thus means that the action was
            // shown and hit before anything queued behind it.
            scene->timerLine().addFunc(0, [&] { seen += "|"; });
            expected += "sh|";
        }
        playOut(frame);
        pass(3);
        // Buffs may fall anywhere among the steps, so they are counted, one for each of the twelve
        // effects, and taken out before the order is compared.
        EXPECT_EQ(std::erase(seen, 'b'), 12u);
        EXPECT_EQ(seen, expected) << frame;
        expectAtRest();
    }
}

TEST_F(Attacks, HeroesAtTheTableStayThereWhenTheStageChangesItsSize) {
    deal();
    append(Who::my, scoring({attackOf("m0", 100, 1000, 900)}));
    scene->timerLine().start();
    // By now the heroes have left their row and stand at the table, so a resize has to move them
    // to the new front place and not to the resting one.
    pass(3.3);
    for (const int height : {lowestStage, highestStage}) {
        resizeStage(height);
        for (const auto& icon : scene->my().heroes().icons())
            EXPECT_NEAR(icon->y(), scene->my().heroes().frontPlace(*icon).y, 0.01);
    }
    playOut();
    pass(1);
    expectAtRest();
}

TEST_F(Attacks, FiveHandsOfOneMoveAreNamedAndHideNoCard) {
    constexpr int hands[] = {1, 4, 8, 9, 10};
    deal();
    for (const Who who : {Who::my, Who::anti})
        for (int index = 0; index < 5; ++index)
            scene->side(who).attackControl().showModelEffect(hands[index], index, 5);
    pass(1.5);
    for (const int height : {lowestStage, highestStage}) {
        resizeStage(height);
        savePicture("hands_" + std::to_string(height));
        const auto names = search::all("crest");
        // Five hands on each of the two sides make ten names.
        ASSERT_EQ(names.size(), 10u);
        for (const auto& name : names) {
            const Rect seen = name->bounds(&*scene);
            EXPECT_TRUE(scene->stageRect().holds(seen));
            for (const Rect& cards : {scene->table().area(), scene->my().hand().area(), scene->anti().hand().area()})
                EXPECT_FALSE(seen.meets(cards));
        }
    }
}

TEST_F(Attacks, HealsStopAtTheMaximumAndReboundsNeverKill) {
    deal();
    const auto attack = attackOf("m0", 5000, 1, 0);
    attack->selfIncreaseLife = 40;
    attack->selfReboundAttackLife = 3000;
    attack->crit = true;
    pass(1);
    scene->my().attackCallBack(*attack);
    // The heal shows +40, but a full life of 1000 gains nothing from it. The rebound of 3000 is
    // cut to 999, so that 1 remains. Only the side that was attacked can fall to 0.
    EXPECT_THAT(numbers(), ElementsAre("#-5000", "+40", "-999"));
    EXPECT_EQ(scene->my().member().currentHp, 1);
    EXPECT_EQ(scene->anti().member().currentHp, 0);
    EXPECT_TRUE(scene->anti().leader().hurt());
    pass(2);
    EXPECT_EQ(scene->numberSprite->count(), 0);
    EXPECT_NEAR(scene->anti().leader().x(), 0, 1e-6);
}

TEST_F(Attacks, LifeThatDiffersIsReportedAndCorrectedInTheServersOrderOfSides) {
    const auto battle = smallBattle<Pvp2BattleDto>();
    // The player is the server's second member here but still sits on his own side of the scene.
    // The lives in each attack follow the server's order, so the first one belongs to the
    // opponent.
    battle->antiMember->id = me().id;
    deal(battle);
    // The first blow agrees, 1000 - 100 = 900. After the second the client expects 800 but is told
    // 777, so it reports once and takes over the server's number.
    append(Who::my, scoring({attackOf("a0", 100, 900, 1000), attackOf("a1", 100, 777, 1000)}));
    playOut();
    EXPECT_EQ(reports(), 1);
    EXPECT_EQ(scene->anti().member().currentHp, 777);
    EXPECT_EQ(scene->my().member().currentHp, 1000);
}

TEST_F(Attacks, ARoundThatDoesNotFitIsPlayedAsFarAsItCanBeAndRefreshedOnce) {
    struct {
        const char* fault;
        void (*spoil)(BattleResult&);
        int cell = 10;
    } const cases[] = {
        {"a hero who isn't there", [](BattleResult& r) { r.oneLineResults[0]->petAttacks[0]->petId = "x"; }},
        {"a line that doesn't exist", [](BattleResult& r) { r.lines = {12}; }},
        {"lists of unlike length",
         [](BattleResult& r) {
             r.lines = {2, 7}, r.oneLineResults.push_back(nullptr);
         }},
        {"a cell that doesn't exist", [](BattleResult&) {}, 25},
        {"a cell that is taken", [](BattleResult&) {}, 12},
    };
    deal();
    int round = 0;
    for (const auto& [fault, spoil, cell] : cases) {
        SCOPED_TRACE(fault);
        scene->resetShow(smallBattle());
        playOut(0.1);
        scene->setRound(++round);
        const auto result = scoring({attackOf("m0", 100, 1000, 900)});
        spoil(*result);
        append(Who::my, result, cell);
        playOut(0.1);
        // Whatever is wrong with the move, the life that the attack carries still gets through.
        EXPECT_EQ(scene->anti().member().currentHp, 900);
        // The same bad move comes again in the same round, and there must still be just one
        // refresh.
        append(Who::my, result, cell);
        playOut(0.1);
        EXPECT_EQ(std::ranges::count(handle->heard, "refresh"), 1);
    }
}

TEST_F(Attacks, APlaybackThatIsCutShortOrLeftLeavesNothingBehind) {
    deal();
    append(Who::my, scoring({attackOf("m0", 100, 1000, 900)}));
    scene->timerLine().start();
    pass(3.3);
    // Makes sure that an attack is really under way; cut any earlier, the test would prove
    // nothing.
    ASSERT_GT(scene->my().attackControl().count(), 0);
    scene->cutPlaybackShort();
    pass(2);
    EXPECT_EQ(scene->anti().member().currentHp, 1000);
    expectAtRest();

    append(Who::anti, scoring({attackOf("a0", 100, 900, 1000)}), 5);
    scene->timerLine().start();
    pass(3.3);
    scene->dispose();
    pass(2);
    // The blow was still to come when the scene was disposed of, and it must not land afterwards.
    EXPECT_EQ(scene->my().member().currentHp, 1000);
}

} // namespace
} // namespace zizod

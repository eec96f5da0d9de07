/*
 * Checks how an active skill lets the player pick its targets: use() starts it, taps choose cards
 * or heroes, and the handle hears one request with the choice. Marks, mask and description stay
 * until the request is answered or the picking is called off. The tests go through the kinds of
 * target, skills that need none, late answers and the ways to give up.
 */
#include "features/battle/skills/skill_fixture.h"

#include "features/battle/data/battle_events.h"
#include "shell/on.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

using testing::ElementsAre;

struct Picks : BattleFixture {
    /// The hero "m0" uses a skill of that logic.
    void use(int logicId) {
        // Clearing first lets a test compare the whole list with the requests of this one use.
        handle->heard.clear();
        const auto caster = scene->getPetById("m0")->hero();
        caster->activeSkill = skillOfLogic(logicId);
        scene->skillHandle().activeSkillHandle(caster);
    }

    /// Where these things are, whatever covers them.
    static void tapAt(const std::string& names) {
        for (const auto& name : split(names, ' ')) {
            const auto thing = search::first(name);
            const Rect own = thing->ownBounds();
            // The centre is taken from the thing's own bounds and carried through its matrix, so
            // it also holds for scaled or moved things. The touch goes to that point of the stage,
            // and a mask above it gets the touch as it would from a finger.
            const Point at = thing->matrixTo(&stage()).apply(Point{own.x + own.width / 2, own.y + own.height / 2});
            for (const Phase phase : {Phase::began, Phase::ended}) sendTouch(phase, at);
        }
    }

    // Counts the marks on cards and heroes, and also demands that mask and description are shown
    // exactly when there is a mark, so each call checks that the three come and go together.
    bool isPicking() {
        int marks = 0;
        for (const auto& child : scene->zizodSprite->children())
            if (const auto card = as<ZizodPanel>(child)) marks += card->handleEffectId() != HandleStyle::none;
        for (const auto& child : scene->petSprite->children())
            marks += as<BattlePetIconPanel>(child)->handleEffectId() != HandleStyle::none;
        EXPECT_EQ(scene->masks().count() > 0, marks > 0);
        EXPECT_EQ(scene->ui().activeSkillDes->visible(), marks > 0);
        return marks > 0;
    }
};

TEST_F(Picks, TapsChooseTheTargetsAndOneRequestGoesOut) {
    // In 202 the second tap on card 1 takes it back, card 2 is locked and ignored, and 3 and 0
    // complete the choice, so the last tap does nothing. 202 sends the order of the taps, 3;0,
    // whereas 218 sends its indexes ascending: taps on 2 and 0 become 0;2.
    const std::tuple<int, const char*, const char*> cases[] = {
        {202, "myCard1 myCard1 myCard3 myCard2 myCard0 myCard1", "m0 lockIndexs=3;0"},
        {209, "antiHero2 antiHero1", "m0 banPetId=a2"},
        {211, "myHero0 myHero3", "m0 clonePetId=m3"},
        {214, "myCard3", "m0 handZizodIndex=3"},
        {215, "tableCard18", "m0 tableZizodIndex=18"},
        {216, "antiCard1", "m0 changeIndex=1 changeType=2"},
        {218, "myCard3 myCard0 myCard1 myCard0 myCard1 antiCard2 antiCard0",
         "m0 antiZizodIndexs=0;2 myZizodIndexs=1;3"},
        {220, "antiCard0 myCard0 myCard0 tableCard12 antiCard3 myCard1", "m0 changeGroup=1|0|3|12;2|3|1|1"},
        {221, "antiCard2 antiCard0", "m0 lockIndexs=2;0"},
    };
    deal();
    scene->my().hand().setLockZizod({2});
    // Cards and heroes lie elsewhere at each height, so the picking is tried at both ends of the
    // range.
    for (const int height : {lowestStage, highestStage}) {
        resizeStage(height);
        for (const auto& [logicId, taps, request] : cases) {
            SCOPED_TRACE(logicId);
            use(logicId);
            tapAt(taps);
            ASSERT_THAT(handle->heard, ElementsAre(request));
            // The request has gone out, but the marks stay until answer() is called.
            EXPECT_TRUE(isPicking());
            handle->answer();
            EXPECT_FALSE(isPicking());
        }
    }
}

TEST_F(Picks, ASkillWithoutTargetsGoesOutAtOnceAndOnlyOnce) {
    deal();
    use(200);
    EXPECT_THAT(handle->heard, ElementsAre("m0"));
    // The first request has no answer yet, so a second skill must not start picking.
    use(202);
    EXPECT_FALSE(isPicking());
    // The new round drops the waiting request. Its answer is kept and called after the next
    // picking has begun, which it must not end.
    const auto late = handle->answer;
    post(BattleEvents::ROUND_START);
    use(202);
    late();
    EXPECT_TRUE(isPicking());
}

TEST_F(Picks, TheDarkTheEndOfTheTurnAndANewRecordCallItOff) {
    const auto battle = smallBattle<Pvp2BattleDto>();
    deal(battle);
    // The ban signs are switched on so that the loop can see them vanish during a picking and
    // return after it.
    scene->anti().hand().showHandBans(true);
    use(209);
    const Point one = centreOf(search::first("antiHero1")), next = centreOf(search::first("antiHero2"));
    const Point gap{(one.x + next.x) / 2, one.y};
    // The fixture's own tapAt() takes a point; the one in this struct takes names and would hide
    // it.
    StageFixture::tapAt(gap);
    EXPECT_FALSE(isPicking()) << "between two heroes it is dark";
    use(211);
    StageFixture::tapAt(gap);
    EXPECT_TRUE(isPicking()) << "who copies may miss";
    tapAt("antiCard0");
    EXPECT_FALSE(isPicking());

    // In each round one of the two enemy cards is already chosen, so a half-made choice has to be
    // thrown away without a request.
    const std::function<void()> ways[] = {[] { tapAt("myCard0"); }, [] { sendKey(keys::escape); },
                                          [] { post(BattleEvents::ROUND_START); }, [&] { scene->resetShow(battle); }};
    for (const auto& callOff : ways) {
        EXPECT_TRUE(search::first("handBans"));
        use(221);
        EXPECT_FALSE(search::first("handBans"));
        tapAt("antiCard0");
        EXPECT_TRUE(isPicking());
        callOff();
        EXPECT_FALSE(isPicking());
        EXPECT_THAT(handle->heard, testing::Not(testing::Contains(testing::StartsWith("m0"))));
    }
}

} // namespace
} // namespace zizod

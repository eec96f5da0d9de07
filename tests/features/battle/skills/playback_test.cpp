/*
 * Plays the results of skills on a scene and compares the table before and after. useOf() builds a
 * result from a record name and a few fields, the skill handle appends its steps to the time line,
 * and the fixture plays them in frames of a chosen length. Other tests stop midway to look at
 * effects, cards in flight or a banner. What counts at the end is the data and the visible cards,
 * and whether the handle was asked for a refresh or told how the battle ends.
 */
#include "features/battle/skills/skill_fixture.h"

#include "ui/animation/combine_animation.h"
#include "ui/animation/frame_tween.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

using testing::Contains, testing::ElementsAre;

// `fields` is the inside of a JSON object without its braces, and `changes` joins its lines with
// "; ", so an empty text demands that nothing changes.
struct Case {
    const char* result;
    Who who;
    const char* fields;
    const char* changes; ///< The lines of `seen` that differ afterwards.
};

struct Skills : BattleFixture {
    /// A card is followed by "*" as a joker, "#" when locked and "?" when face down.
    static std::string shown(const CardRow& row) {
        std::string text;
        for (const auto& view : row.views())
            if (view && view->visible())
                text += " " + namesOf(Cards{view->zizodDto()}) + (view->tempJoker() ? "*" : "") +
                        (view->lock() ? "#" : "") + (view->hidden() ? "?" : "");
        return text;
    }

    // Life comes from the members and cards come from the views, so a change that reaches just the
    // data or just the display is noticed.
    std::vector<std::string> seen() {
        return {"my life " + std::to_string(scene->my().member().currentHp),
                "anti life " + std::to_string(scene->anti().member().currentHp), "my" + shown(scene->my().hand()),
                "anti" + shown(scene->anti().hand()), "table" + shown(scene->table())};
    }

    /// Plays it as an active skill on a new table, where the player's slot 1 is locked.
    void play(const Case& one, double frame) {
        SCOPED_TRACE(std::string(one.result) + " " + one.fields + " in frames of " + std::to_string(frame));
        const auto battle = battleOfSkills();
        // The lock has to be in the record before resetShow(), which builds the table from it.
        battle->myMember->lockZizodIndexs = {1};
        scene->resetShow(battle);
        // The deal is played to its end and the handle's list is emptied, so the lines in `before`
        // and the later calls belong to the skill alone.
        playOut(1);
        handle->heard.clear();
        const auto before = seen();
        scene->skillHandle().activeSkillResult2Handle(useOf(one.result, one.fields, one.who == Who::my ? "m1" : "a1"),
                                                      one.who);
        playOut(frame);

        auto changes = seen();
        // A line that was there before is dropped; the rest keep the order of seen(), which is the
        // order that `changes` has to follow.
        std::erase_if(changes, [&](const auto& line) { return std::ranges::count(before, line) > 0; });
        EXPECT_EQ(join(changes, "; "), one.changes);
        BattleSide& side = scene->side(one.who);
        // These hold for every case, even one that changes no line: the use brings its power and
        // one buff with it, and the card layer must end above the heroes.
        EXPECT_EQ(side.member().power, 7);
        EXPECT_EQ(side.leader().skillBuffs().size(), 1u);
        EXPECT_GT(scene->indexOf(scene->zizodSprite), scene->indexOf(scene->petSprite));
    }

    bool heard(const char* what) const { return std::ranges::count(handle->heard, what) > 0; }

    /// The place of each effect of the skill, in the order in which they start.
    std::vector<Point> effectsOf(const Ref<ActiveSkillResult>& result, Who who) {
        scene->skillHandle().activeSkillResultHandle(result, who);
        // The extra second keeps the line running long enough to see effects that start with its
        // last steps.
        scene->timerLine().addWait(1);
        scene->timerLine().start();
        // The list holds references, so an effect that has ended stays alive here and a new one
        // cannot be taken for it by having the same address.
        std::vector<Ref<DisplayObject>> effects;
        std::vector<Point> places;
        for (; scene->timerLine().running(); step(0.1))
            for (const auto& effect : scene->effectSprite->children())
                if (!std::ranges::count(effects, effect))
                    places.push_back(scene->placeOf(*effects.emplace_back(effect)));
        // Whatever is still playing is ended, so that the next call starts with its own effects.
        scene->cutPlaybackShort();
        return places;
    }
};

// Every case starts from a new table with 500 life on both sides. It is played once in short
// frames and once in frames of three seconds, which jump over many steps at a time and must still
// carry out each of them. A record that fits must not lead to a refresh.
TEST_F(Skills, EachResultChangesWhatItNamesAndCompletesAtAnyFrameRate) {
    using enum Who;
    // Some numbers: 117 takes 30 from the enemy and gives 9, so 470 and 509. The cost of 900 in
    // 110_2 stops at 1. In 116 the second result counts when triggerSecond is set, giving 520, and
    // is ignored otherwise. An empty card {} is 2d and rank 12 is an ace. Table cells start at 6
    // here, so cell 7 is the second card shown. In 220, [1, 0, 3, 6] swaps the player's slot 0
    // with cell 6: 9c goes to the table and Ah comes to the hand.
    const Case cases[] = {
        {"100", anti, R"("attackHp": 30)", "my life 470"},
        {"101", anti, R"("currentHp": 530)", "anti life 530"},
        {"102_2", my, R"("attackHp": 30)", "my life 470"},
        {"110_2", my, R"("attackHp": 900)", "my life 1"},
        {"112_1", my, "", ""},
        {"114_2", my, "", ""},
        {"117", my, R"("attackHp": 30, "selfIncreaseLife": 9)", "my life 509; anti life 470"},
        {"116", my,
         R"("attackSkillResult": {"skillId": 60901, "attackHp": 30}, "triggerSecond": true,
            "secondSkillResult": {"@record": "SkillResult_101", "skillId": 60021, "currentHp": 520})",
         "my life 520; anti life 470"},
        {"116", my,
         R"("attackSkillResult": {"skillId": 60901, "attackHp": 30},
            "secondSkillResult": {"@record": "SkillResult_101", "skillId": 60021, "currentHp": 520})",
         "anti life 470"},
        {"202", anti, R"("lockZizodIndexs": [3, 0])", "anti Kh# 5c 8s 8d#"},
        {"207", my, R"("lockZizodIndexs": [0, 2], "currentHp": 600)", "my life 600; my 9c# 7h As# 2d"},
        {"213", anti, R"("centerPokers": [{}, {}, {}, {}, null, {}, {}, {}, {"rank": 12}])",
         "table 2d 2d 2d 2d 2d 2d 2d Ad"},
        {"214", anti, R"("handZizodIndex": 2)", "anti Kh 5c 8s* 8d"},
        {"215", my, R"("handZizodIndex": 0, "tableZizodIndex": 6)", "my 9c* 7h# As 2d"},
        {"215", my, R"("handZizodIndex": -1, "tableZizodIndex": 7)", "table Ah Ks* 10c 9h 9s 9d Qc 4h Jd"},
        {"216", anti, R"("changeType": 2, "changeIndex": 1, "newZizod": {"rank": 12})", "my 9c Ad# As 2d"},
        {"217", anti, "", "my Kh 5c# 8s 8d; anti 9c 7h As 2d"},
        {"218", anti, R"("myPokers": [{}, {}, {}, {}], "antiPokers": [{"rank": 1}, {"rank": 2}, {"rank": 3}, {}])",
         "my 3d 4d# 5d 2d; anti 2d 2d 2d 2d"},
        {"219", anti, "", "anti Kh? 5c? 8s? 8d?"},
        {"219", my, "", ""},
        {"220", anti, R"("changeGroups": [[1, 0, 3, 6], [2, 0, 2, 3]])",
         "my Ah 7h# As 2d; anti 8d 5c 8s Kh; table 9c Ks 10c 9h 9s 9d Qc 4h Jd"},
        {"221", my, R"("lockZizodIndexs": [2, 1])", "anti Kh 5c# 8s# 8d"},
        {"221_1", my, "", "my 9c 7h As 2d"},
        {"222", my, "", "my 9c 7h As 2d"},
    };
    // play() resets an existing scene, so one has to be dealt first.
    deal();
    for (const double frame : {0.05, 3.0})
        for (const Case& one : cases) {
            play(one, frame);
            EXPECT_FALSE(heard("refresh")) << one.result;
        }
}

TEST_F(Skills, TradedCardsLeaveOneAfterTheOtherAndAllOthersStay) {
    deal(battleOfSkills());
    const auto mine = scene->my().hand().views(), theirs = scene->anti().hand().views();
    // Ranks count from 2, so {"suit": 2, "rank": 5} is the 7h that already lies in slot 1.
    // Compared with 9c 7h As 2d, just slots 0 and 3 get other cards, and the enemy's list repeats
    // the hand it has.
    const auto use = useOf("218", R"(
        "myPokers": [{}, {"suit": 2, "rank": 5}, {"suit": 3, "rank": 12}, {"rank": 1}],
        "antiPokers": [{"suit": 2, "rank": 11}, {"suit": 1, "rank": 3}, {"suit": 3, "rank": 6}, {"rank": 6}])",
                           "m1");
    scene->skillHandle().activeSkillResult2Handle(use, Who::my);
    scene->timerLine().start();
    while (scene->my().hand().at(0) == mine[0] && scene->timerLine().running()) step();
    step();
    // The distance that the old card has gone to the left of its slot. Slot 0 has set off while
    // slot 3 still gives 0, and 0.2 seconds later slot 3 has followed.
    const auto wayOf = [&](int slot) { return scene->my().hand().cardPos(slot).x - mine[slot]->x(); };
    EXPECT_GT(wayOf(0), 0);
    EXPECT_EQ(wayOf(3), 0);
    pass(0.2);
    EXPECT_GT(wayOf(3), 0);
    // Cards that stay the same must also stay the same objects, and not be replaced by equal ones.
    EXPECT_EQ(scene->my().hand().at(1), mine[1]);
    EXPECT_EQ(scene->anti().hand().views(), theirs);
}

TEST_F(Skills, WhatDoesNotFitIsPlayedAsFarAsItGoesAndTheBattleIsRefreshed) {
    using enum Who;
    // What can be used is used, and the rest is passed over. In 221 the indexes -1 and 4 lie
    // outside the hand, so slot 1 alone is locked. In 220 the first group names cell 25, off the
    // table, and the last is too short, but the second still swaps the enemy's slots 0 and 3, its
    // fifth number being ignored.
    const Case cases[] = {
        {"999", my, "", ""},
        {"213", my, R"("centerPokers": [{"rank": 12}])", "table Ad"},
        {"214", my, R"("handZizodIndex": 4)", ""},
        {"215", my, R"("handZizodIndex": -1, "tableZizodIndex": 0)", ""},
        {"216", my, R"("changeType": 9, "newZizod": {})", ""},
        {"216", my, R"("changeType": 1)", ""},
        {"218", my, R"("myPokers": [{"rank": 1}])", "my 3d 7h# As 2d"},
        {"220", my, R"("changeGroups": [[1, 0, 3, 25], [2, 0, 2, 3, 1], [1, 0]])", "anti 8d 5c 8s Kh"},
        {"221", my, R"("lockZizodIndexs": [-1, 1, 4])", "anti Kh 5c# 8s 8d"},
    };
    for (const Case& one : cases) {
        deal();
        play(one, 0.2);
        EXPECT_TRUE(heard("refresh")) << one.result << " " << one.fields;
    }

    // Neither the caster nor the skill is known here, yet the attack counts: 500 - 30 = 470. The
    // other use has no result at all and still sets the power, and as it is played last, 3
    // remains.
    const auto stranger = useOf("100", R"("attackHp": 30)", "nobody");
    stranger->skillResult->skillId = 1;
    const auto empty = useOf("100", "", "m0");
    empty->skillResult = nullptr;
    empty->currentPower = 3;
    for (const auto& use : {stranger, empty}) scene->skillHandle().activeSkillResult2Handle(use, Who::my);
    playOut(0.2);
    EXPECT_EQ(scene->anti().member().currentHp, 470);
    EXPECT_EQ(scene->my().member().power, 3);
}

TEST_F(Skills, TheBuffEffectShowsOnWhomItConcerns) {
    deal(battleOfSkills());
    // The effect is compared with the place where the hero rests, not with where its icon happens
    // to be.
    const auto at = [this](const char* petId) {
        const auto icon = scene->getPetById(petId);
        return scene->side(icon->target()).heroes().restingPlace(*icon);
    };
    EXPECT_THAT(effectsOf(useOf("103", "", "a1"), Who::anti), ElementsAre(scene->my().skillPoint()));
    EXPECT_THAT(effectsOf(useOf("201", "", "a1"), Who::anti), ElementsAre(scene->anti().skillPoint()));
    EXPECT_THAT(effectsOf(useOf("209", R"("petId": "a3")", "m1"), Who::my), ElementsAre(at("a3")));
    // The id "gone" belongs to nobody and is skipped; the other two keep the order of the list.
    EXPECT_THAT(effectsOf(useOf("208", R"("petIds": ["a4", "gone", "a0"])", "m1"), Who::my),
                ElementsAre(at("a4"), at("a0")));
    EXPECT_EQ(effectsOf(useOf("104", "", "a1"), Who::anti).size(), 5u);
    EXPECT_THAT(effectsOf(useOf("110_1", "", "a1"), Who::anti), ElementsAre());
    // The life in the result equals the present one, so there is no change to show, but the effect
    // must play all the same.
    const std::string sameLife = "\"currentHp\": " + std::to_string(scene->my().member().currentHp);
    EXPECT_THAT(effectsOf(useOf("115_2", sameLife, "m0"), Who::my), Contains(scene->my().skillPoint()));

    Many<Ref<SkillBuffDto>> buffs;
    // Two of these buffs lie on "m2" and one on "m3". Result 205 gives two effects, both at "m2":
    // one for each buff there, and none for the third.
    for (const auto& [logic, petId] : {std::pair{208, "m2"}, {104, "m3"}, {103, "m2"}}) {
        buffs.emplace_back(make<SkillBuffDto>())->skillId = skillOfLogic(logic)->id;
        buffs.back()->petId = petId;
    }
    scene->my().refreshBuffs(buffs);
    EXPECT_THAT(effectsOf(useOf("205", R"("targetType": 1)", "m1"), Who::my), ElementsAre(at("m2"), at("m2")));
}

TEST_F(Skills, BuffsThatComeLateDoNotReplaceNewerOnes) {
    deal(battleOfSkills());
    // This result brings an empty list of buffs and so takes away what the earlier skill is about
    // to add.
    const auto gone = useOf("114_2", "", "m0");
    gone->myBuffs = std::vector<Ref<SkillBuffDto>>();
    // The newer state comes once from a second skill and once from a new turn, whose refresh is a
    // step of the line and so runs after the first skill's steps.
    for (const bool byNewTurn : {false, true}) {
        scene->skillHandle().activeSkillResultHandle(useOf("201", "", "m0"), Who::my);
        if (byNewTurn)
            scene->timerLine().addFunc(0, [this] { scene->my().refreshSkillStatus(make<SkillStatusResult>()); });
        else
            scene->skillHandle().activeSkillResultHandle(gone, Who::my);
        playOut();
        // The effect is still there when the line has ended, and its buffs would come with its
        // end. The three seconds let that happen, and the leader must still have none.
        EXPECT_EQ(scene->effectSprite->count(), 1);
        pass(3);
        EXPECT_EQ(scene->my().leader().skillBuffs().size(), 0u);
    }
}

TEST_F(Skills, ACardThatIsChangingStaysFaceDownAndComesBackWhenThePlaybackIsCutShort) {
    const auto battle = battleOfSkills();
    battle->antiMember->hiddenZizod = true;
    deal(battle);
    scene->skillHandle().activeSkillResult2Handle(useOf("214", R"("handZizodIndex": 0)", "a0"), Who::anti);
    // Plays up to the moment when the card is taken from view and the effect stands in for it. The
    // loop also ends with the time line, so a card that never vanishes fails the test instead of
    // hanging it.
    scene->timerLine().start();
    while (scene->anti().hand().at(0)->visible() && scene->timerLine().running()) step();
    const auto effect = as<CombineAnimation>(scene->effectSprite->at(0));
    ASSERT_TRUE(effect);
    for (const char* layer : {"zizod1", "zizod2"}) {
        // Each layer carries a card of its own, the last child of the object that it moves. Both
        // have to be face down, or the change would give the enemy's card away.
        const auto holder = as<Container>(as<FrameTween>(effect->getAnimation(layer))->tweenObject());
        EXPECT_TRUE(as<ZizodPanel>(holder->children().back())->hidden());
    }
    // Cutting short must leave the final state: the card is visible again as a joker, still face
    // down, and the power has arrived.
    scene->cutPlaybackShort();
    EXPECT_EQ(shown(scene->anti().hand()), " Kh*? 5c? 8s? 8d?");
    EXPECT_EQ(scene->anti().member().power, 7);
}

TEST_F(Skills, ACombinedAttackShowsItsBannerThenItsNameAndTheServersLifeHolds) {
    deal(battleOfSkills());
    const auto attack = make<PetAttackResult>();
    attack->skillResult = useOf("116", R"("attackSkillResult": {"skillId": 60901, "attackHp": 30})", "m0");
    attack->skillResult->composeWith = "m2";
    attack->selfIncreaseLife = 5;
    // The own life agrees with the steps, 500 + 5 = 505. The enemy's does not: 500 - 30 gives 470,
    // but the server says 444. The server's number wins, and the difference is reported once to
    // the error log.
    attack->myHp = 505;
    attack->antiHp = 444;
    scene->timerLine().addWait(2);
    scene->skillHandle().petAttackSkillResultHandle(attack, Who::my);
    scene->timerLine().start();
    // Two of these seconds are the wait in front of the attack, so the banner is looked for 0.75
    // seconds into it; one second later the name has taken its place.
    pass(2.75);
    EXPECT_TRUE(search::first("skillBanner"));
    stage().capture();
    EXPECT_LE(stage().drawCalls(), mostDrawCalls);
    pass(1);
    EXPECT_FALSE(search::first("skillBanner"));
    EXPECT_EQ(wordsIn("mySkillTip"), "星月合击");
    playOut();
    server.settle();
    EXPECT_FALSE(scene->ui().mySkillTip->visible());
    EXPECT_EQ(scene->anti().member().currentHp, 444);
    EXPECT_EQ(timesAsked("/player/errorLog"), 1);
}

TEST_F(Skills, OnlyASkillAtTheStartOfATurnAppendsTheEndThatItDecides) {
    deal(battleOfSkills());
    BattleSkillHandle& skills = scene->skillHandle();
    // The return value tells whether the result decides the battle. Without a failId it does not,
    // even at the start of a turn.
    EXPECT_FALSE(skills.activeSkillResultHandle(useOf("102_2", "", "m0"), Who::my, true));
    // The deciding failId may also sit in the second result. "a" names the enemy as the loser, so
    // the battle is won.
    const auto second = R"("secondSkillResult": {"@record": "SkillResult_100", "failId": "a", "reward": {}})";
    EXPECT_TRUE(skills.activeSkillResultHandle(useOf("116", second, "m0"), Who::my));
    EXPECT_TRUE(heard("won"));
    // This has to be asked before the last call, since the list is not cleared in between. The
    // third argument is absent above, so the end is left to the caller; with true below it is
    // appended.
    EXPECT_FALSE(heard("end"));
    EXPECT_TRUE(skills.activeSkillResultHandle(useOf("102_2", R"("failId": "m")", "m0"), Who::my, true));
    EXPECT_TRUE(heard("lost"));
    EXPECT_TRUE(heard("end"));
}

} // namespace
} // namespace zizod

/*
 * Drives a battle scene with small records from the server and checks what the player would see,
 * hear and be able to touch. A test deals or begins a battle, changes the scene or appends steps
 * to its time line, and then lets time pass in steps. Results are read from three sides: the
 * display tree, the scene's data and the list of calls that the handle has heard. Steps appended
 * to the time line take effect once it is started and time passes, so the order of append, start
 * and pass matters throughout.
 */
#include "features/battle/battle_fixture.h"

#include "controls/display_group.h"
#include "features/battle/hud/team_info_win.h"
#include "features/battle/playback/card_steps.h"
#include "features/battle/scene/card_motion.h"
#include "features/campaign/data/instance_data.h"
#include "messages/activity.h"
#include "ui/notice.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct Table5x5 : BattleFixture {
    // An empty slot counts as not at rest, because the null card ends the condition before its
    // position is read. The place allows a deviation of 0.01, but the scale must be exactly 1, so
    // a card still shrinking from a drag or a flight does not pass.
    bool rests(CardKind kind, int index) {
        const auto card = scene->row(kind).at(index);
        const Point place = scene->row(kind).cardPos(index);
        return card && std::hypot(card->x() - place.x, card->y() - place.y) < 0.01 && card->scaleX() == 1;
    }

    /// When each of these first comes to be seen, in tenths of a second from now.
    std::vector<int> momentsOf(const std::vector<const char*>& paths) {
        // A path that never shows keeps its -1, which lets a test demand that something stays
        // away.
        std::vector<int> moments(paths.size(), -1);
        // The time line must already be running, or the loop ends at once and every moment is -1.
        // One frame is 0.02 seconds, so five make a tenth: a thing first seen in frame 62 is
        // reported as 62 / 5 = 12.
        for (int frame = 0; scene->timerLine().running(); ++frame) {
            step(0.02);
            for (size_t index = 0; index < paths.size(); ++index)
                if (moments[index] < 0 && search::first(paths[index])) moments[index] = frame / 5;
        }
        return moments;
    }
};

TEST_F(Table5x5, DealsTheTableAndBothHandsThenCallsToFight) {
    begin();
    // The table comes at once, the player's hand after 0.6 seconds, the enemy's after 1.2 and the
    // call to fight after 1.8.
    EXPECT_THAT(momentsOf({"tableCard6", "myCard0", "antiCard0", "Battle.FightEffect"}), ElementsAre(0, 6, 12, 18));
    EXPECT_THAT(handle->heard, ElementsAre("start", "complete"));
    EXPECT_EQ(namesOf(scene->my().hand()), "9c 7h As 2d");
    EXPECT_EQ(namesOf(scene->table()), namesOf(smallBattle()->tablePokers));
    EXPECT_TRUE(rests(CardKind::table, 18) && rests(CardKind::my, 0) && rests(CardKind::anti, 3));
    // A card at rest must also have the size that the layout calculates with, to within one unit.
    EXPECT_NEAR(scene->table().at(6)->zizod()->width(), ZizodPanel::uiWidth(), 1);
    EXPECT_NEAR(scene->table().at(6)->zizod()->height(), ZizodPanel::uiHeight(), 1);
}

TEST_F(Table5x5, AWaveIsAnnouncedAndTheNextOneRevivesTheEnemyUnderANewHandle) {
    const auto wave = smallBattle<PveBattleDto>();
    wave->monsterIndex = 1;
    wave->monsterCount = 2;
    begin(wave);
    // The announcement of the wave puts the table off by 1.1 seconds, and the call to fight does
    // not come at all, hence the -1.
    EXPECT_THAT(momentsOf({"Battle.RoundEffect", "tableCard6", "Battle.FightEffect"}), ElementsAre(0, 11, -1));

    // The figure is fetched before the death and checked again after the next wave, so the same
    // object has to come back to life; a second figure in its place would not satisfy the test.
    const auto figure = as<BattleSkeletalLoader>(scene->anti().leader().at(1));
    scene->anti().leader().die();
    pass(1);
    savePicture("battle-death");
    EXPECT_LE(stage().drawCalls(), mostDrawCalls);
    EXPECT_FALSE(figure->visible());

    // The reset puts another handle into `handle`, so the old one is kept here to see that it was
    // disposed.
    const auto former = handle;
    wave->monsterIndex = 2;
    // The reset is made by a step of the time line itself, so the scene is rebuilt while that line
    // is playing. The single step() carries it out before momentsOf() starts to count.
    scene->timerLine().addFunc(0, [&] { scene->resetShow(wave); });
    scene->timerLine().start();
    step();
    EXPECT_THAT(momentsOf({"Battle.EndRoundEffect"}), ElementsAre(0));
    EXPECT_TRUE(former->disposed());
    EXPECT_THAT(handle->heard, ElementsAre("start", "complete"));
    EXPECT_TRUE(figure->visible() && figure->skeleton()->isPlaying());
    // Nine table cards and two hands of four make 17; a card left over from the first wave would
    // raise the count.
    EXPECT_EQ(scene->zizodSprite->count(), 9 + 4 + 4);
}

TEST_F(Table5x5, ThePlayerIsAlwaysAtTheBottomAndTheServersRecordStaysAsItCame) {
    const auto battle = smallBattle<Pvp2BattleDto>();
    battle->battleType = Pvp2BattleDto::Pvp2BattleType_Contest;
    // The player's own id is put on the enemy's side of the record, which forces the scene to swap
    // the sides.
    battle->antiMember->id = me().id;
    deal(battle);
    // This life is set after the swap, so it lands on the member that the record calls antiMember.
    // The record must still say 1000 below, which shows that the scene changes its own data and
    // not the message.
    scene->my().setHp(5);

    EXPECT_TRUE(scene->isReversal());
    EXPECT_EQ(namesOf(scene->my().hand()), "Kh 5c 8s 8d");
    EXPECT_EQ(scene->battleResult().battleMemberDto1->id, me().id);
    EXPECT_EQ(scene->battleType(), BattleType::realTime);
    EXPECT_EQ(scene->battleTypeClassification(), Pvp2BattleDto::Pvp2BattleType_Contest);
    EXPECT_FALSE(scene->ui().skipBtn->visible() || scene->ui().chatBtn->gray());
    EXPECT_EQ(battle->antiMember->id, me().id);
    EXPECT_EQ(battle->antiMember->currentHp, 1000);
}

TEST_F(Table5x5, AResumedBattleStartsBeforeItsLastRound) {
    const auto battle = smallBattle();
    // The record is at round 2 with 400 life left. While lastRoundBattle is absent the scene
    // cannot go back, so it does not count as a replay.
    battle->roundIndex = 2;
    battle->myMember->currentHp = 400;
    battle->lastRoundResult = make<PveRoundResult>();
    begin(battle);
    EXPECT_FALSE(scene->isReplay()) << "without the state before it, there is nothing to replay it on";

    // Now the earlier state is there: the scene falls back to round 1 and to 1000 life, plays the
    // round from there, and keeps the newer record as proofreadData().
    battle->lastRoundBattle = smallBattle();
    scene->resetShow(battle);
    EXPECT_THAT(handle->heard, ElementsAre("round", "start"));
    EXPECT_EQ(scene->round(), 1);
    EXPECT_EQ(wordsIn("myParts/hpTxt"), "1000/1000");
    EXPECT_EQ(scene->proofreadData(), battle);
}

TEST_F(Table5x5, AutoPlayIsRememberedAndWaitsForTheTimeLine) {
    deal();
    // After deal() the time line is idle, so the handle hears of the change at once. After begin()
    // it is running, and the same setting yields just "start" for the time being.
    scene->myAuto(true);
    EXPECT_THAT(handle->heard, ElementsAre("auto"));

    begin();
    EXPECT_TRUE(scene->myAuto() && scene->ui().autoBtn->isSelected() && search::first("myParts/autoTip"));
    EXPECT_THAT(handle->heard, ElementsAre("start"));

    // The setting is tied to the player's id: under another id it is off, and once the first id is
    // back it is on again. std::exchange returns the old id, so that it can be restored.
    const std::string id = std::exchange(me().id, "somebody else on this machine");
    begin();
    EXPECT_FALSE(scene->myAuto());
    me().id = id;
    begin();
    EXPECT_TRUE(scene->myAuto());

    // A stored setting is not enough. While this instance has not been passed, auto play stays off
    // and its button is hidden.
    InstanceData::getInstanceById(GameInfo::config().BATTLE_AI_INSTANCE_ID)->pass = false;
    begin();
    EXPECT_FALSE(scene->myAuto() || scene->ui().autoBtn->visible());
}

TEST_F(Table5x5, ABossIsAnnouncedAfterTheDealAndAutoPlayWaitsForItsTalk) {
    const auto battle = smallBattle<PveBattleDto>();
    battle->instanceId = GameInfo::config().BATTLE_AI_INSTANCE_ID;
    InstanceData::getDetailInstanceInfoById(battle->instanceId, {scope, [](auto stage) { stage->spine = 11011; }});
    // The answer with the stage's details has to arrive before begin(), since the boss is
    // announced from them.
    server.settle();
    begin(battle);
    EXPECT_TRUE(scene->isShowDialogue());
    // Auto play is switched on while the line stands still, so the line is not what holds it back.
    // That no "auto" is heard below is due to the talk that is still open.
    scene->timerLine().stop();
    scene->myAuto(true);
    scene->timerLine().start();
    // The enemy's hand comes at 1.2 seconds as in a plain deal, and the announcement takes the
    // moment at which the call to fight would otherwise come.
    EXPECT_THAT(momentsOf({"antiCard0", "Battle.EndRoundEffect"}), ElementsAre(12, 18));
    EXPECT_THAT(handle->heard, ElementsAre("start", "start", "complete"));
    EXPECT_FALSE(scene->isShowDialogue());
}

TEST_F(Table5x5, LockedCardsStayWhenAHandIsSweptAndOnlyTheEnemysAreHidden) {
    deal();
    for (const Who who : {Who::my, Who::anti}) {
        Hand& hand = scene->side(who).hand();
        // Both hands get the same treatment with slot 1 locked. The sweep takes the other three
        // cards, and getZizod() then brings a card for slot 0 and names the locked card again for
        // slot 1, where it already lies.
        hand.setLockZizod({1});
        hand.setHiddenZizod(true);
        hand.clearZizod();
        hand.getZizod({BattleSF::getZizodDto(0, 0), hand.at(1)->zizodDto()});
        // Both hands were told to hide, yet the player's own cards stay open.
        EXPECT_EQ(hand.at(0)->hidden(), who == Who::anti);
    }
    pass(1);
    Hand& mine = scene->my().hand();
    EXPECT_EQ(namesOf(mine), "2d 7h - -");
    EXPECT_EQ(namesOf(scene->my().member().pokers), "2d 7h - -");
    // Nine cards on the table and two in each hand are left, so the swept cards must have gone
    // from the display too, and the locked one must not exist twice.
    EXPECT_EQ(scene->zizodSprite->count(), 9 + 2 + 2);

    mine.showZizodEffectId(HandleStyle::pickable);
    // A locked card takes no mark for picking, and a touch at its centre reaches the slot beneath
    // it instead of the card.
    EXPECT_EQ(mine.at(1)->handleEffectId(), HandleStyle::none);
    EXPECT_EQ(objectAt(centreOf(mine.at(0))), mine.at(0));
    EXPECT_EQ(objectAt(centreOf(mine.at(1))), mine.getPos(1));
    mine.clearZizod();
    pass(1);
    EXPECT_EQ(objectAt(centreOf(mine.getPos(0))), mine.getPos(0)) << "the leader's figure reaches over this slot";
}

TEST_F(Table5x5, APlacedCardBelongsToTheTableAndLandsOnItsCellWhateverTheStageDoes) {
    deal();
    std::vector<int> landed;
    // The event carries the cell of the first card. Although two cards are placed, one entry with
    // 10 is expected in the list.
    scene->addEventListener(scope, BattleScene::FIRST_CARD_LANDED,
                            [&](Event& event) { landed.push_back(*event.get<int>()); });
    const auto move = make<PutZizodResult>();
    // The first card's slot is not set here and comes out as slot 0: 9c goes to cell 10, and the
    // card from slot 2 goes to cell 14.
    move->tableIndex1 = 10;
    move->tableIndex2 = 14;
    move->zizodIndex2 = 2;
    appendPlacement(*scene, Who::my, move);
    scene->timerLine().start();
    pass(0.2);
    // After 0.2 seconds the flight is still going on, but the data has already given the card to
    // the table and emptied the slot.
    EXPECT_EQ(namesOf({scene->data()->tablePokers[10], scene->my().member().pokers[0]}), "9c -");

    // The stage changes its height in mid-flight, so a target fixed at the start would leave the
    // card beside its cell.
    resizeStage(highestStage);
    playOut();
    pass(0.1);
    EXPECT_THAT(landed, ElementsAre(10));
    // The mask covers the stage except for the table's area. A touch on an enemy card therefore
    // meets the mask, while one on a card of the table goes through, at both heights.
    const auto mask = scene->masks().showMask({scene->stageRect()}, {scene->table().area()});
    for (const int height : {highestStage, lowestStage}) {
        resizeStage(height);
        EXPECT_TRUE(rests(CardKind::table, 10) && rests(CardKind::table, 14) && rests(CardKind::table, 6));
        EXPECT_TRUE(rests(CardKind::my, 1) && rests(CardKind::anti, 0));
        EXPECT_NEAR(mask->bounds().width, scene->stageRect().width, 0.01);
        EXPECT_NEAR(mask->bounds().height, scene->stageRect().height, 0.01);
        EXPECT_EQ(objectAt(centreOf(scene->anti().hand().at(1))), mask);
        EXPECT_EQ(objectAt(centreOf(scene->table().at(10))), scene->table().at(10));
        EXPECT_NEAR(scene->my().heroes().icons()[0]->bounds().y, scene->my().heroes().anchor().y, 0.01);
    }
}

TEST_F(Table5x5, ACardFindsThePlaceThatItIsHeldOver) {
    deal();
    const auto card = scene->my().hand().at(0);
    // Just cells 0 and 1 are offered, with a null entry that has to be passed over. Cell 5 is
    // therefore out of reach, and indexOf() gives -1 for it.
    const std::vector<Ref<DisplayObject>> targets = {nullptr, scene->table().getPos(0), scene->table().getPos(1)};
    // The last one is held over the left part of its cell, still within reach of the neighbour.
    for (const auto& [cell, cardsAside, found] : {std::tuple{1, 0.0, 1}, {0, 0.0, 0}, {5, 0.0, -1}, {1, -0.3, 1}}) {
        const Point at = scene->table().cardPos(cell);
        // The shift is counted in card widths, so -0.3 moves the card nearly a third of its width
        // to the left, and the cell it mostly covers must still win.
        BattleSF::moveDropZizodPos(card, {at.x + cardsAside * ZizodPanel::uiWidth(), at.y}, ZizodPanel::MOVE_SCALE);
        EXPECT_EQ(scene->table().indexOf(BattleSF::distanceDetection(*card, targets)), found) << cell << cardsAside;
    }
}

TEST_F(Table5x5, TheLifeBarChangesItsColourAndWarns) {
    deal();
    // The limits are 70 and 30 percent of 1000: 700 keeps the first style and 699 does not; 300
    // does not warn and 299 does. The step from 299 up to 300 also shows that the warning is taken
    // back.
    struct {
        int life;
        const char* fill;
        bool warns;
    } const cases[] = {{700, "HpStyle0", false},
                       {699, "HpStyle1", false},
                       {299, "HpStyle2", true},
                       {300, "HpStyle1", false},
                       {0, "HpStyle2", true}};
    for (const auto& [life, fill, warns] : cases) {
        scene->my().setHp(life, true);
        pass(0.6);
        EXPECT_EQ(wordsIn("myParts/hpTxt"), std::to_string(life) + "/1000");
        EXPECT_EQ(scene->ui().myParts->hp->fillSkin()->name(), fill);
        EXPECT_EQ(scene->ui().myParts->hpWarnEffect->visible(), warns) << life;
    }
}

TEST_F(Table5x5, BuffsShowOnTheirHeroAndGlobalOnesAndBansOnTheLeader) {
    const auto battle = smallBattle();
    const auto status = make<SkillStatusResult>();
    // Adds two records that belong together: the skill goes to the enemy, and the buff that it
    // left goes to the player's status. The scene has to join them through skillId.
    const auto buff = [&](int id, const char* carrier, bool global) {
        const auto skill = battle->antiMember->extraSkills.emplace_back(make<SkillDto>());
        const auto lying = status->myBuffs.emplace_back(make<SkillBuffDto>());
        skill->id = skill->resId = lying->skillId = id;
        skill->globalBuff = global;
        // The inner assignment makes 135 the one ban, and in the same step sets its showBuff to
        // false; it must appear on the leader all the same.
        skill->showBuff = !(lying->ban = id == 135);
        skill->buffType = id < 130 ? SkillDto::BuffType_Debuff : SkillDto::BuffType_Buff;
        lying->petId = carrier;
    };
    buff(119, "m1", false);
    buff(151, "m1", false);
    buff(122, "m1", false);
    buff(153, "m1", false);
    buff(102, "m2", true);
    buff(135, "0", false);
    buff(999, "0", true);
    // This removes skill 999 while its buff stays in the status, so that buff has no skill to
    // refer to and must not show up anywhere.
    battle->antiMember->extraSkills.pop_back();
    status->validActiveSkills = {"m0"};
    deal(battle);
    scene->my().refreshSkillStatus(status);

    const auto idsOn = [](const auto& carrier) {
        std::vector<int> ids;
        for (const auto& each : carrier.skillBuffs()) ids.push_back(each.skillDto->id);
        return ids;
    };
    const auto signsOn = [](const char* hero) {
        // The search gives no promise about places, so the map sorts the signs by their x.
        std::map<double, std::string> fromTheLeft;
        for (const auto& sign : search::all(std::string(hero) + "/sign"))
            fromTheLeft[sign->x()] += as<DisplayGroup>(sign)->currentIndex() == 0 ? "good" : "bad";
        std::vector<std::string> signs;
        for (const auto& [x, sign] : fromTheLeft) signs.push_back(sign);
        return signs;
    };
    const auto& icons = scene->my().heroes().icons();
    EXPECT_THAT(idsOn(*icons[0]), IsEmpty());
    EXPECT_THAT(idsOn(*icons[1]), ElementsAre(119, 151, 122, 153));
    // The buffs came in the order bad, good, bad, good, but the signs stand with the good ones
    // first.
    EXPECT_THAT(signsOn("myHero1"), ElementsAre("good", "good", "bad", "bad"));
    EXPECT_THAT(idsOn(*icons[2]), ElementsAre(102));
    // The global 102 is listed on its hero and on the leader too; 135 is there as a ban.
    EXPECT_THAT(idsOn(scene->my().leader()), ElementsAre(102, 135));
    EXPECT_TRUE(icons[0]->validActiveSkill() && icons[0]->canActiveSkill() && !icons[1]->validActiveSkill());

    // From here on many states are piled onto one table, so that a single picture and one count of
    // draw calls cover them together.
    scene->my().hand().setLockZizod({3});
    scene->my().hand().at(0)->choose(true);
    scene->my().hand().at(1)->cardTypePrompt(BattleResult::ModelType_ROYAL_FLUSH);
    scene->my().hand().setTempJokerZizod({2}, true);
    scene->anti().hand().setHiddenZizod(true);
    scene->anti().heroes().showPetEffectId(HandleStyle::pickable);
    scene->anti().setHp(120);
    scene->anti().showSkillTip("烈焰风暴");
    scene->data()->banPoint = {0, 24};
    scene->table().refreshBanTablePos();
    scene->table().setPairLinePos({.posIndex = {0, 2, 10, 14}});
    scene->showActiveSkillDes("请选择想要丢弃的两张手牌，并抽取敌人两张手牌");
    pass(1);
    savePicture("battle-states");
    EXPECT_LE(stage().drawCalls(), mostDrawCalls);
    EXPECT_FALSE(scene->ui().antiSkillTip->bounds(scene.get()).meets(scene->table().getRectangle(4, 4)));

    // The skill stays valid but can no longer be used: the two states are separate, and the power
    // bar changes its style with the second.
    scene->my().setCanChangeJoker(false);
    EXPECT_TRUE(icons[0]->validActiveSkill() && !icons[0]->canActiveSkill());
    EXPECT_EQ(scene->ui().myParts->power->fillSkin()->name(), "PowerStyle1");
    // With active skills closed, naming "m0" in a refresh does not make its skill valid again.
    scene->openActiveSkill(false);
    scene->my().refreshPetsValidActiveSkill({"m0"});
    EXPECT_FALSE(icons[0]->validActiveSkill());
}

TEST_F(Table5x5, LeadersShowTheirTeamsAndOnlyALiveBattleHasAChat) {
    deal();
    // The record from deal() is not a live battle, so the button gives a notice instead of a chat.
    tapOn("chatBtn");
    EXPECT_EQ(FloatText::shownText(), "仅可以在即时对战中使用聊天功能");
    tapOn("antiParts/spinePos");
    settle();
    ASSERT_TRUE(openedWindow<TeamInfoWin>());
    openedWindow<TeamInfoWin>()->close();

    scene->resetShow(smallBattle<Pvp2BattleDto>());
    playOut();
    // The sayer "a" is the enemy, so the bubble belongs on that side alone.
    push(R"(BattleChatNotify {"msg": "好牌", "sayer": "a"})");
    pass(0.5);
    EXPECT_TRUE(search::first("antiBubble") && !search::first("myBubble"));

    // The second record of the same kind takes the place of a refresh: after four seconds the
    // bubble is gone, but the message is still in the chat list.
    scene->resetShow(smallBattle<Pvp2BattleDto>());
    pass(4);
    EXPECT_FALSE(search::first("antiBubble"));
    tapOn("chatBtn");
    settle();
    EXPECT_TRUE(search::first("chatList/bg")) << "a refresh must not cost the history";
}

TEST_F(Table5x5, ARecordWithNothingInItIsAnEmptyTable) {
    const auto battle = make<PartyBattleDto>();
    battle->partyId = 7;
    // Both values lie just outside the cells 0 to 24. Together with the absent members they show
    // that hurt, power and bans can be played with nobody there, and the life then reads 0/0.
    battle->banPoint = {-1, 25};
    deal(battle);
    scene->my().showHurt(5);
    scene->anti().setPower(3, true, true);
    pass(1);
    EXPECT_EQ(wordsIn("myParts/hpTxt"), "0/0");
    EXPECT_EQ(scene->battleResult().instanceId, 7);
}

} // namespace
} // namespace zizod

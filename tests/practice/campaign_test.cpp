/*
 * Plays single-player stages by sending requests and checks the replies together with the player's
 * own numbers. The shorter tests put an account into a known state with winStage or a gateway
 * command, then look at sweeps, stars, bought attempts and treasures. Two longer ones let new
 * accounts fight their way forward: one up to the first boss, the other through three areas with a
 * fixture that waits for stamina, strengthens heroes and fights. Time passes only in the skip
 * calls that take a duration, so daily renewal and stamina depend on them.
 */
#include "connector/actions/pet_action.h"
#include "connector/actions/player_action.h"
#include "connector/actions/rival_action.h"
#include "connector/actions/store_action.h"
#include "practice/auto_play_fixture.h"
#include "practice/battle/challenges.h"
#include "practice/battle/stage_rewards.h"

namespace zizod::practice {
namespace {

using Campaign = RealmFixture;

constexpr int ELITE = 20101;

TEST_F(Campaign, ASweepIsCheckedBeforeItTakesAnything) {
    login("ann");
    Visit& ann = visitOf("ann");
    // The refusals come in a fixed order, and each step below removes just the cause of the one
    // before: first the stage isn't passed, then the grade is too low, then two runs at once need
    // a higher VIP level.
    EXPECT_EQ(errorOf(PveBattleAction::clearInstance(9001, 1)), Errors::INSTANCE_NOT_PASS);
    winStage(ann, 9001, {false, false});
    EXPECT_EQ(errorOf(PveBattleAction::clearInstance(9001, 1)), Errors::CLEAR_GRADE_LIMIT);
    gateway.command("set grade 8");
    // One sweep costs 6, so 11 pays for one and leaves 5, which is too little for the next. A
    // refusal that took stamina would show in the final 5.
    gateway.command("set strength 11");
    EXPECT_EQ(errorOf(PveBattleAction::clearInstance(9001, 2)), Errors::VIP_LEVEL_LOW);
    // The huge count matters because 6 stamina times 1 << 30 no longer fits into 32 bits. It has
    // to be refused before a price is worked out.
    for (const int runs : {0, -1, 1 << 30})
        EXPECT_EQ(errorOf(PveBattleAction::clearInstance(9001, runs)), Errors::PARAM_IS_NULL_OR_ERROR);
    EXPECT_EQ(replyTo(PveBattleAction::clearInstance(9001, 1))->petOrItems.size(), 1);
    EXPECT_EQ(errorOf(PveBattleAction::clearInstance(9001, 1)), Errors::STRENGTH_NOT_ENOUGH);
    EXPECT_EQ(ann.player().strength, 5);
    // The stage was won with both further goals missed, and the sweep adds no star to that.
    EXPECT_EQ(replyTo(PveBattleAction::instanceInfo(9001))->star, 1);
}

/// He has the two heroes of the start, and nothing but what the battles themselves give.
TEST_F(Campaign, WhoHasCollectedNothingBeatsTheFirstBoss) {
    constexpr int FIRST_BOSS = 10050, PLAYERS = 10, MOST_LOSSES = 3;
    // Losses are counted over all ten players together. At the fourth the inner loop is no longer
    // entered, so the remaining stages are passed over and the check at the end fails instead of
    // the test fighting on forever.
    int lost = 0;
    for (int number = 1; number <= PLAYERS; ++number) {
        OtherPlayer player(gateway, "newcomer" + std::to_string(number));
        const Value& passed = player.visit().account().stages;
        for (const Value& stage : gateway.realm().world["stages"]["main"].items()) {
            while (!passed.has(stage["id"].toText()) && lost <= MOST_LOSSES) {
                player.replyTo(PveBattleAction::startBattle(stage["id"].whole()));
                // One skip need not end the battle, so it is repeated until the visit is no longer
                // in a fight. Only then does the stage record tell whether he won.
                player.replyTo(PveBattleAction::skip());
                while (isFighting(player.visit())) player.replyTo(PveBattleAction::skip());
                lost += !passed.has(stage["id"].toText());
            }
            if (stage["id"].whole() == FIRST_BOSS) break;
        }
    }
    EXPECT_LE(lost, MOST_LOSSES);
}

TEST_F(Campaign, GoalsOfDifferentBattlesAddUp) {
    login("ann");
    winStage(visitOf("ann"), 9001, {.second = false});
    const auto stage = replyTo(PveBattleAction::instanceInfo(9001));
    // Two stars with the second goal open and the third met. The next win is the other way round,
    // and the total of 3 shows that a goal once met isn't lost by a later win that misses it.
    EXPECT_EQ(std::tuple(stage->star, stage->star2, stage->star3), std::tuple(2, false, true));
    winStage(visitOf("ann"), 9001, {.third = false});
    EXPECT_EQ(replyTo(PveBattleAction::instanceInfo(9001))->star, 3);
}

TEST_F(Campaign, EliteAttemptsAreBoughtAsOftenAsTheVipLevelAllowsAndComeBackWithTheDay) {
    const int diamonds = login()->point;
    const auto elite = [&] { return as<BossInstanceNodeDto>(replyTo(PveBattleAction::instanceInfo(ELITE))); };
    replyTo(PveBattleAction::clearInstance(ELITE, 3));
    EXPECT_EQ(errorOf(PveBattleAction::clearInstance(ELITE, 1)), Errors::BOSS_INSTANCE_NOT_ENOUGH);
    // Three attempts are there at first and four more are bought one by one, each used up before
    // the next purchase. They cost 200 diamonds together, and the fifth purchase is refused.
    for (int i = 0; i < 4; ++i) {
        replyTo(PveBattleAction::buyBossInsttanceTimes(ELITE));
        replyTo(PveBattleAction::clearInstance(ELITE, 1));
    }
    EXPECT_EQ(errorOf(PveBattleAction::buyBossInsttanceTimes(ELITE)), Errors::BOSS_INSTANCE_BUY_TIMES_LIMIT);
    EXPECT_EQ(visitOf("veteran").player().point, diamonds - 200);
    // Once no purchase is left, the price reads 0 as well as the remaining attempts. A day later
    // they read 3 and 50.
    EXPECT_EQ(std::pair(elite()->remainCount, elite()->depletePoint), std::pair(0, 0));
    skip(std::chrono::hours(24));
    replyTo(PveBattleAction::buyBossInsttanceTimes(ELITE));
    EXPECT_EQ(visitOf("veteran").player().point, diamonds - 200) << "who has some left is sold none";
    EXPECT_EQ(std::pair(elite()->remainCount, elite()->depletePoint), std::pair(3, 50));
}

TEST_F(Campaign, ATreasureIsSoldOnceAndOnlyAfterItsBoss) {
    login("ann");
    const auto offer = replyTo(StoreAction::listTreasureStore())->itemsOf<TreasureStoreDto>().at(0);
    // The same request is sent three times: before the boss is beaten, after it, and again once
    // the treasure is bought.
    EXPECT_EQ(errorOf(StoreAction::buyTreasureStore(offer->wareId)), Errors::INSTANCE_NOT_PASS);
    winStage(visitOf("ann"), offer->instanceId);
    EXPECT_EQ(errorOf(StoreAction::buyTreasureStore(offer->wareId)), 0);
    EXPECT_EQ(errorOf(StoreAction::buyTreasureStore(offer->wareId)), Errors::INSTANCE_HAS_REWARD);
}

/// A new player who has nothing but what he wins, and what time brings.
struct NewPlayersRoad : AutoPlayFixture {
    // Stamina is waited for in steps of half an hour, so a stage is never begun without enough of
    // it. The battle is counted before it is fought, hence losses count too, while fights on the
    // ladder don't.
    bool win(int stageId) {
        while (ann.player().strength < stageOf(stageId)->needStrength) skip(std::chrono::minutes(30));
        ++battles;
        const bool won = fight(replyTo(PveBattleAction::startBattle(stageId))).won;
        if (triesOnLadder == 0 && ann.player().grade >= ann.config().LV_LIMIT_9) climb();
        return won;
    }

    /// He tries the ladder as soon as he may.
    void climb() {
        // Up to three fights, ending with the first win. The counter is above 0 afterwards
        // whatever the outcome, which keeps win() from calling this a second time.
        while (!hasClimbed && ++triesOnLadder <= 3) {
            const auto nearest = replyTo(RivalAction::rival())->competitor.at(0)->playerDto;
            hasClimbed = fight(replyTo(RivalAction::battle(nearest->id))).won;
        }
    }

    /// He tries everything; what he can't afford is refused.
    void grow() {
        for (const auto& area : replyTo(PveBattleAction::allAreaStarBox())->itemsOf<AreaStarBoxListDto>())
            for (const auto& chest : area->starBox->itemsOf<AreaStarBoxDto>())
                if (chest->state == AreaStarBoxDto::AreaStarBoxState_CANDRAW)
                    replyTo(PveBattleAction::drawAreaStarBox(area->areaId, chest->index));
        exchange(PetAction::callPet(11026));

        // This is a copy of the list, so sorting and shortening it leaves the account's own order
        // alone. The entries still point to the real heroes.
        auto heroes = ann.account().pets;
        std::ranges::stable_sort(heroes, std::greater(), [](const auto& hero) { return hero->score; });
        heroes.resize(std::min<size_t>(heroes.size(), ann.player().maxPetCount));
        // A team has five places and "0" marks an empty one: two heroes give "a,b,0,0,0".
        // maxPetCount must therefore not exceed 5.
        std::vector<std::string> team(5, "0");
        for (size_t place = 0; place < heroes.size(); ++place) {
            team[place] = heroes[place]->uniqueId;
            raise(*heroes[place]);
        }
        replyTo(PetAction::fastJoinTeam(0, join(team, ",")));
    }

    void raise(const PetDto& hero) {
        // One item of each fitting stack is used per call, and grow() calls this for the chosen
        // heroes before every attempt at a new stage.
        for (const auto& unit : Units(ann.account().packs))
            if (const auto stack = as<ZizodPackItemDto>(unit); stack && stack->item->petExpValue > 0)
                exchange(PlayerAction::useItem(stack->packId, stack->staticId,
                                               {{"petId", hero.packId}, {"itemCount", "1"}}));
        exchange(PetAction::wearRuneAll(hero.packId));
        exchange(PetAction::evolve(hero.packId));
        exchange(PetAction::upgradeStar(hero.packId));
        // The loop runs over a copy of the skill list, because the requests inside it may change
        // the hero's own.
        for (const auto& own : std::vector(hero.skills))
            exchange(PetAction::updateSkill(hero.uniqueId, own->skill->id));
    }

    // Declared before the visit because members are initialised in this order and the login has to
    // come first. The numbers stay those of the login, which lets the test compare his power at
    // the end with them.
    const Ref<ZizodPlayerDto> atStart = login("ann");
    Visit& ann = visitOf("ann");
    int battles = 0, triesOnLadder = 0;
    bool hasClimbed = false;
};

TEST_F(NewPlayersRoad, LeadsThroughTheFirstThreeAreas) {
    constexpr int mostBattles = 180; // The stamina of two days.
    const auto areas = replyTo(PveBattleAction::allInstances())->areas->itemsOf<AreaDto>();
    std::vector<int> won;
    for (const auto& area : {areas.at(0), areas.at(1), areas.at(2)}) {
        for (const auto& stage : area->instances) {
            // The comma makes him strengthen his team before each try, and the result of win()
            // alone decides whether he repeats.
            while (grow(), !win(stage->id)) {
                ASSERT_LT(battles, mostBattles) << "stuck at " << stage->id << " on level " << ann.player().grade;
                // He goes back for experience and gear, to each stage in its turn.
                for (int i = 0; i < 4 && !won.empty(); ++i) win(won[battles % won.size()]);
            }
            won.push_back(stage->id);
        }
    }
    RecordProperty("battles", battles);
    RecordProperty("level", ann.player().grade);
    EXPECT_TRUE(replyTo(PveBattleAction::allInstances())->areas->itemsOf<AreaDto>().at(2)->pass);
    EXPECT_GT(ann.player().capability, 4 * atStart->capability);
    EXPECT_TRUE(hasClimbed);
}

} // namespace
} // namespace zizod::practice

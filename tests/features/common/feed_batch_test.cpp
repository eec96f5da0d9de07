/*
 * Tests feeding potions in a batch that counts ahead of the server. Adding a potion changes the
 * batch's own experience and stock at once, while the backpack keeps its number until the server
 * has answered. The batch is sent when its eater is full and takes no more until then.
 */
#include "features/common/feed_batch.h"

#include "features/player_fixture.h"
#include "game/data/back_pack_data_model.h"
#include "game/data/pet_team_data.h"

namespace zizod {
namespace {

constexpr int HEALER = 11026, LEADER = 11021, POTION = 40011, POTION_GIVES = 60;

struct Feeding : PlayerFixture {
    static int held() { return BackPackDataModel::getItemNum(POTION); }
    // Sets the experience so that exactly `missing` points are lacking to the hero's next level.
    static FeedBatch::Eater eater(int staticId, int missing) {
        const auto hero = PetTeamData::getPetByStaticId(staticId);
        return {{{"petId", hero->packId}}, hero->updateExp - missing, hero->updateExp};
    }

    std::string answers;
    FeedBatch batch{&ZizodItemDto::petExpValue, {scope, [this](bool taken) { answers += taken ? "taken" : "lost"; }}};
};

TEST_F(Feeding, RunsAheadOfTheServerAndIsSentWhenTheEaterIsFull) {
    const int before = held();
    // With 61 points missing and 60 to a potion, the first leaves 1 open and the second fills the
    // eater and sends the batch.
    batch.serve(eater(HEALER, POTION_GIVES + 1));
    EXPECT_TRUE(batch.add(POTION));
    EXPECT_EQ(batch.experience(), batch.eater().updateExp - 1);
    EXPECT_EQ(batch.left(POTION), before - 1);
    EXPECT_FALSE(batch.isSent());

    EXPECT_TRUE(batch.add(POTION));
    EXPECT_TRUE(batch.isFull() && batch.isSent());
    EXPECT_FALSE(batch.add(POTION)) << "the answer is awaited";
    const auto another = eater(LEADER, 1);
    batch.serve(another);
    EXPECT_EQ(batch.experience(), another.exp) << "the batch is the former eater's";
    EXPECT_EQ(held(), before);

    server.settle();
    EXPECT_EQ(answers, "taken");
    EXPECT_EQ(held(), before - 2);
    EXPECT_EQ(batch.left(POTION), before - 2);
}

} // namespace
} // namespace zizod

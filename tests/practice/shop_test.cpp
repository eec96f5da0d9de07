/*
 * Sends shop requests to a practice gateway as the player "veteran" and checks replies, error
 * codes, ticket counts and pushed messages. Time passes through skip(), so free draws, store hours
 * and the merchant's stay can be tested without waiting. Pushes are gathered by collect(), which
 * is set up before the actions that cause them. The last test runs two gateways in turn on one
 * storage to see what is kept.
 */
#include "practice/realm_fixture.h"

#include "connector/actions/store_action.h"
#include "messages/mail.h"
#include "messages/vip.h"
#include "platform/temporary_storage.h"

namespace zizod {
namespace {

using namespace std::chrono_literals;
using practice::Errors;
using Store = OccultStoreDto;

constexpr int HERO_TICKET = 40037, RUNE_TICKET = 40032;

struct PracticeShop : RealmFixture {
    PracticeShop() { login("veteran"); }

    practice::Visit& veteran() { return visitOf("veteran"); }
    // Gives null if the reply is of another type, such as an error. Where a refusal is expected,
    // the tests therefore use errorOf instead.
    Ref<BuyPetDto> draw(int type) { return as<BuyPetDto>(exchange(StoreAction::buyPet(type))); }
    Ref<Store> store(int group) { return replyTo(StoreAction::singleOccultStoreDto(group)); }
    void command(const std::string& line) {
        gateway.command(line);
        settle();
    }
};

TEST_F(PracticeShop, EveryTenthDrawIsSure) {
    draw(StorePetDto::BuyPetType_Party);
    for (int i = 0; i < 4; ++i) {
        const auto reply = draw(StorePetDto::BuyPetType_Party10);
        ASSERT_EQ(reply->petOrItemDto->addPackUnit.size(), 10u);
        // One single draw came first, so the first ten are draws 2 to 11 and index 8 is draw 10;
        // in the next ten it is draw 20. After 11 draws, 9 remain until the next sure one, which
        // is the drawCount checked below.
        EXPECT_THAT(reply->petOrItemDto->addPackUnit[8]->staticId, testing::AnyOf(31002, 31032));
        EXPECT_EQ(reply->drawCount, 9);
    }
    EXPECT_EQ(errorOf(StoreAction::buyPet(StorePetDto::BuyPetType_Party10)), Errors::POINT_NOT_ENOUGH);
    EXPECT_EQ(errorOf(StoreAction::buyPet(6)), Errors::PARAM_IS_NULL_OR_ERROR);
}

TEST_F(PracticeShop, FreeDrawsComeBackWithTimeAndLightTheDot) {
    const auto labels = collect<LabelDto>();
    const auto dots = [&] {
        std::vector<bool> told;
        for (const auto& label : *labels)
            if (label->labelType == LabelDto::LabelEnum_CallHero) told.push_back(label->hasChange);
        return told;
    };
    for (const int type : {0, 0, 1, 1}) draw(type);
    EXPECT_EQ(veteran().owned(RUNE_TICKET), 11);
    EXPECT_EQ(veteran().owned(HERO_TICKET), 6);
    skip(10min);
    // The dot goes out when the free draws are used and lights again within ten minutes. The order
    // of the two messages counts, not just their number.
    EXPECT_THAT(dots(), testing::ElementsAre(false, true));
    EXPECT_EQ(draw(0)->cdTime->lowPetFreeTimes, 3);
    skip(24h * 30);
    EXPECT_EQ(draw(1)->cdTime->highPetFreeTimes, 2);
    EXPECT_EQ(veteran().owned(HERO_TICKET), 6);
}

TEST_F(PracticeShop, TheLessonsDrawIsFreeAndCountsAsAnyOtherAndComesOnce) {
    const auto lesson = [this] { return as<BuyPetForNewbieDto>(exchange(StoreAction::buyPet(-1))); };
    EXPECT_EQ(lesson()->petOrItemDto->addPackUnit.at(0)->staticId, 11003);
    // A second request for the lesson's draw brings the status Done and no further hero.
    EXPECT_EQ(lesson()->status, BuyPetForNewbieDto::BuyPetForNewbieStatus_Done);
    EXPECT_EQ(veteran().owned(HERO_TICKET), 7);
    EXPECT_EQ(draw(1)->drawCount, 8);
    EXPECT_EQ(veteran().owned(HERO_TICKET), 6) << "the free draw was used up";
}

TEST_F(PracticeShop, AStoreSellsEachWareOnceUntilItsHour) {
    const auto buy = StoreAction::buyOccultStoreItem(Store::StoreGroup_Rival, 1);
    EXPECT_EQ(errorOf(buy), 0);
    EXPECT_EQ(errorOf(buy), Errors::OCCULT_STORE_ITEM_SOLD);
    EXPECT_EQ(errorOf(StoreAction::buyOccultStoreItem(Store::StoreGroup_Rival, 9)),
              Errors::OCCULT_STORE_ITEM_NOT_EXIST);
    EXPECT_EQ(errorOf(StoreAction::buyOccultStoreItem(6, 1)), Errors::OCCULT_STORE_NOT_OPEN);
    // Stops one minute short of the hour to show that the ware is still sold; the next minute
    // renews it. This relies on the clock starting six hours before the store's hour.
    skip(6h - 1min);
    EXPECT_TRUE(store(Store::StoreGroup_Rival)->items[0]->sold);
    skip(1min);
    const auto renewed = store(Store::StoreGroup_Rival);
    EXPECT_FALSE(renewed->items[0]->sold);
    EXPECT_EQ(renewed->items.size(), 8u);
    EXPECT_NEAR(renewed->oddRefreshTime, 8 * 3600, 30);
}

TEST_F(PracticeShop, AllPlayersShareTheDiscountStoresStock) {
    // Three other players use up the ware. The veteran has bought none and is still refused, so
    // the stock cannot be counted per player.
    const auto buy = StoreAction::buyOccultStoreItem(Store::StoreGroup_Discount, 1);
    for (const char* name : {"ann", "bob", "cid"}) {
        OtherPlayer other(gateway, name);
        other.visit().player().grade = 12;
        EXPECT_TRUE(other.replyTo(buy));
    }
    EXPECT_EQ(errorOf(buy), Errors::DISCOUNT_STORE_CANNOT_BUY);
    EXPECT_EQ(errorOf(StoreAction::refreshOccultStore(Store::StoreGroup_Discount)),
              Errors::OCCULT_STORE_CANNOT_REFRESH);
}

TEST_F(PracticeShop, TheWorldsPeopleBuyDiscountsButLeaveTheLastPiece) {
    const auto piecesLeft = [this] {
        int pieces = 0;
        // Holds the reply in a variable while the loop runs. Before C++23, a temporary inside the
        // range expression would be destroyed before the first pass.
        const auto wares = store(Store::StoreGroup_Discount);
        for (const auto& ware : wares->items) pieces += ware->count;
        return pieces;
    };
    const int atFirst = piecesLeft();
    skip(20min);
    const int later = piecesLeft();
    EXPECT_LT(later, atFirst);
    EXPECT_GT(later, 8);
    skip(90min);
    for (int i = 0; i < 3; ++i, skip(1min)) EXPECT_GE(piecesLeft(), 8);
    EXPECT_EQ(errorOf(StoreAction::buyOccultStoreItem(Store::StoreGroup_Discount, 2)), 0);
}

TEST_F(PracticeShop, TheMerchantStaysAnHourADayAndForGoodWithAHighVip) {
    const auto notices = collect<StartTempStoreNotify>();
    const auto winAndWait = [this](Ms time) {
        veteran().happened(practice::Event::battle);
        skip(1s);
        skip(time);
        return store(Store::StoreGroup_Occult)->open;
    };
    EXPECT_EQ(errorOf(StoreAction::buyOccultStoreItem(Store::StoreGroup_Occult, 1)), Errors::OCCULT_STORE_NOT_OPEN);
    EXPECT_TRUE(winAndWait(59min));
    // A second win does not prolong the stay: 59 and 2 minutes, with a second after each win, pass
    // the hour. It brings no notice either, as the count of two after the next day's win shows.
    EXPECT_FALSE(winAndWait(2min));
    skip(24h);
    EXPECT_TRUE(winAndWait(1s));
    EXPECT_EQ(notices->size(), 2u);
    command("topup 206");
    EXPECT_TRUE(winAndWait(48h));
}

TEST_F(PracticeShop, APaymentBringsDiamondsAndAtANewLevelItsPrivileges) {
    const auto levels = collect<VipDto>();
    const auto letters = collect<MailDto>();
    // A reference, so later checks see the player as the payments leave him. The earlier values
    // have to be copied into the numbers below before the first command.
    const ZizodPlayerDto& player = veteran().player();
    const int diamonds = player.point, stamina = player.maxStrength;
    command("topup 202");
    EXPECT_EQ(player.point, diamonds + 640);
    EXPECT_TRUE(levels->empty());
    EXPECT_EQ(errorOf(StoreAction::buyItem(8)), Errors::VIP_LEVEL_LOW);

    command("topup 206");
    ASSERT_EQ(levels->size(), 1u);
    EXPECT_EQ(levels->front()->name, "VIP8");
    EXPECT_EQ(levels->front()->buyPoint, 5230 + 300 + 6480);
    EXPECT_GT(player.maxStrength, stamina);
    EXPECT_THAT(letters->at(0)->context, testing::HasSubstr("VIP8"));
    EXPECT_EQ(errorOf(StoreAction::buyItem(8)), 0);
    EXPECT_EQ(errorOf(StoreAction::buyItem(8)), Errors::STORE_BUY_TIMES_OUT);
}

TEST(PracticeShopOnDisk, PurchasesAndCountersOutliveTheGateway) {
    const TemporaryStorage disk;
    for (const bool first : {true, false}) {
        // Each pass has its own gateway, gone before the next one opens, while the storage outside
        // the loop remains. Purchases succeed in the first pass and must fail in the second, and
        // the draw counter goes on from 9 to 8.
        GatewayFixture run({.accounts = disk.path()});
        run.login("veteran");
        EXPECT_EQ(!as<ErrorResponse>(run.exchange(StoreAction::buyItem(1))), first);
        for (const int group : {Store::StoreGroup_Rival, Store::StoreGroup_Discount})
            EXPECT_EQ(!as<ErrorResponse>(run.exchange(StoreAction::buyOccultStoreItem(group, 1))), first);
        EXPECT_EQ(as<BuyPetDto>(run.exchange(StoreAction::buyPet(1)))->drawCount, first ? 9 : 8);
    }
}

} // namespace
} // namespace zizod

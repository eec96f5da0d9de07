/*
 * Checks holders of game data without opening a window, by feeding them raw constants, rows or
 * chat lines and reading back values or events. Time is driven by hand: the server's clock is set
 * through the player's data and the frames are stepped through Loop.
 */
#include "features/chat/data/chat_data_model.h"
#include "features/growth/data/destined_utensil_util.h"
#include "features/shop/data/limit_store_data.h"
#include "platform/loop.h"
#include "shell/signed_in.h"

namespace zizod {

namespace {

using Holders = SignedIn;

// Works on a copy of the player's data and hands it in through the setter. With tm_isdst at -1,
// mktime itself decides about summer time.
void setServerClockToHalfPast(int hour) {
    std::tm local{.tm_min = 30, .tm_hour = hour, .tm_mday = 15, .tm_mon = 0, .tm_year = 126, .tm_isdst = -1};
    const auto player = make<ZizodPlayerDto>(*PlayerInfo::playerDto());
    player->serverTime = static_cast<int>(std::mktime(&local));
    PlayerInfo::playerDto(player);
}

TEST_F(Holders, DiscountHoursOpenAndCloseByTheServersClock) {
    setServerClockToHalfPast(12);
    constants().DISCOUNT_STORE_REFRESH_TIME = "19,9,12,18,99";
    Heard heard({LimitStoreData::SHOW_OR_HIDE_ZHEKOU.name});
    LimitStoreData::setZheKouTime();
    // The repeated call must add no events; the count of 7 below would show them.
    LimitStoreData::setZheKouTime();

    std::string openAtHalfPast;
    Loop::get().step(2);
    for (int hour = 0; hour < 24; ++hour) {
        openAtHalfPast += std::any_cast<bool>(heard.lastData) ? 'x' : '.';
        Loop::get().step(3600);
    }
    // The first sign is 12:30, so places 6, 7 and 21 are 18:30, 19:30 and 9:30. The 99 opens
    // nothing.
    EXPECT_EQ(openAtHalfPast, "x.....xx.............x..");
    // Opened at 12, 18, 9 and 12 again, closed at 13, 20 and 10; between 18 and 19 nothing is
    // sent.
    EXPECT_EQ(heard.take().size(), 7u);
}

TEST_F(Holders, ADiscountHourThatEndedWhileTheFramesStoodStillIsClosed) {
    constants().DISCOUNT_STORE_REFRESH_TIME = "12";
    Heard heard({LimitStoreData::SHOW_OR_HIDE_ZHEKOU.name});
    for (const int hour : {12, 14}) {
        setServerClockToHalfPast(hour);
        LimitStoreData::setZheKouTime();
        Loop::get().step(2);
        EXPECT_EQ(std::any_cast<bool>(heard.lastData), hour == 12);
    }
}

TEST_F(Holders, AFosteringsCostsAreToldApartByTheirItem) {
    constants().FATE_WEAPON_PAY_ITEM_ID = 77;
    StaticFateWeaponFoster row;
    row.fosterPay = "0:2:30,1:77:4,broken,0:1:500,1:78:9";
    const DestinedUtensilVO costs(row);
    // Item 77 is the pay item and gives 4, while 78 and the malformed part are passed over.
    EXPECT_EQ(std::tuple(costs.duPay, costs.moneyPay, costs.pointPay), std::tuple(4, 500, 30));
}

TEST_F(Holders, ChatKeepsItsNewestLinesAndThePlayersOwn) {
    for (int i = 0; i < 32; ++i)
        ChatDataModel::receive(*filled<ChannelTalk>([i](auto& line) {
            line.type = ChannelTalk::ChannelType_WorldChannel;
            line.sayerId = i % 2 ? "other" : "me";
            line.message = R"({"content": ")" + std::to_string(i) + R"("})";
        }));
    ChatDataModel::removeLinesOf({"me", "other"});
    ASSERT_EQ(ChatDataModel::word().size(), 15u);
    EXPECT_EQ(ChatDataModel::word().front()->content.at(0).content, "2");
    EXPECT_EQ(ChatDataModel::getMsgByPlayeridFromTheWord("me"), ChatDataModel::word().front());
    EXPECT_FALSE(ChatDataModel::getMsgByPlayeridFromTheWord("other"));
}

} // namespace

} // namespace zizod

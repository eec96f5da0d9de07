/*
 * Plays the friends' panel of the chat: the order of the list, gifts of stamina, applications,
 * deletion and the popup about a player. Taps go through touch, which waits for replies and
 * movements, and the results are read from labels, buttons and the client's model. The numbers
 * build on the practice account's twelve friends, of whom 2073 has a gift waiting at the start.
 */
#include "chat_fixture.h"

#include "controls/zizod_button.h"
#include "features/chat/data/friends_data_model.h"
#include "features/chat/friend_rows.h"
#include "features/chat/open_chat.h"
#include "ui/notice.h"

namespace zizod {
namespace {

struct Friends : ChatFixture {
    Friends() { touch("friendBtn"); }

    static bool enabled(const char* path) { return as<ZizodButton>(search::first(path))->isEnabled(); }
};

TEST_F(Friends, GiftsComeFirstThenWhoIsOnlineThenWhoWasSeenLast) {
    std::string order;
    for (const auto& player : FriendsDataModel::getFriends()) order += player->id + " ";
    EXPECT_EQ(order, "2073 2011 2036 2042 2056 2039 2020 2009 2047 2041 2006 2012 ");

    const std::pair<const char*, const char*> cases[] = {
        {"0", "在线"}, {"1", "1分钟前"}, {"180000", "3分钟前"}, {"5400000", "1小时前"}, {"129600000", "1天前"}};
    // The absence is in milliseconds and rounded down, but to no less than a minute: 1 gives one
    // minute, 5400000 is an hour and a half and gives one hour, and 129600000 is a day and a half
    // and gives one day.
    for (const auto& [absence, words] : cases) {
        FriendPlayerDto player;
        player.lastLoginTime = absence;
        EXPECT_EQ(lastSeenText(player), words);
    }
}

TEST_F(Friends, StaminaIsGivenAndTakenOnceEach) {
    const int stamina = me().strength;
    touch("friend2073/agreeBtn");
    touch("friend2073/giveBtn");
    EXPECT_EQ(me().strength, stamina + 5);
    // Both buttons are spent, and tapping them must not also open the popup of the row they lie
    // in.
    EXPECT_FALSE(enabled("friend2073/agreeBtn") || enabled("friend2073/giveBtn") || shows("playerInfo"));
    // Both labels read 19/20, one gift given and one taken out of twenty each.
    EXPECT_EQ(wordsIn("giveTxt") + wordsIn("TakeinTxt"), "19/2019/20");
    touch("fastAssceptStrBtn");
    EXPECT_EQ(FloatText::shownText(), "没有可领取的体力");

    // Those who have had theirs don't use up the gifts that are left.
    FriendsDataModel::snsDto()->lavePresent = 2;
    touch("fastPresentStrBtn");
    // 2073 has had a gift already and costs nothing, so the two that are left go to the next in
    // the list, 2011 and 2036.
    EXPECT_THAT(FriendsDataModel::snsDto()->presentFriends, testing::ElementsAre("2073", "2011", "2036"));
    touch("friend2042/giveBtn");
    EXPECT_EQ(FloatText::shownText(), "今日赠送体力次数已达上限");

    console("skip 5");
    step();
    EXPECT_TRUE(enabled("friend2011/agreeBtn"));
    touch("fastAssceptStrBtn");
    // The 5 from before and 15 more, which is three gifts' worth.
    EXPECT_EQ(me().strength, stamina + 20);
    EXPECT_FALSE(FriendsDataModel::haveUnclaimedStrength());
}

TEST_F(Friends, ApplicationsAreAnsweredAndAFriendCanBeDeleted) {
    EXPECT_TRUE(shows("FriendsPanel/tips"));
    touch("friendApplyBtn");
    // Makes the next request fail, so the first answer changes nothing and the count stays at 3.
    // Repeating it must work.
    console("refuse");
    touch("applicant2071/agreeBtn");
    EXPECT_EQ(wordsIn("friendApplyBtn"), "好友申请(3)");
    touch("applicant2071/agreeBtn");
    touch("applicant2067/repuls");
    EXPECT_EQ(wordsIn("friendListBtn") + wordsIn("friendApplyBtn"), "好友列表13/50好友申请(1)");
    EXPECT_FALSE(shows("applicant2071") || shows("applicant2067"));

    touch("friendListBtn");
    touch("friend2073/info");
    touch("deleteBtn");
    touch("~确定");
    // The deleted friend takes the unclaimed gift along, so nothing is left to claim.
    EXPECT_FALSE(shows("playerInfo") || shows("friend2073") || FriendsDataModel::haveUnclaimedStrength());
    EXPECT_EQ(wordsIn("friendListBtn"), "好友列表12/50");
}

TEST_F(Friends, AnOpenListIsFetchedAnewAfterALogin) {
    enter();
    comeToRest();
    // Once when the panel opened and once more after the new login.
    EXPECT_EQ(timesAsked("/sns/snsDto"), 2);
    EXPECT_TRUE(shows("friend2073"));
}

TEST_F(Friends, ThePopupSumsTheTeamAndOffersFriendshipToStrangersOnly) {
    // A card without a team opens no popup.
    const auto card = make<TargetInfoDto>();
    openPlayerInfo(card);
    comeToRest();
    EXPECT_FALSE(shows("playerInfo"));

    const auto hero = make<BattleMemberUnitDto>();
    hero->attack = INT32_MAX;
    card->battleMemberDto = make<BattleMemberDto>();
    // Gaps in the team are allowed and the heroes keep their places, so the second place stays
    // empty. The sum expected below is twice INT32_MAX, 4294967294: it doesn't fit into 32 signed
    // bits, and the hero in the sixth place isn't counted.
    card->battleMemberDto->units = {hero, nullptr, hero, nullptr, nullptr, hero};
    // The player himself, a friend and a stranger; only the last may be offered friendship.
    for (const auto& [id, stranger] : {std::pair(me().id, false), {"2073", false}, {"2001", true}}) {
        card->battleMemberDto->id = id;
        openPlayerInfo(card);
        comeToRest();
        EXPECT_EQ(enabled("addFriendBtn"), stranger) << id;
        EXPECT_EQ(wordsIn("playerInfo/att"), "4294967294");
        EXPECT_TRUE(shows("hero2") && !shows("hero1"));
        touch("playerInfo/closeBtn");
    }
}

} // namespace
} // namespace zizod

/*
 * Checks the window for picking a friend to chat with: how it sorts and places the names, whom it
 * lets the player pick, and what becomes of a reply that comes too late. The first test fills the
 * friends' model by hand and needs no server; the second signs in to the practice server.
 */
#include "features/chat/data/chat_data_model.h"
#include "features/chat/data/friends_data_model.h"
#include "features/chat/my_friends_selector.h"
#include "platform/run_until.h"
#include "practice/gateway_fixture.h"
#include "ui/builder/common_uis.h"
#include "ui/screen_fixture.h"

namespace zizod {
namespace {

// The name serves as the id too. A last login of "0" means online; other values are the
// milliseconds since.
Ref<FriendPlayerDto> friendNamed(const std::string& name, const char* lastLogin) {
    const auto player = make<FriendPlayerDto>();
    player->id = player->nickname = name;
    player->lastLoginTime = lastLogin;
    return player;
}

using FriendSelectorTest = ScreenFixture;

TEST_F(FriendSelectorTest, OnlineFriendsComeFirstAndOnlyTheyCanBePicked) {
    const auto sns = make<SnsDto>();
    // The model keeps this very object, so friends added afterwards are seen by the window. The
    // absent one is added first, so the order on screen must come from sorting.
    FriendsDataModel::keep(sns);
    sns->friends.push_back(friendNamed("Away", "86400000"));
    sns->friends.push_back(friendNamed("Here", "0"));
    sns->friends.back()->battleMemberDto = make<BattleMemberDto>();
    sns->friends.back()->battleMemberDto->zelt_vip_level = 3;

    const auto selector = open<MyFriendsSelector>();
    const Point here = centreOf(search::first("~Here")), away = centreOf(search::first("~Away"));
    EXPECT_LT(here.y, away.y);
    EXPECT_GT(here.x, away.x) << "a member's name makes room for the badge";

    tapAt(away);
    EXPECT_TRUE(search::first("~该好友不在线！"));
    EXPECT_TRUE(selector->shown());
    tapAt(here);
    EXPECT_EQ(ChatDataModel::chosenPartner()->id, "Here");
    EXPECT_TRUE(selector->disposed());
}

TEST_F(FriendSelectorTest, AReplyAfterClosingIsStillKept) {
    GatewayFixture server;
    server.login();
    bool loaded = false;
    // With the layout loaded beforehand the window shows at once, and can be closed while its
    // request for the friends is still under way.
    CommonUIs::load(scope, {UI10482::LAYOUT}, [&] { loaded = true; });
    ASSERT_TRUE(runUntil([&] { return loaded; }));
    const auto selector = openWindow<MyFriendsSelector>();
    ASSERT_TRUE(selector->shown());
    selector->close();
    server.settle();
    EXPECT_TRUE(FriendsDataModel::snsDto());
}

} // namespace
} // namespace zizod

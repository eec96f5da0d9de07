/*
 * Tests chat, friendships and gifts of stamina between the logged-in player, a second player "ann"
 * and the realm's own people. Requests go through the gateway; replies are checked at once, pushed
 * messages after settle() or skip() has let them arrive. What one player does is also checked from
 * the other's side. LivelySocial runs the same setup with people who act unasked.
 */
#include "practice/realm_fixture.h"

#include "connector/actions/pet_action.h"
#include "connector/actions/player_action.h"
#include "connector/actions/sns_action.h"
#include "practice/answers/friendships.h"
#include "rules/massage_data.h"

namespace zizod {
namespace {

using namespace std::chrono_literals;
using practice::Errors;

struct Social : RealmFixture {
    explicit Social(practice::Gateway::Options options = {}) : RealmFixture(std::move(options)) {}

    // Members are initialised in this order, after the base class: ann needs the gateway, and
    // annsId needs ann. Moving annsId above ann would read an object that does not exist yet.
    Ref<ZizodPlayerDto> me = login();
    OtherPlayer ann{gateway, "ann"};
    const std::string annsId = ann.visit().id();

    std::string saying(const std::string& words) const { return zMsg(*me, {{words}}); }
    void befriendAnn() {
        EXPECT_EQ(errorOf(SnsAction::sendInviteFriend("ann")), 0);
        EXPECT_TRUE(ann.replyTo(SnsAction::replyInviteFriend(me->id, 1)));
    }
};

TEST_F(Social, ALineReachesItsChannelWithItsTrueSender) {
    const auto heard = collect<ChannelTalk>();
    // The text was made by saying() from the veteran's data, though ann sends it. The receiver
    // must nevertheless find ann's own id, name and level in it.
    ann.exchange(PlayerAction::talkToChannel(1, saying("I am the veteran")));
    EXPECT_EQ(errorOf(PlayerAction::talkToChannel(4, saying("guild only"))), 0);
    EXPECT_FALSE(ann.replyTo(PlayerAction::talkToChannel(4, saying("let me in"))));
    EXPECT_EQ(errorOf(PlayerAction::privateChat(annsId, "", saying("psst"))), 0);
    settle();

    ASSERT_EQ(heard->size(), 2u);
    const auto forged = MassageData::read(*heard->front());
    EXPECT_EQ(std::tuple(forged->sayerId, forged->name, forged->level), std::tuple(annsId, "ann", 1));
    ASSERT_EQ(ann.pushes<ChannelTalk>().size(), 2u);
    EXPECT_EQ(ann.pushes<ChannelTalk>().back()->type, -1);
    EXPECT_EQ(replyTo(PlayerAction::getChatCache())->itemsOf<ChannelTalk>().back()->sayerName, "ann");
}

TEST_F(Social, WhatBreaksARuleIsRefused) {
    // The temporary player is destroyed at the end of this statement, so "away" is known to the
    // realm but no longer online. The string is a copy and stays valid.
    std::string awayId = OtherPlayer(gateway, "away").visit().id();
    EXPECT_EQ(errorOf(SnsAction::sendInviteFriend("ann")), 0);
    // The invitation just sent makes the second one to ann a repeat. It runs from the veteran to
    // her, so he cannot accept it himself, and they are not friends yet.
    const std::pair<GeneralRequest, int> cases[] = {
        {PlayerAction::talkToChannel(1, "{"), Errors::PARAM_IS_NULL_OR_ERROR},
        {PlayerAction::talkToChannel(3, saying("as the system")), Errors::PARAM_IS_NULL_OR_ERROR},
        {PlayerAction::talkToChannel(1, saying(std::string(141, 'a'))), Errors::PARAM_IS_NULL_OR_ERROR},
        {PlayerAction::privateChat(awayId, "", saying("hi")), Errors::PLAYER_NOT_ONLINE},
        {PlayerAction::changeNickName("官方客服"), Errors::PARAM_IS_NULL_OR_ERROR},
        {SnsAction::sendInviteFriend("ann"), Errors::HAS_INVITE_AGAIN},
        {SnsAction::sendInviteFriend("nobody"), Errors::PLAYER_NOT_EXIST},
        {SnsAction::replyInviteFriend(annsId, 1), Errors::FRIENDID_NOT_EXIST},
        {SnsAction::presentStrength(annsId), Errors::FRIENDID_NOT_EXIST},
        {SnsAction::acceptStrength("2011"), Errors::ACCEPT_STRENGTH_ERROR},
        {PetAction::petInfo("2001", "2002-1"), Errors::PET_NOT_EXIST},
    };
    for (const auto& [request, error] : cases) EXPECT_EQ(errorOf(request), error) << request.action;
}

TEST_F(Social, FriendsGiveOnceADayAndHearOfEachOther) {
    befriendAnn();
    // Three ids give one gift: ann's second mention and 2001 are left out without failing the
    // whole request.
    EXPECT_EQ(replyTo(SnsAction::presentStrengths(annsId + "," + annsId + ",2001"))->items.size(), 1u);
    EXPECT_EQ(errorOf(SnsAction::presentStrength(annsId)), Errors::PRESENT_STRENGTH_SAME_FRIEND);
    const int stamina = ann.visit().player().strength;
    EXPECT_TRUE(ann.replyTo(SnsAction::acceptStrength(me->id)));
    EXPECT_FALSE(ann.replyTo(SnsAction::acceptStrength(me->id)));
    EXPECT_EQ(ann.visit().player().strength, stamina + 5);
    skip(24h);
    EXPECT_EQ(errorOf(SnsAction::presentStrength(annsId)), 0);

    login();
    EXPECT_EQ(ann.pushes<FriendStatusNotify>().size(), 2u);
    // Raises the grade directly on the player, without a request. The notice to ann is checked
    // after the next request, whose own subject does not matter here.
    ++visitOf("veteran").player().grade;
    replyTo(SnsAction::removeFriends("2011"));
    EXPECT_EQ(ann.pushes<FriendUpgradeNotify>().size(), 1u);

    replyTo(SnsAction::removeFriends(annsId));
    EXPECT_EQ(ann.pushes<RemoveFriendNotify>().size(), 1u);
    EXPECT_THAT(ann.replyTo(SnsAction::snsDto())->acceptFriends, testing::Not(testing::Contains(me->id)));
    EXPECT_FALSE(practice::areFriends(ann.visit(), visitOf("veteran")));
}

TEST_F(Social, PeopleAcceptGiveBackAndAnswer) {
    const auto added = collect<NewFriendNotify>();
    const auto gifts = collect<PresentStrengthNotify>();
    const auto lines = collect<ChannelTalk>();
    replyTo(SnsAction::sendInviteFriend("焚天"));
    skip(3s);
    ASSERT_EQ(added->size(), 1u);
    EXPECT_EQ(added->front()->friendPlayerDto->lastLoginTime, "0");
    replyTo(SnsAction::presentStrength("2002"));
    replyTo(PlayerAction::privateChat("2002", "", saying("hi")));
    for (int i = 0; i < 3; ++i) replyTo(PlayerAction::talkToChannel(4, saying("hello?")));
    skip(5s);
    EXPECT_EQ(gifts->size(), 1u);
    // Three are the player's own lines to channel 4, at indexes 0 to 2. The private answer follows
    // at 3 and the answer from a member of his guild at 4.
    ASSERT_EQ(lines->size(), 5u);
    EXPECT_EQ(lines->at(3)->sayerName, "焚天");
    EXPECT_EQ(gateway.realm().player(lines->at(4)->sayerId).player().sociatyId, me->sociatyId);
}

TEST_F(Social, PeopleWhoStayAwayComeBack) {
    const auto away = [&](const char* id) { return toNumber(replyTo(SnsAction::friendInfo(id))->lastLoginTime); };
    const double usual = away("2006");
    EXPECT_GT(usual, 0);
    // Nine days do not change how long he is said to have been away. The gift brings him back,
    // after which the figure falls below a minute.
    skip(9 * 24h);
    EXPECT_EQ(away("2006"), usual);
    replyTo(SnsAction::presentStrength("2006"));
    skip(6s);
    EXPECT_LT(away("2006"), 60'000) << "he has just given back";
}

struct LivelySocial : Social {
    LivelySocial() : Social({.lively = true}) {}
};

TEST_F(LivelySocial, PeopleTalkApplyAndGiveOfTheirOwnAccord) {
    const auto lines = collect<ChannelTalk>();
    const auto gifts = collect<PresentStrengthNotify>();
    const auto applications = collect<InviteDto>();
    // Turns down one application first, so the single one counted at the end is new. The loop then
    // passes 65 times 40 seconds, a little over 43 minutes, in short steps.
    replyTo(SnsAction::replyInviteFriend("2071", 0));
    for (int i = 0; i < 65; ++i) skip(40s);
    for (const int channel : {1, 4, -1}) EXPECT_GT(std::ranges::count(*lines, channel, &ChannelTalk::type), 1);
    EXPECT_EQ(gifts->size(), 3u);
    EXPECT_EQ(applications->size(), 1u);
}

} // namespace
} // namespace zizod

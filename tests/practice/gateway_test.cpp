/*
 * Drives a gateway inside the test's own process through the client's connector and holds its
 * answers against the rules of the game. Typically a test logs a player in, brings his account
 * into a known state by console commands or direct writes, sends requests, and compares the reply,
 * the account and the pushes. collect() has to come before whatever causes a push, and settle()
 * before the push is read, because a reply does not prove that the pushes have arrived. Three
 * tests walk through the list of request kinds instead, so that a kind added there is taken in
 * without a test of its own.
 */
#include "connector/actions/data_cache_action.h"
#include "connector/actions/login_action.h"
#include "connector/actions/newbie_action.h"
#include "connector/actions/party_action.h"
#include "connector/actions/pet_action.h"
#include "connector/actions/player_action.h"
#include "connector/actions/pve_battle_action.h"
#include "connector/actions/pvp_qualifying_action.h"
#include "connector/actions/rival_action.h"
#include "connector/actions/sns_action.h"
#include "connector/actions/store_action.h"
#include "connector/connector_socket.h"
#include "connector/request_list.h"
#include "platform/run_until.h"
#include "platform/temporary_storage.h"
#include "practice/answers.h"
#include "practice/realm_fixture.h"
#include "wire/message_body.h"

namespace zizod {
namespace {

using practice::Errors;
using testing::ElementsAre;

struct PracticeGateway : RealmFixture {
    /// Those of a ready reply that depends on them.
    static std::vector<Value> knownArguments(const RequestKind& kind) {
        // A map with "@record" is itself the reply. A map without it holds one reply for each
        // argument, and its first key is then an argument that is sure to have one.
        const Value& ready = practice::World::get().ready(kind.path);
        if (!ready.isMap() || ready.has("@record")) return {};
        return {ready.members().at(0).first};
    }
    Ref<PackUnitDto> stackOf(int staticId) {
        // The reply is held by the loop's own variable; going through the packs of a temporary
        // would leave them dangling. The first stack with this id is returned, or an empty
        // reference.
        for (const auto backpack = replyTo(PlayerAction::backpack()); const auto& unit : backpack->packs)
            if (unit->staticId == staticId) return unit;
        return {};
    }
    /// A second link, beside the client's own.
    Ref<ConnectorSocket> anotherLink() {
        // A copy of the settings, so the client's own link is untouched. The link is returned only
        // after the wait for the join, as nothing can be written to it sensibly before.
        auto settings = config();
        settings.tgw = true;
        const auto link = make<ConnectorSocket>(settings);
        link->connect();
        EXPECT_TRUE(runUntil([&] { return link->state() == ConnectorStatus::JOINED; }));
        return link;
    }
};

TEST_F(PracticeGateway, ANewNameCreatesItsRoleAndStartsFresh) {
    connect();
    // Connected but not logged in: what belongs to a player is refused, while the general
    // configuration is answered. An empty id from getAccount2() means that the name has no role
    // yet.
    EXPECT_EQ(errorOf(PlayerAction::backpack()), Errors::PLAYER_NOT_EXIST);
    EXPECT_EQ(replyTo(DataCacheAction::getData())->configDto->RECOVER_STRENGTH_TIME, 6);
    EXPECT_EQ(replyTo(LoginAction::getAccount2("ann", "1", ""))->id, "");

    const auto create = [](const char* nickname, int look) {
        return LoginAction::createPlayer2("ann", nickname, look, "", "1", "", "");
    };
    // Nickname and look are refused one at a time with the other one valid, and neither attempt
    // leaves a role behind, or the third call would fail. Once it has succeeded, the same account
    // cannot have a second role.
    EXPECT_EQ(errorOf(create("皓月城主", 10003)), Errors::NICKNAME_EXIST);
    EXPECT_EQ(errorOf(create("安安", 11005)), Errors::FASHION_IS_NULL);
    const auto player = replyTo(create("安安", 10003));
    EXPECT_EQ(errorOf(create("再来", 10003)), Errors::ACCOUNT_EXIST);

    EXPECT_EQ(player->grade, 1);
    EXPECT_NEAR(player->serverTime, Loop::get().date(), 1);
    EXPECT_THAT(player->newbieStep, testing::StartsWith("10;"));
    EXPECT_EQ(replyTo(LoginAction::playerSummary(true))->godsoul->inFashionId, 10003);
    EXPECT_EQ(replyTo(LoginAction::getAccount2("ann", "1", ""))->id, player->id);
    // The id must belong to the account's name; a foreign one is treated like a missing player.
    EXPECT_EQ(errorOf(LoginAction::login2("1", "ann", "", "")), Errors::PLAYER_NOT_EXIST);

    EXPECT_TRUE(replyTo(PvpQualifyingAction::accpetInviteDto())->items.empty());

    replyTo(NewbieAction::clickOpenFunction(2));
    // The places are counted from 0, so function 2 is the third number.
    EXPECT_EQ(replyTo(NewbieAction::openFunctionEffectState())->stateStr, "0;0;1;0;0;0;0;0;0;0;0;0;0;0;0;0;0;0");
}

TEST_F(PracticeGateway, ShortRecordsOfTheWorldArriveWhole) {
    EXPECT_EQ(login()->grade, 45);
    // The veteran has each function opened, where a new role starts with zeros.
    EXPECT_EQ(replyTo(NewbieAction::openFunctionEffectState())->stateStr, "1;1;1;1;1;1;1;1;1;1;1;1;1;1;1;1;1;1");

    const auto mine = replyTo(PetAction::myPets());
    const auto hero = mine->pets->itemsOf<PetDto>().at(0);
    EXPECT_EQ(mine->teams->teams.at(0)->teamMemberDtos.at(0), hero);
    EXPECT_EQ(hero->spine, 11021);
    EXPECT_EQ(hero->skills.at(0)->skill->grade, 43);
    EXPECT_NE(hero->skills.at(0)->skill->name, "");
    EXPECT_EQ(hero->quality->needRune.at(0)->rune->index, 1);
    EXPECT_EQ(hero->quality->needRune.at(5)->rune->index, 0);
    EXPECT_EQ(hero->equips.at(0)->name, "锋芒符文");
    EXPECT_EQ(as<ZizodPackItemDto>(stackOf(40008))->item->name, "低级体力药水");

    const auto rival = replyTo(RivalAction::topCompetitor())->itemsOf<RivalPlayerDto>().at(0)->playerDto;
    EXPECT_EQ(rival->name, "皓月城主");
    EXPECT_EQ(rival->units.at(0)->icon, 11026);

    const auto areas = replyTo(PveBattleAction::allInstances())->areas->itemsOf<AreaDto>();
    EXPECT_TRUE(areas.front()->instances.at(0)->pass);
    EXPECT_FALSE(areas.back()->pass);
}

TEST_F(PracticeGateway, EveryRequestGetsItsReplyOrAReasonedRefusal) {
    login();
    for (const RequestKind& kind : requestKinds()) {
        // Kinds that the gateway does not know how to answer are passed over. For the rest a
        // refusal is fine as long as it has a code and a message, since the arguments are mostly
        // left out.
        if (!gateway.realm().answers.canAnswer(kind.path)) continue;
        Request<GeneralResponse> request(kind.path, knownArguments(kind));
        if (kind.name == "verifySdkLogin") request.params = {1, "{}"};

        const auto reply = exchange(request);
        if (const auto error = as<ErrorResponse>(reply)) {
            EXPECT_TRUE(error->errorCode != 0 && !error->message.empty()) << kind.path;
        } else {
            EXPECT_TRUE(reply->recordType().is(*kind.reply)) << kind.path << ": " << reply->className();
        }
    }
    // Here the argument decides the class of the reply, which is why the class name is compared.
    EXPECT_EQ(exchange(StoreAction::buyPet(1))->className(), "BuyPetDto");
    EXPECT_EQ(exchange(StoreAction::buyPet(-1))->className(), "BuyPetForNewbieDto");
}

TEST_F(PracticeGateway, WhatMayBeSentAgainHasNoPrice) {
    login();
    // Turns wealth and backpack into one text, read from the gateway's account and not from a
    // reply, so that any change of them shows as a difference.
    const auto belongings = [&] {
        const auto account = gateway.account("veteran");
        const ZizodPlayerDto& player = *account->player;
        return dump(Value::list({player.money, player.point, player.strength, player.arenaPoint, player.contribute,
                                 Value::list({account->packs.begin(), account->packs.end()})}));
    };
    const std::string before = belongings();
    for (const RequestKind& kind : requestKinds()) {
        // A repeatable request may be sent twice when an answer is lost, so running it must not
        // cost or give anything.
        if (!kind.repeatable || !gateway.realm().answers.canAnswer(kind.path)) continue;
        Request<GeneralResponse> request(kind.path, knownArguments(kind));
        // Without known arguments each int becomes 1 and the others stay empty, so that the
        // request has its full number of parameters.
        if (request.params.empty())
            for (const auto& parameter : kind.parameters)
                request.params.push_back(parameter.type == "int" ? 1 : Value());
        exchange(request);
        // Stops at the first difference, because all later comparisons with the same text would
        // fail as well.
        ASSERT_EQ(belongings(), before) << kind.path;
    }
}

TEST_F(PracticeGateway, EveryReadyReplyIsOfItsRequestsClass) {
    const auto& world = practice::World::get();
    for (const RequestKind& kind : requestKinds()) {
        const Value& ready = world.ready(kind.path);
        if (ready.isNone()) continue;
        const bool byArgument = ready.isMap() && !ready.has("@record");
        // A reply that depends on no argument still needs one round: Members(1) is a list with a
        // single empty pair, which makes the argument none.
        for (const auto& [argument, plain] : byArgument ? ready.members() : Value::Members(1)) {
            const auto reply = world.readyReply(kind.path, argument);
            EXPECT_TRUE(reply && reply->recordType().is(*kind.reply)) << kind.path << " " << argument;
        }
    }
}

TEST_F(PracticeGateway, AnAnsweredFriendRequestLeavesTheList) {
    login();
    const auto waiting = [&] { return replyTo(SnsAction::inviteList())->itemsOf<InviteDto>(); };
    const auto before = waiting();
    // The index refers to the list as it was at the beginning, so it keeps its meaning while the
    // gateway's list shrinks. Action 1 accepts and 0 declines.
    const auto answer = [&](int index, int action) {
        return SnsAction::replyInviteFriend(before.at(index)->inviterId, action);
    };
    const auto accepted = as<InviteDto>(exchange(answer(0, 1)));
    ASSERT_TRUE(accepted);
    EXPECT_EQ(accepted->inviterName, before[0]->inviterName);
    EXPECT_EQ(errorOf(answer(1, 0)), 0);
    // An invitation can be answered once; afterwards it is gone, even if it was declined.
    EXPECT_EQ(errorOf(answer(1, 1)), Errors::FRIENDID_NOT_EXIST);

    EXPECT_EQ(waiting().size(), before.size() - 2);
    EXPECT_EQ(replyTo(SnsAction::friendInfo(before[0]->inviterId))->nickname, before[0]->inviterName);
    EXPECT_EQ(errorOf(SnsAction::friendInfo(before[1]->inviterId)), Errors::FRIENDID_NOT_EXIST);
}

TEST_F(PracticeGateway, BuyingStaminaCostsMoreEachTimeAndIsPushed) {
    const auto player = login("ann");
    const auto wealth = collect<WealthNotify>();
    const auto stamina = collect<StrengthNotify>();
    // A new role has full stamina, so there is nothing to buy until it is lowered.
    EXPECT_EQ(errorOf(StoreAction::buyStrength()), Errors::STENGTH_IS_FULL);

    // The limit is set to 4, which leaves one purchase after the three in the loop.
    gateway.account("ann")->player->vipDto->buyStrengthMaxTimes = 4;
    for (const int price : {20, 20, 40}) {
        gateway.command("set strength 10");
        replyTo(StoreAction::buyStrength());
        settle();
        // The record from the login serves as the expected balance: each round takes the price off
        // it inside the comparison.
        EXPECT_EQ(wealth->back()->point, player->point -= price);
        // 10 and the 80 that were bought make 90, which is below the cap, so nothing is cut off.
        EXPECT_EQ(stamina->back()->strength, 90);
    }
    // The fourth purchase costs 40. With 39 it is refused, and the one diamond given next is just
    // enough.
    gateway.command("set point 39");
    EXPECT_EQ(errorOf(StoreAction::buyStrength()), Errors::POINT_NOT_ENOUGH);
    gateway.command("give 2 1");
    EXPECT_EQ(errorOf(StoreAction::buyStrength()), 0);
    // Lowered once more, so that the refusal can only come from the number of purchases and not
    // from full stamina.
    gateway.command("set strength 10");
    EXPECT_EQ(errorOf(StoreAction::buyStrength()), Errors::STORE_BUY_STENGTH_TIMES_OUT);
}

TEST_F(PracticeGateway, StaminaGrowsToItsCapAndTheDayTurns) {
    login("ann");
    const auto stamina = collect<StrengthNotify>();
    const auto days = collect<ServerTimeNotify>();
    gateway.command("set strength 10");
    gateway.command("set buyStrengthTimes 2");
    // A point takes 360 seconds. After 780 seconds two have grown, 10 to 12, and 60 seconds of the
    // third have gone by, which leaves 300 seconds, or 300'000 milliseconds.
    Loop::get().step(2 * 360 + 60);
    settle();
    EXPECT_EQ(stamina->back()->strength, 12);
    EXPECT_NEAR(stamina->back()->recoverTime, 300'000, 1000);

    days->clear();
    // 25 hours would bring 250 points, far more than the 88 that are missing, so growth stops at
    // 100 and no time of recovery is left. A midnight lies within any 25 hours, and it sets the
    // purchases back to 0.
    Loop::get().step(25 * 3600);
    settle();
    EXPECT_EQ(stamina->back()->strength, 100);
    EXPECT_EQ(stamina->back()->recoverTime, 0);
    EXPECT_EQ(days->size(), 1);
    EXPECT_EQ(gateway.account("ann")->player->buyStrengthTimes, 0);
}

TEST_F(PracticeGateway, ExperienceRaisesLevels) {
    login("ann");
    const auto levels = collect<ExpNotify>();
    gateway.command("give 6 5");
    gateway.command("give 6 30");
    settle();
    ASSERT_EQ(levels->size(), 2);
    EXPECT_FALSE(levels->at(0)->upgrade);
    // The second gift raises two levels at once. Of the 35 points given, 4 remain at grade 3, so
    // the first two levels took 31.
    const ExpNotify& raised = *levels->at(1);
    EXPECT_TRUE(raised.upgrade);
    EXPECT_THAT((std::array{raised.grade, raised.exp, raised.maxExp, raised.maxStrength}), ElementsAre(3, 4, 27, 102));
}

TEST_F(PracticeGateway, UsedItemsLeaveTheBackpackAndTheirContentsEnterIt) {
    login("ann");
    const auto pack = stackOf(43011);
    const auto use = [&](const char* count) {
        return PlayerAction::useItem(pack->packId, 43011, {{"itemCount", count}});
    };
    // He has a single one, so two are a shortage. The counts below are judged as wrong parameters
    // instead, 2000000000 too, although it still fits into an int.
    EXPECT_EQ(errorOf(use("2")), Errors::ZIZOD_ITEM_NOT_ENOUGH);
    for (const char* senseless : {"-1", "0", "2000000000"})
        EXPECT_EQ(errorOf(use(senseless)), Errors::PARAM_IS_NULL_OR_ERROR) << senseless;

    const auto bundle = replyTo(use("1"))->petOrItemDto;
    // The last of the stack is used, so its pack is deleted while three others change.
    EXPECT_THAT(bundle->backpackChange->deletePacks, ElementsAre(pack->packId));
    EXPECT_EQ(bundle->backpackChange->modifyPacks.size(), 3);
    EXPECT_EQ(stackOf(40008)->count, 3);
    EXPECT_EQ(gateway.account("ann")->player->money, 25000);
    // The pack itself is gone now, so this is a missing item and no longer a shortage.
    EXPECT_EQ(errorOf(use("1")), Errors::ITEM_NOT_EXIST);
}

TEST_F(PracticeGateway, ANameIsJudgedAlikeWhicheverWayItComes) {
    constexpr int RENAME_CARD = 40015;
    login("ann");
    // Enough diamonds and a card, so that a refusal below can only be about the name.
    gateway.command("give 2 1000");
    gateway.command("give " + std::to_string(RENAME_CARD) + " 1");
    const auto card = stackOf(RENAME_CARD);
    // Nothing but spaces, 25 letters, and a name that poses as official customer service. Each
    // goes through all three ways: the card, the plain renaming and a new role.
    for (const char* name : {"   ", "abcdefghijklmnopqrstuvwxy", "官方客服"}) {
        EXPECT_NE(errorOf(PlayerAction::useItem(card->packId, RENAME_CARD, {{"nickname", name}})), 0) << name;
        EXPECT_NE(errorOf(PlayerAction::changeNickName(name)), 0) << name;
        EXPECT_NE(errorOf(LoginAction::createPlayer2("bob", name, 10003, "", "1", "", "")), 0) << name;
    }
    // The refused attempts have not used up the only card. The spaces around the name are cut off
    // before it is stored.
    EXPECT_EQ(errorOf(PlayerAction::useItem(card->packId, RENAME_CARD, {{"nickname", " 新的名字 "}})), 0);
    EXPECT_EQ(gateway.account("ann")->player->nickname, "新的名字");
}

TEST_F(PracticeGateway, AccountsOutliveTheGatewayOnDisk) {
    const TemporaryStorage disk;
    std::string id;
    {
        GatewayFixture first({.accounts = disk.path()});
        // The name looks like a path. It must lead to the same account after a restart, whatever
        // file the account is kept in.
        id = first.login("../ann")->id;
        first.replyTo(PartyAction::getKeyReward("XINGPAI666"));
        // Together these would make the account's file too large to be read again.
        first.exchange(PlayerAction::changeNickName(std::string(LARGEST_MESSAGE / 2, 'a')));
        first.exchange(NewbieAction::saveNewbieStep(std::string(LARGEST_MESSAGE / 2, 'b')));
    }
    GatewayFixture second({.accounts = disk.path()});
    // bob comes first on purpose of the check: if ids were counted from the start again, he would
    // get the one that belongs to the stored account.
    EXPECT_NE(second.login("bob")->id, id);
    const auto player = second.login("../ann");
    EXPECT_EQ(player->id, id);
    EXPECT_EQ(player->point, 400);
    // Sent by this fixture, but through the one global connector, which second.login() has linked
    // to the second gateway. The key was used before the restart and stays used.
    EXPECT_EQ(errorOf(PartyAction::getKeyReward("XINGPAI666")), Errors::KEY_IS_USED);
    EXPECT_EQ(replyTo(PetAction::myPets())->pets->items.size(), 3);
}

TEST_F(PracticeGateway, ASecondLoginEndsTheFirst) {
    const auto player = login("ann");
    const auto told = collect<DuplicateLoginNotify>();

    const auto other = anotherLink();
    // Packed and written by hand, because ConnectorManager serves only the client's own link.
    other->writePacket(1, Forward{packMessage(make<GeneralRequest>(LoginAction::login2(player->id, "ann", "", "")))});
    settle();

    EXPECT_EQ(told->size(), 1);
    // The first link is still open but no longer stands for a player.
    EXPECT_EQ(errorOf(PlayerAction::backpack()), Errors::PLAYER_NOT_EXIST);
}

TEST_F(PracticeGateway, TheConsoleTroublesOnlyTheRequestItNames) {
    login("ann");
    // A refusal holds for one request: the next myPets() is answered as usual. All that follows
    // the path is the message, its space included.
    gateway.command("refuse /pet/myPets 不 行");
    gateway.command("delay 0.5 /player/backpack");
    gateway.command(R"(reply /rival/lastQuota LastRivalQuotaDto {"quota": 9})");
    EXPECT_EQ(replyTo(RivalAction::lastQuota())->quota, 9);
    EXPECT_EQ(as<ErrorResponse>(exchange(PetAction::myPets()))->message, "不 行");
    EXPECT_EQ(errorOf(PetAction::myPets()), 0);

    const Ms asked = Loop::get().now();
    // The delay is given in seconds, so 0.5 means at least 500 milliseconds between asking and
    // receiving.
    EXPECT_GE(replyTo(PlayerAction::backpack())->received - asked, Ms(500));

    // Unknown commands and classes, broken or unfitting JSON, and missing or wrong values all have
    // to throw.
    for (const char* line : {"dance", "push Nothing", "push LabelDto {\"colour\": 1}", "push LabelDto [", "delay soon",
                             "reply /a/b LogoutNotify", "give 99999 1", "set vipDto null"})
        EXPECT_ANY_THROW(gateway.command(line)) << line;
}
TEST_F(PracticeGateway, AFloodOnOneLinkStarvesNoOther) {
    login("ann");
    const auto other = anotherLink();
    int flood = 0;
    gateway.onRequest = [&](const GeneralRequest& request) { flood += request.action == "/pet/myPets"; };
    const Bytes request = packMessage(make<GeneralRequest>(PetAction::myPets()));
    // All thousand are written before the loop steps again, so they lie waiting when the client's
    // request arrives.
    for (int i = 0; i < 1000; ++i) other->writePacket(1, Forward{request});
    replyTo(PlayerAction::backpack());
    // Fewer than 100 of them may be served before the client has its reply. Afterwards all of them
    // must still get their turn, so none is dropped.
    EXPECT_LT(flood, 100);
    EXPECT_TRUE(runUntil([&] { return flood == 1000; }));
}

} // namespace
} // namespace zizod

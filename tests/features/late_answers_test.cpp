/*
 * Checks what the client does with answers that come very late. Each test holds one path back for
 * 33 seconds, looks shortly before the answer and again after it. Three tables drive most of it:
 * deeds must still be told, offers must vanish from their page without a new window, and drafts
 * typed in the meantime must stay. The OldQuestions tests cover answers that something newer has
 * overtaken. The helpers before the tables bring the player to the page where the request is made.
 */
#include "connector/actions/expedition_action.h"
#include "connector/actions/pve_battle_action.h"
#include "controls/text_input.h"
#include "features/activities/activities_fixture.h"
#include "features/activities/data/mail_data_manager.h"
#include "features/activities/open_activities.h"
#include "features/arena/room/pvp_arena_wait_win.h"
#include "features/battle/hud/min_chat_win.h"
#include "features/campaign/open_campaign.h"
#include "features/chat/add_friend_win.h"
#include "features/city/open_city.h"
#include "features/guild/guild_steps.h"
#include "features/guild/open_guild.h"
#include "features/heroes/enchant/upgrade_rune_scene.h"
#include "features/heroes/open_heroes.h"
#include "features/items/bag/change_name_win.h"
#include "features/items/open_items.h"
#include "game/data/back_pack_data_model.h"
#include "game/data/pet_team_data.h"
#include "messages/world_boss.h"
#include "practice/account.h"
#include "practice/hero_numbers.h"

namespace zizod {
namespace {

constexpr auto OWN_GUILD = "/sociaty/sociatyInfo";

/// What the player does, and how the client then tells that it was done.
struct Deed {
    const char* name;
    const char* path;
    std::function<void()> act;
    std::function<bool()> isDone;
    // Runs before the path is held back. A deed that needs no preparation can leave it out.
    std::function<void(PlayerFixture&)> prepare = [](auto&) {};
};

// The veteran is in a guild, and one can be founded only after leaving it.
void leaveGuild(PlayerFixture& game) {
    SociatyData::quitSociaty();
    game.comeToRest();
}

// The deed counts as done when no mail is left, so there must be exactly one letter. The list is
// fetched again because the change was made at the gateway.
void getOneLetter(PlayerFixture& game) {
    game.server.gateway.change([](practice::Visit& visit) {
        visit.account().mails.clear();
        visit.mail("week");
    });
    MailDataManager::getList();
    game.comeToRest();
}

const Deed deeds[] = {
    {"LeavesHisGuild", "/sociaty/quit", SociatyData::quitSociaty, [] { return !SociatyData::hasSociaty(); }},
    {"FoundsAGuild", "/sociaty/createSociaty", [] { SociatyData::createSociaty("晨星", 1); }, SociatyData::hasSociaty,
     leaveGuild},
    {"TakesWhatALetterBrings", "/mail/getMailAttachment",
     [] { MailDataManager::takeAttachments(MailDataManager::mails().front()->id, {}); },
     [] { return MailDataManager::mails().empty(); }, getOneLetter},
};

struct LateAnswers : PlayerFixture, testing::WithParamInterface<Deed> {};

TEST_P(LateAnswers, TellWhatHeHasDone) {
    GetParam().prepare(*this);
    server.gateway.delay(Ms(33000), GetParam().path);
    GetParam().act();
    // One second before the answer is due; the next wait ends two seconds after it.
    pass(32);
    EXPECT_FALSE(GetParam().isDone());
    pass(3);
    EXPECT_TRUE(GetParam().isDone());
}
// The names become parts of test names, so within a table they must be unique and made of letters,
// digits or underscores.
INSTANTIATE_TEST_SUITE_P(Of, LateAnswers, testing::ValuesIn(deeds), [](auto& deed) { return deed.param.name; });

// Sets the text directly, without keys. The field must already be on screen.
void type(const char* field, const char* text) { as<TextInput>(search::first(field))->text(text); }

/// What a page offers until he has done it.
struct Offer {
    const char* name;
    const char* path;
    std::function<void(PlayerFixture&)> open;
    std::vector<const char*> taps; ///< The last one asks the server.
    const char* offered;
};

// The post is taken before the page opens, so that the page is built with what a chairman may do.
void leadGuild(PlayerFixture& game, void (*open)(), std::initializer_list<const char*> taps) {
    takePost(game, SociatyDto::PostType_CHAIRMAN);
    open();
    tapThrough(game, taps);
}

void writeNotice(PlayerFixture& game) {
    leadGuild(game, openGuild, {"btn_changeNotice"});
    type("noticeEditor/lbl_notice", "今晚搬家");
}

// One sweep uses up the attempts, after which fightBtn leads to the question whether to buy more.
// The window on top is closed to get back to the stage.
void useUpEliteAttempts(PlayerFixture& game) {
    openStage(20101, Highlight::yes);
    game.comeToRest();
    game.pass(1.5);
    game.tapAndWait("sweepBtn2");
    WindowBase::opened().back()->close();
}

void findAnAxe(PlayerFixture& game) {
    showActivity(game, 2);
    game.tapAndWait("findBtn");
    game.pass(1);
}

// The requests go to the server directly and in the order of the game: lock a team, enter stage
// 101, skip its battle. Only then does the expedition open, with the chest 102 within reach.
void reachAChest(PlayerFixture& game) {
    game.server.replyTo(ExpeditionAction::lockPetTeam());
    game.server.replyTo(PveBattleAction::enterExpedition(101));
    game.server.replyTo(PveBattleAction::skip());
    openExpedition();
}

void chooseARune(PlayerFixture&) {
    const auto novice = PetTeamData::getPetByStaticId(Veteran::NOVICE);
    openRuneDetail(novice->quality->needRune[2], novice, 2);
}

// The slot is made to need 50403 and the bag gets one 50303, its material, so the window shows 1/1
// and can merge. The leader is looked up after the change, to pass on the new rune.
void chooseARuneToMerge(PlayerFixture& game) {
    constexpr int SLOT = 5;
    game.prepare([](practice::Visit& visit) {
        practice::ownHero(visit, Veteran::LEADER)->quality->needRune[SLOT] =
            as<PackRuneDto>(visit.world.unit(50403, 1));
        visit.give(50303, 1);
    });
    const auto leader = PetTeamData::getPetByStaticId(Veteran::LEADER);
    openRuneMerge(leader->quality->needRune[SLOT], leader, SLOT);
}

void chooseAName(PlayerFixture& game) {
    game.showCity();
    openOwnInfo();
    game.comeToRest();
    game.tapAndWait("btn_changeName");
    type("changeName/lbl_name", "新月");
}

// The player enters again after the gift, and only then is the card read from the bag.
void chooseANameForACard(PlayerFixture& game) {
    game.console("give 40015 1");
    game.enter();
    game.open<ChangeNameWin>(BackPackDataModel::getZizodBackpackDto(40015));
    type("changeTxt", "新月");
}

void nameAFriend(PlayerFixture& game) {
    game.open<AddFriendWin>();
    type("inputTxt", "焚天");
}

// Tapping the material chooses it, and the chosen one offers a way to remove it, which is what the
// offer looks for.
void chooseMaterials(PlayerFixture& game) {
    game.open<UpgradeRuneScene>()->selectHero(PetTeamData::getPetByStaticId(Veteran::LEADER));
    game.tapAndWait("icon0");
    game.tapOn("material40022/shownIcon");
}

void talkInBattle(PlayerFixture& game) {
    // The reply to the chat request is laid down beforehand, as there is no real battle to send
    // it.
    game.console(R"(reply /pvpbattle/chat BattleChatNotify {"msg": "好"})");
    game.open<MinChatWin>(make<MinChatData>("7"));
    type("inputTxt", "好");
}

void queue(PlayerFixture& game) {
    game.showCity();
    PvpArenaWaitWin::openPvpWait({WaitOrigin::tournament});
}

// The text in offered must be on the page while the answer is out and gone afterwards. For a rune
// it is the 1/1 of its material, for a line in battle the typed text, for a notice the old
// wording.
const Offer offers[] = {
    {"AFind", "/party/findAxeConfirm", findAnAxe, {"yesBtn"}, "yesBtn"},
    {"AnotherRoll", "/party/tryFindAxeDto", findAnAxe, {"noBtn"}, "noBtn"},
    {"AChest", "/expedition/openBox", reachAChest, {"container/102"}, "container/~开启"},
    {"TheVanguard", "/expedition/rush", [](auto&) { openExpedition(); }, {"rushBtn", "btn_fight"}, "btn_fight"},
    {"AHerosRune", "/pet/wearRune", chooseARune, {"equipBtn"}, "equipBtn"},
    {"ANewName", "/player/changeNickName", chooseAName, {"btn_ok", "button0"}, "changeName/btn_ok"},
    {"ANameCard", "/player/useItem", chooseANameForACard, {"comfirmBtn"}, "comfirmBtn"},
    {"AFriendship", "/sns/sendInviteFriend", nameAFriend, {"addBtn"}, "addFriend/addBtn"},
    {"TheExpeditionsTeam",
     "/expedition/lockPetTeam",
     [](auto&) { openExpedition(); },
     {"container/101", "btn_fight"},
     "btn_fight"},
    {"TheMaterialsOfARune", "/pet/mergeRune", chooseARuneToMerge, {"togetherBtn"}, "togetherIcons/~1/1"},
    {"TheMaterialsOfAnEnchantment", "/pet/upgradeRune", chooseMaterials, {"upBtn"}, "material40022/remove"},
    {"ALineInBattle", "/pvpbattle/chat", talkInBattle, {"sendBtn"}, "inputTxt/~好"},
    {"TheEndOfABossFight",
     "/pvebattle/exitBattle",
     [](auto&) { openBossResult(make<WorldBossRewardResult>(), 21051); },
     {"btn_ok"},
     "btn_ok"},
    {"AQueue", "/pvpmatch/leaveQueue", queue, {"leaveBtn", "~确定"}, "leaveBtn"},
    {"TheNextGoldsPrice",
     "/party/alchemyDto",
     [](auto& game) {
         openAlchemy();
         // Rests here, before the path is held back, so that a request made by opening the page on
         // that same path is answered at once and only the one after btn3 is late.
         game.comeToRest();
     },
     {"btn3"},
     "~剩余： 21次"},
    {"ANotice", "/sociaty/updatePlacard", writeNotice, {"noticeEditor/btn_ok"}, "guild/~迟到的洗杯子"},
    {"ABoss",
     "/sociaty/openSociatyBoss",
     [](auto& game) {
         takePost(game, SociatyDto::PostType_CHAIRMAN);
         game.console("skip 86400");
         openGuildBosses();
         tapThrough(game, {"btn_right"});
         game.pass(1);
     },
     {"btn_open", "button0", "~直接开启"},
     "btn_open"},
    {"AnInspiration",
     "/sociaty/inspire",
     [](auto& game) { leadGuild(game, openGuildBosses, {"btn_enter"}); },
     {"btn_inspire", "button0"},
     "btn_inspire"},
    {"AnEliteAttempt", "/pvebattle/buyBossInsttanceTimes", useUpEliteAttempts, {"fightBtn", "button0"}, "btn_Add"},
    {"AnActivitysReward",
     "/party/getPartyReward",
     [](auto& game) {
         // This reward is there for the novice, so the account is changed before the activity is
         // shown.
         game.enter("novice");
         showActivity(game, 1012);
     },
     {"tier1/doBtn"},
     "tier1/doBtn/~领取"},
    {"FreeGold", "/party/getAlchemy", [](auto&) { openAlchemy(); }, {"btn3"}, "~剩余： 21次"},
};

struct LateOffers : PlayerFixture, testing::WithParamInterface<Offer> {};

TEST_P(LateOffers, AreGoneOnceTheAnswerComesAndNothingElseHappens) {
    GetParam().open(*this);
    // Set after open() has run, or a request made on the way to the page could be the one held
    // back.
    server.gateway.delay(Ms(33000), GetParam().path);
    for (const char* path : GetParam().taps) {
        // Rests before each tap but not after the last, so the 32 seconds count from the request.
        comeToRest();
        tapOn(path);
    }
    pass(32);
    EXPECT_TRUE(search::first(GetParam().offered));
    const size_t windows = WindowBase::opened().size();
    pass(3);
    comeToRest();
    EXPECT_FALSE(search::first(GetParam().offered));
    // Fewer windows are allowed, as the answer may close the page; one more would mean that
    // something popped up.
    EXPECT_LE(WindowBase::opened().size(), windows);
}
INSTANTIATE_TEST_SUITE_P(Of, LateOffers, testing::ValuesIn(offers), [](auto& offer) { return offer.param.name; });

/// Where he writes.
struct Draft {
    const char* name;
    const char* path;
    std::function<void(PlayerFixture&)> open;
    const char* field;
    const char* send;
};

const Draft drafts[] = {
    {"ALine", "/player/talkToChannel",
     [](auto& game) {
         game.showCity();
         game.tapAndWait("chatEntry");
     },
     "inputPanel", "send"},
    {"ALineInBattle", "/pvpbattle/chat", talkInBattle, "inputTxt", "sendBtn"},
    {"ANotice", "/sociaty/updatePlacard", writeNotice, "noticeEditor/lbl_notice", "noticeEditor/btn_ok"},
};

struct LateDrafts : PlayerFixture, testing::WithParamInterface<Draft> {};

TEST_P(LateDrafts, LeaveWhatHeHasTypedSince) {
    // The names follow the order of the members in Draft. Here open is the draft's function and
    // hides the fixture's own open.
    const auto& [name, path, open, field, send] = GetParam();
    open(*this);
    comeToRest();
    // One more second after coming to rest, so that the field is there and steady before anything
    // is typed.
    pass(1);
    type(field, "今晚搬家");
    server.gateway.delay(Ms(33000), path);
    tapOn(send);
    pass(32);
    // Typed one second before the answer, which must not clear the field as a prompt answer to the
    // first text would.
    type(field, "明天搬家");
    pass(3);
    // Stops the test if the page has closed, as the next line reads from the field.
    ASSERT_TRUE(search::first(field));
    EXPECT_EQ(as<TextInput>(search::first(field))->text(), "明天搬家");
}
INSTANTIATE_TEST_SUITE_P(Of, LateDrafts, testing::ValuesIn(drafts), [](auto& draft) { return draft.param.name; });

using OldQuestions = PlayerFixture;

TEST_F(OldQuestions, OpenNoWindow) {
    leadGuild(*this, openGuildBosses, {});
    server.gateway.delay(Ms(33000), "/sociaty/bossRank");
    tapOn("guildBosses/btn_hurt");
    pass(32);
    // Counted before the answer, so that a ranking opening by itself 33 seconds after the tap
    // would show as one more.
    const size_t windows = WindowBase::opened().size();
    pass(3);
    comeToRest();
    EXPECT_EQ(WindowBase::opened().size(), windows);
}

TEST_F(OldQuestions, DontReplaceWhatANewerOneWasTold) {
    server.gateway.delay(Ms(33000), OWN_GUILD);
    SociatyData::requestSociatyById();
    pass(31);
    // Asked while the first request is still out. Its answer is read 0.1 seconds later, and the
    // first one's only arrives at 33.
    SociatyData::requestSociatyById();
    pass(0.1);
    const auto newer = SociatyData::mySociaty();
    EXPECT_TRUE(newer);
    pass(3);
    // Compares the references, so even an equal guild from the older answer would count as a
    // replacement.
    EXPECT_EQ(SociatyData::mySociaty(), newer);
}

TEST_F(OldQuestions, DontUndoWhatWasDoneSince) {
    SociatyData::requestSociatyById();
    pass(0.1);
    // The gateway is told to answer with the guild as it is now. The late answer thus still names
    // a guild although the player has left it by then.
    server.gateway.reply(OWN_GUILD, SociatyData::mySociaty());
    server.gateway.delay(Ms(33000), OWN_GUILD);
    SociatyData::requestSociatyById();
    pass(31);
    // He leaves at 31 seconds and the old answer comes at 33, so taking it over would put him back
    // in.
    SociatyData::quitSociaty();
    pass(3);
    EXPECT_FALSE(SociatyData::hasSociaty());
}

} // namespace
} // namespace zizod

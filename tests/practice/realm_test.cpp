/*
 * Tests the realm's common ground with a small feature of its own, in which players wave at each
 * other. A wave pays, pushes, counts and raises an event, and the feature's hooks write what they
 * are told into a diary that the tests compare line by line. The first group of tests plays on one
 * running gateway: order of pushes, costs, persons, timers, days and commands. The second starts
 * several gateways in turn on the same folder, to see what is kept, mended or set aside. The diary
 * must exist before a gateway does, or the hooks aren't registered.
 */
#include "connector/actions/god_soul_action.h"
#include "connector/actions/login_action.h"
#include "connector/actions/mail_action.h"
#include "connector/actions/pet_action.h"
#include "connector/actions/player_action.h"
#include "connector/actions/sociaty_action.h"
#include "connector/actions/team_battle_action.h"
#include "messages/pet.h"
#include "platform/run_until.h"
#include "platform/temporary_storage.h"
#include "practice/answers.h"
#include "practice/answers/guild/guild.h"
#include "practice/answers/team_rooms.h"
#include "practice/battle/round_battle.h"
#include "practice/realm_fixture.h"

namespace zizod::practice {
namespace {

using testing::ElementsAre, testing::Field, testing::HasSubstr, testing::IsEmpty;
using Lines = std::vector<std::string>;

// A whole feature, which no other file knows of: players wave at each other.

REQUEST_FAMILY(WaveAction, "/wave/") { REQUEST(GeneralResponse, wave, (std::string, playerId)); };

// One type serves four counters: a player's total, his day, his week and the whole realm. They
// differ only in where the record is kept and when it begins anew.
struct Waves : Record {
    int32_t count = 0;
    RECORD(Waves, Record, "test.Waves", count)
};
SAVED_RECORDS(Waves)

/// What the feature has been told, if a test listens.
Lines* diary = nullptr;

void note(const std::string& line) {
    if (diary) diary->push_back(line);
}

// The payment comes before the push and the counters, so a refused wave leaves no trace. A new
// account has 5000 gold and a single 40008: its first wave leaves 4900, and its second is refused
// for want of the item.
void wave(Visit& visit, const std::string& playerId) {
    Visit& other = visit.realm.player(playerId);
    visit.pay({{GOLD, 100}, {40008, 1}});
    const auto tip = make<TipsNotify>();
    tip->msg = visit.id();
    other.push(tip);
    for (Waves* waves :
         {&visit.state<Waves>(), &visit.today<Waves>(), &visit.thisWeek<Waves>(), &visit.realm.state<Waves>()})
        ++waves->count;
    visit.happened(Event::elite, 2);
}

const Feature waving("waving", [](Answers& answers) {
    answers.on(WaveAction::wave, wave);
    // The feature belongs to every gateway of this test program, so without a listener it adds
    // nothing but its handler. Otherwise persons would wave back in other tests too.
    if (!diary) return;
    answers.whenPersonGets<TipsNotify>([](Visit& person, TipsNotify& tip) {
        // The id is copied, because the tip may be gone when the 3 seconds are over.
        person.after(3s, [&person, id = tip.msg] { person.act(WaveAction::wave(id)); });
    });
    answers.unasked(10min, [](Visit& visit) { visit.realm.people().front()->act(WaveAction::wave(visit.id())); });
    answers.label(LabelDto::LabelEnum_Dovrel, [](Visit& visit) { return visit.today<Waves>().count == 0; });
    answers.onEvent([](Visit&, Event event, int number) {
        // An event may arrive under more than one name: the elite event of a wave is noted as
        // "battle 2" and as "elite 2".
        for (const std::string name : {"battle", "elite", "login"})
            if (event == eventNamed(name)) note(name + " " + std::to_string(number));
    });
    answers.when(Visit::leaves, [](Visit& visit) { note(visit.player().nickname + " leaves"); });
    answers.when(Visit::newDay, [](Visit& visit) { note("day " + std::to_string(visit.dayNumber())); });
    answers.when(Realm::newWeek, [](Realm&) { note("week"); });
    answers.when(Realm::periodEnds, [](Realm&) { note("closed"); });
    answers.atHour(21, [](Realm&) { note("nine"); });
});

/// Collects the diary and the log. The date is a Friday, at ten in the morning.
struct Listening {
    Listening() {
        // tm_mon counts from 0, so 5 is June, and tm_year from 1900. With -1, mktime finds out
        // itself whether summer time holds, and ten stays ten.
        std::tm friday{.tm_hour = 10, .tm_mday = 12, .tm_mon = 5, .tm_year = 126, .tm_isdst = -1};
        Loop::get().date(std::mktime(&friday));
        diary = &lines;
    }
    ~Listening() {
        diary = nullptr;
        redirectLog(logBefore);
    }
    /// Since the last call; the ends of periods only if asked for.
    Lines told(bool periods = false) {
        // Periods end every hour and would clutter the diary of a test about days. The exchange
        // empties it, so a call whose result is ignored simply starts afresh.
        if (!periods) std::erase(lines, "closed");
        return std::exchange(lines, {});
    }

    Lines lines;
    std::string log;
    // Declared last, since its initializer already redirects the log into the string above. It
    // keeps the former sink for the destructor to put back.
    LogSink logBefore = redirectLog([this](std::string_view line) { log.append(line).append("\n"); });
};

// Listening has to be the first base: it sets the date and the diary before the gateway is built,
// and outlives it.
struct TheRealm : Listening, RealmFixture {};

TEST_F(TheRealm, APushReachesOnePlayerAndFollowsTheReply) {
    const auto ann = login("ann");
    OtherPlayer bob(gateway, "bob"), eve(gateway, "eve");
    ConnectorManager::addBroadcastProcessor<TipsNotify>([](TipsNotify&) { note("push"); });
    told();

    ConnectorManager::request(WaveAction::wave(ann->id), "", {.onSuccess = [](GeneralResponse&) { note("reply"); }});
    settle();
    // The handler pushes before it returns, yet the client sees the reply first and the push after
    // it.
    EXPECT_THAT(told(), ElementsAre("battle 2", "elite 2", "reply", "push"));

    bob.exchange(WaveAction::wave(eve.visit().id()));
    settle();
    EXPECT_THAT(told(), testing::Not(testing::Contains("push")));
    EXPECT_THAT(bob.pushes<TipsNotify>(), IsEmpty());
    EXPECT_EQ(eve.pushes<TipsNotify>().at(0)->msg, bob.visit().id());
    EXPECT_EQ(bob.pushes<WealthNotify>().at(0)->money, 4900);
}

TEST_F(TheRealm, SeveralCostsArePaidAllOrNone) {
    const auto ann = login("ann");
    EXPECT_EQ(errorOf(WaveAction::wave(ann->id)), 0);
    EXPECT_EQ(errorOf(WaveAction::wave(ann->id)), Errors::ZIZOD_ITEM_NOT_ENOUGH);
    Visit& visit = visitOf("ann");
    // Each case has a part that could be paid alone. 3000 twice is more than 4900, a negative
    // amount would be a gain, 1 + INT32_MAX doesn't fit in 32 bits, and she has no 99999. The gold
    // must stay untouched each time.
    for (const Costs& costs : {Costs{{GOLD, 3000}, {GOLD, 3000}}, Costs{{GOLD, 1}, {DIAMONDS, -1}},
                               Costs{{GOLD, 1}, {GOLD, INT32_MAX}}, Costs{{GOLD, 1}, {99999, 1}}})
        EXPECT_THROW(visit.pay(costs), Refusal);
    EXPECT_EQ(visit.owned(GOLD), 4900);
}

TEST_F(TheRealm, AKnownHeroComesAsFragmentsAndALookInTheOwnGender) {
    login("ann");
    Visit& visit = visitOf("ann");
    const auto hero = as<PetDto>(visit.world.unit(11026, 1));
    // Of the two, one joins her three heroes as the fourth, and the other turns into one lot of
    // its fragments.
    const auto got = visit.give(11026, 2)->addPackUnit;
    EXPECT_EQ(visit.account().pets.size(), 4);
    EXPECT_THAT(costsOf(got), ElementsAre(Field(&Cost::staticId, 11026), Field(&Cost::staticId, 31026)));
    EXPECT_EQ(visit.owned(hero->scrapGet.at(0)->staticId), hero->scrapGet[0]->count);
    EXPECT_EQ(visit.give(10004, 1)->addPackUnit.at(0)->staticId, 11004);
}

TEST_F(TheRealm, APersonAnswersThroughTheSameHandlerAndPaysNothing) {
    login("ann");
    const auto tips = collect<TipsNotify>();
    replyTo(WaveAction::wave("2001"));
    skip(2s);
    EXPECT_THAT(*tips, IsEmpty());
    // The answer is due after 3 seconds. A single tip in the whole hour also shows that this
    // gateway, which isn't lively, sends no unasked waves.
    skip(1h);
    ASSERT_EQ(tips->size(), 1);
    EXPECT_EQ(tips->at(0)->msg, "2001");
}

TEST_F(TheRealm, OnlyALivelyOneTroublesAPlayerAndOnlyOnceHeHasLearntTheGame) {
    Gateway lively({.lively = true});
    OtherPlayer ann(lively, "ann"), learner(lively, "bob");
    // The two texts differ only in the last digit, so a step has to be compared whole: 14 must not
    // pass for 140. The 601 seconds just reach the first unasked wave, due every 10 minutes.
    learner.visit().player().newbieStep = "10;14";
    ann.visit().player().newbieStep = "10;140";
    lively.command("skip 601");
    EXPECT_EQ(ann.pushes<TipsNotify>().size(), 1);
    EXPECT_THAT(learner.pushes<TipsNotify>(), IsEmpty());
}

TEST_F(TheRealm, DaysAndWeeksTurnInOrderAlsoForWhoIsAway) {
    replyTo(WaveAction::wave(login("ann")->id));
    settle();
    const auto labels = collect<LabelDto>();
    Visit& ann = visitOf("ann");
    const auto counts = [&] {
        return std::array{ann.today<Waves>().count, ann.thisWeek<Waves>().count, ann.state<Waves>().count};
    };
    EXPECT_THAT(told(), ElementsAre("login 1", "battle 2", "elite 2"));
    EXPECT_NEAR(gateway.realm().clock.secondsUntilNewWeek(), 38 * 3600, 5);

    // From Friday to Saturday at ten: the day's count begins anew, while those of the week and in
    // total stay.
    skip(24h);
    EXPECT_THAT(told(), ElementsAre("nine", "day 2", "login 1"));
    EXPECT_THAT(counts(), ElementsAre(0, 1, 1));
    EXPECT_TRUE(std::ranges::any_of(
        *labels, [](const auto& label) { return label->labelType == LabelDto::LabelEnum_Dovrel && label->hasChange; }));

    gateway.drop();
    settle();
    skip(48h);
    // From Saturday to Monday at ten. The week turns on Sunday at midnight, before the player's
    // own day does, and there is no "login" for the new days, as she is away. Her counters begin
    // anew all the same.
    EXPECT_THAT(told(), ElementsAre("ann leaves", "nine", "week", "day 3", "nine", "day 4"));
    EXPECT_THAT(counts(), ElementsAre(0, 0, 1));
}

TEST_F(TheRealm, EachHourHasFiveClosedMinutes) {
    const Realm& realm = gateway.realm();
    EXPECT_TRUE(realm.period().open);
    gateway.command("skip 3300");
    EXPECT_FALSE(realm.period().open);
    // An hour has 3300 open seconds and 300 closed ones. Another 310 lead 10 seconds into the next
    // hour, which leaves 3290.
    EXPECT_EQ(realm.period().secondsLeft, 300);
    gateway.command("skip 310");
    EXPECT_TRUE(realm.period().open);
    EXPECT_EQ(realm.period().secondsLeft, 3290);
    EXPECT_THAT(told(true), ElementsAre("closed"));
}

TEST_F(TheRealm, TimersFireInOrderEachAtItsOwnMomentOnAFasterClock) {
    Gateway fast({.speed = 10});
    Clock& clock = fast.realm().clock;
    const int64_t start = clock.now();
    const auto noting = [&](std::string name) {
        return [&, name] { note(name + std::to_string(clock.now() - start)); };
    };
    Scope scope;
    clock.after(scope, 9s, noting("late "));
    clock.after(scope, 1s, [&] { clock.after(scope, 2s, noting("chained ")); });
    clock.after(scope, 2s, noting("cancelled ")).cancel();
    clock.every(scope, 4s, noting("beat "));
    // At speed 10 this step is ten seconds, and the next one two more. A timer sees its own moment
    // as the time, 3 and not 10. The beat due at 8 is left out, since a repeating timer fires once
    // within a leap, and the next comes in its rhythm at 12.
    Loop::get().step(1);
    Loop::get().step(0.2);
    EXPECT_THAT(told(), ElementsAre("chained 3", "beat 4", "late 9", "beat 12"));
}

TEST_F(TheRealm, WhoIsAwayGetsOnlyTheLastLetterOfAKind) {
    const auto send = [&](const char* place) {
        gateway.run([&](Realm& realm) { visitOf("ann").mail("ladder", {place}, {realm.world.unit(GOLD, 5)}); });
    };
    {
        OtherPlayer ann(gateway, "ann");
        ann.visit().account().mails.clear();
        send("3");
        EXPECT_THAT(ann.pushes<MailDto>().at(0)->context, HasSubstr("第3名"));
    }
    // She is away now, so the second of these letters takes the place of the first. With the one
    // she got while present that makes two, the newest listed first.
    send("2");
    send("1");
    login("ann");
    const auto mails = replyTo(MailAction::listMails())->itemsOf<MailDto>();
    ASSERT_EQ(mails.size(), 2);
    EXPECT_THAT(mails[0]->context, HasSubstr("第1名"));
    EXPECT_EQ(mails[1]->attachments.at(0)->count, 5);
}

TEST_F(TheRealm, ARequestWithoutAnAnswerIsRefusedAndReported) {
    login("ann");
    std::string fault;
    Loop::get().onError = [&](std::exception_ptr error) { fault = errorText(error); };
    EXPECT_NE(errorOf(Request<GeneralResponse>("/no/such", {})), 0);
    EXPECT_THAT(fault, HasSubstr("/no/such"));
    // The handler refers to the local string, so it has to go before the string does.
    Loop::get().onError = nullptr;
}

TEST_F(TheRealm, ThePanelsCommandsHoldForTheirSenderAlone) {
    login("ann");
    const OtherPlayer bob(gateway, "bob");
    replyTo(PlayerAction::gmCmd("give 2 50"));
    gateway.command("for bob give 2 1");
    const int64_t now = gateway.realm().clock.now();
    // A player's command is refused if it is incomplete, moves the clock or concerns somebody
    // else. An id is also the name of the account's file, so it can't be set to a path. Bob's 301
    // come from the gateway's own command alone.
    for (const char* line : {"quit", "give 2", "set id \"../x\"", "skip 86400", "silence bob", "for bob give 2 1"})
        EXPECT_EQ(errorOf(PlayerAction::gmCmd(line)), Errors::PARAM_IS_NULL_OR_ERROR) << line;
    EXPECT_LT(gateway.realm().clock.now(), now + 3600);
    EXPECT_EQ(visitOf("ann").owned(DIAMONDS), 350);
    EXPECT_EQ(bob.visit().owned(DIAMONDS), 301);
}

TEST_F(TheRealm, AnOwnerMayLetPlayersSkipTimeForAll) {
    GatewayFixture own({.openCommands = true});
    own.login("ann");
    const int64_t now = own.gateway.realm().clock.now();
    // If either were obeyed, the clock would end far beyond the one day that the plain number of
    // seconds adds.
    for (const char* line : {"skip 1e9", "skip 24h"}) own.exchange(PlayerAction::gmCmd(line));
    own.replyTo(PlayerAction::gmCmd("skip 86400"));
    EXPECT_NEAR(own.gateway.realm().clock.now(), now + 86400, 60);
}

TEST_F(TheRealm, ALongLeapCostsNoMoreThanADay) {
    Realm& realm = gateway.realm();
    int hours = 0;
    const std::function<void()> count = [&] {
        ++hours;
        realm.after(1h, count);
    };
    gateway.run([&](Realm&) { realm.after(1h, count); });
    // The timer sets itself again each hour. These 366 days would call it 8784 times if every hour
    // were played through.
    gateway.command("skip 31622400");
    EXPECT_LE(hours, 25);
}

// Has no gateway of its own. Each session builds one and destroys it at the end, so the next can
// know only what was written to the folder.
struct TheArchive : Listening, testing::Test {
    /// One run of a gateway on the folder.
    void session(const std::function<void(Gateway&)>& play) {
        Gateway gateway({.accounts = folder});
        play(gateway);
    }

    TemporaryStorage disk;
    Path folder = disk.path() / "practice";
};

TEST_F(TheArchive, KeepsStatesAndTheClockAndMakesUpForTheTimeBetween) {
    session([](Gateway& gateway) {
        gateway.command("skip 86400");
        OtherPlayer(gateway, "ann").exchange(WaveAction::wave("2001"));
        gateway.realm().player("2002").player().sociatyId = "7";
    });
    told();
    session([&](Gateway& gateway) {
        EXPECT_THAT(told(true), ElementsAre("closed"));
        EXPECT_EQ(gateway.realm().signedInAs("ann")->today<Waves>().count, 1);
        EXPECT_EQ(gateway.realm().state<Waves>().count, 1);
        EXPECT_EQ(gateway.realm().player("2002").player().sociatyId, "7");
    });
    const int64_t date = Loop::get().date();
    Loop::get().date(date + 3 * 86400);
    // Ann first came on the Saturday that the skip had reached, so three days later is her day 4.
    // The days between are made up for in one go, with one "nine" and one "day".
    session([&](Gateway&) { EXPECT_THAT(told(), ElementsAre("nine", "week", "day 4")); });
    // The computer's date goes back, but no day or week may be told a second time.
    Loop::get().date(date);
    session([&](Gateway&) { EXPECT_THAT(told(), IsEmpty()); });
}

TEST_F(TheArchive, AClockThatWasYearsAheadCostsNobodyHisDays) {
    const int64_t date = Loop::get().date();
    session([](Gateway& gateway) { const OtherPlayer ann(gateway, "ann"); });
    // Ann was there before the leap, bob first comes during it. Back at the old date both are on
    // day 1 with their wave still counted, where ann might have been on day 1001, and the next
    // midnight turns the day for both.
    Loop::get().date(date + 1000 * 86400);
    session([](Gateway& gateway) {
        OtherPlayer ann(gateway, "ann"), bob(gateway, "bob");
        for (OtherPlayer* one : {&ann, &bob}) one->exchange(WaveAction::wave("2001"));
    });
    told();

    Loop::get().date(date);
    session([&](Gateway& gateway) {
        EXPECT_THAT(told(), IsEmpty());
        const auto counts = [&](const char* name) {
            Visit& visit = *gateway.realm().signedInAs(name);
            return std::pair(visit.dayNumber(), visit.today<Waves>().count);
        };
        EXPECT_EQ(counts("ann"), std::pair(1, 1));
        EXPECT_EQ(counts("bob"), std::pair(1, 1));
        gateway.command("skip 86400");
        EXPECT_THAT(told(), ElementsAre("nine", "day 2", "day 2"));
        EXPECT_EQ(counts("ann"), std::pair(2, 0));
    });
}

TEST_F(TheArchive, SetsADamagedFileAsideAndLocksNobodyElseOut) {
    session([](Gateway& gateway) { const OtherPlayer bob(gateway, "bob"), ann(gateway, "ann"); });
    // Bob came first and is 10001, so this is ann's file. Once it is set aside she can start
    // again, but as 10003: her old number isn't given out a second time, and the damaged file
    // keeps its bytes.
    const Bytes half = files::read(folder / "10002.account")->substr(0, 500);
    files::write(folder / "10002.account", half);
    files::write(folder / "realm", *files::read(folder / "10001.account"));

    session([&](Gateway& gateway) {
        EXPECT_TRUE(gateway.account("bob"));
        EXPECT_FALSE(gateway.account("ann"));
    });
    EXPECT_THAT(log, testing::AllOf(HasSubstr("10002.account.damaged"), HasSubstr("realm.damaged")));
    session([](Gateway& gateway) { EXPECT_EQ(OtherPlayer(gateway, "ann").visit().id(), "10003"); });
    EXPECT_EQ(files::read(folder / "10002.account.damaged"), half);
}

TEST_F(TheArchive, TakesNoCopyForAnAccount) {
    session([](Gateway& gateway) { const OtherPlayer ann(gateway, "ann"), bob(gateway, "bob"); });
    // Each holds account 10001 under a name that isn't its id. If such names counted, the next id
    // would follow a date, or would have to follow the largest 32-bit number. The newcomers must
    // get 10003 and 10004 instead.
    for (const char* copy : {"20261228120000.account", "20261228.account", "2147483647.account", "10001 old.account"})
        files::write(folder / copy, *files::read(folder / "10001.account"));
    for (const std::string name : {"carl", "dora"})
        session([&](Gateway& gateway) { EXPECT_EQ(OtherPlayer(gateway, name).visit().player().nickname, name); });
    session([](Gateway& gateway) { EXPECT_EQ(OtherPlayer(gateway, "dora").visit().id(), "10004"); });
    EXPECT_EQ(log, "") << "none is called damaged and renamed";
}

TEST_F(TheArchive, KeepsAnAccountWhoseIdLooksLikeADate) {
    session([](Gateway& gateway) {
        const OtherPlayer ann(gateway, "ann");
        gateway.account("ann")->player->id = "20261229"; // A gateway once counted on from a copy's name.
    });
    // Leaves only the file named after the new id. Here name and content agree, so it is an
    // account and no copy, but bob's number still doesn't count on from it.
    files::remove(folder / "10001.account");
    session([](Gateway& gateway) {
        EXPECT_EQ(OtherPlayer(gateway, "ann").visit().id(), "20261229");
        EXPECT_EQ(OtherPlayer(gateway, "bob").visit().id(), "10001");
    });
}

TEST_F(TheArchive, MakesAnewWhatWouldCostMoreThanItself) {
    session([&](Gateway& gateway) {
        OtherPlayer(gateway, "ann");
        OtherPlayer(gateway, "veteran").exchange(TeamBattleAction::createTeamRoom(7001));
        TeamRoom::of(*gateway.realm().signedInAs("veteran"))->seats.pop_back();
        Account &hers = *gateway.account("ann"), &his = *gateway.account("veteran");
        // Without an account name ann can still be found by her id, 10001. Her lost soul is made
        // anew from her role, which is why its fashion is 10003 below. The veteran's guild, room
        // and soul must go on working in spite of their gaps.
        hers.player->accountId.clear();
        hers.player->sociatyId = his.player->sociatyId;
        hers.player->roleId = 10003;
        hers.soul = nullptr;
        his.soul->upLvPay = nullptr;
        his.soul->fashionInfos = nullptr;
        his.pets.at(0)->fateWeapon = nullptr;
    });
    session([&](Gateway& gateway) {
        OtherPlayer veteran(gateway, "veteran"), ann(gateway, "10001");
        EXPECT_EQ(veteran.visit().id(), "10002");
        EXPECT_EQ(ann.visit().player().nickname, "ann");
        EXPECT_TRUE(veteran.replyTo(SociatyAction::sociatyInfo()));
        EXPECT_TRUE(veteran.replyTo(TeamBattleAction::dto()));
        EXPECT_EQ(ann.replyTo(GodSoulAction::getGodSoulInfo())->inFashionId, 10003);
        EXPECT_EQ(veteran.replyTo(GodSoulAction::fosterGodSoul(1))->soulLv, 14);
        EXPECT_EQ(veteran.visit().account().pets.at(0)->fateWeapon->attack, 0);
    });
}

TEST_F(TheArchive, DescribesOldGoodsAndSkillsAsTheWorldDoesNow) {
    std::string item, skill;
    const auto words = [](Account& account) {
        const auto stack = as<ZizodPackItemDto>(account.packs.at(0));
        return std::tie(stack->item, account.pets.at(0)->skills.at(0)->skill->desc);
    };
    session([&](Gateway& gateway) {
        const OtherPlayer ann(gateway, "ann");
        const auto [row, desc] = words(*gateway.account("ann"));
        item = row->comeFrom;
        skill = desc;
        // The account gets a copy of the row before the text is changed, so whoever shares the old
        // row keeps the right words. Both names are references into the account, so these
        // assignments change what is saved.
        row = make<ZizodItemDto>(*row);
        row->comeFrom = desc = "as it was said before";
    });
    session([&](Gateway& gateway) {
        const auto [row, desc] = words(*gateway.account("ann"));
        EXPECT_EQ(row->comeFrom, item);
        EXPECT_EQ(desc, skill);
    });
}

TEST_F(TheArchive, LeavesOutWhatIsNotWhole) {
    session([](Gateway& gateway) {
        Realm& realm = gateway.realm();
        {
            const OtherPlayer ann(gateway, "ann"), veteran(gateway, "veteran");
            gateway.command("for veteran battle ladder");
        }
        // Both players have left, so the damage is done to what lies in the realm. What can't be
        // used without its missing part is dropped: the two heroes, the battle and the guild
        // without a head. A boss only gets a new raid.
        auto& heroes = realm.signedInAs("ann")->account().pets;
        heroes.push_back(make<PetDto>());
        heroes.emplace_back();
        heroes[0]->skills.emplace_back();
        Visit& veteran = *realm.signedInAs("veteran");
        RoundBattle::of(veteran).untouched()->mine->member->units.at(0) = nullptr;
        findGuild(realm, veteran.player().sociatyId)->head = nullptr;
        realm.state<Guilds>().all.back()->bosses.push_back(make<GuildBoss>());
        realm.state<Guilds>().all.back()->bosses[0]->raid = nullptr;
    });
    session([](Gateway& gateway) {
        OtherPlayer ann(gateway, "ann"), veteran(gateway, "veteran");
        EXPECT_EQ(ann.replyTo(PetAction::myPets())->pets->items.size(), 3);
        EXPECT_FALSE(RoundBattle::of(veteran.visit()).isRunning());
        EXPECT_EQ(veteran.visit().player().sociatyId, "");
        EXPECT_TRUE(veteran.replyTo(SociatyAction::sociatyList()));
        EXPECT_TRUE(gateway.realm().state<Guilds>().all.back()->bosses.at(0)->raid);
    });
}

TEST_F(TheArchive, WritesAtEachRequestOnlyWhoMayHaveChanged) {
    session([](Gateway& gateway) {
        OtherPlayer ann(gateway, "ann");
        const auto away = [&] {
            const OtherPlayer bob(gateway, "bob");
            return gateway.account("bob");
        }();
        ann.exchange(WaveAction::wave("2001"));
        // Ann's next request must not write bob, who is away, so the 7 never reaches his file and
        // he is back at 5000. That request is refused for want of the item, hence her 4900.
        away->player->money = 7; // Behind the realm's back.
        ann.exchange(WaveAction::wave("2001"));
    });
    session([](Gateway& gateway) {
        EXPECT_EQ(gateway.account("ann")->player->money, 4900);
        EXPECT_EQ(gateway.account("bob")->player->money, 5000);
    });
}

TEST_F(TheArchive, NamesAFolderThatItCannotHaveOrWrite) {
    const auto failsToStart = testing::ThrowsMessage<std::runtime_error>(HasSubstr(folder.string()));
    const auto start = [&] { session([](Gateway&) {}); };
    session([&](Gateway& gateway) {
        // A second gateway can't have the folder while the first one is using it.
        EXPECT_THAT(start, failsToStart);

        files::remove(folder);
        files::write(folder, "in the way");
        OtherPlayer ann(gateway, "ann");
        EXPECT_TRUE(ann.replyTo(WaveAction::wave("2001")));
        EXPECT_THAT(log, HasSubstr("to the folder " + folder.string()));
        EXPECT_THAT(start, failsToStart);
        // With the obstacle gone, the gateway can write again before it ends. The wave that was
        // answered while nothing could be saved is therefore found by the next session.
        files::remove(folder);
    });
    session([](Gateway& gateway) { EXPECT_EQ(gateway.account("ann")->player->money, 4900); });
}

} // namespace
} // namespace zizod::practice

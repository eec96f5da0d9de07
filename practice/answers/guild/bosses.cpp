// A guild's bosses. The chairman opens one at a time; all members strike its one life until it dies or its time is
// over.
#include "practice/answers/guild/bosses.h"

#include "connector/actions/pve_battle_action.h"
#include "connector/actions/sociaty_action.h"
#include "practice/answers.h"
#include "practice/battle/challenges.h"
#include "practice/find_or_refuse.h"
#include "rules/prices.h"

namespace zizod::practice {

/// One player's day with the bosses, in whichever guild; both by the boss's id.
struct GuildBossDay : Record {
    // `fights` counts the battles begun against each boss and `inspired` marks those he has paid
    // to be inspired for.
    Value fights, inspired;
    RECORD(GuildBossDay, Record, "practice.GuildBossDay", fights, inspired)
};

SAVED_RECORDS(GuildBossDay)

namespace {

using Dto = SociatyBossDto;

// The order of these values matters: what is below `FIGHTING` hasn't begun yet. `GRAY` and
// `PREPARING` aren't stored on a boss here, but worked out by `stateOf` each time.
constexpr int GRAY = Dto::SociatyBossState_Gray, CLOSED = Dto::SociatyBossState_Lock,
              PREPARING = Dto::SociatyBossState_Plan, FIGHTING = Dto::SociatyBossState_Opening,
              OVER = Dto::SociatyBossState_Over, KILLED = Dto::SociatyBossState_Die;
constexpr Ms PREPARATION = 10s, FIGHT = 5400s;
constexpr double INSPIRED_STRIKES = 1.2;

/// For each guild by its id: wakes it when its boss will die or leave.
struct Alarms {
    // One task per guild is enough, since only one of its bosses runs at a time.
    std::map<std::string, Task> byGuild;
};

const Value::Items& bossRows() { return World::get().ready("/sociaty/sociatyBossList").items(); }

const Value& rowOf(const GuildBoss& boss) {
    // The result isn't checked, so the boss's id must be one of the rows. `bossesOf` takes its ids
    // from there.
    return *std::ranges::find(bossRows(), boss.bossId, [](const Value& row) { return row["bossId"].whole(); });
}

std::string keyOf(const GuildBoss& boss) { return std::to_string(boss.bossId); }

bool isRunning(const Ref<GuildBoss>& boss) { return boss->state == FIGHTING; }

/// Names one coming of one guild's boss.
std::string subjectOf(const Guild& guild, const GuildBoss& boss, int serial) {
    // Reads like "guild/3/2" for the second serial of boss 3. `guildBossEnded` splits it at the
    // slashes, so a guild's id mustn't contain one.
    return join({guild.id(), keyOf(boss), std::to_string(serial)}, "/");
}

void schedule(Realm& realm, const Guild& guild, GuildBoss& boss, Ms begins) {
    boss.state = FIGHTING;
    boss.begins = begins.count();
    boss.ends = (begins + FIGHT).count();
    // The raid gets a way to ask whether a coming, named by its serial, is still being fought in
    // some battle.
    boss.raid->renew(rowOf(boss)["maxhp"].whole(), begins, [&](int serial) {
        return isFought(realm, BattleKind::guildBoss, subjectOf(guild, boss, serial));
    });
    boss.bestFights = {};
}

/// The veteran finds his guild in the midst of its work.
void resumeAsWritten(Realm& realm, const Guild& guild, GuildBoss& boss) {
    const Value& row = rowOf(boss);
    if (row["state"].whole() < FIGHTING) return;
    // Goes first, because it sets the state to fighting and renews the raid. The lines below then
    // put the written state, life and damage over that.
    schedule(realm, guild, boss, realm.clock.exactly());
    boss.state = row["state"].whole();
    boss.raid->life = row["hp"].whole();
    for (const Value& rank : realm.world.ready("/sociaty/bossRank")[keyOf(boss)].items())
        boss.raid->damage.set(rank["playerId"].text(), rank["damage"]);
    if (row["booty"].flag()) dropSpoils(boss);
}

void pay(Realm& realm, const Guild& guild, const GuildBoss& boss, const Raid& coming,
         const Visit* latecomer = nullptr) {
    payRanks(rankedMembers(realm, guild, coming), "guildBoss", rowOf(boss)["name"].text(),
             realm.world.list<GeneralBossRankRewardDto>(realm.world.ready("/sociaty/bossRankRewards")[keyOf(boss)]),
             latecomer);
}

/// A person in charge waits for the members who still fight it.
void allotWhenAllHaveFought(Realm& realm, Guild& guild, GuildBoss& boss) {
    // Asked when the boss ends and again after each late battle, so it is the last of them that
    // lets the allotting begin.
    if (!isFought(realm, BattleKind::guildBoss, subjectOf(guild, boss, boss.raid->serial)))
        letPeopleAllot(realm, guild, boss);
}

void finish(Realm& realm, Guild& guild, GuildBoss& boss) {
    const bool killed = boss.raid->life == 0;
    const std::string& name = rowOf(boss)["name"].text();
    // From here on the boss no longer counts as running, so a later `catchUp` doesn't finish and
    // pay it a second time.
    boss.state = killed ? KILLED : OVER;
    pay(realm, guild, boss, *boss.raid);
    if (killed) dropSpoils(boss);
    allotWhenAllHaveFought(realm, guild, boss);
    tellMembers(realm, guild, SociatyNotify::TYPE_OPEN_BOSS, name + (killed ? "已被击杀" : "已经离开"));
}

/// Brings the running boss up to now, and sees to it that its end isn't missed.
void catchUp(Realm& realm, Guild& guild) {
    Task& alarm = realm.live<Alarms>().byGuild[guild.id()];
    // The old alarm is dropped on every path. A new one is set only if the boss is still running
    // at the end.
    alarm.cancel();
    const auto running = std::ranges::find_if(guild.bosses, isRunning);
    if (running == guild.bosses.end()) return;
    GuildBoss& boss = **running;
    const Ms now = realm.clock.exactly(), ends(std::llround(boss.ends));
    // People strike up to the boss's end at the latest, even if this is called long after it.
    boss.raid->letPeopleStrike(guildMembers(realm, guild.id()), std::min(now, ends));
    // One that a wrong clock has sent ends too, or the guild would wait for it for years.
    const bool gone = now >= ends || ends - now > PREPARATION + FIGHT;
    if (boss.raid->life == 0 || gone) return finish(realm, guild, boss);
    // Wakes at the fall or the end, whichever is earlier, but after 1 second at least, so that a
    // fall in 0.2 seconds doesn't make it spin. The guild is found again by its id, because it may
    // be gone by then.
    alarm = realm.after(std::max<Ms>(std::min(boss.raid->fallsAt(), ends) - now, 1s), [&realm, id = guild.id()] {
        if (const auto living = findGuild(realm, id)) catchUp(realm, *living);
    });
}

const std::vector<Ref<GuildBoss>>& bossesOf(Realm& realm, Guild& guild) {
    // The bosses are made when first asked for. After that each call only brings them up to now,
    // so whoever goes through here sees the present state.
    if (guild.bosses.empty())
        for (const Value& row : bossRows()) {
            GuildBoss& boss = *guild.bosses.emplace_back(make<GuildBoss>());
            boss.bossId = row["bossId"].whole();
            if (guild.isVeteransHome()) resumeAsWritten(realm, guild, boss);
        }
    catchUp(realm, guild);
    return guild.bosses;
}

int stateOf(Realm& realm, const Guild& guild, const GuildBoss& boss) {
    // The grade of the guild's head goes before everything else, so a boss above it shows as gray
    // whatever its stored state is.
    if (guild.head->grade < rowOf(boss)["sociatyLvLimit"].whole()) return GRAY;
    return boss.state == FIGHTING && realm.clock.exactly().count() < boss.begins ? PREPARING : boss.state;
}

Ref<Dto> describe(Visit& visit, const Guild& guild, const GuildBoss& boss) {
    const auto secondsTo = [&](double moment) {
        // Rounded up, so 9.2 seconds are told as 10 and the count doesn't reach 0 too early.
        return toWhole(std::ceil((moment - visit.realm.clock.exactly().count()) / 1000));
    };
    const GuildBossDay& day = visit.today<GuildBossDay>();
    const auto ranks = rankedMembers(visit.realm, guild, *boss.raid);
    const auto place = std::ranges::find(ranks, &visit);
    const auto told = visit.world.record<Dto>(rowOf(boss));
    told->state = stateOf(visit.realm, guild, boss);
    // The raid of a closed boss may still hold the life that an earlier coming left, so the full
    // life is told instead.
    told->hp = boss.state == CLOSED ? told->maxhp : boss.raid->life;
    told->planTime = told->state == PREPARING ? secondsTo(boss.begins) : 0;
    told->openingTime = told->state == FIGHTING ? secondsTo(boss.ends) : 0;
    told->damage = boss.bestFights[visit.id()].whole();
    // The third of the ranks has index 2 and gets rank 3. Whoever isn't among them gets 0.
    told->rank = place == ranks.end() ? 0 : place - ranks.begin() + 1;
    told->inspire = day.inspired.has(keyOf(boss));
    told->count = told->countLimit - day.fights[keyOf(boss)].whole();
    told->booty = hasSpoils(boss);
    return told;
}

Ref<Dto> openBoss(Visit& visit, int bossId) {
    Guild& guild = ownGuild(visit, &GuildRights::leads);
    GuildBoss& boss = bossOf(visit.realm, guild, bossId);
    const int state = stateOf(visit.realm, guild, boss);
    if (state == GRAY) throw Refusal(Errors::SOCIATY_BOSS_NOT_OPEN, "开启条件不足");
    // A boss that was killed or has left is refused here too, until the new day closes it again.
    if (state != CLOSED) throw Refusal(Errors::SOCIATY_STATE_ERROR_1, "这个首领今天已经开启过了");
    if (std::ranges::any_of(guild.bosses, isRunning))
        throw Refusal(Errors::SOCIATY_STATE_ERROR_1, "同一时间只能开启一个首领");
    letPeopleAllot(visit.realm, guild, boss);
    schedule(visit.realm, guild, boss, visit.realm.clock.exactly() + PREPARATION);
    // Sets the alarm for the boss that has just been scheduled.
    catchUp(visit.realm, guild);
    tellMembers(visit.realm, guild, SociatyNotify::TYPE_OPEN_BOSS, "英灵长开启了" + rowOf(boss)["name"].text(), &visit);
    return describe(visit, guild, boss);
}

Ref<ListDto> listBosses(Visit& visit) {
    Guild& guild = ownGuild(visit);
    const auto& bosses = bossesOf(visit.realm, guild);
    // A person in charge tries the bosses in their order. Whether one is running is asked anew for
    // each, since an opening that worked must stop the rest.
    if (Visit* chairman = personInCharge(visit.realm, guild))
        for (const auto& boss : bosses)
            if (std::ranges::none_of(bosses, isRunning)) chairman->act(SociatyAction::openSociatyBoss(boss->bossId));
    std::vector<Ref<Dto>> rows;
    for (const auto& boss : bosses) rows.push_back(describe(visit, guild, *boss));
    return listOf(rows);
}

/// Refuses unless he can fight it now.
Ref<Dto> openToHim(Visit& visit, int bossId) {
    Guild& guild = ownGuild(visit);
    const auto boss = describe(visit, guild, bossOf(visit.realm, guild, bossId));
    // The described state is used and not the stored one, so a boss still in preparation is
    // refused as not yet open.
    if (boss->state != FIGHTING)
        throw Refusal(boss->state < FIGHTING ? Errors::SOCIATY_BOSS_NOT_OPEN : Errors::SOCIATY_BOSS_OVER,
                      whyNoFight(boss->state));
    if (boss->count <= 0) throw Refusal(Errors::BOSS_INSTANCE_NOT_ENOUGH, "挑战次数不足！");
    return boss;
}

Ref<PetOrItemDto> inspire(Visit& visit, int bossId) {
    const auto boss = openToHim(visit, bossId);
    if (boss->inspire) throw Refusal(Errors::SOCIATY_STATE_ERROR_1, "今天已经鼓舞过了");
    const auto paid = visit.pay(DIAMONDS, chargeOf(boss->inspireDeplete).count);
    visit.today<GuildBossDay>().inspired.set(std::to_string(bossId), true);
    return paid;
}

Ref<PvpBattleDto> enter(Visit& visit, int bossId) {
    Guild& guild = ownGuild(visit);
    const GuildBoss& wanted = bossOf(visit.realm, guild, bossId);
    const Value subject = subjectOf(guild, wanted, wanted.raid->serial);
    // Comes before `openToHim`, so a repeated request gets its battle back even if that was his
    // last fight of the day.
    if (const auto battle = justEntered(visit, BattleKind::guildBoss, subject)) return battle;
    const auto boss = openToHim(visit, bossId);
    requireNoDuel(visit);
    const auto challenge = guildBossChallenge(visit, *boss);
    challenge->subject = subject;
    if (boss->inspire) challenge->mine->strikes *= INSPIRED_STRIKES;
    // Counted on entering, so a battle that is given up costs a fight too. `count` is what was
    // left: with a limit of 3 and 2 left, 1 was used and 2 is stored.
    visit.today<GuildBossDay>().fights.set(std::to_string(bossId), boss->countLimit - boss->count + 1);
    return as<PvpBattleDto>(beginBattle(visit, challenge));
}

// Meanwhile he may have left the guild, or the boss may have gone and even come again.
const BattleEnd guildBossEnded(BattleKind::guildBoss, [](Visit& visit, const Outcome& outcome) {
    const auto subject = split(outcome.challenge.subject.text(), '/');
    const auto guild = findGuild(visit.realm, visit.player().sociatyId);
    // Damage counts only for the guild in whose name he began the battle.
    if (!guild || guild->id() != subject.at(0)) return;
    GuildBoss& boss = bossOf(visit.realm, *guild, toWhole(subject.at(1)));
    Raid* const coming = boss.raid->coming(toWhole(subject.at(2)));
    // The raid no longer knows this coming, so there is nothing to add the damage to.
    if (!coming) return;
    const int damage = outcome.tally.damage;
    // Best fights belong to the present coming, since `schedule` empties them; an older one
    // mustn't write here.
    if (coming == boss.raid) boss.bestFights.set(visit.id(), std::max(boss.bestFights[visit.id()].whole(), damage));
    if (coming == boss.raid && isRunning(&boss)) {
        coming->strike(visit, damage);
        // The blow may have killed the boss or brought its fall nearer, so it is finished or its
        // alarm is set again.
        return catchUp(visit.realm, *guild);
    }
    // The boss has already ended and its ranks were paid, so this payment names him as the
    // latecomer.
    if (coming->strikeLate(visit, damage)) pay(visit.realm, *guild, boss, *coming, &visit);
    allotWhenAllHaveFought(visit.realm, *guild, boss);
});

Ref<ListDto> ranks(Visit& visit, int bossId) {
    Guild& guild = ownGuild(visit);
    const GuildBoss& boss = bossOf(visit.realm, guild, bossId);
    const auto rows = boss.raid->board<SociatyBossRankDto>(rankedMembers(visit.realm, guild, *boss.raid));
    // Each row is measured against the first one. Without rows the loop doesn't run, so `front`
    // isn't called on an empty list.
    for (const auto& row : rows) row->damageLimit = rows.front()->damage;
    return listOf(rows);
}

void catchUpAll(Realm& realm) {
    // Also runs when the realm starts, because the alarms aren't among the saved records and must
    // be set again for bosses that are still running.
    for (const auto& guild : realm.state<Guilds>().all) catchUp(realm, *guild);
}

void closeEndedBosses(Realm& realm) {
    // Bosses whose time ran out are finished and paid before they are closed. One that still runs
    // keeps its state beyond the change of day.
    catchUpAll(realm);
    for (const auto& guild : realm.state<Guilds>().all)
        for (const auto& boss : guild->bosses)
            if (!isRunning(boss)) boss->state = CLOSED;
}

const Feature guildBossAnswers("guild bosses", [](Answers& answers) {
    answers.on(SociatyAction::sociatyBossList, listBosses);
    answers.on(SociatyAction::openSociatyBoss, openBoss);
    answers.on(SociatyAction::inspire, inspire);
    answers.on(SociatyAction::bossRank, ranks);
    answers.on(PveBattleAction::enterSociatyBoss, enter);
    answers.when(Realm::starts, catchUpAll);
    answers.when(Realm::newDay, closeEndedBosses);
});

} // namespace

GuildBoss& bossOf(Realm& realm, Guild& guild, int bossId) {
    // Goes through `bossesOf`, so the boss is brought up to now before a caller reads its state or
    // its serial.
    return *findOrRefuse(bossesOf(realm, guild), bossId, &GuildBoss::bossId,
                         {Errors::PARAM_IS_NULL_OR_ERROR, "没有这个首领"});
}

std::vector<Visit*> rankedMembers(Realm& realm, const Guild& guild, const Raid& coming) {
    auto players = coming.strikers(realm);
    // Those who struck and then left the guild drop out, and the others move up without changing
    // their order.
    std::erase_if(players, [&](const Visit* one) { return !guild.has(*one); });
    return players;
}

} // namespace zizod::practice

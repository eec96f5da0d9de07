// One boss for all, with full life and new ranks in each period. The world's people strike it too, as time passes.
#include "practice/answers/world_boss.h"

#include "connector/actions/party_action.h"
#include "connector/actions/pve_battle_action.h"
#include "practice/answers.h"
#include "practice/answers/raid.h"
#include "practice/answers/special_stages.h"
#include "practice/battle/challenges.h"
#include "rules/states.h"

#include <set>

namespace zizod::practice {

/// Its life is 0 once it is dead or gone.
struct WorldBoss : Raid {
    // Adds no fields to Raid; the type of its own is what `state<WorldBoss>()` finds it by.
    RECORD(WorldBoss, Raid, "practice.WorldBoss")
};

SAVED_RECORDS(WorldBoss)

namespace {

constexpr int RANKS_SHOWN = 20;

struct Watch {
    Task death;
    // Who has been shown the boss running. `die` empties it while sending the news, so nobody
    // hears of the same death twice.
    std::set<std::string> told;
};

const Value& bossRow() { return World::get()["instances"]["worldBoss"]; }

// Counts on the world's list having an entry of this type, as the result of `find` is dereferenced
// at once.
Ref<PartyInstanceDto> bossEntry() {
    const auto all = as<ListDto>(World::get().readyReply("/party/partyInstance"))->itemsOf<PartyInstanceDto>();
    return *std::ranges::find(all, PartyInstanceDto::InstanceType_WorldBoss, &PartyInstanceDto::type);
}

/// The boss as it is now.
WorldBoss& bossOf(Realm& realm) {
    WorldBoss& boss = realm.state<WorldBoss>();
    // The people's strikes are reckoned only when someone asks, up to the present moment. Whoever
    // needs the current life or ranks must therefore come through here.
    boss.letPeopleStrike(realm.peopleNear(0, bossEntry()->openGrade), realm.clock.exactly());
    return boss;
}

void pay(Realm& realm, const Raid& coming, const Visit* latecomer = nullptr) {
    payRanks(coming.strikers(realm), "worldBoss", bossRow()["name"].text(), bossEntry()->rewardDto, latecomer);
}

// Ends the fight for this period, by death or by time. Cancelling the timer keeps `die` from
// paying the ranks again.
void finish(Realm& realm, WorldBoss& boss) {
    boss.life = 0;
    realm.live<Watch>().death.cancel();
    pay(realm, boss);
}

void die(Realm& realm) {
    finish(realm, bossOf(realm));
    const auto news = make<WorldBossDieNotify>();
    news->die = true;
    // The set is taken out before the pushes, which leaves an empty one for the next boss.
    for (const auto& id : std::exchange(realm.live<Watch>().told, {})) realm.player(id).push(news);
}

// Must be called again whenever the life changes, since that moves the moment of the fall. With
// fallsAt at 5000 and the clock at 4400, `die` is planned for 600 later.
void awaitDeath(Realm& realm) {
    Task& death = realm.live<Watch>().death;
    death.cancel();
    death = realm.after(realm.state<WorldBoss>().fallsAt() - realm.clock.exactly(), [&realm] { die(realm); });
}

void appear(Realm& realm) {
    // The callback tells whether battles against a given serial are still going on; their damage
    // arrives later under that serial, in worldBossEnded.
    realm.state<WorldBoss>().renew(bossRow()["maxHp"].whole(), realm.clock.exactly(),
                                   [&](int serial) { return isFought(realm, BattleKind::worldBoss, serial); });
    awaitDeath(realm);
}

/// It isn't brought up to date: the period may have been cut short long ago.
void leave(Realm& realm) {
    // A life of 0 means that `die` has already paid the ranks.
    if (WorldBoss& boss = realm.state<WorldBoss>(); boss.life > 0) finish(realm, boss);
}

Ref<WorldBossRankListDto> ranking(Visit& visit) {
    const WorldBoss& boss = bossOf(visit.realm);
    const auto rows = boss.board<WorldBossRankDto>(boss.strikers(visit.realm));
    const auto list = make<WorldBossRankListDto>();
    // Stands in for a player who hasn't struck: with 37 strikers he is shown as 38. If he is among
    // the rows, his own row replaces it below, even when it lies beyond those shown.
    list->selfRank = boss.board<WorldBossRankDto>({&visit}).front();
    list->selfRank->rank = rows.size() + 1;
    list->topRank = std::vector(rows.begin(), rows.begin() + std::min<int>(rows.size(), RANKS_SHOWN));
    for (const auto& row : rows)
        if (row->playerId == visit.id()) list->selfRank = row;
    return list;
}

Ref<PvpBattleDto> enterWorldBoss(Visit& visit, int id) {
    const WorldBoss& boss = bossOf(visit.realm);
    // The serial is part of the question, so a battle against an earlier boss isn't handed out for
    // this one.
    if (const auto battle = justEntered(visit, BattleKind::worldBoss, boss.serial)) return battle;
    const auto entry = openSpecial(visit, id, PartyInstanceDto::InstanceType_WorldBoss);
    if (entry->flag != WorldBossState::RUNNING)
        throw Refusal(Errors::WORLD_BOSS_CLOSE, "世界首领已经离开，请等待下一次挑战");
    requireNoDuel(visit);
    const auto challenge = worldBossChallenge(visit);
    challenge->subject = boss.serial;
    // The battle starts with the life that is left, not with the full life of the boss.
    challenge->waves.front()->member->currentHp = boss.life;
    bless(*challenge, *entry);
    paySpecial(visit, *entry);
    return as<PvpBattleDto>(beginBattle(visit, challenge));
}

const BattleEnd worldBossEnded(BattleKind::worldBoss, [](Visit& visit, const Outcome& outcome) {
    // Victory doesn't matter here: a lost battle counts with the damage it did.
    if (outcome.tally.damage <= 0) return;
    visit.happened(Event::bossHit, outcome.tally.damage);
    WorldBoss& boss = bossOf(visit.realm);
    // Finds the raid that the battle was begun against. If that boss is still alive, the strike
    // lowers its life and either kills it or moves the timer; otherwise strikeLate decides whether
    // the damage still counts, and `pay` is told who came late.
    Raid* coming = boss.coming(outcome.challenge.subject.whole());
    if (coming == &boss && boss.life > 0) {
        boss.strike(visit, outcome.tally.damage);
        boss.life == 0 ? die(visit.realm) : awaitDeath(visit.realm);
    } else if (coming && coming->strikeLate(visit, outcome.tally.damage)) {
        pay(visit.realm, *coming, &visit);
    }
});

const Feature worldBossAnswers("world boss", [](Answers& answers) {
    answers.on(PartyAction::getWorldBossRank, ranking);
    answers.on(PveBattleAction::enterWorldBossInstance, enterWorldBoss);
    answers.when(Realm::periodBegins, appear);
    answers.when(Realm::periodEnds, leave);
});

} // namespace

// Outside a period the boss is coming; within one, its life tells running from killed. It reads
// the life as last reckoned, since the timer of awaitDeath sets it to 0 in time.
void describeWorldBoss(Visit& visit, PartyInstanceDto& entry) {
    const Period period = visit.realm.period();
    entry.flag = !period.open                              ? WorldBossState::COMING
                 : visit.realm.state<WorldBoss>().life > 0 ? WorldBossState::RUNNING
                                                           : WorldBossState::KILLED;
    entry.countDown = period.secondsLeft;
    // Entering goes through here as well, by way of openSpecial, so fighters also get the news of
    // the death.
    if (entry.flag == WorldBossState::RUNNING) visit.realm.live<Watch>().told.insert(visit.id());
}

} // namespace zizod::practice

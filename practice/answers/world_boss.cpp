// One boss for all, with full life and new ranks in each period. The world's people strike it too, as time passes.
#include "practice/answers/world_boss.h"

#include "base/string_utils.h"
#include "connector/actions/party_action.h"
#include "connector/actions/pve_battle_action.h"
#include "practice/answers.h"
#include "practice/answers/special_stages.h"
#include "practice/battle/challenges.h"
#include "rules/membership.h"

#include <set>

namespace zizod::practice {

struct WorldBoss : Record {
    int32_t serial = 0;
    int32_t life = 0; // 0 once it is dead or gone
    int32_t byPeople = 0;
    double peopleUntil = 0; // the clock's milliseconds up to which their blows are counted
    Value byAccount;        // damage by player id
    RECORD(WorldBoss, Record, "practice.WorldBoss", serial, life, byPeople, peopleUntil, byAccount)
};

SAVED_RECORDS(WorldBoss)

namespace {

enum Flag { RUNNING, KILLED, COMING = 3 };

constexpr double PEOPLES_SHARE_A_MINUTE = 0.02;
constexpr int RANKS_SHOWN = 20;

struct Watch {
    Task death;
    std::set<std::string> told;
};

const Value& bossRow() { return World::get()["instances"]["worldBoss"]; }

Ref<PartyInstanceDto> bossEntry() {
    const auto all = as<ListDto>(World::get().readyReply("/party/partyInstance"))->itemsOf<PartyInstanceDto>();
    return *std::ranges::find(all, PartyInstanceDto::InstanceType_WorldBoss, &PartyInstanceDto::type);
}

double peoplesDamagePerMs() { return bossRow()["maxHp"].whole() * PEOPLES_SHARE_A_MINUTE / Ms(1min).count(); }

/// The boss as it is now.
WorldBoss& bossOf(Realm& realm) {
    WorldBoss& boss = realm.state<WorldBoss>();
    const double now = realm.clock.exactly().count();
    // Its last point of life is taken by the timer that announces its death.
    const int blows =
        std::clamp<double>((now - boss.peopleUntil) * peoplesDamagePerMs(), 0, std::max(boss.life - 1, 0));
    boss.life -= blows;
    boss.byPeople += blows;
    boss.peopleUntil = now;
    return boss;
}

Ref<WorldBossRankDto> rowOf(const Visit& visit, int damage) {
    const ZizodPlayerDto& player = visit.player();
    const auto row = make<WorldBossRankDto>();
    row->playerId = player.id;
    row->name = player.nickname;
    row->damage = damage;
    row->lv = player.grade;
    row->roleId = player.roleId;
    copyMembership(player, *row);
    return row;
}

/// All who have struck it, the best first. The people share their damage by power.
std::vector<Ref<WorldBossRankDto>> ranksOf(Realm& realm, const WorldBoss& boss) {
    const auto people = realm.peopleNear(0, bossEntry()->openGrade);
    double allPower = 0;
    for (const Visit* person : people) allPower += person->player().capability;

    std::vector<Ref<WorldBossRankDto>> rows;
    for (const Visit* person : people)
        rows.push_back(rowOf(*person, boss.byPeople * (person->player().capability / allPower)));
    for (const Visit* account : realm.accounts())
        rows.push_back(rowOf(*account, boss.byAccount[account->id()].whole()));
    std::erase_if(rows, [](const auto& row) { return row->damage <= 0; });
    std::ranges::stable_sort(rows, std::greater(), &WorldBossRankDto::damage);
    for (int place = 0; const auto& row : rows) row->rank = ++place;
    return rows;
}

/// The bands are named by their first place, "第4-10名", the best first.
Units prizeFor(int rank, const PartyInstanceDto& entry) {
    Units prize;
    for (const auto& band : entry.rewardDto)
        if (StringUtils::getNumFromStr(split(band->rank, '-').at(0)) <= rank) prize = band->reward->addPackUnit;
    return prize;
}

void payRanks(Realm& realm, WorldBoss& boss) {
    boss.life = 0;
    realm.live<Watch>().death.cancel();
    if (boss.byAccount.isNone()) return;
    const auto entry = bossEntry();
    for (const auto& row : ranksOf(realm, boss))
        realm.player(row->playerId)
            .mail("worldBoss", {bossRow()["name"].text(), std::to_string(row->rank)}, prizeFor(row->rank, *entry));
}

void die(Realm& realm) {
    payRanks(realm, bossOf(realm));
    const auto news = make<WorldBossDieNotify>();
    news->die = true;
    for (const auto& id : std::exchange(realm.live<Watch>().told, {})) realm.player(id).push(news);
}

void awaitDeath(Realm& realm) {
    Task& death = realm.live<Watch>().death;
    death.cancel();
    death = realm.after(Ms(int64_t(bossOf(realm).life / peoplesDamagePerMs())), [&realm] { die(realm); });
}

void appear(Realm& realm) {
    WorldBoss& boss = realm.state<WorldBoss>();
    ++boss.serial;
    boss.life = bossRow()["maxHp"].whole();
    boss.byPeople = 0;
    boss.peopleUntil = realm.clock.exactly().count();
    boss.byAccount = {};
    awaitDeath(realm);
}

/// It isn't brought up to date: the period may have been cut short long ago.
void leave(Realm& realm) {
    if (WorldBoss& boss = realm.state<WorldBoss>(); boss.life > 0) payRanks(realm, boss);
}

Ref<WorldBossRankListDto> ranking(Visit& visit) {
    const auto rows = ranksOf(visit.realm, bossOf(visit.realm));
    const auto list = make<WorldBossRankListDto>();
    list->selfRank = rowOf(visit, 0);
    list->selfRank->rank = rows.size() + 1;
    list->topRank = std::vector(rows.begin(), rows.begin() + std::min<int>(rows.size(), RANKS_SHOWN));
    for (const auto& row : rows)
        if (row->playerId == visit.id()) list->selfRank = row;
    return list;
}

Ref<PvpBattleDto> enter(Visit& visit, int id) {
    const WorldBoss& boss = bossOf(visit.realm);
    if (const auto battle = justEntered(visit, BattleKind::worldBoss, boss.serial)) return battle;
    const auto entry = openSpecial(visit, id, PartyInstanceDto::InstanceType_WorldBoss);
    if (entry->flag != RUNNING) throw Refusal(Errors::WORLD_BOSS_CLOSE, "世界首领已经离开，请等待下一次挑战");
    requireNoDuel(visit);
    const auto challenge = worldBossChallenge(visit);
    challenge->subject = boss.serial;
    challenge->waves.front()->member->currentHp = boss.life;
    bless(*challenge, *entry);
    paySpecial(visit, *entry);
    return as<PvpBattleDto>(beginBattle(visit, challenge));
}

const BattleEnd ended(BattleKind::worldBoss, [](Visit& visit, const Outcome& outcome) {
    if (outcome.tally.damage <= 0) return;
    visit.happened(Event::bossHit, outcome.tally.damage);
    WorldBoss& boss = bossOf(visit.realm);
    // The boss that he fought may have gone meanwhile, and its ranks are paid.
    if (boss.serial != outcome.challenge.subject.whole() || boss.life == 0) return;
    boss.byAccount.set(visit.id(), boss.byAccount[visit.id()].whole() + outcome.tally.damage);
    boss.life -= std::min<int>(outcome.tally.damage, boss.life);
    boss.life == 0 ? die(visit.realm) : awaitDeath(visit.realm);
});

const Feature feature("world boss", [](Answers& answers) {
    answers.on(PartyAction::getWorldBossRank, ranking);
    answers.on(PveBattleAction::enterWorldBossInstance, enter);
    answers.when(Realm::periodBegins, appear);
    answers.when(Realm::periodEnds, leave);
});

} // namespace

void describeWorldBoss(Visit& visit, PartyInstanceDto& entry) {
    const Period period = visit.realm.period();
    entry.flag = !period.open ? COMING : visit.realm.state<WorldBoss>().life > 0 ? RUNNING : KILLED;
    entry.countDown = period.secondsLeft;
    if (entry.flag == RUNNING) visit.realm.live<Watch>().told.insert(visit.id());
}

} // namespace zizod::practice

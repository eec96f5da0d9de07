/*
 * Begins a battle of a chosen kind from a console line, and registers the console commands that
 * steer battles. The first word picks a maker from TRIALS, and the others become a Wish from which
 * the maker takes ids, a stake or an opponent. What the maker returns is then changed in a fixed
 * order: heroes are swapped, energy and life set, sample skills added. The type of the challenge's
 * head decides whether it runs as a duel or by rounds.
 */
#include "practice/battle/trials.h"

#include "practice/answers.h"
#include "practice/battle/challenges.h"
#include "practice/battle/duel.h"
#include "practice/battle/round_battle.h"

namespace zizod::practice {
namespace {

constexpr size_t TEAM_SIZE = 5;

/// The words after the kind: numbers, and options such as "seed=7".
struct Wish {
    Visit& player;
    std::vector<int> numbers;
    std::map<std::string, std::string> options;

    // Numbers go by position, and a missing one takes the fallback: `activity 1003` has one
    // number, so number(1, 3) gives 3.
    int number(size_t at, int fallback) const { return at < numbers.size() ? numbers[at] : fallback; }
    std::string option(const std::string& name) const { return options.contains(name) ? options.at(name) : ""; }

    // Without `against` it is the first that peopleNear finds for his capability, and at(0) throws
    // if there is nobody. An unknown nickname throws too, so a caller that gets an answer has
    // somebody.
    Visit& opponent() const {
        Realm& realm = player.realm;
        if (!options.contains("against")) return *realm.peopleNear(player.player().capability, 1).at(0);
        if (Visit* named = realm.withNickname(option("against"))) return *named;
        throw std::runtime_error("nobody is called " + option("against"));
    }
};

Ref<Challenge> guildBoss(const Wish& wish) {
    const World& world = wish.player.world;
    for (const auto& boss : world.list<SociatyBossDto>(world.ready("/sociaty/sociatyBossList")))
        if (boss->bossId == wish.number(0, 5002)) return guildBossChallenge(wish.player, *boss);
    throw std::runtime_error("no such guild boss");
}

template<BattleKind kind> Ref<Challenge> byRounds(const Wish& wish) {
    return lineupChallenge(kind, wish.player, wish.opponent());
}

template<BattleKind kind> Ref<Challenge> inRealTime(const Wish& wish) {
    const auto challenge = duelChallenge(kind, wish.player, wish.opponent());
    if (kind == BattleKind::bet) challenge->stake = wish.number(0, 100);
    return challenge;
}

// The line-ups that inRealTime made are replaced by drawn ones. Each draw shuffles the whole pool
// again and takes its first five, so both sides may get the same hero. The table must hold at
// least TEAM_SIZE heroes.
Ref<Challenge> contest(const Wish& wish) {
    auto pool = wish.player.world.tables().contestStaticPet->staticPets->itemsOf<PetDto>();
    const auto draw = [&](Visit& player) {
        std::ranges::shuffle(pool, player.realm.chance);
        return lineupOf(player, {pool.begin(), pool.begin() + TEAM_SIZE});
    };
    const auto challenge = inRealTime<BattleKind::contest>(wish);
    challenge->mine = draw(wish.player);
    challenge->waves = {draw(wish.opponent())};
    return challenge;
}

using W = const Wish&;
// Plain function pointers, so the lambdas can't capture anything. The first three differ only in
// the stage they fall back on, and `tournament` and `match` are one kind played in two ways.
const std::map<std::string, Ref<Challenge> (*)(W)> TRIALS{
    {"stage", [](W wish) { return stageChallenge(wish.player, wish.number(0, 15070)); }},
    {"elite", [](W wish) { return stageChallenge(wish.player, wish.number(0, 20504)); }},
    {"equipment", [](W wish) { return stageChallenge(wish.player, wish.number(0, 30101)); }},
    {"activity", [](W wish) { return activityChallenge(wish.player, wish.number(0, 1003), wish.number(1, 3)); }},
    {"worldboss", [](W wish) { return worldBossChallenge(wish.player); }},
    {"guildboss", guildBoss},
    {"expedition", [](W wish) { return expeditionChallenge(wish.player, wish.number(0, 117)); }},
    {"team", [](W wish) { return teamChallenge(wish.player, wish.number(0, 7001)); }},
    {"ladder", byRounds<BattleKind::ladder>},
    {"tournament", byRounds<BattleKind::tournament>},
    {"match", inRealTime<BattleKind::tournament>},
    {"ranked", inRealTime<BattleKind::ranked>},
    {"invitation", inRealTime<BattleKind::invitation>},
    {"contest", contest},
    {"bet", inRealTime<BattleKind::bet>},
    {"random", inRealTime<BattleKind::random>},
};

Wish readWish(Visit& player, Words& words) {
    Wish wish{player};
    // Ends at the first empty word. Only the first `=` splits, so `a=b=c` gives the option a the
    // value `b=c`; a name given twice keeps its last value.
    for (std::string word; !(word = words.next()).empty();) {
        const size_t sign = word.find('=');
        if (sign == std::string::npos)
            wish.numbers.push_back(Words(word).number());
        else
            wish.options[word.substr(0, sign)] = word.substr(sign + 1);
    }
    return wish;
}

/// Other heroes or monsters take the places of a side's own, and keep their numbers.
void recast(Ref<Lineup>& lineup, const std::string& ids) {
    if (ids.empty()) return;
    // Works on a copy, because the units of the old member are still read below as models.
    const auto member = make<BattleMemberDto>(*lineup->member);
    member->units.clear();
    for (const int id : wholeNumbers(ids, ',')) {
        const auto hero = World::get().record<Hero>(Value::map({{"id", id}}));
        if (hero->name.empty() || member->units.size() == TEAM_SIZE) throw std::runtime_error("no team: " + ids);
        // Models are taken in turn: with three old units, the fourth newcomer has index 3 % 3 = 0
        // and gets the numbers of the first. The old side must have at least one unit.
        const Hero& model = *lineup->member->units[member->units.size() % lineup->member->units.size()];
        for (const auto number : {&Hero::grade, &Hero::quality, &Hero::attack, &Hero::hp, &Hero::armor, &Hero::backHp})
            *hero.*number = model.*number;
        hero->uniqueId = member->id + "-t" + std::to_string(member->units.size() + 1);
        member->units.push_back(hero);
    }
    // lineupOf builds a new line-up, so the flag is carried over by hand.
    const bool isPlayer = lineup->isPlayer;
    lineup = lineupOf(member);
    lineup->isPlayer = isPlayer;
}

/// One skill of each logic; of those that go by a camp, one that works on all.
void addSamples(BattleMemberDto& member) {
    std::map<int, Value> samples;
    for (const Value& row : World::get()["skills"].items()) {
        Value& sample = samples[row["logicId"].whole()];
        // The lowest p3 wins, and among equals the first row: of 3, 0, 0 the second stays.
        if (sample.isNone() || row["p3"].whole() < sample["p3"].whole()) sample = row;
    }
    for (const auto& [logic, row] : samples) member.extraSkills.push_back(World::get().record<SkillDto>(row));
}

void orderResult(Visit& player, Words& words) {
    const std::string result = words.next(), side = words.next();
    if (side != "my" && side != "anti") throw std::runtime_error("for which side: my or anti?");
    const Seat seat = side == "my" ? MY : ANTI;
    if (const Ref<Duel> duel = Duel::of(player); duel && duel->isRunning()) return duel->order(player, seat, result);
    RoundBattle::of(player).order(seat, result);
}

const Feature battleTrialAnswers("battle trials", [](Answers& answers) {
    answers.command("battle KIND [ID] [OPTION=…]  begins a battle, which shows at the next login: follow it with drop",
                    [](Visit& player, Words& words) { beginTrial(player, words); });
    answers.command("life N                  the player begins all battles with so much life; 0 ends that",
                    [](Visit& player, Words& words) { player.live<Handicap>().life = words.number(); });
    answers.command("handicap LIFE           people and monsters begin battles with so much life; 0 ends that",
                    [](Realm& realm, Words& words) { realm.live<Handicap>().life = words.number(); });
    answers.command("skill RESULT my|anti    has a result played in such a battle: skill 114_3 anti", orderResult);
});

} // namespace

void beginTrial(Visit& player, Words words) {
    const auto kind = TRIALS.find(words.next());
    if (kind == TRIALS.end()) {
        std::string names;
        for (const auto& [name, make] : TRIALS) names += " " + name;
        throw std::runtime_error("the kinds are" + names);
    }
    const Wish wish = readWish(player, words);
    // The opponent is looked up whatever the kind, so a wrong `against` stops even a stage. Naming
    // himself ends the command with no battle.
    if (&wish.opponent() == &player) return;
    // Before the maker runs, since contest shuffles with this generator: the seed decides which
    // teams are drawn.
    if (wish.options.contains("seed")) player.realm.chance.seed(toWhole(wish.option("seed")));

    const auto challenge = kind->second(wish);
    challenge->trial = true;
    recast(challenge->mine, wish.option("team"));
    for (auto& wave : challenge->waves) recast(wave, wish.option("foes"));
    // Taken only now, because recast puts a new member into the line-up; an earlier reference
    // would be to the old one.
    BattleMemberDto& me = *challenge->mine->member;
    me.power = std::clamp(toWhole(wish.option("energy"), me.power), 0, me.maxPower);
    // Life starts at 1, not 0, so that he doesn't enter a battle already beaten: life=0 gives 1,
    // and more than maxHp gives maxHp.
    me.currentHp = std::clamp(toWhole(wish.option("life"), me.currentHp), 1, me.maxHp);
    addSamples(me);

    if (as<Pvp2BattleDto>(challenge->head)) return beginDuel(player.realm, challenge);
    if (const Ref<Duel> duel = Duel::of(player)) duel->leave(player);
    beginBattle(player, challenge);
}

} // namespace zizod::practice

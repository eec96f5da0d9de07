/*
 * Turns a battle that a feature wants into a Challenge: the client's record of the right class,
 * the player's lineup and the enemy's. challengeOf fills in what the kinds share, against adds a
 * type and a single enemy, and the public functions choose teams, pace and prize. Enemies come
 * from the world's data, from another account's team or, for the guild boss, from the record
 * handed in. Nothing is begun here, so a caller can still change the result.
 */
#include "practice/battle/challenges.h"

#include "messages/activity.h"

namespace zizod::practice {

SAVED_RECORDS(Challenge)

namespace {

/// By the number of a stage's waves.
constexpr double STAGE_PACES[] = {0.6, 1, 1.25};
constexpr double PLAYERS_PACE = 0.7, TEAM_PACE = 0.8, SURVIVAL_PACE = 1.4;

constexpr int BOSS_KILL_ROUND = 15, ACTIVITY_KILL_ROUND = 20;
constexpr int GUILD_BOSS_ARMOUR_PER_LEVEL = 6;
constexpr int FIRST_GRADE_WITH_SIDE_SKILL = 2;
/// Its drum lets this activity's enemy cast so often that it has to strike more gently.
constexpr int GENTLE_ACTIVITY = 1004;
constexpr double GENTLE_STRIKES = 0.8;

constexpr int LAST_TUTORIAL_STAGE = 9003, PASSING_STAGE = 10030, JOKER_HERO = 11026;
/// Up to here the player is still learning what a border line is worth.
constexpr int LAST_EASY_AREA = 2;

Ref<Challenge> challengeOf(BattleKind kind, Ref<AbstractBattleDto> head, Ref<Lineup> mine, double pace) {
    const auto challenge = make<Challenge>();
    challenge->kind = int32_t(kind);
    challenge->head = std::move(head);
    challenge->mine = std::move(mine);
    challenge->pace = pace;
    return challenge;
}

// Head may be a class with more fields, as PartyBattleDto is for activities. Duels don't come this
// way, because their record is given a battleType, nor do stages, which may have several waves.
template<class Head = PvpBattleDto>
Ref<Challenge> against(BattleKind kind, int32_t type, Ref<Lineup> mine, Ref<Lineup> enemy, double pace) {
    const auto head = make<Head>();
    head->type = type;
    const auto challenge = challengeOf(kind, head, std::move(mine), pace);
    challenge->waves = {std::move(enemy)};
    return challenge;
}

Ref<Lineup> worldEnemy(const Value& plain, const std::string& bringer = "") {
    // An entry that the world's data lacks ends here: it is refused before a lineup is made of it.
    if (plain.isNone()) throw Refusal(Errors::STATIC_BATTLE_NOT_EXIST, "没有这场战斗");
    return lineupOf(World::get().record<BattleMemberDto>(plain), bringer);
}

int32_t aiLevelOf(const InstanceDto& stage) {
    // The tutorial comes first, so that even a boss in it plays at the low level: stage 9002 of
    // type Boss is low, 10030 of that type is high.
    if (stage.id <= LAST_TUTORIAL_STAGE) return BattleMemberDto::AILevel_Low;
    const bool hard = stage.type == InstanceDto::InstanceType_Boss || stage.spine > 0;
    return hard ? BattleMemberDto::AILevel_High : BattleMemberDto::AILevel_Middle;
}

// One wave of a stage. Its name, grade and icon are borrowed from a leader: in the last wave the
// unit with the stage's spine, if there is one, else the first unit. With three battles index 2 is
// the last, and only that wave shows the spine and names the stage to lineupOf. A wave needs at
// least one unit.
Ref<Lineup> waveOf(const InstanceDto& stage, size_t index) {
    const bool last = index + 1 == stage.battles.size();
    const auto member = make<BattleMemberDto>();
    member->units = stage.battles[index]->pets;
    const auto chief = std::ranges::find(member->units, stage.spine, &BattleMemberUnitDto::spine);
    const auto& leader = last && chief != member->units.end() ? *chief : member->units.front();
    member->id = "s" + std::to_string(stage.id);
    member->name = leader->name;
    member->grade = leader->grade;
    member->icon = leader->icon;
    member->spine = last ? stage.spine : 0;
    member->capability = stage.suggestCapability;
    member->aiLevel = aiLevelOf(stage);
    const auto lineup = lineupOf(member, last ? "stage " + std::to_string(stage.id) : "");
    lineup->overlooksBorders = stage.areaId <= LAST_EASY_AREA;
    return lineup;
}

/// The stages in which the tutorial teaches, until they are passed.
void teach(Visit& player, Challenge& challenge, int stageId) {
    // A stage once passed is fought without lessons, and without the help for the joker hero
    // below.
    if (player.account().stages.has(std::to_string(stageId))) return;
    if (stageId < LAST_TUTORIAL_STAGE) challenge.lesson = int32_t(Lesson::move);
    if (stageId == LAST_TUTORIAL_STAGE) challenge.lesson = int32_t(Lesson::threeOfAKind);
    if (stageId == PASSING_STAGE) challenge.lesson = int32_t(Lesson::passing);
    // Comes after the fixed stages, so the joker lesson replaces theirs if the config names one of
    // them.
    if (stageId != player.config().ACTIVE_SKILL_INSTANCE_ID) return;

    challenge.lesson = int32_t(Lesson::joker);
    challenge.mine->mayCast = true;
    BattleMemberDto& member = *challenge.mine->member;
    // Fills the power up to this hero's activeSkillPower and never lowers it: with a need of 60,
    // 20 becomes 60 and 80 stays.
    for (const auto& hero : member.units)
        if (hero->id == JOKER_HERO) member.power = std::max(member.power, hero->activeSkillPower);
}

} // namespace

// Searches the three maps in turn and takes the first stage with the id. An elite stage is read as
// its own class, so that the fields of BossInstanceNodeDto are there too.
Ref<InstanceDto> stageOf(int stageId) {
    const World& world = World::get();
    for (const std::string map : {"main", "elite", "equip"})
        for (const Value& plain : world["stages"][map].items()) {
            if (plain["id"].whole() != stageId) continue;
            if (map == "elite") return world.record<BossInstanceNodeDto>(plain);
            return world.record<InstanceDto>(plain);
        }
    throw Refusal(Errors::INSTANCE_NOT_EXIST, "副本不存在");
}

Ref<Challenge> stageChallenge(Visit& player, int stageId) {
    const auto stage = stageOf(stageId);
    const auto head = make<PveBattleDto>();
    head->battleId = head->instanceId = stageId;
    head->monsterCount = stage->battles.size();
    // One wave gives 0.6, two give 1, three or more give 1.25. The stage needs at least one wave.
    const double pace = STAGE_PACES[std::min(stage->battles.size(), std::size(STAGE_PACES)) - 1];
    const auto challenge = challengeOf(BattleKind::stage, head, lineupOf(player), pace);
    for (size_t index = 0; index < stage->battles.size(); ++index) challenge->waves.push_back(waveOf(*stage, index));
    challenge->conditions = {stage->twoStar, stage->threeStar};
    // Last, because it may change the player's lineup, which the challenge must hold by then.
    teach(player, *challenge, stageId);
    return challenge;
}

Ref<Challenge> activityChallenge(Visit& player, int partyId, int grade) {
    const std::string id = std::to_string(partyId);
    const Value& fight = player.world["instances"]["partyFights"][id][size_t(grade)];
    const auto enemy = worldEnemy(fight["foes"], grade >= FIRST_GRADE_WITH_SIDE_SKILL ? "activity " + id : "");
    enemy->member->oneHitKillRound = ACTIVITY_KILL_ROUND;
    if (partyId == GENTLE_ACTIVITY) enemy->strikes = GENTLE_STRIKES;

    const int32_t rewardType = fight["rewardType"].whole();
    const auto challenge =
        against<PartyBattleDto>(BattleKind::activity, PvpBattleDto::PvpBattleType_PartyInstance, lineupOf(player),
                                enemy, rewardType == PartyBattleDto::RewardType_Round ? SURVIVAL_PACE : 1);
    PartyBattleDto& head = *as<PartyBattleDto>(challenge->head);
    head.partyId = partyId;
    head.rewardType = head.effectsId = rewardType;
    challenge->prize = player.world.list<PackUnitDto>(fight["reward"]);
    return challenge;
}

Ref<Challenge> worldBossChallenge(Visit& player) {
    const auto boss = worldEnemy(player.world["instances"]["worldBoss"], "world boss");
    return against(BattleKind::worldBoss, PvpBattleDto::PvpBattleType_WorldBoss, lineupOf(player), boss, 1);
}

Ref<Challenge> guildBossChallenge(Visit& player, const SociatyBossDto& boss) {
    const auto member = make<BattleMemberDto>();
    // The unit is made from its id alone, the boss's spine, and the lines below overwrite what
    // this guild's boss has for itself: level 30 gives 180 armour, and skills that came with the
    // record make room for the boss's own.
    const auto fighter =
        member->units.emplace_back(player.world.record<BattleMemberUnitDto>(Value::map({{"id", boss.spine}})));
    member->id = "g" + std::to_string(boss.bossId);
    fighter->uniqueId = member->id + "-1";
    member->name = fighter->name = boss.name;
    member->grade = fighter->grade = boss.lv;
    member->spine = fighter->spine = member->icon = fighter->icon = boss.spine;
    member->aiLevel = BattleMemberDto::AILevel_High;
    member->oneHitKillRound = BOSS_KILL_ROUND;
    fighter->attack = boss.attack;
    fighter->hp = boss.maxhp;
    fighter->armor = GUILD_BOSS_ARMOUR_PER_LEVEL * boss.lv;
    fighter->backHp = 0;
    fighter->skills.clear();
    for (const Value& skill : boss.skills) fighter->skills.push_back(as<PetSkillDto>(skill));
    const auto enemy = lineupOf(member, "guild boss");
    // After lineupOf, so that the life the boss has left has the last word. At 0 or less the value
    // from lineupOf stands.
    if (boss.hp > 0) member->currentHp = boss.hp;
    return against(BattleKind::guildBoss, PvpBattleDto::PvpBattleType_SociatyBoss, lineupOf(player), enemy, 1);
}

Ref<Challenge> expeditionChallenge(Visit& player, int pointId) {
    const auto enemy = worldEnemy(player.world["instances"]["expeditionFoes"][std::to_string(pointId)]);
    enemy->isPlayer = true;
    return against(BattleKind::expedition, PvpBattleDto::PvpBattleType_Expedition,
                   lineupOf(player, PetTeamDto::TeamIndex_Expedition), enemy, PLAYERS_PACE);
}

Ref<Challenge> teamChallenge(Visit& player, int monsterId) {
    const Value& fight = player.world["instances"]["teamFights"][std::to_string(monsterId)];
    const auto challenge = against(BattleKind::team, PvpBattleDto::PvpBattleType_TeamBattle, lineupOf(player),
                                   worldEnemy(fight["foes"]), TEAM_PACE);
    challenge->prize = player.world.list<PackUnitDto>(fight["reward"]);
    return challenge;
}

// A kind other than ladder is treated as the tournament. The ladder meets the other's rival team,
// the tournament his main team.
Ref<Challenge> lineupChallenge(BattleKind kind, Visit& player, Visit& other) {
    const bool ladder = kind == BattleKind::ladder;
    const auto enemy = lineupOf(other, ladder ? PetTeamDto::TeamIndex_Rival : PetTeamDto::TeamIndex_Main);
    enemy->member->aiLevel = BattleMemberDto::AILevel_Middle;
    return against(kind, ladder ? PvpBattleDto::PvpBattleType_Rival : PvpBattleDto::PvpBattleType_PvpMatch,
                   lineupOf(player), enemy, PLAYERS_PACE);
}

// A kind without an entry in `types`, such as ladder, makes `at` throw. The first player's lineup
// becomes `mine`, the second's the single wave that Duel reads.
Ref<Challenge> duelChallenge(BattleKind kind, Visit& first, Visit& second) {
    static const std::map<BattleKind, int32_t> types{
        {BattleKind::random, Pvp2BattleDto::Pvp2BattleType_Random},
        {BattleKind::tournament, Pvp2BattleDto::Pvp2BattleType_PvpMatch},
        {BattleKind::ranked, Pvp2BattleDto::Pvp2BattleType_PvpQualifying},
        {BattleKind::invitation, Pvp2BattleDto::Pvp2BattleType_InviteBattle},
        {BattleKind::contest, Pvp2BattleDto::Pvp2BattleType_Contest},
        {BattleKind::bet, Pvp2BattleDto::Pvp2BattleType_Contest1v1},
    };
    const auto head = make<Pvp2BattleDto>();
    head->battleType = types.at(kind);
    const auto challenge = challengeOf(kind, head, lineupOf(first), PLAYERS_PACE);
    challenge->waves = {lineupOf(second)};
    return challenge;
}

} // namespace zizod::practice

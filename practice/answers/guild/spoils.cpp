// What a killed boss leaves waits until the chairman allots it to those who have struck the boss. It comes by mail.
#include "base/string_utils.h"
#include "connector/actions/sociaty_action.h"
#include "practice/answers.h"
#include "practice/answers/guild/bosses.h"

namespace zizod::practice {
namespace {

using Spoil = SociatyBossRewardUnitDto;

// This bounds the guild's allotment record, which handOut trims after each new line.
constexpr size_t RECORD_LINES = 50;

std::vector<Ref<Spoil>> droppedBy(const GuildBoss& boss) {
    return World::get().list<Spoil>(World::get().ready("/sociaty/bossRewardList")[std::to_string(boss.bossId)]);
}

// What waits is kept on the boss under the unit's id written as text, and the goods themselves
// stay in the reward table.
int waitingOf(const GuildBoss& boss, const Spoil& spoil) { return boss.spoils[std::to_string(spoil.unitId)].whole(); }

void change(GuildBoss& boss, const Spoil& spoil, int by) {
    boss.spoils.set(std::to_string(spoil.unitId), waitingOf(boss, spoil) + by);
}

// The count in each unit is overwritten with what still waits, so callers read the remainder from
// packUnit->count. Units with nothing left are dropped from the list.
std::vector<Ref<Spoil>> waiting(const GuildBoss& boss) {
    auto spoils = droppedBy(boss);
    for (const auto& spoil : spoils) spoil->packUnit->count = waitingOf(boss, *spoil);
    std::erase_if(spoils, [](const auto& spoil) { return spoil->packUnit->count <= 0; });
    return spoils;
}

// Nothing is checked here: the caller must pass a count from 1 up to what waits, or the boss's
// number would go below zero.
void handOut(Guild& guild, GuildBoss& boss, const Spoil& spoil, int count, Visit& member) {
    change(boss, spoil, -count);
    const std::string goods = StringUtils::format("{0}x{1}", spoil.packUnit->name, count);
    member.mail("booty", {goods}, {member.world.unit(spoil.packUnit->staticId, count)});

    const auto line = make<RewardAllotRecodeDto>();
    line->name = member.player().nickname;
    line->items = " 获得 " + goods;
    line->data = member.realm.clock.text("%-m月%-d日 %H:%M");
    guild.allotted.insert(guild.allotted.begin(), line);
    // New lines go in at the front, so the one cut from the back is the oldest: a 51st line pushes
    // out the first.
    if (guild.allotted.size() > RECORD_LINES) guild.allotted.pop_back();
}

Ref<ListDto> allot(Visit& visit, int bossId, int unitId, int count, const std::string& playerId) {
    Guild& guild = ownGuild(visit, &GuildRights::leads);
    GuildBoss& boss = bossOf(visit.realm, guild, bossId);
    const auto spoils = waiting(boss);
    // A unit that is wholly given away is no longer in this list, so it is refused just like a
    // count that is too high.
    const auto spoil = std::ranges::find(spoils, unitId, &Spoil::unitId);
    if (spoil == spoils.end() || count < 1 || count > (*spoil)->packUnit->count)
        throw Refusal(Errors::SOCIATY_ALLOT_BOOTY_ERROR_1, "战利品数量不足");
    Visit& member = memberWithId(visit.realm, guild, playerId);
    if (boss.raid->damageOf(playerId) <= 0)
        throw Refusal(Errors::SOCIATY_ALLOT_BOOTY_ERROR_2, "只能分给挑战过首领的同伴");
    handOut(guild, boss, **spoil, count, member);
    return listOf(waiting(boss));
}

const Feature guildSpoilsAnswers("guild spoils", [](Answers& answers) {
    answers.on(SociatyAction::bossRewardList,
               [](Visit& visit, int bossId) { return listOf(waiting(bossOf(visit.realm, ownGuild(visit), bossId))); });
    answers.on(SociatyAction::allotBossBooty, allot);
    answers.on(SociatyAction::allotRewardRecord, [](Visit& visit) { return listOf(ownGuild(visit).allotted); });
});

} // namespace

// The drop is added to what still waits, so spoils left from an earlier kill are kept.
void dropSpoils(GuildBoss& boss) {
    for (const auto& spoil : droppedBy(boss)) change(boss, *spoil, spoil->packUnit->count);
}

bool hasSpoils(const GuildBoss& boss) { return !waiting(boss).empty(); }

void letPeopleAllot(Realm& realm, Guild& guild, GuildBoss& boss) {
    if (!personInCharge(realm, guild)) return;
    const auto members = rankedMembers(realm, guild, *boss.raid);
    // This list is the loop's own, so handOut may change the boss's numbers meanwhile. The share
    // is reckoned from waitingOf, which reads them afresh.
    for (const auto& spoil : waiting(boss)) {
        double damageLeft = 0;
        for (const Visit* member : members) damageLeft += boss.raid->damageOf(member->id());
        // Each gets his share of what is left, rounded up, so the best come first and nothing remains.
        for (Visit* member : members) {
            const double damage = boss.raid->damageOf(member->id());
            // With 3 waiting and damages 60, 30 and 10, the first gets ceil(3 * 60/100) = 2, the
            // second ceil(1 * 30/40) = 1 and the third 0. For the last member the quotient is 1,
            // so he takes whatever is left.
            const int share = std::ceil(waitingOf(boss, *spoil) * (damage / damageLeft));
            damageLeft -= damage;
            // A share of 0 would otherwise send a letter and write a record line about nothing.
            if (share > 0) handOut(guild, boss, *spoil, share, *member);
        }
    }
}

} // namespace zizod::practice

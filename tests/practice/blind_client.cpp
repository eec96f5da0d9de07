/*
 * Applies the records of a battle to a copy of it and throws as soon as one doesn't fit. The
 * `play` overloads take a round, a turn or a cast apart and pass the pieces to `lay`, `status`,
 * `reset` and `deal` in playback order; blows and skills go through `strike` and `use`, which
 * change life and cards. Whatever finishes the battle reaches `end`, which sets `ended`, and the
 * callers stop there because a finished record need not hold the later pieces. The choosing
 * methods ask auto-play for a move, and `viewOf` turns a state into text for comparing.
 */
#include "practice/blind_client.h"

#include "base/text.h"
#include "messages/skill_result.h"
#include "practice/world.h"
#include "rules/battle_members.h"
#include "rules/battle_utils.h"
#include "rules/written_cards.h"

#include <algorithm>
#include <sstream>

namespace zizod {
namespace {

void need(bool condition, const char* complaint) {
    if (!condition) throw std::runtime_error(complaint);
}

// Life stops at the floor but is never raised to it. With floor 1, a hit of 9 on 5 life leaves 1,
// while a member who is already at 0 stays at 0.
void hurt(BattleMemberDto& member, int amount, int floor = 0) {
    need(amount >= 0, "damage below 0");
    member.currentHp = std::max(member.currentHp - amount, std::min(floor, member.currentHp));
}

// Doesn't cap the amount: a record must already have limited the heal to the life that is missing.
void heal(BattleMemberDto& member, int amount) {
    need(amount >= 0 && member.currentHp + amount <= member.maxHp, "a heal out of range");
    member.currentHp += amount;
}

// Returns the slot itself, not a copy, so that callers can replace, swap or take out the card in
// it.
Ref<ZizodDto>& card(Cards& cards, int place) {
    need(bool(cardAt(cards, place)), "no card lies there");
    return cards[place];
}

} // namespace

// With a last round, the copy is made of the battle before that round, and the round is then
// played onto it. The sides are swapped first, because `me` and `other`, and so everything after,
// rely on the player being `myMember`.
BlindClient::BlindClient(const Ref<AbstractBattleDto>& shown, const std::string& playerId)
    : battle(copyOf(shown->lastRoundResult ? shown->lastRoundBattle : shown)),
      reversed_(playerId == shown->antiMember->id) {
    if (reversed_) std::swap(battle->myMember, battle->antiMember);
    need(battle->tablePokers.size() == BattleUtils::CELL_COUNT, "a table of the wrong size");
    // Records name a hero by id alone. The same id on both sides would let a blow of the wrong
    // side pass the checks in `strike` and `use`.
    for (const auto& hero : me().units) need(!findUnit(other(me()), hero->uniqueId), "a hero on both sides");
    if (shown->lastRoundResult) play(*as<PveRoundResult>(shown->lastRoundResult));
}

// A round has two halves, the player's and then the enemy's. Within each come the casts, the move,
// the opponent's status, the reset and the new hand. When the enemy has the first move, the
// opening round lacks the player's half.
void BlindClient::play(const PveRoundResult& round) {
    need(!ended, "a round after the end");
    Member& enemy = other(me());
    if (!round.priorityRound) {
        for (const auto& cast : round.myActiveSkillResults) play(*cast);
        need(bool(round.myPutZizod) == bool(round.myResult), "a move without its result");
        if (round.myResult) lay(me(), *round.myPutZizod, *round.myResult);
        // The rest of a round is demanded below, a whole hand for instance, but a round that ended
        // the battle may lack it. Hence the same question after each step that can end it.
        if (ended) return;
        // No result means either a pass, which throws the unlocked cards away, or a ban on acting,
        // which leaves hand and energy alone.
        if (!round.myResult && !(round.mySkillStatusResult && round.mySkillStatusResult->banAction)) {
            me().power = round.myPassPower;
            pass(me());
        }
        status(enemy, *round.antiSkillStatusResult);
        if (ended) return;
        // The reset names slots of the old hand, so it has to come before the new cards replace
        // them.
        reset(me(), round.myReset);
        deal(me(), round.mySendZizod);
    }
    for (const auto& cast : round.antiActiveSkillResults) play(*cast, false);
    if (round.antiPutZizod) {
        lay(enemy, *round.antiPutZizod, *round.antiResult);
    } else if (round.antiResult) {
        // A result without laid cards has no blows to play; it can only decide the battle.
        conclude(enemy, *round.antiResult);
    } else if (!enemy.skillStatusResult->banAction) {
        enemy.power = round.antiPassPower;
        pass(enemy);
    }
    if (ended) return;
    status(me(), *round.mySkillStatusResult);
    if (ended) return;
    reset(enemy, round.antiReset);
    // A 0 leaves the round number as it is.
    if (round.nextRoundIndex) battle->roundIndex = round.nextRoundIndex;
    deal(enemy, round.antiSendZizod);
}

void BlindClient::play(const PvpRoundResult& turn) {
    need(!ended, "a turn after the end");
    Member& mover = turn.actionPlayerId == me().id ? me() : other(me());
    if (turn.putZizod)
        lay(mover, *turn.putZizod, *turn.result);
    else
        pass(mover);
    if (ended) return;
    // `erase` returns 1 if the mover has made a joker in this turn, and then the record must
    // withhold the right. It also forgets him, so that his next turn starts afresh.
    need(turn.canChangeJoker == (jokerMakers_.erase(&mover) == 0), "another right to cast");
    mover.canChangeJoker = turn.canChangeJoker;
    status(mover, *turn.actionerSkillStatusResult);
    if (turn.anotherSkillStatusResult) status(other(mover), *turn.anotherSkillStatusResult);
    if (ended) return;
    reset(mover, turn.reset);
    if (turn.nextRoundIndex) battle->roundIndex = turn.nextRoundIndex;
    if (turn.sendZizod) deal(mover, turn.sendZizod);
    // After a pass, a result is looked at last, once status and new hand have been applied.
    if (!turn.putZizod && turn.result) conclude(mover, *turn.result);
}

// A cast is no turn: it may hurt, but not finish the battle. The skills it leaves valid are
// stored, because `chooseCast` picks from them next.
void BlindClient::play(const ActiveSkillResult2& cast, bool own) {
    Member& caster = own ? me() : other(me());
    use(caster, cast);
    need(!ended && other(caster).currentHp > 0, "a cast has ended the battle");
    caster.power = cast.currentPower;
    caster.skillStatusResult->validActiveSkills = cast.validSkills;
}

// Both cards must lie on the table before the hands are evaluated, since a line may need the two
// of them.
void BlindClient::lay(Member& member, const PutZizodResult& put, const BattleResult& result) {
    for (const auto& [cell, slot] : {std::pair(put.tableIndex1, put.zizodIndex1), {put.tableIndex2, put.zizodIndex2}}) {
        need(!battle->tablePokers.at(cell) && !isLocked(member, slot), "an impossible placement");
        battle->tablePokers[cell] = std::exchange(card(member.pokers, slot), nullptr);
    }
    const auto types = BattleUtils::getEvaluators(battle->tablePokers, put.tableIndex1, put.tableIndex2);
    // The four lists run in parallel, one entry for each line formed. The loop below reads them
    // with one index, so their lengths are settled first.
    for (const size_t size :
         {result.lines.size(), result.modelTypes.size(), result.attackPowers.size(), result.oneLineResults.size()})
        need(size == types.size() && size > 0, "lists of unlike length");
    need(result.lines[0] == BattleUtils::findPairPointLine(put.tableIndex1, put.tableIndex2),
         "the pair line isn't first");
    for (size_t at = 0; at < types.size(); ++at) {
        // A raise from an earlier skill lifts weaker hands only: with a least type of 5, a 3
        // counts as 5 and a 7 stays 7.
        need(result.modelTypes[at] == std::max(types.at(result.lines[at]), leastType_), "another type of hand");
        member.power = result.attackPowers[at];
        for (const auto& entry : result.oneLineResults[at]->petAttacks) strike(member, *entry);
    }
    // The raise is good for one move.
    leastType_ = 0;
    other(member).power = result.beAttackPower;
    need(other(member).currentHp > 0 || result.win, "a leader without life fights on");
    conclude(member, result);
}

// Plays one blow in a fixed order: damage, skill, the attacker's heal, then the damage thrown back
// at him, which leaves him at least 1 life. The totals are compared after every blow, so a
// difference shows at the blow that caused it.
void BlindClient::strike(Member& member, const PetAttackResult& entry) {
    need(other(member).currentHp > 0, "a blow after the end");
    need(bool(findUnit(member, entry.petId)), "a blow of the wrong side's hero");
    // An entry shows either damage or a skill, not both and not neither. An opponent down to his
    // last point of life is exempt.
    need(bool(entry.skillResult) != (entry.finalAttackLife > 0) || other(member).currentHp == 1, "not one thing shown");
    hurt(other(member), entry.finalAttackLife);
    if (entry.skillResult) use(member, *entry.skillResult);
    need(!ended, "a skill has ended the battle within an attack");
    heal(member, entry.selfIncreaseLife);
    hurt(member, entry.selfReboundAttackLife, 1);
    // The two totals follow the sides of the record, not who attacks, so a reversed client reads
    // them crosswise.
    need(me().currentHp == (reversed_ ? entry.antiHp : entry.myHp), "my life differs");
    need(other(me()).currentHp == (reversed_ ? entry.myHp : entry.antiHp), "the enemy's life differs");
}

// Win and fail are meant from this member's side. With neither set the battle goes on.
void BlindClient::conclude(Member& member, const BattleResult& result) {
    if (result.win || result.fail) end(result.win ? member : other(member), result.rewardResult);
}

void BlindClient::end(const Member& winner, const Ref<RewardResult>& given) {
    need(bool(given), "an end without a reward");
    ended = true;
    // Compares addresses, so the winner passed in must be one of the battle's own two members, not
    // a copy.
    won = &winner == &me();
    reward = given;
}

// Locked cards stay in the hand. A raise that wasn't used ends here as well, or it would pass to
// the opponent's move.
void BlindClient::pass(Member& member) {
    leastType_ = 0;
    for (int slot = 0; slot < BattleUtils::MEMBER_ZIZOD_COUNT; ++slot)
        if (!isLocked(member, slot)) member.pokers[slot] = nullptr;
}

// The skills are played first and may change the buffs; the status then replaces the member's old
// one whole, so its own buffs are what remains. The ban on acting that the next move asks about
// comes from it too.
void BlindClient::status(Member& member, const SkillStatusResult& status) {
    member.power = status.currentPower;
    for (const auto& result : status.mySkillResults) {
        need(!ended, "a skill after the end");
        use(member, *result);
    }
    need(ended || (member.currentHp > 0 && other(member).currentHp > 0), "a leader without life fights on");
    need(!status.myBuffs.missing(), "a status without buffs");
    member.skillStatusResult = make<SkillStatusResult>(status);
}

// A new table, if there is one, goes in first, because the cells listed after it are looked up
// there. A place without a card makes `card` throw.
void BlindClient::reset(Member& member, const Ref<ZizodResetResult>& reset) {
    if (!reset) return;
    if (!reset->tablePokers.missing()) battle->tablePokers = practice::copies(reset->tablePokers);
    for (const int slot : reset->handJokerResets) card(member.pokers, slot)->tempJoker = false;
    for (const int cell : reset->tableJokerResets) card(battle->tablePokers, cell)->tempJoker = false;
}

void BlindClient::deal(Member& member, const Ref<SendZizodResult>& hand) {
    need(hand && hand->pokers.size() == BattleUtils::MEMBER_ZIZOD_COUNT, "no whole hand");
    // Compared while the old hand is still there: with slot 2 locked, the new hand must bring the
    // same card in slot 2.
    for (const int slot : member.lockZizodIndexs)
        need(written({member.pokers[slot]}) == written({hand->pokers[slot]}), "a locked card has changed");
    member.pokers = practice::copies(hand->pokers);
}

// Buffs that the record leaves out stay as they were; those it gives replace the whole list of
// that side.
void BlindClient::use(Member& member, const ActiveSkillResult& use) {
    need(bool(findUnit(member, use.petId)), "a skill of the wrong side's hero");
    need(use.composeWith.empty() || findUnit(member, use.composeWith), "an unknown partner");
    need(bool(findSkill(*battle, member, use.skillResult->skillId)), "an unknown skill");
    seen.emplace(use.skillResult->className());
    changeLife(member, *use.skillResult);
    changeCards(member, *use.skillResult);
    if (!use.myBuffs.missing()) member.skillStatusResult->myBuffs = use.myBuffs;
    if (!use.antiBuffs.missing()) other(member).skillStatusResult->myBuffs = use.antiBuffs;
}

// Tests the classes one after another without `else`, so a result that fits several gets each
// effect. Damage may name a loser, which ends the battle in favour of the other side.
void BlindClient::changeLife(Member& member, SkillResult& result) {
    const auto endIfNamed = [&](const auto& damage) {
        if (!damage->failId.empty()) end(damage->failId == me().id ? other(me()) : me(), damage->reward);
    };
    if (const auto damage = as<AttackSkillResult>(result)) hurt(other(member), damage->attackHp), endIfNamed(damage);
    if (const auto burn = as<SkillResult_102_2>(result)) hurt(member, burn->attackHp), endIfNamed(burn);
    if (const auto thorns = as<SkillResult_110_2>(result)) hurt(member, thorns->attackHp, 1);
    if (const auto drain = as<SkillResult_117>(result)) heal(member, drain->selfIncreaseLife);
    // The record gives the life after the cure, not the gain: from 300 to 450 heals 150. A lower
    // value than now would be a negative heal and throws.
    if (const auto cure = as<HpSkillResult>(result)) heal(member, cure->currentHp - member.currentHp);
    // A compound of two results, played through this same method. The second counts only if it was
    // triggered.
    if (const auto both = as<SkillResult_116>(result)) {
        changeLife(member, *both->attackSkillResult);
        if (both->triggerSecond) changeLife(member, *both->secondSkillResult);
    }
}

void BlindClient::changeCards(Member& member, SkillResult& result) {
    Member& enemy = other(member);
    // Codes 1 and 2 choose the hand of the given member and of his opponent, anything else the
    // table. The exchange of groups below counts from the player, the single replacement from the
    // caster.
    const auto row = [&](int code, Member& first) -> Cards& {
        return code == 1 ? first.pokers : code == 2 ? other(first).pokers : battle->tablePokers;
    };
    if (const auto lock = as<SkillResult_202>(result)) member.lockZizodIndexs = lock->lockZizodIndexs;
    if (const auto lock = as<SkillResult_207>(result)) member.lockZizodIndexs = lock->lockZizodIndexs;
    if (const auto lock = as<SkillResult_221>(result)) enemy.lockZizodIndexs = lock->lockZizodIndexs;
    // A lock is lifted from the member whose skill result this is, also where the lock was laid on
    // him by his opponent.
    if (as<SkillResult_202_1>(result) || as<SkillResult_221_1>(result) || as<SkillResult_222>(result))
        member.lockZizodIndexs.clear();
    if (as<SkillResult_219>(result)) member.hiddenZizod = true;
    if (as<SkillResult_219_1>(result)) member.hiddenZizod = false;
    // Of several raises the highest stands, until `lay` or `pass` clears it.
    if (const auto raise = as<SkillResult_212>(result)) leastType_ = std::max(leastType_, raise->modelType);
    if (const auto centre = as<SkillResult_213>(result))
        for (size_t at = 0; at < BattleUtils::INIT_POINT.size(); ++at)
            battle->tablePokers[BattleUtils::INIT_POINT[at]] = copyOf(centre->centerPokers.at(at));
    // Remembered for the end of the turn, where `play` checks that the right to change jokers is
    // withheld.
    if (as<SkillResult_214>(result) || as<SkillResult_215>(result)) jokerMakers_.insert(&member);
    if (const auto joker = as<SkillResult_214>(result)) card(member.pokers, joker->handZizodIndex)->tempJoker = true;
    // A hand index below 0 means that the joker lies on the table.
    if (const auto joker = as<SkillResult_215>(result); joker && joker->handZizodIndex >= 0)
        card(member.pokers, joker->handZizodIndex)->tempJoker = true;
    else if (joker)
        card(battle->tablePokers, joker->tableZizodIndex)->tempJoker = true;
    if (const auto one = as<SkillResult_216>(result))
        card(row(one->changeType, member), one->changeIndex) = copyOf(one->newZizod);
    if (as<SkillResult_217>(result)) std::swap(member.pokers, enemy.pokers);
    if (const auto trade = as<SkillResult_218>(result)) {
        member.pokers = practice::copies(trade->myPokers);
        enemy.pokers = practice::copies(trade->antiPokers);
    }
    if (const auto exchange = as<SkillResult_220>(result))
        for (const auto& group : exchange->changeGroups)
            std::swap(card(row(group.at(0), me()), group.at(1)), card(row(group.at(2), me()), group.at(3)));
}

std::optional<BattleSkillAI::Choice> BlindClient::chooseCast() const {
    return BattleSkillAI::skillAI(*battle, me(), me().skillStatusResult->validActiveSkills);
}

// A banned member waits, which is another move than passing. Auto-play's four numbers go into the
// move in the order in which they come, and an empty list means that it found nothing to lay.
practice::Move BlindClient::chooseMove() const {
    using practice::Move;
    if (me().skillStatusResult->banAction) return {Move::wait};
    const auto weights = BattleAI::handWeights(practice::World::get().tables().configDto->MODEL_TYPE_ATTACKS);
    const auto pos = BattleAI::ai(*battle, me(), weights)->pos;
    return pos.empty() ? Move{Move::pass} : Move{Move::lay, {pos[0], pos[1], pos[2], pos[3]}};
}

std::string BlindClient::view() const { return viewOf(battle); }

// Swaps only its own pair of references, so the record keeps its sides. Locks and buffs are
// written in the order of their lists, so two states that differ just in that order count as
// different.
std::string BlindClient::viewOf(const Ref<AbstractBattleDto>& record, const std::string& playerId) {
    auto members = std::array{record->myMember, record->antiMember};
    if (playerId == members[1]->id) std::swap(members[0], members[1]);
    std::ostringstream text;
    text << "round " << record->roundIndex << ": " << written(record->tablePokers);
    for (const auto& member : members) {
        text << "\n"
             << member->currentHp << " life, " << member->power << " energy, " << written(member->pokers)
             << (member->hiddenZizod ? " hidden" : "") << (member->canChangeJoker ? "" : " barred");
        for (const int slot : member->lockZizodIndexs) text << " lock " << slot;
        for (const auto& buff : member->skillStatusResult->myBuffs)
            text << " " << buff->skillId << "@" << buff->petId << "/" << buff->restTime;
    }
    return text.str();
}

} // namespace zizod

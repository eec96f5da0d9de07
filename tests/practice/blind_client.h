#pragma once

#include "messages/round.h"
#include "practice/battle/opponent.h"

#include <set>

namespace zizod {

/// A battle's client without pictures. It applies records in the order in which the real one plays them back, and
/// throws on whatever that would stumble over.
class BlindClient {
public:
    /// Shows a battle to the member with this id, by default the first. A last round is played again.
    explicit BlindClient(const Ref<AbstractBattleDto>& shown, const std::string& playerId = "");

    void play(const PveRoundResult& round);
    void play(const PvpRoundResult& turn);
    void play(const ActiveSkillResult2& cast, bool own = true);

    /// What auto-play would do.
    std::optional<BattleSkillAI::Choice> chooseCast() const;
    practice::Move chooseMove() const;

    /// Life, energy, cards, locks, buffs and round, for comparing.
    std::string view() const;
    /// The same of a record, without playing its last round.
    static std::string viewOf(const Ref<AbstractBattleDto>& record, const std::string& playerId = "");

    Ref<AbstractBattleDto> battle; ///< The player is its `myMember`.
    bool ended = false, won = false;
    Ref<RewardResult> reward;
    std::set<std::string> seen; ///< The classes of skill result that it has played.

private:
    using Member = BattleMemberDto;

    Member& me() const { return *battle->myMember; }
    Member& other(const Member& member) const { return &member == &me() ? *battle->antiMember : me(); }

    void lay(Member& member, const PutZizodResult& put, const BattleResult& result);
    void strike(Member& member, const PetAttackResult& entry);
    void conclude(Member& member, const BattleResult& result);
    void end(const Member& winner, const Ref<RewardResult>& given);
    void pass(Member& member);
    void status(Member& member, const SkillStatusResult& status);
    void reset(Member& member, const Ref<ZizodResetResult>& reset);
    void deal(Member& member, const Ref<SendZizodResult>& hand);
    void use(Member& member, const ActiveSkillResult& use);
    void changeLife(Member& member, SkillResult& result);
    void changeCards(Member& member, SkillResult& result);

    bool reversed_ = false;
    int leastType_ = 0;
    std::set<const Member*> jokerMakers_; // In this turn.
};

} // namespace zizod

#pragma once

#include "messages/world_boss.h"
#include "practice/realm.h"
#include "rules/membership.h"

namespace zizod::practice {

/// A boss with one life for many players: the world's, or a guild's. Those of the world's people who take part strike
/// it as time passes, together 2 % of its full life a minute, shared by their power.
struct Raid : Record {
    int32_t serial = 0; // counts its comings
    int32_t life = 0, fullLife = 0;
    double peopleUntil = 0;  // the clock's milliseconds up to which their blows are counted
    Value damage;            // by player id
    Many<Ref<Raid>> earlier; // the comings that somebody still fights
    RECORD(Raid, Record, "practice.Raid", serial, life, fullLife, peopleUntil, damage, earlier)

    /// With full life and new ranks. The old ones are kept as long as `isFought` holds for that coming's serial number.
    void renew(int full, Ms from, const std::function<bool(int)>& isFought);
    /// This one or an earlier one. Null for one that is forgotten.
    Raid* coming(int number);

    /// A last blow counts in full, though it takes only the life that is left.
    void strike(const Visit& player, int blow);
    /// A blow of a fight that has outlasted the boss: it only moves him up in the ranks. They have been paid, so it is
    /// true for who wasn't in them and is still to get the prize of his place.
    bool strikeLate(const Visit& player, int blow);
    /// Counts the blows of the people among these players up to that moment.
    void letPeopleStrike(const std::vector<Visit*>& players, Ms until);
    /// When the people alone will have killed it.
    Ms fallsAt() const;

    int damageOf(const std::string& playerId) const { return toWhole(damage[playerId].number()); }
    /// All who have struck it, the best first.
    std::vector<Visit*> strikers(const Realm& realm) const;

    /// Those players as the rows of a damage board.
    template<class Row> std::vector<Ref<Row>> board(const std::vector<Visit*>& players) const {
        std::vector<Ref<Row>> rows;
        for (const Visit* one : players) {
            const auto row = make<Row>();
            row->playerId = one->id();
            row->name = one->player().nickname;
            row->lv = one->player().grade;
            row->roleId = one->player().roleId;
            row->damage = damageOf(one->id());
            row->rank = rows.size() + 1;
            copyMembership(one->player(), *row);
            rows.push_back(row);
        }
        return rows;
    }
};

/// Mails each of the players, or only the latecomer among them, the prize of his place. The bands are named by their
/// first place, "第4-10名", the best first.
void payRanks(const std::vector<Visit*>& players, const std::string& occasion, const std::string& bossName,
              const std::vector<Ref<GeneralBossRankRewardDto>>& bands, const Visit* latecomer = nullptr);

} // namespace zizod::practice

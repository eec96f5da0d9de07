/*
 * Keeps the life and the damage ranks of a boss that many players fight. Players' blows come in
 * one by one through `strike`, those of the world's people in bulk for the time since
 * `peopleUntil`. `renew` starts the next coming and shelves the old one for fights still going on.
 */
#include "practice/answers/raid.h"

#include "base/string_utils.h"

#include <cmath>

namespace zizod::practice {

SAVED_RECORDS(Raid)

namespace {

constexpr Ms PEOPLE_NEED = 50min; // for a full life

} // namespace

void Raid::renew(int full, Ms from, const std::function<bool(int)>& isFought) {
    const auto last = make<Raid>(*this);
    // The copy drops its own list, or each coming would carry all former ones inside it.
    last->earlier = {};
    earlier.push_back(last);
    std::erase_if(earlier, [&](const auto& one) { return !isFought(one->serial); });
    ++serial;
    life = fullLife = full;
    peopleUntil = from.count();
    damage = {};
}

Raid* Raid::coming(int number) {
    if (number == serial) return this;
    const auto found = std::ranges::find(earlier, number, &Raid::serial);
    return found == earlier.end() ? nullptr : found->get();
}

void Raid::strike(const Visit& player, int blow) {
    if (blow <= 0) return;
    damage.set(player.id(), damage[player.id()].number() + blow);
    life -= std::min(blow, life);
}

bool Raid::strikeLate(const Visit& player, int blow) {
    if (blow <= 0) return false;
    const double before = damage[player.id()].number();
    damage.set(player.id(), before + blow);
    return before == 0;
}

void Raid::letPeopleStrike(const std::vector<Visit*>& players, Ms until) {
    if (until.count() <= peopleUntil) return;
    const double share = (until.count() - peopleUntil) / PEOPLE_NEED.count();
    // From the computed moment of its fall on, all the remaining life goes, so rounding leaves no
    // rest. Before that, one minute is a share of 0.02, or 20 of 1000.
    const int blows = until >= fallsAt() ? life : std::min(life, toWhole(share * fullLife));
    // Moved on even if nobody strikes, so idle time isn't made up for later. `fallsAt` above still
    // needs the old value.
    peopleUntil = until.count();

    auto people = players;
    std::erase_if(people, [](const Visit* one) { return !one->isPerson(); });
    double power = 0;
    for (const Visit* person : people) power += person->player().capability;
    if (power <= 0 || blows <= 0) return;
    life -= blows;
    // Powers of 300 and 100 split 20 blows into 15 and 5.
    for (const Visit* person : people)
        damage.set(person->id(), damage[person->id()].number() + blows * (person->player().capability / power));
}

Ms Raid::fallsAt() const {
    // The `max` avoids a division by zero before the first `renew`.
    return Ms(std::llround(peopleUntil + double(life) / std::max(fullLife, 1) * PEOPLE_NEED.count()));
}

std::vector<Visit*> Raid::strikers(const Realm& realm) const {
    auto all = realm.everybody();
    const auto dealt = [this](const Visit* one) { return damageOf(one->id()); };
    std::erase_if(all, [&](const Visit* one) { return dealt(one) <= 0; });
    // Equal damage keeps the order of `everybody`.
    std::ranges::stable_sort(all, std::greater(), dealt);
    return all;
}

void payRanks(const std::vector<Visit*>& players, const std::string& occasion, const std::string& bossName,
              const std::vector<Ref<GeneralBossRankRewardDto>>& bands, const Visit* latecomer) {
    for (int place = 0; Visit * player : players) {
        // Counted before the skip, so a latecomer gets his true place.
        ++place;
        if (latecomer && player != latecomer) continue;
        // The last band that begins at or before the place wins: with bands from 1, 4 and 11,
        // place 5 gets the second.
        Units prize;
        for (const auto& band : bands)
            if (StringUtils::getNumFromStr(split(band->rank, '-').at(0)) <= place) prize = band->reward->addPackUnit;
        player->mail(occasion, {bossName, std::to_string(place)}, prize);
    }
}

} // namespace zizod::practice

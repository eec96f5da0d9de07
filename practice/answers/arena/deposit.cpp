/*
 * Keeps what an account has put up for a bet and for a contest in two separate saved records. take
 * moves the money in, and giveBack or spend empties the record; at the start, whatever is still
 * held goes back to its owner.
 */
#include "practice/answers/arena/deposit.h"

#include "practice/answers.h"

namespace zizod::practice {
namespace {

struct Deposits : Record {
    Ref<Deposit> bet = make<Deposit>(), contest = make<Deposit>();
    RECORD(Deposits, Record, "practice.Deposits", bet, contest)
};

void giveAllBack(Realm& realm) {
    for (Visit* account : realm.accounts()) {
        Deposit::forBet(*account).giveBack(*account);
        Deposit::forContest(*account).giveBack(*account);
    }
}

const Feature depositAnswers("deposits", [](Answers& answers) { answers.when(Realm::starts, giveAllBack); });

} // namespace

SAVED_RECORDS(Deposit, Deposits)

Deposit& Deposit::forBet(Visit& player) { return *player.state<Deposits>().bet; }

Deposit& Deposit::forContest(Visit& player) { return *player.state<Deposits>().contest; }

void Deposit::take(Visit& player, Cost cost) {
    // People put up nothing, so there is nothing to refund them.
    if (player.isPerson()) return;
    // Paid first, so a refusal leaves the record as it was.
    player.pay(cost.staticId, cost.count);
    currency = cost.staticId;
    amount = cost.count;
}

void Deposit::giveBack(Visit& player) { player.refund({currency, std::exchange(amount, 0)}); }

} // namespace zizod::practice

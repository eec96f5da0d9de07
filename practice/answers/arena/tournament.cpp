/*
 * Runs a tournament that can be entered only while the realm's period is open. An account begins
 * the day with four lives and may queue as long as one is left; there it meets either another
 * player, with a hand game first, or the team of a person, fought by rounds. The end of a battle
 * updates the counts of the day, and a loss costs a life. Presents for wins and for battles are
 * mailed when the period ends and again when the day does.
 */
#include "connector/actions/pvp_match_action.h"
#include "practice/answers.h"
#include "practice/answers/arena/room.h"
#include "practice/answers/requirements.h"
#include "practice/battle/challenges.h"
#include "rules/gate_level.h"
#include "rules/seats.h"

namespace zizod::practice {
namespace {

constexpr int FULL_LIFE = 4;
constexpr int VIP_LEVELS_PER_PURCHASE = 3;
constexpr int TOURNAMENT_ROOM = BattleRoomDto::RoomType_PvpMatch;

struct TournamentDay : Record {
    int32_t life = FULL_LIFE, bought = 0, wins = 0, battles = 0;
    // Keeps a present from being mailed twice in a day, so the names of the tiers must differ.
    Many<std::string> presentsSent; // by name
    RECORD(TournamentDay, Record, "practice.TournamentDay", life, bought, wins, battles, presentsSent)
};

struct TournamentBest : Record {
    int32_t wins = 0;
    RECORD(TournamentBest, Record, "practice.TournamentBest", wins)
};
SAVED_RECORDS(TournamentDay, TournamentBest)

Ref<MatchDto> matchInfo(Visit& visit) {
    const auto reply = as<MatchDto>(visit.world.readyReply("/pvpmatch/matchInfo"));
    const Period period = visit.realm.period();
    // At least 1 on the side that is running, so the two are not both 0: an open period with 0
    // seconds left reports 0 and 1.
    reply->startRemainSeconds = period.open ? 0 : std::max(period.secondsLeft, 1);
    reply->endRemainSeconds = period.open ? std::max(period.secondsLeft, 1) : 0;
    return reply;
}

int mostPurchases(Visit& visit) {
    // One purchase for everybody and one more for every three VIP levels: level 7 gives 1 + 2 = 3,
    // unless the configuration allows fewer.
    return std::min(1 + vipRow(visit).lv / VIP_LEVELS_PER_PURCHASE, visit.config().PVP_MATCH_MAX_BUY_LIFE);
}

Ref<MyMatchDto> myMatchInfo(Visit& visit) {
    const auto reply = as<MyMatchDto>(visit.world.readyReply("/pvpmatch/myMatchInfo"));
    const TournamentDay& day = visit.today<TournamentDay>();
    reply->currentLife = day.life;
    reply->buyLifeCount = day.bought;
    reply->maxBuyLifeCount = mostPurchases(visit);
    reply->winCount = day.wins;
    reply->joinCount = day.battles;
    // Adds the accounts that have fought today to the written number; each comparison counts as 0
    // or 1.
    for (Visit* account : visit.realm.accounts()) reply->matchPlayerSize += account->today<TournamentDay>().battles > 0;
    return reply;
}

// Shared by buying and joining, so lives can't be bought outside the period either.
void requireEntry(Visit& visit) {
    requireLevel(visit, visit.config().*GateLevel::tournament, "等级不足，不能参加锦标赛",
                 Errors::PVP_MATCH_NEED_GRADE);
    if (!visit.realm.period().open) throw Refusal(Errors::PVP_MATCH_NOT_PROCESS, "锦标赛未开始");
}

void buyLife(Visit& visit) {
    requireEntry(visit);
    TournamentDay& day = visit.today<TournamentDay>();
    if (day.life >= FULL_LIFE) throw Refusal(Errors::PVP_MATCH_FULL_LIFE, "生命已满，无法购买");
    if (day.bought >= mostPurchases(visit)) throw Refusal(Errors::PVP_MATCH_MAX_BUY_LIFE, "购买次数已达最大值");
    // Paid after the refusals, so nobody is charged for a life that he can't have, and before the
    // counts change.
    visit.pay(DIAMONDS, visit.config().PVP_MATCH_BUY_LIFE_POINT);
    ++day.life;
    ++day.bought;
}

/// A person's team is played by rounds, without a hand game.
void fightTeamOf(Room& room, Visit& person) {
    // Taken before he leaves: he is alone in the room, so his leaving ends it.
    Visit& player = room.host();
    Room::leave(player);
    const auto notice = make<MonsterMatchNotify>();
    notice->target = seatOf(person.player());
    notice->battle = as<PvpBattleDto>(beginBattle(player, lineupChallenge(BattleKind::tournament, player, person)));
    player.push(notice);
}

void joinTournament(Visit& visit) {
    requireEntry(visit);
    // Only checks for a life; it is taken in `tournamentEnded`, and only for a loss.
    if (visit.today<TournamentDay>().life <= 0) throw Refusal(Errors::PVP_MATCH_EMPTY_LIFE, "生命已用完，请购买生命");
    joinQueue(visit, TOURNAMENT_ROOM, BattleKind::tournament, visit.config().*GateLevel::tournament, fightTeamOf);
}

const BattleEnd tournamentEnded(BattleKind::tournament, [](Visit& visit, const Outcome& outcome) {
    TournamentDay& day = visit.today<TournamentDay>();
    // Ahead of the early return, because lost battles count towards some of the presents.
    ++day.battles;
    if (!outcome.won) {
        day.life = std::max(day.life - 1, 0);
        return;
    }
    const auto reward = as<PvpMatchRewardResult>(outcome.reward);
    reward->win_winCount = ++day.wins;
    // The best outlasts the day: with a best of 5, the sixth win of a day sets both numbers to 6,
    // while a fifth changes neither.
    if (int32_t& best = visit.state<TournamentBest>().wins; day.wins > best) reward->surpass_win = best = day.wins;
    visit.happened(Event::matchWin);
});

void mailPresents(Realm& realm) {
    for (Visit* account : realm.accounts()) {
        TournamentDay& day = account->today<TournamentDay>();
        const auto tournament = matchInfo(*account);
        Units earned;
        for (const auto& tier : tournament->allPresents) {
            const bool byWins = tier->limitType == PvpMatchPresentDto::MatchRewardLimitType_WinCount;
            if ((byWins ? day.wins : day.battles) < tier->limitCount) continue;
            // A tier for 3 wins that was mailed at the period's end is skipped at the day's end,
            // while one reached since then still goes out.
            if (std::ranges::count(day.presentsSent, tier->name)) continue;
            day.presentsSent.push_back(tier->name);
            earned.insert(earned.end(), tier->presents.begin(), tier->presents.end());
        }
        // All new tiers go into a single mail, and without any there is none.
        if (!earned.empty()) account->mail("tournament", {std::to_string(day.wins)}, earned);
    }
}

void close(Realm& realm) {
    // Works on a list of its own, so closing may take rooms out of the map meanwhile. Rooms with
    // two players aren't in it: their hand game goes on, and what that battle earns is left for
    // the mail at the day's end.
    for (const auto& room : Room::waiting(realm, TOURNAMENT_ROOM)) room->close(BattleRoomNotify::NotifyType_OVER);
    mailPresents(realm);
}

const Feature tournamentAnswers("tournament", [](Answers& answers) {
    answers.on(PvpMatchAction::matchInfo, matchInfo);
    answers.on(PvpMatchAction::myMatchInfo, myMatchInfo);
    answers.on(PvpMatchAction::buyLife, buyLife);
    answers.on(PvpMatchAction::joinQueue, joinTournament);
    answers.on(PvpMatchAction::leaveQueue, leaveRoom);
    answers.when(Realm::periodEnds, close);
    answers.when(Realm::dayEnds, mailPresents); // The new day forgets the wins.
});

} // namespace
} // namespace zizod::practice

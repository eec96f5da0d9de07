/*
 * Runs ranked play on a score that is kept for the week. Players queue for a room, the battle's
 * end turns a win or loss into a new score through `setScore`, and the score decides the division
 * by the world's reward tables. The leader board is put together on each request from the written
 * rows and the accounts, and the season's mail takes its places from that same board. Division
 * rewards go out when the day ends, season rewards when the week ends.
 */
#include "connector/actions/pvp_qualifying_action.h"
#include "practice/answers.h"
#include "practice/answers/arena/room.h"
#include "practice/answers/cards.h"
#include "practice/answers/progress.h"
#include "practice/answers/requirements.h"
#include "practice/battle/challenges.h"
#include "rules/gate_level.h"

namespace zizod::practice {
namespace {

constexpr int FIRST_LISTED_DIVISION = 7; // gold, first tier
constexpr int PLACES_WITH_COSTUME = 10;

struct RankedScore : Record {
    int32_t score = 0;
    double reachedAt = 0; // of equal scores the earlier ranks higher
    int32_t bestDivision = 1;
    RECORD(RankedScore, Record, "practice.RankedScore", score, reachedAt, bestDivision)
};
SAVED_RECORDS(RankedScore)

RankedScore& rankedScore(Visit& visit) { return visit.thisWeek<RankedScore>(); }

Ref<PvpQualifyingHelpInfoDto> rewardTables() {
    return as<PvpQualifyingHelpInfoDto>(World::get().readyReply("/pvpqualifying/helpInfo"));
}

// Gives the last tier whose lower limit the score reaches, so the table must be in rising order.
// With lower limits of 0, 100 and 200, a score of 150 passes the first two and gets the second. A
// score below them all gets the first tier.
Ref<PvpQualifyingRewardDto> divisionOf(int score) {
    const auto tables = rewardTables();
    auto reached = tables->levelRewards.at(0);
    for (const auto& division : tables->levelRewards)
        if (division->limitMixScore <= score) reached = division;
    return reached;
}

Ref<PvpQualifyingDto> standing(Visit& visit) {
    const auto reply = make<PvpQualifyingDto>();
    reply->score = rankedScore(visit).score;
    // One point above this division's upper limit falls into the next one. At the top no later
    // tier follows, so `next` is the same division and `nextLevelScore` its own lower limit.
    const auto division = divisionOf(reply->score), next = divisionOf(division->limitMaxScore + 1);
    reply->id = division->id;
    reply->name = division->name;
    reply->nextLevelScore = next->limitMixScore;
    return reply;
}

Ref<PvpQualifyingLeaderPlayerDto> rankedRow(Visit& account) {
    const auto row = make<PvpQualifyingLeaderPlayerDto>();
    row->playerDto = publicRecordOf(account);
    row->score = rankedScore(account).score;
    const auto division = divisionOf(row->score);
    row->id = division->id;
    row->levelName = division->name;
    return row;
}

/// The accounts among the people's written scores.
Ref<PvpQualifyingLeaderBoardDto> leaderBoard(Visit& visit) {
    const auto board = as<PvpQualifyingLeaderBoardDto>(visit.world.readyReply("/pvpqualifying/leaderBoardDto"));
    auto accounts = visit.realm.accounts();
    // Sorted by time here and by score below. The later sort is stable, so equal scores keep this
    // order: of two accounts at 1500 the one who got there first stays ahead, and a written row,
    // already on the board, stays ahead of both.
    std::ranges::stable_sort(accounts, {}, [](Visit* account) { return rankedScore(*account).reachedAt; });
    for (Visit* account : accounts)
        if (const auto row = rankedRow(*account); row->id >= FIRST_LISTED_DIVISION) board->players.push_back(row);
    std::ranges::stable_sort(board->players, std::greater(), [](const auto& row) { return row->score; });
    int place = 0;
    for (const auto& row : board->players) {
        row->rank = ++place;
        if (row->playerDto->id == visit.id()) board->myRank = place;
    }
    return board;
}

void joinRanked(Visit& visit) {
    const int level = visit.config().*GateLevel::ranked;
    requireLevel(visit, level, "等级不足，不能参加排位赛", Errors::PVP_QUALIFYING_NEED_GRADE);
    joinQueue(visit, BattleRoomDto::RoomType_PvpQualifying, BattleKind::ranked, level, [](Room& room, Visit& person) {
        room.join(person, duelChallenge(BattleKind::ranked, room.host(), person));
    });
}

void setScore(Visit& visit, int score) {
    RankedScore& own = rankedScore(visit);
    own.score = std::max(score, 0);
    // Stamped on each call, so a new score ranks behind those who had the same one before.
    own.reachedAt = double(visit.realm.clock.exactly().count());
    // Compares ids, which must therefore rise with the divisions.
    own.bestDivision = std::max(own.bestDivision, divisionOf(own.score)->id);
}

const BattleEnd rankedEnded(BattleKind::ranked, [](Visit& visit, const Outcome& outcome) {
    const auto reward = as<PvpQualifyingRewardResult>(outcome.reward);
    const RankedScore& own = rankedScore(visit);
    // Copied, because `own` refers to the very record that `setScore` changes below.
    const int bestBefore = own.bestDivision;
    // Cuts the loss in the reward too, so that it agrees with the score: at 12 points a loss of 20
    // becomes 12 and leaves 0.
    if (!outcome.won) reward->lost_score = std::min(reward->lost_score, own.score);
    setScore(visit, own.score + (outcome.won ? reward->win_score : -reward->lost_score));
    if (own.bestDivision > bestBefore) reward->surpass_dan = own.bestDivision;
});

void mailDivisionRewards(Realm& realm) {
    for (Visit* account : realm.accounts()) {
        // Needed because `divisionOf` gives a division even for 0 points.
        if (rankedScore(*account).score == 0) continue;
        const auto division = divisionOf(rankedScore(*account).score);
        account->mail("division", {division->name}, division->reward);
    }
}

void mailSeasonRewards(Realm& realm) {
    for (Visit* account : realm.accounts()) {
        const int place = leaderBoard(*account)->myRank;
        if (place == 0) continue;
        const auto tables = rewardTables();
        for (const auto& band : tables->rankRewards)
            if (band->mixRank <= place && place <= band->maxRank)
                account->mail("season", {std::to_string(place)}, band->reward);
        // Comes as a second mail, besides the one for the band.
        if (place <= PLACES_WITH_COSTUME) account->mail("costume", {}, {tables->fashion});
    }
}

// The best of this week only, since the record is a weekly one.
const Measure division("division", [](Visit& visit) { return rankedScore(visit).bestDivision; });

const Feature rankedAnswers("ranked", [](Answers& answers) {
    answers.on(PvpQualifyingAction::pvpQualifyingDto, standing);
    answers.on(PvpQualifyingAction::leaderBoardDto, leaderBoard);
    answers.on(PvpQualifyingAction::joinQueue, joinRanked);
    answers.on(PvpQualifyingAction::leaveQueue, leaveRoom);
    answers.when(Realm::dayEnds, mailDivisionRewards);
    answers.when(Realm::weekEnds, mailSeasonRewards);
    answers.command("ranked SCORE            sets this week's score in ranked play",
                    [](Visit& visit, Words& words) { setScore(visit, words.number(1'000'000)); });
});

} // namespace
} // namespace zizod::practice

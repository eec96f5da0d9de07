/*
 * Keeps the PvP records and invitations in one session state and gives the rest of the program its
 * times and requests. Replies are stored through small keep functions, and those for the
 * tournament and the contest also post their change. Remaining seconds are worked out on demand
 * from the time of receipt, so a held record needs no ticking. The invitations do need a timer,
 * which runs while the list has entries and removes those that have run out.
 */
#include "features/arena/data/title_match_data.h"

#include "connector/actions/bet_pvp_action.h"
#include "connector/actions/contest_action.h"
#include "connector/actions/pvp_match_action.h"
#include "connector/actions/pvp_qualifying_action.h"
#include "display/countdown.h"
#include "display/frame_clock.h"
#include "game/data/fetched.h"
#include "platform/loop.h"
#include "shell/on.h"
#include "shell/records/rows.h"

#include <algorithm>

namespace zizod {

namespace {

struct Invitation {
    Ref<InviteBattleNotify> record;
    // Starts from `record`, so it must stay declared after it, and the record must not be null;
    // `keepInvitation` sees to that.
    Remaining time{record->lastTime};
};

// Declared ahead because `PvpState` hands both to its upkeep, while their bodies need `PvpState`
// complete.
void keepTournament(const Ref<MatchDto>& tournament);
bool tournamentHasTurned();

struct PvpState {
    Ref<MatchDto> tournament;
    Upkeep<MatchDto> tournamentUpkeep{
        {.request = PvpMatchAction::matchInfo(), .keep = keepTournament, .isOver = tournamentHasTurned}};
    Ref<ContestDto> contest;
    Ref<PvpQualifyingHelpInfoDto> rankedHelp;
    bool openedPk = false, toCity = false;
    std::vector<Invitation> invitations;
    Task expiry;
};

PvpState& pvp() { return Session::get<PvpState>(); }

template<class Reply> int secondsLeft(const Ref<Reply>& reply, int32_t Reply::*seconds) {
    if (!reply) return 0;
    // The clock counts milliseconds, and part seconds are cut off: 90 seconds received 30.4
    // seconds ago leave 60, and after 100 seconds the result is 0 rather than -10.
    const int64_t passed = (Loop::get().now() - reply->received).count() / 1000;
    return static_cast<int>(std::max<int64_t>(0, (*reply).*seconds - passed));
}

void keepTournament(const Ref<MatchDto>& tournament) {
    pvp().tournament = tournament;
    post(PvpEvents::TOURNAMENT_CHANGE, tournament);
}

// Tells the upkeep that the record is out of date: the start or the end it was counting towards
// has come.
bool tournamentHasTurned() { return pvp().tournament && TitleMatchData::getTurnTime() == 0; }

void keepInvitation(const Ref<InviteBattleNotify>& invitation) {
    // An entry without a sender is dropped, since `deleteInvite` reads the sender's id from each
    // entry it passes.
    if (invitation && invitation->sender) pvp().invitations.push_back({invitation});
}

void dropExpired();

// To be called after each change of the list. The timer is left alone if it already runs, so a new
// invitation doesn't put off the expiry of older ones, and it stops with the last entry.
void invitationsChanged() {
    if (pvp().invitations.empty())
        pvp().expiry.cancel();
    else if (!pvp().expiry.active())
        pvp().expiry = every(Session::scope(), 1, dropExpired);
    post(TitleMatchData::UPDATE_PK_INVITE);
}

void dropExpired() {
    // Several that run out in the same second go together and cause one notification; a second
    // without any causes none.
    if (std::erase_if(pvp().invitations, [](const auto& one) { return one.time.left() == 0; }) > 0)
        invitationsChanged();
}

void send(const Request<GeneralResponse>& request, const std::string& loadingText, Callback<> done) {
    ask(request, loadingText).apply([done] { done.once(); });
}

} // namespace

Ref<MatchDto> TitleMatchData::titleMatchDto() { return pvp().tournament; }

Ref<ContestDto> TitleMatchData::contestDto() { return pvp().contest; }

void TitleMatchData::contestDto(Ref<ContestDto> contest) {
    pvp().contest = contest;
    post(PvpEvents::CONTEST_DATA_CHANGE, contest);
}

void TitleMatchData::forget() {
    pvp().tournament = nullptr;
    pvp().contest = nullptr;
}

void TitleMatchData::requestTitleMatch(Callback<> done, bool isClear) {
    // Until the reply arrives there is no record, so the getters for its times return 0.
    if (isClear) pvp().tournament = nullptr;
    titleMatchDto() ? done.once() : pvp().tournamentUpkeep.fetch("锦标赛", std::move(done));
}

void TitleMatchData::requestContest(Callback<> done, bool isClear) {
    const auto keep = [](const Ref<ContestDto>& reply) { contestDto(reply); };
    if (isClear) pvp().contest = nullptr;
    fetchOnce(contestDto(), ContestAction::contestInfo(), "8人争霸", keep, std::move(done));
}

int TitleMatchData::getOpenLeftTime() { return secondsLeft(titleMatchDto(), &MatchDto::startRemainSeconds); }

int TitleMatchData::getLeftTime() { return secondsLeft(titleMatchDto(), &MatchDto::endRemainSeconds); }

int TitleMatchData::getTurnTime() {
    const auto tournament = titleMatchDto();
    // Tests the number as the server sent it, not the time left now. A record that came with 10
    // seconds to the start still counts to the start after 15, and so gives 0, until a new record
    // reports the tournament as running.
    return tournament && tournament->startRemainSeconds == 0 ? getLeftTime() : getOpenLeftTime();
}

int TitleMatchData::getContestLeftTime() { return secondsLeft(contestDto(), &ContestDto::countDown); }

Ref<PvpQualifyingHelpInfoDto> TitleMatchData::PkHelpData() { return pvp().rankedHelp; }

void TitleMatchData::getKingHelp(Callback<> done) {
    const auto keep = [](const Ref<PvpQualifyingHelpInfoDto>& reply) { pvp().rankedHelp = reply; };
    fetchOnce(PkHelpData(), PvpQualifyingAction::helpInfo(), "获得王者说明", keep, std::move(done));
}

void TitleMatchData::requestJoinRank(Callback<> done) {
    send(PvpQualifyingAction::joinQueue(), "排位赛加入战斗队列 ", std::move(done));
}

void TitleMatchData::sendInvite(const std::string& friendId, Callback<> sent) {
    send(PvpQualifyingAction::sendInvite(friendId), "发送好友请求", std::move(sent));
}

void TitleMatchData::sendBetPkInvite(const std::string& friendId, Callback<> sent) {
    send(BetPvpAction::inviteToFriend(friendId), "发送好友请求精英PK", std::move(sent));
}

bool TitleMatchData::openedPk() { return pvp().openedPk; }

void TitleMatchData::openedPk(bool on) { pvp().openedPk = on; }

bool TitleMatchData::toCity() { return pvp().toCity; }

void TitleMatchData::toCity(bool on) { pvp().toCity = on; }

std::vector<Ref<InviteBattleNotify>> TitleMatchData::InviteList() {
    // Builds a new list, so the caller can answer or delete invitations while going through it.
    // One that has just run out may still be in it until the next tick.
    std::vector<Ref<InviteBattleNotify>> open;
    for (const auto& invitation : pvp().invitations) open.push_back(invitation.record);
    return open;
}

void TitleMatchData::accpetInviteDto(Callback<> done) {
    const auto keep = [](const Ref<ListDto>& reply) {
        // The reply replaces the held list instead of adding to it, so invitations that are
        // already known don't appear twice.
        pvp().invitations.clear();
        for (const auto& invitation : itemsOf<InviteBattleNotify>(reply)) keepInvitation(invitation);
        invitationsChanged();
    };
    fetchInto(PvpQualifyingAction::accpetInviteDto(), "处理邀请", keep, std::move(done));
}

void TitleMatchData::addInvite(Ref<InviteBattleNotify> invitation) {
    keepInvitation(invitation);
    invitationsChanged();
}

void TitleMatchData::deleteInvite(const std::string& senderId) {
    auto& invitations = pvp().invitations;
    const auto found = std::ranges::find_if(invitations, [&](auto& one) { return one.record->sender->id == senderId; });
    if (found == invitations.end()) return;
    invitations.erase(found);
    invitationsChanged();
}

void TitleMatchData::handleInviteBattle(const std::string& senderId, bool accept) {
    // The id is captured by value, because the caller's string may be gone when the reply comes.
    ask(PvpQualifyingAction::handleInviteBattle(senderId, accept), "处理邀请").apply([senderId] {
        deleteInvite(senderId);
    });
}

} // namespace zizod

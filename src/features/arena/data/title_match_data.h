#pragma once

#include "base/scope.h"
#include "features/arena/data/pvp_events.h"
#include "messages/contest.h"
#include "messages/qualifying.h"
#include "messages/tournament.h"

#include <vector>

namespace zizod {

/// The timed PvP events, tournament and contest, and the invitations that other players have sent.
class TitleMatchData {
public:
    static constexpr auto UPDATE_PK_INVITE = "UPDATE_PK_INVITE";

    /// The tournament and the contest; none until they are fetched, and again after every login. Once the tournament
    /// has been asked for it is fetched anew, by itself, after a failure and whenever it has begun or ended; each
    /// record posts `TOURNAMENT_CHANGE`.
    static Ref<MatchDto> titleMatchDto();
    static Ref<ContestDto> contestDto();
    /// Stores it and posts `CONTEST_DATA_CHANGE`.
    static void contestDto(Ref<ContestDto> contest);
    static void forget();
    /// These two fetch their record unless it is held, then call `done`. With `isClear` it is dropped first.
    static void requestTitleMatch(Callback<> done = {}, bool isClear = false);
    static void requestContest(Callback<> done = {}, bool isClear = false);

    // Seconds as the server gave them, less what has passed since; 0 without a record.
    static int getOpenLeftTime(); ///< Until the next tournament starts.
    static int getLeftTime();     ///< Until the running tournament ends.
    static int getTurnTime();     ///< Until it ends if it is running, else until it starts.
    static int getContestLeftTime();

    /// The reward tables of ranked play; none until `getKingHelp` has fetched them, which it does once.
    static Ref<PvpQualifyingHelpInfoDto> PkHelpData();
    static void getKingHelp(Callback<> done);
    static void requestJoinRank(Callback<> done = {});

    /// These two invite a friend into the player's room, and call `sent` when the server has taken that.
    static void sendInvite(const std::string& friendId, Callback<> sent);
    static void sendBetPkInvite(const std::string& friendId, Callback<> sent);

    /// The player is on the way through the contest's screens.
    static bool openedPk();
    static void openedPk(bool on);
    /// The running bet was joined by invitation, so its battle leads back to the city and not to the hub.
    static bool toCity();
    static void toCity(bool on);

    /// The open invitations. Every change of the list, also when one has run out, posts `UPDATE_PK_INVITE`.
    static std::vector<Ref<InviteBattleNotify>> InviteList();
    static bool hasPkInvite() { return !InviteList().empty(); }
    /// Fetches the invitations that came while the player was away.
    static void accpetInviteDto(Callback<> done = {});
    static void addInvite(Ref<InviteBattleNotify> invitation);
    /// Removes the oldest invitation of this sender.
    static void deleteInvite(const std::string& senderId);
    /// Answers an invitation, which leaves the list when the server has taken the answer.
    static void handleInviteBattle(const std::string& senderId, bool accept);
};

} // namespace zizod

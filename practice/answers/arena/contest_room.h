#pragma once

#include "messages/contest.h"
#include "practice/answers/arena/lent_heroes.h"
#include "rules/stakes.h"

#include <set>

namespace zizod::practice {

/// Eight players with the same ticket, from the first who enters to the champion. People take the seats that accounts
/// leave free. A match of two people is drawn by lot, and ends with those of the accounts.
class ContestRoom : public Counted {
public:
    /// The room that an account is in; he stays in it after his last match, until he leaves.
    static Ref<ContestRoom>& of(Visit& player);
    /// Seats him in the room that is filling for this ticket, which he has paid.
    static Ref<ContestRoom> enter(Visit& player, const Stake& ticket, Heroes heroes);

    ContestRoom(Realm& realm, Stake ticket) : ticket(std::move(ticket)), realm_(realm) {}

    bool isFilling() const { return state_ == ContestRoomDto::RoomState_Alloting; }
    /// He has matches before him or is in one.
    bool isInTheRunning(const Visit& player) const;
    bool isPlaying(const Visit& player) const;
    Ref<ContestRoomDto> recordFor(const Visit& player) const;

    const Heroes& heroesOf(const Visit& player) const { return entrants_.at(&player).heroes; }
    void equip(Visit& player, Heroes heroes);
    /// He is back from his match. The next stage is counted down when all winners are, or have had their time.
    void arrive(Visit& player);
    /// A match that he has before him goes to the other.
    void leave(Visit& player);
    /// Returns the `MatchType_…` of his match.
    int matchEnded(Visit& player, bool won);

    const Stake ticket;

private:
    static constexpr int SEATS = 8, MATCHES = SEATS - 1;

    struct Entrant {
        Heroes heroes;
        Ref<TargetInfoDto> card;
    };
    struct Match {
        std::array<Visit*, 2> players{};
        Visit* winner = nullptr;
        bool running = false;

        bool has(const Visit& player) const { return players[0] == &player || players[1] == &player; }
    };

    void seat(Visit& player, Heroes heroes);
    void placeSeats();
    void draw();
    void announceStage();
    void beginStage();
    void begin(int index);
    void decide(int index, Visit* winner);
    void endStageIfPlayed();
    void endStage();
    void tellAll() const;
    void after(Ms delay, void (ContestRoom::*step)());

    bool isPresent(Visit& player) const { return player.isPerson() || of(player) == this; }
    int prize() const { return winnings(ticket.amount, seats_.size()); }
    Ref<ContestMatchDto> recordOf(int index) const;

    Realm& realm_;
    std::vector<Visit*> seats_;
    std::set<const Visit*> awaited_;
    std::map<const Visit*, Entrant> entrants_;
    std::array<Match, MATCHES> matches_; ///< The quarter-finals first.
    int32_t state_ = ContestRoomDto::RoomState_Alloting;
    int stage_ = ContestMatchDto::MatchType_Eighth;
    Ms stageBegins_{};
    Scope timer_;
};

/// Keeps the prize for a champion until he is back in his room; if he doesn't come, it goes by mail.
void awardPrize(Visit& champion, Cost prize);

} // namespace zizod::practice

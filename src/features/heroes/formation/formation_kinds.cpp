/*
 * Holds what sets the formation window's types apart, as a table with one row for each type. A row
 * names the heroes to choose from, when the team is saved, the look of the button, and the
 * functions that give the opening team, the price and the action on confirming. The window finds
 * its row by FormationKind::of and calls these functions without knowing the type. The start
 * functions send the request for their battle or room, and open the next window from the reply.
 */
#include "features/heroes/formation/formation_kinds.h"

#include "connector/actions/bet_pvp_action.h"
#include "connector/actions/contest_action.h"
#include "connector/actions/expedition_action.h"
#include "connector/actions/pve_battle_action.h"
#include "connector/actions/team_battle_action.h"
#include "connector/ask.h"
#include "features/arena/data/title_match_data.h"
#include "features/arena/open_arena.h"
#include "features/battle/open_battle.h"
#include "features/campaign/data/expedition_manager.h"
#include "features/campaign/open_campaign.h"
#include "game/data/back_pack_data_model.h"
#include "game/data/pet_team_data.h"
#include "game/data/pet_util.h"
#include "rules/stakes.h"
#include "shell/records/game_info.h"
#include "shell/records/rows.h"
#include "ui/scenes.h"

#include <algorithm>

namespace zizod {
namespace {

// With no team on record the line-up starts empty.
LineUp savedTeam(const FormationRequest& request) {
    return LineUp(PetTeamData::getMyPetListById(request.teamIndex()).value_or(PetTeamData::Heroes()));
}

LineUp contestTeam(const FormationRequest&) {
    const auto contest = TitleMatchData::contestDto();
    return contest ? LineUp(itemsOf<PetDto>(contest->petDtos)) : LineUp();
}

LineUp nobody(const FormationRequest&) { return {}; }

/// Who has entered already changes his line-up for nothing.
Price ticketPrice(const FormationRequest& request) {
    const auto contest = TitleMatchData::contestDto();
    const auto tickets = contestTickets(GameInfo::config());
    const auto ticket = std::ranges::find(tickets, request.ticketType, &Stake::ticketType);
    // A ticket type that isn't in the config also gives an empty price, since the end iterator
    // can't be read.
    return (contest && contest->enter) || ticket == tickets.end() ? Price() : Price{ticket->currency, ticket->amount};
}

// An invitation settles the stake, and the request's own stake counts only without one.
Price stakeOf(const FormationRequest& request) {
    return diamonds(request.invitation ? request.invitation->bet : request.stake);
}

/// Sends a request whose reply closes the window.
template<class Reply> Asked<Reply> leaveWith(const Request<Reply>& request, WindowBase& window, std::string tip = "") {
    // The closing is tied to the window's scope. What callers chain to the result is given no such
    // scope, as it has to open the next window while this one goes away.
    return ask(request, tip).apply(window.scope(), [&window] { window.close(); });
}

void fightStage(const Departure& go) {
    leaveWith(PveBattleAction::startBattle(go.request.instanceId), go.window).apply([](auto& battle) {
        openBattle(&battle);
    });
}

void fightSpecial(const Departure& go) {
    ask(PveBattleAction::enterPartyInstance(go.request.instanceId, go.request.difficulty), "特殊副本开始战斗")
        .apply([](auto& reply) {
            // The backpack takes in its change before the battle opens.
            BackPackDataModel::update(reply.backpackChangeDto);
            openBattle(reply.pvpBattleDto);
        });
}

void lockExpeditionTeam(const Departure& go) {
    // The follow-up is tied to Scenes::stay() instead of the window, which the reply closes. The
    // point is copied for the same reason: `go` only refers to the request.
    leaveWith(ExpeditionAction::lockPetTeam(), go.window, "锁定远征编队")
        .apply([](auto& run) { ExpeditionManager::update(&run); })
        .then(Scenes::stay(), [point = go.request.instanceId] { openExpeditionEnemy(point); });
}

void fightTeamBattle(const Departure& go) {
    leaveWith(TeamBattleAction::startBattle(), go.window).apply([](auto& battle) { openBattle(&battle); });
}

void tellOpener(const Departure& go) { go.request.confirmed(); }

void enterContest(const Departure& go) {
    const auto contest = TitleMatchData::contestDto();
    // Who is in the contest already sends only his new heroes; the ticket type goes along with a
    // first entry alone.
    const auto request = contest && contest->enter
                             ? ContestAction::changeHero(go.team.staticIds())
                             : ContestAction::joinContest(go.request.ticketType, go.team.staticIds());
    leaveWith(request, go.window).apply([](auto& room) { openContestRoom(&room); });
}

void enterBet(const Departure& go) {
    if (go.request.invitation) {
        go.window.close();
        return joinBetRoom(go.request.invitation, go.team.staticIds());
    }
    // The stake is copied into the callback, because the reply comes after this function has
    // returned and `go` is only borrowed.
    ask(BetPvpAction::createRoom(go.request.stake, go.team.staticIds())).apply([stake = go.request.stake](auto& room) {
        openBetRoom(&room, stake);
    });
}

using enum FormationKind::Heroes;
using enum FormationKind::Saving;
using enum FormationKind::Button;

// Lent heroes are never saved as a team: their ids travel with the request of enterContest or
// enterBet. The expedition and the vanguard save even an untouched team, the other types only an
// edited one. A new FormationType needs a row here, or `of` throws when its window is made.
constexpr FormationKind kinds[] = {
    {FormationType::stage, own, whenEdited, fight, fightStage, savedTeam},
    {FormationType::special, own, whenEdited, fight, fightSpecial, savedTeam},
    {FormationType::expedition, own, always, fight, lockExpeditionTeam, savedTeam},
    {FormationType::worldBoss, own, whenEdited, fight, tellOpener, savedTeam},
    {FormationType::ladderAttack, own, whenEdited, fight, tellOpener, savedTeam},
    {FormationType::guildBoss, own, whenEdited, fight, tellOpener, savedTeam},
    {FormationType::ladderDefence, own, whenEdited, keep, tellOpener, savedTeam},
    {FormationType::pvp, own, whenEdited, keep, tellOpener, savedTeam},
    {FormationType::teamBattle, own, whenEdited, fight, fightTeamBattle, savedTeam},
    {FormationType::vanguard, own, always, fight, tellOpener, savedTeam},
    {FormationType::contest, lent, never, keep, enterContest, contestTeam, ticketPrice},
    {FormationType::bet, lent, never, keep, enterBet, nobody, stakeOf},
};

} // namespace

// The reference points into the constant table, so it stays valid for as long as the program runs.
const FormationKind& FormationKind::of(FormationType type) {
    const auto kind = std::ranges::find(kinds, type, &FormationKind::type);
    if (kind == std::end(kinds)) throw std::logic_error("no such type of formation");
    return *kind;
}

// Lent heroes come as the game's data lists them, and a missing pool gives an empty roster. Of the
// player's own, the disabled are taken out, which leaves the order of the rest as it was sorted.
std::vector<Ref<PetDto>> FormationKind::roster() const {
    if (heroes == lent) {
        const auto pool = GameInfo::instance().contestStaticPets;
        return itemsOf<PetDto>(pool ? pool->staticPets : nullptr);
    }
    auto fit = PetUtil::getPetListAndSort();
    std::erase_if(fit, [](const auto& hero) { return hero->disable; });
    return fit;
}

} // namespace zizod

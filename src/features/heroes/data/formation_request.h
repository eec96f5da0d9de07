#pragma once

#include "base/scope.h"
#include "messages/pet.h"
#include "messages/qualifying.h"
#include "messages/team_battle.h"

#include <vector>

namespace zizod {

/// What a line-up is chosen for. A remark names the fields of the request that the type reads.
enum class FormationType {
    stage = 1,     ///< `instanceId`, `suggestCapability`
    special,       ///< `instanceId`, `difficulty`
    expedition,    ///< `instanceId`: the point
    worldBoss,     ///< `confirmed`
    ladderAttack,  ///< `confirmed`
    guildBoss,     ///< `confirmed`
    ladderDefence, ///< `confirmed`
    pvp,           ///< `confirmed`
    teamBattle,    ///< `additionList`
    vanguard,      ///< `confirmed`
    contest,       ///< `ticketType`
    bet,           ///< `stake` to offer a bet, or the `invitation` to take one
};

/// What the formation window is opened with: `openFormation({.type = FormationType::stage, .instanceId = id})`.
struct FormationRequest {
    FormationType type = FormationType::stage;
    int instanceId = 0;
    int suggestCapability = 0; ///< Shown as advice when above 0.
    int difficulty = 0;        ///< 1 to 6, or 0 for an instance that has only one.
    /// The heroes' figures in this battle, in place of their own.
    std::vector<Ref<TeamBattlePetUnit>> additionList = {};
    int ticketType = 0;
    int stake = 0; ///< In diamonds.
    Ref<InviteBattleNotify> invitation = {};
    /// Runs when the line-up has been saved. The window stays open.
    Callback<> confirmed = {};

    /// The saved team that this type edits.
    int teamIndex() const {
        switch (type) {
        case FormationType::expedition: return PetTeamDto::TeamIndex_Expedition;
        case FormationType::ladderDefence: return PetTeamDto::TeamIndex_Rival;
        case FormationType::vanguard: return PetTeamDto::TeamIndex_Rush;
        default: return PetTeamDto::TeamIndex_Main;
        }
    }
};

} // namespace zizod

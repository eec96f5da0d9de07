#pragma once

#include "wire/record.h"

namespace zizod {

/// The screens that the city, its bars and the router lead to. A remark tells what `Opening::index` means.
enum class Feature {
    campaign,
    stage, ///< The id of a stage or of a special stage.
    specialStages,
    expedition,
    teamBattle,
    teamRoom, ///< The record is the room.
    rivalLadder,
    pvp,       ///< The mode: -1 any, 0 ranked, 1 tournament, 2 contest, 3 bet.
    pvpUnlock, ///< The open function whose row has just been unlocked.
    tournament,
    contest,
    contestCall, ///< The seconds until the match.
    pvpInvitations,
    betFormation, ///< The record is the invitation.
    heroes,
    runes,
    pantheon,
    godSoul,
    enchanting,
    fateWeapon,
    recommendations,
    limitedStores, ///< The store's group.
    draws,         ///< The pool.
    shop,
    vip,
    alchemy,
    playerInfo,
    levelUp,
    bag,
    itemSources, ///< The record is the item.
    signIn,      ///< The day to point at, or 0.
    quests,
    activities,
    firstTopUp,
    openingEvent, ///< The event's group.
    membership,
    mail,
    ranks,
    guild,
    guildBosses,
    chat,
};

/// What a screen is opened on.
struct Opening {
    int index = 0;
    Ref<Record> record = {};
    /// Points the thing out: a stage on its map, or that a pack has been claimed already.
    bool highlight = false;
};

/// Opens the screen, or tells the player in red why not. False when nothing opens.
bool openFeature(Feature feature, Opening opening = {});

} // namespace zizod

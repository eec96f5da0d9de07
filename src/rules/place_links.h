#pragma once

#include <string>
#include <vector>

namespace zizod {

/// What a link can lead to. The numbers are those of the wire.
enum class Place {
    // The link's part is a stage, and 0 the last one that is open to the player.
    mainMap = 0,
    eliteMap = 1,
    equipmentMap = 2,
    runeDraws = 4,
    heroDraws = 5,
    activityDraws = 6,
    ladderStore = 8,
    arenaStore = 9,
    expeditionStore = 10,
    occultStore = 11,
    signIn = 12, ///< The part is a day.
    heroes = 13,
    ladder = 14,
    alchemy = 15,
    enchanting = 16,
    // Activity instances. The part is the id of one, and 0 the whole list.
    greatSage = 17,
    ancientTreasure = 18,
    warGod = 19,
    warGodAgain = 20,
    firstTopUp = 21,
    shop = 22,
    vip = 23,
    expedition = 24,
    discountStore = 25,
    guildStore = 26,
    anyStage = 27, ///< It only informs.
    arena = 28,    ///< The part is a mode, and -1 the hub.
    olympus = 29,  ///< An activity instance.
    // Only quests lead to these.
    friends = 30,
    bonfire = 31,
    guild = 32,
    equipment = 33,
};

/// An entry of a text such as "12|5:0,1|12:7", which tells where an item is to be had, or where a quest is done.
struct PlaceLink {
    int level = 1; ///< The player must have reached it.
    Place place = {};
    int part = 0;

    std::string toText() const;
};

/// A missing number counts as 0. What has no place is left out.
std::vector<PlaceLink> readLinks(const std::string& text);

} // namespace zizod

/*
 * Opens features through a table that gives each one an opener and, for some, a required level
 * with its refusal text. openFeature finds the line, checks the level, runs the opener and reports
 * whether a real one ran. The two placeholder openers are recognised by their addresses, so a
 * feature that gets its own opener in the table is reported as opened with no other change.
 */
#include "features/city/openers.h"

#include "game/gates.h"
#include "shell/records/game_info.h"
#include "ui/notice.h"

#include <algorithm>

namespace zizod {
namespace {

using Config = ZizodConfigDto;

void notOpenYet(const Opening&) { red("暂未开放，敬请期待"); }

/// For windows that come by themselves: the player hasn't asked for anything.
void notShownYet(const Opening&) {}

// The gate names a field of the config, not a level, so the level is read at each opening and
// follows the config in force. A null gate means that no level is asked for. The {0} in the
// refusal is the place for the level: 20 would give "20级开启".
struct Entry {
    Feature feature;
    void (*open)(const Opening&);
    int32_t Config::*gate = nullptr;
    const char* refusal = "{0}级开启";
};

/// A feature that is built puts its opener here.
const Entry entries[] = {
    {Feature::campaign, notOpenYet, &Config::LV_LIMIT_1},
    {Feature::stage, notOpenYet},
    {Feature::specialStages, notOpenYet},
    {Feature::expedition, notOpenYet, &Config::EXPEDITION_OPEN_LEVEL_LIMIT},
    {Feature::teamBattle, notOpenYet, &Config::TEAM_BATTLE_LEVEL_LIMIT},
    {Feature::teamRoom, notOpenYet},
    {Feature::rivalLadder, notOpenYet},
    {Feature::pvp, notOpenYet, &Config::LV_LIMIT_12, "{0}级开放"},
    {Feature::pvpUnlock, notShownYet},
    {Feature::tournament, notOpenYet},
    {Feature::contest, notOpenYet},
    {Feature::contestCall, notShownYet},
    {Feature::pvpInvitations, notOpenYet},
    {Feature::betFormation, notOpenYet},
    {Feature::heroes, notOpenYet, &Config::LV_LIMIT_14},
    {Feature::runes, notOpenYet, &Config::EQUIP_LIMIT_GENERAL, "召唤师等级{0}级"},
    {Feature::pantheon, notOpenYet, &Config::LV_LIMIT_17},
    {Feature::godSoul, notOpenYet, &Config::LV_LIMIT_5},
    {Feature::enchanting, notOpenYet, &Config::LV_LIMIT_3},
    {Feature::fateWeapon, notOpenYet, &Config::LV_LIMIT_16, "召唤师{0}级开放"},
    {Feature::recommendations, notOpenYet},
    {Feature::limitedStores, notOpenYet, &Config::LV_LIMIT_6},
    {Feature::draws, notOpenYet, &Config::LV_LIMIT_7},
    {Feature::shop, notOpenYet},
    {Feature::vip, notOpenYet},
    {Feature::alchemy, notOpenYet},
    {Feature::playerInfo, notOpenYet},
    {Feature::levelUp, notShownYet},
    {Feature::bag, notOpenYet},
    {Feature::itemSources, notOpenYet},
    {Feature::signIn, notOpenYet},
    {Feature::quests, notOpenYet},
    {Feature::activities, notOpenYet},
    {Feature::firstTopUp, notOpenYet},
    {Feature::openingEvent, notOpenYet},
    {Feature::membership, notOpenYet},
    {Feature::mail, notOpenYet},
    {Feature::ranks, notOpenYet},
    {Feature::guild, notOpenYet},
    {Feature::guildBosses, notOpenYet},
    {Feature::chat, notOpenYet},
};

} // namespace

bool openFeature(Feature feature, Opening opening) {
    const auto entry = std::ranges::find(entries, feature, &Entry::feature);
    // A feature without a line is a programming error, not a refusal, so it throws instead of
    // returning false.
    if (entry == std::end(entries)) throw std::logic_error("A feature has no line in the table of openers.");
    // A player below the level gets false here, and the opener doesn't run.
    if (entry->gate && !levelReached(GameInfo::config().*entry->gate, entry->refusal)) return false;
    entry->open(opening);
    return entry->open != notOpenYet && entry->open != notShownYet;
}

} // namespace zizod

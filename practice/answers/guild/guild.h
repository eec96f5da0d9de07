#pragma once

#include "practice/answers/guilds.h"
#include "practice/answers/raid.h"
#include "rules/guild_rules.h"

namespace zizod::practice {

/// One of the world's guild bosses as one guild meets it.
struct GuildBoss : Record {
    int32_t bossId = 0;
    int32_t state = SociatyBossDto::SociatyBossState_Lock; // "Opening" also while it is being prepared
    double begins = 0, ends = 0;                           // of the fight, in the clock's milliseconds
    Ref<Raid> raid = make<Raid>();                         // the last one stays, so that its spoils can be allotted
    Value bestFights;                                      // by player id
    Value spoils;                                          // how many wait, by `unitId`
    RECORD(GuildBoss, Record, "practice.GuildBoss", bossId, state, begins, ends, raid, bestFights, spoils)
};

/// A guild, but for its members: they are those whose `sociatyId` names it.
struct Guild : Record {
    Ref<SociatyDto> head; // its id, name, emblem, notice, level and experience
    Value posts;          // by player id; who has none is a recruit
    Many<std::string> applicants;
    int32_t happiness = 0;
    Value contributed;           // today, by player id
    Many<Ref<GuildBoss>> bosses; // made when they are first asked for
    Many<Ref<RewardAllotRecodeDto>> allotted;
    RECORD(Guild, Record, "practice.Guild", head, posts, applicants, happiness, contributed, bosses, allotted)

    const std::string& id() const { return head->id; }
    int postOf(const Visit& member) const { return posts[member.id()].whole(SociatyDto::PostType_RECRUIT); }
    bool has(const Visit& player) const { return player.player().sociatyId == id(); }
    /// It is the one that the world describes in full.
    bool isVeteransHome() const;
    /// Sets the level, and the limits that follow from it.
    void reach(int level);
};

/// All guilds, beginning with the world's.
struct Guilds : Record {
    Many<Ref<Guild>> all;
    int32_t lastId = 0;
    RECORD(Guilds, Record, "practice.Guilds", all, lastId)

    void begin(Realm& realm);
};

/// Empty for an unknown id.
Ref<Guild> findGuild(Realm& realm, const std::string& id);
/// Refuses who has none.
Guild& ownGuild(Visit& member);
/// Also refuses a member whose post lacks the right.
Guild& ownGuild(Visit& member, bool GuildRights::*right);
/// Refuses an id that is no member's.
Visit& memberWithId(Realm& realm, const Guild& guild, const std::string& id);
/// Null unless one of the world's people leads it.
Visit* personInCharge(Realm& realm, const Guild& guild);

/// Sends a `SociatyNotify`.
void tell(Visit& member, int type, const std::string& text);
/// The same to all members but one.
void tellMembers(Realm& realm, const Guild& guild, int type, const std::string& text, const Visit* but = nullptr);

} // namespace zizod::practice

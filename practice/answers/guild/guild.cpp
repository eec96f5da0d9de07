/*
 * Creates the world's guilds, finds them again and guards access to them for the other guild code.
 * Guilds::begin fills the saved list from the world's data, and the one guild that the world
 * describes in full also gets its posts, contributions, applicants and feast. A guild holds no
 * list of members: who belongs is decided by the player's sociatyId, which the lookups and the
 * notices compare with the guild's id. The lookups that return a reference throw a Refusal instead
 * of returning nothing.
 */
#include "practice/answers/guild/guild.h"

namespace zizod::practice {

SAVED_RECORDS(Guilds, Guild, GuildBoss)

namespace {

const Value& veteransHome() { return World::get().ready("/sociaty/sociatyInfo"); }

void furnishVeteransHome(const World& world, Guild& guild) {
    for (const Value& member : veteransHome()["memberDto"]["items"].items()) {
        guild.posts.set(member["id"].text(), member["post"]);
        guild.contributed.set(member["id"].text(), member["contribute"]);
    }
    for (const Value& applicant : world.ready("/sociaty/applyJoinList").items())
        guild.applicants.push_back(applicant["id"].text());
    guild.happiness = world.ready("/sociaty/drinkInfo")["happiness"].whole();
    guild.allotted = world.list<RewardAllotRecodeDto>(world.ready("/sociaty/allotRewardRecord"));
}

} // namespace

bool Guild::isVeteransHome() const { return id() == veteransHome()["id"].text(); }

void Guild::reach(int level) {
    head->grade = level;
    // Level 3 gives 2000 + 4500 = 6500 experience to the next level and room for 20 + 6 = 26
    // members. Experience already gathered isn't touched, so the caller must carry it over.
    head->expLimit = 2000 + 1500 * level;
    head->memberLimit = 20 + 2 * level;
}

void Guilds::begin(Realm& realm) {
    for (const auto& head : realm.world.list<SociatyDto>(realm.world.ready("/sociaty/sociatyList"))) {
        const auto guild = all.emplace_back(make<Guild>());
        guild->head = head;
        guild->posts.set(realm.withNickname(head->founder)->id(), SociatyDto::PostType_CHAIRMAN);
        // Comes after the founder is made chairman, so a post that the world gives him in its
        // member list prevails.
        if (guild->isVeteransHome()) furnishVeteransHome(realm.world, *guild);
        // Keeps the highest id in use, so that a new guild can take the next: 3, 7 and 5 leave 7,
        // and the next one is 8.
        lastId = std::max(lastId, toWhole(head->id));
    }
}

Ref<Guild> findGuild(Realm& realm, const std::string& id) {
    const auto& all = realm.state<Guilds>().all;
    const auto found = std::ranges::find(all, id, &Guild::id);
    return found == all.end() ? nullptr : *found;
}

Guild& ownGuild(Visit& member) {
    requireGuild(member);
    // A player may still carry the id of a guild that no longer exists, and is refused here.
    if (const auto guild = findGuild(member.realm, member.player().sociatyId)) return *guild;
    throw Refusal(Errors::SOCIATY_IS_NULL, "英灵殿不存在");
}

Guild& ownGuild(Visit& member, bool GuildRights::*right) {
    Guild& guild = ownGuild(member);
    // The rights follow from the post, and the member pointer picks the one to test, such as
    // &GuildRights::leads.
    if (!(GuildRights(guild.postOf(member)).*right)) throw Refusal(Errors::SOCIATY_NO_RIGHT, "你的职位没有这个权限");
    return guild;
}

Visit& memberWithId(Realm& realm, const Guild& guild, const std::string& id) {
    if (Visit* member = realm.find(id); member && guild.has(*member)) return *member;
    throw Refusal(Errors::PLAYER_NOT_EXIST, "该玩家已不在英灵殿中");
}

Visit* personInCharge(Realm& realm, const Guild& guild) {
    for (Visit* person : realm.people())
        if (guild.has(*person) && GuildRights(guild.postOf(*person)).leads) return person;
    return nullptr;
}

void tell(Visit& member, int type, const std::string& text) {
    const auto news = make<SociatyNotify>();
    news->type = type;
    news->msg = text;
    member.push(news);
}

void tellMembers(Realm& realm, const Guild& guild, int type, const std::string& text, const Visit* but) {
    // Only those online at this moment are told; nothing is kept for the rest.
    for (Visit* one : realm.online())
        if (one != but && guild.has(*one)) tell(*one, type, text);
}

} // namespace zizod::practice

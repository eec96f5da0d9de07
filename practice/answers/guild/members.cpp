// Founding, joining and leaving a guild, its posts and its notice.
#include "base/string_utils.h"
#include "connector/actions/sociaty_action.h"
#include "practice/answers.h"
#include "practice/answers/cards.h"
#include "practice/answers/forbidden.h"
#include "practice/answers/friendships.h"
#include "practice/answers/guild/guild.h"
#include "practice/answers/requirements.h"
#include "rules/gate_level.h"
#include "rules/prices.h"

#include <climits>

namespace zizod::practice {
namespace {

using Notify = SociatyNotify;

constexpr int CHAIRMAN = SociatyDto::PostType_CHAIRMAN, HUFA = SociatyDto::PostType_HUFA,
              PATRIARCH = SociatyDto::PostType_PATRIARCH, RECRUIT = SociatyDto::PostType_RECRUIT;
// The chairman is missing on purpose of changePost, which refuses a post that isn't listed here:
// that one passes on only through handOver. INT_MAX means that recruits never run out of seats.
const std::map<int, int> SEATS{{HUFA, 4}, {PATRIARCH, 6}, {RECRUIT, INT_MAX}};
constexpr Ms PEOPLE_ACCEPT_AFTER = 3s, PEOPLE_APPLY_AFTER = 5s;
constexpr int FIRST_APPLICANTS = 3;

const std::string& nameOf(const Visit& player) { return player.player().nickname; }

bool hasApplied(const Guild& guild, const std::string& id) { return std::ranges::count(guild.applicants, id) > 0; }

/// The highest first.
std::vector<Ref<Guild>> ranking(Realm& realm) {
    // A copy, so that sorting leaves the saved order alone.
    std::vector<Ref<Guild>> guilds = realm.state<Guilds>().all;
    // Pairs compare the level first and the experience only on a tie: level 5 with 100 stands
    // above level 4 with 3000. Full ties keep their saved order.
    std::ranges::stable_sort(guilds, std::greater(),
                             [](const auto& guild) { return std::pair(guild->head->grade, guild->head->exp); });
    return guilds;
}

Ref<SociatyDto> summary(Visit& reader, const Guild& guild) {
    const auto guilds = ranking(reader.realm);
    // Works on a copy of the head, because rank, member count and applyJoin are made for this one
    // reader and mustn't end up in the saved guild.
    const auto told = make<SociatyDto>(*guild.head);
    // The position counts from 0 and the rank from 1. The guild must already be in the saved list
    // to have a true rank.
    told->rank = std::ranges::find(guilds, guild.id(), &Guild::id) - guilds.begin() + 1;
    told->memberCount = guildMembers(reader.realm, guild.id()).size();
    told->applyJoin = hasApplied(guild, reader.id());
    return told;
}

Ref<ListDto> listGuilds(Visit& visit) {
    std::vector<Ref<SociatyDto>> rows;
    for (const auto& guild : ranking(visit.realm)) rows.push_back(summary(visit, *guild));
    return listOf(rows);
}

Ref<SociatyMemberDto> asMember(Visit& player, const Guild& guild) {
    const auto card = cardOf(player);
    const auto member = make<SociatyMemberDto>();
    member->id = player.id();
    member->nickname = nameOf(player);
    member->grade = player.player().grade;
    member->roleId = player.player().roleId;
    member->lastLoginTime = seemsOnline(player) ? "0" : "1";
    // The contribution is today's in this guild, which clearing the tables resets, and not the
    // player's own stock of it.
    member->contribute = guild.contributed[player.id()].whole();
    member->post = guild.postOf(player);
    member->battleMemberDto = card->battleMemberDto;
    member->experienceDto = card->experienceDto;
    return member;
}

Ref<SociatyDto> info(Visit& visit) {
    const Guild& guild = ownGuild(visit);
    std::vector<Ref<SociatyMemberDto>> members;
    for (Visit* one : guildMembers(visit.realm, guild.id())) members.push_back(asMember(*one, guild));
    // Lower post numbers come first. Within a post the negated grade puts the higher one ahead: 42
    // before 30, as -42 is less than -30.
    std::ranges::stable_sort(members, {}, [](const auto& one) { return std::pair(one->post, -one->grade); });
    const auto told = summary(visit, guild);
    told->memberDto = listOf(members);
    return told;
}

// Compares and returns the name as accepted gives it back, not as typed, so found must store the
// returned one.
std::string acceptedName(Visit& visit, const std::string& typed) {
    const std::string name = accepted(typed, GUILD_NAME);
    for (const auto& guild : visit.realm.state<Guilds>().all)
        if (guild->head->name == name) throw Refusal(Errors::SOCIATY_NAME_EXIST, "英灵殿名字已存在");
    return name;
}

void requireFree(const Visit& visit) {
    if (inGuild(visit)) throw Refusal(Errors::SOCIATY_NOT_MULTIPLE, "你已经加入了英灵殿");
    requireLevel(visit, visit.config().*GateLevel::guild, "{0}级开启", Errors::SOCIATY_CREATE_LV_LIMIT);
}

void requireRoom(Realm& realm, const Guild& guild) {
    // The limit itself is already full: at level 1 it is 22, so the 22nd member still gets in and
    // the 23rd is refused.
    if (std::ssize(guildMembers(realm, guild.id())) >= guild.head->memberLimit)
        throw Refusal(Errors::SOCIATY_MEMBER_FULL, "英灵殿人数已满");
}

// The one way into a guild, for founders and recruits alike. Applications to all guilds are
// dropped, so that no other guild can still admit him. Setting the post also overwrites one left
// from an earlier membership, since leaving doesn't remove it.
void takeIn(Guild& guild, Visit& player, int post) {
    for (const auto& any : player.realm.state<Guilds>().all) std::erase(any->applicants, player.id());
    player.player().sociatyId = guild.id();
    guild.posts.set(player.id(), post);
}

void attractPeople(Visit& founder, const std::string& guildId) {
    int missing = FIRST_APPLICANTS;
    // Applying goes through the same checks as for any player, and only an application that
    // succeeds lowers the number still missing. If the guild is gone by now, its id finds nothing
    // and the applications are refused.
    for (Visit* person : founder.realm.peopleNear(founder.player().capability, 0))
        if (missing > 0 && !inGuild(*person) && person->act(SociatyAction::applyJoin(guildId))) --missing;
}

Ref<SociatyDto> found(Visit& visit, const std::string& typed, int icon) {
    requireFree(visit);
    const std::string name = acceptedName(visit, typed);
    if (icon < 1 || icon > GUILD_EMBLEMS) throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, "没有这个徽章");
    // Paid only after the player, name and emblem have passed, so a refused founding costs
    // nothing.
    visit.pay(DIAMONDS, chargeOf(visit.config().SOCIATY_CREATE_ITEM).count);

    Guilds& guilds = visit.realm.state<Guilds>();
    // The reference is to the guild itself and not to its place in the list, so it stays good when
    // the list grows.
    Guild& guild = *guilds.all.emplace_back(make<Guild>());
    guild.head = make<SociatyDto>();
    // The counter only rises, so the id of a disbanded guild isn't given out again.
    guild.head->id = std::to_string(++guilds.lastId);
    guild.head->name = name;
    guild.head->icon = icon;
    guild.head->founder = nameOf(visit);
    guild.head->foundDate = visit.realm.clock.text("%Y-%-m-%-d");
    // Level and id must be set before takeIn, which copies the id to the founder, and before info,
    // which reads the head.
    guild.reach(1);
    takeIn(guild, visit, CHAIRMAN);
    // Keeps the id by value instead of the guild, which may be disbanded before the time is up.
    visit.after(PEOPLE_APPLY_AFTER, [&visit, id = guild.id()] { attractPeople(visit, id); });
    return info(visit);
}

/// A person who leads a guild accepts every account, unless he has gone elsewhere by then.
void awaitAcceptance(Realm& realm, const Guild& guild, const Visit& applicant) {
    // Null when an account leads the guild; the application then waits for that player to decide.
    Visit* chairman = personInCharge(realm, guild);
    if (!chairman || applicant.isPerson()) return;
    // Accepting runs through ratify, which checks right, application and room as they are by then.
    realm.after(PEOPLE_ACCEPT_AFTER, [chairman, id = applicant.id()] { chairman->act(SociatyAction::ratifyJoin(id)); });
}

void applyTo(Visit& visit, const std::string& guildId) {
    requireFree(visit);
    const auto guild = findGuild(visit.realm, guildId);
    if (!guild) throw Refusal(Errors::SOCIATY_IS_NULL, "英灵殿不存在");
    if (hasApplied(*guild, visit.id())) throw Refusal(Errors::SOCIATY_APPLYJOIN_REPEAT, "你已经申请过这个英灵殿");
    // Room is checked now and again in ratify, because others may join in between. Applying takes
    // no seat, and a player may have applications with several guilds at once.
    requireRoom(visit.realm, *guild);
    guild->applicants.push_back(visit.id());
    awaitAcceptance(visit.realm, *guild, visit);
}

Ref<ListDto> applications(Visit& visit) {
    std::vector<Ref<SociatyApplyJoinDto>> rows;
    for (const auto& id : ownGuild(visit, &GuildRights::admits).applicants) {
        const Visit* applicant = visit.realm.find(id);
        // An id that belongs to no known player is left out of the answer but stays among the
        // applicants.
        if (!applicant) continue;
        const ZizodPlayerDto& player = applicant->player();
        const auto row = rows.emplace_back(make<SociatyApplyJoinDto>());
        row->id = id;
        row->name = player.nickname;
        row->grade = player.grade;
        row->capability = player.capability;
        row->roleId = player.roleId;
        copyMembership(player, *row);
    }
    return listOf(rows);
}

void ratify(Visit& visit, const std::string& id) {
    Guild& guild = ownGuild(visit, &GuildRights::admits);
    Visit& applicant = visit.realm.player(id);
    if (inGuild(applicant)) throw Refusal(Errors::SOCIATY_NOT_MULTIPLE, "该玩家已经加入了英灵殿");
    if (!hasApplied(guild, id)) throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, "该玩家没进行过申请");
    requireRoom(visit.realm, guild);
    // From here the applicant counts as a member, so the news below reaches him too if he is
    // online.
    takeIn(guild, applicant, RECRUIT);
    applicant.mail("joined", {guild.head->name});
    const auto news = StringUtils::format("{0}加入了{1}", nameOf(applicant), guild.head->name);
    tellMembers(visit.realm, guild, Notify::TYPE_JOIN, news, &visit);
}

/// Nobody acts on himself or on the chairman.
Visit& subordinate(Visit& visit, const Guild& guild, const std::string& id) {
    Visit& member = memberWithId(visit.realm, guild, id);
    // Besides guarding the chairman, this keeps handOver from naming himself as heir.
    if (&member == &visit || guild.postOf(member) == CHAIRMAN)
        throw Refusal(Errors::SOCIATY_NO_RIGHT, "不能对自己或英灵长这样做");
    return member;
}

// The shared end of changePost and handOver. It checks nothing itself, so its callers must have
// settled rights and seats. The visitor gets the new state as his answer and is left out of the
// news.
Ref<SociatyDto> appoint(Visit& visit, Guild& guild, const Visit& member, int post) {
    guild.posts.set(member.id(), post);
    const auto news = StringUtils::format("{0}被任命为{1}", nameOf(member), postTitle(post));
    tellMembers(visit.realm, guild, Notify::TYPE_CHANGEPOST, news, &visit);
    return info(visit);
}

Ref<SociatyDto> changePost(Visit& visit, const std::string& id, int post) {
    Guild& guild = ownGuild(visit, &GuildRights::changesPosts);
    const Visit& member = subordinate(visit, guild, id);
    // Must precede SEATS.at below, which throws for a post that isn't in the map.
    if (!SEATS.contains(post)) throw Refusal(Errors::SOCIATY_POST_TYPE_ERROR, "没有这个职位");
    if (guild.postOf(member) == post) throw Refusal(Errors::SOCIATY_POST_NOT_CHANGE, "职位没有变化");
    const auto holdsIt = [&](const Visit* one) { return guild.postOf(*one) == post; };
    // Counts present members rather than the entries in posts, which also hold those of players
    // who have left. With 4 seats, 3 holders leave room for one more and 4 refuse.
    if (std::ranges::count_if(guildMembers(visit.realm, guild.id()), holdsIt) >= SEATS.at(post))
        throw Refusal(Errors::SOCIATY_POST_FULL, StringUtils::format("{0}的人数已满", postTitle(post)));
    return appoint(visit, guild, member, post);
}

/// The two change places, so that no post is overfilled.
Ref<SociatyDto> handOver(Visit& visit, const std::string& id) {
    Guild& guild = ownGuild(visit, &GuildRights::leads);
    const Visit& heir = subordinate(visit, guild, id);
    // The heir's old post must be read before appoint overwrites it. As the two swap, the number
    // of holders of each post stays the same and SEATS needn't be asked.
    guild.posts.set(visit.id(), guild.postOf(heir));
    return appoint(visit, guild, heir, CHAIRMAN);
}

Ref<ListDto> expel(Visit& visit, const std::string& id) {
    const Guild& guild = ownGuild(visit, &GuildRights::leads);
    Visit& member = subordinate(visit, guild, id);
    // Clearing the id is what ends the membership. The entry in posts stays, and takeIn replaces
    // it if he returns.
    member.player().sociatyId.clear();
    // Told directly, because tellMembers goes by membership and would now pass him by.
    tell(member, Notify::TYPE_EXPEL, StringUtils::format("你被请出了{0}", guild.head->name));
    // For the others it is a change among the members: the type of an expulsion would make them guildless too.
    tellMembers(visit.realm, guild, Notify::TYPE_CHANGEPOST, StringUtils::format("{0}被请出了英灵殿", nameOf(member)),
                &visit);
    return info(visit)->memberDto;
}

Ref<ListDto> quit(Visit& visit) {
    const Guild& guild = ownGuild(visit);
    // A chairman has to hand over the post first, or disband the guild when he is its last member.
    if (guild.postOf(visit) == CHAIRMAN) throw Refusal(Errors::SOCIATY_NO_RIGHT, "请先转让英灵长职务");
    visit.player().sociatyId.clear();
    visit.player().contribute = 0;
    // The id is already cleared, so the leaver is passed over without being named as the
    // exception.
    tellMembers(visit.realm, guild, Notify::TYPE_CHANGEPOST, StringUtils::format("{0}离开了英灵殿", nameOf(visit)));
    return listGuilds(visit);
}

Ref<ListDto> disband(Visit& visit) {
    // A copy of the id, since it is still needed while the guild that owns the original is being
    // erased.
    const std::string id = ownGuild(visit, &GuildRights::leads).id();
    // The chairman counts as a member himself, so 1 means that he is alone.
    if (guildMembers(visit.realm, id).size() > 1)
        throw Refusal(Errors::SOCIATY_DISBAND_ERROR, "英灵殿里还有其他成员，不能解散");
    visit.player().sociatyId.clear();
    // Applicants, bosses and records are part of the guild and leave the saved list with it.
    std::erase_if(visit.realm.state<Guilds>().all, [&](const auto& guild) { return guild->id() == id; });
    return listGuilds(visit);
}

void writeNotice(Visit& visit, const std::string& text) {
    Guild& guild = ownGuild(visit, &GuildRights::leads);
    // The text is stored in the head, where info finds it; the news only says that it has changed.
    guild.head->placard = accepted(text, GUILD_NOTICE);
    tellMembers(visit.realm, guild, Notify::TYPE_CHANGE_PLACARD, "英灵长更新了公告", &visit);
}

void seatVeteran(Visit& visit) {
    // The veteran must already carry his guild's id when he is created, or ownGuild refuses. The
    // seat is given without counting against SEATS.
    if (visit.isVeteran()) ownGuild(visit).posts.set(visit.id(), HUFA);
}

/// Their guild was lost with a damaged file.
void freeFormerMembers(Realm& realm) {
    for (Visit* account : realm.accounts())
        if (!findGuild(realm, account->player().sociatyId)) account->player().sociatyId.clear();
}

// Applications are saved with the guild, so each start sets the wait for them again. Guilds led by
// an account and applicants who are people are sorted out by awaitAcceptance.
void resumeApplications(Realm& realm) {
    for (const auto& guild : realm.state<Guilds>().all)
        for (const auto& id : guild->applicants)
            if (const Visit* applicant = realm.find(id)) awaitAcceptance(realm, *guild, *applicant);
}

Ref<SociatyTrainerListDto> noTrainers(Visit&) {
    const auto trainers = make<SociatyTrainerListDto>();
    // Gives an empty list instead of leaving the field unset.
    trainers->listDto = make<ListDto>();
    return trainers;
}

const Feature guildAnswers("guild", [](Answers& answers) {
    answers.on(SociatyAction::sociatyList, listGuilds);
    answers.on(SociatyAction::sociatyInfo, info);
    // Only whether the name is refused matters here, so the accepted form is dropped.
    answers.on(SociatyAction::checkName, [](Visit& visit, const std::string& name) { acceptedName(visit, name); });
    answers.on(SociatyAction::createSociaty, found);
    answers.on(SociatyAction::applyJoin, applyTo);
    answers.on(SociatyAction::applyJoinList, applications);
    answers.on(SociatyAction::ratifyJoin, ratify);
    answers.on(SociatyAction::changePost, changePost);
    answers.on(SociatyAction::attornChairman, handOver);
    answers.on(SociatyAction::expel, expel);
    answers.on(SociatyAction::quit, quit);
    answers.on(SociatyAction::disband, disband);
    answers.on(SociatyAction::updatePlacard, writeNotice);
    answers.on(SociatyAction::trainerList, noTrainers);
    answers.when(Visit::created, seatVeteran);
    answers.when(Realm::starts, freeFormerMembers);
    answers.when(Realm::starts, resumeApplications);
});

} // namespace
} // namespace zizod::practice

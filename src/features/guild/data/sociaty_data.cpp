/*
 * Holds the player's guild, the guilds he could join, the applications and the trainers for the
 * session, and sends the requests that change them. A request is paired with a step that stores
 * its reply, and wrapping that step in telling() posts CHANGE_SOCIATY afterwards. A gained,
 * changed or lost guild goes through belongTo, which also drops the data that no longer fits.
 * Pushes from the server end in a renewed guild, in the state without one, or in a message about
 * the bosses.
 */
#include "features/guild/data/sociaty_data.h"

#include "base/text.h"
#include "connector/actions/sociaty_action.h"
#include "shell/on.h"
#include "shell/records/player_info.h"
#include "shell/records/rows.h"
#include "ui/notice.h"

namespace zizod {

namespace {

/// Tells also of what is stored after the time-out.
template<class Keep> auto telling(Keep keep) {
    // The reply is stored before the message goes out, so listeners already find the new state.
    return [keep](const auto& reply) {
        keep(reply);
        post(SociatyData::CHANGE_SOCIATY);
    };
}

void keepJoinable(const Ref<ListDto>& reply);

// An unset joinable or trainers means not fetched yet; an empty list is an answer and counts as
// fetched.
struct Guilds {
    Ref<SociatyDto> own;
    Upkeep<SociatyDto> upkeep{{.request = SociatyAction::sociatyInfo(), .keep = telling(SociatyData::belongTo)}};
    Fetched<SociatyDto> joinable; ///< For who has none.
    Upkeep<ListDto> joinableUpkeep{{.request = SociatyAction::sociatyList(),
                                    .keep = telling(keepJoinable),
                                    .isNeeded = [] { return !SociatyData::hasSociaty(); }}};
    SociatyData::Rows<SociatyApplyJoinDto> applications;
    Fetched<SociatyTrainerDto> trainers;
};

Guilds& guilds() { return Session::get<Guilds>(); }

void keepJoinable(const Ref<ListDto>& reply) {
    guilds().joinable = itemsOf<SociatyDto>(reply);
    // The list also arrives by a direct fetch or on leaving a guild, so the upkeep is told here,
    // where all these paths meet.
    guilds().joinableUpkeep.renewed();
}

} // namespace

bool SociatyData::hasSociaty() {
    const auto player = PlayerInfo::playerDto();
    // Two values stand for no guild: an empty id and "0".
    return player && !player->sociatyId.empty() && player->sociatyId != "0";
}

Ref<SociatyDto> SociatyData::mySociaty() { return guilds().own; }

SociatyData::Rows<SociatyMemberDto> SociatyData::members() {
    return itemsOf<SociatyMemberDto>(mySociaty() ? mySociaty()->memberDto : nullptr);
}

Ref<SociatyMemberDto> SociatyData::getMemberById(const std::string& id) {
    return firstWith(members(), &SociatyMemberDto::id, id);
}

Ref<SociatyMemberDto> SociatyData::myMember() {
    const auto player = PlayerInfo::playerDto();
    return player ? getMemberById(player->id) : nullptr;
}

GuildRights SociatyData::myRights() {
    const auto me = myMember();
    // A player without a member entry has the rights of a recruit, so callers need no null check.
    return GuildRights(me ? me->post : SociatyDto::PostType_RECRUIT);
}

std::string SociatyData::getPositionName(int post) {
    const std::string title = postTitle(post);
    return title.empty() ? title : gettext(title);
}

const Fetched<SociatyDto>& SociatyData::sociatyList() { return guilds().joinable; }

Ref<SociatyDto> SociatyData::getSociatyInfo(const std::string& id) {
    return sociatyList() ? firstWith(*sociatyList(), &SociatyDto::id, id) : nullptr;
}

SociatyData::Rows<SociatyDto> SociatyData::searchSociaty(const std::string& text) {
    // This is a copy, so erasing from it leaves the stored list whole. The match is case-sensitive
    // and may lie anywhere in the name; an empty text keeps all guilds.
    auto found = sociatyList().value_or(Rows<SociatyDto>());
    std::erase_if(found, [&](const auto& guild) { return guild->name.find(text) == std::string::npos; });
    return found;
}

const SociatyData::Rows<SociatyApplyJoinDto>& SociatyData::sociatyApplyList() { return guilds().applications; }

const Fetched<SociatyTrainerDto>& SociatyData::tarinerList() { return guilds().trainers; }

void SociatyData::belongTo(const Ref<SociatyDto>& guild) {
    guilds().own = guild;
    guilds().upkeep.renewed();
    // The player's record is told too, because hasSociaty reads the guild id there and not from
    // own.
    PlayerInfo::guild(guild ? guild->id : "");
    // With a guild the joinable list is dropped; without one the feast and the bosses are.
    // CHANGE_SOCIATY is not posted here, so callers wrap this in telling() or post it themselves
    // when listeners must know.
    if (guild) return guilds().joinable.reset();
    forgetFeast();
    forgetBosses();
}

void SociatyData::leftFor(const Ref<ListDto>& otherGuilds) {
    // The reply to leaving already brings the other guilds, so no further fetch is needed.
    belongTo(nullptr);
    keepJoinable(otherGuilds);
}

void SociatyData::requestSociaty(bool isClear, Callback<> done) {
    if (isClear) guilds().joinable.reset();
    // With a list in store `done` runs at once and nothing is requested, unless isClear has just
    // dropped it.
    sociatyList() ? done.once() : renewSociatyList(std::move(done));
}

void SociatyData::renewSociatyList(Callback<> done) {
    fetchInto(SociatyAction::sociatyList(), "公会数据", keepJoinable, std::move(done));
}

void SociatyData::requestSociatyById(Callback<> done) {
    fetchInto(SociatyAction::sociatyInfo(), "获得单个公会信息", belongTo, std::move(done));
}

void SociatyData::createSociaty(const std::string& name, int icon, Callback<> done) {
    // The creation is requested only from within the reply to the name check.
    ask(SociatyAction::checkName(name), "检测公会名字是否重复").then(Session::scope(), [=] {
        fetchInto(SociatyAction::createSociaty(name, icon), "创建公会", telling(belongTo), done);
    });
}

void SociatyData::addSociaty(const std::string& id, Callback<> done) {
    const auto keep = [id](const auto&) {
        // The reply itself is not used. The flag is set on the stored guild, which may no longer
        // be listed by then.
        if (const auto guild = getSociatyInfo(id)) guild->applyJoin = true;
    };
    fetchInto(SociatyAction::applyJoin(id), "申请加入公会", keep, std::move(done));
}

void SociatyData::applyList(Callback<> done) {
    const auto keep = [](const Ref<ListDto>& reply) { guilds().applications = itemsOf<SociatyApplyJoinDto>(reply); };
    fetchInto(SociatyAction::applyJoinList(), "入会申请列表", keep, std::move(done));
}

void SociatyData::changeNotice(const std::string& text, Callback<> done) {
    const auto keep = [text](const auto&) {
        if (mySociaty()) mySociaty()->placard = text;
    };
    fetchInto(SociatyAction::updatePlacard(text), "更改公告", telling(keep), std::move(done));
}

void SociatyData::getTarinerList(Callback<> done) {
    const auto keep = [](const auto& reply) { guilds().trainers = itemsOf<SociatyTrainerDto>(reply->listDto); };
    // Passing the stored list lets the request be skipped once the trainers are there.
    fetchOnce(tarinerList(), SociatyAction::trainerList(), "英灵殿中获取训练师列表", keep, std::move(done));
}

void SociatyData::ratifyJoin(const std::string& id) {
    fetchInto(SociatyAction::ratifyJoin(id), "批准加入公会", [id](const auto&) {
        // The application is removed by hand, but the newcomer is not added to the members here;
        // he comes with the guild that renewGuild fetches.
        std::erase_if(guilds().applications, [&](const auto& one) { return one->id == id; });
        post(RATIFY_JOIN, id);
        renewGuild();
    });
}

void SociatyData::changeMaster(const std::string& id) {
    fetchInto(SociatyAction::attornChairman(id), "转让英灵长", telling(belongTo));
}

void SociatyData::changePost(const std::string& id, int post) {
    fetchInto(SociatyAction::changePost(id, post), "升职或者降职", telling(belongTo));
}

void SociatyData::outSociaty(const std::string& id) {
    const auto keep = [id](const auto&) {
        // No new guild is fetched after an expulsion, so the member list and the count are both
        // corrected here: 30 members become 29. If he is already gone from the list, the count
        // stays too, so it is not lowered twice. The reference keeps his record alive while it is
        // being erased.
        const auto gone = getMemberById(id);
        if (!gone) return;
        std::erase_if(mySociaty()->memberDto->items,
                      [&](const Value& one) { return as<SociatyMemberDto>(one) == gone; });
        mySociaty()->memberCount = toWhole(double(mySociaty()->memberCount) - 1);
    };
    fetchInto(SociatyAction::expel(id), "踢出公会", telling(keep));
}

void SociatyData::quitSociaty() { fetchInto(SociatyAction::quit(), "退出公会", telling(leftFor)); }

void SociatyData::disband() { fetchInto(SociatyAction::disband(), "解散公会", telling(leftFor)); }

void SociatyData::renewGuild() { guilds().upkeep.fetch("获得单个公会信息"); }

void SociatyData::beWithoutGuild() {
    belongTo(nullptr);
    // Listeners learn of the loss at once, before the other guilds are fetched. When these arrive,
    // the upkeep's own step posts the message a second time.
    post(CHANGE_SOCIATY);
    guilds().joinableUpkeep.fetch("公会数据");
}

void SociatyData::catchUp() {
    // If neither a guild nor a list was ever loaded, there is nothing to bring up to date.
    if (!mySociaty() && !sociatyList()) return;
    // The player's record decides here, since the stored guild may be out of date.
    if (!hasSociaty()) return beWithoutGuild();
    renewGuild();
    // The bosses are asked for again only if they had been fetched before.
    if (sociatyBossList()) post(OPEN_BOSS);
}

void SociatyData::changed(Ref<SociatyNotify> push) {
    // Expulsion and disbanding leave the player without a guild. An opened boss needs just its
    // message, and every other type renews the guild.
    const bool outside = push->type == SociatyNotify::TYPE_EXPEL || push->type == SociatyNotify::TYPE_DISBAND;
    FloatText::redMessage(push->msg);
    if (push->type == SociatyNotify::TYPE_OPEN_BOSS) return post(OPEN_BOSS);
    outside ? beWithoutGuild() : renewGuild();
}

} // namespace zizod

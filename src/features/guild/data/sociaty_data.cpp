#include "features/guild/data/sociaty_data.h"

#include "connector/actions/sociaty_action.h"
#include "shell/on.h"
#include "shell/records/player_info.h"
#include "shell/records/rows.h"
#include "ui/notice.h"

namespace zizod {

namespace {

struct Guilds {
    Ref<SociatyDto> own;
    Fetched<SociatyDto> joinable;
    Fetched<SociatyBossDto> bosses;
};

Guilds& guilds() { return Session::get<Guilds>(); }

void belongTo(const Ref<SociatyDto>& guild) {
    guilds().own = guild;
    if (!guild) guilds().bosses.reset();
    if (const auto player = PlayerInfo::playerDto()) player->sociatyId = guild ? guild->id : "";
}

} // namespace

bool SociatyData::hasSociaty() {
    const auto player = PlayerInfo::playerDto();
    return player && !player->sociatyId.empty() && player->sociatyId != "0";
}

Ref<SociatyDto> SociatyData::mySociaty() { return guilds().own; }

const Fetched<SociatyDto>& SociatyData::sociatyList() { return guilds().joinable; }

const Fetched<SociatyBossDto>& SociatyData::sociatyBossList() { return guilds().bosses; }

void SociatyData::requestSociaty(bool isClear, Callback<> done) {
    const auto keep = [](const Ref<ListDto>& reply) { guilds().joinable = itemsOf<SociatyDto>(reply); };
    if (isClear) guilds().joinable.reset();
    fetchOnce(sociatyList(), SociatyAction::sociatyList(), "公会数据", keep, std::move(done));
}

void SociatyData::requestSociatyById(Callback<> done) {
    fetchInto(SociatyAction::sociatyInfo(), "获得单个公会信息", belongTo, std::move(done));
}

void SociatyData::requestBoss(Callback<> done) {
    const auto keep = [](const Ref<ListDto>& reply) {
        guilds().bosses = itemsOf<SociatyBossDto>(reply);
        post(UPDATE_SOCIATY_TEAMINSTANCE);
    };
    fetchInto(SociatyAction::sociatyBossList(), "公会boss列表", keep, std::move(done));
}

void SociatyData::changed(Ref<SociatyNotify> push) {
    if (!push->msg.empty()) FloatText::redMessage(push->msg);
    if (push->type == SociatyNotify::TYPE_OPEN_BOSS) return post(OPEN_BOSS);
    const Callback<> announce(Session::scope(), [] { post(CHANGE_SOCIATY); });
    switch (push->type) {
    case SociatyNotify::TYPE_EXPEL:
    case SociatyNotify::TYPE_DISBAND: belongTo(nullptr); return requestSociaty(true, announce);
    default: return requestSociatyById(announce);
    }
}

} // namespace zizod

#include "features/activities/data/activity_datas.h"

#include "connector/actions/party_action.h"
#include "game/data/fetched.h"
#include "shell/on.h"
#include "shell/records/player_info.h"

namespace zizod {

namespace {

constexpr int firstPayClaimable = 1;

struct Activities {
    std::map<int, PartyGroupStruct> groups;
    bool bonfireWaits = false;
    Ref<FristPayPackDto> firstPay;
    Ref<CreateServerPartyRewardNotify> newReward;
};

Activities& activities() { return Session::get<Activities>(); }

} // namespace

const std::map<int, PartyGroupStruct>& ActivityDatas::groupDict() { return activities().groups; }

void ActivityDatas::keepGroup(const CreateServerPartyDto& group) {
    if (group.enable) activities().groups.insert_or_assign(group.group, PartyGroupStruct(group));
}

bool ActivityDatas::hasPower() { return activities().bonfireWaits; }

void ActivityDatas::keepBonfire(const BonfireInfoDto& fire) {
    activities().bonfireWaits = fire.flag == 0 || fire.missBonfireStrength != 0;
}

Ref<FristPayPackDto> ActivityDatas::fristPayPackDto() { return activities().firstPay; }

void ActivityDatas::getFirstPayInfo(Callback<> done) {
    const auto keep = [](const Ref<FristPayPackDto>& pack) {
        activities().firstPay = pack;
        PlayerInfo::tipsDict(LabelDto::LabelEnum_FristPay, pack->fristPayStatus == firstPayClaimable);
        post(RedDots::FIRSTPAY_UPDATE);
    };
    fetchInto(PartyAction::fristPayPackDto(), "兑换", keep, done);
}

void ActivityDatas::getFirstPayData(Callback<> done) { fristPayPackDto() ? done.once() : getFirstPayInfo(done); }

void ActivityDatas::labelChanged(Ref<LabelDto> label) {
    PlayerInfo::tipsDict(label->labelType, label->hasChange);
    if (label->labelType == LabelDto::LabelEnum_Party) post(RedDots::ACTIVITY_UPDATE);
    if (label->labelType == LabelDto::LabelEnum_FristPay) post(RedDots::FIRSTPAY_UPDATE);
}

void ActivityDatas::rewardReady(Ref<PartyRewardNotify>) {
    PlayerInfo::tipsDict(LabelDto::LabelEnum_Party, true);
    post(RedDots::ACTIVIY_TIPS);
}

void ActivityDatas::UpdateServerPartyMiniDto(Ref<CreateServerPartyMiniDto> progress) {
    auto& groups = activities().groups;
    if (groups.empty()) return;
    if (const auto held = groups.find(progress->group); held != groups.end()) held->second.update(*progress);
    post(RedDots::SERVER_OPEN_UPDATE);
}

void ActivityDatas::serverOpenRewardReady(Ref<CreateServerPartyRewardNotify> push) { activities().newReward = push; }

Ref<CreateServerPartyRewardNotify> ActivityDatas::newServerOpenReward() { return activities().newReward; }

} // namespace zizod

#include "features/activities/data/activity_datas.h"

#include "base/text.h"
#include "connector/actions/party_action.h"
#include "features/activities/data/hub_data.h"
#include "game/data/fetched.h"
#include "shell/on.h"
#include "shell/records/player_info.h"

namespace zizod {

namespace {

struct Activities {
    std::map<int, PartyGroupStruct> groups;
    bool bonfireWaits = false;
    Ref<FristPayPackDto> firstPay;
    Ref<CreateServerPartyRewardNotify> newReward;
};

Activities& activities() { return Session::get<Activities>(); }

/// The label doesn't name a group, so it can only tell that none has a reward.
void clearOpeningDots() {
    for (const auto& [key, lit] : std::map(PlayerInfo::tipsDict()))
        if (key >= PlayerInfo::SERVER_OPEN_TIPS) PlayerInfo::tipsDict(key, false);
    post(RedDots::SERVER_OPEN_UPDATE);
}

void setOpeningDot(int group, bool lit) {
    PlayerInfo::tipsDict(toWhole(double{PlayerInfo::SERVER_OPEN_TIPS} + group), lit);
    post(Notification<int>{RedDots::SERVER_OPEN_UPDATE}, group);
}

} // namespace

const std::map<int, PartyGroupStruct>& ActivityDatas::groupDict() { return activities().groups; }

void ActivityDatas::keepGroup(const CreateServerPartyDto& group) {
    if (group.enable) activities().groups.insert_or_assign(group.group, PartyGroupStruct(group));
}

void ActivityDatas::updateCreateServerPartyStatus(int group, int id, int tag, int day, int status) {
    const auto held = groupDict().find(group);
    if (held == groupDict().end()) return;
    if (const auto task = held->second.task(day, tag, id)) task->status = status;
    setOpeningDot(group, held->second.hasReward());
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

void ActivityDatas::firstPayClaimed() {
    activities().firstPay = nullptr;
    post(RedDots::FIRSTPAY_UPDATE);
}

void ActivityDatas::labelChanged(Ref<LabelDto> label) {
    PlayerInfo::tipsDict(label->labelType, label->hasChange);
    if (label->labelType == LabelDto::LabelEnum_Party) post(RedDots::ACTIVITY_UPDATE);
    if (label->labelType == LabelDto::LabelEnum_FristPay) post(RedDots::FIRSTPAY_UPDATE);
    if (label->labelType == LabelDto::LabelEnum_CreateSystemParty && !label->hasChange) clearOpeningDots();
}

void ActivityDatas::rewardReady(Ref<PartyRewardNotify> push) {
    HubData::markTab(push->partyId, true);
    PlayerInfo::tipsDict(LabelDto::LabelEnum_Party, true);
    post(RedDots::ACTIVIY_TIPS);
}

void ActivityDatas::UpdateServerPartyMiniDto(Ref<CreateServerPartyMiniDto> progress) {
    auto& groups = activities().groups;
    if (groups.empty()) return;
    if (const auto held = groups.find(progress->group); held != groups.end()) held->second.update(*progress);
    post(RedDots::SERVER_OPEN_UPDATE);
}

void ActivityDatas::serverOpenRewardReady(Ref<CreateServerPartyRewardNotify> push) {
    activities().newReward = push;
    if (push->status == CreateServerPartyRewardNotify::RewardStatus_Enable) setOpeningDot(push->group, true);
}

Ref<CreateServerPartyRewardNotify> ActivityDatas::newServerOpenReward() { return activities().newReward; }

} // namespace zizod

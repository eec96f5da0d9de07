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
    bool statusFetched = false;
    bool bonfireWaits = false;
    Ref<FristPayPackDto> firstPay;
    Ref<CreateServerPartyRewardNotify> newReward;
};

Activities& activities() { return Session::get<Activities>(); }

} // namespace

std::map<int, PartyGroupStruct>& ActivityDatas::groupDict() { return activities().groups; }

bool& ActivityDatas::getFlag() { return activities().statusFetched; }

bool& ActivityDatas::hasPower() { return activities().bonfireWaits; }

Ref<FristPayPackDto> ActivityDatas::fristPayPackDto() { return activities().firstPay; }

void ActivityDatas::getFirstPayInfo() {
    fetchInto(PartyAction::fristPayPackDto(), "兑换", [](const Ref<FristPayPackDto>& pack) {
        activities().firstPay = pack;
        PlayerInfo::tipsDict(LabelDto::LabelEnum_FristPay, pack->fristPayStatus == firstPayClaimable);
        post(RedDots::FIRSTPAY_UPDATE);
    });
}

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
    if (groupDict().empty()) return;
    if (const auto held = groupDict().find(progress->group); held != groupDict().end()) held->second.update(*progress);
    post(RedDots::SERVER_OPEN_UPDATE);
}

Ref<CreateServerPartyRewardNotify>& ActivityDatas::newServerOpenReward() { return activities().newReward; }

} // namespace zizod

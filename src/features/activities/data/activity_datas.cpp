/*
 * Keeps the first top-up pack and the opening groups in one session record, and turns their
 * changes into red dots and posted events. A change to a group runs through `changeGroup`, which
 * looks the group up, edits it in place and shows it again. A group that isn't held is passed
 * over, so `keepGroup` has to come first; it lights no dot and posts nothing by itself. The two
 * push processors remember their last push before they act on it.
 */
#include "features/activities/data/activity_datas.h"

#include "connector/actions/party_action.h"
#include "game/data/fetched.h"
#include "game/data/red_dots.h"
#include "rules/states.h"
#include "shell/on.h"

namespace zizod {

namespace {

struct Activities {
    std::map<int, PartyGroupStruct> groups;
    Ref<FristPayPackDto> firstPay;
    Ref<CreateServerPartyMiniDto> lastProgress;
    Ref<CreateServerPartyRewardNotify> lastReward;
};

Activities& activities() { return Session::get<Activities>(); }

// Null is allowed: it empties the slot and puts the dot out, since only a held pack in the READY
// state lights it.
void keepFirstPay(const Ref<FristPayPackDto>& pack) {
    activities().firstPay = pack;
    RedDots::set(LabelDto::LabelEnum_FristPay, pack && pack->fristPayStatus == FirstPackState::READY);
    post(ActivityDatas::FIRSTPAY_UPDATE);
}

void showGroup(int number, const PartyGroupStruct& group) {
    RedDots::set(RedDots::openingEvent(number), group.hasReward());
    post(ActivityDatas::SERVER_OPEN_UPDATE);
}

void changeGroup(int number, const std::function<void(PartyGroupStruct&)>& step) {
    const auto held = activities().groups.find(number);
    if (held == activities().groups.end()) return;
    step(held->second);
    showGroup(number, held->second);
}

} // namespace

const std::map<int, PartyGroupStruct>& ActivityDatas::groupDict() { return activities().groups; }

// A group fetched again replaces the held one, progress included. A disabled one is ignored and
// leaves an earlier entry as it was.
void ActivityDatas::keepGroup(const CreateServerPartyDto& group) {
    if (group.enable) activities().groups.insert_or_assign(group.group, PartyGroupStruct(group));
}

// The group's dot and event follow even if the task isn't found, as long as the group itself is
// held.
void ActivityDatas::updateCreateServerPartyStatus(int group, int id, int tag, int day, int status) {
    changeGroup(group, [=](PartyGroupStruct& held) {
        if (const auto task = held.task(day, tag, id)) task->status = status;
    });
}

Ref<FristPayPackDto> ActivityDatas::fristPayPackDto() { return activities().firstPay; }

void ActivityDatas::getFirstPayInfo(Callback<> done, std::string loadingText) {
    fetchInto(PartyAction::fristPayPackDto(), std::move(loadingText), keepFirstPay, done);
}

void ActivityDatas::getFirstPayData(Callback<> done) { fristPayPackDto() ? done.once() : getFirstPayInfo(done); }

// `keepFirstPay` puts the dot out for a pack that isn't READY. A lit dot beside such a pack was
// therefore set from elsewhere since, and the held pack is out of date.
void ActivityDatas::notePayment() {
    const auto pack = fristPayPackDto();
    if (pack && pack->fristPayStatus != FirstPackState::READY && RedDots::lit(LabelDto::LabelEnum_FristPay))
        getFirstPayInfo();
}

void ActivityDatas::firstPayClaimed() { keepFirstPay(nullptr); }

void ActivityDatas::UpdateServerPartyMiniDto(const CreateServerPartyMiniDto& progress) {
    changeGroup(progress.group, [&](PartyGroupStruct& held) { held.update(progress); });
}

void ActivityDatas::wealthChanged() {
    for (const auto& [number, group] : groupDict()) showGroup(number, group);
}

void ActivityDatas::forgetGroups() { activities().groups.clear(); }

void ServerOpenMiniProcessor::process(Ref<CreateServerPartyMiniDto> push) {
    activities().lastProgress = push;
    ActivityDatas::UpdateServerPartyMiniDto(*push);
}

Ref<CreateServerPartyMiniDto> ServerOpenMiniProcessor::sNotify() { return activities().lastProgress; }

// Lights the dot without looking at the held groups, so it also works for a group that hasn't been
// fetched. Any other status is only remembered.
void ServerOpenProcessor::process(Ref<CreateServerPartyRewardNotify> push) {
    activities().lastReward = push;
    if (push->status == CreateServerPartyRewardNotify::RewardStatus_Enable)
        RedDots::set(RedDots::openingEvent(push->group), true);
}

Ref<CreateServerPartyRewardNotify> ServerOpenProcessor::sNotify() { return activities().lastReward; }

} // namespace zizod

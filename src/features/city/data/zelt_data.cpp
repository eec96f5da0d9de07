/*
 * Keeps the session's newcomer, daily and growth gifts of a membership, and claims them. The get
 * methods fill the shared `Gifts` through `fetchOnce`; the plain getters only read it, so they
 * give null or an empty list until an answer has come. A claim writes the new status into the very
 * record that it was given, and then goes through `received`, which hands out the bundle and posts
 * `GOT_GIFT`.
 */
#include "features/city/data/zelt_data.h"

#include "channel/dovrel_coop_sdk.h"
#include "connector/actions/dovrel_action.h"
#include "game/data/red_dots.h"
#include "game/gain.h"
#include "shell/on.h"
#include "shell/params.h"
#include "shell/records/player_info.h"
#include "shell/records/rows.h"

namespace zizod {
namespace {

struct Gifts {
    Ref<ActiveRewardDto> newcomer;
    Fetched<DaliyRewardDto> daily;
    Fetched<GradeRewardDto> growth;
    int growthAsOfLevel = 0;
};

Gifts& held() { return Session::get<Gifts>(); }

template<class Gift> bool claimable(const Ref<Gift>& gift) { return gift->rewardStatus == Gift::RewardStatus_Enable; }

// The sort puts claimable gifts first, since `!claimable` is false for them and false sorts before
// true; within both groups the lower level leads. Levels 1 (collected), 3 (collected) and 5
// (claimable) come out as 5, 1, 3. This happens on arrival alone: a later claim doesn't reorder
// the list.
template<class Gift>
void fetchList(Fetched<Gift> Gifts::*list, int32_t Gift::*level, Request<ListDto> request, const char* loadingText,
               Callback<> done) {
    const auto keep = [list, level](const Ref<ListDto>& reply) {
        auto gifts = itemsOf<Gift>(reply);
        std::ranges::stable_sort(gifts, {}, [level](auto& gift) { return std::pair(!claimable(gift), *gift.*level); });
        held().*list = std::move(gifts);
    };
    fetchOnce(held().*list, std::move(request), loadingText, keep, std::move(done));
}

// The dot goes out before the post, so that a listener who asks `hasTips` gets an answer from the
// gifts held and not from the old dot.
void received(const Ref<PetOrItemDto>& bundle) {
    gain(bundle);
    RedDots::set(LabelDto::LabelEnum_Dovrel, false);
    post(ZeltData::GOT_GIFT);
}

template<class Reply, class Gift> void claimListed(const Request<Reply>& request, Ref<Gift> gift) {
    ask(request, "领取Dovrel会员每日礼包").apply([gift](Reply& reply) {
        gift->rewardStatus = reply.rewardStatus;
        received(reply.result);
    });
}

} // namespace

bool ZeltData::isPlatform() { return toWhole(Params::setting("coop", "loginSdkId")) == DovrelCoopSdk::LOGIN_SDKID; }

bool ZeltData::hasTips() {
    return RedDots::lit(LabelDto::LabelEnum_Dovrel) ||
           (newComeGift() && newComeGift()->rewardStatus == ActiveRewardDto::RewardStatus_Disable) ||
           std::ranges::any_of(everydayGift(), claimable<DaliyRewardDto>) ||
           std::ranges::any_of(accompanyingGift(), claimable<GradeRewardDto>);
}

Ref<ActiveRewardDto> ZeltData::newComeGift() { return held().newcomer; }

std::vector<Ref<DaliyRewardDto>> ZeltData::everydayGift() {
    return held().daily.value_or(std::vector<Ref<DaliyRewardDto>>());
}

std::vector<Ref<GradeRewardDto>> ZeltData::accompanyingGift() {
    return held().growth.value_or(std::vector<Ref<GradeRewardDto>>());
}

void ZeltData::getNewComeGift(Callback<> done) {
    const auto keep = [](Ref<ActiveRewardDto> gift) { held().newcomer = std::move(gift); };
    fetchOnce(held().newcomer, DovrelAction::activeRewardDto(), "获取Dovrel会员新手礼包", keep, std::move(done));
}

void ZeltData::getEverydayGift(Callback<> done) {
    fetchList(&Gifts::daily, &DaliyRewardDto::zeltLv, DovrelAction::daliyRewardDto(), "获取Dovrel会员每日礼包", done);
}

void ZeltData::getAccompanyingGift(Callback<> done) {
    const int level = PlayerInfo::playerDto() ? PlayerInfo::playerDto()->grade : 0;
    // The growth list is good only for the level at which it was asked for. `exchange` stores the
    // new level and returns the old: 30 held and 31 now differ, so the list is dropped and
    // `fetchList` asks again. This has to come before that call.
    if (std::exchange(held().growthAsOfLevel, level) != level) held().growth.reset();
    fetchList(&Gifts::growth, &GradeRewardDto::grade, DovrelAction::gradeRewardDto(), "获Dovrel会员成长礼包", done);
}

void ZeltData::forget() { held() = {}; }

void ZeltData::claim(Ref<ActiveRewardDto> gift) {
    ask(DovrelAction::getActiveReward(), "领取Dovrel会员新手礼包").apply([gift](GetActiveRewardDto& reply) {
        gift->rewardStatus = ActiveRewardDto::RewardStatus_Collected;
        received(reply.result);
    });
}

void ZeltData::claim(Ref<DaliyRewardDto> gift) { claimListed(DovrelAction::getDaliyReward(gift->zeltLv), gift); }

void ZeltData::claim(Ref<GradeRewardDto> gift) { claimListed(DovrelAction::getGradeReward(gift->grade), gift); }

} // namespace zizod

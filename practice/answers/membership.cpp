/*
 * Offers three kinds of gifts to members: one for joining, one a day for the membership level, and
 * one for each grade the player reaches. The gifts come from the world's tables, and their status
 * is worked out for the visitor each time they are shown or claimed. Claiming builds the same gift
 * with its status, gives the reward if it is claimable and then notes it as taken. The label asks
 * the same status functions, so it is lit exactly when some claim would succeed.
 */
#include "connector/actions/dovrel_action.h"
#include "practice/answers.h"
#include "practice/find_or_refuse.h"

namespace zizod::practice {
namespace {

constexpr int COLLECTED = ActiveRewardDto::RewardStatus_Collected, CLAIMABLE = ActiveRewardDto::RewardStatus_Enable,
              OUT_OF_REACH = ActiveRewardDto::RewardStatus_Disable;

struct MemberGifts : Record {
    bool newcomer = false;
    Many<int32_t> grades;
    RECORD(MemberGifts, Record, "practice.MemberGifts", newcomer, grades)
};

// This is kept for the day, so the mark is gone on the next one, while MemberGifts lasts.
struct DailyMemberGift : Record {
    bool taken = false;
    RECORD(DailyMemberGift, Record, "practice.DailyMemberGift", taken)
};
SAVED_RECORDS(MemberGifts, DailyMemberGift)

/// 0 for who is no member.
int memberLevel(Visit& visit) { return visit.player().is_zelt_vip ? std::max(visit.player().zelt_vip_level, 1) : 0; }

// Reach is tested before the mark, so a gift that was taken shows as out of reach once the
// membership has ended.
int status(bool within, bool taken) { return !within ? OUT_OF_REACH : taken ? COLLECTED : CLAIMABLE; }

int newcomerStatus(Visit& visit) { return status(memberLevel(visit) > 0, visit.state<MemberGifts>().newcomer); }

int dailyStatus(Visit& visit, int level) {
    // The level must match exactly: a member of level 3 gets the gift of level 3 and not those of
    // 1 and 2. The mark is shared by all levels, so rising from 2 to 3 after claiming brings no
    // second gift that day.
    return status(level == memberLevel(visit), visit.today<DailyMemberGift>().taken);
}

int growthStatus(Visit& visit, int grade) {
    // Grades are noted one by one, so a player of grade 30 may still claim the gift for 10 after
    // that for 20.
    return status(memberLevel(visit) > 0 && visit.player().grade >= grade,
                  std::ranges::count(visit.state<MemberGifts>().grades, grade) > 0);
}

const Value& gifts(Visit& visit, const char* kind) { return visit.world["membership"][kind]; }

Ref<ActiveRewardDto> newcomerGift(Visit& visit) {
    const auto gift = visit.world.record<ActiveRewardDto>(gifts(visit, "newcomer"));
    gift->rewardStatus = newcomerStatus(visit);
    return gift;
}

Many<Ref<DaliyRewardDto>> dailyGifts(Visit& visit) {
    const auto all = visit.world.list<DaliyRewardDto>(gifts(visit, "daily"));
    for (const auto& gift : all) gift->rewardStatus = dailyStatus(visit, gift->zeltLv);
    return all;
}

Many<Ref<GradeRewardDto>> growthGifts(Visit& visit) {
    const auto all = visit.world.list<GradeRewardDto>(gifts(visit, "growth"));
    for (const auto& gift : all) gift->rewardStatus = growthStatus(visit, gift->grade);
    return all;
}

// The gift must come with its status filled in, as the functions above deliver it. Noting it as
// taken is left to the caller, because each kind keeps its mark elsewhere.
template<class Reply> Ref<Reply> handOut(Visit& visit, const auto& gift) {
    if (gift.rewardStatus != CLAIMABLE)
        throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, gift.rewardStatus == COLLECTED ? "礼包已领取" : "未达到领取条件");
    const auto reply = make<Reply>();
    reply->result = visit.give(gift.reward);
    return reply;
}

// The member pointer says which field to search by, so daily gifts are found by level and growth
// gifts by grade.
template<class Gift> Ref<Gift> giftFor(const Many<Ref<Gift>>& all, int32_t Gift::*key, int value) {
    return findOrRefuse(all, value, key, {Errors::PARAM_IS_NULL_OR_ERROR, "没有这个礼包"});
}

Ref<GetActiveRewardDto> claimNewcomer(Visit& visit) {
    const auto reply = handOut<GetActiveRewardDto>(visit, *newcomerGift(visit));
    // The mark is set after handOut, which throws when the gift is not claimable, so a refused
    // claim notes nothing.
    visit.state<MemberGifts>().newcomer = true;
    return reply;
}

Ref<GetDaliyRewardDto> claimDaily(Visit& visit, int level) {
    // The level comes from the client. An unknown one is refused in giftFor, and one that is not
    // his own in handOut through its status.
    const auto reply = handOut<GetDaliyRewardDto>(visit, *giftFor(dailyGifts(visit), &DaliyRewardDto::zeltLv, level));
    visit.today<DailyMemberGift>().taken = true;
    reply->zeltLv = level;
    // The gift's own record was made before the mark was set, so the reply states the new status
    // itself.
    reply->rewardStatus = COLLECTED;
    return reply;
}

Ref<GetGradeRewardDto> claimGrowth(Visit& visit, int grade) {
    const auto reply = handOut<GetGradeRewardDto>(visit, *giftFor(growthGifts(visit), &GradeRewardDto::grade, grade));
    visit.state<MemberGifts>().grades.push_back(grade);
    reply->grade = grade;
    reply->rewardStatus = COLLECTED;
    return reply;
}

bool giftWaits(Visit& visit) {
    if (memberLevel(visit) == 0) return false;
    // The tables are read directly here, as the label needs the keys alone and no gift records.
    const auto daily = [&](const Value& gift) { return dailyStatus(visit, gift["zeltLv"].whole()) == CLAIMABLE; };
    const auto growth = [&](const Value& gift) { return growthStatus(visit, gift["grade"].whole()) == CLAIMABLE; };
    return newcomerStatus(visit) == CLAIMABLE || std::ranges::any_of(gifts(visit, "daily").items(), daily) ||
           std::ranges::any_of(gifts(visit, "growth").items(), growth);
}

const Feature membershipAnswers("membership", [](Answers& answers) {
    answers.on(DovrelAction::activeRewardDto, newcomerGift);
    answers.on(DovrelAction::daliyRewardDto, [](Visit& visit) { return listOf(dailyGifts(visit)); });
    answers.on(DovrelAction::gradeRewardDto, [](Visit& visit) { return listOf(growthGifts(visit)); });
    answers.on(DovrelAction::getActiveReward, claimNewcomer);
    answers.on(DovrelAction::getDaliyReward, claimDaily);
    answers.on(DovrelAction::getGradeReward, claimGrowth);
    answers.label(LabelDto::LabelEnum_Dovrel, giftWaits);
});

} // namespace
} // namespace zizod::practice

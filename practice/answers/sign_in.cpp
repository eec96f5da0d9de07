#include "messages/sign_in.h"
#include "practice/answers.h"

namespace zizod::practice {
namespace {

bool maySignIn(Visit& visit) {
    return std::ranges::count(visit.kept<LogonRewardDto>("/login/logonRewardDtos").rewards,
                              DayRewardDto::RewardStatus_Enable, &DayRewardDto::rewardStatus);
}

const Feature feature("sign-in", [](Answers& answers) { answers.label(LabelDto::LabelEnum_SignIn, maySignIn); });

} // namespace
} // namespace zizod::practice

#pragma once

#include "connector/ask.h"
#include "messages/sign_in.h"

namespace zizod {

/// The sign-in calendar.
class LoginRewardDataManager {
public:
    static constexpr auto CHANGED = "login_reward";

    /// None before the first `refresh` is answered.
    static Ref<LogonRewardDto> logonRewardDto();
    /// None for a day that the calendar hasn't got.
    static Ref<DayRewardDto> getItemByDay(int day);
    /// Fetches the calendar. Later in the same month only its states come.
    static void refresh();

    /// Sends one of the requests for rewards, puts what comes into the backpack, and shows it.
    static Asked<GetLogonRewardDto> claim(const Request<GetLogonRewardDto>& request);
};

} // namespace zizod

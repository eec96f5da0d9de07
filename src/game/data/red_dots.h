#pragma once

namespace zizod {

/// The notifications that tell the city to look at a flag of `PlayerInfo::tipsDict` again.
struct RedDots {
    static constexpr auto MAIL_UPDATE = "MAIL_UPDATE";
    static constexpr auto LOGIN_REWARD = "login_reward";
    static constexpr auto EVENT_QUEST_UPDATE = "EVENT_QUEST_UPDATE";
    static constexpr auto CHALLENGE_UPDATE = "challenge_update";
    static constexpr auto ACTIVITY_UPDATE = "activity_update";
    static constexpr auto ACTIVIY_TIPS = "activiy_tips";
    /// May carry the event's group as an `int`.
    static constexpr auto SERVER_OPEN_UPDATE = "server_open_update";
    static constexpr auto FIRSTPAY_UPDATE = "firstPay_update";
    static constexpr auto EXPEDITION_UPATE = "expedition_upate";
};

} // namespace zizod

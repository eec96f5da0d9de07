/*
 * Holds the calendar of login rewards for the session. refresh() fetches all of it when none is
 * held or the month has changed, and otherwise only the statuses; claim() enters what its reply
 * says about the days. CHANGED is posted once the calendar has been brought up to date.
 */
#include "features/city/data/login_reward_data_manager.h"

#include "connector/actions/login_action.h"
#include "game/data/red_dots.h"
#include "game/gain.h"
#include "shell/on.h"
#include "shell/records/rows.h"
#include "shell/session.h"

namespace zizod {
namespace {

struct Held {
    Ref<LogonRewardDto> calendar;
};

Ref<LogonRewardDto>& calendar() { return Session::get<Held>().calendar; }

void fetchCalendar() {
    ask(LoginAction::logonRewardDtos()).apply([](LogonRewardDto& reply) {
        calendar() = &reply;
        post(LoginRewardDataManager::CHANGED);
    });
}

template<class Reply> void enter(const Reply& reply, const Many<Ref<DayStatus>>& statuses) {
    // A claim can be answered while no calendar is held; its counts and statuses then have nowhere
    // to go.
    if (!calendar()) return;
    calendar()->rewardTimes = reply.rewardTimes;
    calendar()->missTimes = reply.missTimes;
    for (const auto& status : present(statuses))
        if (const auto day = LoginRewardDataManager::getItemByDay(status->day))
            day->rewardStatus = status->rewardStatus;
}

} // namespace

Ref<LogonRewardDto> LoginRewardDataManager::logonRewardDto() { return calendar(); }

Ref<DayRewardDto> LoginRewardDataManager::getItemByDay(int day) {
    return calendar() ? firstWith(calendar()->rewards, &DayRewardDto::day, day) : nullptr;
}

void LoginRewardDataManager::refresh() {
    if (!calendar()) return fetchCalendar();
    ask(LoginAction::logonRewardStatus()).apply([](LogonRewardStatusDto& reply) {
        // Statuses of another month don't belong to the days held, so the whole calendar is
        // fetched instead. It is looked up anew because the reply comes later than the check
        // above.
        if (!calendar() || calendar()->curMonth != reply.curMonth) return fetchCalendar();
        enter(reply, reply.status);
        post(CHANGED);
    });
}

Asked<GetLogonRewardDto> LoginRewardDataManager::claim(const Request<GetLogonRewardDto>& request) {
    // claim() takes different requests with the same type of reply, so the action tells them
    // apart: only the one for today puts out the sign-in dot.
    const bool forToday = request.action == LoginAction::getLogonReward().action;
    return ask(request).apply([forToday](GetLogonRewardDto& reply) {
        enter(reply, reply.rewardDays);
        if (forToday) RedDots::set(LabelDto::LabelEnum_SignIn, false);
        gain(reply.petOrItemDto);
        post(CHANGED);
    });
}

} // namespace zizod

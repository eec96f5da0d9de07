/*
 * Shows the meal that can be taken now beside the store of missed ones. Both claims share one
 * chain, which asks for the bonfire again after success, and the update that follows refills the
 * card. The meal times come from the configuration, so they are shown before the server has
 * answered.
 */
#include "features/activities/hub/power_reward_win.h"

#include "base/local_time.h"
#include "base/string_utils.h"
#include "connector/actions/party_action.h"
#include "connector/ask.h"
#include "controls/tap.h"
#include "features/activities/data/hub_data.h"
#include "features/common/title_match_help_win.h"
#include "platform/loop.h"
#include "rules/states.h"
#include "shell/on.h"
#include "shell/records/game_info.h"
#include "ui/notice.h"

#include <algorithm>

namespace zizod {
namespace {

/// A period is written "12:00,14:00"; its last minute still belongs to it.
bool hasNotEnded(const std::string& period) {
    const std::tm now = localTime(Loop::get().date());
    // Compares hour and minute as lists, the hour first. For "12:00,14:00" the end is {14, 0}: at
    // 14:00 the period still counts, at 14:01 it doesn't.
    return wholeNumbers(period.substr(period.find(',') + 1), ':') >= std::vector{now.tm_hour, now.tm_min};
}

void explainStore() {
    TitleMatchHelpWin::openHelp(gettext("篝火聚会"), gettext("没有被领取的体力值，会保留100%存入仓库") + "\n" +
                                                         gettext("仓库最多可以储存500点体力值，超过部分将自动丢弃"));
}

} // namespace

PowerRewardWin::PowerRewardWin() {
    const auto claim = [](const Request<GeneralResponse>& request) {
        ask(request, gettext("领取")).apply([] { green("领取成功"); }).apply(HubData::askForBonfire);
    };
    tap(view->getBtn, [claim] { claim(PartyAction::bonfireReward()); });
    tap(view->storage->takeBtn, [claim] { claim(PartyAction::rewardMissBonfireStrength()); });
    tap(view->storage->btn_tips, explainStore);
    showMealTime();
    // Listens without a first run, since `fill` needs a bonfire and there may be none yet.
    on(scope(), HubData::BONFIRE_UPDATE, [this] {
        showMealTime();
        fill(*HubData::bonfire());
    });
    HubData::askForBonfire();
}

void PowerRewardWin::showMealTime() {
    const auto periods = split(GameInfo::config().BONFIRE_PARTY_VAR, '|');
    if (periods.empty()) return;
    // Finds the current or next meal, provided that the periods are configured in the order of the
    // day. Once the last has ended, its text stays.
    const auto next = std::ranges::find_if(periods, hasNotEnded);
    view->descTxt->text(gettext("领取时间：") + replaced(next == periods.end() ? periods.back() : *next, ",", "-"));
    view->meal->select(next - periods.begin());
}

void PowerRewardWin::fill(const BonfireInfoDto& fire) {
    view->getBtn->isEnabled(fire.flag == MealState::READY);
    view->getBtn->label(gettext(fire.flag == MealState::TAKEN ? "已领取" : "领取"));
    view->addTxt->text(fire.strength);
    const int room = GameInfo::config().BONFIRE_STRENGTH_MAX;
    view->storage->bar->maximum(room);
    view->storage->bar->value(fire.missBonfireStrength);
    view->storage->txt->text(StringUtils::format("{0}/{1}", fire.missBonfireStrength, room));
    view->storage->takeBtn->isEnabled(fire.missBonfireStrength != 0);
}

} // namespace zizod

/*
 * Writes an activity's period for the panels, or that it has no end when both dates are empty.
 */
#include "features/activities/hub/hub_panel.h"

#include "base/text.h"
#include "shell/gettext.h"

namespace zizod {
namespace {

std::string monthAndDay(const std::string& date) {
    auto pieces = split(date, '-');
    // Missing pieces become empty, so both indexes are valid; "2020-6-1" gives "6月1日".
    pieces.resize(3);
    return pieces[1] + gettext("月") + pieces[2] + gettext("日");
}

} // namespace

std::string activityTimeText(const PartyDto& activity) {
    const bool endless = activity.beginDate.empty() && activity.endDate.empty();
    return gettext("活动时间：") +
           (endless ? gettext("永久生效") : monthAndDay(activity.beginDate) + " - " + monthAndDay(activity.endDate));
}

} // namespace zizod

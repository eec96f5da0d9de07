/*
 * Asks for a rating as long as a flag in the local store, kept under the player's own key, reads
 * 0. Two of the buttons write 1, which ends the asking; holding on writes 0, so a later call asks
 * again.
 */
#include "features/city/ios_grade_win.h"

#include "controls/tap.h"
#include "controls/way_out.h"
#include "controls/zizod_button.h"
#include "shell/app_utils.h"
#include "shell/channel_kit.h"
#include "shell/params.h"
#include "shell/records/player_info.h"

namespace zizod {

void IosGradeWin::open(std::string title) {
    if (!Params::isAndroid() && AppUtils::readLocalWhole(PlayerInfo::ownKey(IOSGRADE_FLAG)) == 0)
        openWindow<IosGradeWin>(std::move(title));
}

void IosGradeWin::build() {
    view->titleTxt->text(title_);
    tap(view->nowBtn, [this] {
        ChannelKit::current().vote();
        finish(true);
    });
    tap(view->nerverBtn, [this] { finish(true); });
    wayOut(view->holdOnBtn, [this] { finish(false); });
}

void IosGradeWin::finish(bool answered) {
    AppUtils::writeLocalData(PlayerInfo::ownKey(IOSGRADE_FLAG), answered ? 1 : 0);
    close();
}

} // namespace zizod

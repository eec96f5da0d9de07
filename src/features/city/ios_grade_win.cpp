#include "features/city/ios_grade_win.h"

#include "controls/tap.h"
#include "controls/way_out.h"
#include "controls/zizod_button.h"
#include "shell/app_utils.h"
#include "shell/channel_kit.h"
#include "shell/params.h"
#include "shell/records/player_info.h"

namespace zizod {

namespace {

std::string flagKey() { return PlayerInfo::playerDto()->id + IosGradeWin::IOSGRADE_FLAG; }

} // namespace

void IosGradeWin::open(std::string title) {
    if (!Params::isAndroid() && AppUtils::readLocalWhole(flagKey()) == 0) openWindow<IosGradeWin>(std::move(title));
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
    AppUtils::writeLocalData(flagKey(), answered ? 1 : 0);
    close();
}

} // namespace zizod

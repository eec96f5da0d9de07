/*
 * Shows the title, bar and percentage of a long task in a modal layer whose cancel button quits
 * the application. `open` makes the window itself instead of using `ModalWin::open`, so it also
 * has to add it to the root.
 */
#include "launcher/windows/progress_win.h"

#include "controls/tap.h"
#include "launcher/windows/dialogs.h"
#include "launcher/windows/root.h"
#include "views/uilauncher.h"

#include <iomanip>
#include <sstream>

namespace zizod::launcher {

Ref<ProgressWin> ProgressWin::open(const std::string& title) {
    const auto window = make<ProgressWin>(make<UIlauncher_L_OriginUpdateProgress>());
    window->view_->titleTxt->text(title);
    root().add(window);
    return window;
}

ProgressWin::ProgressWin(Ref<UIlauncher_L_OriginUpdateProgress> view) : ModalWin(view), view_(view) {
    name("ProgressWin");
    view_->titleTxt->autoScale(true);
    view_->progressBar->maximum(1);
    tap(view_->cancelBtn, exitApp);
    ratio(0);
}

void ProgressWin::ratio(double value) {
    std::ostringstream percent;
    // A value of 0.4567 reads "45.67%", while the bar takes the plain ratio against its maximum of
    // 1.
    percent << std::fixed << std::setprecision(2) << value * 100 << '%';
    view_->progressTxt->text(percent.str());
    view_->progressBar->value(value);
}

} // namespace zizod::launcher

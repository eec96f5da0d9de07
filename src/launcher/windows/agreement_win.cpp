/*
 * Shows the user agreement in a modal window and fills it with text that is fetched once the
 * window is up. The layout's text field moves into a scroll area with the same bounds. The yes
 * button and the question behind the no button share one callback, which closes the window before
 * it reports the acceptance.
 */
#include "launcher/windows/agreement_win.h"

#include "controls/tap.h"
#include "launcher/windows/dialogs.h"
#include "launcher/windows/scroll_area.h"
#include "platform/http.h"
#include "shell/gettext.h"
#include "shell/params.h"
#include "views/uilauncher.h"

namespace zizod::launcher {
namespace {

constexpr auto AGREEMENT_WIN = "AgreementWin";

void showText(UIlauncher_L_NoticePanel& view) {
    const auto box = addScrollArea(view, view.descTxt->bounds(), {});
    view.descTxt->isHtmlText(true);
    view.descTxt->autoSize(UITextField::down);
    box->content().add(view.descTxt);
    fetch(box->scope(), {"agreement.txt"}, [field = view.descTxt.get(), box = box.get()](const Bytes& text) {
        field->text(text);
        // The text arrives after the first layout, so the box has to arrange its content again.
        box->relayout();
    });
}

} // namespace

void openAgreementWin(Scope& owner, std::function<void()> accepted) {
    const auto view = make<UIlauncher_L_NoticePanel>();
    ModalWin::open(AGREEMENT_WIN, view)->closeAtEnd(owner);
    showText(*view);
    const Callback<> accept(view->scope(), [accepted = std::move(accepted)] {
        ModalWin::close(AGREEMENT_WIN);
        accepted();
    });
    tap(view->yesBtn, [accept] { accept(); });
    // On a PC the no button gets no handler.
    if (Params::isPC()) return;
    tap(view->noBtn, [accept] { confirm(gettext("拒绝协议将退出游戏，是否接受协议？"), accept, exitApp, "是", "否"); });
}

} // namespace zizod::launcher

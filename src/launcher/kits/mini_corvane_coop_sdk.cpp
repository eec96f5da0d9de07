/*
 * Asks the player for an account name, keeps it in local data and hands it on as a sign-in. Both
 * sdkLogin() and userCenter() lead to openForm(), and the form's handler sets accountId_ and calls
 * signedIn(). gameLogin() then needs that accountId_ for the game's own kit.
 */
#include "launcher/kits/mini_corvane_coop_sdk.h"

#include "channel/corvane_coop_sdk.h"
#include "controls/tap.h"
#include "controls/tap_at_enter.h"
#include "launcher/windows/dialogs.h"
#include "shell/app_utils.h"
#include "shell/gettext.h"
#include "views/uilauncher.h"

namespace zizod::launcher {
namespace {

constexpr auto ACCOUNT_KEY = "accountId";

} // namespace

void MiniCorvaneCoopSdk::openForm(bool canLeave) {
    const auto form = make<UIlauncher_L_OriginSelfLogin>();
    const auto layer = ModalWin::open("SelfLogin", form, canLeave);
    layer->bg->alpha(0.2); // The title greets the player.
    // The text is read before the layer goes, because input is a plain pointer into the form.
    const auto signIn = [this, input = form->accountInput.get(), layer = layer.get()] {
        accountId_ = input->text();
        layer->dispose();
        AppUtils::writeLocalData(ACCOUNT_KEY, accountId_);
        signedIn({accountId_, "varnelo"});
    };
    const std::string known = AppUtils::readLocalData(ACCOUNT_KEY);
    const char* welcome = known.empty() ? "欢迎来到艾瑟兰大陆" : "欢迎回到艾瑟兰大陆";
    // A greeting from greetWith() is used up here, so the next form shows one of the two welcomes
    // again.
    form->greetingTxt->text(greeting_.empty() ? gettext(welcome) : std::exchange(greeting_, ""));
    form->accountInput->text(known);
    form->accountInput->focused(true);
    tap(form->loginBtn, signIn);
    tapAtEnter(form->accountInput, form->loginBtn);
}

void MiniCorvaneCoopSdk::gameLogin() {
    const auto gameKit = make<CorvaneCoopSdk>();
    gameKit->accountId = accountId_;
    zizod::CoopSdkProxy::instance(gameKit);
}

} // namespace zizod::launcher

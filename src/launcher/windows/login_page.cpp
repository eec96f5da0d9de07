#include "launcher/windows/login_page.h"

#include "launcher/installation.h"
#include "launcher/update/versions.h"
#include "shell/gettext.h"
#include "ui/animation/i_animation.h"

namespace zizod::launcher {

LoginPage::LoginPage(const std::string& loginChannel) {
    name("LoginPage");
    logo->select(loginChannel == "dovrel" ? 1 : loginChannel == "zarn" ? 2 : 0);
    userCenterBtn->visible(loginChannel != "dovrel" && loginChannel != "zarn" && loginChannel != "myyv");
    setSomeVisible(loginChannel != "dovrel");
    selectServerLabel->touchGroup(true);
    selectServerLabel->stateTxt->isHtmlText(true);
    if (IAnimation* sparkle = animationOf(effect)) sparkle->schedule();
    showVersion();
}

void LoginPage::setSomeVisible(bool visible) {
    selectServerLabel->visible(visible);
    gameLoginBtn->visible(visible);
}

void LoginPage::showServer(const ServerVO* server) {
    selectServerLabel->label->text(server ? server->name : "");
    selectServerLabel->stateTxt->text(server ? gettext("点击选服")
                                             : "<font color='#ff0000'>" + gettext("维护中") + "</font>");
    selectServerLabel->touchable(server);
    gameLoginBtn->isEnabled(server);
}

void LoginPage::showVersion() { versionTxt->text(versionLabel(getResVersion(), getAppVersionLabel())); }

} // namespace zizod::launcher

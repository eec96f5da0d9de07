/*
 * Sets up the title page for one login channel and switches its server field between a named
 * server and the maintenance notice. Both states go through `showField`, which keeps the field and
 * the enter button in step: either both react or neither does.
 */
#include "launcher/windows/login_page.h"

#include "controls/parts.h"
#include "display/first_touch.h"
#include "launcher/installation.h"
#include "launcher/update/versions.h"
#include "platform/app.h"
#include "shell/gettext.h"
#include "ui/animation/i_animation.h"

namespace zizod::launcher {

LoginPage::LoginPage(const std::string& loginChannel) {
    name("LoginPage");
    logo->select(loginChannel == "dovrel" ? 1 : loginChannel == "zarn" ? 2 : 0);
    userCenterBtn->visible(loginChannel != "dovrel" && loginChannel != "zarn" && loginChannel != "myyv");
    // With "dovrel" the server field and the enter button start hidden, until a later
    // `setSomeVisible(true)`.
    setSomeVisible(loginChannel != "dovrel");
    selectServerLabel->touchGroup(true);
    selectServerLabel->label->autoScale(true);
    // Needed for the font tag that `showMaintenance` puts into this text.
    selectServerLabel->stateTxt->isHtmlText(true);
    if (IAnimation* sparkle = animationOf(effect)) sparkle->schedule();
    showVersion();
    restAtFirst(*this);
}

void LoginPage::setSomeVisible(bool visible) {
    showAll({selectServerLabel, gameLoginBtn, buttonGlow}, visible);
    userCenterBtn->touchable(visible);
}

void LoginPage::showServer(const std::string& name) { showField(name, gettext("点击选服"), true); }

// The empty name clears a server shown before, so that only the red notice remains.
void LoginPage::showMaintenance() { showField("", "<font color='#ff0000'>" + gettext("维护中") + "</font>", false); }

void LoginPage::showField(const std::string& name, const std::string& state, bool open) {
    selectServerLabel->label->text(name);
    selectServerLabel->stateTxt->text(state);
    selectServerLabel->touchable(open);
    gameLoginBtn->isEnabled(open);
}

void LoginPage::showVersion() { versionTxt->text(versionLabel(getResVersion(), App::get().descriptor().versionLabel)); }

} // namespace zizod::launcher

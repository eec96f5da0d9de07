/*
 * Lists the mailbox from MailDataManager, which holds the letters; the window keeps just the rows.
 * It redraws from that list when LISTED arrives, and hands a refresh callback to the letter window
 * and to the button that takes all.
 */
#include "features/activities/mail/mail_win.h"

#include "base/local_time.h"
#include "base/text.h"
#include "controls/tap.h"
#include "features/activities/data/mail_data_manager.h"
#include "features/activities/mail/mail_detail_win.h"
#include "features/common/page.h"
#include "shell/on.h"
#include "ui/builder/common_uis.h"

#include <algorithm>

namespace zizod {

// The texts belong to the button's skin, so the row keeps that skin and show() writes straight
// into it.
MailWin::Row::Row() {
    const auto button = as<ZizodButton>(CommonUIs::createUI(UI10200::ItemPanel));
    face_ = as<UI10200_L_ItemPanel_iconLayer>(button->defaultSkin());
    add(button);
}

void MailWin::Row::show(const MailDto& mail) {
    name("mail" + mail.id);
    face_->tipicon->visible(!mail.attachments.empty());
    // dateTime is text in milliseconds and localTime() gets seconds: 1400000000000 becomes
    // 1400000000.
    face_->dateTxt->text(localTime(toNumber(mail.dateTime) / 1000, "%Y-%-m-%-d"));
    face_->nameTxt->text(mail.subject);
    face_->senderTxt->text(mail.sender);
}

void MailWin::build() {
    page(this, {Counter::stamina, Counter::diamonds, Counter::gold}, {.close = [this] { close(); }});
    mails_ = {view->list, {.gapY = 8, .top = 8}, &MailDto::id, [](auto& row, auto& mail) { row->show(*mail); }};
    const Callback<> refresh(scope(), [this] { showMails(); });
    mails_.onPick([this, refresh] { openWindow<MailDetailWin>(mails_.selected(), refresh); });
    tap(view->getAllBtn, [refresh] { MailDataManager::takeAll(refresh); });
    on(scope(), MailDataManager::LISTED, [this] { showMails(); });
    // Asked for last, when the listener for LISTED is already in place to hear the answer.
    MailDataManager::getList();
}

// Sorts its own copy, by number and not as text, since "9" would rank above "10". Letters of the
// same time keep their order. The button is hidden in an empty mailbox and disabled if no letter
// has attachments.
void MailWin::showMails() {
    auto newestFirst = MailDataManager::mails();
    std::ranges::stable_sort(newestFirst, std::greater(), [](const auto& mail) { return toNumber(mail->dateTime); });
    view->getAllBtn->visible(!newestFirst.empty());
    view->getAllBtn->isEnabled(
        std::ranges::any_of(newestFirst, [](const auto& mail) { return !mail->attachments.empty(); }));
    view->emptyTxt->visible(newestFirst.empty());
    mails_.show(newestFirst);
}

} // namespace zizod

#pragma once

#include "base/scope.h"
#include "messages/mail.h"
#include "ui/window.h"
#include "views/ui10200.h"

namespace zizod {

/// One letter. Its button takes what came with it, or throws it away.
class MailDetailWin : public Window<UI10200_L_MailDetailWin> {
public:
    /// `changed` runs when the mailbox has changed.
    MailDetailWin(Ref<MailDto> mail, Callback<> changed)
        : Window({.closeOutside = true}), mail_(std::move(mail)), changed_(std::move(changed)) {}

private:
    void build() override;
    void showText(double height);
    void showAttachments();

    Ref<MailDto> mail_;
    Callback<> changed_;
};

} // namespace zizod

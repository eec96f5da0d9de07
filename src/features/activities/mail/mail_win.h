#pragma once

#include "controls/kept_list.h"
#include "messages/mail.h"
#include "ui/window.h"
#include "views/ui10200.h"

namespace zizod {

/// The mailbox: the newest letter first, and one button that takes the gifts of all.
class MailWin : public Window<UI10200> {
public:
    /// A letter's line, which is one button.
    class Row : public Container {
    public:
        Row();
        void show(const MailDto& mail);

    private:
        Ref<UI10200_L_ItemPanel_iconLayer> face_;
    };

private:
    void build() override;
    void showMails();

    KeptList<MailDto, Row, std::string> mails_;
};

} // namespace zizod

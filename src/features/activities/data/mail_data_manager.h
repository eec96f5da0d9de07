#pragma once

#include "messages/mail.h"

#include <vector>

namespace zizod {

/// The player's mail.
class MailDataManager {
public:
    static const std::vector<Ref<MailDto>>& mails();
    /// Keeps a pushed mail, sets the red dot and posts `RedDots::MAIL_UPDATE`.
    static void addNewMail(Ref<MailDto> mail);
};

} // namespace zizod

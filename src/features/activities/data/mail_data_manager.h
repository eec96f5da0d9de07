#pragma once

#include "base/scope.h"
#include "messages/mail.h"

#include <vector>

namespace zizod {

/// The player's mail. The red dot is lit while there is any. `changed` runs after a request that has changed the list.
class MailDataManager {
public:
    /// As the server listed them; pushed ones at the end.
    static const std::vector<Ref<MailDto>>& mails();

    static void getList(Callback<> changed);
    static void deleteMail(const std::string& id, Callback<> changed);
    static void takeAttachments(const std::string& id, Callback<> changed);
    static void takeAll(Callback<> changed);

    /// After a lost link, which may have cost letters: the mailbox lists them anew when it opens. Of the red dot the
    /// login tells.
    static void forget();
    /// Keeps a pushed mail. An open mailbox shows it after its next request.
    static void addNewMail(Ref<MailDto> mail);
};

} // namespace zizod

#pragma once

#include "base/scope.h"
#include "messages/mail.h"

#include <vector>

namespace zizod {

/// The player's mail. The red dot is lit while there is any. `changed` runs after a request that has changed the list.
class MailDataManager {
public:
    /// The server has listed all of it anew.
    static constexpr auto LISTED = "MailDataManager.LISTED";

    /// As the server listed them; pushed ones at the end.
    static const std::vector<Ref<MailDto>>& mails();

    static void getList();
    static void deleteMail(const std::string& id, Callback<> changed);
    static void takeAttachments(const std::string& id, Callback<> changed);
    static void takeAll(Callback<> changed);

    /// Letters may have come and gone while the link was down.
    static void catchUp();
    /// Keeps a pushed mail. An open mailbox shows it after its next request.
    static void addNewMail(Ref<MailDto> mail);
};

} // namespace zizod

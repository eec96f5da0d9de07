#include "features/activities/data/mail_data_manager.h"

#include "game/data/red_dots.h"
#include "shell/on.h"
#include "shell/records/player_info.h"
#include "shell/session.h"

namespace zizod {

namespace {

struct Mailbox {
    std::vector<Ref<MailDto>> mails;
};

} // namespace

const std::vector<Ref<MailDto>>& MailDataManager::mails() { return Session::get<Mailbox>().mails; }

void MailDataManager::addNewMail(Ref<MailDto> mail) {
    Session::get<Mailbox>().mails.push_back(std::move(mail));
    PlayerInfo::tipsDict(LabelDto::LabelEnum_Mail, true);
    post(RedDots::MAIL_UPDATE);
}

} // namespace zizod

/*
 * Holds the session's mail. Changes to the list go through `keep`, which replaces it as a whole
 * and sets the red dot by whether any mail is left. Deleting and taking touch the held mail only
 * once the server has replied. A full listing comes by the mailbox's `Upkeep` and ends with
 * `LISTED`.
 */
#include "features/activities/data/mail_data_manager.h"

#include "connector/actions/mail_action.h"
#include "game/data/fetched.h"
#include "game/data/red_dots.h"
#include "game/gain.h"
#include "shell/on.h"
#include "shell/records/rows.h"
#include "shell/sound_manager.h"

namespace zizod {

namespace {

// Declared ahead because `Mailbox` names it as its callback, while its body in turn needs
// `Mailbox` through `keep`.
void keepListed(const Ref<ListDto>& reply);

struct Mailbox {
    std::vector<Ref<MailDto>> mails;
    Upkeep<ListDto> upkeep{{.request = MailAction::listMails(), .keep = keepListed}};
};

void keep(std::vector<Ref<MailDto>> mails) {
    Session::get<Mailbox>().mails = std::move(mails);
    RedDots::set(LabelDto::LabelEnum_Mail, !MailDataManager::mails().empty());
}

void keepListed(const Ref<ListDto>& reply) {
    keep(itemsOf<MailDto>(reply));
    post(MailDataManager::LISTED);
}

// Works on a copy, since the held list is handed out as const. An unknown id changes nothing.
void drop(const std::string& id) {
    auto mails = MailDataManager::mails();
    std::erase_if(mails, [&](const auto& mail) { return mail->id == id; });
    keep(std::move(mails));
}

// The list holds references, so clearing the attachments here changes the held letter itself,
// which stays listed.
void emptyLetter(const std::string& id) {
    if (const auto mail = firstWith(MailDataManager::mails(), &MailDto::id, id)) mail->attachments.clear();
}

} // namespace

const std::vector<Ref<MailDto>>& MailDataManager::mails() { return Session::get<Mailbox>().mails; }

void MailDataManager::getList() { Session::get<Mailbox>().upkeep.fetch("初始邮件列表"); }

void MailDataManager::deleteMail(const std::string& id, Callback<> changed) {
    ask(MailAction::deleteMails(id), "删除").apply([id, changed] {
        drop(id);
        changed();
    });
}

void MailDataManager::takeAttachments(const std::string& id, Callback<> changed) {
    ask(MailAction::getMailAttachment(id), "领取附件").apply([changed](GetAttachmentDto& reply) {
        // The reply decides whether the letter goes or stays without its attachments.
        reply.deleted ? drop(reply.mailId) : emptyLetter(reply.mailId);
        gain(reply.petOrItemDto);
        SoundManager::addEffectMusic(SoundStaticFinal::GET_EMAIL);
        changed();
        // Runs after `changed`, so the caller sees the emptied list before a new one is asked for.
        if (mails().empty()) getList();
    });
}

void MailDataManager::takeAll(Callback<> changed) {
    ask(MailAction::getMailAttachments(), "一键领取").apply([changed](GetAllAttachmentDto& reply) {
        // Booked before the list is looked at, so that the early return below doesn't lose the
        // gains. On that path `changed` doesn't run; `LISTED` follows with the new list instead.
        gain(reply.petOrItemDto);
        // Without a list nobody tells which letters have gone.
        if (reply.mails.missing()) return getList();
        keep(present(reply.mails));
        changed();
    });
}

// An empty mailbox is left alone and isn't marked as outdated.
void MailDataManager::catchUp() {
    if (!mails().empty()) Session::get<Mailbox>().upkeep.outdate();
}

void MailDataManager::addNewMail(Ref<MailDto> mail) {
    auto mails = MailDataManager::mails();
    mails.push_back(std::move(mail));
    keep(std::move(mails));
}

} // namespace zizod

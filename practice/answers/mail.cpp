/*
 * Lists the player's letters, deletes them and hands out their gifts. Letters lie in the account,
 * and one that carries gifts leaves it when they are taken, singly or all at once. A letter with
 * gifts cannot be deleted, so they are not lost by mistake. When a new day begins, a player of a
 * week's standing is also sent a letter.
 */
#include "connector/actions/mail_action.h"
#include "practice/answers.h"
#include "practice/find_or_refuse.h"

namespace zizod::practice {
namespace {

bool hasAttachments(const Ref<MailDto>& mail) { return !mail->attachments.empty(); }

Ref<MailDto> ownMail(Visit& visit, const std::string& id) {
    return findOrRefuse(visit.account().mails, id, &MailDto::id, {Errors::MAIL_PARAM_ERROR, "邮件不存在"});
}

Ref<ListDto> remove(Visit& visit, const std::string& id) {
    const auto mail = ownMail(visit, id);
    if (hasAttachments(mail)) throw Refusal(Errors::MAIL_PERMISSION, "请先领取附件");
    std::erase(visit.account().mails, mail);
    return listOf(std::array{id});
}

/// A letter goes with its gifts; a backpack may be overfilled by them.
Ref<GetAttachmentDto> take(Visit& visit, const std::string& id) {
    const auto mail = ownMail(visit, id);
    if (!hasAttachments(mail)) throw Refusal(Errors::ATTACHMENTS_IS_EMPTY, "附件已领取");
    // The letter is out of the account from here on, but this reference keeps it alive until its
    // gifts are given below.
    std::erase(visit.account().mails, mail);
    const auto reply = make<GetAttachmentDto>();
    reply->mailId = id;
    reply->deleted = true;
    reply->petOrItemDto = visit.give(mail->attachments);
    return reply;
}

Ref<GetAllAttachmentDto> takeAll(Visit& visit) {
    auto& mails = visit.account().mails;
    Units gifts;
    // The gifts are gathered before the letters are erased, since they would go with them.
    for (const auto& mail : mails) gifts.insert(gifts.end(), mail->attachments.begin(), mail->attachments.end());
    if (gifts.empty()) throw Refusal(Errors::ATTACHMENTS_IS_EMPTY, "没有可领取的附件");
    std::erase_if(mails, hasAttachments);
    const auto reply = make<GetAllAttachmentDto>();
    reply->petOrItemDto = visit.give(gifts);
    // What remains are the letters without gifts, which the client shows in place of its old list.
    reply->mails = mails;
    return reply;
}

void greetAfterAWeek(Visit& visit) {
    // The test asks for day 8 or later, so one who was away that day gets the letter on his next
    // new day, say the 12th. The mark in taken keeps it from coming twice.
    if (visit.dayNumber() < 8 || visit.hasTaken("letter week")) return;
    visit.account().taken.push_back("letter week");
    visit.mail("week");
}

const Feature mailAnswers("mail", [](Answers& answers) {
    answers.on(MailAction::listMails, [](Visit& visit) { return listOf(visit.account().mails); });
    answers.on(MailAction::deleteMails, remove);
    answers.on(MailAction::getMailAttachment, take);
    answers.on(MailAction::getMailAttachments, takeAll);
    answers.label(LabelDto::LabelEnum_Mail, [](Visit& visit) { return !visit.account().mails.empty(); });
    answers.when(Visit::newDay, greetAfterAWeek);
});

} // namespace
} // namespace zizod::practice

#include "connector/actions/mail_action.h"
#include "practice/answers.h"

namespace zizod::practice {
namespace {

bool hasAttachments(Visit& visit) {
    return std::ranges::any_of(visit.account().mails, [](const auto& mail) { return !mail->attachments.empty(); });
}

void greetAfterAWeek(Visit& visit) {
    if (visit.dayNumber() < 8 || visit.hasTaken("letter week")) return;
    visit.account().taken.push_back("letter week");
    visit.mail("week");
}

const Feature feature("mail", [](Answers& answers) {
    answers.on(MailAction::listMails, [](Visit& visit) { return listOf(visit.account().mails); });
    answers.label(LabelDto::LabelEnum_Mail, hasAttachments);
    answers.when(Visit::newDay, greetAfterAWeek);
});

} // namespace
} // namespace zizod::practice

/*
 * Takes a player from login to departure and queues what his client should hear. logInAs ends
 * earlier logins on both sides, then enter ties player and line together and notes in told_ and
 * labelsTold_ what the client knows. pushChanges and pushLabels compare against those notes.
 * Messages gather packed in outbox_ until flush sends them, and leave drops the rest.
 */
#include "practice/visit.h"

#include "base/text.h"
#include "practice/answers.h"
#include "practice/player_pushes.h"
#include "wire/message_body.h"

namespace zizod::practice {
namespace {

/// The letters that came while the player was away.
struct LettersWaiting : Record {
    Value idByOccasion;
    RECORD(LettersWaiting, Record, "practice.LettersWaiting", idByOccasion)
};
SAVED_RECORDS(LettersWaiting)

} // namespace

Visit::Visit(Realm& realm, Ref<Account> account) : realm(realm), account_(std::move(account)) { stay_.end(); }

Visit::Visit(Realm& realm, Line& line) : realm(realm), line_(&line) {}

const Account& Visit::account() const {
    if (!account_) throw Refusal(Errors::PLAYER_NOT_EXIST, "请先登录");
    return *account_;
}

Account& Visit::account() {
    std::as_const(*this).account();
    unsaved_ = true;
    return *account_;
}

int Visit::dayNumber() const { return account().day - account().firstDay + 1; }

bool Visit::hasFinishedGuide(int group) const {
    return std::ranges::count(wholeNumbers(player().newbieStep, ';'), group) > 0;
}

bool Visit::hasTaken(const std::string& what) const { return std::ranges::count(account().taken, what) > 0; }

// One counter serves all kinds of keys: after "10001-o7", an "m" key is "10001-m8".
std::string Visit::newKey(const char* letter) { return id() + "-" + letter + std::to_string(++account().keysMade); }

void Visit::mail(const std::string& occasion, const std::vector<std::string>& words, const Units& attachments) {
    const auto letter = world.record<MailDto>(world["mails"]["occasions"][occasion]);
    if (!letter) throw std::logic_error("the world has no letter " + occasion);
    if (isPerson()) return;
    letter->id = newKey("m");
    letter->dateTime = std::to_string(realm.clock.exactly().count());
    // The last word first: the first is often a name, and one that holds "{1}" must stay as it is.
    for (size_t i = words.size(); i-- > 0;)
        letter->context = replaced(letter->context, "{" + std::to_string(i) + "}", words[i]);
    for (const auto& unit : attachments) letter->attachments.push_back(unit);

    auto& mails = account().mails;
    // Each share of spoils is a gift of its own, not a newer edition of the last.
    if (!online() && occasion != "booty") {
        // The last letter of this occasion from the same absence goes, and the new id takes its
        // place; enter empties the map.
        Value& waiting = state<LettersWaiting>().idByOccasion;
        std::erase_if(mails, [&](const auto& one) { return one->id == waiting[occasion].text(); });
        waiting.set(occasion, letter->id);
    }
    mails.insert(mails.begin(), letter);
    push(letter);
}

void Visit::push(const Ref<Record>& message) {
    // Packed at once, so later changes to the record don't show. People hear of it later, so they
    // get a copy.
    if (online()) return outbox_.push_back(packMessage(message));
    if (!isPerson()) return;
    realm.later([this, copy = copyOf(message)] { realm.answers.tellPerson(*this, *copy); });
}

void Visit::happened(Event event, int number) {
    if (isPerson()) return;
    // An elite fight counts as a battle too: elite with 2 reports battle 2, then elite 2.
    if (event == Event::elite) happened(Event::battle, number);
    realm.later([=, this] { realm.answers.tell(*this, event, number); });
}

Ref<GeneralResponse> Visit::handle(const GeneralRequest& request) {
    const auto reply = realm.answers.answer(*this, request);
    return as<ErrorResponse>(reply) ? nullptr : reply;
}

Task Visit::after(Ms delay, std::function<void()> step) { return realm.after(delay, std::move(step)); }

void Visit::logInAs(Visit& player) {
    if (!line_) throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, "参数错误");
    // Held apart from line_, which leave() empties if this visit is the one leaving. If `player`
    // himself was on this line, he is offline by the next check and gets no notice.
    Line& line = *line_;
    if (line.player) line.player->leave();
    if (player.online()) {
        // Sent straight down the line, since leave() clears the outbox.
        player.line_->send(packMessage(make<DuplicateLoginNotify>()));
        player.leave();
    }
    player.enter(line);
}

void Visit::enter(Line& line) {
    line_ = &line;
    line.player = this;
    stay_.renew();
    state<LettersWaiting>().idByOccasion = {};
    growStamina();
    countDayHere();
    realm.answers.tell(*this, logsIn);
    // Taken last, so that what the login itself changed isn't pushed as a change.
    told_ = player();
    labelsTold_ = realm.answers.labels(*this);
}

void Visit::leave() {
    line_->player = nullptr;
    line_ = nullptr;
    outbox_.clear();
    stay_.end();
    realm.answers.tell(*this, leaves);
}

void Visit::countDayHere() {
    // exchange returns the old day: with lastDayHere 8 on day 9, the first login compares 8 with 9
    // and counts, the second 9 with 9 and doesn't.
    if (std::exchange(account().lastDayHere, account().day) != account().day) happened(Event::login);
}

bool Visit::pushChanges() {
    growStamina();
    const auto pushes = playerPushes(told_, player());
    for (const auto& message : pushes) push(message);
    if (!pushes.empty()) told_ = player();
    return !pushes.empty();
}

void Visit::pushLabels() {
    // A label not told before starts as false, so it is pushed only if lit.
    for (const auto& [type, lit] : realm.answers.labels(*this))
        if (std::exchange(labelsTold_[type], lit) != lit) push(labelRecord(type, lit));
}

void Visit::flush() {
    // The outbox is emptied first, so a message queued during sending waits for the next flush.
    for (Bytes& message : std::exchange(outbox_, {})) line_->send(std::move(message));
}

} // namespace zizod::practice

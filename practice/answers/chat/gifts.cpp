/*
 * Answers the requests to give stamina to friends and to take what they gave. Each player's Gifts
 * count what he gave and took today, while a gift not yet taken waits as the giver's id in the
 * receiver's Circle. The requests for many friends run the single request once for each id and
 * report those that went through. The world's people return a gift after a few seconds and also
 * give unasked, up to a daily number.
 */
#include "connector/actions/sns_action.h"
#include "practice/answers.h"
#include "practice/answers/chat/circle.h"

namespace zizod::practice {
namespace {

constexpr int FRIENDSHIP = ZizodItemDto::VirtualItem_FriendPoint;
constexpr int UNASKED_GIFTS = 3;

/// How many people have given to him today of their own accord.
struct UnaskedGifts : Record {
    int32_t count = 0;
    RECORD(UnaskedGifts, Record, "practice.UnaskedGifts", count)
};
SAVED_RECORDS(UnaskedGifts)

bool mayGive(Visit& visit) {
    // The limit binds players only; people give without one.
    return visit.isPerson() || std::ssize(visit.today<Gifts>().givenTo) < visit.config().PRESENT_STRENGTH_MAX;
}

bool mayTake(Visit& visit) { return visit.today<Gifts>().taken < visit.config().ACCEPT_STRENGTH_MAX; }

bool gaveTo(Visit& visit, const std::string& id) { return holds(visit.today<Gifts>().givenTo, id); }

// Everything that can refuse stands before the first change. The giver is paid in friendship
// points at once, the receiver's stamina waits until he takes it.
void presentStrength(Visit& visit, const std::string& id) {
    Visit& other = friendWithId(visit, id);
    if (gaveTo(visit, id)) throw Refusal(Errors::PRESENT_STRENGTH_SAME_FRIEND, "今天已经赠送过该好友了");
    if (!mayGive(visit)) throw Refusal(Errors::PRESENT_STRENGTH_MAX, "今日赠送体力次数已达上限");
    visit.today<Gifts>().givenTo.push_back(id);
    visit.give(FRIENDSHIP, visit.config().PRESENT_FRIEND_POINT);
    visit.happened(Event::present);
    wasHere(visit);

    auto& givers = other.state<Circle>().givers;
    // Nothing is stored for people, who are only told of the gift. A giver stands in the list
    // once: gifts from the same friend on two days, both untaken, make one to take.
    if (!other.isPerson() && !holds(givers, visit.id())) givers.push_back(visit.id());
    const auto push = make<PresentStrengthNotify>();
    push->friendPlayerDto = asFriend(visit);
    other.push(push);
}

Ref<ListDto> presentStrengths(Visit& visit, const std::string& ids) {
    if (!mayGive(visit)) throw Refusal(Errors::PRESENT_STRENGTH_MAX, "今日赠送体力次数已达上限");
    std::vector<std::string> given;
    // An id that is refused is left out and the rest go on. With room for 2 more gifts and 5 new
    // friends named, the first 2 are given. The whole request fails only when none went through.
    for (const auto& id : split(ids, ','))
        if (visit.act(SnsAction::presentStrength(id))) given.push_back(id);
    if (given.empty()) throw Refusal(Errors::PRESENT_STRENGTH_SAME_FRIEND, "没有可赠送的好友");
    return listOf(given);
}

// Takes one gift: the giver's id leaves the list, the day's count rises and the stamina is handed
// over. At the daily limit the gift stays in the list and can be taken another day.
Ref<AcceptStrengthDto> acceptStrength(Visit& visit, const std::string& id) {
    Visit& giver = friendWithId(visit, id);
    auto& givers = visit.state<Circle>().givers;
    if (!holds(givers, id)) throw Refusal(Errors::ACCEPT_STRENGTH_ERROR, "没有可领取的体力");
    if (!mayTake(visit)) throw Refusal(Errors::ACCEPT_STRENGTH_MAX, "今日领取体力次数已达上限");
    std::erase(givers, id);
    ++visit.today<Gifts>().taken;
    visit.give(STAMINA, visit.config().PRESENT_STRENGTH_POINT);
    const auto reply = make<AcceptStrengthDto>();
    reply->friendPlayerDto = asFriend(giver);
    return reply;
}

Ref<ListDto> acceptStrengths(Visit& visit) {
    if (!mayTake(visit)) throw Refusal(Errors::ACCEPT_STRENGTH_MAX, "今日领取体力次数已达上限");
    std::vector<std::string> taken;
    // The loop runs over a copy, because each acceptStrength erases an id from the very list.
    for (const auto& id : std::vector<std::string>(visit.state<Circle>().givers))
        if (visit.act(SnsAction::acceptStrength(id))) taken.push_back(id);
    if (taken.empty()) throw Refusal(Errors::ACCEPT_STRENGTH_ERROR, "没有可领取的体力");
    return listOf(taken);
}

void somebodyGives(Visit& visit) {
    auto people = friendsOf(visit);
    // Leaves only people who haven't given to him today, since a second gift on the same day would
    // be refused.
    std::erase_if(people, [&](Visit* one) { return !one->isPerson() || gaveTo(*one, visit.id()); });
    int32_t& count = visit.today<UnaskedGifts>().count;
    if (people.empty() || count >= UNASKED_GIFTS) return;
    ++count;
    visit.realm.chance.pick(people)->act(SnsAction::presentStrength(visit.id()));
}

const Feature giftAnswers("gifts", [](Answers& answers) {
    answers.on(SnsAction::presentStrength, presentStrength);
    answers.on(SnsAction::presentStrengths, presentStrengths);
    answers.on(SnsAction::acceptStrength, acceptStrength);
    answers.on(SnsAction::acceptStrengths, acceptStrengths);
    // Lit only while a gift can really be taken: once the day's limit is reached, waiting gifts
    // don't light it.
    answers.label(LabelDto::LabelEnum_Chat,
                  [](Visit& visit) { return !visit.state<Circle>().givers.empty() && mayTake(visit); });
    // People return each gift. This can't go back and forth without end, because presentStrength
    // refuses a second gift to the same friend on one day.
    answers.whenPersonGets<PresentStrengthNotify>([](Visit& person, PresentStrengthNotify& gift) {
        person.after(5s, [&person, id = gift.friendPlayerDto->id] { person.act(SnsAction::presentStrength(id)); });
    });
    answers.unasked(4min, somebodyGives);
});

} // namespace
} // namespace zizod::practice

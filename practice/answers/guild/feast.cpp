// The feast: drinks raise the guild's experience and the day's happiness, which opens boxes for every member.
#include "base/string_utils.h"
#include "connector/actions/sociaty_action.h"
#include "practice/answers.h"
#include "practice/answers/guild/guild.h"
#include "practice/find_or_refuse.h"
#include "rules/prices.h"

namespace zizod::practice {

/// What one player has had today, in whichever guild.
struct FeastDay : Record {
    // The count is kept under the id as text, so drink 2 had three times is stored as "2" with 3,
    // and drunk turns the id into the same text to read it back.
    Value drinks;        // how many, by their id
    Many<int32_t> boxes; // by their thresholds
    RECORD(FeastDay, Record, "practice.FeastDay", drinks, boxes)

    int drunk(int id) const { return drinks[std::to_string(id)].whole(); }
    bool opened(int threshold) const { return std::ranges::count(boxes, threshold) > 0; }
};

SAVED_RECORDS(FeastDay)

namespace {

// Starts from the world's ready reply and writes the guild's and the visitor's present numbers
// over it. The other functions here call it too, to look up offers and boxes, so its figures also
// decide what is refused.
Ref<SociatyDrinkDto> feastOf(Visit& visit) {
    const Guild& guild = ownGuild(visit);
    const FeastDay& day = visit.today<FeastDay>();
    const auto feast = as<SociatyDrinkDto>(visit.world.readyReply("/sociaty/drinkInfo"));
    // The guild's own total may run past the limit, since drink adds to it unchecked. Only the
    // answer is capped: 1200 against a limit of 1000 is told as 1000.
    feast->happiness = std::min(guild.happiness, feast->happinessLimit);
    feast->contribute = visit.player().contribute;
    feast->lv = guild.head->grade;
    feast->exp = guild.head->exp;
    feast->expLimit = guild.head->expLimit;
    // What is left is the day's allowance less what was drunk: an allowance of 3 with 1 drunk
    // leaves 2.
    for (const auto& offer : feast->drinkRecord->itemsOf<DrinkRecordDto>())
        offer->surplus = offer->drinkGain->count - day.drunk(offer->drinkGain->id);
    // Each box becomes its threshold and a 1 or 0 for opened or not, so 100 opened and 200
    // unopened give "100:1,200:0".
    std::vector<std::string> pace;
    for (const auto& box : feast->rewardInfo->itemsOf<HappinessRwardItemsDto>())
        pace.push_back(StringUtils::format("{0}:{1}", box->happinessValue, int(day.opened(box->happinessValue))));
    feast->happinessPace = join(pace, ",");
    return feast;
}

void grow(Guild& guild, int experience) {
    guild.head->exp += experience;
    // One gain can cross several levels, hence the loop. The old limit must be subtracted before
    // reach replaces it. At level 1 with a limit of 3500, 3400 and 200 more make 3600, which
    // leaves 100 at level 2 with a limit of 5000.
    while (guild.head->exp >= guild.head->expLimit) {
        guild.head->exp -= guild.head->expLimit;
        guild.reach(guild.head->grade + 1);
    }
}

Ref<SociatyDrinkDto> drink(Visit& visit, int id) {
    const auto offer = findOrRefuse(feastOf(visit)->drinkRecord->itemsOf<DrinkRecordDto>(), id,
                                    [](const auto& one) { return one->drinkGain->id; },
                                    {Errors::PARAM_IS_NULL_OR_ERROR, "没有这种酒"});
    if (offer->surplus <= 0) throw Refusal(Errors::SOCIATY_DRINK_MAX_TIMES, "今天不能再喝这种酒了");
    const StaticHappinessGain& gain = *offer->drinkGain;
    const Charge price = chargeOf(gain.payStr);
    // Payment comes before the records change, so a refusal here leaves the day and the guild as
    // they were.
    visit.pay(price.staticId, price.count);

    FeastDay& day = visit.today<FeastDay>();
    day.drinks.set(std::to_string(id), day.drunk(id) + 1);
    visit.give(ZizodItemDto::VirtualItem_Contribute, gain.contribute);
    Guild& guild = ownGuild(visit);
    guild.happiness += gain.happiness;
    guild.contributed.set(visit.id(), guild.contributed[visit.id()].whole() + gain.contribute);
    grow(guild, gain.sociatyExp);
    visit.happened(Event::drink);
    // Built anew, so that the surplus, happiness and level include this drink.
    return feastOf(visit);
}

Ref<DrinkRewardDto> openBox(Visit& visit, int threshold) {
    const auto feast = feastOf(visit);
    const auto box =
        findOrRefuse(feast->rewardInfo->itemsOf<HappinessRwardItemsDto>(), threshold,
                     &HappinessRwardItemsDto::happinessValue, {Errors::PARAM_IS_NULL_OR_ERROR, "没有这个宝箱"});
    FeastDay& day = visit.today<FeastDay>();
    // Compares with the capped happiness that feastOf tells, not with the guild's raw total.
    if (feast->happiness < threshold) throw Refusal(Errors::SOCIATY_HAPPINESS_VALUE_NOT_ENOUGH, "欢愉度不足！");
    if (day.opened(threshold)) throw Refusal(Errors::SOCIATY_STATE_ERROR_1, "已领取过奖品！");
    day.boxes.push_back(threshold);
    const auto reward = make<DrinkRewardDto>();
    reward->petOrItemDto = visit.give(box->items);
    // The first feast was made before the box was marked as opened, so its pace would still show 0
    // for it.
    reward->happinessPace = feastOf(visit)->happinessPace;
    return reward;
}

// Level and experience stay; only the day's happiness and contributions start again.
void clearTables(Realm& realm) {
    for (const auto& guild : realm.state<Guilds>().all) {
        guild->happiness = 0;
        guild->contributed = {};
    }
}

/// The next of the people in his guild who hasn't had a drink today.
void letSomebodyDrink(Visit& visit) {
    for (Visit* member : guildMembers(visit.realm, visit.player().sociatyId)) {
        // Anyone with a drink recorded today is passed over, so successive calls move on through
        // the guild's people. Accounts are never made to drink.
        if (!member->isPerson() || !member->today<FeastDay>().drinks.isNone()) continue;
        drink(*member,
              visit.realm.chance.pick(feastOf(*member)->drinkRecord->itemsOf<DrinkRecordDto>())->drinkGain->id);
        return;
    }
}

const Feature guildFeastAnswers("guild feast", [](Answers& answers) {
    answers.on(SociatyAction::drinkInfo, feastOf);
    answers.on(SociatyAction::drink, drink);
    answers.on(SociatyAction::drinkReward, openBox);
    answers.when(Realm::dayEnds, clearTables);
    answers.unasked(2min, letSomebodyDrink);
});

} // namespace
} // namespace zizod::practice

/*
 * Serves stamina at set hours and stores the meals that a player misses. Meals carry running
 * numbers worked out from the clock, and comparing the present number with the player's nextMeal
 * tells whether he may eat, has eaten or has missed some. No timer is needed: bonfireOf catches up
 * whenever it is called, so the store must be read through it.
 */
#include "connector/actions/party_action.h"
#include "practice/answers.h"
#include "practice/answers/activities/hub.h"
#include "rules/states.h"

#include <algorithm>

namespace zizod::practice {
namespace {

const Value& writtenBonfire(const Visit& visit) { return visit.world.ready("/party/bonfireInfo"); }

struct Meal {
    int number; ///< They are counted through the days.
    bool served;
};

/// The one that is served now, else the next.
Meal presentMeal(Visit& visit) {
    const Clock& clock = visit.realm.clock;
    const auto periods = split(visit.config().BONFIRE_PARTY_VAR, '|');
    // Finds the first period that isn't over; its end hour no longer belongs to it. With 12 to 14
    // and 18 to 20, 14 o'clock already picks the second, so periods must be listed in order.
    const auto next = std::ranges::find_if(
        periods, [&](const auto& period) { return clock.hour() < toWhole(split(period, ',')[1]); });
    // With two periods on day 10, the second meal is 10 * 2 + 1 = 21. After the last one the
    // number is 22, just as for the first meal of day 11, so nothing jumps at midnight.
    return {int(clock.day() * periods.size() + (next - periods.begin())),
            next != periods.end() && clock.hour() >= toWhole(*next)};
}

struct Bonfire : Record {
    int32_t nextMeal = 0, stored = 0;
    RECORD(Bonfire, Record, "practice.Bonfire", nextMeal, stored)

    void begin(Visit& visit) {
        // Starting at the present meal keeps earlier ones from counting as missed.
        nextMeal = presentMeal(visit).number;
        if (visit.isVeteran()) stored = writtenBonfire(visit)["missBonfireStrength"].whole();
    }
};
SAVED_RECORDS(Bonfire)

/// With the meals that he has missed since put into the store.
Bonfire& bonfireOf(Visit& visit) {
    auto& fire = visit.state<Bonfire>();
    // If nextMeal is 19 and the present meal 21, two were missed, and 21 can still be eaten. After
    // eating it is one ahead, and the difference of -1 becomes 0.
    const int present = presentMeal(visit).number, missed = std::max(0, present - fire.nextMeal);
    // Only a wrong clock can have told a later meal than the next.
    fire.nextMeal = std::clamp(fire.nextMeal, present, present + 1);
    // nextMeal has moved on by now, so a second call adds nothing. What exceeds the maximum is
    // lost.
    fire.stored =
        std::min(fire.stored + missed * writtenBonfire(visit)["strength"].whole(), visit.config().BONFIRE_STRENGTH_MAX);
    return fire;
}

int mealState(Visit& visit) {
    const Meal meal = presentMeal(visit);
    if (!meal.served) return MealState::LATER;
    return bonfireOf(visit).nextMeal == meal.number ? MealState::READY : MealState::TAKEN;
}

Ref<BonfireInfoDto> bonfireNow(Visit& visit) {
    const auto reply = visit.world.record<BonfireInfoDto>(writtenBonfire(visit));
    reply->flag = mealState(visit);
    reply->missBonfireStrength = bonfireOf(visit).stored;
    return reply;
}

void eat(Visit& visit) {
    // Before serving time both conditions are false, so the meal counts neither as taken nor as
    // ready.
    requireClaimable(rewardStatus(mealState(visit) == MealState::TAKEN, mealState(visit) == MealState::READY));
    ++bonfireOf(visit).nextMeal;
    visit.give(STAMINA, writtenBonfire(visit)["strength"].whole());
    visit.happened(Event::bonfire);
}

void emptyStore(Visit& visit) {
    auto& fire = bonfireOf(visit);
    if (fire.stored == 0) throw Refusal(Errors::PARTY_REWARD_IS_NULL, "仓库里没有体力");
    // Empties the store and hands over what was in it in one step.
    visit.give(STAMINA, std::exchange(fire.stored, 0));
}

const Feature bonfireAnswers("bonfire", [](Answers& answers) {
    answers.on(PartyAction::bonfireInfo, bonfireNow);
    answers.on(PartyAction::bonfireReward, eat);
    answers.on(PartyAction::rewardMissBonfireStrength, emptyStore);
});

} // namespace

bool staminaWaits(Visit& visit) { return mealState(visit) == MealState::READY || bonfireOf(visit).stored > 0; }

} // namespace zizod::practice

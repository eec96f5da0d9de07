/*
 * Answers the requests for draws, for the countdowns of the free ones and for the counters of the
 * sure ones. buyPet checks the request, lets payFor settle it (a free draw first, then a ticket,
 * then money), picks the goods with drawOne and gives them. The tutorial draw takes a path of its
 * own but shares the payment without money and the counter. Draws and FreeRuneDraws hold the state
 * between requests: how many draws were made from the pools, and since when free ones have been
 * accruing.
 */
#include "connector/actions/store_action.h"
#include "practice/answers.h"
#include "rules/free_draws.h"
#include "rules/gate_level.h"

namespace zizod::practice {
namespace {

// Entered among the account's taken things, which limits the tutorial draw to one for an account.
constexpr auto TUTORIAL_DRAW = "tutorial draw";

/// The pool's entry in one of the world's tables of draws.
const Value& rule(const char* table, DrawPool pool) { return World::get()["draws"][table][std::to_string(int(pool))]; }

// The waiting time for a free draw of the pool, in seconds.
int freeAfter(DrawPool pool) { return rule("freeAfter", pool).whole(); }

struct Draws : Record {
    Many<int32_t> made;           // by pool
    double freeHeroDrawsFrom = 0; // one more for each waiting time since then, in seconds since 1970
    RECORD(Draws, Record, "practice.Draws", made, freeHeroDrawsFrom)

    void begin(Visit& visit) {
        // Sized here for the pools because the counters are later reached with at(), which throws
        // beyond the end.
        made = std::vector<int32_t>(DRAW_POOLS);
        // Starting one full waiting time back gives a new player one free hero draw at once.
        freeHeroDrawsFrom = visit.realm.clock.now() - freeAfter(DrawPool::heroes);
    }
};

// Free rune draws are a count with a wait after each, kept by visit.today. Hero draws instead
// accrue from a moment kept in Draws.
struct FreeRuneDraws : Record {
    int32_t made = 0;
    double nextAt = 0;
    RECORD(FreeRuneDraws, Record, "practice.FreeRuneDraws", made, nextAt)
};
SAVED_RECORDS(Draws, FreeRuneDraws)

Ref<StorePetCdTimeDto> freeDraws(Visit& visit) {
    const int64_t now = visit.realm.clock.now(), period = freeAfter(DrawPool::heroes);
    // A wrong clock may have told a moment that is still to come.
    double& from = visit.state<Draws>().freeHeroDrawsFrom;
    from = std::min<double>(from, now);
    // Not negative after the line above, so the countdown below can't exceed one period.
    const int64_t waited = now - from;
    const FreeRuneDraws& runes = visit.today<FreeRuneDraws>();
    const auto free = make<StorePetCdTimeDto>();
    free->lowPetFreeTimes = visit.config().BUY_LOW_PET_FREE_TIMES - runes.made;
    free->lowPetCdTime = 1000 * visit.realm.clock.secondsLeft(runes.nextAt, freeAfter(DrawPool::runes));
    // With a period of 100 seconds and 250 waited, two draws are free, unless the cap is lower.
    free->highPetFreeTimes = std::min<int64_t>(waited / period, MOST_FREE_HERO_DRAWS);
    // In milliseconds, and 0 while a draw is free. With 40 of 100 seconds waited it is 60,000.
    free->highPetCdTime = free->highPetFreeTimes > 0 ? 0 : 1000 * (period - waited);
    return free;
}

// Decides from the same reply that the client gets, so the countdown shown and the price charged
// rest on the same numbers.
bool isFree(Visit& visit, DrawPool pool) {
    return isFreeDraw(*freeDraws(visit), pool, visit.config(), visit.player().grade);
}

void useFreeDraw(Visit& visit, DrawPool pool) {
    const double now = visit.realm.clock.now(), period = freeAfter(pool);
    if (pool == DrawPool::heroes) {
        double& from = visit.state<Draws>().freeHeroDrawsFrom;
        // Using a draw moves the start one period on. The max first drops the time beyond the cap:
        // were the cap 2 and the period 100, a start of 300 at time 1000 would become 800 and then
        // 900, leaving one free draw. Without it the start would be 400, with six periods still
        // banked.
        from = std::max(from, now - MOST_FREE_HERO_DRAWS * period) + period;
        return;
    }
    ++visit.today<FreeRuneDraws>().made;
    visit.today<FreeRuneDraws>().nextAt = now + period;
}

/// A single draw is free if it can be, else it takes a ticket if there is one. None where only money will do.
std::optional<Ref<PetOrItemDto>> payWithoutMoney(Visit& visit, Draw draw) {
    if (draw.ten) return {};
    if (isFree(visit, draw.pool)) {
        useFreeDraw(visit, draw.pool);
        // A null reference inside a filled optional: the draw is settled and nothing was paid. The
        // empty optional of the other returns sends payFor on to money.
        return Ref<PetOrItemDto>();
    }
    const int ticket = drawTicket(visit.config(), draw.pool);
    if (visit.owned(ticket) <= 0) return {};
    return visit.pay(Costs{{ticket, 1}});
}

Ref<PetOrItemDto> payFor(Visit& visit, Draw draw) {
    if (const auto paid = payWithoutMoney(visit, draw)) return *paid;
    const Charge price = drawPrice(visit.config(), draw);
    return visit.pay(price.staticId, price.count);
}

/// 1 when the next draw is the sure one.
int drawsUntilSure(Visit& visit, DrawPool pool) {
    const int after = rule("sure", pool)["after"].whole();
    // Ranges from after down to 1. With after = 10, it is 10 when none were made, 1 after nine,
    // and 10 again after the tenth.
    return after - visit.state<Draws>().made.at(int(pool)) % after;
}

Ref<PackUnitDto> drawOne(Visit& visit, DrawPool pool) {
    // Asked before the counter goes up below, otherwise the sure draw would come one too early.
    const bool sure = drawsUntilSure(visit, pool) == 1;
    const auto &odds = rule("odds", pool).items(), &sureThings = rule("sure", pool)["of"].items();
    std::vector<double> weights;
    for (const Value& thing : odds) {
        const bool possible =
            !sure || std::ranges::count(sureThings, thing[0].whole(), [](auto& id) { return id.whole(); });
        // An entry holds id, count and weight. On a sure draw the others get weight 0 instead of
        // being left out, so that positions still match those in odds. One of the sure ids needs a
        // positive weight there, as the distribution is undefined for a sum of 0.
        weights.push_back(possible ? thing[2].number() : 0);
    }
    const Value& drawn = odds[std::discrete_distribution(weights.begin(), weights.end())(visit.realm.chance)];
    ++visit.state<Draws>().made.at(int(pool));
    return visit.world.unit(drawn[0].whole(), drawn[1].whole());
}

/// The reply names what was drawn, also the heroes who turned into fragments: the client reveals them first.
Ref<PetOrItemDto> giveDrawn(Visit& visit, const Units& drawn, const Ref<PetOrItemDto>& paid) {
    const auto bundle = visit.give(drawn, paid);
    bundle->addPackUnit = drawn;
    return bundle;
}

/// It counts and costs like any single draw, but never money, so that no player is stuck in the lesson.
Ref<BuyPetForNewbieDto> tutorialDraw(Visit& visit) {
    const auto reply = make<BuyPetForNewbieDto>();
    // A repeated request gets the status alone: no goods, no cost and no count.
    if (visit.hasTaken(TUTORIAL_DRAW)) {
        reply->status = BuyPetForNewbieDto::BuyPetForNewbieStatus_Done;
        return reply;
    }
    visit.account().taken.push_back(TUTORIAL_DRAW);
    // With neither a free draw nor a ticket this is null, and the draw goes ahead unpaid.
    const auto paid = payWithoutMoney(visit, {DrawPool::heroes}).value_or(nullptr);
    ++visit.state<Draws>().made.at(int(DrawPool::heroes));
    reply->petOrItemDto = giveDrawn(visit, visit.world.list<PackUnitDto>(visit.world["tutorial"]["drawn"]), paid);
    visit.happened(Event::draw);
    return reply;
}

bool mayDraw(const Visit& visit) { return visit.player().grade >= visit.config().*GateLevel::draws; }

Ref<GeneralResponse> buyPet(Visit& visit, int type) {
    // Branches off before the checks of grade, pool and pack, so none of them can hold up the
    // tutorial.
    if (type == Draw::TUTORIAL_TYPE) return tutorialDraw(visit);
    const auto draw = Draw::ofType(type);
    if (!draw) throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, "参数错误");
    if (!mayDraw(visit)) throw Refusal(Errors::PLAYER_GRADE_NOT_ENOUGH, "等级不足");
    if (!isPoolOpen(visit.config(), draw->pool)) throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, "活动尚未开启！");
    // The pack may be exactly full: with a capacity of 100, a player with 100 units still draws,
    // and one with 101 is refused.
    if (std::ssize(visit.account().packs) > visit.account().capacity)
        throw Refusal(Errors::BACKPACK_CAPACITY_NOT_ENOUGH, "背包不足，不能获得物品！");

    // Follows the checks above, so a draw they refuse costs nothing.
    const auto paid = payFor(visit, *draw);
    Units drawn(draw->ten ? 10 : 1);
    // One by one, as each draw moves the counter. If three were left until the sure one, it is the
    // third of the ten.
    for (auto& unit : drawn) unit = drawOne(visit, draw->pool);
    visit.happened(Event::draw, drawn.size());
    const auto reply = make<BuyPetDto>();
    reply->type = type;
    reply->petOrItemDto = giveDrawn(visit, drawn, paid);
    // This and the counter below are read after the draw, so they tell the client the new state.
    reply->cdTime = freeDraws(visit);
    reply->drawCount = drawsUntilSure(visit, draw->pool);
    return reply;
}

Ref<ListDto> counters(Visit& visit) {
    const auto list = make<ListDto>();
    for (int pool = 0; pool < DRAW_POOLS; ++pool) {
        const auto counter = make<DrawPetInfoDto>();
        counter->type = pool;
        counter->drawCount = drawsUntilSure(visit, DrawPool(pool));
        list->items.push_back(counter);
    }
    return list;
}

bool hasFreeDraw(Visit& visit) {
    return mayDraw(visit) && (isFree(visit, DrawPool::runes) || isFree(visit, DrawPool::heroes));
}

const Feature drawAnswers("draws", [](Answers& answers) {
    answers.on(StoreAction::buyPet, buyPet);
    answers.on(StoreAction::storePetCdTimeDto, freeDraws);
    answers.on(StoreAction::getDrawInfoListDto, counters);
    answers.label(LabelDto::LabelEnum_CallHero, hasFreeDraw);
});

} // namespace
} // namespace zizod::practice

/*
 * Raises the god soul by fostering and keeps the looks that a player owns and wears. Each
 * fostering fills one of four experience tracks, and the soul rises when the last one is full,
 * until it is at its highest or must wait for the player's grade. The stored `time` of a look is
 * the second at which it ends, or 0 if it is for good; `godSoulOf` turns it into seconds left for
 * the client. After each change, ended looks are removed first, then the timer for the next end is
 * set, then a change in waiting is told.
 */
#include "practice/answers/god_soul.h"

#include "base/text.h"
#include "connector/actions/god_soul_action.h"
#include "practice/answers.h"
#include "practice/answers/requirements.h"
#include "practice/looks.h"
#include "rules/god_soul.h"
#include "rules/prices.h"

namespace zizod::practice {
namespace {

using Soul = GodSoulInfoDto;

constexpr int EXPERIENCE_OF_A_FOSTERING = 10;

constexpr int32_t Soul::*TRACKS[] = {&Soul::exp1, &Soul::exp2, &Soul::exp3, &Soul::exp4};

bool waitsForLevel(const Visit& visit) { return visit.player().grade < visit.account().soul->lvLimit; }

/// The soul's own numbers follow from its level; the looks stay.
void raiseSoul(Account& account) {
    // A copy, because the account's soul is replaced two lines below. The new one comes from the
    // row after its level, so callers must make sure that it isn't the highest.
    const Soul before = *account.soul;
    const World& world = World::get();
    account.soul = world.record<Soul>(world["growth"]["godSoul"][size_t(before.soulLv + 1)]);
    account.soul->inFashionId = before.inFashionId;
    account.soul->fashionInfos = before.fashionInfos;
}

void fosterOnce(Visit& visit) {
    Soul& soul = *visit.account().soul;
    // Below the highest level at least one track is open, because the soul rises at the moment
    // when the last one fills. So there is something to pick from.
    std::vector<int32_t*> open;
    for (const auto track : TRACKS)
        if (soul.*track < soul.expLimit) open.push_back(&(soul.*track));
    int32_t& grown = *visit.realm.chance.pick(open);
    // The excess is lost: 95 and 10 with a limit of 100 give 100.
    grown = std::min(grown + EXPERIENCE_OF_A_FOSTERING, soul.expLimit);
    // Must stay last, since raising replaces the soul that `soul` and `grown` refer to.
    if (open.size() == 1 && grown == soul.expLimit) raiseSoul(visit.account());
}

void checkBatch(const Visit& visit, int times) {
    if (times == 1) return;
    const SoulBatch batch =
        findOrRefuse(SOUL_BATCHES, times, &SoulBatch::times, {Errors::PARAM_IS_NULL_OR_ERROR, "参数错误"});
    requireVip(visit, visit.config().*batch.vipLevel);
}

Costs priceOf(const Soul& soul, int times) {
    Costs price = costsOf(soul.upLvPay->itemsOf<PackUnitDto>());
    for (Cost& cost : price) cost.count *= times;
    return price;
}

/// The price of a batch is the one that the player saw, whatever levels it reaches. He pays only for what was done.
Ref<Soul> fosterSoul(Visit& visit, int times) {
    checkBatch(visit, times);
    const Soul before = *visit.account().soul;
    if (isHighest(before)) throw Refusal(Errors::GOD_SOUL_UPLV_LV_FULL, "神魂已满级");
    if (waitsForLevel(visit))
        throw Refusal(Errors::GOD_SOUL_UPLV_LV_LIMIT, "需要召唤师" + std::to_string(before.lvLimit) + "级");
    // He must be able to pay for the whole batch, even if it ends early and costs less.
    visit.require(priceOf(before, times));

    int done = 0;
    // Both limits are tested before each fostering, since any of them may raise the soul. If the
    // 4th of 10 brings a level that he must wait for, 4 are done and paid.
    for (; done < times && !isHighest(*visit.account().soul) && !waitsForLevel(visit); ++done) fosterOnce(visit);
    const auto paid = visit.pay(priceOf(before, done));
    // The reply carries this flag, and setting it here keeps `tellOfHold` from pushing the same
    // news again.
    visit.account().soul->displayOldLv = waitsForLevel(visit);
    const auto reply = godSoulOf(visit);
    reply->changeDto = paid->backpackChange;
    if (done < times) reply->returnMsg = "神魂暂时不能再升级，本次培养了" + std::to_string(done) + "次";
    return reply;
}

// The player's role and the soul's look must stay the same, so both are set here together.
void wearLook(Visit& visit, int lookId) { visit.player().roleId = visit.account().soul->inFashionId = lookId; }

Ref<ChangeFashionDto> wornBy(const Visit& visit) {
    const auto worn = make<ChangeFashionDto>();
    worn->inFashionId = visit.account().soul->inFashionId;
    for (const auto& look : looksOf(visit)) worn->fashionIds.push_back(look->id);
    return worn;
}

bool owns(const Visit& visit, int lookId) {
    return std::ranges::count(looksOf(visit), lookId, &StaticPlayerRole::id) > 0;
}

Ref<BuyFashionDto> buyLook(Visit& visit, int lookId) {
    const auto look = lookWith(lookId), worn = lookWith(visit.player().roleId);
    if (!look || (worn && worn->gender != look->gender)) throw Refusal(Errors::FASHION_IS_NULL, "没有这件时装");
    if (owns(visit, lookId)) throw Refusal(Errors::FASHION_HAS_EXIST, "已经拥有这件时装");
    const int price = getMoneyCount(look->buyPrice);
    // A look can be bought only if it is of this type and has a price above zero.
    if (look->type != StaticPlayerRole::RoleType_OTHER || price <= 0)
        throw Refusal(Errors::FASHION_TYPE_ERROR, "不可购买");
    visit.pay(DIAMONDS, price);
    addLook(visit, lookId, look->time);

    const auto reply = make<BuyFashionDto>();
    const auto soul = godSoulOf(visit);
    reply->fashionInfos = soul->fashionInfos;
    reply->inFashionId = soul->inFashionId;
    return reply;
}

Ref<ChangeFashionDto> changeLook(Visit& visit, int lookId) {
    if (!owns(visit, lookId)) throw Refusal(Errors::FASHION_NOT_HAVE, "还没有这件时装");
    wearLook(visit, lookId);
    return wornBy(visit);
}

/// Takes away what has run out. Whoever wore it stands there in the look that he began with.
void endLooks(Visit& visit) {
    const int64_t now = visit.realm.clock.now();
    Soul& soul = *visit.account().soul;
    std::erase_if(soul.fashionInfos->items, [now](const Value& one) {
        const int32_t end = as<FashionInfoDto>(one)->time;
        return end > 0 && end <= now;
    });
    const auto worn = lookWith(soul.inFashionId);
    // What he wears stays if it is unknown, has no look to fall back on, or is still his.
    if (!worn || worn->defaultId == 0 || owns(visit, worn->id)) return;
    wearLook(visit, worn->defaultId);
    visit.push(wornBy(visit));
}

/// What runs after each timer and request ends the looks, so all it takes is a timer at the right moment.
struct NextEnd {
    int32_t at = 0;
    Task timer;
};

void awaitNextEnd(Visit& visit) {
    int32_t next = 0;
    for (const auto& own : visit.account().soul->fashionInfos->itemsOf<FashionInfoDto>())
        if (own->time > 0 && (next == 0 || own->time < next)) next = own->time;
    auto& awaited = visit.live<NextEnd>();
    // This runs after each change, so a timer that already waits for the same moment is left
    // alone.
    if (std::exchange(awaited.at, next) == next) return;
    awaited.timer.cancel();
    if (next > 0) awaited.timer = visit.after(std::chrono::seconds(next) - visit.realm.clock.exactly(), [] {});
}

void tellOfHold(Visit& visit) {
    Soul& soul = *visit.account().soul;
    const bool waits = waitsForLevel(visit);
    // The flag remembers what the client was told last, so a push goes out only when that changes.
    if (std::exchange(soul.displayOldLv, waits) == waits) return;
    const auto push = make<GodSoulNotify>();
    push->displayOldLv = waits;
    visit.push(push);
}

/// The world says how long the looks of a new account last; from now on it is known when they end.
void startLooks(Visit& visit) {
    // Turns a duration into a moment: 3600 becomes now plus 3600. It must run once per account, or
    // each run would push the end further away.
    for (const auto& own : visit.account().soul->fashionInfos->itemsOf<FashionInfoDto>())
        if (own->time > 0) own->time += visit.realm.clock.now();
    tellOfHold(visit);
}

void giveLook(Visit& visit, Words& words) {
    const int id = toWhole(words.number());
    if (!lookWith(id)) throw std::runtime_error("no look has this id");
    const auto look = visit.world.record<PackRoleDto>(Value::map({{"staticId", id}}));
    look->time = words.rest().empty() ? 0 : toWhole(words.number());
    const auto push = make<FashionNotify>();
    push->petOrItemDto = visit.give({look});
    visit.push(push);
}

const Feature godSoulAnswers("god soul", [](Answers& answers) {
    answers.on(GodSoulAction::getGodSoulInfo, [](Visit& visit) { return godSoulOf(visit); });
    answers.on(GodSoulAction::fosterGodSoul, fosterSoul);
    answers.on(GodSoulAction::buyFashion, buyLook);
    answers.on(GodSoulAction::changeFashion, changeLook);
    answers.when(Visit::created, startLooks);
    answers.when(Visit::logsIn, endLooks);
    answers.when(Visit::changed, [](Visit& visit) {
        // Ended looks must go first, or the timer would be set for a moment that has already
        // passed.
        endLooks(visit);
        awaitNextEnd(visit);
        tellOfHold(visit);
    });
    answers.command("look ID [SECONDS]       gives a look, for good or for so long", giveLook);
});

} // namespace

Ref<GodSoulInfoDto> godSoulOf(const Visit& visit) {
    const auto told = make<Soul>(*visit.account().soul);
    // The told soul gets a list of its own, so the seconds left don't overwrite the stored ends.
    told->fashionInfos = make<ListDto>();
    const int64_t now = visit.realm.clock.now();
    for (const auto& own : visit.account().soul->fashionInfos->itemsOf<FashionInfoDto>()) {
        const auto look = make<FashionInfoDto>(*own);
        // At least 1, because 0 would mean that the look is his for good.
        if (look->time > 0) look->time = std::max<int64_t>(look->time - now, 1);
        told->fashionInfos->items.push_back(look);
    }
    return told;
}

} // namespace zizod::practice

/*
 * Keeps the state of the draw pools and carries out draws. A draw checks room and payment and
 * sends the request; applyDraw then stows the gains and updates or refetches the counters, before
 * LOTTERY_EVENT and the caller's `done`. Free draws are learnt from getInfo or from a draw's own
 * reply, and the upkeep uses freeDrawHasCome to see when a wait has run out. Contents, counters
 * and free draws lie in one Lottery of the session and are fetched separately.
 */
#include "features/shop/data/lottery_data_manager.h"

#include "connector/actions/store_action.h"
#include "features/tutorial/data/newbies.h"
#include "game/data/back_pack_data_model.h"
#include "game/data/fetched.h"
#include "game/data/red_dots.h"
#include "game/gain.h"
#include "game/validate_util.h"
#include "platform/loop.h"
#include "shell/gettext.h"
#include "shell/on.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "shell/records/rows.h"
#include "shell/sound_manager.h"

#include <algorithm>
#include <set>

namespace zizod {
namespace {

using namespace std::chrono_literals;
using Manager = LotteryDataManager;

// Declared ahead because Lottery's upkeep names them as callbacks, while they reach it through
// lottery().
void receiveFreeDraws(const Ref<StorePetCdTimeDto>& reply);
bool freeDrawHasCome();

struct Lottery {
    std::map<DrawPool, int> drawCounts;
    Ref<StorePetDto> contents;
    Ref<StorePetCdTimeDto> freeDraws;
    Upkeep<StorePetCdTimeDto> upkeep{
        {.request = StoreAction::storePetCdTimeDto(), .keep = receiveFreeDraws, .isOver = freeDrawHasCome}};
};

Lottery& lottery() { return Session::get<Lottery>(); }

void receiveFreeDraws(const Ref<StorePetCdTimeDto>& reply) {
    lottery().freeDraws = reply;
    post(Manager::LOTTERY_EVENT);
}

/// Some pool has one free draw more than the server has told.
bool freeDrawHasCome() {
    const auto told = lottery().freeDraws;
    if (!told) return false;
    const Ms waited = Loop::get().now() - told->received;
    // A wait of 0 was over already when told and brings nothing new. A wait of 60000 ms counts as
    // over after more than 61 seconds.
    const auto isUp = [&](int32_t wait) { return wait > 0 && waited > Ms(wait) + 1s; };
    return isUp(told->highPetCdTime) || (told->lowPetFreeTimes > 0 && isUp(told->lowPetCdTime));
}

std::vector<Drawn> take(const Ref<PetOrItemDto>& bundle) {
    stow(bundle);
    return bundle ? Manager::isPetNew(*bundle) : std::vector<Drawn>();
}

// Takes two kinds of reply, the tutorial's and the ordinary one. Any other gives a result without
// units, on which `done` isn't called.
DrawResult applyDraw(GeneralResponse& reply, Draw asked) {
    if (const auto lesson = as<BuyPetForNewbieDto>(reply)) {
        // He has had it before: the lesson is over, and his next draw is an ordinary one.
        if (lesson->status == BuyPetForNewbieDto::BuyPetForNewbieStatus_Done) Newbies::finish(Newbies::DRAW_GUIDE);
        // The reply tells neither how many draws are left until the sure prize nor what is still free.
        Manager::fetchCounters({Session::scope(), Manager::getInfo});
        return {Draw{DrawPool::heroes}, take(lesson->petOrItemDto)};
    }
    const auto drawn = as<BuyPetDto>(reply);
    if (!drawn) return {};
    // The pool that the server names goes before the one asked for, and the draw count below is
    // filed under it.
    const DrawResult result{Draw::ofType(drawn->type).value_or(asked), take(drawn->petOrItemDto)};
    // Stowed as well, but its units don't become part of the result.
    take(drawn->goodsResult);
    lottery().freeDraws = drawn->cdTime;
    lottery().upkeep.renewed();
    lottery().drawCounts[result.draw.pool] = drawn->drawCount;
    return result;
}

} // namespace

// A pool without a counter yet reads as 0, since the map adds the entry.
int Manager::drawCount(DrawPool pool) { return lottery().drawCounts[pool]; }

void Manager::fetchCounters(Callback<> done) {
    const auto keep = [](const Ref<ListDto>& reply) {
        for (const auto& counter : itemsOf<DrawPetInfoDto>(reply))
            lottery().drawCounts[DrawPool(counter->type)] = counter->drawCount;
    };
    fetchInto(StoreAction::getDrawInfoListDto(), "", keep, std::move(done));
}

Ref<StoreRandomDto> Manager::contents(DrawPool pool) {
    const auto all = lottery().contents;
    if (!all) return {};
    // Pools other than heroes and activity share the low contents.
    return pool == DrawPool::heroes ? all->high : pool == DrawPool::activity ? all->party : all->low;
}

void Manager::fetchContents(Callback<> done) {
    const auto keep = [](const Ref<StorePetDto>& reply) { lottery().contents = reply; };
    fetchOnce(lottery().contents, StoreAction::storePetDto(), "", keep, std::move(done));
}

bool Manager::isFree(DrawPool pool) {
    const auto free = lottery().freeDraws;
    return free && isFreeDraw(*free, pool, GameInfo::config(), PlayerInfo::level());
}

bool Manager::isFree() { return lowPetFreeTimes() > 0 || isFree(DrawPool::heroes); }

int Manager::lowPetFreeTimes() { return lottery().freeDraws ? lottery().freeDraws->lowPetFreeTimes : 0; }

int Manager::highPetFreeTimes() { return lottery().freeDraws ? lottery().freeDraws->highPetFreeTimes : 0; }

bool Manager::highMaxFree() { return highPetFreeTimes() >= highFreeMax; }

std::string Manager::formatHighTime() {
    const auto free = lottery().freeDraws;
    // The wait is counted from the arrival of the reply. 7500000 ms on arrival are 7500 seconds,
    // shown as 2 hours and 05 minutes. With no data, or no wait left, the text is the one for a
    // free draw.
    const int64_t seconds = free ? (free->highPetCdTime - (Loop::get().now() - free->received).count()) / 1000 : 0;
    if (seconds <= 0) return gettext("免费");
    const int64_t minutes = seconds / 60 % 60;
    return gettext("{0}时{1}分", seconds / 3600, (minutes < 10 ? "0" : "") + std::to_string(minutes));
}

void Manager::getInfo() { lottery().upkeep.fetch(); }

int Manager::tickets(DrawPool pool) {
    // A ticket id of 0 means that the pool takes none.
    const int ticket = drawTicket(GameInfo::config(), pool);
    return ticket ? BackPackDataModel::getItemNum(ticket) : 0;
}

bool Manager::showTip() {
    return RedDots::lit(LabelDto::LabelEnum_CallHero) || tickets(DrawPool::heroes) > 0 || tickets(DrawPool::runes) > 0;
}

Price Manager::price(Draw draw) {
    const Charge charge = drawPrice(GameInfo::config(), draw);
    return {charge.staticId, charge.count};
}

void Manager::draw(Draw draw, Callback<const DrawResult&> done) {
    if (!ValidateUtil::validatePack()) return;
    // Only a single draw can go without money, by a free draw or a ticket; a draw of ten is held
    // to its price.
    const bool costsNoMoney = !draw.ten && (isFree(draw.pool) || tickets(draw.pool) > 0);
    if (!costsNoMoney && !canPay(price(draw))) return;
    // In the tutorial the type sent is the same whatever draw was asked for.
    const int type = Newbies::group() == Newbies::DRAW_GUIDE ? Draw::TUTORIAL_TYPE : draw.type();
    ask(StoreAction::buyPet(type)).apply([draw, done](GeneralResponse& reply) {
        SoundManager::addEffectMusic(SoundStaticFinal::CALL_UP);
        const DrawResult result = applyDraw(reply, draw);
        post(LOTTERY_EVENT);
        if (!result.units.empty()) done.once(result);
    });
}

// A pet is new if its id is also among modifyPacks. The first erase of an id returns 1 and later
// ones 0, so with id 7 listed there, two drawn pets of id 7 are marked true, then false. Units
// that aren't pets are marked false.
std::vector<Drawn> Manager::isPetNew(const PetOrItemDto& bundle) {
    std::set<int> joined;
    if (bundle.backpackChange)
        for (const auto& unit : bundle.backpackChange->modifyPacks)
            if (as<PetDto>(unit)) joined.insert(unit->staticId);
    std::vector<Drawn> marked;
    // Of two of a kind only the first has joined.
    for (const auto& unit : present(bundle.addPackUnit))
        marked.push_back({unit, as<PetDto>(unit) && joined.erase(unit->staticId)});
    return marked;
}

} // namespace zizod

/*
 * Keeps the feast's latest record for the session and answers questions about it from that copy.
 * The reply to a fetch or a drink replaces the whole record, while the reply to a claim only
 * patches it. `UPDATE_MY_SOCIATY` is posted after the copy has changed, so listeners read the new
 * state; `requestDrinkInfo()` alone stores without posting.
 */
#include "features/guild/data/sociaty_data.h"

#include "base/text.h"
#include "connector/actions/sociaty_action.h"
#include "game/gain.h"
#include "shell/on.h"
#include "shell/records/rows.h"

namespace zizod {

namespace {

struct Feast {
    Ref<SociatyDrinkDto> record;
};

Ref<SociatyDrinkDto>& held() { return Session::get<Feast>().record; }

// The feast's record repeats the guild's experience and level, so these are copied over to keep
// both records in step. Without a guild the feast is still kept.
void keepFeast(const Ref<SociatyDrinkDto>& feast) {
    held() = feast;
    const auto guild = SociatyData::mySociaty();
    if (!guild) return;
    guild->exp = feast->exp;
    guild->expLimit = feast->expLimit;
    guild->grade = feast->lv;
}

void showFeast(const Ref<SociatyDrinkDto>& feast) {
    keepFeast(feast);
    post(SociatyData::UPDATE_MY_SOCIATY);
}

void noteClaim(SociatyDrinkDto& feast, const DrinkRewardDto& reward) {
    feast.happinessPace = reward.happinessPace;
    if (!reward.petOrItemDto) return;
    for (const auto& unit : present(reward.petOrItemDto->addPackUnit))
        if (unit->staticId == ZizodItemDto::VirtualItem_Contribute)
            feast.contribute = toWhole(double(feast.contribute) + unit->count);
}

} // namespace

Ref<SociatyDrinkDto> SociatyData::drinkDto() { return held(); }

void SociatyData::forgetFeast() { held() = nullptr; }

Ref<DrinkRecordDto> SociatyData::getRecordById(int id) {
    for (const auto& record : itemsOf<DrinkRecordDto>(held() ? held()->drinkRecord : nullptr))
        if (record->drinkGain && record->drinkGain->id == id) return record;
    return {};
}

std::vector<FeastBox> SociatyData::feastBoxes() {
    std::vector<FeastBox> boxes;
    if (!held()) return boxes;
    // With a happiness of 150, "100:1,200:0" gives a box at 100 that is reached and claimed, and
    // one at 200 that is neither. An entry with fewer than two numbers is skipped.
    for (const auto& entry : split(held()->happinessPace, ','))
        if (const auto fields = wholeNumbers(entry, ':'); fields.size() > 1)
            boxes.push_back({fields[0], held()->happiness >= fields[0], fields[1] != 0});
    return boxes;
}

SociatyData::Rows<PackUnitDto> SociatyData::getHappyDataByValue(int threshold) {
    const auto boxes = itemsOf<HappinessRwardItemsDto>(held() ? held()->rewardInfo : nullptr);
    const auto box = firstWith(boxes, &HappinessRwardItemsDto::happinessValue, threshold);
    return box ? present(box->items) : Rows<PackUnitDto>();
}

void SociatyData::requestDrinkInfo(Callback<> done) {
    fetchInto(SociatyAction::drinkInfo(), "获得饮宴信息", keepFeast, std::move(done));
}

void SociatyData::renewFeast(Callback<> done) {
    fetchInto(SociatyAction::drinkInfo(), "获得饮宴信息", showFeast, std::move(done));
}

void SociatyData::requestDrink(int id, Callback<> done) {
    fetchInto(SociatyAction::drink(id), "饮酒", showFeast, std::move(done));
}

void SociatyData::requestDrinkReward(int threshold, Callback<> done) {
    const auto keep = [](const Ref<DrinkRewardDto>& reward) {
        // The feast may have been forgotten while the claim was under way; the prize is still
        // handed on.
        if (held()) noteClaim(*held(), *reward);
        gain(reward->petOrItemDto);
        post(UPDATE_MY_SOCIATY);
    };
    fetchInto(SociatyAction::drinkReward(threshold), "领取宴饮奖励", keep, std::move(done));
}

} // namespace zizod

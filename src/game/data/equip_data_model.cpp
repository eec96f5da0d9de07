#include "game/data/equip_data_model.h"

#include "base/text.h"
#include "game/data/back_pack_data_model.h"
#include "game/data/pet_team_data.h"
#include "game/data/pet_util.h"
#include "game/price.h"
#include "shell/records/game_info.h"
#include "shell/records/rows.h"
#include "shell/session.h"

#include <algorithm>

namespace zizod {

namespace {

bool isHeld(const Ref<PackUnitDto>& cost) {
    if (!cost) return true;
    if (cost->staticId == EquipDataModel::MONEY_ID || cost->staticId == EquipDataModel::ITEM_ID3)
        return affordable({cost->staticId, cost->count});
    return BackPackDataModel::instance().getUnitNum(cost) >= cost->count;
}

auto progress(const EquipDto& equip) { return std::tuple(equip.grade, equip.quality, equip.factorLv); }

} // namespace

EquipFXVO::EquipFXVO(const PetDto& hero, Ref<EquipDto> equip)
    : equip(std::move(equip)), petStaticid(hero.staticId), petGade(hero.grade) {}

void EquipFXVO::check() {
    isQualityTips = canAdvance() && std::ranges::all_of(equip->tenseiNeedItem, isHeld);
    isStarTips = !isStarMax() && std::ranges::all_of(equip->factorNeedItem, isHeld);
}

int EquipFXVO::tipsIndex() const { return isQualityTips || (isStarTips && petGade >= equip->factorGradeLimit); }

EquipDataModel& EquipDataModel::instance() { return Session::get<EquipDataModel>(); }

void EquipDataModel::fallIn() {
    records_.clear();
    previews_.clear();
    for (const auto& hero : PetTeamData::AllPetsList()) addRecords(*hero);
}

void EquipDataModel::resetTipsOfThePets(const std::vector<Ref<PetDto>>& heroes) {
    for (const auto& hero : heroes) {
        dropStalePreviews(*hero);
        std::erase_if(records_, [&](const EquipFXVO& record) { return record.petStaticid == hero->staticId; });
        addRecords(*hero);
    }
    checkTips(true);
}

void EquipDataModel::addRecords(const PetDto& hero) {
    for (const auto& equip : present(hero.equips)) records_.emplace_back(hero, equip);
}

void EquipDataModel::dropStalePreviews(const PetDto& changed) {
    for (const auto& before : records_) {
        if (before.petStaticid != changed.staticId) continue;
        const auto now = PetUtil::getEquipFromePet(changed, before.equip->part);
        if (!now || progress(*now) != progress(*before.equip)) previews_.erase({changed.staticId, before.equip->part});
    }
}

bool EquipDataModel::checkTips(bool isChecknews) {
    if (!isChecknews) return hasTips_;
    for (auto& record : records_) record.check();
    hasTips_ = std::ranges::any_of(records_, &EquipFXVO::isTips);
    return hasTips_;
}

std::vector<Ref<ZizodItemDto>> EquipDataModel::getEquipExpItemList(const std::string& itemIds) {
    std::vector<Ref<ZizodItemDto>> items;
    for (int id : wholeNumbers(itemIds, ',')) items.push_back(GameInfo::instance().fre_used_items.row(id));
    return present(items);
}

Ref<EquipDto> EquipDataModel::getNextStarEquipBy(const PetDto& hero, int part) const {
    const auto found = previews_.find({hero.staticId, part});
    return found == previews_.end() ? nullptr : found->second;
}

void EquipDataModel::pushEquipToCache(Ref<EquipDto> preview, const PetDto& hero) {
    previews_[{hero.staticId, preview->part}] = preview;
}

std::vector<Ref<PackUnitDto>> EquipDataModel::getPetteamEquipsNeedItem() {
    std::vector<Ref<PackUnitDto>> needs;
    for (const auto& hero : PetTeamData::defaultHeroes()) {
        for (const auto& equip : present(hero->equips)) {
            const EquipFXVO piece(*hero, equip);
            if (piece.canAdvance())
                needs.insert(needs.end(), equip->tenseiNeedItem.begin(), equip->tenseiNeedItem.end());
            if (!piece.isStarMax())
                needs.insert(needs.end(), equip->factorNeedItem.begin(), equip->factorNeedItem.end());
        }
    }
    std::erase_if(needs, [](const auto& need) { return !need || need->staticId == MONEY_ID; });
    return needs;
}

bool EquipDataModel::isOnPetteamByStaticid(int staticId) {
    return bool(firstWith(getPetteamEquipsNeedItem(), &PackUnitDto::staticId, staticId));
}

} // namespace zizod

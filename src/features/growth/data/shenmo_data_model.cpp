#include "features/growth/data/shenmo_data_model.h"

#include "shell/on.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "shell/records/rows.h"
#include "shell/session.h"

namespace zizod {

ShenmoDataModel& ShenmoDataModel::instance() { return Session::get<ShenmoDataModel>(); }

void ShenmoDataModel::onGedSoulInfoCallback(Ref<GodSoulInfoDto> reply) {
    info_ = std::move(reply);
    post(GOD_SOUL_DATA_COMPLETE);
}

Ref<PackUnitDto> ShenmoDataModel::getShengeDto() const {
    if (!info_) return {};
    auto costs = itemsOf<PackUnitDto>(info_->upLvPay);
    std::erase_if(costs, [](const auto& cost) { return cost->staticId == GameInfo::MONEY_ID; });
    return costs.empty() ? nullptr : costs.back();
}

Ref<StaticPlayerRole> ShenmoDataModel::Fashion() const {
    return info_ ? GameInfo::instance().getFashionById(info_->inFashionId) : nullptr;
}

void ShenmoDataModel::updataFasionTimeByPackRoleDto(const PackRoleDto& unit) {
    if (!info_ || !unit.role) return;
    if (!info_->fashionInfos) info_->fashionInfos = make<ListDto>();
    auto owned = firstWith(itemsOf<FashionInfoDto>(info_->fashionInfos), &FashionInfoDto::id, unit.role->id);
    if (!owned) {
        owned = make<FashionInfoDto>();
        info_->fashionInfos->items.emplace_back(owned);
    }
    owned->id = unit.role->id;
    owned->time = unit.time;
    owned->received = unit.received;
}

void ShenmoDataModel::godSoulChanged(const GodSoulNotify& push) {
    if (info_) info_->displayOldLv = push.displayOldLv;
}

void ShenmoDataModel::fashionChanged(const ChangeFashionDto& push) {
    if (info_) info_->inFashionId = push.inFashionId;
    const auto player = PlayerInfo::playerDto();
    if (player && Fashion()) player->roleId = push.inFashionId;
    post(PlayerInfo::UPDATA_FASHION_FOR_CIRT);
}

} // namespace zizod

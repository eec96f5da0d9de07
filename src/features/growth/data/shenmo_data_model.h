#pragma once

#include "messages/backpack.h"
#include "messages/fashion.h"

namespace zizod {

/// The player's god soul and the fashions that the player owns.
class ShenmoDataModel {
public:
    static constexpr auto GOD_SOUL_DATA_COMPLETE = "ShenmoEvent.GOD_SOUL_DATA_COMPLETE";

    static ShenmoDataModel& instance();

    /// None until the login's summary has brought it.
    Ref<GodSoulInfoDto> GodSoulInfo() const { return info_; }
    void onGedSoulInfoCallback(Ref<GodSoulInfoDto> reply);
    /// The item, other than gold, that one fostering costs.
    Ref<PackUnitDto> getShengeDto() const;
    /// The worn fashion, or none.
    Ref<StaticPlayerRole> Fashion() const;
    /// Adds a fashion to the owned ones, or renews its time.
    void updataFasionTimeByPackRoleDto(const PackRoleDto& unit);

    // What the server pushes.
    void godSoulChanged(const GodSoulNotify& push);
    void fashionChanged(const ChangeFashionDto& push);

private:
    Ref<GodSoulInfoDto> info_;
};

} // namespace zizod

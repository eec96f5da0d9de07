#pragma once

#include "base/scope.h"
#include "messages/backpack.h"
#include "messages/fashion.h"

#include <vector>

namespace zizod {

/// What fashions add to each hero.
struct FashionBonus {
    int64_t attack = 0, hp = 0, armor = 0, backHp = 0;
};

/// The player's god soul and the fashions that the player owns.
class ShenmoDataModel {
public:
    static constexpr auto GOD_SOUL_DATA_COMPLETE = "ShenmoEvent.GOD_SOUL_DATA_COMPLETE";
    /// A fashion that was lent for a time is gone.
    static constexpr auto FASHION_RAN_OUT = "ShenmoEvent.FASHION_RAN_OUT";

    static ShenmoDataModel& instance();

    /// None until the login's summary has brought it.
    Ref<GodSoulInfoDto> GodSoulInfo() const { return info_; }
    /// Asks for it, unless it is here or on its way. `GOD_SOUL_DATA_COMPLETE` tells of its arrival.
    void requestGodSoulInfo();
    void onGedSoulInfoCallback(Ref<GodSoulInfoDto> reply);
    /// The soul after a fostering, in silence: the scene shows the way there first.
    void fostered(Ref<GodSoulInfoDto> reply);

    /// The item, other than gold, that one fostering costs.
    Ref<PackUnitDto> getShengeDto() const;
    /// All four tracks have their highest level.
    bool isShenmoLvMax() const;

    /// The worn fashion, or none.
    Ref<StaticPlayerRole> Fashion() const;
    /// All that there are for the player's gender, owned or not.
    std::vector<Ref<StaticPlayerRole>> StaticFashions() const;
    /// None for a fashion that the player doesn't own.
    Ref<FashionInfoDto> findFashionById(int id) const;
    /// The sum of all that the player owns, worn or not. Those of the other gender add nothing.
    FashionBonus getAllFashionParam() const;

    /// Adds a fashion to the owned ones, or renews its time.
    void updateFashionTime(const PackRoleDto& unit);
    void bought(const BuyFashionDto& reply);
    /// The player wears another fashion: the answer to a change and the server's push.
    void fashionChanged(const ChangeFashionDto& change);
    void godSoulChanged(const GodSoulNotify& push);

private:
    /// Takes away the fashions whose time is over, and waits for the next.
    void endFashions();

    Ref<GodSoulInfoDto> info_;
    bool isCalling_ = false;
    Task nextEnd_;
};

} // namespace zizod

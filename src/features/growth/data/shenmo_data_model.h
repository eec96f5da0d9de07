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

    /// None until the login's summary has brought it.
    static Ref<GodSoulInfoDto> GodSoulInfo() { return own().info; }
    /// Asks for it, unless it is here or on its way. `GOD_SOUL_DATA_COMPLETE` tells of its arrival.
    static void requestGodSoulInfo();
    static void onGedSoulInfoCallback(Ref<GodSoulInfoDto> reply);
    /// The soul after a fostering, in silence: the scene shows the way there first.
    static void fostered(Ref<GodSoulInfoDto> reply);

    /// The item, other than gold, that one fostering costs.
    static Ref<PackUnitDto> getShengeDto();
    /// All four tracks have their highest level.
    static bool isShenmoLvMax();

    /// The worn fashion, or none.
    static Ref<StaticPlayerRole> Fashion();
    static bool isMyFashion(int id);
    /// All that there are for the player's gender, owned or not.
    static std::vector<Ref<StaticPlayerRole>> StaticFashions();
    /// None for a fashion that the player doesn't own.
    static Ref<FashionInfoDto> findFashionById(int id);
    /// The look itself, of those that the player owns for his gender.
    static Ref<StaticPlayerRole> findStaticPlayerRoleById(int id);
    /// The sum of all that the player owns, worn or not. Those of the other gender add nothing.
    static FashionBonus getAllFashionParam();

    /// Adds a fashion to the owned ones, or renews its time.
    static void updateFashionTime(const PackRoleDto& unit);
    static void bought(const BuyFashionDto& reply);
    /// The player wears another fashion: the answer to a change and the server's push.
    static void fashionChanged(const ChangeFashionDto& change);
    /// Puts on what stands in for this look, if the player wears it and its time is over. The server says so, too.
    static void replaceIfOver(const StaticPlayerRole& look);
    static void godSoulChanged(const GodSoulNotify& push);

private:
    /// Takes away the fashions whose time is over, and waits for the next.
    static void endFashions();

    struct State {
        Ref<GodSoulInfoDto> info;
        bool isCalling = false;
        Task nextEnd;
    };
    static State& own();
};

} // namespace zizod

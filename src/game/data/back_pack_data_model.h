#pragma once

#include "game/data/pack_list_event.h"
#include "game/data/pack_unit.h"

#include <map>
#include <set>
#include <span>
#include <vector>

namespace zizod {

/// The client's copy of the backpack.
class BackPackDataModel {
public:
    /// Replaces the whole content at a login. Nothing is posted.
    static void backpackReceive(const ZizodBackpackDto& reply);
    /// Applies the change that a reply carries and posts `BACK_UPDATED`. Heroes in it go to the roster, fashions to the
    /// wardrobe. A missing change is nothing.
    static void update(const Ref<BackpackChangeDto>& change, bool checkHeroTips = true);
    /// Stores one unit that is no hero and posts `BACK_UPDATED`, without looking at the hints.
    static void updateByPackUnitDto(const Ref<PackUnitDto>& unit);

    /// How many stacks the server lets the backpack hold.
    static int capacity() { return own().capacity; }
    static void capacity(int stacks) { own().capacity = stacks; }
    /// Full means more stacks than the capacity.
    static bool isFull() { return std::ssize(own().units) > own().capacity; }

    /// All units by their pack id.
    static const std::map<std::string, Ref<PackUnitDto>>& packDic() { return own().units; }
    static Ref<PackUnitDto> getPackUnitDto(const std::string& packId);
    static Ref<PackUnitDto> getPackUnitDtoByStaticId(int staticId);
    static Ref<ZizodPackItemDto> getZizodBackpackDto(int itemId);

    /// The amount of an item over all its stacks.
    static int getItemNum(int itemId);
    /// How many the backpack holds of what a need record asks for; the record's own count is not read.
    static int getUnitNum(const Ref<PackUnitDto>& need);
    /// The count of a stack of items, and 1 for anything else.
    static int getCountByPackUnitDto(const Ref<PackUnitDto>& unit);
    static int getStrengthPotionCount();
    /// The amount of the item that fostering the god soul costs.
    static int getShengeCount();
    /// The amount of the universal star item, and a stack of it.
    static int getPetAllPower();
    static Ref<ZizodPackItemDto> getPetAllPowerDto();
    /// How many fragments of this hero the universal star items are worth.
    static int getOmnipotentRateCountByPet(const PetDto& hero);

    static std::vector<Ref<PackRuneDto>> getRuneList();
    static std::vector<Ref<ZizodPackItemDto>> getPotionList();
    static std::vector<Ref<ZizodPackItemDto>> getFoodList();
    /// What can be fed to a rune, in the order in which it is offered.
    static std::vector<Ref<PackUnitDto>> getAdditional();

private:
    /// What a change has touched, which decides the hints that are checked again.
    struct Touched {
        bool heroes = false;
        std::set<PackClass> shelves;
    };

    static Touched apply(const BackpackChangeDto& change);
    static void reindex();
    static std::span<const Ref<PackUnitDto>> stacksOf(int thing);
    static void checkHints(const Touched& touched, bool checkHeroTips);

    struct State {
        int capacity = 0;
        std::map<std::string, Ref<PackUnitDto>> units;
        /// The same units by the id of their item, rune or hero: the hints ask for some thousand amounts after a
        /// change.
        std::map<int, std::vector<Ref<PackUnitDto>>> byThing;
    };
    static State& own();
};

} // namespace zizod

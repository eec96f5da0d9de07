#pragma once

#include "game/data/pack_list_event.h"
#include "game/data/pack_unit.h"
#include "shell/records/petbook_vo.h"

#include <array>
#include <map>
#include <set>
#include <span>
#include <vector>

namespace zizod {

/// Runes of the backpack that fit a hero's empty quality slots, and at most one slot whose rune can be merged.
struct RunesPutOnVO {
    static constexpr int RUNES_GROOVE = 6;

    Ref<PetDto> pet;
    std::array<Ref<PackRuneDto>, RUNES_GROOVE> runesList = {}; ///< By slot.
    bool isCompound = false;
    int compoundRuneIndex = -1;
};

/// What the player could do now with what the backpack holds.
struct BackPackHints {
    bool haveCallOutPet = false; ///< A hero can be called up from fragments.
    std::vector<RunesPutOnVO> runesPutOnList;
};

/// The client's copy of the backpack, and the hints that follow from comparing it with the player's heroes.
class BackPackDataModel {
public:
    static BackPackDataModel& instance();

    /// Replaces the whole content at a login. Nothing is posted.
    void backpackReceive(const ZizodBackpackDto& reply);
    /// Applies the change that a reply carries and posts `BACK_UPDATED`. Heroes in it go to the roster, fashions to the
    /// wardrobe. A missing change is nothing.
    void update(const Ref<BackpackChangeDto>& change, bool checkHeroTips = true);

    /// How many stacks the server lets the backpack hold.
    int capacity() const { return capacity_; }
    void capacity(int stacks) { capacity_ = stacks; }
    /// Full means more stacks than the capacity.
    bool isFull() const { return std::ssize(units_) > capacity_; }

    /// All units by their pack id.
    const std::map<std::string, Ref<PackUnitDto>>& packDic() const { return units_; }
    Ref<PackUnitDto> getPackUnitDto(const std::string& packId) const;
    Ref<PackUnitDto> getPackUnitDtoByStaticId(int staticId) const;
    Ref<ZizodPackItemDto> getZizodBackpackDto(int itemId) const;

    /// The amount of an item over all its stacks.
    int getItemNum(int itemId) const;
    /// How many the backpack holds of what a need record asks for; the record's own count is not read.
    int getUnitNum(const Ref<PackUnitDto>& need) const;
    /// The count of a stack of items, and 1 for anything else.
    static int getCountByPackUnitDto(const Ref<PackUnitDto>& unit);
    /// The amount of the item that fostering the god soul costs.
    int getShengeCount() const;
    /// The amount of the universal star item.
    int getPetAllPower() const;

    std::vector<Ref<PackRuneDto>> getRuneList() const;
    std::vector<Ref<ZizodPackItemDto>> getPotionList() const;
    /// What can be fed to a rune, in the order in which it is offered.
    std::vector<Ref<PackUnitDto>> getAdditional() const;
    /// The description of an item or a rune, with markup.
    static std::string getDecByDto(const Ref<Counted>& record);

    /// The results of the last check; `update` and the login run the checks.
    const BackPackHints& hints() const { return hints_; }

    const std::vector<RunesPutOnVO>& checkTheBackRunesPutOn();
    void checkCallablePets();
    /// A hero of the main team would rise to his next step of affection with the food that is held.
    bool feedingHelps(const PetbookVO& entry) const;
    bool feedingHelpsAnyone() const;
    /// Brings the fragment count of a hero that the player doesn't own up to date.
    void countFragments(PetbookVO& entry) const;
    /// Whether a rune has a recipe at all.
    static bool isCompound(const Ref<PackRuneDto>& rune);
    /// Whether the materials of a rune's recipe are held. Gold is not counted.
    bool CheckRuneCompound(const Ref<PackRuneDto>& rune) const;

private:
    /// What a change has touched, which decides the hints that are checked again.
    struct Touched {
        bool heroes = false;
        std::set<PackClass> shelves;
    };

    Touched apply(const BackpackChangeDto& change);
    void reindex();
    std::span<const Ref<PackUnitDto>> stacksOf(int thing) const;
    void checkHints(const Touched& touched, bool checkHeroTips);
    void checkSlots(const Ref<PetDto>& hero, const std::vector<Ref<PackRuneDto>>& runes);

    int capacity_ = 0;
    BackPackHints hints_;
    std::map<std::string, Ref<PackUnitDto>> units_;
    /// The same units by the id of their item, rune or hero: the hints ask for some thousand amounts after a change.
    std::map<int, std::vector<Ref<PackUnitDto>>> byThing_;
};

} // namespace zizod

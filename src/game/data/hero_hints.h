#pragma once

#include "messages/pet.h"
#include "shell/records/petbook_vo.h"

#include <array>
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

/// What the player could do now for his heroes with what the backpack holds. The backpack has it checked again when it
/// has changed.
class HeroHints {
public:
    /// A hero can be called up from fragments.
    static bool haveCallOutPet() { return own().haveCallOutPet; }
    static const std::vector<RunesPutOnVO>& runesPutOnList() { return own().runesPutOnList; }
    /// A hero can be called up, or a rune, a quality step or a star waits for one of the player's.
    static bool aHeroCanGrow();

    static const std::vector<RunesPutOnVO>& checkTheBackRunesPutOn();
    static void checkCallablePets();
    /// The fragments for his next star are held.
    static bool starIsPaidFor(const PetDto& hero);
    /// The player owns this hero, who likes a held food and can take it now.
    static bool canFeed(const PetbookVO& entry);
    static bool canFeedAnyone();
    /// Whether a rune has a recipe at all.
    static bool isCompound(const Ref<PackRuneDto>& rune);
    /// Whether the materials of a rune's recipe are held. Gold is not counted.
    static bool CheckRuneCompound(const Ref<PackRuneDto>& rune);

private:
    static void checkSlots(const Ref<PetDto>& hero, const std::vector<Ref<PackRuneDto>>& runes);

    struct State {
        bool haveCallOutPet = false;
        std::vector<RunesPutOnVO> runesPutOnList;
    };
    static State& own();
};

} // namespace zizod

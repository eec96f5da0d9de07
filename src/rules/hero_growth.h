#pragma once

#include "messages/equip.h"
#include "messages/pet.h"

#include <algorithm>

namespace zizod {

/// The fragments that a hero's next star costs; none when he has all his stars.
inline Ref<PackUnitDto> priceOfNextStar(const PetDto& hero) {
    return hero.star && hero.star->star != hero.star->maxStar ? hero.star->needItem : nullptr;
}

/// He can use so many `more` fragments beside those `owned`. What his last star leaves over would be lost.
inline bool takesFragments(const PetDto& hero, int owned, int more = 1) {
    const auto price = priceOfNextStar(hero);
    return price && (int64_t{hero.star->star} + 1 < hero.star->maxStar || int64_t{owned} + more <= price->count);
}

/// A slot of `quality->needRune` holds its gear.
inline bool isWorn(const Ref<PackRuneDto>& slot) { return slot && slot->rune && slot->rune->index > 0; }

/// He wears all that the next quality asks for.
inline bool mayAdvance(const PetDto& hero) {
    return hero.quality && !hero.quality->maxQuality && std::ranges::all_of(hero.quality->needRune, isWorn);
}

/// Why a rune of his can't be strengthened now, not yet translated; null while it can.
inline const char* whyNoRise(const EquipDto& piece, const PetDto& hero) {
    return piece.quality >= piece.maxQuality ? "到达最大品质"
           : piece.grade >= hero.grade       ? "不能超过英雄自身等级"
           : piece.grade >= piece.gradeLimit ? "已经达到最大等级"
                                             : nullptr;
}

/// No skill overtakes its hero.
inline bool mayRise(const PetSkillDto& own, const PetDto& hero) { return own.skill && own.skill->grade < hero.grade; }

/// Whose turn it is when all his skills are raised at once: the lowest one's, which is also the cheapest. None when all
/// wait for his level.
inline Ref<PetSkillDto> nextToRise(const PetDto& hero) {
    Ref<PetSkillDto> next;
    for (const auto& own : hero.skills)
        if (own && mayRise(*own, hero) && (!next || own->skill->grade < next->skill->grade)) next = own;
    return next;
}

} // namespace zizod

#pragma once

#include "base/event.h"
#include "shell/records/petbook_vo.h"

namespace zizod {

/// A hero was called up, has learnt something or has got fragments.
struct HeroEvent : Event {
    static constexpr auto CALLED_HERO = "HeroEvent.CALLED_HERO";
    static constexpr auto UP_SKILL = "HeroEvent.UP_SKILL";
    static constexpr auto EXCHANGE_ALL_POWER = "HeroEvent.EXCHANGE_ALL_POWER";

    explicit HeroEvent(std::string type, Ref<PetDto> hero = {}, Ref<PetbookVO> entry = {})
        : Event(std::move(type)), hero(std::move(hero)), herobookVo(std::move(entry)) {}

    Ref<PetDto> hero;
    Ref<PetbookVO> herobookVo;
};

/// A hero has put on a rune, or all that fit. `petDto` is the hero after the change.
struct WearRuneEvent : Event {
    static constexpr auto SHOW_ALTERATION = "WearRuneEvent.SHOW_ALTERATION"; ///< Before the backpack takes the change.
    static constexpr auto DIDWEAR_RUNE = "WearRuneEvent.DIDWEAR_RUNE";       ///< After it.

    WearRuneEvent(std::string type, Ref<PackRuneDto> rune, Ref<PetDto> hero, int slot = -1)
        : Event(std::move(type)), runeDto(std::move(rune)), petDto(std::move(hero)), grooveIndex(slot) {}

    Ref<PackRuneDto> runeDto;
    Ref<PetDto> petDto;
    int grooveIndex;
};

/// The player has chosen a hero in the hero picker.
struct PetSelectEvent : Event {
    static constexpr auto SELECTED_PET = "PetSelectEvent.SELECTED_PET";

    explicit PetSelectEvent(Ref<PetDto> hero) : Event(SELECTED_PET), param(std::move(hero)) {}

    Ref<PetDto> param;
};

} // namespace zizod

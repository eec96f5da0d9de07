#pragma once

#include "shell/notification.h"
#include "shell/records/petbook_vo.h"

namespace zizod {

/// A hero was called up, has learnt something or has got fragments.
struct HeroEvent {
    Ref<PetDto> hero = {};
    Ref<PetbookVO> herobookVo = {};

    static constexpr Notification<HeroEvent> CALLED_HERO{"HeroEvent.CALLED_HERO"};
    static constexpr Notification<HeroEvent> UP_SKILL{"HeroEvent.UP_SKILL"};
    static constexpr Notification<HeroEvent> EXCHANGE_ALL_POWER{"HeroEvent.EXCHANGE_ALL_POWER"};
};

/// A hero has put on a rune, or all that fit.
struct WearRuneEvent {
    Ref<PackRuneDto> runeDto = {};
    Ref<PetDto> petDto = {}; ///< The hero after the change.
    int grooveIndex = -1;

    /// Before the backpack takes the change, and after it.
    static constexpr Notification<WearRuneEvent> SHOW_ALTERATION{"WearRuneEvent.SHOW_ALTERATION"};
    static constexpr Notification<WearRuneEvent> RUNE_WORN{"WearRuneEvent.RUNE_WORN"};
};

} // namespace zizod

#pragma once

#include "messages/pet.h"

namespace zizod {

/// One hero of the hero book, owned or not.
struct PetbookVO : Counted {
    explicit PetbookVO(Ref<PetDto> pet = {}) : pet(std::move(pet)) {}

    /// The player has the fragments to call the hero up now.
    bool canCall() const { return !isHave && fragmentsSuffice; }
    /// The player owns the hero or has the level to meet it.
    bool isOpened() const;
    /// Neither the level nor the fragments lead to the hero yet.
    bool isLocked() const { return !isOpened() && !canCall(); }

    Ref<PetDto> pet;
    bool isHave = false;

    // The backpack keeps these three current while the hero is not owned.
    int haveNeedItem = 0;
    int needCount = 0;
    bool fragmentsSuffice = false;
};

} // namespace zizod

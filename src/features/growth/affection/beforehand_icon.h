#pragma once

#include "shell/records/petbook_vo.h"
#include "views/ui101.h"

namespace zizod {

/// The player's own record of a hero, else that of the book.
Ref<PetDto> heroOf(const PetbookVO& entry);

/// A hero of the book in the initiative overview: grey while he isn't owned, without a face while he is locked.
class BeforehandIcon : public UI101_L_icon_BeforhandIcon {
public:
    explicit BeforehandIcon(Ref<PetbookVO> entry);
};

} // namespace zizod

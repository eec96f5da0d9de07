#pragma once

#include "messages/pet.h"
#include "views/ui10081.h"

namespace zizod {

/// A hero's page in the bonds window: its role, its bonds, its combined skills and all its skills, one below the other.
class Yokes : public UI10081_L_YokesPanel {
public:
    explicit Yokes(const Ref<PetDto>& hero);

private:
    void append(const Ref<DisplayObject>& part);
};

} // namespace zizod

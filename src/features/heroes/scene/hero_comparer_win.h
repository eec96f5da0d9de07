#pragma once

#include "messages/pet.h"
#include "ui/window.h"
#include "views/ui10081.h"

namespace zizod {

/// A hero before and after a star or a quality step, side by side. Its origin is its middle.
class HeroComparerWin : public UI10081_L_hero_HeroCmparerWin {
public:
    /// The numbers are the frames of its title.
    enum Kind { QUALITY, STAR };

    HeroComparerWin(const Ref<PetDto>& before, const Ref<PetDto>& now, Kind kind);

    /// After a quality step, a light runs over the former portrait.
    void addEff();

private:
    Kind kind_;
};

/// The popup that carries a comparison in, before turning rays.
class HeroCompareAppear : public WindowBase {
public:
    HeroCompareAppear(Ref<PetDto> before, Ref<PetDto> now, HeroComparerWin::Kind kind);

private:
    void build() override;
    void resize() override;

    Ref<PetDto> before_, now_;
    HeroComparerWin::Kind kind_;
};

} // namespace zizod

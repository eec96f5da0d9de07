#pragma once

#include "messages/battle.h"
#include "shell/records/petbook_vo.h"
#include "ui/icons/pack_icon_panel.h"
#include "views/ui101.h"

namespace zizod {

/// One hero with its portrait, role and four skills. The card of a book entry counts the hero's fragments and calls it
/// up; any other only closes. It stands in a `HeroCallupWin` or in a pager.
class HeroCard : public UI101_L_hero_HeroCallupWin {
public:
    /// The event with which it asks whoever shows it to close.
    static constexpr auto CLOSE = "close";

    explicit HeroCard(const Ref<PetbookVO>& entry);
    explicit HeroCard(const Ref<PetDto>& hero);
    explicit HeroCard(const Ref<BattleMemberUnitDto>& unit);

    void hideIconScore();

private:
    HeroCard(const Ref<Counted>& portrayed, const Ref<PetDto>& hero);

    void showSkills(const Ref<PetDto>& hero);
    void showEntry();
    void callUp();
    void close();

    Ref<PetbookVO> entry_;
    Ref<PackIconPanel> portrait_;
};

} // namespace zizod

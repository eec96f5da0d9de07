/*
 * Draws one hero of the book as a tile, using the player's own record where there is one.
 * Ownership decides on the initiative points, while being opened decides on face, name, score and
 * quality. The icon control gets both states at construction, before it is given the hero.
 */
#include "features/growth/affection/beforehand_icon.h"

#include "features/common/big_pet_icon_control.h"
#include "game/data/hero_hints.h"
#include "game/data/pet_team_data.h"
#include "shell/gettext.h"

namespace zizod {
namespace {

class BeforehandIconControl : public BigPetIconControl {
public:
    BeforehandIconControl(const Ref<DisplayObject>& part, const PetbookVO& entry)
        : BigPetIconControl(part, entry.isHave), locked_(!entry.isOpened()) {}

private:
    Ref<Texture> getIcon(const PetDto& hero) const override {
        // A locked hero gets the picture for id 0 in place of his own.
        return locked_ ? Assets::getHeroIconPath(0) : BigPetIconControl::getIcon(hero);
    }

    bool locked_;
};

} // namespace

Ref<PetDto> heroOf(const PetbookVO& entry) {
    const auto own = PetTeamData::getPetByStaticId(entry.pet->staticId);
    return own ? own : entry.pet;
}

BeforehandIcon::BeforehandIcon(Ref<PetbookVO> entry) {
    const auto hero = heroOf(*entry);
    const bool open = entry->isOpened();
    name("hero" + std::to_string(hero->staticId));
    make<BeforehandIconControl>(icon, *entry)->data(hero);
    // Scores count from 1 and the pictures from 0: 3 selects index 2. A negative score is treated
    // as 0.
    icon->scoreMc->select(std::max(hero->score, 0) - 1);
    icon->scoreMc->visible(open);
    icon->quality->visible(open);
    // A locked hero shows the player level that opens him instead of his name.
    lvTxt->text(open ? hero->name : gettext("{0}级解锁", hero->limitPlayerGrade));
    isAction->visible(PetTeamData::isActionInDefTeam(*hero));
    points->visible(entry->isHave && hero->closeDto);
    if (hero->closeDto) points->pointTxt->text(hero->closeDto->fristPoint);
    canWear->select(1);
    canWear->visible(HeroHints::canFeed(*entry));
}

} // namespace zizod

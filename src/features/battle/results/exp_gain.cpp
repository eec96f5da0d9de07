/*
 * Animates gained experience on a progress bar, in one stage or, with a new level, in two.
 */
#include "features/battle/results/exp_gain.h"

#include "display/tween.h"
#include "game/data/pet_team_data.h"
#include "shell/gettext.h"
#include "shell/records/rows.h"
#include "ui/effects/effect.h"
#include "ui/icon.h"

namespace zizod {
namespace {

// Both ends are capped at `most`: from 80 to 130 with a maximum of 100, the bar runs from 80 to
// 100.
Tween& fill(ProgressBar& bar, int from, int to, int most) {
    bar.maximum(most);
    bar.value(std::min(from, most));
    return tween(bar.scope(), &bar, RewardStruct::STAGE_SECONDS)
        .number(bar.value(), std::min(to, most), [&bar](double value) { bar.value(value); });
}

} // namespace

void RewardStruct::tweenBar(const Ref<ProgressBar>& bar) const {
    // Going from 80 of 100 to 30 of 150 with a new level, it first runs from 80 to 100, then from
    // 0 to 30 of 150.
    Tween& first = fill(*bar, beforeExp, levelRose ? beforeMaxExp : afterExp, beforeMaxExp);
    if (levelRose) first.onEnd([&filled = *bar, *this] { fill(filled, 0, afterExp, afterMaxExp); });
}

HeroExpItem::HeroExpItem(const PetRewardResult& reward) : gain(reward, reward.afterMaxExp) {
    showIcon(icon, firstWith(PetTeamData::AllPetsList(), &PetDto::uniqueId, reward.uniqueId));
    expTxt->text(gettext("Exp+") + std::to_string(reward.addExp));
    lvlUp->visible(false);
    gain.tweenBar(expBar);
    if (!gain.levelRose) return;
    // Waits for the first stage, so the flash comes when the bar is full.
    after(scope(), RewardStruct::STAGE_SECONDS, [this] {
        lvlUp->visible(true);
        playOnce(UI10012::petLvlUpEffect, icon, {}, [this] { lvlUp->visible(false); });
    });
}

} // namespace zizod

/*
 * Shows up to five stars on a rune's icon, as many as its maxGrade, with those below its grade on
 * frame 0.
 */
#include "features/heroes/rune_stars.h"

#include "shell/layers.h"

namespace zizod {
namespace {

constexpr double ICON_SIZE = 160, STAR_SIZE = 28, STARS_TOP = 122;

} // namespace

RuneStars::RuneStars() {
    touchable(false);
    visible(false);
}

void RuneStars::show(const Ref<RuneDto>& rune) {
    const Ref<DisplayGroup> stars[] = {s0, s1, s2, s3, s4};
    const int reachable = rune ? std::min<int>(rune->maxGrade, std::size(stars)) : 0;
    visible(reachable > 0);
    if (reachable <= 0) return;
    for (int i = 0; i < std::ssize(stars); ++i) {
        stars[i]->visible(i < reachable);
        stars[i]->select(i < rune->grade ? 0 : 1);
    }
    // Centres the visible stars: three take 84 of 160, so the row starts at 38.
    place(design(ICON_SIZE - reachable * STAR_SIZE) / 2, design(STARS_TOP));
}

} // namespace zizod

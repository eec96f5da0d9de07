/*
 * Plays the level-up entrance, then slides in a row for each feature that the new level opens. The
 * level is read once in `build`, so the digits and the rows agree. After the last row it hands
 * over to `ExperienceData::showExperience`.
 */
#include "features/battle/results/level_up_win.h"

#include "controls/display_group.h"
#include "display/tween.h"
#include "features/activities/data/experience_data.h"
#include "features/battle/results/result_effects.h"
#include "features/common/digits.h"
#include "shell/gettext.h"
#include "shell/layers.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "shell/sound_manager.h"
#include "ui/animation/frame_tween.h"

#include <algorithm>

namespace zizod {
namespace {

using Config = ZizodConfigDto;

constexpr double rowsAfter = 1.7, slideSeconds = 0.1, rowGap = 6;
/// More would cover the words below, and are drawn smaller.
constexpr double roomForRows = 4;

// Holds pointers to config fields, so the levels are read when a list is made. The rows appear in
// this order, not sorted by level.
constexpr std::pair<int32_t Config::*, const char*> sysOpenMap[] = {
    {&Config::LV_LIMIT_1, "剧情副本"}, {&Config::LV_LIMIT_3, "附魔"},     {&Config::LV_LIMIT_4, "任务"},
    {&Config::LV_LIMIT_5, "神魂"},     {&Config::LV_LIMIT_6, "神秘商店"}, {&Config::LV_LIMIT_7, "召唤"},
    {&Config::LV_LIMIT_8, "技能"},     {&Config::LV_LIMIT_9, "竞技场"},   {&Config::LV_LIMIT_10, "金矿"},
    {&Config::LV_LIMIT_11, "装备"},    {&Config::LV_LIMIT_12, "角斗场"},  {&Config::LV_LIMIT_13, "活动副本"},
    {&Config::LV_LIMIT_14, "英雄"},
};

// The lower bound is excluded, the upper included: from 9 to 11 it lists features that open at 10
// and 11, but not at 9.
std::vector<std::string> featuresOpening(int above, int upTo) {
    std::vector<std::string> names;
    for (const auto& [gate, feature] : sysOpenMap)
        if (const int opens = GameInfo::config().*gate; opens > above && opens <= upTo)
            names.push_back(gettext(feature));
    return names;
}

} // namespace

void LevelUpWin::build() {
    const int level = PlayerInfo::level();
    // Touches pass through the view and so count as outside it, which closes the window.
    view->touchable(false);
    SoundManager::addEffectMusic(SoundStaticFinal::LEVEL_UP);
    showLevel(level);
    enterOnce(view->effect);
    // The `min` keeps the range from being empty: with 12 both before and now, it still looks
    // above 11 up to 12.
    after(scope(), rowsAfter, [this, level] { showItems(featuresOpening(std::min(levelBefore, level - 1), level)); });
}

void LevelUpWin::showLevel(int level) {
    const double medalWidth = design(230);
    const auto digits = digitRow(UI1008::numGroup, level);
    digits->alignPivot();
    // Only ever shrinks: digits twice as wide as the medal are scaled by 0.5, narrower ones keep
    // their size.
    if (digits->width() > medalWidth) digits->scale(medalWidth / digits->width());
    as<Container>(as<FrameTween>(view->effect->getAnimation("numEffect"))->tweenObject())->add(digits);
}

void LevelUpWin::showItems(const std::vector<std::string>& features) {
    for (size_t index = 0; index < features.size(); ++index) {
        const auto row = make<UI1008_L_openItem>();
        row->txt->autoScale(true);
        row->txt->text(gettext("{0}功能开启", features[index]));
        // Starts with its right edge at the view's left edge, and slides to 0 from there.
        row->place(-view->rows->x() - row->width(), index * (row->height() + rowGap));
        view->rows->add(row);
        tween(scope(), row, slideSeconds).delay(index * slideSeconds).xTo(0);
    }
    // Five rows are scaled by 4 / 5 = 0.8.
    if (features.size() > roomForRows) view->rows->scale(roomForRows / features.size());
    // Row three starts after 0.2 seconds and ends at 0.3, which is this delay for three rows.
    // Without rows it is 0.
    after(scope(), features.size() * slideSeconds, ExperienceData::showExperience);
}

} // namespace zizod

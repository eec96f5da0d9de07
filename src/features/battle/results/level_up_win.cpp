#include "features/battle/results/level_up_win.h"

#include "base/text.h"
#include "controls/display_group.h"
#include "display/tween.h"
#include "features/battle/results/result_effects.h"
#include "features/common/digits.h"
#include "shell/gettext.h"
#include "shell/layers.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "shell/sound_manager.h"
#include "ui/animation/frame_tween.h"

#include <algorithm>
#include <optional>

namespace zizod {
namespace {

using Config = ZizodConfigDto;

constexpr double rowsAfter = 1.7, slideSeconds = 0.1, rowGap = 6;
constexpr size_t mostOpenedRows = 2; ///< More would cover the words below. Several features share a row then.

constexpr std::pair<int32_t Config::*, const char*> sysOpenMap[] = {
    {&Config::LV_LIMIT_1, "剧情副本"},
    {&Config::LV_LIMIT_3, "附魔"},
    {&Config::LV_LIMIT_4, "任务"},
    {&Config::LV_LIMIT_5, "神魂"},
    {&Config::LV_LIMIT_6, "神秘商店"},
    {&Config::LV_LIMIT_7, "召唤"},
    {&Config::LV_LIMIT_8, "技能"},
    {&Config::LV_LIMIT_9, "竞技场"},
    {&Config::LV_LIMIT_10, "金矿"},
    {&Config::LV_LIMIT_11, "符文"},
    {&Config::LV_LIMIT_12, "角斗场"},
    {&Config::LV_LIMIT_13, "活动副本"},
    {&Config::LV_LIMIT_14, "英雄"},
    {&Config::LV_LIMIT_15, "英灵殿"},
    {&Config::LV_LIMIT_16, "命器"},
    {&Config::LV_LIMIT_17, "众神殿"},
    {&Config::LV_LIMIT_18, "排位赛"},
    {&Config::LV_LIMIT_19, "精英PK赛"},
    {&Config::LV_LIMIT_20, "8人争霸赛"},
    {&Config::PVP_MATCH_LEVEL, "锦标赛"},
    {&Config::EXPEDITION_OPEN_LEVEL_LIMIT, "远征"},
    {&Config::TEAM_BATTLE_LEVEL_LIMIT, "诸神之战"},
};

std::vector<std::string> featuresOpening(int above, int upTo) {
    std::vector<std::string> names;
    for (const auto& [gate, feature] : sysOpenMap)
        if (const int opens = GameInfo::config().*gate; opens > above && opens <= upTo)
            names.push_back(gettext(feature));
    return names;
}

/// None above the last gate.
std::optional<int> nextGateAfter(int level) {
    std::optional<int> next;
    for (const auto& [gate, feature] : sysOpenMap)
        if (const int opens = GameInfo::config().*gate; opens > level) next = std::min(next.value_or(opens), opens);
    return next;
}

} // namespace

void LevelUpWin::build() {
    const int level = PlayerInfo::level();
    view->touchable(false);
    SoundManager::addEffectMusic(SoundStaticFinal::LEVEL_UP);
    showLevel(level);
    enterOnce(view->effect);
    after(scope(), rowsAfter, [this, level] { listGains(level); });
}

void LevelUpWin::showLevel(int level) {
    const double medalWidth = design(230);
    const auto digits = digitRow(UI1008::numGroup, level);
    digits->alignPivot();
    if (digits->width() > medalWidth) digits->scale(medalWidth / digits->width());
    as<Container>(as<FrameTween>(view->effect->getAnimation("numEffect"))->tweenObject())->add(digits);
}

void LevelUpWin::listGains(int level) {
    slideIn(Gain::stamina, gettext("体力上限提升至{0}", PlayerInfo::playerDto()->maxStrength));
    listOpened(featuresOpening(std::min(levelBefore, level - 1), level));
    if (const auto next = nextGateAfter(level))
        slideIn(Gain::ahead, gettext("{0}级开启", *next) + "：" + join(featuresOpening(level, *next), "、"));
}

void LevelUpWin::listOpened(const std::vector<std::string>& features) {
    const size_t each = (features.size() + mostOpenedRows - 1) / mostOpenedRows;
    for (size_t first = 0; first < features.size(); first += each) {
        const auto begin = features.begin() + first, end = begin + std::min(each, features.size() - first);
        slideIn(Gain::opened, gettext("{0}功能开启", join(std::vector(begin, end), "、")));
    }
}

void LevelUpWin::slideIn(Gain gain, const std::string& text) {
    const int index = view->rows->count();
    const auto row = make<UI1008_L_openItem>();
    row->icon->select(int(gain));
    row->txt->autoScale(true);
    row->txt->text(text);
    row->place(-view->rows->x() - row->width(), index * (row->height() + rowGap));
    view->rows->add(row);
    tween(scope(), row, slideSeconds).delay(index * slideSeconds).xTo(0);
}

} // namespace zizod

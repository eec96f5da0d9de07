/*
 * Turns taps on the way out, the pass and auto buttons and the hero icons into calls on the
 * scene's helpers. The handlers keep nothing but a reference to the scene and, for hero touches,
 * one flag, so they look up the battle handle, the controller and the skill handle at the moment
 * of the tap. Passing, auto-play and casting are first checked against a skill in use and the
 * cards already laid.
 */
#include "features/battle/handles/battle_buttons.h"

#include "controls/tap.h"
#include "controls/way_out.h"
#include "display/touch.h"
#include "features/battle/handles/battle_controller.h"
#include "features/battle/scene/battle_scene.h"
#include "features/common/tips_panel_util.h"
#include "ui/notice.h"

#include <algorithm>

namespace zizod {
namespace {

constexpr auto takeCardBackFirst = "请先取消已放牌";
/// The logic of the skills that keep a hero, or a whole side, from casting.
constexpr int sealing = 209, silencing = 120;

void leave(BattleScene& scene) {
    const bool expedition = scene.battleType() == BattleType::serverRun &&
                            scene.battleTypeClassification() == PvpBattleDto::PvpBattleType_Expedition;
    if (expedition) return red("远征不允许退出");
    scene.battleHandle()->showPullOutTip();
}

void pass(BattleScene& scene) {
    // Two laid cards are a move being sent, so passing is barred then; a single laid card does not
    // stand in the way.
    if (!scene.skillHandle().inUse() && scene.controller().selectZizodArr().size() < 2) scene.battleHandle()->pass();
}

void toggleAuto(BattleScene& scene) {
    BattleController& input = scene.controller();
    scene.ui().autoBtn->isSelected(scene.myAuto()); // It has flipped by itself, also where that is refused.
    if (scene.skillHandle().inUse()) return;
    // A card that is merely held is let go below, but a laid one has to be taken back by the
    // player first.
    if (!input.selectZizodArr().empty()) return red(takeCardBackFirst);
    input.dropCurrentZizod();
    scene.myAuto(!scene.myAuto());
}

bool carries(const SkillBuffs& buffs, int logicId) {
    return std::ranges::count(buffs, logicId, [](const auto& buff) { return buff.skillDto->logicId; }) > 0;
}

bool isSealed(BattleScene& scene, const BattlePetIconPanel& icon) {
    // Sealing counts on the hero's own buffs, silencing on those of his side's leader, which bars
    // the whole side at once.
    return carries(icon.skillBuffs(), sealing) || carries(scene.side(icon.target()).leader().skillBuffs(), silencing);
}

void heroTapped(BattleScene& scene, const Ref<BattlePetIconPanel>& icon) {
    if (!icon->hero()->activeSkill) return;
    if (!icon->validActiveSkill()) {
        TipsPanelUtil::showHeroIntrinsicSkillTipsByBattle(*icon->hero(), icon, true, scene.openActiveSkill());
        if (scene.openActiveSkill() && icon->target() == Who::my && isSealed(scene, *icon)) red("技能被封印了");
        return;
    }
    if (icon->target() != Who::my) return;
    if (!scene.controller().selectZizodArr().empty()) return red(takeCardBackFirst);
    if (!icon->canActiveSkill()) return red("封禁主动技能一个回合");
    scene.skillHandle().activeSkillHandle(icon->hero());
}

} // namespace

void connectBattleButtons(BattleScene& scene) {
    wayOut(scene.ui().backBtn, [&scene] { leave(scene); });
    tap(scene.ui().passBtn, [&scene] { pass(scene); });
    tap(scene.ui().autoBtn, [&scene] { toggleAuto(scene); });
    // The touch that picks a hero for a skill, or ends the picking, is no tap of ours.
    scene.petSprite->addEventListener(scene.scope(), "touch", [&scene, ours = false](TouchEvent& touch) mutable {
        // Tested when the finger comes down and again when it lifts: a skill that starts or ends
        // in between makes one of the two false.
        const bool free = !scene.skillHandle().inUse() && scene.petSprite->touchable();
        if (touch.phase == Phase::began) ours = free;
        const auto icon = as<BattlePetIconPanel>(touch.object());
        if (touch.phase == Phase::ended && ours && free && icon && touch.over(icon)) heroTapped(scene, icon);
    });
}

} // namespace zizod

/*
 * Shows the selected piece with its next star, or alone once it has all of them, and sends the
 * requests that raise or lower it. The next star's numbers come from a cache; when they are
 * missing, they are asked for and the panel fills itself again after the reply. Replies to raising
 * and lowering go through `takePiece`, which also stores the preview for the step that follows.
 */
#include "features/items/equipment/equip_up_star_panel.h"

#include "connector/actions/equip_action.h"
#include "connector/ask.h"
#include "controls/tap.h"
#include "game/data/equip_data_model.h"
#include "game/price.h"
#include "shell/layers.h"
#include "shell/sound_manager.h"
#include "ui/effects/effect.h"
#include "ui/notice.h"
#include "ui/tip_win.h"

namespace zizod {
namespace {

constexpr size_t MOST_MATERIALS = 5;
constexpr double PANEL_WIDTH = 1050;

} // namespace

EquipUpStarPanel::EquipUpStarPanel() {
    name("EquipUpStarPanel");
    add(normal_);
    add(highest_);
    for (const auto& picture : {normal_->oldIcon, normal_->newIcon, highest_->icon}) bob(picture);
    highest_->autoDown->upStarBtn->isEnabled(false);
    tap(normal_->autoDown->upStarBtn, [this] { raise(); });
    for (const auto& button : {normal_->autoDown->dowmStarBtn, highest_->autoDown->dowmStarBtn})
        tap(button, [this] { confirmLowering(); });
}

void EquipUpStarPanel::fill() {
    normal_->visible(!isStarMax());
    highest_->visible(isStarMax());
    if (!isStarMax()) return fillNextStar();
    showPicture(highest_->icon, *piece_);
    showStars(highest_->star, *piece_);
}

void EquipUpStarPanel::fillNextStar() {
    showPicture(normal_->oldIcon, *piece_);
    showPicture(normal_->newIcon, *piece_);
    showStars(normal_->oldStar, *piece_);
    ParamItem::addParamsToUI(*piece_, normal_->oldParams);
    normal_->autoDown->dowmStarBtn->isEnabled(piece_->factorLv > 0);

    const auto& price = piece_->factorNeedItem;
    // Takes the first five entries of a longer price; the smaller size keeps the range inside a
    // shorter one.
    materials_.show({price.begin(), price.begin() + std::min(price.size(), MOST_MATERIALS)});
    const auto& row = normal_->autoDown->packingMateral;
    // The row must be filled first, as its width counts here. Unscaled, a row 450 wide whose
    // bounds start at 0 gets x 300 in the panel of 1050.
    row->x((design(PANEL_WIDTH) - row->width()) / 2 - row->ownBounds().x);

    const auto preview = EquipDataModel::getNextStarEquipBy(*hero_, piece_->part);
    normal_->newStar->visible(bool(preview));
    normal_->newParams->visible(bool(preview));
    // The next star stays hidden until the reply fills the panel again.
    if (!preview) return askPreview();
    showStars(normal_->newStar, *preview);
    ParamItem::addParamsToUI(*preview, normal_->newParams);
}

void EquipUpStarPanel::askPreview() {
    // Asks once for each piece record. Without this a reply that brings no preview would lead from
    // `fill` back here and ask endlessly.
    if (std::exchange(asked_, piece_) == piece_) return;
    // The hero is captured by himself, so the preview is stored for the one asked about even if
    // another has been selected meanwhile.
    ask(EquipAction::previewFactor(hero_->staticId, piece_->part), "请求符文升星预览")
        .apply([hero = hero_](auto& reply) {
            if (reply.equip) EquipDataModel::pushEquipToCache(reply.equip, *hero);
        })
        .then(scope(), [this] { fill(); });
}

void EquipUpStarPanel::raise() {
    // Both refusals come before the request, the hero's grade first, so nothing is sent when one
    // applies.
    if (hero_->grade < piece_->factorGradeLimit) return red("需要英雄{0}级才能觉醒", piece_->factorGradeLimit);
    if (!materials_.isEnough()) return red("材料不足");
    ask(EquipAction::factor(hero_->staticId, piece_->part), "请求武器升星")
        .apply([heroId = hero_->staticId](auto& reply) {
            takePiece(heroId, reply.equip, changeIn(reply.petOrItemDto), reply.nextFactorEquip);
        })
        .then(scope(), [this] {
            if (isStarMax()) playOnce(UI10086::eff_MaxStarEff, highest_->effect, {});
            dispatchEventWith(EquipEvent::STAR_RAISED);
            SoundManager::addEffectMusic(SoundStaticFinal::EQUIP_UP_START);
        });
}

// Hero and piece are captured with the question: the answer lowers the piece whose price was
// shown, whatever is selected by then.
void EquipUpStarPanel::confirmLowering() {
    confirmPrice(gettext("降星需要花费{0}钻石", piece_->unFactorUsePoint), diamonds(piece_->unFactorUsePoint),
                 Callback<>(scope(), [this, heroId = hero_->staticId, piece = piece_] { lower(heroId, piece); }),
                 {.text = "钻石不足"});
}

void EquipUpStarPanel::lower(int heroId, Ref<EquipDto> piece) {
    ask(EquipAction::unFactor(heroId, piece->part), "请求符文降级星数")
        .apply([heroId, piece](auto& reply) {
            // The piece as it was serves as the preview: after going from 3 stars to 2, its next
            // star is the old record.
            takePiece(heroId, reply.equip, changeIn(reply.petOrItemDto), piece);
            if (reply.petOrItemDto) TipWin::goodsTween(reply.petOrItemDto->addPackUnit);
        })
        .then(scope(), [] { SoundManager::addEffectMusic(SoundStaticFinal::EQUIP_DOWN_START); });
}

} // namespace zizod

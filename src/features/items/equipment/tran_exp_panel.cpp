/*
 * Switches between two forms for raising a piece: a general one is strengthened for gold, a
 * special one is fed through the Feeder. fill picks the form from the current piece and hands it
 * prices or experience. The gold buttons go through strengthen, which checks level and money
 * before it asks the server. Feeding goes through the callbacks of makeFeeder, which ask
 * admitsFood and report a rise.
 */
#include "features/items/equipment/tran_exp_panel.h"

#include "connector/actions/equip_action.h"
#include "connector/ask.h"
#include "controls/tap.h"
#include "features/items/open_items.h"
#include "game/data/equip_data_model.h"
#include "game/price.h"
#include "rules/hero_growth.h"
#include "shell/records/game_info.h"
#include "shell/sound_manager.h"
#include "ui/notice.h"

namespace zizod {

TranExpPanel::TranExpPanel() {
    name("TranExpPanel");
    add(goldForm_);
    add(foodForm_);
    tap(goldForm_->upBtn,
        [this] { strengthen(EquipAction::updateGeneralEquip(hero_->staticId, piece_->part), "请求强化普通符文"); });
    tap(goldForm_->fastUpBtn, [this] {
        strengthen(EquipAction::batchUpdateGeneralEquip(hero_->staticId, piece_->part), "请求一键强化普通符文");
    });
}

void TranExpPanel::fill() {
    goldForm_->visible(!isSpecial());
    foodForm_->visible(isSpecial());
    isSpecial() ? fillFoodForm() : fillGoldForm();
}

void TranExpPanel::fillGoldForm() {
    // A hold begun on a special piece must not go on once a general one is shown.
    feeder_->endHold();
    showGoldCost(goldForm_, isQualityMax() ? std::nullopt : std::optional(piece_->updateMoney));
    goldForm_->upBtn->isEnabled(!isQualityMax());
    goldForm_->fastUpBtn->isEnabled(!isQualityMax());
    goldForm_->tips->text(gettext(isQualityMax() ? "符文已经到达最高品质" : "可快速提升符文等级"));
}

// The piece's grade must be below the hero's: 30 of 30 is refused, 29 passes. The fast button is
// checked against the same single updateMoney. The reply is applied with a copied hero id, without
// touching the panel; event and sound are bound to the panel's scope.
void TranExpPanel::strengthen(const Request<ForgingEquipDto>& request, const char* loadingText) {
    if (piece_->grade >= hero_->grade) return red("不能超过英雄自身等级");
    if (!canPay(gold(piece_->updateMoney), {.text = "金币不足"})) return;
    ask(request, loadingText)
        .apply([heroId = hero_->staticId](auto& reply) { takePiece(heroId, reply.equip, reply.backpackChange); })
        .then(scope(), [this] {
            dispatchEventWith(EquipEvent::UPDATE_GENERAL);
            SoundManager::addEffectMusic(SoundStaticFinal::EQUIP_INTENSIFY);
        });
}

void TranExpPanel::fillFoodForm() {
    const auto& config = GameInfo::config();
    const bool jewelry = piece_->part == EquipDto::EquipPart_Jewelry;
    feeder_->offer(
        EquipDataModel::getEquipExpItemList(jewelry ? config.EQUIP_EXP_ITME_ID_5 : config.EQUIP_EXP_ITME_ID_6));
    feeder_->serve(
        {{{"petId", hero_->packId}, {"part", std::to_string(piece_->part)}}, piece_->exp, piece_->updateExp});
}

bool TranExpPanel::admitsFood() const {
    const char* const refusal = whyNoRise(*piece_, *hero_);
    if (refusal) red(refusal);
    return !refusal;
}

// Runs while the members are being initialised, so foodForm_ must be declared before feeder_. The
// callbacks read feeder_ and piece_ only when called.
Ref<Feeder> TranExpPanel::makeFeeder() {
    const auto began = [this](Ref<ZizodPackItemDto> stock) {
        // An empty stock leads to its sources and stops here, without admitsFood and the notice it
        // may show.
        if (stock->count == 0) openItemSources(stock);
        return stock->count > 0 && admitsFood();
    };
    const auto takesMore = [this] {
        if (!admitsFood()) {
            feeder_->endHold();
            return false;
        }
        fedPiece_ = piece_;
        return true;
    };
    // The player may have turned to another piece meanwhile, so part and hero must still match. A
    // rise from grade 11 to 12 posts the event; more experience within 11 doesn't. takesMore must
    // have set fedPiece_ before.
    const auto fed = [this] {
        if (piece_->part == fedPiece_->part && piece_->petId == fedPiece_->petId && piece_->grade > fedPiece_->grade)
            dispatchEventWith(EquipEvent::EXPERIENCE_FED);
    };
    const auto& form = foodForm_;
    return make<Feeder>(form->expBar,
                        std::vector<Feeder::Place>{{form->icon0, form->expTxt0},
                                                   {form->icon1, form->expTxt1},
                                                   {form->icon2, form->expTxt2},
                                                   {form->icon3, form->expTxt3}},
                        Feeder::Rules{.experience = &ZizodItemDto::equipExpValue,
                                      .sound = SoundStaticFinal::RUNE_EXP,
                                      .began = began,
                                      .takesMore = takesMore,
                                      .fed = fed});
}

void TranExpPanel::onDispose() {
    feeder_->dispose();
    ITranControl::onDispose();
}

} // namespace zizod

/*
 * Advances a piece to its next quality, from whichever of two forms fits it. fill shows the price
 * out of tenseiNeedItem, which costIn looks up by currency. Both buttons lead to advance, which
 * checks honours, quality and materials in that order. It asks materials_ as fill left it, so fill
 * must have run for the current piece.
 */
#include "features/items/equipment/up_equip_quality_control.h"

#include "connector/actions/equip_action.h"
#include "connector/ask.h"
#include "controls/tap.h"
#include "features/items/equipment/equip_comper_win.h"
#include "game/data/equip_data_model.h"
#include "game/price.h"
#include "shell/records/rows.h"
#include "shell/sound_manager.h"
#include "ui/notice.h"

namespace zizod {
namespace {

/// What special pieces are advanced with.
struct Honour {
    int currency;
    const char *icon, *source, *shortage;
};
constexpr Honour HONOURS[] = {{EquipDataModel::ITEM_ID3, "icon3", "勋章可在<角斗场>战斗中获得", "勋章不足"},
                              {EquipDataModel::ITEM_ID12, "icon12", "荣誉徽章可在<远征>战斗中获得", "荣誉徽章不足"}};

} // namespace

UpEquipQualityControl::UpEquipQualityControl() {
    name("UpEquipQualityControl");
    add(general_);
    add(special_);
    special_->num->isHtmlText(true);
    for (const auto& button : {general_->upBtn, special_->upBtn}) tap(button, [this] { advance(); });
}

// Empty if the price doesn't name the currency, and also at the highest quality, where nothing is
// left to pay.
std::optional<int> UpEquipQualityControl::costIn(int currency) const {
    const auto cost = firstWith(piece_->tenseiNeedItem, &PackUnitDto::staticId, currency);
    return cost && !isQualityMax() ? std::optional(cost->count) : std::nullopt;
}

// At the highest quality the general form speaks for both kinds.
void UpEquipQualityControl::fill() {
    const bool special = isSpecial() && !isQualityMax();
    special_->visible(special);
    general_->visible(!special);
    general_->isMax->visible(isQualityMax());
    showGoldCost(general_, costIn(EquipDataModel::MONEY_ID));
    const auto& price = piece_->tenseiNeedItem;
    // A special piece, or one at the highest quality, gets the empty range from begin to begin, so
    // the row is given no materials.
    materials_.show({price.begin(), isSpecial() || isQualityMax() ? price.begin() : price.end()});
    if (special) fillSpecialForm();
}

void UpEquipQualityControl::fillSpecialForm() {
    showGoldCost(special_, costIn(EquipDataModel::MONEY_ID));
    // The loop writes these texts only for a currency in the price, so without clearing them an
    // earlier piece's would stay.
    special_->num->text("");
    special_->title->text("");
    for (const Honour& honour : HONOURS) {
        const auto amount = costIn(honour.currency);
        special_->find(honour.icon)->visible(amount.has_value());
        if (!amount) continue;
        const bool enough = affordable({honour.currency, *amount});
        special_->num->text(redUnless(enough, (enough ? gettext("x") : "") + std::to_string(*amount)));
        special_->title->text(gettext(honour.source));
    }
}

void UpEquipQualityControl::advance() {
    // A currency missing from the price is asked for as 0. General pieces pass over these checks.
    for (const Honour& honour : HONOURS)
        if (isSpecial() && !canPay({honour.currency, costIn(honour.currency).value_or(0)}, {.text = honour.shortage}))
            return;
    if (isQualityMax()) return red("已经最大品质");
    if (!materials_.isEnough()) return red("进阶材料不足");
    ask(EquipAction::tensei(hero_->staticId, piece_->part), "符文请求进阶")
        .apply(
            [heroId = hero_->staticId](auto& reply) { takePiece(heroId, reply.equip, changeIn(reply.petOrItemDto)); })
        .then(scope(), [before = piece_](auto& reply) {
            // Here `before` is the piece as it was held at the time of the request. A reply
            // without a piece opens no window, but the sound still plays.
            if (reply.equip) openWindow<EquipComperWin>(before, reply.equip, EquipComperWin::UP_QUALITY);
            SoundManager::addEffectMusic(SoundStaticFinal::EQUIP_UP_QUALITY);
        });
}

} // namespace zizod

#pragma once

#include "controls/parts.h"
#include "display/container.h"
#include "display/ui_text_field.h"
#include "messages/equip.h"
#include "messages/pet.h"

namespace zizod {

/// What the equipment scene's panels post on themselves for it to celebrate, once roster and backpack have the reply.
struct EquipEvent {
    static constexpr auto UPDATE_GENERAL = "EquipEvent.UPDATE_GENERAL";
    /// Only when the feeding has brought a level.
    static constexpr auto EXPERIENCE_FED = "EquipEvent.DINK_EXPITEM_SPECIAL_CALL_BACK";
    static constexpr auto STAR_RAISED = "EquipEvent.UP_START";
};

/// A panel of the equipment scene, which does one kind of work on the selected piece.
class ITranControl : public Container {
public:
    /// Shows these records, and prices against what the player has now.
    void update(Ref<PetDto> hero, Ref<EquipDto> piece);

protected:
    virtual void fill() = 0;
    bool isSpecial() const { return piece_->type == EquipDto::EquipType_Special; }
    bool isQualityMax() const { return piece_->quality >= piece_->maxQuality; }

    Ref<PetDto> hero_;
    Ref<EquipDto> piece_;
};

/// Gives a reply's piece to its hero in the roster, whether or not the change of the backpack names him too, and
/// applies that. `preview` is the piece one star higher, where that is known.
void takePiece(int heroId, const Ref<EquipDto>& piece, const Ref<BackpackChangeDto>& change,
               const Ref<EquipDto>& preview = {});
Ref<BackpackChangeDto> changeIn(const Ref<PetOrItemDto>& bundle);

/// "x500" as markup, in red if the player has less gold.
std::string goldCostText(int amount);

/// Fills a panel's price tag; without an amount it is hidden.
template<class View> void showGoldCost(const View& view, std::optional<int> amount) {
    showAll({view->moneyBg, view->moneyicon, view->moneyTxt}, amount.has_value());
    view->moneyTxt->isHtmlText(true);
    view->moneyTxt->text(goldCostText(amount.value_or(0)));
}

} // namespace zizod

/*
 * Shows one card as a face with a fixed stack of effect slots above it. Setting the card is the
 * central path: it swaps the face if needed and takes the joker mark from the record, or disposes
 * the view if there is no card. The other setters remember a state and switch the slot or label
 * that belongs to it.
 */
#include "features/battle/scene/zizod_panel.h"

#include "shell/layers.h"
#include "ui/builder/common_uis.h"
#include "views/ui10011.h"

namespace zizod {

double ZizodPanel::uiWidth() { return design(134); }

double ZizodPanel::uiHeight() { return design(177); }

// Slots are added in the order of `Mark`, which thus decides what covers what. The card comes
// last, as its setter already uses the joker slot.
ZizodPanel::ZizodPanel(Ref<ZizodDto> card, int pos, CardKind type) : pos(pos), type(type) {
    for (auto& slot : marks_) add(slot = make<EffectSlot>());
    marks_[chosenMark]->place(middle().x, middle().y);
    zizodDto(std::move(card));
}

void ZizodPanel::zizodDto(Ref<ZizodDto> card) {
    card_ = std::move(card);
    if (!card_) dispose();
    if (disposed()) return;
    // Suit 1 and rank 12 give "P112". While the name stays the same, the face is kept and only the
    // joker mark is refreshed.
    const std::string faceName = "P" + std::to_string(card_->suit) + std::to_string(card_->rank);
    if (!face_ || face_->name() != faceName) {
        remove(std::exchange(face_, CommonUIs::createUI(faceName)), true);
        if (face_) face_->name(faceName);
        addAt(face_, 0);
    }
    tempJoker(card_->tempJoker);
}

void ZizodPanel::choose(bool on) { mark(chosenMark, chosen_ = on, "Battle.PlaceZizodEffect"); }

void ZizodPanel::tempJoker(bool on) {
    // Writes into the card's record, so whoever shares that record sees the flag too.
    if (card_) card_->tempJoker = on;
    mark(jokerMark, on, "Battle.TempJokerEffect");
}

void ZizodPanel::lock(bool on) {
    if (on == locked_) return;
    mark(lockMark, locked_ = on, "Status.Lock");
    touchable(!on);
}

void ZizodPanel::hidden(bool on) { mark(hiddenMark, covered_ = on, "Status.Hidden"); }

void ZizodPanel::cardTypePrompt(int handType) {
    promptedType_ = handType;
    // The label is built on the first positive type and from then on only shown or hidden.
    if (!prompt_ && handType > 0) {
        add(prompt_ = make<UI10011_L_CardTypePromptPanel>());
        prompt_->y(uiHeight() - prompt_->height());
    }
    if (!prompt_) return;
    prompt_->visible(handType > 0);
    prompt_->nameTxt->text(BattleSF::getModelName(handType));
}

void ZizodPanel::handleEffectId(HandleStyle style) {
    style_ = style;
    mark(styleMark, style != HandleStyle::none, BattleSF::numbered(BattleSF::ZIZOD_HANDLESTYLE, int(style)));
}

} // namespace zizod

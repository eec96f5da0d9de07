#pragma once

#include "features/battle/scene/battle_sf.h"
#include "features/battle/scene/effects.h"

namespace zizod {

class UI10011_L_CardTypePromptPanel;

/// One playing card with the marks of its states. It is one touch target, and knows neither rules nor its place on the
/// screen.
class ZizodPanel : public Container {
public:
    /// Its scale while it is dragged or placed.
    static constexpr double MOVE_SCALE = 1.4;
    /// The size of a card at rest.
    static double uiWidth();
    static double uiHeight();
    /// The middle of its face, in its own coordinates.
    static Point middle() { return {uiWidth() / 2, uiHeight() / 2}; }

    explicit ZizodPanel(Ref<ZizodDto> card, int pos = 0, CardKind type = CardKind::table);

    Ref<ZizodDto> zizodDto() const { return card_; }
    /// Without a card the view is disposed.
    void zizodDto(Ref<ZizodDto> card);
    /// The face; none for a card that doesn't exist.
    Ref<DisplayObject> zizod() const { return face_; }

    /// The player has tapped it, and it waits for a tap on a cell.
    bool choose() const { return chosen_; }
    void choose(bool on);
    /// It counts as a joker for now. The flag is that of its record.
    bool tempJoker() const { return card_ && card_->tempJoker; }
    void tempJoker(bool on);
    /// A locked card takes no touches.
    bool lock() const { return locked_; }
    void lock(bool on);
    bool hidden() const { return covered_; }
    void hidden(bool on);
    /// The hand type that is named at its lower edge; 0 for none.
    int cardTypePrompt() const { return promptedType_; }
    void cardTypePrompt(int handType);
    HandleStyle handleEffectId() const { return style_; }
    void handleEffectId(HandleStyle style);

    /// Its face alone, whatever glows round it.
    Rect ownBounds() const override { return {0, 0, uiWidth(), uiHeight()}; }
    Ref<DisplayObject> hit(Point own) override { return DisplayObject::hit(own); }

    int pos; ///< Its cell or slot.
    CardKind type;

private:
    /// From the bottom up.
    enum Mark { jokerMark, hiddenMark, lockMark, chosenMark, styleMark, markCount };

    void mark(Mark which, bool on, const std::string& look) { marks_[which]->loop(on ? look : ""); }

    Ref<ZizodDto> card_;
    Ref<DisplayObject> face_;
    std::array<Ref<EffectSlot>, markCount> marks_;
    Ref<UI10011_L_CardTypePromptPanel> prompt_;
    HandleStyle style_ = HandleStyle::none;
    int promptedType_ = 0;
    bool chosen_ = false, locked_ = false, covered_ = false;
};

} // namespace zizod

#pragma once

#include "features/battle/handles/line_preview.h"
#include "features/battle/handles/placement_hint.h"

namespace zizod {

struct PutZizodResult;
struct TouchEvent;

/// Turns the player's touches into moves. He lays two cards on the two ends of a line, one after the other, by dragging
/// each or by tapping it and then its cell. A laid card stays in his hand's record until the server has answered.
class BattleController {
public:
    explicit BattleController(BattleScene& scene);

    /// The cards laid in this turn, in their order, and the cell of each.
    const std::vector<Ref<ZizodPanel>>& selectZizodArr() const { return laid_; }
    const std::vector<int>& zizodIndexArr() const { return cells_; }

    /// The card that is held, or chosen by a tap.
    Ref<ZizodPanel> currentZizod() const { return current_; }
    /// Lets go of it; one that is being dragged goes back to where it lay.
    void dropCurrentZizod();

    /// Drops a card onto a cell, or without one into its slot. `done` runs when it lies.
    void returnPos(const Ref<ZizodPanel>& card, int cell = -1, std::function<void()> done = {});
    /// After a move that has failed: the first card stays, and another second one sends the move again.
    void takeBackSecondCard();
    /// The first card flies back into the hand, too. `done` runs when it lies there, at once if none was laid.
    void returnFirstCard(std::function<void()> done);
    /// Ends the turn's input. Two laid cards become the table's, unless the server names another move than theirs;
    /// any others are back in the hand at once. True when the move lies on the table.
    bool commit(const Ref<PutZizodResult>& move);
    /// The same where the player has made no move.
    void takeBackAll();

    PlacementHint& hint() { return hint_; }
    const PlacementHint& hint() const { return hint_; }
    LinePreview& preview() { return preview_; }

    // For the tutorial.

    /// The only hand type that the second card may make, and what happens once a card that makes another is back.
    int targetType = -1;
    std::function<void()> targetTypeErrorFun;
    /// Unless empty, the only cells and slots that take a card.
    std::vector<Ref<DisplayObject>> newbiePosArr;

private:
    void skillUseChanged();
    void touched(const TouchEvent& touch);
    void touchBegan(const Ref<DisplayObject>& object);
    void moved(Point finger);
    void drag(Point finger);
    void touchEnded();
    void hold(const Ref<ZizodPanel>& card);
    void choose();

    /// No card is laid, or the one that is has been taken up again.
    bool placesFirst() const { return laid_.empty() || current_ == laid_.front(); }
    Ref<DisplayObject> ownSlot() const;
    std::vector<Ref<DisplayObject>> candidates() const;
    void setCurrentCardPos(const Ref<DisplayObject>& target = {});

    void layFirst(const Ref<ZizodPanel>& card, int cell);
    void laySecond(const Ref<ZizodPanel>& card, int cell);
    void dropOn(const Ref<ZizodPanel>& card, int cell, std::function<void()> done);
    void sendMove();
    void forgetLaid();

    BattleScene& scene_;
    LinePreview preview_;
    PlacementHint hint_;
    std::vector<Ref<ZizodPanel>> laid_;
    std::vector<int> cells_;
    Ref<ZizodPanel> current_;
    Ref<DisplayObject> target_;
    std::optional<int> finger_;
    int moves_ = 0;
    Point began_; ///< Where the finger came down.
    bool dragged_ = false;
};

} // namespace zizod

#pragma once

#include "features/battle/scene/zizod_panel.h"
#include "rules/cards.h"

namespace zizod {

class BattleScene;

/// The places of the table or of one hand, and the cards that lie on them. Whatever it changes on the screen it also
/// changes in the scene's record. An index that it doesn't have holds nothing, and writing to it is `outOfStep`.
class CardRow {
public:
    virtual ~CardRow() = default;

    CardKind kind() const { return kind_; }
    int size() const { return int(views_.size()); }
    bool has(int index) const { return index >= 0 && index < size(); }
    /// How many cards lie here.
    int count() const;
    /// None for an empty place.
    Ref<ZizodPanel> at(int index) const { return has(index) ? views_[index] : nullptr; }
    const std::vector<Ref<ZizodPanel>>& views() const { return views_; }

    /// The layout's cell or slot, which is what a finger touches where no card lies.
    Ref<DisplayObject> getPos(int index) const { return has(index) ? markers_[index] : nullptr; }
    /// Which place a touched object is; -1 for none of these.
    int indexOf(const Ref<DisplayObject>& marker) const;
    /// The corner of a place, and that of a card which rests on it.
    Point getLocalPos(int index) const;
    Point cardPos(int index) const;
    /// From the corner of one place to the far corner of another.
    Rect getRectangle(int first, int last) const;
    Rect area() const { return getRectangle(0, size() - 1); }

    /// Deals: cards for empty places slide in from the right, the others are changed where they lie.
    void getZizod(const Cards& cards);
    /// Puts, changes or takes away one card, without motion.
    void replaceZizod(int index, Ref<ZizodDto> card);
    /// Sweeps these places, or all, off to the left. Locked cards stay.
    void clearZizod(const std::vector<int>& only = {});
    /// Says that this view, or none, now belongs to the place. Nothing moves.
    void maintainZizod(int index, Ref<ZizodPanel> view);
    void setTempJokerZizod(const std::vector<int>& indexes, bool on);
    /// Marks every card that a skill may pick here: none that is locked, and of the table only the inner nine.
    void showZizodEffectId(HandleStyle style);

    /// Forgets its cards, which the scene has taken off.
    virtual void reset();

protected:
    /// `places` holds the markers "pos0", "pos1" and so on.
    CardRow(BattleScene& scene, CardKind kind, const Container& places, int size);

    /// The list in the scene's record that it keeps in step.
    virtual Cards& record() const = 0;
    virtual const char* dealingSound(int cards) const = 0;
    virtual bool pickable(int /*index*/) const { return true; }
    /// Gives a card that was just put or changed the marks of its place.
    virtual void dress(ZizodPanel&) {}

    BattleScene& scene_;

private:
    bool checked(int index) const;

    CardKind kind_;
    std::vector<Ref<DisplayObject>> markers_;
    std::vector<Ref<ZizodPanel>> views_;
};

} // namespace zizod

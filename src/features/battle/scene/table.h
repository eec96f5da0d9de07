#pragma once

#include "features/battle/scene/card_row.h"

namespace zizod {

/// The five by five cells in the middle, numbered row by row, with the seals on those that are banned.
class Table : public CardRow {
public:
    static constexpr int SIDE = 5, CELLS = SIDE * SIDE;

    explicit Table(BattleScene& scene);

    bool banned(int cell) const;
    /// Draws the seals anew from the record's `banPoint`.
    void refreshBanTablePos();

    /// The five rows; the inner nine cells, and their three rows.
    std::vector<Rect> rowAreas() const;
    Rect innerArea() const { return getRectangle(SIDE + 1, CELLS - SIDE - 2); }
    std::vector<Rect> innerRowAreas() const;
    /// The stage in three bands: above the table, as high as the table, and below it.
    Rect bandAbove() const;
    Rect band() const;
    Rect bandBelow() const;

    /// Points at a move: pulsing markers on its two cells and on its two slots of the player's hand.
    void setPairLinePos(const PairLineData& move);
    void clearPairLinePos();

private:
    Cards& record() const override;
    const char* dealingSound(int cards) const override;
    bool pickable(int cell) const override;

    Ref<Container> seals_ = make<Container>();
    std::array<Ref<DisplayObject>, 4> hints_;
};

} // namespace zizod

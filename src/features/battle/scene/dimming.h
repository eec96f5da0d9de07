#pragma once

#include "display/container.h"

namespace zizod {

class BattleScene;

/// Darkens what the player need not look at. Its masks lie among the cards, so a card can be raised above them; a
/// touch on the dark has a `Mask` as its target.
class Dimming {
public:
    explicit Dimming(BattleScene& scene) : scene_(scene) {}

    /// Darkens each area but for the hole at the same place in the second list.
    Ref<Container> showMask(const std::vector<Rect>& areas, const std::vector<std::optional<Rect>>& holes = {});
    /// Darkens the table but for these cells.
    Ref<Container> showTableMask(const std::vector<int>& openCells);
    /// In place of all other masks, darkens the stage but for the cards of these lines.
    void showLinesMask(const std::vector<int>& lines);

    /// Takes that mask away, or all. The marker on a line's other end goes too.
    void clearMask(const Ref<Container>& mask = {});
    int count() const { return int(masks_.size()); }

private:
    BattleScene& scene_;
    std::vector<Ref<Container>> masks_;
};

namespace BattleSF {

/// The lighter veil behind banners and notices.
Ref<DisplayObject> defaultMask(Rect area);

} // namespace BattleSF

} // namespace zizod

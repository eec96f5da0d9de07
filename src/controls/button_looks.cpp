/*
 * Gives buttons their grey look through a filter and their pressed look through a matrix around
 * the normal drawing.
 */
#include "controls/button_looks.h"

#include "controls/color_matrix.h"
#include "controls/parts.h"
#include "display/painter.h"

namespace zizod {

void showGrey(DisplayObject& button, bool grey, const Ref<Filter>& look) {
    if (grey)
        button.filter(look);
    else if (button.filter() == look)
        button.filter(nullptr);
}

Ref<Filter> greyFilter() {
    // One shared object, because `showGrey` knows its own filter by comparing references.
    static const Ref<Filter> grey = Filter::colours(ColorMatrix().adjustSaturation(-100).to20Array());
    return grey;
}

void renderPressed(Container& button, Painter& painter) {
    constexpr double growth = 6;
    const Rect box = button.ownBounds();
    // The growth is divided by the box's sides below, so an empty box is drawn plainly. One of 100
    // by 50 becomes 106 by 56.
    if (box.empty()) return button.Container::render(painter);

    const Point middle = middleOf(box);
    painter.push(Matrix::moving(-middle.x, -middle.y)
                     .then(Matrix::placing(middle, 0, 1 + growth / box.width, 1 + growth / box.height)));
    button.Container::render(painter);
    painter.pop();
}

} // namespace zizod

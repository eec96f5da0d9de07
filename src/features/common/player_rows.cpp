/*
 * Helpers for rows of players: a head at a given scale and spot, and a place number in its colour.
 */
#include "features/common/player_rows.h"

#include "features/common/player_icon_panel.h"

namespace zizod {

void addHead(Container& holder, int roleId, double scale, Point at) {
    const auto head = make<PlayerIconPanel>(roleId);
    head->scale(scale);
    head->place(at.x, at.y);
    holder.add(head);
}

std::optional<uint32_t> medalColour(int place) {
    constexpr uint32_t MEDALS[] = {0xB89E29, 0x4D9EBC, 0xAA5E31};
    // Places count from 1, the table from 0. Place 0 or 4 gives no colour, and showPlace() falls
    // back to grey.
    return place >= 1 && place <= std::ssize(MEDALS) ? std::optional(MEDALS[place - 1]) : std::nullopt;
}

void showPlace(UITextField& field, int place) {
    constexpr uint32_t OTHERS = 0x68696C;
    field.text(place);
    field.color(medalColour(place).value_or(OTHERS));
}

} // namespace zizod

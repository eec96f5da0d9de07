/*
 * Converts between PlaceLink and its text "level|place:part": readLinks takes a whole list joined
 * by commas, toText writes a single entry.
 */
#include "rules/place_links.h"

#include "base/text.h"

namespace zizod {

std::string PlaceLink::toText() const {
    return std::to_string(level) + "|" + std::to_string(int(place)) + ":" + std::to_string(part);
}

std::vector<PlaceLink> readLinks(const std::string& text) {
    std::vector<PlaceLink> links;
    for (const std::string& entry : split(text, ',')) {
        const auto halves = split(entry, '|');
        if (halves.size() < 2 || halves[1].empty()) continue;
        auto place = split(halves[1], ':');
        // Ensures a second field, so "12|5" gives level 12, place 5, part 0.
        place.resize(2);
        links.push_back({toWhole(halves[0]), Place(toWhole(place[0])), toWhole(place[1])});
    }
    return links;
}

} // namespace zizod

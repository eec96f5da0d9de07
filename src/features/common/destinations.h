#pragma once

#include "rules/place_links.h"

namespace zizod {

/// Where a link of the server's leads, as a player reads it in a list.
struct Destination {
    PlaceLink link;
    std::string title = "", words = ""; ///< Translated.
    int opensAt = 0;                    ///< The level that the player still lacks for it, or 0.
    bool isOpen = false;                ///< He can go there now.
    bool leadsOn = false;               ///< Some places only inform.
};

/// The places that a text names. A stage that the campaign doesn't have is left out.
std::vector<Destination> destinationsOf(const std::string& text);

/// Opens the screen behind a link. One that is closed to the player says why.
void follow(const PlaceLink& link);
/// The same for all links of a text.
void followLinks(const std::string& text);

} // namespace zizod

#pragma once

#include <string>

namespace zizod {

/// Lets diamonds that the player has won fly into the bar of the city, if that is shown.
void flyDiamondsIntoCity(int amount);
/// The player's own name, figure and settings.
void openOwnInfo();
/// The monthly sign-in. An arrow points at `markedDay`, unless that is 0.
void openSignIn(int markedDay = 0);
/// The gifts for members of the web platform.
void openMembership();
/// Asks for a rating in the application store, where that is done and the player hasn't answered yet.
void openRatingPrompt(std::string title);

} // namespace zizod

#pragma once

#include "base/scope.h"

#include <string>
#include <vector>

namespace zizod {

/// Drives the program from a small text file, as a player would: see docs/tours.md. The loop ends with the tour, with
/// code 0 when every line went well. Chance follows $ZIZOD_SEED, and the date begins at $ZIZOD_DATE. With $ZIZOD_SPEED
/// time is stepped and runs up to so many times as fast, except while `awaitsServer`: a busy machine shall not make a
/// reply late.
void startTour(const std::string& file, std::function<bool()> awaitsServer = {});

/// A word of a program's own for its tours. It is asked again in each frame until it answers true or the tour's
/// patience is at its end, and throws when it can't be done.
using TourWord = std::function<bool(const std::vector<std::string>& arguments)>;
void addTourWord(const std::string& word, TourWord action);

/// Writes what the window shows to NAME.png in $ZIZOD_PICTURES, else in build/pictures. Tests may call it too.
void savePicture(const std::string& name);

} // namespace zizod

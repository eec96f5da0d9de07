#pragma once

namespace zizod {

/// Lets tours learn as a new player does: `learn 16` does what the tutorial's words and hand ask for, and fights, until
/// that group is finished; `learn 16 3` only until its third step is reached.
void addTutorialTourWords();

/// Does the next thing that the tutorial asks for, if there is any.
void followTutorial();

} // namespace zizod

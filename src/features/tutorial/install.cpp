/*
 * Connects the tutorial to the game through hooks that look the engine up at each call instead of
 * keeping it.
 */
#include "features/install.h"

#include "features/tutorial/data/newbies.h"
#include "features/tutorial/guides/first_battle.h"
#include "features/tutorial/newbie_engine.h"
#include "features/tutorial/tour_words.h"
#include "ui/scenes.h"

namespace zizod {

void installTutorial(Installer& game) {
    game.hooks.startTutorial = [] { NewbieEngine::instance().start(); };
    game.hooks.stopTutorial = [] { NewbieEngine::instance().stop(); };
    // True while that group still waits, too, not only while it runs.
    game.hooks.tutorialLeads = [] { return NewbieEngine::instance().hasHandleGroup(Newbies::FIRST_BATTLES); };
    Scenes::locked = NbBattle1::running;
    addTutorialTourWords();
}

} // namespace zizod

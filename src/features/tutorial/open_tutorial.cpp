#include "features/tutorial/open_tutorial.h"

namespace zizod {

void openDialogue(std::string, Callback<> done) { done(); }

void openSpeech(std::string, std::string, std::string, Callback<> done) { done(); }

void clearTutorialPointer() {}

void clearTutorial() {}

Ref<DisplayObject> makeTutorialHand() { return {}; }

} // namespace zizod

/*
 * Thin entry points through which other features open a guide's dialogue, clear its pointer or
 * box, or borrow its hand, without including those classes.
 */
#include "features/tutorial/open_tutorial.h"

#include "features/tutorial/newbie_pointer.h"
#include "features/tutorial/newbie_tip.h"

namespace zizod {

void openDialogue(std::string pages, Callback<> done) { openWindow<NewbieTip>(Speech::dialogue(pages), done); }

void clearTutorialPointer() { NewbiePointer::clear(); }

void clearTutorial() {
    NewbiePointer::clear();
    NewbieTip::clear();
}

Ref<DisplayObject> makeTutorialHand() { return make<NewbieHand>(); }

} // namespace zizod

/*
 * Carries out what a guide's steps ask for: words, pointer, video and switches. The helpers answer
 * true once they have acted, so a step can chain them with &&, and those that need a control
 * answer false while it is missing, so the step is asked again. finish() and beginAgain() only
 * note the ending; leave() does the clearing away.
 */
#include "features/tutorial/guide.h"

#include "display/stage.h"
#include "features/city/function_locks.h"
#include "features/tutorial/lesson_video.h"
#include "features/tutorial/newbie_engine.h"
#include "features/tutorial/newbie_tip.h"
#include "features/tutorial/screens_ahead.h"
#include "ui/scenes.h"

namespace zizod {
namespace {

/// Switches off with `off`, and with `on` at the end or when it is asked for.
bool turn(Scope& owner, Task& held, bool to, void (*set)(bool)) {
    if (to) {
        // Cancelling runs the undo, and that is what switches it on. A switch that this guide
        // hasn't turned off is left as it is.
        held.cancel();
    } else if (!held.active()) {
        set(false);
        // The held task also marks the switch as off, so a step asked again with false neither
        // sets it twice nor adds a second undo.
        held = owner.atEnd([set] { set(true); });
    }
    return true;
}

} // namespace

bool Guide::say() { return speak(row_->content, Stance::inFront); }

bool Guide::explain() { return explain(row_->content); }

bool Guide::explain(const std::string& words) { return speak(words, Stance::aside); }

bool Guide::speak(const std::string& words, Stance stance) {
    // Kept so that leave() closes this guide's own box and no other.
    box_ = openWindow<NewbieTip>(Speech::by(row_->nickName, row_->icon, words), Callback<>(), stance);
    return true;
}

bool Guide::silent() { return !NewbieTip::isShowing(); }

bool Guide::pointAt(Ref<DisplayObject> control, std::optional<Rect> part) {
    if (!control || !control->onStage()) return false;
    NewbiePointer::pointAt(control, part);
    return true;
}

bool Guide::showDrag(Ref<DisplayObject> from, Ref<DisplayObject> to) {
    if (!from || !to) return false;
    NewbiePointer::showDrag(from, to);
    return true;
}

bool Guide::leaveHand(Ref<Container> parent, const std::string& name, Point at) {
    if (!parent) return false;
    // A step asked again finds the hand by its name and adds no second one.
    if (parent->find(name)) return true;
    const auto hand = make<NewbieHand>();
    hand->name(name);
    hand->place(at.x, at.y);
    parent->add(hand);
    return true;
}

bool Guide::ring(Ref<DisplayObject> control) {
    ringUntilTouched(control);
    return true;
}

bool Guide::showVideo(int number, Ref<DisplayObject> shrinksInto) {
    openWindow<LessonVideo>(number, Weak<DisplayObject>(shrinksInto));
    return true;
}

bool Guide::watched() { return !openedWindow<LessonVideo>(); }

bool Guide::clear() {
    NewbiePointer::clear();
    NewbieTip::clear();
    return true;
}

bool Guide::touch(bool on) {
    return turn(scope(), touch_, on, [](bool to) { Stage::get().touchable(to); });
}

bool Guide::celebrations(bool on) { return turn(scope(), celebrations_, on, FunctionLocks::sShowOpen); }

bool Guide::scrolling(bool on) {
    return turn(scope(), scrolling_, on, [](bool to) {
        // The undo may run when there is no city or town, and then has nothing to set.
        if (const auto city = as<MainCityScene>(Scenes::mainCityScene()); city && city->town) city->setScroll(to);
    });
}

bool Guide::finish() {
    end_ = End::finished;
    return false;
}

bool Guide::beginAgain() {
    // A finish() noted before stands; finish() itself replaces an earlier beginAgain().
    if (end_ == End::none) end_ = End::again;
    return false;
}

bool Guide::deserted() const { return Scenes::inBattle(); }

void Guide::leave() {
    if (index_ < steps_.size()) {
        if (const auto box = box_.lock()) box->close();
        // At index 0 the trigger hasn't been passed, so a pointer on show isn't this guide's to
        // remove.
        if (index_ > 0) NewbiePointer::clear();
    }
    // Disposing comes last and ends the scope, which runs the undos still held.
    dispose();
}

bool Guide::save() {
    NewbieEngine::instance().save(row_->group);
    return saved_ = true;
}

} // namespace zizod

/*
 * Starts, stops, reuses and measures effects made from layout templates. `EffectSlot` swaps one
 * looping look for another, and `EffectPool` hands out idle effects by name and takes them back
 * when they complete. `EffectTiming` is read from an animation's frame events without playing it,
 * so that a schedule can be laid out beforehand.
 */
#include "features/battle/scene/effects.h"

#include "base/text.h"
#include "ui/animation/animation_utils.h"
#include "ui/animation/image_sequence.h"
#include "ui/effects/effect.h"

namespace zizod {
namespace {

/// An event's text is its name, then perhaps a comma and numbers joined by "-".
EffectTiming readTiming(const Ref<DisplayObject>& effect) {
    EffectTiming timing;
    timing.exists = bool(effect);
    const IAnimation* clock = animationOf(effect);
    // Something without a clock, or with an endless one, counts as existing but has a length of 0
    // and no events.
    if (!clock || clock->isUnlimited()) return timing;
    timing.seconds = clock->totalTime();
    for (const auto& [frame, text] : clock->frameEvents()) {
        const auto pieces = split(text, ',');
        if (pieces.empty()) continue;
        // At 24 frames a second, "hit,3-5" on frame 48 becomes the event "hit" at 2 seconds with
        // the data 3 and 5.
        EffectTiming::FrameEvent event{frame / clock->fps(), {}};
        if (pieces.size() > 1 && !pieces[1].empty())
            for (const auto& field : split(pieces[1], '-')) event.data.push_back(toNumber(field));
        // `emplace` leaves an entry that is there already, so the first event of a name is kept.
        timing.events.emplace(pieces[0], std::move(event));
    }
    return timing;
}

} // namespace

void showPlaying(const Ref<DisplayObject>& effect, bool loop) {
    if (!effect) return;
    effect->visible(true);
    IAnimation* clock = animationOf(effect);
    // An effect without a clock is merely made visible.
    if (!clock) return;
    clock->loop(loop);
    clock->play();
    clock->renderFrame(0, 0);
    clock->schedule();
}

void hideStopped(const Ref<DisplayObject>& effect) {
    // In this order: stopping shows a frame.
    AnimationUtils::stopAnimation(effect);
    if (effect) effect->visible(false);
}

Ref<DisplayObject> addEffect(const Ref<Container>& holder, const std::string& name) {
    const auto effect = AnimationUtils::getAnimation(name, false);
    if (as<ImageSequence>(effect)) effect->alignPivot();
    holder->add(effect);
    return effect;
}

void EffectSlot::loop(const std::string& look) {
    if (changeTo(look)) addLooping(look);
}

void EffectSlot::loopAfter(const std::string& opening, const std::string& look) {
    // The new look is on record while the opening still plays, so asking for it again in the
    // meantime doesn't start the opening over.
    if (changeTo(look)) playOnce(opening, this, {}, [this, look] { addLooping(look); });
}

// True only when there is something new to add. An empty name still clears the slot, but gives
// false.
bool EffectSlot::changeTo(const std::string& look) {
    if (look == look_ || disposed()) return false;
    look_ = look;
    removeAll(true);
    return !look.empty();
}

void EffectSlot::addLooping(const std::string& look) {
    const auto effect = AnimationUtils::getAnimation(look, false);
    add(effect);
    showPlaying(effect);
}

const EffectTiming::FrameEvent* EffectTiming::event(const std::string& name) const {
    const auto found = events.find(name);
    return found == events.end() ? nullptr : &found->second;
}

// An event at 0.4 seconds that carries 0.2 gives 0.6. An effect that doesn't exist gives 0, so a
// schedule goes on without waiting.
double EffectTiming::until(const std::string& name) const {
    const auto* found = event(name);
    return found ? found->seconds + found->value(0) : seconds;
}

Ref<DisplayObject> EffectPool::fromEffectsPool(const std::string& name) {
    if (disposed()) return {};
    // Extracting takes the effect out of the idle ones, so it can't be handed out twice while it
    // plays.
    if (const auto found = idle_.find(name); found != idle_.end()) return idle_.extract(found).mapped();
    const auto effect = AnimationUtils::getAnimation(name);
    // The name is the key under which `toEffectsPool` stores it, so it must not be changed while
    // the effect is out.
    if (effect) effect->name(name);
    return effect;
}

void EffectPool::toEffectsPool(const Ref<DisplayObject>& effect) {
    if (!effect || effect->disposed()) return;
    // Once the pool has ended nothing would dispose its idle effects, so a late one is disposed
    // here.
    if (disposed()) return effect->dispose();
    FrameClock::get().removeTweens(effect);
    // `play` adds a listener each time. Old ones left on would hand the effect back again on its
    // next use.
    effect->removeEventListeners("complete");
    AnimationUtils::stopAnimation(effect);
    effect->removeFromParent();
    idle_.emplace(effect->name(), effect);
}

Ref<DisplayObject> EffectPool::play(const std::string& name, const Ref<Container>& parent, Point at) {
    const auto effect = fromEffectsPool(name);
    if (!effect) return {};
    effect->place(at.x, at.y);
    parent->add(effect);
    showPlaying(effect, false);
    // The listener belongs to the effect itself, so it holds a plain pointer and doesn't keep the
    // effect alive.
    effect->addEventListener(scope(), "complete", [this, played = effect.get()] { toEffectsPool(played); });
    return effect;
}

const EffectTiming& EffectPool::timingOf(const std::string& name) {
    // Layouts are the same in every battle. What is missing may come with a layout that isn't loaded yet.
    static std::map<std::string, EffectTiming> timings;
    // `std::map` doesn't move its elements, so the returned reference stays good when other names
    // are added.
    EffectTiming& timing = timings[name];
    if (!timing.exists) timing = readTiming(AnimationUtils::getAnimation(name));
    return timing;
}

void EffectPool::onDispose() {
    // The map is emptied before the first disposal, so nothing that a disposal sets off can change
    // the list being walked.
    for (const auto& [name, effect] : std::exchange(idle_, {})) effect->dispose();
}

} // namespace zizod

#pragma once

#include "display/container.h"

#include <map>

namespace zizod {

/// Shows an animation that is kept, and plays it from its first frame.
void showPlaying(const Ref<DisplayObject>& effect, bool loop = true);
void hideStopped(const Ref<DisplayObject>& effect);
/// Adds a new, untouchable object of that template at the holder's origin, a row of pictures by its middle. It plays
/// as its layout says. None when there is no such template.
Ref<DisplayObject> addEffect(const Ref<Container>& holder, const std::string& name);

/// A place that shows one looping look at a time, or none.
class EffectSlot : public Container {
public:
    EffectSlot() { touchable(false); }

    /// Asking for the look that it has leaves that running. An empty name, or one without a template, shows nothing.
    void loop(const std::string& look);
    /// The same, after playing `opening` once.
    void loopAfter(const std::string& opening, const std::string& look);

private:
    bool changeTo(const std::string& look);
    void addLooping(const std::string& look);

    std::string look_;
};

/// What a schedule needs to know of an effect before it is played.
struct EffectTiming {
    struct FrameEvent {
        double seconds = 0; ///< From the effect's start.
        std::vector<double> data;

        double value(size_t index, double otherwise = 0) const { return index < data.size() ? data[index] : otherwise; }
    };

    /// The first event of that name; null when there is none.
    const FrameEvent* event(const std::string& name) const;
    /// The time of an event and the delay that it carries; without that event, the whole length.
    double until(const std::string& name) const;

    bool exists = false;
    double seconds = 0;
    std::map<std::string, FrameEvent> events;
};

/// The effects that a battle needs in every round, built once and used again.
class EffectPool : public Disposable {
public:
    /// An idle one, else a new one; none without such a template, or after the pool's end.
    Ref<DisplayObject> fromEffectsPool(const std::string& name);
    /// Takes one of its own off the stage and keeps it.
    void toEffectsPool(const Ref<DisplayObject>& effect);
    /// Plays one of them once, and takes it back at its end.
    Ref<DisplayObject> play(const std::string& name, const Ref<Container>& parent, Point at);

    static const EffectTiming& timingOf(const std::string& name);

private:
    void onDispose() override;

    std::multimap<std::string, Ref<DisplayObject>> idle_;
};

} // namespace zizod

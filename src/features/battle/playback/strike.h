#pragma once

#include "features/battle/scene/battle_pet_icon_panel.h"

namespace zizod {

class BattleScene;

/// One attack or cast of one hero.
struct Action {
    using Done = std::function<void()>;

    std::string petId;
    int effectId = 0;                 ///< The hero's `attackType`, or the skill's `resId`.
    std::optional<Point> target = {}; ///< Without one nothing flies and nothing is seen to hit.
    bool common = false;              ///< A plain attack, not a skill.

    /// Each comes once, in this order, whatever art is missing: `onShown` when the action shows on what it changes,
    /// `onHit` with the first hit and before the next step of the time line, `onBuff` when the buff may be played.
    Done onShown = {}, onHit = {}, onBuff = {};
};

/// Plays an action: the hero swings and glows, projectiles fly, the target is hit. The templates' frame events say
/// when; the time that all of it needs is known before anything is built.
class Strike : public Counted {
public:
    /// The effects go into `layer`.
    Strike(BattleScene& scene, Container& layer, Ref<BattlePetIconPanel> hero, Action action);

    void appendToTimeLine();

private:
    /// How projectiles leave: one; several from around the hero; several side by side.
    enum class Pattern { single = 1, converging, parallel };

    std::string nameOf(const char* attackFamily, const char* skillFamily) const;
    void readLaunch(const EffectTiming::FrameEvent& launch);
    void later(double seconds, std::function<void(Strike&)> step);
    void playSound(const char* family) const;

    void begin();
    void launch(int index);
    void hit(int index, Point at);
    void applyHit();

    BattleScene& scene_;
    Container& layer_;
    Ref<BattlePetIconPanel> hero_;
    Action action_;
    std::string glow_, bullet_, hurt_;
    Pattern pattern_ = Pattern::single;
    int count_ = 1;
    double launchTime_ = 0, gap_ = 0, spread_ = 0, flight_ = 0;
};

} // namespace zizod

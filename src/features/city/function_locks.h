#pragma once

#include "features/city/function_panel.h"
#include "features/city/town.h"

namespace zizod {

/// Keeps buildings and menu entries grey and padlocked below their level, and celebrates each once when it opens: a
/// large picture flies into the padlock, which springs open. As an object it is the layer on which that plays.
class FunctionLocks : public Container {
public:
    static constexpr auto LOCK_NAME = "LOCK_NAME";
    /// Posted on this object when a function has opened.
    static constexpr auto UNLOCKED = "unlocked";

    /// The tutorial turns celebrations off while it points at something.
    static bool sShowOpen();
    static void sShowOpen(bool allowed);

    FunctionLocks(Ref<Town> town, Ref<FunctionPanel> panel);

    void updateBtnLock();
    /// Starts the next celebration that is due, unless one runs; as soon as no window lies over the city. Meanwhile the
    /// city takes no touches.
    void showOpenEffect();
    bool isShowLock() const { return opening_ != nullptr; }
    /// The city is seen, and nothing else is on its way: no other scene, such as a battle behind its curtain, and not
    /// the contest.
    bool staysInSight() const;

private:
    /// The modes of the PvP building have neither: their rows are locked in its window.
    struct Lock {
        int flag; ///< An `OpenFunction`; below 0 where the level alone decides.
        int gate;
        const char* name;
        Ref<Container> holder = {};      ///< Of the padlock: it also tells the level.
        Ref<DisplayObject> picture = {}; ///< What turns grey.
        Ref<DisplayObject> building = {};
    };

    void refresh(const Lock& lock);
    void cover();
    void openLockEffect();
    void flyIntoPadlock(Ref<DisplayObject> effect);
    void lockFinish();
    void end();

    Ref<Town> town_;
    Ref<FunctionPanel> panel_;
    std::vector<Lock> locks_; ///< In the order of their celebrations, which is that of the effect's pictures.
    const Lock* opening_ = nullptr;
};

} // namespace zizod

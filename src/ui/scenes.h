#pragma once

#include "ui/window.h"

namespace zizod {

/// How a scene comes into being. The door that leads there has bound its values.
struct SceneMaker {
    using Done = std::function<void()>;
    std::function<Ref<WindowBase>()> make;
    /// Fetches what the scene needs, and calls one of the two steps. The scope ends when the switch is overtaken.
    std::function<void(Scope&, Done ready, Done failed)> prepare = {};
    Done shown = {}; ///< Runs when the scene is on the stage.
};

/// The one full screen below all windows. The city is built once and then only hidden and shown; every other scene is
/// built for its switch. The old scene stays until the new one is built. Of two switches the later wins, and one that
/// fails changes nothing.
class Scenes {
public:
    static constexpr auto CITY = "city", BATTLE = "battle", INSTANCE = "instance", EXPEDITION = "expedition";
    /// Names without a scene.
    static constexpr auto LOGIN = "login", TEAM = "team";
    /// Posted as a switch begins; the notice banner goes then.
    static constexpr auto SWITCHING = "Scenes.SWITCHING";
    /// Posted by `clear(true)`; what was fetched for the city is dropped then.
    static constexpr auto CITY_FORGOTTEN = "Scenes.CITY_FORGOTTEN";
    /// Posted when the curtain before a battle has opened.
    static constexpr auto SWITCHOVER_COMPLETE = "switchover_complete";

    /// How the city is made; filled in at start, since every way back ends there.
    static inline SceneMaker city;
    /// While it answers true, no switch begins: the tutorial's first battle can't be left.
    static inline std::function<bool()> locked;

    /// Closes all popups when the scene is shown. A switch to the scene on display only uncovers it.
    static void changeScene(std::string name, SceneMaker maker);
    static void showCity();
    /// The same, with a step for when the city is on the stage.
    static void showCityThen(std::function<void()> step);
    /// Shows a scene that its caller has loaded, at once and without an entry on the back stack.
    static void changeSceneByInstance(Ref<WindowBase> scene, std::string name);

    /// Ends when the player is led elsewhere: by a switch, by the contest's call or by a new login. An answer that
    /// opens another screen takes it as its owner, and so doesn't lead him out of where he is by then.
    static Scope& stay();
    /// Ends the stay, and with it all questions that are still open. For who is called away without a switch.
    static void callAway();

    /// Full-screen windows hide the scene below them.
    static void setCurrentVisible(bool visible);
    /// Takes the scene off the stage. When it goes for a window's sake, the city comes back as soon as nothing else
    /// is on display or on its way. With `disposeCity` nothing of the scenes is left, a switch under way included.
    static void clear(bool disposeCity = false);

    /// The scene that is shown, or the one that a switch is heading for.
    static std::string sceneName();
    /// The scene on display is a battle: one that a switch has opened, or the tutorial's, which has no name.
    static bool inBattle();
    static Ref<WindowBase> currentScene();
    /// Also while it is hidden; empty before the first switch to it.
    static Ref<WindowBase> mainCityScene();

private:
    static void build();
    static void show(Ref<WindowBase> scene, std::string name);
};

} // namespace zizod

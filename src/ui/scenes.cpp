/*
 * Takes the player from one scene to the next. `changeScene` puts a `Switch` into `pending` and
 * has its maker prepare; `build` then makes and loads the window, and `show` swaps it for the old
 * scene, which stays up until then. A battle starts behind a curtain. The state belongs to the
 * session, and at most one switch is pending: a newer one disposes it, which silences its steps.
 * Failures go through `fail`, which falls back on the city when nothing is on display.
 */
#include "ui/scenes.h"

#include "display/frame_clock.h"
#include "display/stage.h"
#include "platform/loop.h"
#include "shell/gettext.h"
#include "shell/layers.h"
#include "shell/on.h"
#include "shell/session.h"
#include "shell/sound_manager.h"
#include "ui/effects/scene_switchover.h"
#include "ui/loading_tip.h"
#include "ui/notice.h"
#include "ui/popups.h"
#include "ui/stack_manager.h"
#include "ui/tip_win.h"

namespace zizod {
namespace {

constexpr double curtainRestSeconds = 0.7, emptyStagePatience = 0.3;

/// A switch that has been accepted and hasn't shown its scene yet. Disposing it calls it off.
struct Switch : Disposable {
    Switch(std::string name, SceneMaker maker) : name(std::move(name)), maker(std::move(maker)) {}

    // On arrival `scene` and `curtain` are emptied first, so this only disposes what a switch
    // called off leaves behind.
    void releaseParts() override {
        if (scene) scene->dispose();
        if (curtain) curtain->dispose();
    }

    /// A step that falls silent when the switch is called off, and calls it off when it throws.
    std::function<void()> step(std::function<void()> body);

    std::string name;
    SceneMaker maker;
    Ref<WindowBase> scene;
    Ref<SceneSwitchover> curtain;
};

struct SceneState {
    static void onSessionEnd() { Scenes::clear(true); }

    // Empty without a scene, but also for a scene shown without a name.
    std::string shownName;
    Ref<WindowBase> current, city;
    Ref<Switch> pending;
    // The curtain that is still opening over the current scene; `takeOffCurrent` disposes it if
    // that scene goes first.
    Weak<SceneSwitchover> openingCurtain;
    Scope stay;
    Task emptyStageWatch;
};

SceneState& state() { return Session::get<SceneState>(); }

void callOff() {
    // `pending` is emptied before the disposal, so whatever that sets off already sees no switch
    // under way.
    if (const auto overtaken = std::exchange(state().pending, nullptr)) overtaken->dispose();
}

/// The old scene stays. A player who has none is led to the city, or may try that again.
void fail(std::string name) {
    callOff();
    if (state().current || !WindowBase::opened().empty()) return;
    if (name != Scenes::CITY) return Scenes::showCity();
    const Callback<> offer(Session::scope(), [] {
        // Asked again, since a scene or a switch may have come while the notice was up.
        if (state().current || state().pending) return;
        TipWin::alert(gettext("加载失败，请重试"), Callback<>(Scenes::stay(), Scenes::showCity));
    });
    whenNoticeIsGone(offer);
}

std::function<void()> Switch::step(std::function<void()> body) {
    const Callback<> guarded(scope(), [this, body = std::move(body)] {
        try {
            body();
        } catch (...) {
            Loop::get().report(std::current_exception());
            // Once the scene has arrived, `pending` is no longer this switch, and an exception
            // from a later step is only reported.
            if (state().pending == this) fail(name);
        }
    });
    return [guarded] { guarded.once(); };
}

/// With the windows that were opened for the scene that is being left, and haven't come yet.
void endStay() {
    Scenes::callAway();
    for (const auto& window : WindowBase::opened())
        if (window->loading()) window->close();
}

void takeOffCurrent() {
    state().shownName.clear();
    if (const auto curtain = state().openingCurtain.lock()) curtain->dispose();
    const auto scene = std::exchange(state().current, nullptr);
    if (!scene) return;
    // The city is merely hidden and taken off the stage, ready for the next visit; another scene
    // is disposed.
    if (scene != state().city) return scene->dispose();
    scene->visible(false);
    scene->removeFromParent();
}

void watchForEmptyStage() {
    // Looks every 0.3 seconds. A switch under way counts as something coming, and `show` ends the
    // watch.
    state().emptyStageWatch = every(Session::scope(), emptyStagePatience, [] {
        const bool somethingToTouch = Layers::topLayer()->count() > 0 || Layers::tipWinLayer()->count() > 0;
        if (!somethingToTouch && !LoadingTip::showing() && !state().pending) Scenes::showCity();
    });
}

} // namespace

void Scenes::showCity() { showCityThen({}); }

void Scenes::showCityThen(std::function<void()> step) {
    changeScene(CITY, {.make = city.make, .prepare = city.prepare, .shown = std::move(step)});
}

void Scenes::changeScene(std::string name, SceneMaker maker) {
    if (locked && locked()) return;
    endStay();
    post(SWITCHING);

    const bool onDisplay = currentScene() && !state().pending && state().shownName == name;
    // The city, though on display, goes through a whole switch, so that its `prepare` runs anew;
    // `build` then reuses the window.
    if (onDisplay && name != CITY) {
        show(state().current, name);
        return maker.shown ? maker.shown() : void();
    }
    if (onDisplay) SoundManager::PlayBackGroundMusic(SoundStaticFinal::DOWNTOWNBG_MUSIC);

    callOff();
    // Must be in `pending` before a step runs, because `build` takes the switch from there.
    const auto heading = state().pending = make<Switch>(name, std::move(maker));
    const auto ready = heading->step(build);
    // The city opens even without what it asked for.
    const auto failed = name == CITY ? ready : heading->step([name] { fail(name); });
    const auto start = heading->step([&own = *heading, ready, failed] {
        own.maker.prepare ? own.maker.prepare(own.scope(), ready, failed) : ready();
    });
    // For a battle the curtain gets `start` and so decides when the preparation begins. It lies at
    // the bottom of its layer, below the tip windows.
    if (name != BATTLE) return start();
    heading->curtain = make<SceneSwitchover>();
    Layers::tipWinLayer()->addAt(heading->curtain, 0);
    heading->curtain->play(start);
}

void Scenes::build() {
    const auto heading = state().pending;
    const auto arrive = [&own = *heading](Ref<WindowBase> scene) {
        // All that is needed later is taken out of the switch before `callOff` disposes it; a
        // scene left in `own.scene` would be disposed along with it.
        const auto curtain = std::exchange(own.curtain, nullptr);
        const auto shown = own.maker.shown;
        const std::string name = own.name;
        own.scene = nullptr;
        callOff();
        if (curtain) {
            endStay(); // An answer may have led on behind the curtain.
            curtain->resume(curtainRestSeconds);
        }
        show(scene, name);
        if (curtain) Stage::get().dropSentPictures();
        // Set only after `show`, which would otherwise dispose this curtain while taking off the
        // old scene.
        if (curtain) state().openingCurtain = curtain;
        if (shown) shown();
    };
    if (heading->name == CITY && mainCityScene()) return arrive(state().city);

    // The switch owns the scene while it loads, so calling the switch off disposes the half-loaded
    // window.
    const auto scene = heading->scene = heading->maker.make();
    if (heading->name == CITY) state().city = scene;
    // Showing a scene closes all popups, so the way back ends with it.
    if (!scene->wayBack_)
        scene->wayBack_ = [name = heading->name, make = heading->maker.make, prepare = heading->maker.prepare](auto) {
            // `shown` is left out: it belonged to the first visit and doesn't run again on the way
            // back.
            changeScene(name, {.make = make, .prepare = prepare});
        };
    scene->load(heading->step([arrive, scene] { arrive(scene); }),
                heading->step([name = heading->name] { fail(name); }));
}

void Scenes::show(Ref<WindowBase> scene, std::string name) {
    state().emptyStageWatch.cancel();
    // The old scene goes first, or the last page to close would uncover it.
    if (scene != state().current) takeOffCurrent();
    Popups::instance().clear();
    state().current = scene;
    state().shownName = std::move(name);
    scene->visible(true);
    Layers::sceneLayer()->add(scene);
    // The way back ends at the city. A scene without a `wayBack_` leaves the stack as it was.
    if (scene == state().city)
        StackManager::empty();
    else if (scene->wayBack_)
        scene->joinBackStack();
    scene->announceShown();
}

void Scenes::changeSceneByInstance(Ref<WindowBase> scene, std::string name) {
    // Otherwise a switch still loading would replace this scene when it arrives.
    callOff();
    show(scene, std::move(name));
}

Scope& Scenes::stay() { return state().stay; }

void Scenes::callAway() { stay().renew(); }

void Scenes::setCurrentVisible(bool visible) {
    if (const auto scene = currentScene()) scene->visible(visible);
}

void Scenes::clear(bool disposeCity) {
    takeOffCurrent();
    state().emptyStageWatch.cancel();
    // Here the pending switch and the stay go on, and the city is kept for the watch to bring
    // back.
    if (!disposeCity) return watchForEmptyStage();
    callAway();
    callOff();
    if (const auto city = std::exchange(state().city, nullptr)) city->dispose();
    post(CITY_FORGOTTEN);
}

std::string Scenes::sceneName() { return state().pending ? state().pending->name : state().shownName; }

// An empty name alone proves nothing, since it is also empty when no scene is up.
bool Scenes::inBattle() { return currentScene() && (state().shownName == BATTLE || state().shownName.empty()); }

// The detour through `Weak` is for a scene that was disposed while the state still refers to it.
Ref<WindowBase> Scenes::currentScene() { return Weak(state().current.get()).lock(); }

Ref<WindowBase> Scenes::mainCityScene() { return Weak(state().city.get()).lock(); }

} // namespace zizod

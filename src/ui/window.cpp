/*
 * Takes a window from loading to its end. `open` enters it in the session's list and calls `load`;
 * once the layouts are there, `assemble` builds and places it, and `showAsPopup` puts it on the
 * stage, joins the back stack and runs the steps that `whenShown` has collected. `phase_` records
 * how far it has come, and decides whether it may load, has to make room for another of its class,
 * or drops its stack entry.
 */
#include "ui/window.h"

#include "controls/way_out.h"
#include "display/frame_clock.h"
#include "display/stage.h"
#include "platform/loop.h"
#include "shell/layers.h"
#include "shell/session.h"
#include "ui/builder/common_uis.h"
#include "ui/loading_tip.h"
#include "ui/popups.h"
#include "ui/scenes.h"
#include "ui/stack_manager.h"

#include <algorithm>
#include <cmath>

namespace zizod {
namespace {

constexpr auto shownEvent = "WindowBase.shown";
/// What a window that is shrunk to the stage leaves free above and below.
constexpr double EDGE = 16;

struct OpenedWindows {
    static void onSessionEnd() {
        // `opened` returns a list of its own, which stays whole while the windows end.
        for (const auto& window : WindowBase::opened()) window->dispose();
    }

    std::vector<Weak<WindowBase>> oldestFirst;
};

} // namespace

WindowBase::WindowBase(WindowStyle style, std::string layout) : style_(std::move(style)), layout_(std::move(layout)) {
    name(layout_.substr(0, layout_.find('.')));
}

void WindowBase::load(Done built, Done failed) {
    if (phase_ != Phase::made) return;
    phase_ = Phase::loading;
    // Runs when the window ends before it is built; `failure.finish()` below withdraws it after a
    // success.
    const Task failure = scope().atEnd(std::move(failed));
    // The session holds the window until somebody else does, and takes it along when it ends.
    const Task held = Session::scope().atEnd([self = Ref(this)] { self->dispose(); });
    scope().atEnd([held] { held.finish(); });
    const Task mask = LoadingTip::holdForBuild(scope());

    std::vector<std::string> layouts;
    for (const int id : style_.alsoLoads) layouts.push_back(std::to_string(id) + ".ui");
    if (!layout_.empty()) layouts.push_back(layout_);
    CommonUIs::load(scope(), layouts, [this, built = std::move(built), failure, held, mask] {
        // Once the session's hold is withdrawn, perhaps nobody else holds the window; this
        // reference keeps it alive until the step is over.
        const Ref<WindowBase> keep = this;
        held.finish();
        mask.cancel();
        try {
            assemble();
        } catch (...) {
            // `failure` is still in force here, so disposing is what runs `failed`.
            dispose();
            Loop::get().report(std::current_exception());
        }
        // Also true when `build` has closed the window itself; `built` mustn't run then.
        if (disposed()) return;
        failure.finish();
        if (built) built();
    });
}

void WindowBase::assemble() {
    std::optional<Point> size;
    if (const auto view = makeView()) {
        view->name("ui");
        add(view);
        size = view->designSize();
        if (const auto button = view->find("closeBtn")) wayOut(button, [this] { onCloseHandler(); });
    }
    build();
    if (disposed()) return;
    phase_ = Phase::built;
    // Measured after `build`, since without a design size the content decides.
    frame_ = size ? Rect{0, 0, size->x, size->y} : ownBounds();
    resize();
    Stage::get().addEventListener(scope(), "resize", [this] { resize(); });
}

bool WindowBase::isFullScreen() const {
    return frame_.width + 1 >= Layers::SCENE_DESIGN_WIDTH && frame_.height + 1 >= Layers::SCENE_DESIGN_HEIGHT;
}

void WindowBase::resize() {
    const Stage& stage = Stage::get();
    if (isFullScreen()) {
        scale(Layers::screenScale());
        return place(stage.width() * (1 - scaleX()) / 2, 0);
    }
    if (!style_.centred) return;
    // Only the height counts, and nothing is enlarged: a frame 1000 high on a stage of 800 gets
    // (800 - 32) / 1000 = 0.768, which leaves 16 above and below.
    const double fit = frame_.height > stage.height() ? (stage.height() - 2 * EDGE) / frame_.height : 1;
    scale(fit);
    place(std::round((stage.width() - frame_.width * fit) / 2 - frame_.x * fit),
          std::round((stage.height() - frame_.height * fit) / 2 - frame_.y * fit));
}

void WindowBase::open(Way way) {
    // A way that `comeBack` has set before this call wins.
    if (!wayBack_) wayBack_ = std::move(way);
    auto& windows = Session::get<OpenedWindows>().oldestFirst;
    std::erase_if(windows, [](const auto& window) { return !window.lock(); });
    windows.emplace_back(this);
    load([this] { showAsPopup(); });
}

std::vector<Ref<WindowBase>> WindowBase::opened() {
    std::vector<Ref<WindowBase>> living;
    for (const auto& entry : Session::get<OpenedWindows>().oldestFirst)
        if (const auto window = entry.lock()) living.push_back(window);
    return living;
}

void WindowBase::showAsPopup() {
    Popups& popups = Popups::instance();
    if (style_.back == Back::node) popups.clear();
    // A class has one entry on the back stack, so it has one window.
    if (style_.back != Back::no)
        for (const auto& other : opened())
            if (other->shown() && typeid(*other) == typeid(*this)) other->stepAside();

    if (style_.closeOutside)
        popups.addPopUpTouchClose(this, style_.modal, false, {}, true, [this] { close(); });
    else
        popups.addPopUp(this, style_.modal, false);
    joinBackStack();
    if (style_.centred && !isFullScreen()) popIn_.start(scope(), [this] { changed(); });
    announceShown();
}

void WindowBase::render(Painter& painter) { popIn_.render(*this, frame_, painter); }

void WindowBase::joinBackStack() {
    if (style_.back != Back::no && !disposed())
        StackManager::push({typeid(*this), style_.back == Back::node, wayBack_});
}

void WindowBase::announceShown() {
    // The phase changes first: a step that calls `whenShown` again then runs at once, instead of
    // adding a listener that is removed below.
    phase_ = Phase::shown;
    dispatchEventWith(shownEvent);
    removeEventListeners(shownEvent);
}

void WindowBase::whenShown(Done step) {
    if (!step) return;
    if (shown()) return step();
    addEventListener(scope(), shownEvent, std::move(step));
}

void WindowBase::comeBack(Way way) {
    wayBack_ = std::move(way);
    if (shown()) StackManager::replace(typeid(*this), wayBack_);
}

void WindowBase::close() {
    // Entries go by class, so a window that isn't shown yet could drop the entry of another one
    // that is.
    if (shown()) StackManager::drop(typeid(*this));
    stepAside();
}

void WindowBase::stepAside() {
    if (Scenes::currentScene() == this) Scenes::clear(Scenes::mainCityScene() == this);
    dispose();
}

void WindowBase::back() {
    if (disposed()) return;
    StackManager::dropFrom(typeid(*this));
    if (StackManager::length() == 0) return Scenes::showCity();
    StackManager::outStackAll(Callback<>(scope(), [this] { stepAside(); }));
}

void WindowBase::onCloseHandler() { style_.back == Back::node ? back() : close(); }

void whenGone(DisplayObject& object, Callback<> step) {
    // The object's scope is over by then, so the delay belongs to the session and is dropped with
    // it.
    object.scope().atEnd([step] { after(Session::scope(), 0, [step] { step.once(); }); });
}

void WindowBase::setBackBtnPos(Ref<DisplayObject> target, double x) {
    // If `design(1620)` comes to 1620, a screen 1820 high lifts the part by 100 and one of 1420
    // lowers it by 100. It starts from the current y, so a second call moves the part again.
    target->place(x, target->y() - (Layers::screenHeight() - std::trunc(design(1620))) / 2);
}

void WindowBase::setButtomPost(Ref<DisplayObject> target) { target->y(Layers::screenHeight() - target->height()); }

void WindowBase::setAutoHeight(Ref<DisplayObject> target, double extra) {
    target->height(Layers::screenHeight() - target->y() - extra);
}

} // namespace zizod

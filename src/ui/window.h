#pragma once

#include "controls/pop_in.h"
#include "ui/ui_sprite.h"

namespace zizod {

/// Whether a screen joins the back stack. A node is a full screen: it closes all other popups when it is shown, and
/// going back stops at it.
enum class Back { no, yes, node };

struct WindowStyle {
    bool modal = true;         ///< It stands over a dark overlay that takes all other touches.
    bool centred = true;       ///< Otherwise it places itself. A full screen always fills the stage.
    bool closeOutside = false; ///< A tap on the overlay closes it.
    Back back = Back::no;
    std::vector<int> alsoLoads = {}; ///< Further layouts whose templates it builds.
};

/// The life of every window and scene: its layouts load behind the loading mask, `build` runs once, it is shown, and
/// by whatever road it goes it ends in `dispose`. Derive from `Window<View>` or `Scene<View>`.
class WindowBase : public Container {
public:
    using Done = std::function<void()>;
    /// Opens a screen anew, and calls `Done` when it is shown.
    using Way = std::function<void(Done)>;

    /// For good, with its entry on the back stack. A window that is still loading is never built.
    void close();
    /// Closed, but going back brings it again.
    void stepAside();
    /// To the screen before it, else to the city.
    virtual void back();
    /// Runs the step once the window is on the stage; at once if it is; never if it closes before that.
    void whenShown(Done step);

    bool loading() const { return phase_ == Phase::loading; }
    bool shown() const { return phase_ == Phase::shown && !disposed(); }

    /// Loads and builds it without showing it, for a screen that is neither a popup nor known to `Scenes`.
    /// One of the two steps comes, inside the call if all is loaded; `failed` when it is closed or its build throws.
    void load(Done built, Done failed = {});

    /// The windows that `openWindow` has opened and that haven't ended, loading or shown, oldest first.
    static std::vector<Ref<WindowBase>> opened();

    void render(Painter& painter) override;

protected:
    /// An empty layout name makes a window that `build` fills by hand.
    explicit WindowBase(WindowStyle style, std::string layout = "");

    /// Wires the controls and fills them. Whatever may call back later takes `scope()`.
    virtual void build() = 0;
    /// Runs after `build` and whenever the stage changes its size. It centres the window, and shrinks what is higher
    /// than the stage.
    virtual void resize();
    /// What a control named "closeBtn" does: a node goes back, any other window closes.
    virtual void onCloseHandler();

    /// How going back opens it again, in place of the values that it was opened with.
    void comeBack(Way way);

    /// For parts of a full screen that code places; a layout says the same with `follow`. The first lifts a top group
    /// that was drawn for a content 1620 high, the second sets a part on the bottom edge, the third stretches one to
    /// it.
    static void setBackBtnPos(Ref<DisplayObject> target, double x = 10);
    static void setButtomPost(Ref<DisplayObject> target);
    static void setAutoHeight(Ref<DisplayObject> target, double extra = 0);

private:
    template<class W, class... Values> friend Ref<W> openWindow(Values... values);
    friend class Scenes;
    enum class Phase : char { made, loading, built, shown };

    virtual Ref<UISprite> makeView() { return {}; }
    void assemble();
    void open(Way way);
    void showAsPopup();
    void joinBackStack();
    void announceShown();
    bool isFullScreen() const;

    WindowStyle style_;
    std::string layout_;
    Phase phase_ = Phase::made;
    Way wayBack_;
    Rect frame_; // What it was drawn for, in its own coordinates.
    PopIn popIn_;
};

/// Runs the step in the first frame after the object has ended, by whatever road. That is how an announcement tells
/// that the next may come.
void whenGone(DisplayObject& object, Callback<> step);

/// A window built from a view class, which knows its layout.
template<class View> class Window : public WindowBase {
protected:
    explicit Window(WindowStyle style = {}) : WindowBase(std::move(style), std::string(View::LAYOUT)) {}

    /// Its named controls, there from `build` on.
    Ref<View> view;

private:
    Ref<UISprite> makeView() final { return view = make<View>(); }
};

/// A screen that `Scenes` puts on the scene layer.
template<class View> class Scene : public Window<View> {
protected:
    explicit Scene(Back back = Back::no, std::vector<int> alsoLoads = {})
        : Window<View>({.modal = false, .centred = false, .back = back, .alsoLoads = std::move(alsoLoads)}) {}
};

/// Makes a window from the values and shows it as a popup as soon as its layouts are loaded, which may be inside the
/// call. Nobody has to hold it. Going back makes a new one from the same values.
template<class W, class... Values> Ref<W> openWindow(Values... values) {
    const Ref<W> window = make<W>(values...);
    static_cast<WindowBase&>(*window).open(
        [values...](WindowBase::Done done) { openWindow<W>(values...)->whenShown(std::move(done)); });
    return window;
}

/// The newest window of that class that is open or opening; empty when there is none.
template<class W> Ref<W> openedWindow() {
    Ref<W> newest;
    for (const auto& window : WindowBase::opened())
        if (const auto found = as<W>(window)) newest = found;
    return newest;
}

} // namespace zizod

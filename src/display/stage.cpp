/*
 * Holds the one root of the display tree and draws it from the main loop when something under it
 * has gone stale. The constructor registers layout, drawing and a count once a second under the
 * stage's scope. A frame and a capture share `drawInto`, which paints the game first and the front
 * layer over it; a frame also clears the stale flags and presents the window.
 */
#include "display/stage.h"

#include "display/frame_clock.h"
#include "display/frame_statistics.h"
#include "display/gpu/renderer.h"
#include "display/painter.h"
#include "display/pointers.h"
#include "display/touch.h"
#include "platform/app.h"
#include "platform/loop.h"

namespace zizod {
namespace {

// A software driver would keep several cores busy; it draws every second frame at most.
constexpr Ms SOFTWARE_FRAME{30};

Ref<Stage>& theStage() {
    static Ref<Stage> stage;
    return stage;
}

void layOut() {
    if (Stage::onLayout) Stage::onLayout();
}

} // namespace

Stage& Stage::get() {
    if (!theStage()) theStage() = make<Stage>();
    return *theStage();
}

// The clock outlives the stage, and `stop` may have left it standing still, so it is set running
// again for the next stage.
void Stage::reset() {
    if (theStage()) theStage()->dispose();
    theStage() = nullptr;
    forgetPointers();
    FrameClock::get().clear();
    FrameClock::get().running(true);
}

Stage::Stage() : front_(make<Container>()) {
    onStage_ = toldOnStage_ = front_->onStage_ = front_->toldOnStage_ = true;
    NativeWindow::get().onPointer = takePointer;
    NativeWindow::get().onExposed = redraw;
    App::get().addEventListener(scope(), "deactivate", [] { cancelTouches(); });
    Loop::get().each(scope(), Loop::Turn::layout, [](double) { layOut(); });
    Loop::get().each(scope(), Loop::Turn::draw, [this](double) { Loop::get().event([this] { drawFrame(); }); });
    Loop::get().every(scope(), Ms(1000), [this] { countFrames(); });
}

Stage::~Stage() = default;

void Stage::onDispose() { front_->dispose(); }

// The sizes are divisors in `contentScale` and `toWindow`, so zero is refused here. The negated
// test also refuses NaN.
void Stage::fit(Rect viewport, double width, double height) {
    if (viewport.empty() || !(width > 0 && height > 0)) return;
    viewport_ = viewport;
    size_ = {width, height};
    changed();
    dispatchEventWith("resize");
}

// With a viewport 360 wide at x = 100 and a stage 720 wide, the scale is 0.5, and stage x 720
// lands at 0.5 * 720 + 100 = 460.
Matrix Stage::toWindow() const {
    return {viewport_.width / size_.x, 0, 0, viewport_.height / size_.y, viewport_.x, viewport_.y};
}

void Stage::colour(uint32_t value) {
    colour_ = value;
    changed();
}

void Stage::statistics(bool value) {
    statistics_ = value ? make<FrameStatistics>() : nullptr;
    countFrames();
}

void Stage::start() {
    FrameClock::get().running(running_ = true);
    // A frame drawn for the front while the game is stopped clears the stage's flag too, without
    // showing the game. Marking the change here makes up for that.
    changed();
}

void Stage::stop() { FrameClock::get().running(running_ = false); }

// It asks `theStage()` and not `get()`, so that an exposed window does not create a stage.
void Stage::redraw() {
    // Through the front, which is also drawn while the game is stopped.
    if (theStage() && !Renderer::drawing()) theStage()->front_->stale_ = true;
}

bool Stage::drawsFrames() const { return NativeWindow::get().onScreen() || drawUnseen_; }

void Stage::drawFrame() {
    NativeWindow& window = NativeWindow::get();
    if (!drawsFrames()) return;
    if (!front_->stale_ && !(stale_ && running_)) return;
    // This returns before the flags are cleared, so the change waits for a later turn. With turns
    // 16.7 ms apart, the one after 16.7 ms is skipped and the one after 33.3 ms draws.
    if (window.onScreen() && Renderer::get().inSoftware() && Loop::get().now() < lastDrawn_ + SOFTWARE_FRAME) return;
    lastDrawn_ = Loop::get().now();
    // Cleared before drawing, so that a flag set meanwhile still leads to another frame.
    stale_ = front_->stale_ = false;
    drawInto(nullptr);
    window.present();
    ++framesDrawn_;
}

Bitmap Stage::capture() {
    // No layout turn comes before a capture. The stale flags stay as they are, so the window still
    // gets its own frame.
    layOut();
    Sheet sheet(NativeWindow::get().width(), NativeWindow::get().height());
    drawInto(&sheet);
    Bitmap picture = Renderer::get().read(sheet);
    for (uint32_t& pixel : picture.pixels) pixel |= 0xFF000000;
    return picture;
}

void Stage::drawInto(Sheet* sheet) {
    Renderer& renderer = Renderer::get();
    const Rect window = {0, 0, 1.0 * NativeWindow::get().width(), 1.0 * NativeWindow::get().height()};
    const int callsBefore = renderer.drawCalls();
    renderer.frame(sheet, colour_, [&] {
        if (running_) {
            Painter painter(&renderer, viewport_.intersected(window), toWindow(), contentScale());
            painter.draw(this);
            painter.draw(statistics_);
        }
        Painter(&renderer, window, {}, 1).draw(front_);
    });
    // The renderer's counter runs on from frame to frame, so the difference is what this drawing
    // took.
    drawCalls_ = renderer.drawCalls() - callsBefore;
}

void Stage::dropSentPictures() {
    // Only frames give back the memory of what is dropped.
    if (drawsFrames()) Renderer::get().dropPictures();
}

void Stage::countFrames() {
    // With 130 frames drawn and 70 at the last report, this gives 60 and stores 130. It runs even
    // without statistics, so that switching them on doesn't show all frames since the start.
    const int frames = framesDrawn_ - std::exchange(framesAtLastReport_, framesDrawn_);
    if (!statistics_) return;
    statistics_->show(frames, drawCalls_);
    changed();
}

} // namespace zizod

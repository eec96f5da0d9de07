#pragma once

#include <functional>

#include "base/time.h"
#include "display/container.h"
#include "platform/bitmap.h"

namespace zizod {

class FrameStatistics;
class Sheet;

/// The root of the game's display tree. It hands out touches and draws when something has changed.
/// It posts "resize" after `fit`. Hiding it, or making it untouchable, leaves `front()` alone.
class Stage : public Container {
public:
    /// The stage, made at first use: 720 by 1280 over a window of that size.
    static Stage& get();
    /// Disposes the stage with all it holds, and forgets the frame clock and the fingers; the next `get` starts afresh.
    static void reset();
    Stage();
    ~Stage() override;

    /// A second root above the game, in window pixels: launcher, intro video, title bar.
    Container& front() { return *front_; }

    /// Shows `width` by `height` stage units in a rectangle of the window's pixels.
    void fit(Rect viewport, double width, double height);
    Rect viewport() const { return viewport_; }
    /// Window pixels in a stage unit.
    double contentScale() const { return viewport_.width / size_.x; }
    double frameRate() const { return 60; }
    /// From stage units to window pixels.
    Matrix toWindow() const;
    using Container::height;
    using Container::width;
    double width() const override { return size_.x; }
    double height() const override { return size_.y; }
    bool hasOwnSize() const override { return true; }
    Rect ownBounds() const override { return {0, 0, size_.x, size_.y}; }

    uint32_t colour() const { return colour_; }
    void colour(uint32_t value);
    /// Shows frames a second and draw calls in the upper left corner, above all that the stage holds.
    bool statistics() const { return bool(statistics_); }
    void statistics(bool value);

    /// While it is stopped, the frame clock stands still and the game is neither drawn nor touched; `front()` goes on.
    void start();
    void stop();
    bool running() const { return running_; }

    /// The whole window as it would be drawn now, in its pixels. It needs no screen.
    Bitmap capture();
    /// Makes room on the graphics card while nobody sees that the next frame takes longer.
    void dropSentPictures();
    /// Frames are drawn only while the window is on a screen. This draws them all the same, for measuring.
    void drawUnseen(bool value) { drawUnseen_ = value; }
    /// For changes that no object knows of, such as new pixels in a texture. Made while drawing, they are seen anyway.
    static void redraw();
    int framesDrawn() const { return framesDrawn_; }
    /// Of the last frame or capture.
    int drawCalls() const { return drawCalls_; }

    /// Lays out the controls that have changed. It runs in each frame after the frame clock, and before a capture.
    /// It belongs to the control kit and outlives `reset`.
    static inline std::function<void()> onLayout;

private:
    void onDispose() override;
    bool drawsFrames() const;
    void drawFrame();
    void drawInto(Sheet* sheet);
    void countFrames();

    Ref<Container> front_;
    Ref<FrameStatistics> statistics_;
    Rect viewport_ = {0, 0, 720, 1280};
    Point size_ = {720, 1280};
    uint32_t colour_ = 0;
    Ms lastDrawn_{};
    bool running_ = true, drawUnseen_ = false;
    int framesDrawn_ = 0, drawCalls_ = 0, framesAtLastReport_ = 0;
};

} // namespace zizod

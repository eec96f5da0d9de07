#pragma once

#include "display/container.h"

namespace zizod {

/// The size of the stage, and the four layers on it. Layouts are drawn for 1080 by 1920 and multiplied by the scale
/// factor; the stage is as wide as that and as high as the window asks.
class Layers {
public:
    /// In stage units. Only `scaleFactor` writes them.
    static inline int SCENE_DESIGN_WIDTH = 720, SCENE_DESIGN_HEIGHT = 1280;

    static double scaleFactor();
    static void scaleFactor(double factor);

    /// Puts the layers on the stage, and from then on fits the stage to the window whenever that changes its size.
    static void init();
    /// Fits the stage to a window of so many pixels. One that is wider than 7 to 10 gets bars on both sides.
    static void initSize(int windowWidth, int windowHeight);

    /// The height that a screen is laid out for: the stage's, but never less than the design's.
    static double screenHeight();
    /// By how much a screen is shrunk to fit a stage that is lower than the design; 1 on any other.
    static double screenScale();

    /// From the bottom up: the scene; windows that are no popups; popups and the tutorial; alerts and the switch-over.
    static Ref<Container> sceneLayer();
    static Ref<Container> uiLayer();
    static Ref<Container> topLayer();
    static Ref<Container> tipWinLayer();
};

/// A length of the 1080 by 1920 design in stage units.
inline double design(double length) { return length * Layers::scaleFactor(); }

} // namespace zizod

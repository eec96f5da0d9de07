#pragma once

#include "display/display_object.h"

namespace zizod::launcher {

/// Lace and a gilt edge in the bars that a wide window leaves beside the launcher, and later beside the game.
class Ornament : public DisplayObject {
public:
    /// Puts it on the stage's front, unless it is there.
    static void show();

    Ornament();
    void render(Painter& painter) override;

private:
    void renderBar(Painter& painter, const Matrix& outwards, double width, double height);

    Ref<DisplayObject> lace_, edge_;
};

} // namespace zizod::launcher

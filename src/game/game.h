#pragma once

#include "display/container.h"

namespace zizod {

/// The start-up, which runs once: translations, layers, channel kit, layout bundle, common art and layouts, and at last
/// the connection. It shows nothing itself; it stands on the stage so that the game ends with the stage.
class Game : public Container {
public:
    void start();

private:
    /// A step of the start-up. One that fails stops the game with a message, since nothing can be shown without it.
    std::function<void()> step(void (Game::*next)());
    void initGame();
    void readBundle();
    void loadCommonArt();
    void goOnline();
    void onDispose() override;
};

} // namespace zizod

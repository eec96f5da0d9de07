#pragma once

#include "display/container.h"
#include "shell/params.h"

#include <functional>

namespace zizod {

/// The game's door: the launcher comes in here after each sign-in, and hears from here how the login goes.
class Main {
public:
    /// Posted on the launcher's root. Its data is a `std::string`: the number of a `Status`, a colon and a text.
    static constexpr auto STAGE3D_MSG_EVENT = "STAGE3D_MSG_EVENT";
    /// `greeting` is what the next sign-in tells the player.
    enum class Status { line, alert, alertThenQuit, alertThenRestart, greeting };

    /// The channel kit has been made and a server chosen. The first call runs the start-up; a later one only forgets
    /// the former player and connects again. `root` holds the launcher's screen until the game clears it.
    static void main(Ref<Container> root, StartParameters parameters);
    /// Starts the launcher's sign-in again. The launcher fills it.
    static inline std::function<void()> restartLauncher;

    static void dispatchMsgToOriginStage(Status status, const std::string& text);
    /// The login can't go on: drops the link, and has the launcher show the text and start again.
    static void giveUp(const std::string& text);
    /// A step of the login isn't answered in time. The launcher shows the text and starts again once that is confirmed;
    /// an answer that comes before lets the login go on.
    static void tellDelay();
    /// Drops the link and what is under way on it, and leaves the screen to the launcher.
    static void abandonLogin();
    /// Drops the link and everything of the player: session, scenes, popups and alerts.
    static void forgetPlayer();
    /// Until the next `main`, the game leaves a phone's back key and its goings to the background alone.
    static void yieldToLauncher();

    /// Empty before the first `main`.
    static Ref<Container> mRoot();
    /// Whether the launcher's screen still covers the game.
    static bool launcherShown();
    static void clearLauncher();
};

/// Shows a step of the login, translated, on the launcher's loading screen.
void reportStep(std::string_view text);

} // namespace zizod

/*
 * Plays the greeting video, through the kit's native player on Android if it accepts the file, or
 * else through the game's own player with a skip button. Both ways meet in `begin`, which hides
 * the game and runs `prepare`, and in `end`, which disposes the intro and starts the music.
 * `onDispose` brings back the picture and the volume, so an intro cut short by the end of its kit
 * leaves nothing hidden or silent.
 */
#include "channel/intro.h"

#include "controls/way_out.h"
#include "display/frame_clock.h"
#include "display/stage.h"
#include "game/coop_sdk.h"
#include "game/main.h"
#include "platform/files.h"
#include "shell/assets.h"
#include "shell/sound_manager.h"
#include "shell/sound_static_final.h"
#include "ui/builder/launcher_layout.h"
#include "ui/simple_stage_video.h"
#include "views/uilauncher.h"

namespace zizod {
namespace {

constexpr double SKIP_MARGIN = 20, PAUSE_AFTER_NATIVE_VIDEO = 1;

/// Fills the viewport without being squeezed; what reaches over lies outside the window.
Rect coveringViewport(double width, double height) {
    const Rect viewport = Stage::get().viewport();
    // The larger ratio wins, so no side stays uncovered. A video of 800 by 600 in a viewport of
    // 1000 by 500 is scaled by 1.25 to 1000 by 750, and reaches over by 125 at the top and at the
    // bottom.
    const double scale = std::max(viewport.width / width, viewport.height / height);
    return viewport.grown((width * scale - viewport.width) / 2, (height * scale - viewport.height) / 2);
}

/// While it lives the music is silent. However it ends, the game is seen and heard again.
class Intro : public Container {
public:
    Intro(CoopSdk& kit, std::function<void()> prepare) : kit_(kit), prepare_(std::move(prepare)) {
        name("intro");
        // The silence isn't stored, or a player who quits here would never hear music again.
        SoundManager::setBackGroundVolume(0, false);
        // The kit's end disposes the intro. If the intro ends first, its watch on the kit is
        // finished, since it holds `this`.
        scope().atEnd([watch = kit.scope().atEnd([this] { dispose(); })] { watch.finish(); });
    }

    void play(const std::string& file) {
        // The callback is bound to the intro's scope, so a native video that finishes after the
        // intro was disposed changes nothing.
        if (Params::isAndroid() && kit_.showVideoView(file, Callback<>(scope(), [this] { nativeVideoEnded(); }))) {
            begin();
            Stage::get().stop();
        } else {
            playOwnVideo(file);
        }
    }

private:
    void playOwnVideo(const std::string& file) {
        add(make<SimpleStageVideo>(
            file, [this] { begin(); }, [this] { end(); }, coveringViewport));
        const auto skip = as<ZizodButton>(launcherArt(UIlauncher::jumpBtn));
        // Without the button's art the video plays on and can't be skipped.
        if (!skip) return;
        const auto placeSkip = [skip = skip.get()] {
            const Rect viewport = Stage::get().viewport();
            skip->scale(Stage::get().contentScale());
            skip->validate();
            const Rect size = skip->bounds();
            skip->place(std::round(viewport.right() - size.width - SKIP_MARGIN),
                        std::round(viewport.bottom() - size.height - SKIP_MARGIN));
        };
        skip->name("jumpBtn");
        add(skip);
        placeSkip();
        // The listener is tied to the button's scope because `placeSkip` holds only a plain
        // pointer to it.
        Stage::get().addEventListener(skip->scope(), "resize", placeSkip);
        wayOut(skip, [this] { end(); });
    }

    void begin() {
        // An empty `prepare_` marks that the intro has begun, so the call from `end` does nothing
        // after a normal start.
        if (!prepare_) return;
        kit_.fullScreen(1);
        Main::clearLauncher();
        Stage::get().visible(false);
        // The member is emptied before the function runs, so that even a call back into `begin`
        // can't run it twice.
        std::exchange(prepare_, nullptr)();
    }

    // The game is shown again at once, but the intro stays for another second and the music stays
    // silent until `end`.
    void nativeVideoEnded() {
        kit_.log("finish");
        kit_.hideVideoView();
        showGame();
        after(scope(), PAUSE_AFTER_NATIVE_VIDEO, [this] { end(); });
    }

    void end() {
        // A video that failed or was skipped before it started hasn't run `prepare` yet, and
        // without it nothing would be there to follow.
        begin();
        // Disposing restores the volume before the music starts.
        dispose();
        SoundManager::PlayBackGroundMusic(SoundStaticFinal::LEADERBG_MUSIC);
    }

    static void showGame() {
        Stage::get().start();
        Stage::get().visible(true);
    }

    void onDispose() override {
        showGame();
        SoundManager::setBackGroundVolume(musicVolume_, false);
    }

    CoopSdk& kit_;
    std::function<void()> prepare_;
    // Initialised before the constructor's body sets the volume to 0, so this is the volume to go
    // back to.
    double musicVolume_ = SoundManager::getBackGroundVolume();
};

} // namespace

void playIntro(CoopSdk& kit, std::function<void()> prepare) {
    const auto intro = make<Intro>(kit, std::move(prepare));
    Stage::get().front().add(intro);
    intro->play(files::locate(Assets::getVideoPath()));
}

} // namespace zizod

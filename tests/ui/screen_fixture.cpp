/*
 * Builds the surroundings in which a screen can open and takes them down in a fixed order.
 * Parameters, session and layers come first, then the popups and the layouts; at the end the
 * fixture's scope goes before the popups, and the session last. Layouts and art are remembered
 * across tests and loaded again only when something has replaced them.
 */
#include "ui/screen_fixture.h"

#include "controls/control.h"
#include "platform/run_until.h"
#include "platform/window.h"
#include "shell/assets.h"
#include "shell/layers.h"
#include "shell/params.h"
#include "shell/session.h"
#include "ui/builder/common_uis.h"
#include "ui/builder/layout_bundle.h"
#include "ui/builder/shared_layouts.h"
#include "ui/loading_tip.h"
#include "ui/popups.h"
#include "ui/scenes.h"
#include "ui/ui_theme.h"

namespace zizod {
namespace {

void prepareLayouts() {
    // Another test may have put layouts or art of its own in their place.
    static Ref<JsonUIParser> loadedTheme;
    // Weak, so that it tells when the art is gone; the same theme alone doesn't prove that its art
    // is still there.
    static Weak<ZizodAssetManager> loadedArt;
    const auto theme = CommonUIs::getUIParser(CommonUIs::THEME_UI_NAME);
    if (theme && theme == loadedTheme && loadedArt.lock()) return UITheme::initByUIParser(*theme);

    CommonUIs::reset();
    useLayoutBundle(files::read(files::locate(Assets::location("ui", "ui.bin"))).value());
    Scope loading;
    bool loaded = false;
    loadSharedLayouts(loading, [&] { loaded = true; });
    // A failure returns from here before the two statics are set, so an unfinished load isn't
    // remembered as done.
    ASSERT_TRUE(runUntil([&] { return loaded; }));
    loadedTheme = CommonUIs::getUIParser(CommonUIs::THEME_UI_NAME);
    loadedArt = &Assets::common();
}

} // namespace

ScreenFixture::ScreenFixture() {
    Params::setup({.xmlConfig = readXml(R"(<config os="pc_versions"><res base="res"/></config>)")});
    Session::renew();
    Layers::init();
    Popups::instance();
    prepareLayouts();
}

ScreenFixture::~ScreenFixture() {
    scope.end();
    Scenes::locked = nullptr;
    // Windows go first: what they do as they end may still ask the session.
    Popups::instance().clear();
    Session::renew();
}

void ScreenFixture::settle() {
    EXPECT_TRUE(runUntil([] { return LoadingTip::buildsInProgress() == 0; })) << "a screen never finished loading";
    // The builds are over by now; this gives the windows time to pop in.
    pass(0.2);
}

void ScreenFixture::resizeStage(int height) {
    NativeWindow::get().resize(720, height);
    step();
}

void ScreenFixture::tapOn(const char* path) {
    const auto objects = search::all(path);
    for (const auto& object : objects) {
        // The finger would land on what lies around it.
        if (object->hasEventListener("touch") && !object->touchable() && !as<Control>(object))
            FAIL() << path << " listens for touches and takes none";
        // A covered object is passed over for the next one on the path, so only when all are
        // covered does the test fail.
        if (const auto spot = search::spotOn(object)) return tapAt(*spot);
    }
    FAIL() << path << (objects.empty() ? " isn't on display" : " is covered");
}

} // namespace zizod

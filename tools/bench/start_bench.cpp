/*
 * Times a cold start up to the city and sets it against merely decoding the pictures that such a
 * start reads. A first start, whose time is dropped, shows which files are opened; then starts and
 * decoding take turns, and the least time of each counts. All starts share one process and one
 * gateway, so `secondsToCity` first has to clear what the previous one left.
 */
#include "bench.h"
#include "frame_meter.h"

#include "channel/corvane_coop_sdk.h"
#include "controls/theme.h"
#include "display/bitmap_font.h"
#include "display/stage.h"
#include "features/features.h"
#include "game/main.h"
#include "platform/bitmap.h"
#include "platform/files.h"
#include "platform/loop.h"
#include "platform/window.h"
#include "practice/gateway.h"
#include "shell/assets.h"
#include "shell/servers.h"
#include "shell/session.h"
#include "ui/builder/common_uis.h"
#include "ui/builder/launcher_layout.h"
#include "ui/scenes.h"

#include <algorithm>
#include <cmath>

namespace zizod::bench {
namespace {

constexpr int STARTS = 9;

double now() { return clockSeconds(CLOCK_MONOTONIC); }

/// Starts as the program does when an account is named, with nothing in memory, and waits for the city's first frame.
/// The real clock runs, so what waits for a frame or another thread counts.
double secondsToCity(int port) {
    // Whatever stays here would make the second and later starts look faster than the first.
    Session::renew();
    Stage::reset();
    CommonUIs::reset();
    Assets::reset();
    Theme::get() = {};
    for (const char* font : {"anniuziti", "biaotiziti", "changjinganniu", "miaobianziti"}) removeBitmapFont(font);
    // Comes after the resets, which have to let go of the objects first. The clock starts only
    // below, so none of this clean-up is timed.
    Loop::get().step(0); // Frees what has died.

    const double start = now();
    Stage::get().drawUnseen(true);
    const auto kit = make<CorvaneCoopSdk>();
    const auto launcher = make<Container>();
    loadLauncherLayout(Stage::get().scope(), [&] {
        kit->accountId = "veteran";
        Servers::selectedServer = ServerVO{.id = "1", .host = "127.0.0.1", .port = port, .serviceId = "1"};
        Main::main(launcher, {.xmlConfig = readXml(R"(<config os="pc_versions"><res base="res"/>)"
                                                   R"(<connector key="practicepracticeprac"/></config>)")});
    });
    // Looks for a scene on each draw turn; `quit` then makes `run` below return, which ends the
    // measurement.
    const Task watch = Loop::get().each(Stage::get().scope(), Loop::Turn::draw, [](double) {
        if (Scenes::currentScene()) Loop::get().quit();
    });
    Loop::get().run();
    return now() - start;
}

std::vector<Bytes> picturesAmong(std::vector<std::string> files) {
    // `unique` drops only neighbours that are equal, so the names must be sorted. A picture opened
    // twice is thus decoded once.
    std::ranges::sort(files);
    files.erase(std::ranges::unique(files).begin(), files.end());
    std::vector<Bytes> pictures;
    // The bytes are read here, so that the time for unpacking contains no file access.
    for (const std::string& file : files)
        if (file.ends_with(".png") || file.ends_with(".jpg")) pictures.push_back(files::read(file).value());
    return pictures;
}

double secondsToUnpack(const std::vector<Bytes>& pictures) {
    const double start = now();
    // The decoded picture is dropped at once; only the work counts.
    for (const Bytes& picture : pictures) readPicture(picture);
    return now() - start;
}

void measureStart() {
    NativeWindow::get().open({.headless = true});
    installFeatures();
    practice::Gateway gateway;

    // Must exist before the first start, and is asked right after it, so the list covers exactly
    // one start.
    FileWatch files;
    secondsToCity(gateway.port());
    const auto pictures = picturesAmong(files.opened());
    double city = INFINITY, unpacking = INFINITY;
    for (int round = 0; round < STARTS; ++round) {
        city = std::min(city, secondsToCity(gateway.port()));
        unpacking = std::min(unpacking, secondsToUnpack(pictures));
    }
    // Since each start resets the assets, this is what the last one loaded, not a sum over all.
    // The limit of 80 MiB is 83,886,080 bytes.
    atMost("MiB that the art which all screens share holds", double(Assets::common().totalBytes()) / (1 << 20), 80);
    // If the best start took 0.6 s and the best unpacking 0.4 s, the figure would be 1.5 and pass.
    atMost("from the start to the city, against unpacking its pictures on one thread", city / unpacking, 2);
    Session::renew();
    Stage::reset();
}

const Benchmark start("start", measureStart);

} // namespace
} // namespace zizod::bench

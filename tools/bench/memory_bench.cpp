#include "bench.h"
#include "player.h"

#include "display/gpu/renderer.h"
#include "features/screens.h"
#include "platform/window.h"

#include <fstream>

namespace zizod::bench {
namespace {

/// What the system has given to this process, without the textures.
double mib() {
    std::ifstream status("/proc/self/status");
    std::string word;
    while (status >> word)
        if (double kib = 0; word == "RssAnon:" && status >> kib) return kib / 1024 - bytesOfTextures() / (1 << 20);
    throw std::runtime_error("The system doesn't tell how much memory a process has.");
}

/// The veteran, who comes from the city to one screen.
struct Visitor : PlayerFixture {
    explicit Visitor(const Screen& screen) {
        Stage::get().drawUnseen(true);
        showCity();
        screen.open(*this);
        comeToRest();
        if (const auto window = screen.find()) window->close();
        step();
    }
    void TestBody() override {}
};

void measureMemory() {
    NativeWindow::get().open({.headless = true});
    Renderer::get();
    // The driver's own needs and the gateway's world aren't the client's.
    const double before = (practice::Gateway(), mib());
    {
        Player player;
        player.cityFrame();
        atMost("MiB of the client in the city", mib() - before, 140);
        player.fight(1);
        player.cityFrame();
        atMost("MiB of the client after a battle", mib() - before, 210);
    }
    const FrameMeter meter;
    for (const Screen& screen : ScreenTable::all())
        if (screen.account == "veteran") Visitor visitor(screen);
    atMost("MiB of the client after all screens", mib() - before, 245);
}

const Benchmark memory("memory", measureMemory);

} // namespace
} // namespace zizod::bench

#include "bench.h"
#include "frame_meter.h"

#include "connector/action_callback_manager.h"
#include "display/ui_text_field.h"
#include "features/chat/open_chat.h"
#include "features/screens.h"
#include "platform/loop.h"
#include "practice/link.h"
#include "shell/layers.h"
#include "ui/builder/build_watch.h"
#include "ui/loading_tip.h"
#include "ui/popups.h"
#include "ui/scenes.h"

#include <cmath>

namespace zizod::bench {
namespace {

constexpr size_t ROUNDS_OF_SCREENS = 3, SLOWEST_NAMED = 5;
constexpr int SECOND_LOOKS = 8;
/// A fiftieth of a frame. A screen may take three times as long whatever its layout costs: nobody sees a millisecond,
/// and beside a smaller layout chance would decide.
constexpr double LEAST_LAYOUT = 1.0 / 60 / 50;

/// The veteran, who comes from the city to one screen again and again. The seconds are the client's own: a gateway in
/// the same process does its work in between.
class Visit : public PlayerFixture {
public:
    explicit Visit(const Screen& screen) : screen_(screen) {
        practice::Link::around = [this](const auto& work) {
            const double start = processor();
            work();
            inGateway_ += processor() - start;
        };
        Loop::get().each(scope, Loop::Turn::outside, [this](double) { watch(); });
        Stage::get().drawUnseen(true);
        showCity();
    }
    ~Visit() override { practice::Link::around = nullptr; }

    /// From the frame in which the screen comes to the one that shows it with all its data.
    double open() {
        seconds_ = 0;
        arrival_ = own();
        built_.clear();
        BuildWatch::onBuilt = [this](const auto& object, auto again) { built_.emplace_back(object, again); };
        screen_.open(*this);
        comeToRest();
        BuildWatch::onBuilt = nullptr;
        if (seconds_ <= 0) throw std::runtime_error(screen_.name + " doesn't open.");
        return seconds_;
    }

    /// Builds what the layouts have given to the open screen, and its words, and shows that bare in its place.
    double buildAlone() {
        std::vector<BuildWatch::Build> parts;
        for (const auto& [object, again] : std::exchange(built_, {}))
            if (object && object->onStage()) parts.push_back(again);
        const auto window = screen_.find();
        const bool isPopUp = Popups::instance().isPopUp(window);
        collectWords(window, parts);
        leave();
        if (parts.empty()) return INFINITY; // It has no layout.

        const double start = processor();
        const auto bare = make<Container>();
        for (const auto& make : parts) bare->add(make());
        isPopUp ? void(Popups::instance().addPopUp(bare)) : Layers::sceneLayer()->add(bare);
        step();
        const double seconds = processor() - start;
        bare->dispose();
        step();
        return seconds;
    }

    void leave() {
        closeChat(); // The city's button waits for it.
        if (const auto window = screen_.find()) window->close();
        Popups::instance().clear();
        Scenes::clear();
        step();
    }

private:
    void TestBody() override {}

    /// Which pictures are on the graphics card already depends on what was shown before, so sending them doesn't count.
    static double processor() { return clockSeconds(CLOCK_PROCESS_CPUTIME_ID) - secondsOfSending(); }
    double own() const { return processor() - inGateway_; }

    void watch() {
        const auto window = screen_.find();
        if (!window) arrival_ = own();
        const bool shown = window && (window->shown() || (!window->loading() && window->onStage()));
        const bool waits = ActionCallbackManager::count() > 0 || LoadingTip::buildsInProgress() > 0;
        if (shown && !waits && seconds_ == 0) seconds_ = own() - arrival_;
    }

    static void collectWords(const Ref<DisplayObject>& object, std::vector<BuildWatch::Build>& parts) {
        if (const auto field = as<UITextField>(object); field && !field->text().empty())
            parts.push_back([width = field->width(), height = field->height(), text = field->text(),
                             format = field->format()] { return make<UITextField>(width, height, text, format); });
        if (const auto holder = as<Container>(object))
            for (const auto& child : holder->children()) collectWords(child, parts);
    }

    const Screen& screen_;
    double inGateway_ = 0, arrival_ = 0, seconds_ = 0;
    std::vector<std::pair<Ref<DisplayObject>, BuildWatch::Build>> built_;
};

/// The least that a screen has cost so far. The machine may be busy, so the slowest are looked at more often.
struct Costs {
    double opening = INFINITY, layout = INFINITY;

    double ratio() const { return opening / std::max(std::isinf(layout) ? 0 : layout, LEAST_LAYOUT); }
    void measure(const Screen& screen) {
        Visit visit(screen);
        visit.open();
        visit.leave();
        opening = std::min(opening, visit.open());
        layout = std::min(layout, visit.buildAlone());
    }
};

void measureScreens() {
    const FrameMeter meter;
    std::vector<std::pair<Costs, const Screen*>> costs;
    for (const Screen& screen : ScreenTable::all())
        if (screen.account == "veteran") costs.emplace_back(Costs(), &screen);
    std::vector<double> heap;
    while (heap.size() < ROUNDS_OF_SCREENS) {
        for (auto& [cost, screen] : costs) cost.measure(*screen);
        heap.push_back(heapInUse());
    }
    atMost("memory after " + std::to_string(ROUNDS_OF_SCREENS) + " rounds through all screens / after the first",
           heap.back() / heap[0], 1.05);

    const auto slowestFirst = [&] {
        std::ranges::sort(costs, std::greater(), [](const auto& entry) { return entry.first.ratio(); });
    };
    for (int look = 0; look < SECOND_LOOKS; ++look) {
        slowestFirst();
        for (size_t i = 0; i < 2 * SLOWEST_NAMED; ++i) costs[i].first.measure(*costs[i].second);
    }
    slowestFirst();
    costs.resize(SLOWEST_NAMED);
    for (const auto& [cost, screen] : costs)
        atMost("opening " + screen->name + " for the second time / building its layout alone, or a fiftieth of a frame",
               cost.ratio(), 3);
}

const Benchmark screens("screens", measureScreens);

} // namespace
} // namespace zizod::bench

/*
 * Measures the campaign map of a player who has won all but the newest stages. One figure counts
 * page turns after which the bosses aren't there at once; the other sets coming back to the map
 * against building its layouts alone. Both rest on the areas that passAllButTheLast() saves, so it
 * runs before them.
 */
#include "bench.h"

#include "display/search.h"
#include "display/stage.h"
#include "features/campaign/data/instance_data.h"
#include "features/campaign/map/instance_scene.h"
#include "platform/loop.h"
#include "practice/account.h"
#include "practice/world.h"
#include "shell/layers.h"
#include "shell/records/player_info.h"
#include "shell/session.h"
#include "ui/animation/skeletal_loader.h"
#include "ui/builder/common_uis.h"
#include "ui/scenes.h"

#include <thread>

namespace zizod::bench {
namespace {

constexpr int wonStage = 17060, repeats = 10;

void frame() { Loop::get().step(1.0 / 60); }

// Each stage joins its area's instances, and its areaId has to be among the areas, as the result
// of the search is used unchecked.
void passAllButTheLast() {
    const auto& world = practice::World::get();
    const auto areas = world.list<AreaDto>(world["stages"]["areas"]);
    for (const auto& stage : world.list<InstanceDto>(world["stages"]["main"])) {
        stage->pass = stage->id <= wonStage;
        stage->star = 3;
        (*std::ranges::find(areas, stage->areaId, &AreaDto::id))->instances.push_back(stage);
    }
    InstanceData::saveMainAreaList(practice::listOf(areas));
}

// Clears the scenes first, so that each call builds the map anew, and steps at least one frame
// before it asks for the new scene.
void comeBack() {
    Scenes::clear(true);
    const PageEntrance afterWin{.focused = wonStage, .firstWin = true};
    Scenes::changeScene(Scenes::INSTANCE, {.make = [=] { return make<InstanceScene>(COMMON_MAP, afterWin); }});
    do frame();
    while (!Scenes::currentScene());
}

/// What the map builds as it comes on, bare.
void buildLayouts() {
    std::vector<Ref<DisplayObject>> parts = {make<UI10060>()};
    for (const char* name :
         {UI10060::Instance_Bottom, UI10060::instanceTitle, "Common.PlayerInfoWin", "Common.PlayerInfoItem",
          "Common.PlayerInfoItem", "Common.PlayerPowerInfo", "Common.PlayerInfoPowerEff"})
        parts.push_back(CommonUIs::createUI(name));
    for (const auto& stage : InstanceData::getJumpInfoById(wonStage)->areaDto->instances)
        parts.push_back(CommonUIs::createUI("instanceBtn___0_" + std::to_string(stage->posType)));
    // The parts go through one frame on the stage, as the map's own do, and are disposed so that
    // they don't pile up over the repeats.
    for (const auto& part : parts) Layers::sceneLayer()->add(part);
    frame();
    for (const auto& part : parts) part->dispose();
}

/// The player looks at each page for half a second, and turns back to the first.
int bossesMissingAtATurn() {
    const auto watch = [] {
        // Stepping passes only the game's time; the sleep gives work in the background its real
        // half second.
        for (int i = 0; i < 30; ++i) frame(), std::this_thread::sleep_for(std::chrono::milliseconds(16));
    };
    int missing = 0;
    comeBack();
    for (watch(); const auto arrow = search::first("btn_left"); watch(), watch()) {
        arrow->dispatchEventWith("triggered");
        frame(), frame();
        const auto hasCome = [](const auto& boss) { return bool(as<SkeletalLoader>(boss)->skeleton()); };
        // Adds one for a turn with fewer than two finished skeletons after two frames, however
        // many are missing.
        missing += std::ranges::count_if(search::all("mList/figure"), hasCome) < 2;
    }
    return missing;
}

void theMap() {
    Stage::reset();
    Session::renew();
    Layers::init();
    loadLayouts();
    PlayerInfo::playerDto(practice::veteranAccount("1")->player);
    passAllButTheLast();
    atMost("turns of the map's pages that wait for a file", bossesMissingAtATurn(), 0);
    const auto often = [](void (*step)()) {
        return [step] {
            // The scenes are cleared at the end of a round, so that the other side doesn't start
            // with what this one left.
            for (int i = 0; i < repeats; ++i) step();
            Scenes::clear(true);
        };
    };
    atMost("coming back to the map, against building its layouts", ratio(often(comeBack), often(buildLayouts)), 2);
    Session::renew();
}

const Benchmark campaign("campaign", theMap);

} // namespace
} // namespace zizod::bench

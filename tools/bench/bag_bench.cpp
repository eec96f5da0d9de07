/*
 * Checks that the time to open the bag hardly grows with what is in it. Two backpacks are built
 * from the practice world's items, and each round hands one to the data model and opens the bag
 * ten times. Forty times the stacks may cost at most twice the time.
 */
#include "bench.h"

#include "display/stage.h"
#include "features/items/open_items.h"
#include "game/data/back_pack_data_model.h"
#include "platform/loop.h"
#include "practice/account.h"
#include "practice/world.h"
#include "shell/layers.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "shell/session.h"
#include "ui/popups.h"
#include "ui/window.h"

namespace zizod::bench {
namespace {

Ref<ZizodBackpackDto> backpackOf(int stacks) {
    const auto& world = practice::World::get();
    const auto& items = world["items"]["items"].items();
    const auto all = make<ZizodBackpackDto>();
    for (int i = 0; i < stacks; ++i) {
        // Steps of seven mix the items, and the remainder starts over when they run out; the
        // packId keeps repeated items apart.
        const auto unit = all->packs.emplace_back(world.unit(items[i * 7 % items.size()]["id"].whole(), 1 + i));
        unit->packId = "i" + std::to_string(i);
    }
    return all;
}

void openWith(const ZizodBackpackDto& backpack) {
    BackPackDataModel::backpackReceive(backpack);
    for (int i = 0; i < 10; ++i) {
        openBag();
        while (!WindowBase::opened().at(0)->shown()) Loop::get().step(0.001);
        Loop::get().step(1.0 / 60);
        // Without this the next opening would find the old window still there.
        Popups::instance().clear();
    }
}

void opening() {
    Stage::reset();
    Session::renew();
    Layers::init();
    loadLayouts();
    PlayerInfo::playerDto(practice::veteranAccount("1")->player);
    const auto many = backpackOf(2000), few = backpackOf(50);
    atMost("opening a backpack of 2,000 stacks, against 50", ratio([&] { openWith(*many); }, [&] { openWith(*few); }),
           2);
    Session::renew();
}

const Benchmark bag("bag", opening);

} // namespace
} // namespace zizod::bench

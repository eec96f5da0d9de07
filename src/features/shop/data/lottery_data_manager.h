#pragma once

#include "base/scope.h"
#include "game/price.h"
#include "messages/store.h"
#include "rules/free_draws.h"

namespace zizod {

/// One thing that a draw has given.
struct Drawn {
    Ref<PackUnitDto> item;
    bool isNew = false; ///< A hero that the player didn't have.
};

struct DrawResult {
    Draw draw;
    std::vector<Drawn> units;
};

/// What the client knows of the hero draws, and the draw itself.
struct LotteryDataManager {
    /// Counters or free draws have changed.
    static constexpr auto LOTTERY_EVENT = "lottey_event";
    static constexpr int highFreeMax = MOST_FREE_HERO_DRAWS;

    /// How many draws are left until the pool's sure prize.
    static int drawCount(DrawPool pool);
    static void fetchCounters(Callback<> done);
    /// What the pool can give; empty before `fetchContents`, which asks once.
    static Ref<StoreRandomDto> contents(DrawPool pool);
    static void fetchContents(Callback<> done);
    /// A single draw from the pool takes nothing, as far as the server has told.
    static bool isFree(DrawPool pool);
    /// Some pool holds a free draw for the player.
    static bool isFree();
    static int lowPetFreeTimes();
    static int highPetFreeTimes();
    /// The player has gathered all the free draws of heroes that he can.
    static bool highMaxFree();
    /// The time until the next free draw of a hero, as in "1时02分"; "免费" when it is there.
    static std::string formatHighTime();
    static void getInfo();

    /// How many of the pool's tickets the backpack holds.
    static int tickets(DrawPool pool);
    /// There is a ticket for some pool, or a free draw.
    static bool showTip();
    /// Without regard to tickets.
    static Price price(Draw draw);

    /// Tests room and price, and draws. `done` comes when something was drawn, and has been put into the backpack.
    static void draw(Draw draw, Callback<const DrawResult&> done);
    static std::vector<Drawn> isPetNew(const PetOrItemDto& bundle);
};

} // namespace zizod

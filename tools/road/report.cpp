/*
 * Prints the collected figures as four plain text tables: stages, levels, hands and gold. The
 * travellers fill the report while they play, and nothing here changes it. Most cells are a Mean,
 * which turns into its average as a double and gives 0 when it has no entries.
 */
#include "report.h"

#include "messages/round.h"
#include "practice/world.h"

#include <cstdio>

namespace zizod::road {
namespace {

// The rows follow the order of the world's stage lists, not that of the ids. A stage that nobody
// has passed has no entry and is skipped; "passed" is the number of first victories.
void printStages(const std::map<int, Report::Stage>& stages) {
    std::puts("  stage passed  tries  most  level   power  recommended  life left");
    for (const char* map : {"main", "elite", "equip"})
        for (const Value& row : practice::World::get()["stages"][map].items()) {
            const auto entry = stages.find(row["id"].whole());
            if (entry == stages.end()) continue;
            const auto& [id, stage] = *entry;
            // The means are cast because printf takes variable arguments and would not convert the
            // objects by itself.
            std::printf("%7d %6d %6.1f %5.0f %6.1f %7.0f %12d %8.0f %%\n", id, stage.tries.count(), double(stage.tries),
                        stage.tries.most(), double(stage.level), double(stage.power), row["suggestCapability"].whole(),
                        100 * stage.lifeLeft);
        }
}

void printLevels(const std::map<int, Report::Level>& levels) {
    std::puts("\n              as they reach it                    |        left in the evening\n"
              "level   day   power  hero skill stars quality soul |    gold diamonds potions soul material places");
    for (const auto& [number, level] : levels) {
        std::printf("%5d %5.1f %7.0f %5.1f %5.1f %5.1f %7.1f %4.0f |", number, double(level.day), double(level.power),
                    double(level.heroLevel), double(level.skillLevel), double(level.stars), double(level.quality),
                    double(level.soul));
        // The right half stays blank for a level on which no player ended a day.
        if (level.gold.count() > 0)
            std::printf(" %7.0f %8.0f %7.0f %13.0f %6.0f", double(level.gold), double(level.diamonds),
                        double(level.potions), double(level.soulMaterial), double(level.places));
        std::puts("");
    }
}

void printHands(const std::map<int, std::map<int, Mean>>& hands) {
    std::puts("\nDamage of a line in per cent of the team's attack. A better hand should hurt more.\n"
              "levels   pair 2pairs  three straight flush  full  four st.flush");
    for (const auto& [tens, types] : hands) {
        // The keys count tens of levels from 0: key 0 prints as 1-10, key 4 as 41-50.
        std::printf("%2d-%2d ", 10 * tens + 1, 10 * tens + 10);
        // A hand that was never played in these levels prints as 0.
        for (int type = BattleResult::ModelType_ONE_PAIR; type <= BattleResult::ModelType_STRAIGHT_FLUSH; ++type)
            std::printf("%7.0f", types.contains(type) ? 100 * types.at(type) : 0.0);
        std::puts("");
    }
}

void printGold(const std::map<std::string, std::map<int, int64_t>>& gold, int players) {
    std::puts("\nGold of one player, in thousands, on levels\n   1-10  11-20  21-30  31-40  41-50  51-60");
    for (const auto& [request, sums] : gold) {
        // A sum of 240000 over 8 players prints as 30. The cast comes before the divisions, so
        // they don't cut off fractions, and what was spent shows as negative.
        for (int tens = 0; tens < 6; ++tens)
            std::printf("%7.0f", sums.contains(tens) ? double(sums.at(tens)) / players / 1000 : 0.0);
        std::printf("  %s\n", request.c_str());
    }
}

} // namespace

void Report::print(int players) const {
    printStages(stages);
    if (!levels.empty()) printLevels(levels);
    printHands(hands);
    printGold(gold, players);
}

} // namespace zizod::road

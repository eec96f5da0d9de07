#include "features/items/data/comfrom_data.h"

#include "base/text.h"
#include "features/campaign/data/instance_data.h"
#include "shell/records/game_info.h"

namespace zizod {

namespace {

using enum ConfigItemComfrom;
using To = TransferEvent;

constexpr int givenByEntry = -1;

constexpr struct {
    ConfigItemComfrom kind;
    const char* target;
    int param = 0;
} ways[] = {
    {SEARCH_ORD, To::GO_TO_SEARCH, 0},
    {SEARCH_ADV, To::GO_TO_SEARCH, 1},
    {SEARCH_ATV, To::GO_TO_SEARCH, 2},
    {STORT_ARENA_POINT, To::GO_TO_STORE_ARENAPOINT},
    {STORT_PVP, To::GO_TO_STORE_MEDAL},
    {STORT_DISTENT, To::GO_TO_STORE_DISTENT},
    {STORT_MYSTERIOUS, To::GO_TO_STORE_MYSTERIOUS},
    {REPORT, To::GO_TO_LOGING_REWARD_WIN, givenByEntry},
    {HERO, To::GO_TO_HERO},
    {CHALLENGE, To::GO_TO_CHALLENGE},
    {ALCHEMY, To::GO_TO_ALCHEMY},
    {FUMO, To::GO_TO_FUMO},
    {ACTIVITY_3000, To::GO_TO_SPECIAL, givenByEntry},
    {ACTIVITY_2000, To::GO_TO_SPECIAL, givenByEntry},
    {ACTIVITY_4000, To::GO_TO_SPECIAL, givenByEntry},
    {ACTIVITY_1008, To::GO_TO_SPECIAL, givenByEntry},
    {ACTIVITY_101_560, To::GO_TO_SPECIAL, givenByEntry},
    {FIRST_RECHARGE, To::GO_TO_FIRST_RECHARGE},
    {STORE, To::GO_TO_STORE},
    {VIP, To::GO_TO_VIP},
    {EXPEDITION, To::GO_TO_EXPEDITION},
    {STORP_DISOUNTABlE, To::GO_TO_STORP_DISOUNTABLE},
    {STORP_UNION, To::GO_TO_STORP_UNION},
    {PK, To::GO_TO_PK, givenByEntry},
};

} // namespace

std::vector<ComfromData> ComfromData::getConfrom(const std::string& text) {
    std::vector<ComfromData> sources;
    for (const std::string& entry : split(text, ',')) {
        const auto halves = split(entry, '|');
        if (halves.size() < 2) continue;
        auto place = split(halves[1], ':');
        place.resize(2);
        ComfromData source{.openLv = toWhole(halves[0]), .comfromid = toWhole(place[0])};
        const auto kind = static_cast<ConfigItemComfrom>(source.comfromid);
        const int param = toWhole(place[1]);

        if (kind == TRANSCRIPT || kind == ELITE_TRANSCRIPT || kind == EQUIP_TRANSCRIPT) {
            const auto stage = InstanceData::getInstanceById(param);
            if (!stage) continue;
            source.event.emplace(stage);
        }
        for (const auto& way : ways)
            if (way.kind == kind) source.event.emplace(way.target, way.param == givenByEntry ? param : way.param);
        sources.push_back(std::move(source));
    }
    return sources;
}

} // namespace zizod

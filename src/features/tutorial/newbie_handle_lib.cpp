/*
 * Says which lesson teaches which group, and gives the engine a maker for each, so that a group
 * can begin again with a new guide.
 */
#include "features/tutorial/guides/city_guides.h"
#include "features/tutorial/guides/coached_battles.h"
#include "features/tutorial/guides/first_battle.h"
#include "features/tutorial/guides/nb_hero.h"
#include "features/tutorial/newbie_engine.h"

namespace zizod {
namespace {

template<class Lesson> Ref<Guide> guide() { return make<Lesson>(); }

} // namespace

// Built at the first call and shared from then on. The map is sorted by number, as are the
// engine's guides, so if two groups could start in the same frame, the lower goes first: 33 before
// 35.
const NewbieEngine::Guides& allGuides() {
    static const NewbieEngine::Guides guides = {
        {10, guide<NbBattle1>},        {15, guide<NbBattle2>},     {16, guide<SecondStageGuide>},
        {20, guide<NbBattle3>},        {25, guide<NbBattle4>},     {30, guide<ThirdStageGuide>},
        {33, guide<NbBattle6>},        {35, guide<NbBattle5>},     {40, guide<NbLottery>},
        {50, guide<NbTeam>},           {60, guide<NbChallenge>},   {70, guide<NbPvp>},
        {80, guide<GearGuide>},        {90, guide<SkillGuide>},    {100, guide<KingGuide>},
        {110, guide<EliteGuide>},      {120, guide<SourcesGuide>}, {130, guide<PotionGuide>},
        {140, guide<KingsStageGuide>}, {150, guide<NbExpedition>},
    };
    return guides;
}

} // namespace zizod

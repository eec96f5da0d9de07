#include "features/tutorial/guides/coached_battles.h"
#include "features/tutorial/guides/first_battle.h"
#include "features/tutorial/newbie_engine.h"

namespace zizod {
namespace {

template<class Lesson> Ref<Guide> guide() { return make<Lesson>(); }

} // namespace

const NewbieEngine::Guides& allGuides() {
    static const NewbieEngine::Guides guides = {
        {10, guide<NbBattle1>}, {15, guide<NbBattle2>}, {20, guide<NbBattle3>},
        {25, guide<NbBattle4>}, {33, guide<NbBattle6>}, {35, guide<NbBattle5>},
    };
    return guides;
}

} // namespace zizod

#include "features/campaign/data/expedition_manager.h"

#include "game/data/red_dots.h"
#include "shell/on.h"
#include "shell/records/player_info.h"
#include "shell/session.h"

namespace zizod {
namespace {

struct Expedition {
    Ref<ExpeditionListDto> run;
};

} // namespace

Ref<ExpeditionListDto> ExpeditionManager::listDto() { return Session::get<Expedition>().run; }

void ExpeditionManager::update(Ref<ExpeditionListDto> run) {
    Session::get<Expedition>().run = run;
    if (!run || run->refreshCount != 0) return;
    PlayerInfo::tipsDict(LabelDto::LabelEnum_Expedition, false);
    post(RedDots::EXPEDITION_UPATE);
}

} // namespace zizod

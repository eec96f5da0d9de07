/*
 * Passes the hero and backpack change of a server reply on to the backpack model as a single
 * update.
 */
#include "features/heroes/scene/hero_replies.h"

#include "game/data/back_pack_data_model.h"
#include "game/data/hero_events.h"
#include "shell/on.h"

namespace zizod {

void takeHero(const Ref<PetDto>& hero, const Ref<BackpackChangeDto>& change, bool checkHeroTips) {
    // Works on a copy, so adding the hero leaves the reply's own list as it was.
    const auto whole = change ? make<BackpackChangeDto>(*change) : make<BackpackChangeDto>();
    whole->modifyPacks.push_back(hero);
    BackPackDataModel::update(whole, checkHeroTips);
}

void takeWorn(const WearRuneDto& reply, Ref<PackRuneDto> rune, int slot) {
    // Posted before the roster changes, because `RunePanel` compares this hero with the one it
    // still shows.
    post(WearRuneEvent::SHOW_ALTERATION, {.petDto = reply.petDto});
    takeHero(reply.petDto, reply.backpackChange);
    post(WearRuneEvent::RUNE_WORN, {std::move(rune), reply.petDto, slot});
}

} // namespace zizod

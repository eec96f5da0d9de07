/*
 * Builds small records such as the gateway sends and hands them to the client's data models. Ids
 * follow from the static id, "item7", "rune7" or "hero7", so a record built twice stands for the
 * same unit and the later one can replace the earlier. `WithBelongings` passes whole lists as a
 * login does; `changeOf` makes the partial change that comes later.
 */
#pragma once

#include "game/data/back_pack_data_model.h"
#include "game/data/pet_team_data.h"
#include "shell/signed_in.h"

namespace zizod {

/// A stack of an item. Without a pack id it serves as a need record.
inline Ref<ZizodPackItemDto> stackOf(int id, int count, PackClass shelf = PackClass::other, std::string packId = "") {
    auto stack = make<ZizodPackItemDto>();
    // Two stacks of one item need different pack ids to exist side by side.
    stack->packId = packId.empty() ? "item" + std::to_string(id) : packId;
    stack->staticId = id;
    stack->count = count;
    stack->item = make<ZizodItemDto>();
    stack->item->id = id;
    stack->item->flashtype = static_cast<int>(shelf);
    if (shelf == PackClass::food) stack->item->logicType1 = 5;
    return stack;
}

/// A rune of the backpack, or a hero's quality slot: `index` above 0 is a filled one.
inline Ref<PackRuneDto> runeWithId(int id, int index = 0) {
    auto stack = make<PackRuneDto>();
    stack->packId = "rune" + std::to_string(id);
    stack->staticId = id;
    stack->count = 1;
    stack->rune = filled<RuneDto>([=](auto& rune) { rune.id = id, rune.index = index, rune.flashtype = 1; });
    return stack;
}

inline Ref<PetDto> heroWithId(int staticId, int level = 1) {
    auto hero = make<PetDto>();
    hero->staticId = staticId;
    // One text for all three, so a result can be matched with "hero1" by whichever it bears.
    hero->packId = hero->uniqueId = hero->name = "hero" + std::to_string(staticId);
    hero->grade = level;
    // Tests set runes and quality on it directly. Bond and star they have to add themselves.
    hero->quality = make<PetQualityDto>();
    return hero;
}

inline Ref<PetTeamDto> teamOf(int index, std::vector<Ref<PetDto>> slots) {
    return filled<PetTeamDto>([&](auto& team) { team.teamIndex = index, team.teamMemberDtos = slots; });
}

// `deleted` takes pack ids, not static ones: "item70" for the stack of item 70.
inline Ref<BackpackChangeDto> changeOf(std::vector<Ref<PackUnitDto>> modified, std::vector<std::string> deleted = {}) {
    return filled<BackpackChangeDto>(
        [&](auto& change) { change.modifyPacks = modified, change.deletePacks = deleted; });
}

/// A signed-in player who is handed things as the login would.
struct WithBelongings : SignedIn {
    static void carry(std::vector<Ref<PackUnitDto>> units, int capacity = 100) {
        // Replaces all that was carried before.
        BackPackDataModel::backpackReceive(
            *filled<ZizodBackpackDto>([&](auto& all) { all.packs = units, all.capacity = capacity; }));
    }

    static void own(std::vector<Value> heroes, std::vector<Ref<PetDto>> defaultTeam = {}) {
        // Team 0 is sent even when the test names no heroes for it.
        PetTeamData::petTeamReceive(filled<AllTeamDto>([&](auto& all) { all.teams = {teamOf(0, defaultTeam)}; }));
        PetTeamData::AllPets(listOf(heroes));
    }

    static void book(std::vector<Value> heroes) { PetTeamData::onPetBookCallback(listOf(heroes)); }
};

} // namespace zizod

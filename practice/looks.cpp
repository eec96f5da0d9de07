/*
 * Works on the list of looks in a player's account, where each entry holds a look's id and its
 * end, with 0 for one that never ends. Expired entries stay in the list, so readers must compare
 * the time themselves, as `looksOf` does.
 */
#include "practice/looks.h"

#include "practice/realm.h"

namespace zizod::practice {

Ref<StaticPlayerRole> lookWith(int id) {
    const auto& looks = World::get().tables().playerRoles;
    const auto found = std::ranges::find(looks, id, &StaticPlayerRole::id);
    return found == looks.end() ? nullptr : *found;
}

std::vector<Ref<StaticPlayerRole>> looksOf(const Visit& owner) {
    std::vector<Ref<StaticPlayerRole>> looks;
    // An entry whose end equals the present second is already over. Ids that the tables don't know
    // are passed over.
    for (const auto& own : owner.account().soul->fashionInfos->itemsOf<FashionInfoDto>())
        if (const auto look = lookWith(own->id); look && (own->time == 0 || own->time > owner.realm.clock.now()))
            looks.push_back(look);
    return looks;
}

bool ownsForGood(const Visit& owner, int id) {
    const auto own = owner.account().soul->fashionInfos->itemsOf<FashionInfoDto>();
    return std::ranges::any_of(own, [id](const auto& one) { return one->id == id && one->time == 0; });
}

void addLook(Visit& owner, int id, int seconds) {
    const auto look = make<FashionInfoDto>();
    look->id = id;
    look->time = seconds > 0 ? owner.realm.clock.now() + seconds : 0;
    auto& owned = owner.account().soul->fashionInfos->items;
    // The old entry goes first, so that an id stands in the list once. Time left is not added:
    // with 100 seconds to go, a new loan of 3600 ends 3600 seconds from now.
    std::erase_if(owned, [id](const Value& one) { return as<FashionInfoDto>(one)->id == id; });
    owned.push_back(look);
}

Ref<PackUnitDto> inHisGender(const Visit& owner, const Ref<PackUnitDto>& unit) {
    const auto look = as<PackRoleDto>(unit);
    if (!look) return unit;
    const auto& looks = owner.world.tables().playerRoles;
    const auto worn = lookWith(owner.player().roleId);
    if (!worn || worn->gender == look->role->gender) return unit;
    // The twin is the first look in the table that matches; without one, he gets the unit as it
    // was.
    const auto twin = std::ranges::find_if(looks, [&](const auto& one) {
        return one->gender == worn->gender && one->type == look->role->type && one->buyPrice == look->role->buyPrice;
    });
    if (twin == looks.end()) return unit;
    const auto his = owner.world.record<PackRoleDto>(Value::map({{"staticId", (*twin)->id}}));
    // The new record is built from the id alone, so the reward's duration has to be carried over.
    his->time = look->time;
    return his;
}

} // namespace zizod::practice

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
    for (const auto& own : owner.account().soul->fashionInfos->itemsOf<FashionInfoDto>())
        if (const auto look = lookWith(own->id); look && (own->time == 0 || own->time > owner.realm.clock.now()))
            looks.push_back(look);
    return looks;
}

void addLook(Visit& owner, int id, int seconds) {
    const auto look = make<FashionInfoDto>();
    look->id = id;
    look->time = seconds > 0 ? owner.realm.clock.now() + seconds : 0;
    auto& owned = owner.account().soul->fashionInfos->items;
    std::erase_if(owned, [id](const Value& one) { return as<FashionInfoDto>(one)->id == id; });
    owned.push_back(look);
}

} // namespace zizod::practice

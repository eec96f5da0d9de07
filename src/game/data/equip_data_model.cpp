/*
 * Judges whether pieces of equipment can be improved, lists what the team's pieces still need and
 * keeps previews of the next star. An EquipFXVO works out its marks once, in its constructor, from
 * the player's level and holdings, so it must be built again after either changes. Previews lie in
 * the session's state, each stamped with the progress of the piece when it was stored, and are
 * handed out only while that progress is the same.
 */
#include "game/data/equip_data_model.h"

#include "base/text.h"
#include "game/data/back_pack_data_model.h"
#include "game/data/pet_team_data.h"
#include "game/data/pet_util.h"
#include "game/price.h"
#include "rules/gate_level.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "shell/records/rows.h"
#include "shell/session.h"

#include <algorithm>

namespace zizod {

namespace {

// An empty entry asks for nothing and so counts as held. The two currencies are compared with the
// player's funds, everything else with the backpack.
bool isHeld(const Ref<PackUnitDto>& cost) {
    if (!cost) return true;
    if (cost->staticId == EquipDataModel::MONEY_ID || cost->staticId == EquipDataModel::ITEM_ID3)
        return affordable({cost->staticId, cost->count});
    return BackPackDataModel::getUnitNum(cost) >= cost->count;
}

} // namespace

EquipFXVO::EquipFXVO(const PetDto& hero, Ref<EquipDto> piece) : equip(std::move(piece)), petGrade(hero.grade) {
    // A piece that is not open yet keeps both marks off, even if its materials are held.
    if (!EquipDataModel::isOpen(*equip)) return;
    // An empty list of materials counts as paid, so canAdvance alone then decides.
    isQualityTips = canAdvance() && std::ranges::all_of(equip->tenseiNeedItem, isHeld);
    isStarTips = EquipDataModel::starsAreOpen() && !isStarMax() && std::ranges::all_of(equip->factorNeedItem, isHeld);
}

// Also 0 when there is no mark at all, so isTips has to be asked first. With only a star paid for,
// grade 20 and a limit of 25 give 0, and grade 25 gives 1.
int EquipFXVO::tipsIndex() const { return isQualityTips || (isStarTips && petGrade >= equip->factorGradeLimit); }

EquipDataModel::State& EquipDataModel::own() { return Session::get<State>(); }

bool EquipDataModel::isOpen(const EquipDto& piece) {
    return !isSpecial(piece) || PlayerInfo::level() >= GameInfo::config().*GateLevel::specialEquipment;
}

bool EquipDataModel::starsAreOpen() { return PlayerInfo::level() >= GameInfo::config().*GateLevel::equipmentStars; }

bool EquipDataModel::aPieceCanImprove() {
    return std::ranges::any_of(PetTeamData::AllPetsList(), [](const auto& hero) {
        return std::ranges::any_of(present(hero->equips),
                                   [&](const auto& piece) { return EquipFXVO(*hero, piece).isTips(); });
    });
}

std::vector<Ref<ZizodItemDto>> EquipDataModel::getEquipExpItemList(const std::string& itemIds) {
    std::vector<Ref<ZizodItemDto>> items;
    for (int id : wholeNumbers(itemIds, ',')) items.push_back(GameInfo::instance().fre_used_items.row(id));
    return present(items);
}

EquipDataModel::Progress EquipDataModel::progressOf(const PetDto& hero, int part) {
    const auto piece = PetUtil::getEquipFromPet(hero, part);
    return piece ? Progress(piece->grade, piece->quality, piece->factorLv) : Progress();
}

// A preview stored at strength 10, quality 2 and 3 stars is no longer given out once the strength
// is 11. The old entry stays in the map until a new one for the same hero and part replaces it.
Ref<EquipDto> EquipDataModel::getNextStarEquipBy(const PetDto& hero, int part) {
    const auto found = own().previews.find({hero.staticId, part});
    return found != own().previews.end() && found->second.madeAt == progressOf(hero, part) ? found->second.piece
                                                                                           : nullptr;
}

void EquipDataModel::pushEquipToCache(Ref<EquipDto> preview, const PetDto& hero) {
    // The stamp is taken from the hero as he is passed in, so he must be in the state that the
    // preview was made for.
    own().previews[{hero.staticId, preview->part}] = {progressOf(hero, preview->part), preview};
}

std::vector<Ref<PackUnitDto>> EquipDataModel::getTeamEquipsNeedItem() {
    std::vector<Ref<PackUnitDto>> needs;
    for (const auto& hero : PetTeamData::defaultHeroes()) {
        for (const auto& equip : present(hero->equips)) {
            const EquipFXVO piece(*hero, equip);
            if (piece.canAdvance())
                needs.insert(needs.end(), equip->tenseiNeedItem.begin(), equip->tenseiNeedItem.end());
            // The player's level is not asked here, so materials for stars that are not open yet
            // are listed too.
            if (!piece.isStarMax())
                needs.insert(needs.end(), equip->factorNeedItem.begin(), equip->factorNeedItem.end());
        }
    }
    std::erase_if(needs, [](const auto& need) { return !need || need->staticId == MONEY_ID; });
    return needs;
}

bool EquipDataModel::isInTeamByStaticId(int staticId) {
    // The whole list is built anew for each call.
    return bool(firstWith(getTeamEquipsNeedItem(), &PackUnitDto::staticId, staticId));
}

} // namespace zizod

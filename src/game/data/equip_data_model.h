#pragma once

#include "messages/backpack.h"
#include "messages/equip.h"
#include "messages/pet.h"

#include <map>
#include <vector>

namespace zizod {

/// Whether one piece of one hero's equipment can be improved now.
struct EquipFXVO {
    EquipFXVO(const PetDto& hero, Ref<EquipDto> equip);

    /// Compares the costs of the next quality and the next star with what the player has.
    void check();
    bool isTips() const { return isQualityTips || isStarTips; }
    /// The look of the mark: 1 when a step can be taken now, 0 when a star is paid for but the hero's level is too low.
    int tipsIndex() const;

    bool isSpecial() const { return equip->type == EquipDto::EquipType_Special; }
    bool isStarMax() const { return equip->factorLv >= equip->maxFactorLv; }
    bool isQualityMax() const { return equip->quality >= equip->maxQuality; }
    /// The piece is strengthened far enough for a quality that it has still to reach.
    bool canAdvance() const { return !isQualityMax() && equip->grade >= equip->gradeLimit; }

    Ref<EquipDto> equip;
    int petStaticid = 0;
    int petGade = 0; ///< The hero's level.
    bool isQualityTips = false;
    bool isStarTips = false;
};

/// What the client knows about the heroes' equipment beyond their records: hints, previews and wanted materials.
class EquipDataModel {
public:
    static constexpr int MONEY_ID = 1;
    static constexpr int ITEM_ID3 = 3;   ///< Medals, which are a currency.
    static constexpr int ITEM_ID12 = 12; ///< Honour badges, which lie in the backpack.

    static EquipDataModel& instance();

    /// One record for each piece of each owned hero.
    const std::vector<EquipFXVO>& allEquip() const { return records_; }

    /// Makes the records anew from the hero list.
    void fallIn();
    /// Makes the records of changed heroes anew and checks all hints.
    void resetTipsOfThePets(const std::vector<Ref<PetDto>>& heroes);
    /// Whether any piece can be improved: as last found, or checked anew with `isChecknews`.
    bool checkTips(bool isChecknews = false);

    /// The items that a constant such as `EQUIP_EXP_ITME_ID_5` lists, without the ids that the item table lacks.
    static std::vector<Ref<ZizodItemDto>> getEquipExpItemList(const std::string& itemIds);

    /// What a piece will be one star higher, if the server has been asked since the piece last changed.
    Ref<EquipDto> getNextStarEquipBy(const PetDto& hero, int part) const;
    void pushEquipToCache(Ref<EquipDto> preview, const PetDto& hero);

    /// The materials that the default team's equipment needs for its next steps, gold left out.
    static std::vector<Ref<PackUnitDto>> getPetteamEquipsNeedItem();
    static bool isOnPetteamByStaticid(int staticId);

private:
    void addRecords(const PetDto& hero);
    void dropStalePreviews(const PetDto& changed);

    std::vector<EquipFXVO> records_;
    bool hasTips_ = false;
    std::map<std::pair<int, int>, Ref<EquipDto>> previews_; ///< By the hero's static id and the part.
};

} // namespace zizod

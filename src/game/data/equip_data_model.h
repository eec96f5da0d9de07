#pragma once

#include "messages/backpack.h"
#include "messages/equip.h"
#include "messages/pet.h"

#include <map>
#include <tuple>
#include <vector>

namespace zizod {

/// Whether one piece of one hero's equipment can be improved now: what its next quality and its next star cost is
/// compared with what the player has.
struct EquipFXVO {
    EquipFXVO(const PetDto& hero, Ref<EquipDto> equip);

    bool isTips() const { return isQualityTips || isStarTips; }
    /// The look of the mark: 1 when a step can be taken now, 0 when a star is paid for but the hero's level is too low.
    int tipsIndex() const;

    bool isStarMax() const { return equip->factorLv >= equip->maxFactorLv; }
    bool isQualityMax() const { return equip->quality >= equip->maxQuality; }
    /// The piece is strengthened far enough for a quality that it has still to reach.
    bool canAdvance() const { return !isQualityMax() && equip->grade >= equip->gradeLimit; }

    Ref<EquipDto> equip;
    int petGrade = 0; ///< The hero's level.
    bool isQualityTips = false;
    bool isStarTips = false;
};

/// What the client knows about the heroes' equipment beyond their records: previews and wanted materials.
class EquipDataModel {
public:
    static constexpr int MONEY_ID = ZizodItemDto::VirtualItem_Money;
    static constexpr int ITEM_ID3 = 3;   ///< Medals, which are a currency.
    static constexpr int ITEM_ID12 = 12; ///< Honour badges, which lie in the backpack.

    static bool isSpecial(const EquipDto& piece) { return piece.type == EquipDto::EquipType_Special; }
    /// Whether the player has the level to work on such a piece.
    static bool isOpen(const EquipDto& piece);
    /// Whether he has the level to give pieces stars.
    static bool starsAreOpen();
    /// Whether any piece of any hero has a mark.
    static bool aPieceCanImprove();

    /// The items that a constant such as `EQUIP_EXP_ITME_ID_5` lists, without the ids that the item table lacks.
    static std::vector<Ref<ZizodItemDto>> getEquipExpItemList(const std::string& itemIds);

    /// What a piece will be one star higher, if the server has been asked since the piece last changed.
    static Ref<EquipDto> getNextStarEquipBy(const PetDto& hero, int part);
    static void pushEquipToCache(Ref<EquipDto> preview, const PetDto& hero);

    /// The materials that the default team's equipment needs for its next steps, gold left out.
    static std::vector<Ref<PackUnitDto>> getTeamEquipsNeedItem();
    static bool isInTeamByStaticId(int staticId);

private:
    /// How far a piece has come: strength, quality and stars.
    using Progress = std::tuple<int, int, int>;
    struct Preview {
        Progress madeAt;
        Ref<EquipDto> piece;
    };

    static Progress progressOf(const PetDto& hero, int part);

    struct State {
        std::map<std::pair<int, int>, Preview> previews; ///< By the hero's static id and the part.
    };
    static State& own();
};

} // namespace zizod

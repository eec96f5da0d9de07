/*
 * Answers the requests that strengthen, feed, advance and awaken the pieces a hero wears. Ordinary
 * pieces rise in level for gold, special ones for experience from items. Work finds the piece and
 * checks the player's level; each request then checks its own terms, pays, changes level, quality
 * or stars, and has reckonPiece work out everything that depends on them. The reply bundles the
 * piece with the changes to hero and pack.
 */
#include "base/text.h"
#include "connector/actions/equip_action.h"
#include "practice/answers.h"
#include "practice/answers/item_use.h"
#include "practice/answers/requirements.h"
#include "practice/hero_numbers.h"
#include "rules/gate_level.h"

#include <cmath>

namespace zizod::practice {
namespace {

// The names are the keys under perLevel in the rules, so they must match the data and not only the
// fields.
constexpr std::pair<const char*, int32_t EquipDto::*> NUMBERS[] = {
    {"attack", &EquipDto::attack},         {"hp", &EquipDto::hp},
    {"armor", &EquipDto::armor},           {"backHp", &EquipDto::backHp},
    {"critAttack", &EquipDto::critAttack}, {"critHurt", &EquipDto::critHurt},
    {"critDefend", &EquipDto::critDefend}};

constexpr const char* LEVEL_TEXT = "召唤师等级{0}级开启";

const Value& rules() { return World::get()["growth"]["equipRules"]; }

bool isSpecial(const EquipDto& piece) { return piece.type == EquipDto::EquipType_Special; }

// The three terms are a constant, a part for the level and one for its square. Terms of 100, 20
// and 3 give 600 at level 10.
int32_t priceOfLevel(const char* kind, int level) {
    const auto& terms = rules()[kind].items();
    return toWhole(terms.at(0).number() + terms.at(1).number() * level + terms.at(2).number() * level * level);
}

/// Works out all that follows from a piece's level, quality and stars.
void reckonPiece(EquipDto& piece) {
    const World& world = World::get();
    // Quality and stars multiply each other. With 10 percent for quality and 5 for a star, quality
    // 2 and 3 stars give 1.2 times 1.15, or 1.38; a number of 4 per level is then 276 at level 50.
    const double factor = (1 + rules()["qualityPercent"].number() / 100 * piece.quality) *
                          (1 + rules()["starPercent"].number() / 100 * piece.factorLv);
    for (const auto& [name, number] : NUMBERS)
        piece.*number = std::lround(rules()["perLevel"][size_t(piece.part)][name].number() * piece.grade * factor);

    // Only one of the two prices is set, by the kind of piece. The other is 0, which is why
    // spendExperience has to ask for the kind first.
    piece.updateExp = isSpecial(piece) ? priceOfLevel("experience", piece.grade) : 0;
    piece.updateMoney = isSpecial(piece) ? 0 : priceOfLevel("gold", piece.grade);
    const auto step = world.record<EquipDto>(Value::map({{"part", piece.part}, {"quality", piece.quality}}));
    piece.gradeLimit = step->gradeLimit;
    piece.tenseiNeedItem = step->tenseiNeedItem;
    // The row of the present star holds what the step to the next one takes. lowerStar relies on
    // this.
    const Value& star = rules()["stars"][size_t(piece.factorLv)];
    piece.factorNeedItem = world.list<PackUnitDto>(star["factorNeedItem"]);
    piece.factorGradeLimit = star["factorGradeLimit"].whole();
}

/// One piece of one of the player's heroes, which his level lets him work on.
struct Work {
    // The piece is shared with the hero, so changes through Work are changes to his own equipment.
    // A hero without a piece at this part is refused, and special pieces have a gate level of
    // their own.
    Work(Visit& visit, Ref<PetDto> owner, int part) : visit(visit), hero(std::move(owner)) {
        piece = findOrRefuse(hero->equips, part, &EquipDto::part, {Errors::EQUIP_NOT_EXIST, "符文不存在"});
        const auto level = isSpecial(*piece) ? GateLevel::specialEquipment : GateLevel::equipment;
        requireLevel(visit, visit.config().*level, LEVEL_TEXT);
    }
    Work(Visit& visit, int heroId, int part) : Work(visit, ownHero(visit, heroId), part) {}

    bool mayRise() const { return !whyNoRise(*piece, *hero); }

    void requireRoomToRise() const {
        if (const char* why = whyNoRise(*piece, *hero)) throw Refusal(Errors::EQUIP_OVER_LIMIT_GRADE, why);
    }

    // The level goes up first, as the numbers and the next price are reckoned from it. One event
    // is reported for each level, even when a request raises several.
    void rise() const {
        ++piece->grade;
        reckonPiece(*piece);
        visit.happened(Event::forge);
    }

    /// What a cap leaves over is kept for later.
    void spendExperience() const {
        // Each rise sets a new updateExp. With 250 saved and prices of 100, 120 and 140, the piece
        // rises twice and keeps 30. An ordinary piece has a price of 0 and would rise for nothing
        // up to its cap.
        while (isSpecial(*piece) && piece->exp >= piece->updateExp && mayRise()) {
            piece->exp -= piece->updateExp;
            rise();
        }
    }

    template<class Reply> Ref<Reply> replyWith(const Ref<PetOrItemDto>& bundle) const {
        const auto reply = make<Reply>();
        reply->equip = piece;
        reply->petOrItemDto = heroChanged(visit, hero, bundle);
        return reply;
    }

    Visit& visit;
    Ref<PetDto> hero;
    Ref<EquipDto> piece;
};

// The first level is always tried, so a player without enough gold is left to pay. Further levels
// are bought only while gold and cap allow: 1000 gold at prices of 300, 400 and 500 buys two and
// leaves 300.
template<bool allLevels> Ref<ForgingEquipDto> strengthen(Visit& visit, int heroId, int part) {
    const Work work(visit, heroId, part);
    if (isSpecial(*work.piece)) throw Refusal(Errors::EQUIP_TYPE_ERROR, "该符文不能用金币强化");
    work.requireRoomToRise();
    do {
        visit.pay(GOLD, work.piece->updateMoney);
        work.rise();
    } while (allLevels && work.mayRise() && work.piece->updateMoney <= visit.owned(GOLD));

    const auto reply = make<ForgingEquipDto>();
    reply->equip = work.piece;
    // This reply has no place for the whole bundle, so only the changes to the pack are taken from
    // it.
    reply->backpackChange = heroChanged(visit, work.hero)->backpackChange;
    return reply;
}

// Jewelry has its own list of food; every other special piece uses the second list. Ordinary
// pieces eat nothing.
bool feedsOn(const EquipDto& piece, int itemId, const ZizodConfigDto& config) {
    const bool jewelry = piece.part == EquipDto::EquipPart_Jewelry;
    const auto food = wholeNumbers(jewelry ? config.EQUIP_EXP_ITME_ID_5 : config.EQUIP_EXP_ITME_ID_6, ',');
    return isSpecial(piece) && std::ranges::count(food, itemId) > 0;
}

Ref<ItemLogicResult> feedPiece(Visit& visit, const Use& use) {
    // A part that can't be read becomes -1, so that it isn't mistaken for a real part such as 0.
    const Work work(visit, ownHero(visit, use.with["petId"].text()), toWhole(use.with["part"].text(), -1));
    if (!feedsOn(*work.piece, use.item.id, visit.config()))
        throw Refusal(Errors::EQUIP_TYPE_ERROR, "该符文不能使用此物品");
    // At its cap a piece takes no food, so the items aren't used up. Below it, one meal may bring
    // more than the cap lets it spend.
    work.requireRoomToRise();
    const auto paid = visit.pay(use.item.id, use.count);
    // The product is worked out as a double, because a large count times the item's value could
    // overflow an int.
    work.piece->exp = toWhole(work.piece->exp + double(use.count) * use.item.equipExpValue);
    work.spendExperience();
    return itemResult(heroChanged(visit, work.hero, paid));
}

// A piece must reach the level limit of its quality before it can go on to the next.
Ref<TenseiEquipDto> advance(Visit& visit, int heroId, int part) {
    const Work work(visit, heroId, part);
    EquipDto& piece = *work.piece;
    if (piece.quality >= piece.maxQuality) throw Refusal(Errors::EQUIP_TENSEI_MAX_GRADE, "已经最大品质");
    if (piece.grade < piece.gradeLimit) throw Refusal(Errors::EQUIP_NOT_MAX_GRADE, "符文尚未达到等级上限");
    const auto paid = visit.pay(costsOf(Units(piece.tenseiNeedItem.begin(), piece.tenseiNeedItem.end())));
    ++piece.quality;
    reckonPiece(piece);
    // The new quality may have a higher limit, so experience saved at the old one can now turn
    // into levels.
    work.spendExperience();
    return work.replyWith<TenseiEquipDto>(paid);
}

// Stars have a gate level of their own, asked before the one that Work checks for the piece.
Work starWork(Visit& visit, int heroId, int part) {
    requireLevel(visit, visit.config().*GateLevel::equipmentStars, LEVEL_TEXT);
    return {visit, heroId, part};
}

/// None at the highest star.
Ref<EquipDto> oneStarHigher(const EquipDto& piece) {
    if (piece.factorLv >= piece.maxFactorLv) return {};
    // The star is raised on a copy, so a preview changes nothing in the hero's piece.
    const auto next = make<EquipDto>(piece);
    ++next->factorLv;
    reckonPiece(*next);
    return next;
}

Ref<PreviewFactorDto> previewStar(Visit& visit, int heroId, int part) {
    const auto reply = make<PreviewFactorDto>();
    reply->equip = oneStarHigher(*starWork(visit, heroId, part).piece);
    return reply;
}

Ref<FactorEquipDto> raiseStar(Visit& visit, int heroId, int part) {
    const Work work = starWork(visit, heroId, part);
    EquipDto& piece = *work.piece;
    if (piece.factorLv >= piece.maxFactorLv) throw Refusal(Errors::EQUIP_FACTOR_MAX_GRADE, "已觉醒至最高星级");
    if (work.hero->grade < piece.factorGradeLimit)
        throw Refusal(Errors::EQUIP_FACTOR_PET_GRADE_ERROR,
                      "需要英雄" + std::to_string(piece.factorGradeLimit) + "级才能觉醒");
    // Paid before the star goes up, because reckonPiece then replaces factorNeedItem with the cost
    // of the following star.
    const auto paid = visit.pay(costsOf(piece.factorNeedItem));
    ++piece.factorLv;
    reckonPiece(piece);
    const auto reply = work.replyWith<FactorEquipDto>(paid);
    reply->nextFactorEquip = oneStarHigher(piece);
    return reply;
}

/// The star's materials come back, its gold doesn't.
Ref<UnFactorEquipDto> lowerStar(Visit& visit, int heroId, int part) {
    const Work work = starWork(visit, heroId, part);
    EquipDto& piece = *work.piece;
    if (piece.factorLv < 1) throw Refusal(Errors::EQUIP_UN_FACTOR_ERROR, "符文尚未觉醒");
    const auto paid = visit.pay(DIAMONDS, piece.unFactorUsePoint);
    // After this step and the reckoning, factorNeedItem names the cost of the very star that was
    // given up: from 3 stars down to 2, it is what the step from 2 to 3 takes.
    --piece.factorLv;
    reckonPiece(piece);
    // A copy, since taking the gold out of the piece's own list would make its next star look
    // cheaper.
    Units materials = piece.factorNeedItem;
    std::erase_if(materials, [](const auto& unit) { return unit->staticId == GOLD; });
    return work.replyWith<UnFactorEquipDto>(visit.give(materials, paid));
}

// Claims the items that carry experience for equipment; feedPiece decides whether the chosen piece
// takes them.
const ItemUse food([](const ZizodItemDto& item) { return item.equipExpValue > 0; }, feedPiece);

const Feature equipmentAnswers("equipment", [](Answers& answers) {
    answers.on(EquipAction::updateGeneralEquip, strengthen<false>);
    answers.on(EquipAction::batchUpdateGeneralEquip, strengthen<true>);
    answers.on(EquipAction::tensei, advance);
    answers.on(EquipAction::previewFactor, previewStar);
    answers.on(EquipAction::factor, raiseStar);
    answers.on(EquipAction::unFactor, lowerStar);
});

} // namespace
} // namespace zizod::practice

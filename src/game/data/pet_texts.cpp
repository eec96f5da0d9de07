/*
 * Builds the texts about heroes that windows show: names for numbered values, quality marks, and
 * descriptions of bonds and combined skills. The numbered names share nameOf, which looks them up
 * in the tables below and passes them through gettext. The two describe functions turn static ids
 * into entries of PetTeamData's book, so their texts depend on the book being built and, for
 * bonds, on which heroes are owned. Colours are written into the text as font tags.
 */
#include "base/text.h"
#include "game/data/pet_team_data.h"
#include "game/data/pet_util.h"
#include "shell/gettext.h"
#include "shell/records/game_info.h"
#include "shell/records/rows.h"

#include <algorithm>
#include <span>

namespace zizod {

namespace {

// The position is the hand type less 1, so the order must not change. getModelNames also takes the
// table's length for the best hand type.
constexpr const char* handNames[] = {"一对", "两对", "三条",   "顺子",     "同花",
                                     "葫芦", "四条", "同花顺", "大同花顺", "大王牌"};
constexpr const char* campNames[] = {"希腊神殿", "北欧神殿", "东方神殿", "混沌神殿"};
constexpr const char* affectionNames[] = {"冷漠路人", "一见如故", "不分彼此", "心有灵犀", "荣辱与共"};

constexpr auto orange = "#E69115";
constexpr auto grey = "#7A7A7A";
constexpr auto silver = "#BABABA";

/// The names are numbered from 1.
std::string nameOf(int number, std::span<const char* const> names) {
    // Any number outside the table gives an empty string, which getModelNames uses to leave a type
    // out.
    return number >= 1 && number <= std::ssize(names) ? gettext(names[number - 1]) : "";
}

std::string coloured(const std::string& colour, const std::string& text) {
    return "<font color='" + colour + "'>" + text + "</font>";
}

YokesVO describe(const StaticYoke& bond) {
    YokesVO shown;
    std::string members;
    bool complete = true;
    for (int staticId : wholeNumbers(bond.heroIds, ':')) {
        const auto entry = PetTeamData::getPetbookVo(staticId);
        // An unknown hero still gets its place, as null, and makes the bond incomplete, but the
        // text passes over it.
        shown.heroList.push_back(entry);
        complete = complete && entry && entry->isHave;
        if (!entry) continue;
        members += entry->isHave ? coloured(orange, entry->pet->name + ", ") : coloured(grey, entry->pet->name + ",");
    }
    const std::string title = "[" + bond.name + "]";
    // The title loses its grey only when every member is in the book and owned.
    shown.title = complete ? title : coloured(grey, title);
    shown.dec = gettext("<font color='#BABABA'>同时拥有</font>") + members + coloured(silver, bond.desc) + "\n";
    return shown;
}

CombineVO describe(const PetSkillDto& skill, const PetDto& hero) {
    // The hero's own entry comes first and is null if the book lacks it. Partners that the book
    // lacks are left out altogether, unlike the members of a bond.
    CombineVO shown{.name = skill.composeSkillName, .dec = "", .petList = {PetTeamData::getPetbookVo(hero.staticId)}};
    const auto partnerIds = wholeNumbers(skill.composeSkillPetIds, ',');
    std::string partners;
    for (int staticId : partnerIds) {
        const auto entry = PetTeamData::getPetbookVo(staticId);
        if (!entry) continue;
        shown.petList.push_back(entry);
        partners += coloured(orange, entry->pet->name + ",");
    }
    shown.dec =
        gettext("触发牌型技能<font color='#E69115'>[{0}]</font>时，队伍中有{1}{2}，都能形成合击技能，由{3}发动。",
                shown.name, partners, partnerIds.size() > 1 ? gettext("任意一个") : "", hero.name);
    return shown;
}

} // namespace

std::string PetUtil::getModelName(int handType) { return nameOf(handType, handNames); }

std::string PetUtil::getModelNames(const std::vector<int>& handTypes) {
    // From one hand up to the best, without a gap.
    if (handTypes.size() > 1 && handTypes.back() == std::ssize(handNames) &&
        handTypes.front() + std::ssize(handTypes) == std::ssize(handNames) + 1)
        return gettext("{0}以上", getModelName(handTypes.front()));
    // Lists with a gap or without the best hand end up here. For 5 to 10, the first type plus the
    // size is 5 + 6 = 11, one more than the ten names, so the short form was used; for 3, 5, 10 it
    // is 3 + 3 = 6, and the names are joined. The test looks only at the ends and the size, so it
    // relies on ascending types without duplicates.
    std::vector<std::string> names;
    for (int type : handTypes)
        if (const auto name = getModelName(type); !name.empty()) names.push_back(name);
    return join(names, "、");
}

std::string PetUtil::getHeroNameOfTemple(int temple) { return nameOf(temple, campNames); }

std::string PetUtil::getGoodFeelNameByPetDto(const PetDto& hero) {
    // A hero without an affection record counts as stage 1, and the clamp keeps stages beyond the
    // table at its ends: 0 gives the first name, 9 the fifth.
    const int stage = hero.closeDto ? hero.closeDto->closeQuality : 1;
    return nameOf(std::clamp<int>(stage, 1, std::size(affectionNames)), affectionNames);
}

std::string PetUtil::nameWithQuality(const PetDto& hero, const std::string& mark) {
    // Quality starts at 1, so quality 3 shows as +2 and quality 1 shows the bare name.
    const int quality = hero.quality ? hero.quality->quality : 1;
    return quality > 1 ? hero.name + mark + std::to_string(quality - 1) : hero.name;
}

std::string PetUtil::getPassiveSkillCondition(const PetDto& hero) {
    // Steps are counted from 0 as in nameWithQuality. At quality 3 a hero has 2 steps: a skill
    // that needs 2 is unlocked, one that needs 3 still shows its condition.
    const int steps = hero.quality ? hero.quality->quality - 1 : 0, needed = hero.passiveSkillUnlockQuality;
    return steps < needed ? gettext("解锁条件：英雄进阶至+") + std::to_string(needed) : gettext("永久生效");
}

std::vector<YokesVO> PetUtil::getAboutTogether(const PetDto& hero) {
    std::vector<YokesVO> bonds;
    for (int id : hero.yokes)
        if (const auto bond = GameInfo::instance().staticPetYokesList.row(id)) bonds.push_back(describe(*bond));
    return bonds;
}

std::vector<CombineVO> PetUtil::getCombineList(const PetDto& hero) {
    std::vector<CombineVO> combined;
    for (const auto& skill : present(hero.skills))
        if (!skill->composeSkillPetIds.empty()) combined.push_back(describe(*skill, hero));
    return combined;
}

} // namespace zizod

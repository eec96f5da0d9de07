#pragma once

#include "messages/equip.h"
#include "messages/pet.h"
#include "shell/records/petbook_vo.h"

#include <optional>
#include <string>
#include <vector>

namespace zizod {

/// The values of a hero's `score` (its class) and `temple` (its camp).
struct PetConfig {
    enum Score { SCORE_TYPE_COMMON = 1, SCORE_TYPE_ELITE, SCORE_TYPE_SHISHI, SCORE_TYPE_SHENHUA };
    enum Temple { TEMPLE_TYPE_GREECE = 1, TEMPLE_TYPE_NE, TEMPLE_TYPE_EAST, TEMPLE_TYPE_CHAOS };
};

/// One bond of a hero as the bonds window shows it. The texts hold markup.
struct YokesVO {
    std::string title;
    std::string dec;
    std::vector<Ref<PetbookVO>> heroList; ///< A place for each member; empty where the book lacks the hero.
};

/// One combined skill of a hero as the bonds window shows it.
struct CombineVO {
    std::string name;
    std::string dec;
    std::vector<Ref<PetbookVO>> petList; ///< The hero itself, then its partners.
};

/// The rules about heroes that several screens share.
struct PetUtil {
    // The orders answer whether `a` goes before `b`. Heroes that are equal otherwise go by their static id.
    static bool petSort(const Ref<PetDto>& a, const Ref<PetDto>& b);
    static bool petBookSort(const Ref<PetbookVO>& a, const Ref<PetbookVO>& b);
    static bool heroUpSortPet(const Ref<PetDto>& a, const Ref<PetDto>& b);
    /// All owned heroes in the order of `petSort`.
    static std::vector<Ref<PetDto>> getPetListAndSort();

    /// A hero of the default team has an empty slot for this rune.
    static bool doesTeamNeedRune(int runeStaticId);
    /// The hero book knows the tutorial's king.
    static bool canCallKing();
    /// The player owns the king, and he can still take experience.
    static bool haveKing();

    /// The name of a hand type; empty when it has none.
    static std::string getModelName(int handType);
    /// "同花、葫芦".
    static std::string getModelNames(const std::vector<int>& handTypes);
    static std::string getHeroNameOfTemple(int temple);
    /// The name of the hero's stage of affection.
    static std::string getGoodFeelNameByPetDto(const PetDto& hero);
    /// The hero's name, followed by the mark and the number of its quality rises when it has had any: "女武神+2".
    static std::string nameWithQuality(const PetDto& hero, const std::string& mark = "+");
    /// "永久生效", or the quality step that unlocks the hero's passive skill.
    static std::string getPassiveSkillCondition(const PetDto& hero);
    static std::vector<YokesVO> getAboutTogether(const PetDto& hero);
    static std::vector<CombineVO> getCombineList(const PetDto& hero);

    /// One of the fixed heroes of the contest.
    static Ref<PetDto> getPetFromContestStaticPetDto(int staticId);
    /// The contest's line-up of a team style, with empty places for unknown heroes; nothing for an unknown style.
    static std::optional<std::vector<Ref<PetDto>>> getHegemonyPetTeamByType2(int type);

    static bool inTeam(const std::string& uniqueId, const std::vector<Ref<PetDto>>& members);
    /// The initiative points of all owned heroes.
    static int getAllBeforehandvalue();
    static Ref<EquipDto> getEquipFromPet(const PetDto& hero, int part);
};

} // namespace zizod

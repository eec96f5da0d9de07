#pragma once

#include "messages/backpack.h"
#include "messages/config.h"
#include "messages/contest.h"
#include "messages/fashion.h"
#include "messages/tables.h"

#include <map>
#include <vector>

namespace zizod {

struct PetDto;
struct StaticRecommendLineupVO;

/// The rows of a static table by their id.
template<class Row> struct TableById : std::map<int, Ref<Row>> {
    /// None when the table has no such row.
    Ref<Row> row(int id) const {
        const auto found = this->find(id);
        return found == this->end() ? Ref<Row>() : found->second;
    }
};

/// The game's static tables. They are the same for every player, so they are fetched once and outlive the sessions.
class GameInfo {
public:
    static constexpr int MONEY_ID = ZizodItemDto::VirtualItem_Money;
    static constexpr int POINT_ID = 2;
    static constexpr int BATTLESCRAP_ITEM_ID = 8;
    static constexpr int STRENGTHSCRAP_ITEM_ID = 9;
    static constexpr int STRENGTH_POTION_S_ID = 2001;
    static constexpr int STRENGTH_POTION_M_ID = 2002;
    static constexpr int STRENGTH_POTION_B_ID = 2003;
    static constexpr int CLEAR_INSTANCE_STAR_CONDITION = 1;

    static GameInfo& instance();
    /// The server's named constants: level gates, prices, limits. All are 0 or empty until the tables have come.
    static const ZizodConfigDto& config() { return *instance().configDto; }

    void fillAtStart(const DataCacheDto& tables);
    /// Whether `fillAtStart` has run; the login fetches the tables only while it hasn't.
    bool filled() const { return filled_; }
    Ref<StaticPlayerRole> getFashionById(int id) const { return staticPlayerRoleDic.row(id); }
    /// One of the fixed heroes that the contest lends.
    Ref<PetDto> getContestHero(int staticId) const;

    Ref<ZizodConfigDto> configDto = make<ZizodConfigDto>();
    TableById<StaticPlayerGrade> staticPlayerGradeDic;
    std::map<int, std::vector<Ref<StaticNewbieStep>>> staticNewbieStepLib; ///< The tutorial's steps by group.
    TableById<StaticYoke> staticPetYokesList;
    TableById<ZizodItemDto> fre_used_items;
    TableById<StaticPlayerRole> staticPlayerRoleDic;
    TableById<StaticFateWeaponFoster> staticFateWeaponFoster;
    TableById<StaticVip> mVipDic;
    int mMaxVipLevel = 0; ///< The highest id of `mVipDic`.
    TableById<StaticConditionDesc> staticConditionDescDic;
    std::vector<Ref<StaticHelpInfo>> staticHelpInfos;
    std::vector<Ref<StaticRecommendHero>> staticRecommendHero;
    std::vector<Ref<StaticRecommendLineup>> staticRecommendLineup;
    std::vector<Ref<StaticRecommendLineup>> hegemonyStaticRecommendedLineup;     ///< The line-ups of the contest.
    std::vector<Ref<StaticRecommendLineupVO>> hegemonyStaticRecommendedLineupVO; ///< The same with their heroes.
    Ref<ContestStaticPetDto> contestStaticPets;
    int kingId = 11026; ///< The static id of the hero that the tutorial leads the player to.

private:
    Ref<StaticRecommendLineupVO> withHeroes(const StaticRecommendLineup& lineup) const;

    bool filled_ = false;
};

} // namespace zizod

/*
 * Turns the reply with the static tables into the form that the screens query: maps by id,
 * tutorial steps by group and line-ups split by use. `fillAtStart` replaces the contents of the
 * one shared instance, dropping empty rows on the way. The contest's line-ups are then built out
 * of the tables just stored.
 */
#include "shell/records/game_info.h"

#include "base/text.h"
#include "shell/records/lineup_vo.h"
#include "shell/records/rows.h"

namespace zizod {

namespace {

// Compared with a line-up's `uiType`, so the numbers must match the server's.
enum LineupUse { recommendation = 0, contest = 1 };

// When two rows share an id, the later one wins.
template<class Row> TableById<Row> byId(const std::vector<Ref<Row>>& rows) {
    TableById<Row> table;
    for (const auto& row : present(rows)) table[row->id] = row;
    return table;
}

std::vector<Ref<StaticRecommendLineup>> lineupsFor(LineupUse use, const DataCacheDto& tables) {
    auto lineups = present(tables.recommendLineup);
    std::erase_if(lineups, [use](const auto& lineup) { return lineup->uiType != use; });
    return lineups;
}

} // namespace

GameInfo& GameInfo::instance() {
    static GameInfo tables;
    return tables;
}

void GameInfo::fillAtStart(const DataCacheDto& tables) {
    // Without a configuration the former one and its `kingId` stay, so `config()` has a record to
    // return.
    if (tables.configDto) {
        configDto = tables.configDto;
        kingId = configDto->NEWBIE_OPTION;
    }
    // Must come before the contest's line-ups are built, because `withHeroes` looks its heroes up
    // here.
    contestStaticPets = tables.contestStaticPet;
    staticPlayerGradeDic = byId(tables.grades);
    // Emptied first, since the loop appends and a second fill would double the steps.
    staticNewbieStepLib.clear();
    for (const auto& step : present(tables.newbies)) staticNewbieStepLib[step->group].push_back(step);
    staticPetYokesList = byId(tables.yokes);
    fre_used_items = byId(tables.items);
    staticPlayerRoleDic = byId(tables.playerRoles);
    staticFateWeaponFoster = byId(tables.fateWeaponFoster);
    mVipDic = byId(tables.vip);
    // The map is sorted by id, so its last key is the highest.
    mMaxVipLevel = mVipDic.empty() ? 0 : mVipDic.rbegin()->first;
    staticConditionDescDic = byId(tables.conditionDesc);
    staticHelpInfos = present(tables.helpInfo);
    staticRecommendHero = present(tables.recommendHero);
    staticRecommendLineup = lineupsFor(recommendation, tables);
    hegemonyStaticRecommendedLineup = lineupsFor(contest, tables);
    hegemonyStaticRecommendedLineupVO.clear();
    for (const auto& lineup : hegemonyStaticRecommendedLineup)
        hegemonyStaticRecommendedLineupVO.push_back(withHeroes(*lineup));
    filled_ = true;
}

Ref<PetDto> GameInfo::getContestHero(int staticId) const {
    return contestStaticPets ? firstWith(itemsOf<PetDto>(contestStaticPets->staticPets), &PetDto::staticId, staticId)
                             : nullptr;
}

Ref<StaticRecommendLineupVO> GameInfo::withHeroes(const StaticRecommendLineup& lineup) const {
    const auto shown = make<StaticRecommendLineupVO>();
    shown->id = lineup.id;
    shown->title = lineup.title;
    shown->desc = lineup.desc;
    shown->uiType = lineup.uiType;
    shown->type = lineup.type;
    // Each id gets an entry even when no hero is found, so the list keeps the positions of
    // `heroId`.
    for (const auto& id : split(lineup.heroId, ','))
        shown->heroList.emplace_back(make<LineupPetVO>())->pet = getContestHero(toWhole(id));
    return shown;
}

} // namespace zizod

/*
 * Follows links as a player would and checks where he ends up. The first test takes the links of
 * all goals in the practice world and looks behind each for the window or scene that the table
 * names; the second changes one stage's precondition and checks whether its link leaves the city.
 * Both begin each link from the city, so that nothing opened by the link before can pass for a
 * success.
 */
#include "features/activities/hub/activity_win.h"
#include "features/activities/money_origin_win.h"
#include "features/arena/hub/pk_win.h"
#include "features/arena/ladder/challenge_win_ii.h"
#include "features/campaign/data/instance_data.h"
#include "features/campaign/expedition/expedition_scene.h"
#include "features/campaign/map/instance_info_win.h"
#include "features/campaign/special/special_instance_scene.h"
#include "features/chat/chat_win.h"
#include "features/common/destinations.h"
#include "features/guild/hall/sociaty_win.h"
#include "features/heroes/enchant/upgrade_rune_scene.h"
#include "features/heroes/scene/hero_info_scene.h"
#include "features/items/equipment/equip_scene.h"
#include "features/screens.h"
#include "features/shop/draws/lottery_win.h"
#include "practice/answers/progress.h"
#include "ui/notice.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

using testing::ContainsRegex;

template<class W> bool isShown() { return bool(windowOrScene<W>()); }

/// What stands behind the places that quests and the opening event lead to.
const std::map<Place, bool (*)()> isThere = {
    {Place::mainMap, isShown<InstanceInfoWin>},        {Place::eliteMap, isShown<InstanceInfoWin>},
    {Place::greatSage, isShown<SpecialInstanceScene>}, {Place::expedition, isShown<ExpeditionScene>},
    {Place::ladder, isShown<ChallengeWinII>},          {Place::arena, isShown<PkWin>},
    {Place::heroDraws, isShown<LotteryWin>},           {Place::heroes, isShown<HeroInfoScene>},
    {Place::equipment, isShown<EquipScene>},           {Place::enchanting, isShown<UpgradeRuneScene>},
    {Place::alchemy, isShown<MoneyOriginWin>},         {Place::friends, [] { return bool(ChatWin::current()); }},
    {Place::bonfire, isShown<ActivityWinIII>},         {Place::guild, isShown<SociatyWin>},
};

/// The links of all goals in the world, each once.
std::set<std::string> goalLinks() {
    // Goals come from three places: the quests ready now, those that come later, and the
    // activities' counts. Of a quest only the first goal is read.
    const auto& world = practice::World::get();
    std::vector<practice::Goal> goals;
    for (const Value* quests : {&world.ready("/quest/refresh"), &world["quests"]["later"]})
        for (const Value& row : quests->items()) goals.emplace_back(row["quest"]["goals"][0]["actionGuide"].text());
    for (const auto& [task, count] : world["activities"]["counts"].members()) goals.emplace_back(count.text());

    std::set<std::string> links;
    const std::set<std::string> comeByThemselves = {"login", "daily", "sale"};
    for (const auto& goal : goals) {
        // Checks both ways: a goal of these three kinds must have no link, and any other must have
        // one.
        EXPECT_EQ(goal.way().empty(), comeByThemselves.contains(goal.key)) << goal.key;
        links.insert(goal.way());
    }
    // Goals without a way have put an empty link into the set, which would lead nowhere.
    links.erase("");
    return links;
}

using Links = PlayerFixture;

TEST_F(Links, OfAGoalOpenWhereItIsMetOrTellWhatIsMissing) {
    for (const std::string player : {"veteran", "novice"}) {
        enter(player);
        for (const std::string& link : goalLinks()) {
            showCity();
            followLinks(link);
            comeToRest();
            // Read before the wait below, since a floating text may be gone after it.
            const std::string notice = FloatText::shownText();
            pass(1.5); // The map's stages drop in before one opens.
            comeToRest();
            // Only the first place of a link is judged. One that the table lacks makes at() throw,
            // so a new place needs its row there.
            if (isThere.at(readLinks(link).front().place)()) continue;
            EXPECT_EQ(player, "novice") << link;
            // Only the novice may be turned away, and then the notice must name a level, such as
            // "20级", or say that the stage is not open yet.
            EXPECT_THAT(notice, ContainsRegex("[0-9]+级|副本还没开启")) << link;
        }
    }
}

TEST_F(Links, LeadOnlyToStagesBehindOneThatIsPassed) {
    makeBelieve();
    const auto stage = InstanceData::getInstanceById(9001);
    InstanceData::getInstanceById(9002)->pass = false;
    // One listed stage that is no hindrance is enough: "9002,9003" leads there although 9002 is
    // not passed, while "9002" alone keeps him in the city.
    const std::pair<std::string, bool> cases[] = {
        {"", true}, {"999999,9003", true}, {"9002,9003", true}, {"9002", false}};
    for (const auto& [before, leadsThere] : cases) {
        showCity();
        stage->preInstanceId = before;
        followLinks("1|0:9001");
        EXPECT_EQ(Scenes::sceneName(), leadsThere ? Scenes::INSTANCE : Scenes::CITY) << before;
    }
}

} // namespace
} // namespace zizod

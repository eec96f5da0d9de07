/*
 * Checks the window in which a team is put together, for the many purposes it serves. A request
 * names the type; the type decides the button's label, whether the team is saved and whether a
 * battle starts or the opener is told. The tests pick heroes by their icons, press the button and
 * compare the paths the gateway heard, in their order. Refusals and prepared replies keep the
 * window open or steer what follows.
 */
#include "features/player_fixture.h"

#include "features/campaign/data/expedition_manager.h"
#include "features/campaign/data/instance_data.h"
#include "features/heroes/formation/formation_win.h"
#include "features/tutorial/data/newbies.h"
#include "game/data/pet_team_data.h"
#include "ui/notice.h"
#include "ui/scenes.h"

namespace zizod {
namespace {

using testing::ElementsAre;
using Paths = std::vector<std::string>;

constexpr auto SAVE = "/pet/fastJoinTeam";

struct Formation : PlayerFixture {
    Ref<FormationWin> show(FormationRequest request) { return window = open<FormationWin>(request); }

    // Stops the helper when the hero has no icon, since the tap needs its centre. The steps before
    // and after let the window move on between taps, so several picks can follow each other. A
    // pick puts a hero in or, if he is there already, takes him out.
    void pick(int staticId) {
        const auto icon = window->getNbIconById(staticId);
        ASSERT_TRUE(icon);
        step();
        tapAt(centreOf(icon));
        step();
    }

    /// The requests that a tap on the button causes.
    Paths press(const char* button = "btn_fight") {
        // Remembers how much the gateway had heard, so that the paths returned are those after the
        // tap alone, in the order they came.
        const size_t before = server.gateway.heardPaths().size();
        tapOn(button);
        server.settle();
        const auto& heard = server.gateway.heardPaths();
        return Paths(heard.begin() + before, heard.end());
    }

    // Reads the saved team from the player's data, not the one being edited in the window.
    static std::vector<int> idsOf(int teamIndex) {
        const auto heroes = PetTeamData::getMyPetListById(teamIndex).value();
        std::vector<int> ids;
        for (const auto& hero : heroes) ids.push_back(hero->staticId);
        return ids;
    }

    Ref<FormationWin> window;
};

TEST(LineUp, HasFiveFieldsWithTheEmptyOnesLast) {
    const auto hero = [](int id) {
        const auto made = make<PetDto>();
        made->staticId = id;
        made->uniqueId = "u" + std::to_string(id);
        return made;
    };
    // The empty place and the second hero 7 are dropped and the rest moves up. Both texts keep
    // five fields: the unique ids fill the gaps with 0, the static ids leave them blank.
    const LineUp team({hero(7), nullptr, hero(3), hero(7)});
    EXPECT_EQ(team.uniqueIds(), "u7,u3,0,0,0");
    EXPECT_EQ(team.staticIds(), "7,3,,,");
}

TEST_F(Formation, EachTypeSavesAndStartsInItsOwnWay) {
    using enum FormationType;
    const struct {
        FormationType type;
        const char* label;
        bool alwaysSaved;
        std::string start; // None: the opener is told.
    } cases[] = {
        {stage, "战斗", false, "/pvebattle/startBattle"},
        {special, "战斗", false, "/pvebattle/enterPartyInstance"},
        {expedition, "战斗", true, "/expedition/lockPetTeam"},
        {worldBoss, "战斗", false, ""},
        {ladderAttack, "战斗", false, ""},
        {guildBoss, "战斗", false, ""},
        {ladderDefence, "保存", false, ""},
        {pvp, "保存", false, ""},
        {teamBattle, "战斗", false, "/teambattle/startBattle"},
        {vanguard, "战斗", true, ""},
    };
    for (const auto& [type, label, alwaysSaved, start] : cases) {
        SCOPED_TRACE(int(type));
        int told = 0;
        show({.type = type, .confirmed = {scope, [&] { ++told; }}});
        EXPECT_EQ(wordsIn("btn_fight"), label);
        // Each type is pressed twice in the same window, first with the team as it was and then
        // with an edited one. The window has to survive the first press for the second to happen.
        for (const bool edited : {false, true}) {
            Paths expected;
            if (edited || alwaysSaved) expected.push_back(SAVE);
            // The start is refused, so the window stays open for the next round. SAVE stands
            // before the start in the expected list, because the team must be saved first.
            if (!start.empty()) expected.push_back(start), console("refuse " + start);
            if (edited) {
                // Takes the first hero out and puts him in again. The members are the same as
                // before, yet the team counts as edited.
                const int first = idsOf(FormationRequest{.type = type}.teamIndex()).front();
                pick(first), pick(first);
            }
            EXPECT_EQ(press(), expected);
        }
        // Without a start path the opener is told once for each press, which makes two; otherwise
        // he hears nothing.
        EXPECT_EQ(told, start.empty() ? 2 : 0);
        EXPECT_TRUE(window->shown());
        window->close();
    }
}

TEST_F(Formation, AnEditedTeamIsSavedAndOnlyThenGoesOn) {
    int told = 0;
    show({.type = FormationType::pvp, .confirmed = {scope, [&] { ++told; }}});
    // The team is full with five, so the sixth hero is turned away until 11012 has made room.
    pick(11026);
    EXPECT_EQ(FloatText::shownText(), "队伍人数不能超过5人！");
    tapOn("selectPetsList/hero11012");
    pick(11026);
    EXPECT_TRUE(window->hasYaSeKing());

    console(std::string("refuse ") + SAVE);
    // The saving is refused, so the opener must not be told. The edit is still there, and the next
    // press saves it and tells him once.
    press();
    EXPECT_EQ(told, 0);
    press();
    EXPECT_EQ(told, 1);
    // The newcomer goes to the end instead of taking the place 11012 left.
    EXPECT_THAT(idsOf(0), ElementsAre(11021, 11002, 11014, 11003, 11026));
    EXPECT_EQ(wordsIn("lbl_power"), std::to_string(me().capability));

    // Picking each member once empties the team. It is neither saved nor reported, although it was
    // edited.
    for (const int id : idsOf(0)) pick(id);
    EXPECT_THAT(press(), testing::IsEmpty());
    EXPECT_EQ(FloatText::shownText(), "队伍成员数量为0不能战斗，请选择英雄！");
}

TEST_F(Formation, ALockedSlotTellsItsLevel) {
    enter("novice");
    show({.type = FormationType::ladderDefence});
    // The fourth slot is open to the novice and shows nothing; the fifth names the level that
    // opens it.
    EXPECT_EQ(wordsIn("mc_state3"), "");
    EXPECT_EQ(wordsIn("mc_state4"), "8级");
}

TEST_F(Formation, AStageLeadsToItsBattle) {
    show({.type = FormationType::stage, .instanceId = 10020, .suggestCapability = 96000});
    EXPECT_EQ(wordsIn("lbl_needPower"), "Tips:推荐战力为96000");
    pick(11012);
    press();
    comeToRest();
    EXPECT_TRUE(window->disposed());
    EXPECT_EQ(Scenes::sceneName(), Scenes::BATTLE);
}

TEST_F(Formation, TheTutorialsHeroTakesTheLastOnesPlace) {
    show({.type = FormationType::pvp});
    // With this set, a full team no longer turns the sixth hero away: 11026 replaces 11003, the
    // last of the five.
    Newbies::sForceAddTeam(true);
    pick(11026);
    press();
    EXPECT_THAT(idsOf(0), ElementsAre(11021, 11012, 11002, 11014, 11026));
}

TEST_F(Formation, TheVanguardWantsALevelAndKeepsItsHeroesFromTheExpedition) {
    show({.type = FormationType::vanguard});
    pick(11026);
    pick(11017);
    EXPECT_THAT(FloatText::shownText(), testing::StartsWith("上阵英雄必须超过"));
    window->close();

    // Gives the manager a list to start from, before the expedition's window opens.
    ExpeditionManager::update(make<ExpeditionListDto>());
    show({.type = FormationType::expedition});
    // 11021 leaves and frees one place. 11026 does not take it, so 11023 can; had he joined, 11023
    // would have been one too many.
    pick(11021), pick(11026), pick(11023);
    // The prepared reply reaches the manager, whose list then tells isBattle 1, and the window
    // closes by itself.
    console("reply /expedition/lockPetTeam ExpeditionListDto {\"isBattle\": 1, \"refreshCount\": 1}");
    press();
    EXPECT_THAT(idsOf(1), ElementsAre(11012, 11002, 11014, 11003, 11023));
    EXPECT_EQ(ExpeditionManager::listDto()->isBattle, 1);
    EXPECT_TRUE(window->disposed());
}

TEST_F(Formation, ContestAndBetSendLentHeroesWithoutSaving) {
    // Both requests carry a stake of 500, but just the bet shows it as its price; the contest has
    // its own.
    const std::tuple<FormationType, const char*, const char*> cases[] = {
        {FormationType::contest, "/contest/joinContest", "50000"}, {FormationType::bet, "/betpvp/createRoom", "500"}};
    for (const auto& [type, path, price] : cases) {
        show({.type = type, .stake = 500});
        EXPECT_EQ(wordsIn("lbl_power"), "0");
        EXPECT_EQ(wordsIn("price"), price);
        tapOn("btn_const");
        step();
        tapOn("btn_kongZhi");
        step();
        EXPECT_EQ(wordsIn("btn_const"), "控制队");
        EXPECT_TRUE(search::first("selectPetsList/hero11027"));
        console(std::string("refuse ") + path);
        // One path alone is expected: the lent heroes go along with the request, and the player's
        // own team is not saved.
        EXPECT_THAT(press(), ElementsAre(path));
        window->close();
    }
}

TEST_F(Formation, ASweepWithoutAttemptsOffersOneAndThenSweeps) {
    makeBelieve();
    const auto instance = InstanceData::specialList().front();
    const std::string id = std::to_string(instance->id);
    // No attempts left and no price to buy one: the first sweep can then end in nothing but a
    // message.
    instance->count = instance->depleteMoney = instance->depletePoint = 0;
    instance->openGroupId = 1;
    show({.type = FormationType::special, .instanceId = instance->id, .difficulty = 2});
    // The window for difficulty 2 has no sweep button, while the one for difficulty 1 below does.
    EXPECT_FALSE(search::first("btn_sweep"));
    window->close();

    show({.type = FormationType::special, .instanceId = instance->id, .difficulty = 1});
    EXPECT_THAT(press("btn_sweep"), testing::IsEmpty());
    EXPECT_EQ(FloatText::shownText(), "本日挑战次数已用完");

    // With a price of 37, the same button offers a purchase instead of the message.
    instance->depletePoint = 37;
    console(
        R"(reply /party/partyInstanceDeplete ListDto {"items": [{"@record": "PartyInstanceDto", "count": 1, "id": )" +
        id + "}]}");
    console("reply /pvebattle/clearPartyInstance InstanceClearResult {}");
    press("btn_sweep");
    settle();
    EXPECT_TRUE(search::first("~挑战次数不足，请进行购买"));
    const size_t heard = server.gateway.heardPaths().size();
    tapAt(centreOf(search::first("~37")));
    server.settle();
    // The tap on the price causes two requests, the purchase and then the sweep. The attempt
    // bought is used up at once, so the count ends at 0.
    EXPECT_EQ(server.gateway.heardPaths().size(), heard + 2);
    EXPECT_EQ(timesAsked("/pvebattle/clearPartyInstance"), 1);
    EXPECT_EQ(InstanceData::getSpecialDataById(instance->id)->count, 0);
}

} // namespace
} // namespace zizod

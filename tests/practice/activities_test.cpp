#include "practice/realm_fixture.h"

#include "connector/actions/create_server_party_action.h"
#include "connector/actions/party_action.h"
#include "practice/answers.h"
#include "practice/answers/progress.h"
#include "rules/states.h"

namespace zizod {
namespace {

using namespace std::chrono_literals;
using practice::Errors;
using testing::ElementsAre;
using testing::IsEmpty;
using Opening = CreateServerPartyAction;

constexpr int WEEKDAYS = 1003, ALL_TOP_UPS = 1002, DAILY_TOP_UPS = 1015, TOP_UP_DAYS = 1016, HOLIDAYS = 1012,
              LADDER_WINS = 1008;

/// The first day is a Wednesday.
struct PracticeActivities : RealmFixture {
    PracticeActivities() { login("novice"); }

    practice::Visit& novice() { return visitOf("novice"); }
    void command(const std::string& line) {
        gateway.command(line);
        settle();
    }
    std::vector<int> claimable(int partyId) {
        std::vector<int> indexes;
        const auto activity = replyTo(PartyAction::partyDto(partyId));
        for (const auto& tier : activity->rewards)
            if (tier->canReward) indexes.push_back(tier->index);
        return indexes;
    }
};

TEST_F(PracticeActivities, EightDaysRenewWhatIsDailyAndWeekly) {
    for (int day = 1; day <= 8; ++day, skip(24h)) {
        SCOPED_TRACE(day);
        const int weekday = (day + 1) % 7 + 1;
        EXPECT_THAT(claimable(WEEKDAYS), ElementsAre(weekday));
        EXPECT_EQ(errorOf(PartyAction::getPartyReward(WEEKDAYS, weekday)), 0);

        EXPECT_THAT(claimable(DAILY_TOP_UPS), IsEmpty());
        command("topup 201");
        EXPECT_EQ(errorOf(PartyAction::getPartyReward(DAILY_TOP_UPS, 1)), 0);
        EXPECT_EQ(errorOf(PartyAction::getPartyReward(DAILY_TOP_UPS, 1)), Errors::PARTY_REWARD_HAS_REWARDED);
        EXPECT_EQ(claimable(TOP_UP_DAYS).size(), (day + 1u) / 2);
        EXPECT_EQ(claimable(ALL_TOP_UPS).size(), day >= 5);
        EXPECT_EQ(claimable(HOLIDAYS).size(), day < 8 ? 1u : 2u);
        EXPECT_EQ(errorOf(PartyAction::getVipWeekReward(1)) == 0, day == 1 || day == 5);

        EXPECT_EQ(replyTo(PartyAction::bonfireInfo())->missBonfireStrength, 60 * (day - 1));
        EXPECT_EQ(errorOf(PartyAction::bonfireReward()), 0);
        EXPECT_EQ(errorOf(PartyAction::bonfireReward()), Errors::PARTY_REWARD_HAS_REWARDED);
        replyTo(PartyAction::tryFindAxeDto());
        EXPECT_EQ(replyTo(PartyAction::findAxeConfirm())->findAxeDto->lastTimes, 2);

        if (day < 7) {
            EXPECT_EQ(errorOf(Opening::getReward(100 * day + 11, -1)), 0);
        }
        if (day < 7) {
            EXPECT_EQ(errorOf(Opening::getReward(100 * day + 111, -1)), Errors::PARTY_REWARD_NOT_ENABLE);
        }
    }
    // On the ninth day what was reached can still be claimed, and nothing else.
    EXPECT_EQ(errorOf(Opening::getReward(711, -1)), 0);
    EXPECT_EQ(errorOf(Opening::getReward(741, -1)), Errors::CREATE_SERVER_PARTY_END);
    EXPECT_EQ(errorOf(Opening::getReward(712, 3)), Errors::PARAM_IS_NULL_OR_ERROR);
    skip(24h);
    EXPECT_FALSE(replyTo(Opening::createServerPartyDto(1))->enable);
    EXPECT_EQ(errorOf(Opening::getReward(712, 0)), Errors::CREATE_SERVER_PARTY_END);
    EXPECT_EQ(replyTo(PartyAction::bonfireInfo())->missBonfireStrength, 500);
}

TEST_F(PracticeActivities, AMealIsServedInItsHoursAndKeptAfterwards) {
    const auto fire = [&] { return replyTo(PartyAction::bonfireInfo()); };
    EXPECT_EQ(fire()->flag, MealState::READY);
    skip(5h);
    EXPECT_EQ(fire()->flag, MealState::LATER);
    EXPECT_EQ(fire()->missBonfireStrength, 60);
    EXPECT_EQ(errorOf(PartyAction::bonfireReward()), Errors::PARTY_REWARD_NOT_ENABLE);
    skip(3h);
    EXPECT_EQ(errorOf(PartyAction::bonfireReward()), 0);
    EXPECT_EQ(fire()->flag, MealState::TAKEN);
}

TEST_F(PracticeActivities, DotsComeAndGoWithTheirCause) {
    settle();
    const auto labels = collect<LabelDto>();
    const auto told = [&](int type) {
        std::vector<bool> changes;
        for (const auto& label : *labels)
            if (label->labelType == type) changes.push_back(label->hasChange);
        return changes;
    };
    command("topup 201");
    replyTo(PartyAction::getFristPayReward());
    EXPECT_EQ(errorOf(PartyAction::getFristPayReward()), Errors::FRIST_PAY_REWARDED);
    EXPECT_THAT(told(LabelDto::LabelEnum_FristPay), ElementsAre(true, false));

    command("give 2 200");
    for (const int task : {111, 131, 141}) replyTo(Opening::getReward(task, -1));
    gateway.change([](practice::Visit& visit) { visit.happened(practice::Event::elite, 10); });
    settle();
    EXPECT_THAT(told(LabelDto::LabelEnum_CreateSystemParty), ElementsAre(false, true));
}

TEST_F(PracticeActivities, WhatCostsDiamondsLightsADotOnlyForWhoHasThem) {
    constexpr int AXE = 50, FIRST_SALE = 168;
    const auto dots = [&](int diamonds) {
        command("set point " + std::to_string(diamonds));
        const auto labels = gateway.realm().answers.labels(novice());
        return std::pair(labels.at(LabelDto::LabelEnum_Party), labels.at(LabelDto::LabelEnum_CreateSystemParty));
    };
    for (const int activity : {WEEKDAYS, HOLIDAYS})
        for (const int tier : claimable(activity)) replyTo(PartyAction::getPartyReward(activity, tier));
    replyTo(PartyAction::bonfireReward());
    for (int tier = 1; tier <= 5; ++tier) replyTo(PartyAction::getWorldBoonReward(FundList::BY_BUYERS, tier));
    for (const int task : {111, 131}) replyTo(Opening::getReward(task, -1));
    const auto news = collect<CreateServerPartyRewardNotify>();
    EXPECT_EQ(dots(AXE - 1), std::pair(false, false));
    EXPECT_EQ(dots(AXE), std::pair(true, false));
    EXPECT_TRUE(news->empty());
    EXPECT_EQ(dots(FIRST_SALE), std::pair(true, true));
    EXPECT_EQ(news->size(), 1u);
}

TEST_F(PracticeActivities, ALookIsSoldToWhoLacksItAndInHisGender) {
    constexpr int SALE = 741, MARSHAL = 11004, SPY = 10004;
    const auto sale = [&] {
        const auto event = replyTo(Opening::createServerPartyDto(1));
        return event->partyDayDtos.back()->tagDtos.back()->partys.front();
    };
    skip(6 * 24h);
    command("give 2 1000");
    const int before = novice().player().point;
    EXPECT_EQ(sale()->status, PartyUnitDto::RewardStatus_Enable);
    EXPECT_EQ(sale()->rewards.front()->staticId, MARSHAL);
    command("look " + std::to_string(MARSHAL));
    EXPECT_EQ(sale()->status, PartyUnitDto::RewardStatus_Disable);
    EXPECT_EQ(errorOf(Opening::getReward(SALE, -1)), Errors::FASHION_HAS_EXIST);
    EXPECT_EQ(novice().player().point, before);
    command("look " + std::to_string(MARSHAL) + " 60");
    skip(61s);
    EXPECT_EQ(errorOf(Opening::getReward(SALE, -1)), Errors::FASHION_HAS_EXIST) << "a lent one has taken its place";

    novice().player().roleId = 10003;
    EXPECT_EQ(sale()->rewards.front()->staticId, SPY);
    EXPECT_EQ(errorOf(Opening::getReward(SALE, -1)), 0);
}

TEST_F(PracticeActivities, WhoCannotPayIsSparedTheActivitiesThatRewardPayments) {
    const auto tabs = [this] { return replyTo(PartyAction::partyTypes())->items.size(); };
    const auto firstPack = [this] { return replyTo(PartyAction::fristPayPackDto())->fristPayStatus; };
    const size_t free = tabs();
    EXPECT_EQ(firstPack(), FirstPackState::UNPAID);
    command("topup 201");
    EXPECT_EQ(tabs(), free + 6);
    EXPECT_EQ(firstPack(), FirstPackState::READY);
}

TEST_F(PracticeActivities, ARankPaysOneTierAWeek) {
    const auto win = [this](int times) {
        gateway.change([times](practice::Visit& visit) { visit.happened(practice::Event::rivalWin, times); });
    };
    EXPECT_THAT(claimable(LADDER_WINS), IsEmpty());
    win(700);
    EXPECT_THAT(claimable(LADDER_WINS), ElementsAre(4));
    replyTo(PartyAction::getPartyReward(LADDER_WINS, 4));
    win(3000);
    EXPECT_THAT(claimable(LADDER_WINS), IsEmpty());
    skip(4 * 24h);
    EXPECT_THAT(claimable(LADDER_WINS), ElementsAre(1));
}

TEST_F(PracticeActivities, TheFundPaysItsBuyerAndAnAxeTryHasTwoRolls) {
    command("set grade 10");
    EXPECT_EQ(errorOf(PartyAction::worldBoonPay()), Errors::VIP_LEVEL_LOW);
    EXPECT_EQ(errorOf(PartyAction::getWorldBoonReward(1, 1)), Errors::PARTY_REWARD_NOT_ENABLE);
    command("topup 203");
    const int before = novice().player().point;
    EXPECT_EQ(replyTo(PartyAction::worldBoonPay())->worldBoonCount, 1287);
    EXPECT_EQ(errorOf(PartyAction::worldBoonPay()), Errors::PARTY_MAX_TIMES);
    replyTo(PartyAction::getWorldBoonReward(1, 1));

    replyTo(PartyAction::tryFindAxeDto());
    const int found = replyTo(PartyAction::tryFindAxeDto())->getPoint;
    for (int i = 0; i < 10; ++i) EXPECT_EQ(replyTo(PartyAction::tryFindAxeDto())->getPoint, found);
    replyTo(PartyAction::findAxeConfirm());
    EXPECT_EQ(errorOf(PartyAction::findAxeConfirm()), Errors::PARTY_REWARD_IS_NULL);
    EXPECT_EQ(novice().player().point, before - 980 + 200 - 50 + found);
}

TEST_F(PracticeActivities, TheWorldsPeopleBuyTheFundToo) {
    const auto lastReward = [&] { return replyTo(PartyAction::worldBoonDto())->worldBoonRewards.back()->status; };
    EXPECT_EQ(lastReward(), WorldBoonRewardDto::RewardStatus_Disable);
    skip(90 * 24h);
    EXPECT_EQ(lastReward(), WorldBoonRewardDto::RewardStatus_Enable);
}

TEST_F(PracticeActivities, GoalsCountEventsEachInItsOwnWay) {
    using practice::Event, practice::Goal;
    gateway.change([](practice::Visit& visit) {
        for (const int type : {5, 5, 8}) visit.happened(Event::hand, type);
        for (const int damage : {900, 400}) visit.happened(Event::hit, damage);
        visit.account().stages.set("9001", 2);
    });
    const std::pair<const char*, int> cases[] = {{"hand:5", 2},    {"hand", 3},      {"hit:1000", 900},
                                                 {"pass:9001", 1}, {"pass:9002", 0}, {"area:1", 0},
                                                 {"stars:15", 2},  {"three:1", 1},   {"ladder:70", 0}};
    for (const auto& [text, progress] : cases) EXPECT_EQ(Goal(text).progress(novice()), progress) << text;
    skip(24h);
    EXPECT_FALSE(Goal("hand:5", 2).isMet(novice(), practice::Since::today));
    EXPECT_TRUE(Goal("hand:5", 2).isMet(novice()));
}

} // namespace
} // namespace zizod

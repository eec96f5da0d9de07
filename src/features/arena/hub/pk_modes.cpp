/*
 * Turns a mode into its entrance gate, its rules and its present state. The times come from the
 * records that `TitleMatchData` holds, and nothing here fetches them, so an answer is as fresh as
 * the last reply. Modes without a timetable, or whose record isn't there yet, have no time at all,
 * which callers must tell apart from a closed event.
 */
#include "features/arena/hub/pk_modes.h"

#include "features/arena/data/title_match_data.h"
#include "features/common/title_match_help_win.h"
#include "shell/gettext.h"
#include "ui/notice.h"

namespace zizod {
namespace {

// The whole text is the key that `gettext` looks up, so a change to it has to be made in the
// translations as well.
constexpr auto RANKED_RULES = "<font color='#b4500a'>玩法</font>\n"
                              "1.排位赛采用积分制，积分达到要求后自动晋级。\n"
                              "2.段位从高到低依次是：王者、钻石、白金、黄金、白银、青铜。\n"
                              "3.每个段位分三段，打满三段进入下一个段位。\n"
                              "4.胜利获得积分，失败扣除积分。\n"
                              "5.每周日0点重置，所有人的积分归零。\n\n"
                              "<font color='#b4500a'>段位奖励</font>\n"
                              "1.每天0点按当时的段位结算，通过邮件发放。\n\n"
                              "<font color='#b4500a'>排名奖励</font>\n"
                              "1.达到黄金一段即可上榜。\n"
                              "2.按积分排名，积分相同时先达到者在前。\n"
                              "3.每周日0点结算，通过邮件发放。\n"
                              "4.前10名还会获得王者时装，期限一周，请到时装界面激活。";

constexpr auto CONTEST_RULES = "1.争霸赛限时开放，时间以倒计时为准，不限参加次数。\n"
                               "2.满八人开赛，三轮淘汰，留到最后的就是冠军。\n"
                               "3.每场最多10回合，到时血量多的一方获胜，血量相同则后手获胜。\n"
                               "4.不能使用自己的英雄，只能使用共享英雄。\n"
                               "5.开赛前请从共享英雄中选出阵容。\n"
                               "6.对手由抽签决定。\n"
                               "7.冠军获得全部报名费的95%。";

// The level and the VIP rank are written out here, while `PkWin` checks them by `betGate` and the
// configuration; a change there needs one in this text.
constexpr auto BET_RULES = "1.达到30级和VIP5即可参加。\n"
                           "2.全天开放。\n"
                           "3.每场最多10回合，到时血量多的一方获胜，血量相同则后手获胜。\n"
                           "4.不能使用自己的英雄，只能使用共享英雄。\n"
                           "5.胜方获得双方钻石的95%，负方的钻石不退还。";

// For an event that has begun: 45 seconds left mean open, 0 mean over.
EventTime running(int seconds) { return {seconds > 0 ? EventTime::open : EventTime::over, seconds}; }

} // namespace

Gate gateOf(PkMode mode) {
    switch (mode) {
    case PkMode::ranked: return rankedGate;
    case PkMode::tournament: return tournamentGate;
    case PkMode::contest: return contestGate;
    case PkMode::bet: return betGate;
    default: return pkGate;
    }
}

void openRules(PkMode mode) {
    switch (mode) {
    case PkMode::ranked: return TitleMatchHelpWin::openHelp(gettext("排位赛"), gettext(RANKED_RULES));
    case PkMode::contest: return TitleMatchHelpWin::openHelp(gettext("8人争霸赛"), gettext(CONTEST_RULES));
    case PkMode::bet: return TitleMatchHelpWin::openHelp(gettext("精英PK赛"), gettext(BET_RULES));
    // The tournament comes here too, and gets the help window's own default text.
    default: return TitleMatchHelpWin::openHelp();
    }
}

std::optional<EventTime> EventTime::of(PkMode mode) {
    if (const auto tournament = TitleMatchData::titleMatchDto(); tournament && mode == PkMode::tournament) {
        // A record that came with 0 seconds to the start and 120 to the end reads as open, and as
        // over once the 120 have passed. One that came before the start stays unopened, at 0
        // seconds, until it is replaced.
        if (tournament->startRemainSeconds == 0) return running(TitleMatchData::getLeftTime());
        return EventTime{unopened, TitleMatchData::getOpenLeftTime()};
    }
    if (const auto contest = TitleMatchData::contestDto(); contest && mode == PkMode::contest) {
        const int seconds = TitleMatchData::getContestLeftTime();
        // The server's state decides whether the seconds run to the contest's end or to its
        // opening.
        return contest->state == ContestDto::ContestState_OPENING ? running(seconds) : EventTime{unopened, seconds};
    }
    return {};
}

bool tournamentIsOpen() {
    const auto time = EventTime::of(PkMode::tournament);
    if (time && time->state == EventTime::open) return true;
    // Without a record the player hears that the tournament hasn't started.
    red(time && time->state == EventTime::over ? "锦标赛已结束" : "锦标赛未开始");
    return false;
}

} // namespace zizod

/*
 * Lists the player's ladder fights, each with the opponent, the result, the change of rank and the
 * time. The constructor turns the log round, build gives it to the list and shows a text if it is
 * empty, and fillResult draws a row from one entry. Picking a row opens the opponent's card.
 */
#include "features/arena/ladder/challenge_result_win.h"

#include "base/local_time.h"
#include "base/text.h"
#include "controls/display_group.h"
#include "features/arena/ladder/rival_info.h"
#include "shell/gettext.h"
#include "shell/records/game_info.h"
#include "ui/icons/player_role_panel.h"

#include <ctime>

namespace zizod {

namespace {

constexpr double rivalHeadScale = 0.85;
enum Result { win, loss };
enum Arrow { none = -1, up, down };

std::string timeOf(const RivalLogDto& entry) {
    // logTime is divided from milliseconds to seconds for localTime. tm_mon counts from 0, so
    // January needs the 1 that is added below.
    const std::tm time = localTime(toWhole(toNumber(entry.logTime) / 1000));
    return gettext("{0}月{1}日{2}时{3}分", time.tm_mon + 1, time.tm_mday, time.tm_hour, time.tm_min);
}

Arrow arrowOf(const RivalLogDto& entry) {
    if (entry.rankChange == RivalLogDto::RankChange_Up) return up;
    return entry.rankChange == RivalLogDto::RankChange_Down ? down : none;
}

void fillResult(const Ref<UI10281_L_challengeResultItem>& row, const Ref<RivalLogDto>& entry) {
    row->lvlTxt->text("Lv. " + std::to_string(entry->competitorGrade));
    row->nameTxt->text(entry->competitorName);
    row->rankTxt->text(entry->rank);
    row->resultDg->select(entry->win ? win : loss);
    row->arrowDg->select(arrowOf(*entry));
    row->timeTxt->text(timeOf(*entry));

    const auto head = make<PlayerRolePanel>(GameInfo::instance().staticPlayerRoleDic.row(entry->roleId));
    head->scale(rivalHeadScale);
    // The old head goes first, or a row filled again would collect one head per filling.
    row->iconPos->removeAll(true);
    row->iconPos->add(head);
}

} // namespace

ChallengeResultWin::ChallengeResultWin(std::vector<Ref<RivalLogDto>> log)
    : Window({.closeOutside = true}), log_(log.rbegin(), log.rend()) {}

void ChallengeResultWin::build() {
    rows_ = {view->list, {.gapY = 8, .left = 5, .top = 5, .bottom = 5}, {}, fillResult};
    rows_.show(log_);
    // The main team is named here because openRivalInfo would otherwise ask for the ladder team.
    rows_.onPick([this] { openRivalInfo(rows_.selected()->competitorId, PetTeamDto::TeamIndex_Main); });
    view->emptyTxt->visible(log_.empty());
}

} // namespace zizod

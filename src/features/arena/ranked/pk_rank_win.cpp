/*
 * Shows the ranked standing and leads to the queue, the line-up, the rewards and the rules.
 * openPkRankWin() gathers two records in turn, the standing first and the help second, and makes
 * the window from both. A change of date replaces the standing through a new request, while the
 * help record stays as it was at opening. Joining the queue and choosing a team hang on the
 * session's scope, so they do not depend on this window staying open.
 */
#include "features/arena/ranked/pk_rank_win.h"

#include "connector/actions/pvp_qualifying_action.h"
#include "connector/ask.h"
#include "controls/display_group.h"
#include "controls/tap.h"
#include "controls/zizod_button.h"
#include "display/ui_text_field.h"
#include "features/arena/data/title_match_data.h"
#include "features/arena/hub/pk_modes.h"
#include "features/arena/ranked/pk_king_reward_win.h"
#include "features/arena/room/pvp_arena_wait_win.h"
#include "features/heroes/open_heroes.h"
#include "shell/layers.h"
#include "shell/on.h"
#include "shell/server_time.h"
#include "shell/session.h"
#include "ui/animation/skeletal_loader.h"
#include "ui/notice.h"

namespace zizod {
namespace {

void joinQueue() {
    const auto wait = [] {
        // searchAgain only repeats the request and opens no second waiting window, since the one
        // that asks is still there.
        PvpArenaWaitWin::openPvpWait(
            {.type = WaitOrigin::ranked, .searchAgain = [] { TitleMatchData::requestJoinRank(); }});
    };
    TitleMatchData::requestJoinRank(Callback<>(Session::scope(), wait));
}

void chooseTeam() {
    openFormation({.type = FormationType::pvp, .confirmed = Callback<>(Session::scope(), [] { green("保存成功"); })});
}

} // namespace

void PkRankWin::openPkRankWin(Scope& opener) {
    ask(PvpQualifyingAction::pvpQualifyingDto(), "获得排位信息 ").then(opener, [&opener](PvpQualifyingDto& reply) {
        TitleMatchData::getKingHelp(Callback<>(opener, [standing = Ref(&reply)] {
            // Two quick calls can both get this far, as the window opens only after both replies;
            // the second finds it open and does nothing.
            if (!openedWindow<PkRankWin>()) openWindow<PkRankWin>(standing, TitleMatchData::PkHelpData());
        }));
    });
}

PkRankWin::PkRankWin(Ref<PvpQualifyingDto> standing, Ref<PvpQualifyingHelpInfoDto> help)
    : Window({.closeOutside = true}), standing_(std::move(standing)), help_(std::move(help)) {
    name("rankedPanel");
}

void PkRankWin::build() {
    tap(view->btn_rank, joinQueue);
    tap(view->btn_formation, chooseTeam);
    tap(view->btn_reward, [this] { PkKingRewardWin::openRewardWin(scope(), help_); });
    tap(view->btn_tips, [] { openRules(PkMode::ranked); });
    showStanding();
    // The scores begin anew with the week.
    on(scope(), ServerTimeManager::DATE_CHANGE, [this] {
        ask(PvpQualifyingAction::pvpQualifyingDto()).then(scope(), [this](PvpQualifyingDto& standing) {
            standing_ = &standing;
            showStanding();
        });
    });
    // Either the fashion or its role may be absent; then no figure or costume values are filled
    // in.
    if (help_->fashion && help_->fashion->role) showCostume(*help_->fashion->role);
}

void PkRankWin::showStanding() {
    view->typeGroup->select(std::max(standing_->id, 0) - 1);
    view->lbl_rankName->text(standing_->name);
    view->lbl_score->text(StringUtils::format("{0}/{1}", standing_->score, standing_->nextLevelScore));
}

// Adds a figure and removes none, so it is called once, from build(); a second call would lay one
// figure over the other.
void PkRankWin::showCostume(const StaticPlayerRole& costume) {
    const auto figure = make<SkeletalLoader>();
    figure->skeletonId(costume.spine);
    figure->scale(0.65);
    figure->touchable(false);
    view->spineContainer->add(figure);
    view->spineContainer->clipRect(Rect{design(-650), design(-645), design(890), design(660)}); // The picture's frame.
    view->lbl_attack->text(costume.attack);
    view->lbl_hp->text(costume.hp);
    view->lbl_arrmor->text(costume.armor);
    view->lbl_backHp->text(costume.backHp);
}

} // namespace zizod

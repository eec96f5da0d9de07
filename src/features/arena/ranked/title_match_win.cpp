/*
 * Shows the player's record in the tournament and lets him buy a life or join the queue.
 * openTitleMatch() requests the tournament first and the player's record second, then replaces an
 * open window with a new one. Later a change of the tournament restarts the clock, a change of the
 * day counts fetches the record anew, and a bought life is added to the local record. The lives,
 * the texts of fill() and the gift rows are drawn from own_ and have to be drawn again after it
 * changes.
 */
#include "features/arena/ranked/title_match_win.h"

#include "base/count_down_format.h"
#include "connector/actions/pvp_match_action.h"
#include "connector/ask.h"
#include "controls/clip_image.h"
#include "controls/tap.h"
#include "controls/zizod_button.h"
#include "display/ui_text_field.h"
#include "features/arena/data/title_match_data.h"
#include "features/arena/hub/pk_modes.h"
#include "features/arena/room/pvp_arena_wait_win.h"
#include "features/common/day_counts.h"
#include "game/price.h"
#include "shell/on.h"
#include "shell/records/game_info.h"
#include "ui/effects/effect.h"
#include "ui/icon.h"
#include "ui/notice.h"
#include "ui/scenes.h"

namespace zizod {

void TitleMatchWin::openTitleMatch(bool lifeLost) {
    const auto askForOwn = [lifeLost] {
        ask(PvpMatchAction::myMatchInfo()).then(Scenes::stay(), [lifeLost](MyMatchDto& own) {
            if (const auto former = openedWindow<TitleMatchWin>()) former->close();
            openWindow<TitleMatchWin>(Ref(&own), lifeLost);
        });
    };
    TitleMatchData::requestTitleMatch(Callback<>(Scenes::stay(), askForOwn));
}

TitleMatchWin::TitleMatchWin(Ref<MyMatchDto> own, bool lifeLost)
    : Window({.closeOutside = true}), own_(std::move(own)), lifeLost_(lifeLost) {}

void TitleMatchWin::build() {
    tap(view->btn_add, [this] { buyLife(); });
    tap(view->btn_fight, [this] { fight(); });
    tap(view->btn_tips, [] { openRules(PkMode::tournament); });

    view->lbl_num->isHtmlText(true);
    fill();
    // The lost heart is the one after those left: with 2 lives left it is heart 3. The range keeps
    // that number within 1 to 4. fill() has already hidden the heart, so the animation plays in
    // its place.
    if (lifeLost_ && own_->currentLife >= 0 && own_->currentLife < HEART_NUM) {
        const auto lost = heart(own_->currentLife + 1);
        playOnce("Heart__CombineAnimation", view, {lost->x() - 7, lost->y() - 8});
    }
    view->lbl_time->isHtmlText(true);
    showTime();
    on(scope(), PvpEvents::TOURNAMENT_CHANGE, [this](const auto&) { showTime(); });

    gifts_ = {view->list_gifts, {.gapY = 24}, {}, [this](auto& row, auto& tier) { fillGift(*row, *tier); }};
    if (const auto tournament = TitleMatchData::titleMatchDto()) gifts_.show(tournament->allPresents);
    whenDayCountsChange(scope(), [this] {
        ask(PvpMatchAction::myMatchInfo()).then(scope(), [this](MyMatchDto& own) {
            own_ = &own;
            fill();
            // The tiers are the same, but their rows show counts from own_.
            gifts_.refresh();
        });
    });
}

void TitleMatchWin::fill() {
    showLives();
    view->lbl_win->text(std::max(own_->winCount, 0));
    view->lbl_num->text(
        gettext("当前参与人数{0}", "<font color='#ff6600'>" + std::to_string(own_->matchPlayerSize) + "</font>"));
}

/// The window may stay open from one tournament to the next.
void TitleMatchWin::showTime() {
    // A positive time until the opening means the tournament has yet to begin. The caption is
    // chosen here once and kept for the whole countdown.
    const bool waits = TitleMatchData::getOpenLeftTime() > 0;
    countdown_.start(scope(), {TitleMatchData::getTurnTime()},
                     [this, caption = gettext(waits ? "开启倒数：" : "剩余时间")](int left) {
                         view->lbl_time->text(caption + "<font color='#ff0000'>" + countDownFormat(left) + "</font>");
                     });
}

Ref<DisplayObject> TitleMatchWin::heart(int number) const { return view->find("mc_life" + std::to_string(number)); }

void TitleMatchWin::showLives() {
    // With 2 lives, hearts 1 and 2 are visible and 3 and 4 hidden; with 0 or less, none is
    // visible.
    for (int number = 1; number <= HEART_NUM; ++number) heart(number)->visible(own_->currentLife >= number);
}

void TitleMatchWin::fillGift(UI10092_L_matchGiftItem& row, const PvpMatchPresentDto& tier) {
    // A tier counts either wins or joined matches: with 3 wins where 5 are needed, the row reads
    // 3/5.
    const bool byWins = tier.limitType == PvpMatchPresentDto::MatchRewardLimitType_WinCount;
    row.lbl_des->text(tier.name);
    row.lbl_times->text(StringUtils::format("{0}/{1}", byWins ? own_->winCount : own_->joinCount, tier.limitCount));
    showIcons(row.list_item, tier.presents, 8, {.scale = 0.93});
}

void TitleMatchWin::buyLife() {
    if (own_->currentLife >= HEART_NUM) return red("生命已满，无法购买");
    if (own_->buyLifeCount >= own_->maxBuyLifeCount) return red("购买次数已达最大值");
    const Price price = diamonds(GameInfo::config().PVP_MATCH_BUY_LIFE_POINT);
    if (!canPay(price, {.text = "钻石不足，无法购买"})) return;
    confirmPrice(gettext("消费{0}钻石购买1次生命", price.amount), price, Callback<>(scope(), [this] {
                     // The server answers first; then the local record is raised by the same step,
                     // so the hearts and the two limits checked above are up to date without a new
                     // request.
                     ask(PvpMatchAction::buyLife()).apply(scope(), [this] {
                         ++own_->currentLife;
                         ++own_->buyLifeCount;
                         showLives();
                     });
                 }));
}

void TitleMatchWin::fight() {
    if (!tournamentIsOpen()) return;
    // The first handler belongs to this window's scope. The second has none, so the waiting window
    // opens even though this one is closing.
    ask(PvpMatchAction::joinQueue()).then(scope(), [this] { close(); }).apply([] {
        // The battle may have overtaken this answer.
        if (Scenes::sceneName() != Scenes::BATTLE) PvpArenaWaitWin::openPvpWait({WaitOrigin::tournament});
    });
}

} // namespace zizod

/*
 * Runs the rival ladder's main window: rank, attempts and the rivals' cards, with buttons to the
 * score rewards, ranking, log, shop and rules. The static open asks ChallengeDataManager for the
 * standing first, so the window is built with a record in hand. That record is shared with the
 * manager, whose CHANGED event leads to a small or a full redraw. fight takes the rival from the
 * middle card and leads through the formation window to the battle; with no attempts left it turns
 * to buyAttempts.
 */
#include "features/arena/ladder/challenge_win_ii.h"

#include "connector/actions/rival_action.h"
#include "connector/ask.h"
#include "controls/tap.h"
#include "features/arena/data/challenge_data_manager.h"
#include "features/arena/ladder/challenge_help_win.h"
#include "features/arena/ladder/challenge_rank_win.h"
#include "features/arena/ladder/challenge_result_win.h"
#include "features/arena/ladder/challenge_sore_win.h"
#include "features/battle/open_battle.h"
#include "features/common/day_counts.h"
#include "features/common/page.h"
#include "features/heroes/open_heroes.h"
#include "features/shop/open_shop.h"
#include "game/data/red_dots.h"
#include "game/price.h"
#include "rules/prices.h"
#include "shell/on.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "shell/session.h"
#include "shell/sound_manager.h"
#include "ui/notice.h"
#include "ui/red_dot.h"
#include "ui/scenes.h"

namespace zizod {

void ChallengeWinII::open(Done shown) {
    ChallengeDataManager::askChallenge(Callback<>(Scenes::stay(), [shown] {
        const auto window = openWindow<ChallengeWinII>(ChallengeDataManager::rivalDto());
        if (shown) window->whenShown(shown);
    }));
}

ChallengeWinII::ChallengeWinII(Ref<RivalDto> standing)
    : Window({.centred = false, .back = Back::node}), standing_(std::move(standing)) {}

void ChallengeWinII::build() {
    SoundManager::PlayBackGroundMusic(SoundStaticFinal::ARENA);
    page(this, {Counter::power, Counter::diamonds, Counter::gold}, {.notices = true, .clearScene = true});
    comeBack(open);

    const auto showPower = [this] { view->fightTxt->text(PlayerInfo::playerDto()->capability); };
    showPower();
    on(scope(), PlayerInfo::CAPABILITY_NOTIFY, showPower);
    showStanding();
    on(scope(), ChallengeDataManager::CHANGED, [this] {
        const auto standing = ChallengeDataManager::rivalDto();
        // The same record means that it was changed in place, so a new counter is enough and the
        // cards stay put. Another record may bring other rivals and needs the full redraw.
        if (standing == standing_) return showAttempts();
        standing_ = standing;
        showStanding();
    });
    whenDayCountsChange(scope(), [] { ChallengeDataManager::askChallenge(); });
    nowAndOn(scope(), {RedDots::CHANGED},
             [this] { redDot(view->soreBtn, RedDots::lit(LabelDto::LabelEnum_RivalScore)); });

    tap(view->fightBtn, [this] { fight(); });
    tap(view->addBtn, [this] { buyAttempts(); });
    tap(view->protectBtn, [this] {
        openFormation({.type = FormationType::ladderDefence, .confirmed = {scope(), [] { green("保存成功"); }}});
    });
    wireSideWindows();
}

void ChallengeWinII::wireSideWindows() {
    tap(view->soreBtn, [this] {
        ask(RivalAction::scoreDto(), "积分").then(scope(), [](RivalScoreDto& score) {
            openWindow<ChallengeSoreWin>(Ref<RivalScoreDto>(&score));
        });
    });
    tap(view->rankingBtn, [this] {
        ask(RivalAction::topCompetitor()).then(scope(), [](ListDto& top) {
            openWindow<ChallengeRankWin>(top.itemsOf<RivalPlayerDto>());
        });
    });
    tap(view->resultBtn, [this] {
        ask(RivalAction::battleLog()).then(scope(), [](ListDto& log) {
            openWindow<ChallengeResultWin>(log.itemsOf<RivalLogDto>());
        });
    });
    tap(view->storeBtn, [] { openLimitedStores(OccultStoreDto::StoreGroup_Rival); });
    tap(view->helpBtn, [this] { openWindow<ChallengeHelpWin>(standing_); });
}

void ChallengeWinII::showStanding() {
    view->rankingTxt->text(standing_->rank);
    // Read before the old cards are removed, so that a redraw keeps the same rival in the middle
    // if he is still on offer. On the first call there are no cards yet and the id is empty.
    const std::string chosen = cards_ ? cards_->currentId() : "";
    view->rivalRow->remove(cards_, true);
    view->rivalRow->add(cards_ = make<RivalCards>(standing_->competitor, view->rivalRow, chosen));
    showAttempts();
}

void ChallengeWinII::showAttempts() {
    view->challengeTxt->text(StringUtils::format("{0}/{1}", standing_->quota, standing_->quotaMax));
    // Attempts can be added only below the maximum: the button shows at 3/5 and hides at 5/5.
    view->addBtn->visible(standing_->quota < standing_->quotaMax);
}

void ChallengeWinII::fight() {
    if (standing_->quota <= 0) return buyAttempts();
    const std::string rivalId = cards_->currentId();
    // RivalCards gives an empty id when it holds no rival.
    if (rivalId.empty()) return;
    // The id is copied now, so a redraw of the cards during the formation can't change the
    // opponent. The battle callback hangs on the session's scope and not on this window's.
    const auto start = [rivalId] { ChallengeDataManager::startBattle(rivalId, {Session::scope(), openBattle}); };
    openFormation({.type = FormationType::ladderAttack, .confirmed = {scope(), start}});
}

void ChallengeWinII::buyAttempts() {
    const ZizodConfigDto& config = GameInfo::config();
    if (standing_->buyQuotaTimes >= config.RIVAL_MAX_BUY_QUOTA) return red("今日购买次数已达上限");
    // The price depends on how many times attempts were bought already, so it is worked out afresh
    // for each purchase, after the limit has been checked.
    const Price price = diamonds(ladderAttemptPrice(config, standing_->buyQuotaTimes));
    if (!canPay(price)) return;
    confirmPrice(gettext("增加{0}次挑战机会", config.BUY_RIVAL_QUOTA), price, ChallengeDataManager::buyQuota);
}

} // namespace zizod

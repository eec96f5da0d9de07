/*
 * Shows the guild's bosses as pages and keeps arrows, numbers, clock and buttons in step with the
 * page in view. Boss news, an allotment and a change of the day counts only request the list
 * again; the message posted when it is stored rebuilds the pages. page_ remembers which page the
 * details belong to, so a rebuild returns to it. Opening a boss passes through a question and, if
 * its spoils still wait, through a second window.
 */
#include "features/guild/boss/sociaty_team_instance_win.h"

#include "base/count_down_format.h"
#include "controls/button_looks.h"
#include "display/quad.h"
#include "features/common/day_counts.h"
#include "features/common/player_card.h"
#include "features/guild/boss/sociaty_booty_win.h"
#include "features/guild/boss/sociaty_boss_win.h"
#include "features/guild/boss/sociaty_hurt_win.h"
#include "features/guild/boss/sociaty_rule_win.h"
#include "shell/layers.h"
#include "ui/notice.h"
#include "ui/scenes.h"
#include "ui/tip_win.h"

namespace zizod {
namespace {

using Dto = SociatyBossDto;

// These are compared by size as well as for equality. FIGHTING to KILLED must stay a range that
// holds just FIGHTING, OVER and KILLED, and PREPARING must not be above FIGHTING.
constexpr int GRAY = Dto::SociatyBossState_Gray, CLOSED = Dto::SociatyBossState_Lock,
              PREPARING = Dto::SociatyBossState_Plan, FIGHTING = Dto::SociatyBossState_Opening,
              OVER = Dto::SociatyBossState_Over, KILLED = Dto::SociatyBossState_Die;

/// The boss that matters most now.
int firstPage(const std::vector<Ref<Dto>>& bosses) {
    // The order of the states outranks the order of the pages: with a killed boss on page 0 and a
    // preparing one on page 2, the result is 2. Killed and finished bosses count only while they
    // have booty. Page 0 is the answer if nothing matches, also for an empty list.
    for (const int state : {FIGHTING, PREPARING, KILLED, OVER})
        for (int page = 0; page < std::ssize(bosses); ++page)
            if (bosses[page]->state == state && (state <= FIGHTING || bosses[page]->booty)) return page;
    return 0;
}

void petrify(SkeletalLoader& figure) {
    // Pausing and greying act on the skeleton, so they wait for the loader's "complete" event. The
    // listener is bound to the figure's own scope, which is why it can hold a plain reference to
    // it.
    figure.addEventListener(figure.scope(), "complete", [&figure] {
        figure.skeleton()->pause();
        showGrey(*figure.skeleton(), true);
    });
}

} // namespace

void SociatyTeamInstanceWin::openTeamInstance() {
    // Whether a window is open is checked when the reply arrives, so two quick calls don't open
    // two windows.
    SociatyData::requestBoss({Scenes::stay(), [] {
                                  if (!openedWindow<SociatyTeamInstanceWin>()) openWindow<SociatyTeamInstanceWin>();
                              }});
}

void SociatyTeamInstanceWin::build() {
    name("guildBosses");
    guildPage(*this, [this] { close(); });
    view->fireEffect->touchable(false);
    view->bossList->pages(true);
    pages_ = {view->bossList, {.kind = Flow::row}, {}, [this](auto& page, auto& boss) { fillPage(*page, *boss); }};
    view->bossList->addEventListener(scope(), "scrollEnd", [this] {
        if (std::exchange(page_, view->bossList->page()) != page_) showDetails();
    });
    wireButtons();
    // Nothing is redrawn here. The stored reply posts UPDATE_SOCIATY_TEAMINSTANCE, and that brings
    // the new pages.
    for (const char* change : {SociatyData::OPEN_BOSS, SociatyData::BOOTY_SUCCESS})
        on(scope(), change, [] { SociatyData::requestBoss(); });
    whenDayCountsChange(scope(), [] { SociatyData::requestBoss(); });
    // This also runs showBosses at once, so pages_ has to be set up before it.
    nowAndOn(scope(), {SociatyData::UPDATE_SOCIATY_TEAMINSTANCE}, [this] { showBosses(); });
}

void SociatyTeamInstanceWin::wireButtons() {
    const auto forBoss = [this](const Ref<DisplayObject>& button, std::function<void(const Boss&)> step) {
        // The boss is looked up at the tap and not at wiring, because each update replaces the
        // records. Without a boss on the page the tap does nothing.
        tap(button, [this, step] {
            if (const auto boss = bossAt(view->bossList->page())) step(boss);
        });
    };
    tap(view->btn_left, [this] { turnBy(-1); });
    tap(view->btn_right, [this] { turnBy(1); });
    forBoss(view->btn_open, [this](const Boss& boss) { askToOpen(boss); });
    forBoss(view->btn_booty, [this](const Boss& boss) { SociatyBootyWin::openBootyWin(scope(), boss->bossId); });
    forBoss(view->btn_hurt, [this](const Boss& boss) {
        SociatyData::requestHurtRankById(boss->bossId, {scope(), openWindow<SociatyHurtWin, SociatyHurtWin::Ranks>});
    });
    forBoss(view->btn_tips, [this](const Boss& boss) {
        const auto show = [boss](auto bands) { openWindow<SociatyRuleWin>(boss->rewardTitle, bands); };
        SociatyData::ruleReward(boss->bossId, {scope(), show});
    });
    forBoss(view->btn_enter, [](const Boss& boss) {
        // The button's visibility follows page_, but the boss comes from the list's current page.
        // The two can differ during a scroll, so the state is checked again.
        if (boss->state != FIGHTING) return red(whyNoFight(boss->state));
        openWindow<SociatyBossWin>(boss);
    });
}

void SociatyTeamInstanceWin::fillPage(Container& page, const SociatyBossDto& boss) {
    // A page that has children is left as it is. A changed look therefore needs fresh pages, for
    // which showBosses clears the list first.
    if (page.count() > 0) return;
    // The invisible quad gives the page the full size of the list, whatever the figure measures,
    // and its bounds clip the figure.
    const auto ground = make<Quad>(view->bossList->width(), view->bossList->height());
    ground->alpha(0);
    page.name(std::to_string(boss.bossId));
    page.add(ground);
    page.clipRect(ground->bounds());
    const auto figure = showFigure(page, boss.spine, boss.spineZoon / 100.0);
    figure->place(design(boss.spineX), design(boss.spineY));
    if (boss.state == GRAY) petrify(*figure);
}

void SociatyTeamInstanceWin::showBosses() {
    auto bosses = SociatyData::sociatyBossList().value_or(std::vector<Boss>());
    // A stable sort, so bosses with the same level limit keep the order of the stored list.
    std::ranges::stable_sort(bosses, {}, &Dto::sociatyLvLimit);
    // page_ is -1 until the first showing. With three bosses a remembered page 2 stays, while -1
    // or 5 gives way to firstPage.
    page_ = page_ < 0 || page_ >= std::ssize(bosses) ? firstPage(bosses) : page_;
    pages_.clear();
    pages_.show(bosses);
    view->bossList->scrollToPage(page_, 0);
    showDetails();
}

SociatyTeamInstanceWin::Boss SociatyTeamInstanceWin::bossAt(int page) const {
    return page >= 0 && page < std::ssize(pages_.records()) ? pages_.records()[page] : nullptr;
}

void SociatyTeamInstanceWin::turnBy(int pages) {
    const int next = view->bossList->page() + pages;
    if (!bossAt(next)) return;
    view->bossList->scrollToPage(next);
    // The arrows change at once for the target page; the details wait for "scrollEnd".
    showArrows(next);
}

void SociatyTeamInstanceWin::showArrows(int page) {
    view->btn_left->visible(bool(bossAt(page - 1)));
    view->btn_right->visible(bool(bossAt(page + 1)));
}

void SociatyTeamInstanceWin::showDetails() {
    // The next page may have no time to count, and a clock left running would go on writing the
    // old boss's time.
    clock_.stop();
    showArrows(page_);
    // A default record stands in for a missing boss, so the steps below need no null check.
    const Boss boss = bossAt(page_) ? bossAt(page_) : make<Dto>();
    showNumbers(*boss);
    showState(*boss);
    if (boss->state == PREPARING || boss->state == FIGHTING)
        clock_.start(scope(), SociatyData::timeLeft(*boss),
                     [this](int left) { view->lbl_time->text(countDownFormat(left)); });
}

void SociatyTeamInstanceWin::showNumbers(const SociatyBossDto& boss) {
    const bool unknown = boss.state == GRAY;
    const auto show = [unknown](const Ref<UITextField>& field, int number, const char* riddle) {
        field->text(unknown ? riddle : std::to_string(number));
    };
    view->lbl_name->text(boss.name);
    view->lbl_count->text(StringUtils::format("{0}/{1}", boss.count, boss.countLimit));
    show(view->lbl_level, boss.sociatyLvLimit, "?");
    show(view->lbl_attack, boss.attack, "???");
    show(view->lbl_suggestCount, boss.adviceNumber, "??");
    show(view->lbl_suggestLevel, boss.adviceLv, "??");
    showShare(*view->hpBar, *view->lbl_hp, boss.hp, boss.maxhp);
    // For an unknown boss the lines below overwrite what showShare has just put into the bar and
    // its label, so they must come after it. Name and challenge count stay readable.
    if (!unknown) return;
    view->hpBar->value(1);
    view->lbl_hp->text("??????"
                       "/??????"); // In one piece it would hold a trigraph.
}

void SociatyTeamInstanceWin::showState(const SociatyBossDto& boss) {
    const int state = boss.state;
    // A closed boss shows members the open button, enabled for a leader and disabled for others,
    // who also see the waiting hint. Someone missing from the member list sees neither.
    const bool closed = state == CLOSED && SociatyData::myMember(), leads = SociatyData::myRights().leads;
    const bool fought = state >= FIGHTING && state <= KILLED, timed = state == PREPARING || state == FIGHTING;
    view->lbl_tips->text(state == GRAY ? gettext("需要{0}级英灵殿开启", boss.sociatyLvLimit) : gettext("等待开启中"));
    view->lbl_tips->visible(state == GRAY || (closed && !leads));
    view->lbl_prepare->text(gettext(state == PREPARING ? "准备时间：" : "结束倒计时："));
    view->lbl_prepare->visible(timed);
    view->lbl_time->visible(timed);
    view->btn_booty->visible(closed || fought);
    view->btn_hurt->visible(closed || fought);
    view->btn_open->visible(closed);
    view->btn_open->isEnabled(leads);
    view->btn_enter->visible(state == FIGHTING);
    view->mc_tip->visible(fought && boss.booty);
    view->mc_killed->visible(state == KILLED);
}

void SociatyTeamInstanceWin::askToOpen(const Boss& boss) {
    // openBoss changes the stored record without posting the update message, so the redraw is
    // called from here.
    const Callback<> open(scope(), [this, boss] {
        SociatyData::openBoss(boss->bossId, {scope(), [this] { showBosses(); }});
    });
    const auto confirmed = [boss, open] {
        // With spoils still waiting, the request is held back: the second window gets the callback
        // and runs it if the leader opens the boss anyway.
        if (!boss->booty) return open.once();
        openWindow<SpoilsFirstWin>(boss->bossId, open);
    };
    TipWin::confirm(gettext("确认开启{0}级boss吗？", boss->sociatyLvLimit), Callback<>(scope(), confirmed));
}

void SpoilsFirstWin::build() {
    // This window must live until the spoils arrive, since the request is bound to its scope. It
    // therefore closes in the callback and not at the tap.
    tap(view->btn_allot, [this] { SociatyBootyWin::openBootyWin(scope(), bossId_, [this] { close(); }); });
    tap(view->btn_open, [this] {
        openBoss_.once();
        close();
    });
}

} // namespace zizod

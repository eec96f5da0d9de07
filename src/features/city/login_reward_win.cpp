/*
 * Shows the sign-in calendar and collects its rewards. Events from the data manager run fill,
 * which hands the days to a list that draws each cell through fillDay. A tap on a cell goes to
 * pick, which claims the reward, asks for payment first or just explains the contents, depending
 * on the day's status. Claims go through LoginRewardDataManager, and the window doesn't change a
 * day's status itself.
 */
#include "features/city/login_reward_win.h"

#include "base/text.h"
#include "connector/actions/login_action.h"
#include "controls/callout.h"
#include "controls/parts.h"
#include "controls/tap.h"
#include "features/city/data/login_reward_data_manager.h"
#include "features/common/page.h"
#include "features/common/picture_button.h"
#include "features/common/title_match_help_win.h"
#include "features/shop/data/store_data.h"
#include "game/price.h"
#include "game/validate_util.h"
#include "shell/assets.h"
#include "shell/gettext.h"
#include "shell/layers.h"
#include "shell/on.h"
#include "shell/records/player_info.h"
#include "shell/records/rows.h"
#include "shell/server_time.h"
#include "shell/sound_manager.h"
#include "ui/animation/animation_utils.h"
#include "ui/icon.h"
#include "ui/icons/zizod_icon_win_manager.h"
#include "ui/throttle.h"
#include "views/ui101.h"

namespace zizod {
namespace {

using Day = DayRewardDto;

constexpr int GIFT_PICTURE = 43013;
constexpr auto RULES =
    "1 ，每30天累计签到天数，每天只能领取一次 \n"
    "2，在特定日子里，达到对应VIP等级及以上的玩家可以领取双倍奖励！第二份奖励可在当日升级VIP等级后补领\n"
    "3，每过30天清空签到记录\n"
    "4，每日签到奖励在凌晨0点计算隔天，当天未领取奖励可在隔天补签领取";

std::string inRed(int number) { return "<font color='#DA3A2E'>" + std::to_string(number) + "</font>"; }

/// Each unit with its name and count, beside the object.
void itemsCallout(const std::vector<Ref<PackUnitDto>>& units, Ref<DisplayObject> origin) {
    // Each row starts one margin below the last: rows 60 high stand at 10, 80 and 150.
    constexpr double MARGIN = 10;
    const auto rows = make<Container>();
    double bottom = 0;
    for (const auto& unit : units) {
        const auto row = make<UI101_L_common_iconItemTip>();
        // The icon leaves out its own name and number because the row has labels for both, but its
        // control still supplies the texts.
        const auto icon = showIcon(row->icon, unit, {.number = false, .name = false});
        row->nameTxt->text(icon->control()->getTxt());
        row->numTxt->text("x" + std::to_string(icon->control()->getNum()));
        row->place(MARGIN, bottom + MARGIN);
        bottom += row->height() + MARGIN;
        rows->add(row);
    }
    Callout::show(rows, origin, Callout::sideways);
}

void explain(const std::vector<Ref<PackUnitDto>>& units, Ref<DisplayObject> cell) {
    // Several units are listed in a callout, a single one opens its own window, and an empty
    // reward shows nothing.
    if (units.size() > 1) return itemsCallout(units, cell);
    if (!units.empty()) ZizodIconWinManager::instance().openWinToPopupsByPackUnitDto(units.front(), false);
}

} // namespace

void LoginRewardWin::build() {
    page(this, {Counter::stamina, Counter::diamonds, Counter::gold});
    view->title->titleTxt->text(gettext("签到奖励"));
    // The counts arrive from inRed wrapped in font tags, which would be shown as text without
    // this.
    view->numTxt->isHtmlText(true);
    view->missTxt->isHtmlText(true);
    // Stays off until fill has a calendar with missed days in it.
    view->missBtn->isEnabled(false);
    view->add(grid_);
    days_ = {grid_,
             {.kind = Flow::tiles,
              .lines = 5,
              .gapX = design(30),
              .gapY = design(30),
              .left = design(15),
              .top = design(15)},
             &Day::day,
             [this](const auto& cell, const auto& day) { fillDay(*cell, day); }};

    tap(view->helpBtn, [] { TitleMatchHelpWin::openHelp(gettext("签到"), gettext(RULES)); });
    tap(view->missBtn, [this] { makeUpAll(); });
    // The VIP level matters as well as the calendar, since fillDay compares it to decide whether a
    // second share is locked. The listeners are in place before the refresh below, so its result
    // can't come too early for them.
    for (const auto name : {LoginRewardDataManager::CHANGED, StoreData::VIP_UPDATE})
        on(scope(), name, [this] { fill(); });
    on(scope(), ServerTimeManager::DATE_CHANGE, LoginRewardDataManager::refresh);
    LoginRewardDataManager::refresh();
}

void LoginRewardWin::resize() {
    Window::resize();
    putOver(*grid_, *view->container);
}

void LoginRewardWin::fill() {
    const auto calendar = LoginRewardDataManager::logonRewardDto();
    if (!calendar) return;
    view->numTxt->text(gettext("本月已累计签到{0}次", inRed(calendar->rewardTimes)));
    view->missTxt->text(gettext("漏签{0}天", inRed(calendar->missTimes)));
    view->missBtn->isEnabled(calendar->missTimes != 0);
    days_.show(present(calendar->rewards));
}

void LoginRewardWin::fillDay(Cell& cell, const Ref<Day>& day) {
    const bool secondShare = day->rewardStatus == Day::RewardStatus_VIP;
    // With a doubleVipLv of 3, a player at level 2 sees the second share masked as locked, while
    // one at level 3 sees the effect playing, as on a day that can be claimed.
    const bool locked = secondShare && day->doubleVipLv > PlayerInfo::vipLevel();
    const bool collected = day->rewardStatus == Day::RewardStatus_Collected;
    const bool missed = day->rewardStatus == Day::RewardStatus_Miss;
    cell.name("day" + std::to_string(day->day));

    const auto units = present(day->reward);
    if (!units.empty()) {
        const auto icon = showIcon(cell.pos, units.front(), {.number = false, .name = false, .money = true});
        // One gift picture stands for the whole bundle; a tap that leads to explain lists what is
        // in it.
        if (units.size() > 1) icon->showImg(Assets::getIconPath(GIFT_PICTURE));
        cell.numTxt->text("x" + std::to_string(icon->control()->getNum()));
    }
    cell.gotRect->visible(collected || locked);
    cell.maskRect->visible(collected || missed || locked);
    cell.missFlag->visible(missed);
    showPlaying(cell.effect, day->rewardStatus == Day::RewardStatus_Enable || (secondShare && !locked));
    cell.vipTip->vipText->text(gettext("v{0}双倍", day->doubleVipLv));
    cell.vipTip->visible(day->doubleVipLv != 0);
    cell.vipBg->visible(day->doubleVipLv != 0);
    // fill runs again at each change, so the arrow is looked up by name first; otherwise every
    // redraw could add another one.
    if (day->day == markedDay_ && !cell.find("arrow")) {
        const auto arrow = AnimationUtils::getAnimation("common.PointEffect", false);
        arrow->name("arrow");
        arrow->place(cell.bg->width() / 2, cell.bg->height() / 2);
        cell.add(arrow);
    }
    tap(&cell, [this, day] { pick(*day); });
}

void LoginRewardWin::pick(const Day& day) {
    if (!Throttle::passes(Throttle::SIGN_IN)) return;
    // Copied because the answer to the price question comes later, when the reference to the day
    // may no longer hold.
    const int number = day.day;
    switch (day.rewardStatus) {
    case Day::RewardStatus_Enable:
        if (ValidateUtil::validatePack()) claim(number, LoginAction::getLogonReward());
        return;
    case Day::RewardStatus_Miss:
        // The pack is checked before the money, so the price question comes only when both allow
        // the claim.
        if (ValidateUtil::validatePack() && canPay(diamonds(day.missPrice)))
            confirmPrice(gettext("领取遗漏的签到奖励"), diamonds(day.missPrice),
                         Callback<>(scope(), [this, number] { claim(number, LoginAction::getMissReward(number)); }));
        return;
    case Day::RewardStatus_VIP:
        if (!ValidateUtil::validatePack()) return;
        // A level of 4 claims a share that needs 4. At level 3 the switch ends without a claim,
        // and the contents are explained below, as for statuses without a case, such as a
        // collected day.
        if (day.doubleVipLv <= PlayerInfo::vipLevel()) return claim(number, LoginAction::getVipReward(number));
    }
    explain(present(day.reward), days_.row(number));
}

/// The day flashes once its reward has come.
void LoginRewardWin::claim(int day, const Request<GetLogonRewardDto>& request) {
    LoginRewardDataManager::claim(request).then(scope(), [this, day] {
        SoundManager::addEffectMusic(SoundStaticFinal::CHECK_IN);
        // The cell is looked up when the answer arrives, not when the request leaves, since the
        // list may have been redrawn in between.
        const auto flash = days_.row(day)->gotEffect;
        flash->visible(true);
        AnimationUtils::playAnimation(flash, false, [shown = flash.get()] { shown->visible(false); });
    });
}

void LoginRewardWin::makeUpAll() {
    double sum = 0;
    // Only missed days count towards the price: two of them at 20 and 30 make one question about
    // 50 diamonds, whatever the other days hold.
    for (const auto& day : days_.records())
        if (day->rewardStatus == Day::RewardStatus_Miss) sum += day->missPrice;
    const Price price = diamonds(toWhole(sum));
    // Unlike the claim for one missed day, this callback isn't tied to the window's scope and uses
    // nothing of the window.
    if (ValidateUtil::validatePack() && canPay(price))
        confirmPrice(gettext("一键领取所有遗漏的签到奖励"), price,
                     [] { LoginRewardDataManager::claim(LoginAction::getAllMissReward()); });
}

} // namespace zizod

/*
 * Fills the player's own page and runs its two small windows, one for a new name and one for music
 * and effects. The page draws its labels in fill and its figure in showFashion; each runs once
 * from build and again on its own events, reading the current records each time instead of keeping
 * copies. A rename goes from confirm through the price question to the request, and PlayerInfo
 * gets the new name only with the answer. The sound window reads the volumes back from
 * SoundManager after each tap.
 */
#include "features/city/hero_info_panel_win.h"

#include "base/text.h"
#include "channel/zarn_coop_sdk.h"
#include "connector/actions/player_action.h"
#include "connector/ask.h"
#include "controls/tap.h"
#include "controls/tap_at_enter.h"
#include "features/activities/data/experience_data.h"
#include "features/activities/open_activities.h"
#include "features/common/digits.h"
#include "features/common/page.h"
#include "features/common/player_card.h"
#include "features/common/typing.h"
#include "features/growth/data/shenmo_data_model.h"
#include "features/growth/open_growth.h"
#include "features/shop/open_shop.h"
#include "game/coop_sdk.h"
#include "game/price.h"
#include "shell/gettext.h"
#include "shell/layers.h"
#include "shell/on.h"
#include "shell/params.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "shell/sound_manager.h"
#include "ui/icons/zelt_vip_panel.h"
#include "ui/share_utils.h"

namespace zizod {
namespace {

std::string loginChannel() { return CoopSdkProxy::loginData()["loginChannel"].text(); }

// A single match is enough to hide the share button: the web platform, one login SDK, or one of
// the three login channels listed.
bool canShare() {
    constexpr std::string_view WITHOUT[] = {"zerrin", "valdor", "myyv"};
    const bool zarn = toWhole(Params::setting("coop", "loginSdkId")) == ZarnCoopSdk::LOGIN_SDKID;
    return !isDovrelWeb() && !zarn && !std::ranges::count(WITHOUT, loginChannel());
}

void share() { ShareUtils::shareLink(true, gettext("快来和我一起打牌冒险吧！"), Params::setting("coop", "gamePage")); }

/// Centres buttons in equal shares of the panel's width, and shrinks what is too wide for its own.
void spread(std::initializer_list<Ref<ZizodButton>> buttons) {
    // In design units, three buttons get about 333 each: the first share starts at 40 and the last
    // ends at 1040.
    constexpr double GAP = 10;
    double left = design(40);
    const double share = design(1000) / buttons.size();
    for (const auto& button : buttons) {
        // The limit of 1 keeps narrow buttons at their own size. The scale has to be set before
        // the next line, which centres the button by its scaled bounds.
        button->scale(std::min(1.0, (share - GAP) / button->width()));
        button->x(left + (share - button->bounds().width) / 2);
        left += share;
    }
}

} // namespace

void HeroInfoPanelWin::build() {
    // Must be set first, because fill and showFashion run from within this method and read it.
    panel_ = view->heroInfoPanel;
    ZeltVipPanel::getSelf(*this, panel_->lbl_name);
    page(this, {Counter::power, Counter::diamonds, Counter::gold}, {.gap = 15, .clearScene = true});
    showBadges(panel_->experienceList, ExperienceData::getAllData(), 0.91);
    showVipLevel(*panel_->mc_vipContainer);
    nowAndOn(scope(), {PlayerInfo::NAME_CHANGED}, [this] { fill(); });
    nowAndOn(scope(), {PlayerInfo::UPDATE_FASHION, ShenmoDataModel::FASHION_RAN_OUT}, [this] { showFashion(); });

    tap(panel_->changeFashionBtn, openWardrobe);
    tap(panel_->btn_experience, [] { openAchievements(); });
    tap(panel_->btn_vip, openVip);
    tap(panel_->btn_system, [] { openWindow<SystemPanel>(); });
    tap(panel_->btn_changeName, [this] { openWindow<ChangeNamePanel>(); });
    tap(panel_->shareBtn, share);
}

void HeroInfoPanelWin::fill() {
    const auto player = PlayerInfo::playerDto();
    // Without a player record the page stays as it was built, and the user centre isn't set up
    // either.
    if (!player) return;
    panel_->lbl_level->text(player->grade);
    panel_->lbl_name->text(player->nickname);
    panel_->lbl_fight->text(player->capability);
    panel_->lbl_exp->text(StringUtils::format("{0}/{1}", player->exp, player->maxExp));
    // The cast keeps the fraction: 30 of 120 gives 0.25, where whole numbers would give 0. A
    // maximum of 0 shows an empty bar instead of dividing by it.
    panel_->expBar->value(player->maxExp > 0 ? double(player->exp) / player->maxExp : 0);
    panel_->lblId->text(StringUtils::format("NO.{0}", player->createIndex));
    panel_->shareBtn->visible(canShare());
    offerUserCentre();
}

void HeroInfoPanelWin::showFashion() {
    // The old figure goes before the new look is known, so that two never stand on top of each
    // other.
    if (figure_) figure_->dispose();
    const auto fashion = ShenmoDataModel::Fashion();
    if (!fashion) return;
    figure_ = showFigure(*panel_->spineContainer, fashion->spine, 0.7);
    figure_->place(160, 400);
    const FashionBonus bonus = ShenmoDataModel::getAllFashionParam();
    panel_->lbl_attack->text(bonus.attack);
    panel_->lbl_hp->text(bonus.hp);
    panel_->lbl_armor->text(bonus.armor);
    panel_->lbl_backHp->text(bonus.backHp);
}

/// One channel has a page for its users, and tells of unread messages there.
void HeroInfoPanelWin::offerUserCentre() {
    const auto kit = CoopSdkProxy::instance();
    const bool offered = kit && loginChannel() == "varnelo";
    panel_->btn_guest->visible(offered);
    // The kit may be null; testing `offered` first means that it is asked for messages only when
    // it is there.
    panel_->mc_userTip->visible(offered && kit->hasNewMsg());
    if (offered) spread({panel_->btn_experience, panel_->changeFashionBtn, panel_->btn_guest});
    // The handler is attached without a kit too, but the button is invisible then. A tap clears
    // the mark at once, while the messages are reset only if there is a centre to open.
    tap(panel_->btn_guest, [this, kit] {
        panel_->mc_userTip->visible(false);
        if (!kit->hasUserCenter()) return;
        kit->resetNewMsg();
        kit->userCenter();
    });
}

void ChangeNamePanel::build() {
    name("changeName");
    view->btn_ok->label(GameInfo::config().CHANGE_NICK_NAME_NEED_POINT);
    guardTyping(*view->lbl_name, NICKNAME);
    tap(view->btn_ok, [this] { confirm(); });
    tapAtEnter(view->lbl_name, view->btn_ok);
}

void ChangeNamePanel::confirm() {
    const std::string name(trimmed(view->lbl_name->text()));
    const Price price = diamonds(GameInfo::config().CHANGE_NICK_NAME_NEED_POINT);
    // The name is checked before the money, so an unacceptable one ends here without a word about
    // diamonds.
    if (!isAcceptable(name, NICKNAME) || !canPay(price, tooFewDiamonds())) return;
    confirmPrice(gettext("消耗{0}钻石更改昵称，是否继续？", price.amount), price,
                 Callback<>(scope(), [this, name] { rename(name); }));
}

void ChangeNamePanel::rename(const std::string& name) {
    // The first step isn't tied to the window, so the new name reaches PlayerInfo even if the
    // player has closed it meanwhile. The second is, and it leaves the window open if something
    // else has been typed since the request.
    ask(PlayerAction::changeNickName(name), gettext("更改昵称"))
        .apply([name] { PlayerInfo::rename(name); })
        .apply(scope(), unlessTypedSince(*view->lbl_name, [this] { close(); }));
}

void SystemPanel::build() {
    name("sounds");
    // Each button shows the present state and sets the opposite. With music at 1, btn_open is
    // visible; a tap sets 0, and showSwitches puts btn_close in its place.
    const auto switches = [this](const Ref<ZizodButton>& button, void (*set)(double, bool), double volume) {
        tap(button, [this, set, volume] {
            set(volume, true);
            showSwitches();
        });
    };
    switches(view->btn_open, SoundManager::setBackGroundVolume, 0);
    switches(view->btn_close, SoundManager::setBackGroundVolume, 1);
    switches(view->btn_Effectopen, SoundManager::setEffectVolume, 0);
    switches(view->btn_EffectClose, SoundManager::setEffectVolume, 1);
    showSwitches();
}

void SystemPanel::showSwitches() {
    // Any volume other than 0 counts as on, so 0.5 shows the same button as 1.
    const bool music = SoundManager::getBackGroundVolume() != 0, effects = SoundManager::getEffectVolume() != 0;
    view->btn_open->visible(music);
    view->btn_close->visible(!music);
    view->btn_Effectopen->visible(effects);
    view->btn_EffectClose->visible(!effects);
}

} // namespace zizod

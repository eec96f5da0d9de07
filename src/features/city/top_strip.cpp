/*
 * Lays out the buttons at the top of the city and keeps their dots, visibility and places up to
 * date. Fixed buttons join first, then one for each opening event that the server reports as
 * enabled. They sit in buttons_, which slides down as a whole for the banner, while rows_
 * remembers their order and widths. Whatever hides, shows or removes a button in a row must call
 * updateBtnsPos() afterwards.
 */
#include "features/city/top_strip.h"

#include "connector/actions/create_server_party_action.h"
#include "connector/ask.h"
#include "controls/tap.h"
#include "display/tween.h"
#include "features/activities/data/activity_datas.h"
#include "features/activities/data/hub_data.h"
#include "features/activities/open_activities.h"
#include "features/city/data/zelt_data.h"
#include "features/city/membership.h"
#include "features/city/open_city.h"
#include "features/common/notice_manager.h"
#include "features/common/picture_button.h"
#include "features/heroes/open_heroes.h"
#include "features/shop/open_shop.h"
#include "game/data/red_dots.h"
#include "platform/loop.h"
#include "rules/states.h"
#include "shell/gettext.h"
#include "shell/layers.h"
#include "shell/on.h"
#include "ui/builder/common_uis.h"
#include "ui/red_dot.h"
#include "ui/scenes.h"

#include <algorithm>

namespace zizod {
namespace {

// Design units: the space kept at the right edge, how far neighbours overlap, and the step from
// one row to the next.
constexpr double RIGHT_MARGIN = 9, OVERLAP = 5, ROW_PITCH = 108;

void showDot(Ref<Container> button, bool on) { redDot(button, on, Point{design(104), design(-6)}); }

} // namespace

TopStrip::TopStrip(Ref<Town> town) {
    bar_ = make<CommonPlayerInfo>(CommonPlayerInfo::TYPE_STRENGTH, CommonPlayerInfo::TYPE_POINT,
                                  CommonPlayerInfo::TYPE_MONEY);
    add(buttons_);
    add(bar_);

    tap(mc_question->btnQuestion, openQuests);
    tap(btn_heroReferrer, openRecommendations);
    pictureButton(activityBtn, openActivities);
    pictureButton(btn_store, openShop);
    // A tap that lands while the town is scrolling opens nothing.
    pictureButton(firstRechargeBtn, [town] {
        if (!town->scroller->isScrolling()) openFirstTopUp(false);
    });
    // This order is the order on screen, from right to left.
    const Ref<DisplayObject> fixed[] = {mc_question, btn_heroReferrer, activityBtn, btn_store, firstRechargeBtn};
    for (const auto& button : fixed) addTopBtn(button);

    // It belongs to no row, so updateBtnsPos() doesn't move it, and it isn't counted against the
    // limit.
    buttons_->add(zelt);
    tap(zelt, openMembership);
    explainMembershipOnHover(zelt);
    nowAndOn(scope(), {ZeltData::GOT_GIFT, RedDots::CHANGED}, [this] { showZeltEff(); });

    watchDots();
    ask(CreateServerPartyAction::createServerPartyStatus(), "开服活动").then(scope(), [this](ListDto& reply) {
        for (const auto& status : reply.itemsOf<CreateServerPartyStatusDto>())
            if (status->enable) addOpeningEvent(*status);
    });
}

// Only visible buttons count against the limit of 6. With five showing, a new one still joins the
// first row; with six, the comparison gives 1 and it goes to the second.
void TopStrip::addTopBtn(Ref<DisplayObject> button) {
    const auto shown = std::ranges::count_if(rows_[0], [](const Place& place) { return place.button->visible(); });
    rows_[shown >= TOP_BTNS_LIMIT].push_back({button, button->width()});
    buttons_->add(button);
    updateBtnsPos();
}

// Places both rows anew from the right edge. Two buttons 90 wide get x at 94 and 179 from the
// edge, since each takes 90 - 5 = 85 after the margin of 9. A hidden button leaves no gap but
// keeps its place in the order.
void TopStrip::updateBtnsPos() {
    double y = design(120);
    for (auto& row : rows_) {
        // Buttons that were removed elsewhere leave the rows here, before their position is
        // touched.
        std::erase_if(row, [](const Place& place) { return place.button->disposed(); });
        double x = Layers::SCENE_DESIGN_WIDTH - RIGHT_MARGIN;
        for (const Place& place : row)
            if (place.button->visible()) place.button->place(x -= place.width - OVERLAP, y);
        y += ROW_PITCH;
    }
}

void TopStrip::updateCommonNotice() { NoticeManager::showNotice(this, 0, bar_->height()); }

/// The buttons make room for the banner while it is there.
void TopStrip::childrenChanged() {
    if (!bar_) return;
    const auto banner = find(NoticeManager::NOTICE_NAME);
    // A slide that is still under way would pull against the new one.
    FrameClock::get().removeTweens(buttons_);
    tween(scope(), buttons_, 0.25, Ease::easeOut).yTo(banner ? banner->height() : 0);
}

void TopStrip::watchDots() {
    nowAndOn(scope(), {RedDots::CHANGED}, [this] {
        showDot(mc_question->btnQuestion, RedDots::lit(LabelDto::LabelEnum_Quest));
        showDot(activityBtn, RedDots::lit(LabelDto::LabelEnum_Party));
        showDot(firstRechargeBtn, RedDots::lit(LabelDto::LabelEnum_FristPay));
    });
    // A meal may wait of which the label doesn't tell.
    if (!RedDots::lit(LabelDto::LabelEnum_Party)) HubData::askForBonfire();

    on(scope(), ActivityDatas::FIRSTPAY_UPDATE, [this] {
        const auto pack = ActivityDatas::fristPayPackDto();
        // Without a pack, or once it is claimed, the button goes and its neighbours close up.
        firstRechargeBtn->visible(pack && pack->fristPayStatus != FirstPackState::CLAIMED);
        updateBtnsPos();
    });
    // Asked for after the listener is set, so that the answer finds it.
    ActivityDatas::getFirstPayInfo();
}

// The group's number serves as the button's name, by which endOpeningEvent() finds it again. Timer
// and dot listener hang on the button's own scope, so they end with it.
void TopStrip::addOpeningEvent(const CreateServerPartyStatusDto& status) {
    const auto button = make<UI1004_L_DaysAcitivity>();
    const int group = status.group;
    button->name(std::to_string(group));
    button->label->text(gettext(status.name));
    pictureButton(button, [this, group] { followOpeningEvent(group); });
    addTopBtn(button);
    // It may end while the city stays open.
    if (status.lastRewardTime > 0)
        Loop::get().after(button->scope(), Ms(1000LL * status.lastRewardTime),
                          [this, group] { endOpeningEvent(group); });
    // The listener holds a bare pointer, because a counted one would let the button keep itself
    // alive.
    nowAndOn(button->scope(), {RedDots::CHANGED},
             [own = button.get(), group] { showDot(own, RedDots::lit(RedDots::openingEvent(group))); });
}

// Asks for the event afresh at each tap, as it may have ended since the button was made. An ended
// event loses its button; a running one opens, if the player has stayed on the scene.
void TopStrip::followOpeningEvent(int group) {
    ask(CreateServerPartyAction::createServerPartyDto(group), "开服活动")
        .apply(ActivityDatas::keepGroup)
        .then(scope(),
              [this, group](CreateServerPartyDto& event) {
                  if (!event.enable) endOpeningEvent(group);
              })
        .then(Scenes::stay(), [](CreateServerPartyDto& event) {
            if (event.enable) openOpeningEvent(event.group);
        });
}

void TopStrip::endOpeningEvent(int group) {
    buttons_->remove(buttons_->find(std::to_string(group)), true);
    updateBtnsPos();
}

// Swaps the plain button for an animated one while a gift waits. The plain one shows only on the
// platform and only when no gift waits.
void TopStrip::showZeltEff() {
    const bool giftWaits = ZeltData::hasTips();
    zelt->visible(!giftWaits && ZeltData::isPlatform());
    // Dots change often; an effect that is already right is left to play on.
    if (giftWaits == bool(zeltEffect_)) return;
    buttons_->remove(std::exchange(zeltEffect_, nullptr), true);
    if (!giftWaits) return;
    zeltEffect_ = as<Container>(CommonUIs::createUI(UI1004::zeltvipEff));
    zeltEffect_->place(zelt->x(), zelt->y());
    zeltEffect_->name(UI1004::zeltvipEff);
    pictureButton(zeltEffect_, openMembership);
    explainMembershipOnHover(zeltEffect_);
    buttons_->add(zeltEffect_);
}

} // namespace zizod

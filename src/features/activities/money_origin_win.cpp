/*
 * Shows three routes to gold and the alchemy in one window. The routes are read from the instance
 * and expedition data and drawn again when these report a change. The alchemy state comes from the
 * server on opening, after each successful use and when the day counts change. The price in cost_
 * is the one thing kept between an answer and the next tap.
 */
#include "features/activities/money_origin_win.h"

#include "connector/actions/expedition_action.h"
#include "connector/actions/party_action.h"
#include "connector/ask.h"
#include "controls/tap.h"
#include "features/campaign/data/expedition_manager.h"
#include "features/campaign/data/instance_data.h"
#include "features/campaign/open_campaign.h"
#include "features/common/day_counts.h"
#include "game/data/fetched.h"
#include "game/price.h"
#include "shell/gettext.h"
#include "shell/on.h"
#include "shell/records/player_info.h"
#include "shell/sound_manager.h"
#include "ui/animation/animation_utils.h"
#include "ui/animation/frame_tween.h"
#include "ui/icon.h"

namespace zizod {
namespace {

constexpr int GOLD_STAGE = 1003, WORLD_BOSS = 2000, WORLD_BOSS_INDEX = 3, GOLD_PICTURE = 40001;
constexpr uint32_t OPEN_COLOUR = 0x7DFF9A, CLOSED_COLOUR = 0xFF0000;

/// A way to earn gold, as it stands now.
struct Route {
    // The player level from which the route may be used.
    int gate = 0;
    bool open = false;
    int attempts = 0;
};

// A gate passed in wins over the entry's own openGrade. Without an entry the route is closed with
// no attempts, and its gate is 0 if none was passed.
Route throughInstance(int id, std::optional<int> gate = {}) {
    const auto entry = InstanceData::getSpecialDataById(id);
    if (!entry) return {gate.value_or(0)};
    return {gate.value_or(entry->openGrade), entry->flag == 0, entry->count};
}

// Until the expedition list has arrived the route counts as closed, though its gate is already
// known.
Route throughExpedition() {
    const auto run = ExpeditionManager::listDto();
    return {expeditionGate.level(), bool(run), run ? run->refreshCount : 0};
}

// The level is judged before anything else: at level 10 a gate of 15 shows "15级开启", even if the
// route is closed too. An open route with no attempts left keeps its button enabled and shows 0.
void showRoute(ZizodButton& button, UITextField& status, const Route& route) {
    const bool grownUp = PlayerInfo::level() >= route.gate;
    button.isEnabled(grownUp && route.open);
    if (!grownUp)
        status.text(std::to_string(route.gate) + gettext("级开启"));
    else
        status.text(route.open ? gettext("剩余：") + std::to_string(route.attempts) + gettext("次")
                               : gettext("未开启"));
    // Reads the state set on the button above, so it has to come after isEnabled().
    status.color(button.isEnabled() ? OPEN_COLOUR : CLOSED_COLOUR);
}

// A stand-alone pack item made only for display, so that the gold can be drawn by the same icon
// code as real items.
Ref<PackUnitDto> heapOfGold(int count) {
    const auto heap = make<ZizodPackItemDto>();
    heap->item = pictured(GOLD_PICTURE, 1);
    heap->count = count;
    return heap;
}

} // namespace

void MoneyOriginWin::build() {
    tap(view->btn0, [] { openSpecialStages(); });
    tap(view->btn1, [] { openExpedition(); });
    tap(view->btn2, [] { openSpecialStages(WORLD_BOSS_INDEX); });
    tap(view->btn3, [this] { makeGold(); });
    // cost_ is still 0 before the first answer, and a tap would be checked against no price at
    // all. showAlchemy() enables the button once the price is known.
    view->btn3->isEnabled(false);
    view->icon->visible(false);
    nowAndOn(scope(), {InstanceData::UPDATE_SPECIAL_INSTANCE, ExpeditionManager::RESETS_CHANGED},
             [this] { showRoutes(); });
    // Asked for only if the list is missing and the player has reached the gate; otherwise the
    // first drawing already says all there is to say.
    if (!ExpeditionManager::listDto() && expeditionGate.reached())
        ask(ExpeditionAction::getList(), gettext("请求远征数据"))
            .apply([](ExpeditionListDto& run) { ExpeditionManager::update(&run); })
            .then(scope(), [this] { showRoutes(); });
    askAlchemy();
    whenDayCountsChange(scope(), [this] { askAlchemy(); });
}

void MoneyOriginWin::showRoutes() {
    showRoute(*view->btn0, *view->txt0, throughInstance(GOLD_STAGE, specialStagesGate.level()));
    showRoute(*view->btn1, *view->txt1, throughExpedition());
    showRoute(*view->btn2, *view->txt2, throughInstance(WORLD_BOSS));
}

void MoneyOriginWin::askAlchemy() {
    const auto question = PartyAction::alchemyDto();
    const auto show = [this](const Ref<AlchemyDto>& state) { showAlchemy(*state); };
    ask(question, gettext("获取炼金术信息")).apply(scope(), storing(question, show));
}

/// Free uses go first.
void MoneyOriginWin::showAlchemy(const AlchemyDto& state) {
    // With 1 free use of which 0 are spent, and 10 paid uses of which 4 are spent, freeLeft is 1,
    // left is 7 and the cost is 0. After the free use, left is 6 and the cost is depletePoint.
    const double freeLeft = double(state.freeMax) - state.freeQuota;
    const double left = double(state.alchemyMax) - state.alchemyQuota + freeLeft;
    cost_ = freeLeft > 0 ? 0 : state.depletePoint;
    view->txt3->text(gettext("剩余： {0}次", left));
    view->btn3->label(cost_);
    view->btn3->isEnabled(left != 0);
    showIcons(view->icon, {heapOfGold(state.addMoney)}, 0);
}

void MoneyOriginWin::makeGold() {
    if (!canPay(diamonds(cost_))) return;
    ask(PartyAction::getAlchemy(), gettext("操作炼金术信息"))
        .apply([] { SoundManager::addEffectMusic(SoundStaticFinal::GET_GOLD_EFFECT); })
        .apply(scope(), [this](GetAlchemyDto& reply) {
            // Counts and price are asked for again instead of being worked out here, so the button
            // follows the server's state.
            askAlchemy();
            celebrate(reply.rewardMoney);
        });
}

void MoneyOriginWin::celebrate(int gold) {
    const auto effect = as<FrameTween>(AnimationUtils::getAnimation(UI115::effect));
    const auto words = as<UI115_L_money>(effect->tweenObject());
    words->moneyTxt->text(gettext("恭喜您获得 x{0}金币", gold));
    view->add(effect);
    // The width depends on the text, so it is measured after the text is set. Words 400 wide put
    // the effect at x = 50.
    effect->place(words->ownBounds().width / 2 - 150, 164);
    AnimationUtils::playEndDisposeAnimation(effect);
}

} // namespace zizod

/*
 * Runs the expedition screen: it fetches the run, shows the map and turns taps into fights, chest
 * openings, resets and vanguard sorties. Replies that carry a run are stored in
 * `ExpeditionManager` first, and only then is the map refilled, since `fill` and `pick` read from
 * there. Work that must happen even if the scene has gone is kept apart from work on the scene,
 * which is bound to its scope.
 */
#include "features/campaign/expedition/expedition_scene.h"

#include "connector/actions/expedition_action.h"
#include "connector/ask.h"
#include "controls/tap.h"
#include "features/battle/open_battle.h"
#include "features/campaign/data/expedition_manager.h"
#include "features/campaign/expedition/expedition_popups.h"
#include "features/campaign/expedition/sweep_win.h"
#include "features/campaign/open_campaign.h"
#include "features/common/page.h"
#include "features/heroes/open_heroes.h"
#include "features/shop/open_shop.h"
#include "game/gain.h"
#include "game/gates.h"
#include "rules/states.h"
#include "shell/layers.h"
#include "shell/on.h"
#include "shell/records/game_info.h"
#include "shell/records/rows.h"
#include "shell/sound_manager.h"
#include "ui/notice.h"
#include "ui/scenes.h"
#include "ui/tip_win.h"

namespace zizod {
namespace {

constexpr double SECONDS_TO_SEE_A_CHEST_OPEN = 0.3;

void keep(ExpeditionListDto& run) { ExpeditionManager::update(&run); }

Asked<ExpeditionListDto> fetchRun() { return ask(ExpeditionAction::getList(), "请求远征数据").apply(keep); }

// Needs a stored run. `open` fetches one before the scene is made, so the scene's methods can rely
// on it.
const ExpeditionListDto& run() { return *ExpeditionManager::listDto(); }

} // namespace

void ExpeditionScene::open(bool playEffect, Done shown) {
    Scenes::changeScene(
        Scenes::EXPEDITION,
        {.make = [playEffect] { return make<ExpeditionScene>(playEffect); },
         .prepare = [](Scope& way, auto ready, auto failed) { fetchRun().then(way, ready).failed(way, failed); },
         .shown = std::move(shown)});
}

void ExpeditionScene::build() {
    SoundManager::PlayBackGroundMusic(SoundStaticFinal::BATTLETHEME);
    bar_ =
        page(this, {Counter::stamina, Counter::diamonds, Counter::gold}, {.notices = true, .noticesAt = BELOW_TITLE});
    // Coming back, for instance after a battle, opens the scene anew without the flash.
    comeBack([](Done done) { open(false, std::move(done)); });

    map_ = make<ExpeditionMap>([this](int pointId) { pick(pointId); });
    // Set before `fill` and `resize`, which both use it: points are placed relative to it, and the
    // height is what remains of the screen below it.
    map_->y(view->mapPos->y());
    view->addAt(map_, view->indexOf(view->mapPos));
    tap(view->helpBtn, [] { openWindow<ExpeditionHelpWin>(); });
    tap(view->footer->refreshBtn, [this] { reset(); });
    tap(view->footer->shopBtn, [] { openLimitedStores(OccultStoreDto::StoreGroup_Expedition); });
    tap(view->footer->rushBtn, [this] { chooseVanguard(); });
    on(scope(), ExpeditionManager::RESETS_CHANGED, [this] { showResets(); });
    fill();
}

void ExpeditionScene::resize() {
    Scene::resize();
    map_->size(Layers::SCENE_DESIGN_WIDTH, Layers::screenHeight() - map_->y());
}

void ExpeditionScene::fill(bool glides) {
    // The flash is used up by the first fill, so later ones don't repeat it unless a chest opening
    // asks for it again.
    map_->show({.opens = std::exchange(playEffect_, false), .glides = glides});
    showResets();
}

void ExpeditionScene::showResets() { view->footer->leftTxt->text(gettext("剩余刷新次数：{0}", run().refreshCount)); }

// Scenery ignores taps. A chest opens when reached, shows its contents when not, and does nothing
// once passed. A stage needs its predecessor beaten.
void ExpeditionScene::pick(int pointId) {
    const auto point = ExpeditionManager::point(pointId);
    if (!point || point->pointData->landType == LandType::SCENERY) return;
    const auto before = ExpeditionManager::point(point->pointData->prePointId);
    // A point whose predecessor isn't found, such as the first on the road, counts as reached.
    const bool reached = !before || before->pass;

    if (point->pointData->landType == LandType::CHEST) {
        if (reached && !point->pass) openChest(point);
        if (!reached && !point->rewardItems.empty()) openWindow<ExpeditionChestWin>(point);
        return;
    }
    if (!reached) return red("前置关卡没有通关");
    // A beaten point, or a run with `isBattle` at 0, leads to the enemy's window. Otherwise the
    // formation opens directly for this point.
    if (point->pass || run().isBattle == 0) return openExpeditionEnemy(pointId);
    openFormation({.type = FormationType::expedition, .instanceId = pointId});
}

void ExpeditionScene::openChest(const Ref<ExpeditionPointDto>& chest) {
    const int id = chest->pointData->id;
    const bool final = ExpeditionManager::isFinalChest(*chest);
    // Waits 0.3 seconds so that the open lid is seen before `fill` rebuilds the map. Cancelling
    // first keeps two openings in a row from refilling it twice.
    const auto refresh = [this] {
        refresh_.cancel();
        refresh_ =
            after(scope(), SECONDS_TO_SEE_A_CHEST_OPEN, [this] { fetchRun().apply(scope(), [this] { fill(true); }); });
    };
    ask(ExpeditionAction::openBox(id), "开宝箱")
        .apply([id, final](OpenBoxDto& reply) {
            // Not bound to the scene, so the chest is passed and its contents are booked even if
            // the player has left. The final chest's goods are only stowed here, because the next
            // step shows them in a window of their own.
            ExpeditionManager::pass(id);
            final ? stow(reply.petOrItemDto) : gain(reply.petOrItemDto);
        })
        .then(Scenes::stay(),
              [final](OpenBoxDto& reply) {
                  if (final && reply.petOrItemDto) openExpeditionBox(reply.petOrItemDto->addPackUnit);
              })
        .apply(scope(),
               [this, id, final, refresh] {
                   map_->showOpened(id);
                   // Read by the `fill` that follows the refresh. After the final chest there is
                   // no next point to flash at.
                   playEffect_ = !final;
                   refresh();
               })
        // It may have been opened although no answer came.
        .failed(scope(), refresh);
}

void ExpeditionScene::reset() {
    // Refused only when both values are nonzero. Either one at 0 lets the reset go on to the
    // confirmation.
    if (run().isRushed != 0 && run().isBattle != 0) return red("远征还没开启");
    TipWin::confirm(gettext("你确定重置远征吗？"), Callback<>(scope(), [this] {
                        ask(ExpeditionAction::refresh(), "刷新").apply(keep).apply(scope(), [this] { fill(); });
                    }));
}

void ExpeditionScene::chooseVanguard() {
    if (!levelReached(GameInfo::config().EXPEDITION_RUSH_LV_LIMIT, "需要{0}级才能使用先锋队")) return;
    if (run().isRushed == 0) return red("已不能再派出先锋队");
    // The formation window stays open on confirming, and `sendVanguard` closes it after the server
    // has accepted.
    openFormation({.type = FormationType::vanguard, .confirmed = {scope(), [this] { sendVanguard(); }}});
}

void ExpeditionScene::sendVanguard() {
    ask(ExpeditionAction::rush(), "先锋队出战")
        .apply([](ExpeditionListDto& reply) {
            // The new run is stored and the rewards stowed without regard to the scene. After that
            // the map is refilled, the formation closed and the list of rewards opened.
            keep(reply);
            std::ranges::for_each(reply.petOrItems, stow);
        })
        .apply(scope(),
               [this] {
                   fill();
                   closeFormation(FormationType::vanguard);
               })
        .then(scope(), [](ExpeditionListDto& reply) { openWindow<SweepWin>(present(reply.petOrItems)); });
}

} // namespace zizod

#include "features/city/main_city_scene.h"

#include "connector/ask.h"
#include "controls/tap.h"
#include "controls/zizod_button.h"
#include "display/frame_clock.h"
#include "display/stage.h"
#include "features/chat/open_chat.h"
#include "features/city/ad_win.h"
#include "features/city/gm_panel.h"
#include "features/common/notice_manager.h"
#include "features/shop/data/limit_store_data.h"
#include "features/shop/data/store_data.h"
#include "features/tutorial/data/newbies.h"
#include "game/data/summary_instance.h"
#include "game/link/player_pushes.h"
#include "platform/app.h"
#include "shell/layers.h"
#include "shell/on.h"
#include "shell/records/player_info.h"
#include "shell/server_time.h"
#include "shell/sound_manager.h"
#include "shell/sound_static_final.h"
#include "ui/effects/spot_light.h"

#include <algorithm>
#include <cmath>

namespace zizod {
namespace {

/// The adverts come once in a run of the program, whoever signs in.
bool adShow = false;

/// At the left edge the notices stack upwards. Four of them must end below the strip, also while its banner shows.
constexpr double HIGHEST_FIRST_NOTICE = 560, LEFT_PITCH = 108;
constexpr double FIGURE_HEIGHT = 160;
/// By then the page has opened that congratulates on a new level.
constexpr double CONGRATULATED = 0.3;

} // namespace

void MainCityScene::build() {
    add(town = make<Town>(*view));
    vignette_->touchable(false);
    add(vignette_);
    add(strip = make<TopStrip>(town));
    add(role = make<RolePanel>());
    view->GM->visible(GMPanel::available());
    tap(view->GM, GMPanel::open);
    add(view->GM);
    add(chatEntry = make<ChatEntry>());
    add(functionPanel = make<FunctionPanel>());
    add(notices = make<EventNotices>(town));
    add(locks = make<FunctionLocks>(town, functionPanel));
    listen();
}

void MainCityScene::listen() {
    on(scope(), PlayerInfo::EXP_NOTIFY, [this] {
        locks->updateBtnLock();
        after(scope(), CONGRATULATED, [this] { checkLocks(); });
    });
    on(scope(), NoticeNotifyProcessor::NOTICE_NOTIFY, [this] {
        if (onStage()) strip->updateCommonNotice();
    });
    on(scope(), StoreData::VIP_UPDATE, LimitStoreData::vipChange);
    on(scope(), ServerTimeManager::DATE_CHANGE_CHECK_TIME, LimitStoreData::setZheKouTime);
    App::get().addEventListener(scope(), "activate", [] {
        const Unasked unasked;
        post(ServerTimeManager::DATE_CHANGE_CHECK_TIME); // The frame clock has stood still while the phone slept.
    });
    locks->addEventListener(scope(), FunctionLocks::UNLOCKED, [this] {
        town->updateLimitTip();
        notices->showBossNotices();
    });
    SummaryInstance::init(scope());
}

/// The city has no fixed height: it shows as much of the town as the stage has room for.
void MainCityScene::resize() {
    const double width = Stage::get().width(), height = Stage::get().height(), middle = std::trunc(height / 2);
    town->fit(width, height);
    showCampaign();
    vignette_->removeAll(true);
    vignette_->add(make<SpotLight>(&Stage::get(), width / 4, 0, 0.4, 0));
    role->y(height - role->bg->bounds().bottom());
    functionPanel->place(width - functionPanel->corner().x - 10, height - functionPanel->corner().y - 20);
    notices->y(std::max(middle - 155, HIGHEST_FIRST_NOTICE));
    chatEntry->y(notices->y() + LEFT_PITCH);
    view->GM->y(chatEntry->y() + LEFT_PITCH);
}

void MainCityScene::visible(bool on) {
    Scene::visible(on);
    if (!town || disposed()) return;
    showCampaign();
    if (on) return enter();
    removeFromParent();
    functionPanel->hideFunctionPanel();
    closeChat();
}

void MainCityScene::showCampaign() { town->showCampaignAbove(Stage::get().height() - FIGURE_HEIGHT); }

void MainCityScene::enter() {
    const bool wasHidden = !onStage();
    Layers::sceneLayer()->add(this);
    SoundManager::PlayBackGroundMusic(SoundStaticFinal::DOWNTOWNBG_MUSIC);
    if (Newbies::hasFinishGroup(Newbies::ARENA_GUIDE))
        town->parts->remove(town->parts->find(Town::CITY_HAND_NAME), true);
    town->setInstanceHand(true);
    role->fill();
    NoticeManager::clearNotice();
    strip->updateCommonNotice();
    notices->showPvpNotices();
    notices->followGuildBosses();
    if (wasHidden) locks->updateBtnLock();
    // A page that closes on the way elsewhere uncovers the city for a moment, in which nothing of this may begin.
    after(scope(), 0, [this, wasHidden] {
        if (!locks->staysInSight()) return;
        if (wasHidden) locks->showOpenEffect();
        if (!locks->isShowLock() && !std::exchange(adShow, true)) AdWin::open();
    });
}

void MainCityScene::checkLocks() {
    locks->updateBtnLock();
    locks->showOpenEffect();
}

} // namespace zizod

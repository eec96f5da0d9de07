/*
 * Runs the campaign map as a row of pages, one for each visible area. open() fetches the offers
 * and chests, build() wires the controls, and fill() sets up the pages whenever the map or the
 * wanted stage changes. arrive() then makes one page current and brings chests, landscape and
 * arrows into line with it. Once the scene is shown, a chain of announcements runs: merchant,
 * passed area, treasure, first top-up, each step starting the next. fill() has to come before that
 * chain, which reads focused_ and the pages.
 */
#include "features/campaign/map/instance_scene.h"

#include "controls/display_group.h"
#include "controls/list.h"
#include "controls/tap.h"
#include "features/activities/data/activity_datas.h"
#include "features/activities/data/experience_data.h"
#include "features/activities/open_activities.h"
#include "features/campaign/map/chest_bar.h"
#include "features/campaign/map/instance_precious_notify_win.h"
#include "features/campaign/map/next_area_sign.h"
#include "features/common/page.h"
#include "features/shop/data/limit_store_data.h"
#include "features/shop/open_shop.h"
#include "features/tutorial/data/newbies.h"
#include "features/tutorial/open_tutorial.h"
#include "rules/states.h"
#include "shell/gettext.h"
#include "shell/layers.h"
#include "shell/on.h"
#include "shell/sound_manager.h"
#include "ui/scenes.h"

namespace zizod {

namespace {

constexpr int chestGuide = 100;
/// After this boss the tutorial shows the elite map, so his offer keeps quiet.
constexpr int eliteGuideStage = 13140;
/// After this boss the first top-up is offered.
constexpr int topUpStage = 11070;
constexpr double layOutLater = 0.05, offerPause = 0.2, secondTap = 0.5, bottomOverlap = 5;

// The two requests run one after the other: the chests are asked for only when the offers have
// come, and ready runs after both. Either failure ends in failed. `way` is captured by reference,
// so it must outlive both requests.
void fetchRewards(Scope& way, SceneMaker::Done ready, SceneMaker::Done failed) {
    const auto fetchChests = [&way, ready, failed] { InstanceData::requestBox(false, {way, ready}, {way, failed}); };
    InstanceData::requestPrecious(false, {way, fetchChests}, {way, failed});
}

} // namespace

void InstanceScene::open(MapType map, PageEntrance opening) {
    Scenes::changeScene(Scenes::INSTANCE, {.make = [map, opening] { return make<InstanceScene>(map, opening); },
                                           .prepare = fetchRewards});
}

// dropsIn_ is indexed by map type. Opened without a focused stage, entries 0 and 1 are true, so
// each of these maps may drop its stages in once. Opened for a stage, say after a fight, none
// does.
InstanceScene::InstanceScene(MapType map, PageEntrance opening)
    : Scene(Back::yes), map_(map), opening_(opening), dropsIn_{opening.focused == 0, opening.focused == 0, false} {
    // The way back calls open() with its defaults, so it asks for COMMON_MAP without a focused
    // stage, whatever this scene was opened with.
    comeBack([](Done) { open(); });
}

InstanceScene::~InstanceScene() = default;

void InstanceScene::build() {
    SoundManager::PlayBackGroundMusic(SoundStaticFinal::COPYBG_MUSIC);
    landscape_.emplace(view->bgGroup);
    view->add(sign_ = make<NextAreaSign>(view->btn_right));
    view->add(bottom_ = make<UI10060_L_Instance_Bottom>());
    bar_ = page(this, {Counter::power, Counter::diamonds, Counter::stamina},
                {.gap = 0, .notices = true, .noticesAt = BELOW_TITLE});

    List& list = *view->mList;
    list.flow({.kind = Flow::row});
    list.pages(true);
    list.selectable(false);
    list.addEventListener(scope(), "scrollStart", [this] { showArrows(view->mList->page()); });
    list.addEventListener(scope(), "scrollEnd", [this] { scrollEnded(); });
    tap(view->btn_left, [this] { turnBy(-1); });
    tap(view->btn_right, [this] { turnBy(1); });
    tap(bottom_->btn_main, [this] { switchMap(COMMON_MAP); });
    tap(bottom_->btn_boss, [this] {
        clearTutorial();
        switchMap(BOSS_MAP);
    });
    // With no areas page_ is 0 but must not be used as an index, hence the null.
    on(scope(), InstanceData::UPDATE_BOXS,
       [this] { showChests(*bottom_->boxContainer, areas_.empty() ? nullptr : areas_[page_]); });
    on(scope(), InstanceData::UPDATE_EQUIP_ATTEMPTS, [this] { showAttempts(); });
    // Pages out of sight are nobody's children.
    scope().atEnd([this] {
        for (const auto& [index, page] : pages_) page->dispose();
    });

    // This sets focused_, page_ and the pages that the announcements below rely on.
    fill(opening_);
    whenShown([this] {
        if (opening_.focused > 0) ignoreSecondTap();
        merchantFirst();
    });
}

/// Where the victory's "确定" lay, the map has a star chest.
void InstanceScene::ignoreSecondTap() {
    bottom_->touchable(false);
    after(scope(), secondTap, [this] { bottom_->touchable(true); });
}

void InstanceScene::resize() {
    Scene::resize();
    // The panel is set 5 lower than its height calls for: with a height of 150 on a screen of 960
    // it stands at 815. pageAt() takes the same 5 off the footer that it gives to the pages.
    bottom_->y(Layers::screenHeight() - roomFor(bottom_).y + bottomOverlap);
    sign_->followArrow();
}

void InstanceScene::back() {
    clearTutorialPointer();
    Scene::back();
}

// fill() takes the map from the stage's own place, so the stage may lie on another map than the
// one on show.
void InstanceScene::pointOut(int stageId) { fill({.highlighted = stageId}); }

void InstanceScene::switchMap(MapType map) {
    map_ = map;
    fill({});
}

// Throws all pages away and starts again. The list loses its rows before the pages are disposed
// of, and pages_ is emptied first, so neither can hand out a dead page.
void InstanceScene::fill(PageEntrance entrance) {
    sign_->leadsOn(false);
    view->mList->rows(0, {});
    for (const auto& [index, page] : std::exchange(pages_, {})) page->dispose();

    // A highlighted stage goes before a focused one, and with neither the map's remembered stage
    // is taken. If that leads to no place, the next stage to play on the map is tried.
    const int asked = entrance.highlighted > 0 ? entrance.highlighted : entrance.focused;
    auto place = InstanceData::getJumpInfoById(asked > 0 ? asked : InstanceData::rememberedStage(map_));
    if (!place) place = InstanceData::getJumpInfoById(InstanceData::getNextInstanceIdByType(map_));
    // From here on map_ is the map of the stage found, which can differ from the one asked for.
    if (place) map_ = place->mapType;
    entrance.focused = focused_ = place ? place->stage->id : 0;
    areas_ = InstanceData::visibleAreas(map_);
    showTabs();

    const auto wanted = std::ranges::find(areas_, place ? place->areaDto : nullptr);
    // An area that isn't among the visible ones leads to the last page: of 4 areas the search
    // gives 4, cut to 3. Without areas the cut gives -1, raised to 0, so index 0 doesn't prove
    // that a page exists.
    int index = std::max(0, int(std::min(wanted - areas_.begin(), std::ssize(areas_) - 1)));
    // Until a chest has been got or the chest tutorial is finished, the map opens on its first
    // page, and the common map's stages don't drop in.
    if (!InstanceData::isGotBox() && !Newbies::hasFinishGroup(chestGuide)) {
        dropsIn_[COMMON_MAP] = false;
        index = 0;
    }
    // Reading the flag also clears it, so a map's stages drop in at its first fill() at most.
    entrance.dropIn = std::exchange(dropsIn_[map_], false);
    // This must come within the delay set in pageAt(): the first play() lays the stages out, and
    // the later one without an entrance then changes nothing.
    if (!areas_.empty()) pageAt(index)->play(entrance);
    view->mList->rows(areas_.size(), [this](int row) -> Ref<DisplayObject> { return pageAt(row); });
    view->mList->scrollToPage(index, 0);
    view->mList->validate();
    arrive(index);
}

void InstanceScene::showTabs() {
    bottom_->btn_main->visible(map_ != COMMON_MAP);
    // The boss tab is offered from the common map only. From either other map btn_main leads back.
    bottom_->btn_boss->visible(map_ == COMMON_MAP && InstanceData::showBossInstance());
    showAttempts();
}

/// The equipment map has no star chests. In their place it tells of the attempts that its stages share.
void InstanceScene::showAttempts() {
    const bool shared = map_ == EQUIP_MAP;
    bottom_->chestSign->visible(!shared);
    bottom_->lbl_attempts->text(shared ? gettext("今日剩余次数：{0}", InstanceData::equipAttemptsLeft()) : "");
}

// Makes a page at its first request and keeps it until the next fill(). The index must lie within
// areas_, or at() throws. The reference into pages_ stays good because a std::map doesn't move its
// entries.
Ref<InstanceListItemRenderer> InstanceScene::pageAt(int index) {
    auto& page = pages_[index];
    if (page) return page;
    page = make<InstanceListItemRenderer>(areas_.at(index), map_, bar_->height(), roomFor(bottom_).y - bottomOverlap);
    // A page that nobody plays sooner lays itself out after 0.05 seconds. The timer hangs on the
    // page's own scope, as it holds a bare reference to it.
    after(page->scope(), layOutLater, [&made = *page] { made.play(); });
    return page;
}

void InstanceScene::turnBy(int pages) {
    const int index = view->mList->page() + pages;
    // Turning stops at both ends and doesn't wrap round.
    if (index >= 0 && index < std::ssize(areas_)) view->mList->scrollToPage(index);
}

void InstanceScene::scrollEnded() {
    const int index = view->mList->page();
    showArrows(index);
    // A scroll that falls back to the same page must not rebuild the chests or play the sound of a
    // turn.
    if (index != page_ && index < std::ssize(areas_)) {
        arrive(index);
        SoundManager::addEffectMusic(SoundStaticFinal::TURN_PAGE);
    }
}

// Also called with index 0 when there are no areas, so each use of areas_ is guarded.
void InstanceScene::arrive(int index) {
    page_ = index;
    showArrows(index);
    showChests(*bottom_->boxContainer, areas_.empty() ? nullptr : areas_[index]);
    if (!areas_.empty()) landscape_->show(map_, areas_[index]->id);
    // The neighbours load their bosses now, so that a turn waits for nothing.
    for (const int beside : {index - 1, index + 1})
        if (beside >= 0 && beside < std::ssize(areas_)) pageAt(beside);
}

void InstanceScene::showArrows(int index) {
    view->btn_left->visible(index > 0);
    // Of 3 areas, index 1 still leads on and index 2 doesn't. The sign owns the right arrow's
    // visibility, because it also has to clear its own effects.
    sign_->leadsOn(index + 1 < std::ssize(areas_));
}

// Without a new store, or with one of another group, the chain goes straight on. Otherwise it
// waits until the announcement calls silent.
void InstanceScene::merchantFirst() {
    const auto store = LimitStoreData::takeNewStore();
    if (!store || store->stroeGroup != OccultStoreDto::StoreGroup_Occult) return thenArea();
    merchantSpeaks_ = true;
    const auto silent = [this] {
        merchantSpeaks_ = false;
        thenArea();
    };
    announceMerchant(gettext("我的占卜从来没有出错，你需要的东西就在我店里，我只会停留一会，我~等着你来。"),
                     gettext("神秘商人"), OCCULT_ICON, {scope(), silent});
}

// Both reports are fetched before the choice, so neither is left over because of the other. An
// achievement is announced first and then leads on to the sign and the treasure; a beaten boss
// alone goes there at once. With neither, the treasure is skipped.
void InstanceScene::thenArea() {
    const bool bossBeaten = InstanceData::takePassArea();
    const auto achievement = ExperienceData::takePassedArea();
    const Callback<> next(scope(), [this] {
        sign_->announce();
        thenTreasure();
    });
    if (achievement) return announceAchievement(achievement, next);
    bossBeaten ? next() : thenTopUp();
}

void InstanceScene::thenTreasure() {
    const auto offer = focused_ == eliteGuideStage ? nullptr : InstanceData::getTreasureDtoByInstanceId(focused_);
    if (offer && visible()) openWindow<InstancePreciousNotifyWin>(offer);
    // The chain goes on whether or not a treasure window has opened; thenTopUp() itself waits for
    // open windows.
    thenTopUp();
}

/// The offer fills the screen, so it waits for the stars and for all that is open above the map.
void InstanceScene::thenTopUp() {
    // This tests the stage the scene was opened with, not focused_, which changes with each
    // fill().
    if (opening_.focused != topUpStage) return;
    const auto offer = [] {
        if (ActivityDatas::fristPayPackDto()->fristPayStatus != FirstPackState::CLAIMED) openFirstTopUp(false);
    };
    // Looks every 0.2 seconds until the map is visible, its page is idle and no window is open.
    // The task cancels itself before the request, so the data is asked for once. The claim status
    // is read only after the answer has come.
    topUp_ = every(scope(), offerPause, [this, offer] {
        if (!visible() || pageAt(page_)->busy() || !WindowBase::opened().empty()) return;
        topUp_.cancel();
        ActivityDatas::getFirstPayData({scope(), offer});
    });
}

Ref<DisplayObject> InstanceScene::getCloseBtn() const { return bar_ ? bar_->getCloseBtn() : nullptr; }

Ref<DisplayObject> InstanceScene::getBossBtn() const { return bottom_ ? bottom_->btn_boss : nullptr; }

Ref<DisplayObject> InstanceScene::getBoxBtn() const {
    const auto chest = bottom_ ? as<UI10060_L_Instance_StarBox>(bottom_->boxContainer->find("1")) : nullptr;
    return chest ? chest->btn_box : nullptr;
}

Ref<DisplayObject> InstanceScene::getBoxWinBtn() const {
    const auto window = openedWindow<StarBoxWin>();
    return window ? window->getOpenBtn() : nullptr;
}

// Only the current page is asked, and nothing is returned while the list scrolls, since the
// button's position would still change.
Ref<DisplayObject> InstanceScene::getBtnById(int stageId) const {
    const auto page = pages_.find(page_);
    return page == pages_.end() || view->mList->isScrolling() ? nullptr : page->second->getBtnById(stageId);
}

} // namespace zizod

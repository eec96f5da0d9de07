/*
 * Hosts a battle: it builds the table, both sides, the HUD and the controller once, then shows one
 * battle record after another in them. `show` fills them and makes a handle, which hears when the
 * timeline starts and completes. The first playback begins when the scene switch is complete,
 * while `resetShow` clears, shows and starts in one go. A playback that is out of step is only
 * noted, and `playbackEnded` asks for a fresh record. On disposal the scene has the player's data
 * fetched, unless `settled` has cancelled that.
 */
#include "features/battle/scene/battle_scene.h"

#include "base/log.h"
#include "connector/connector_manager.h"
#include "display/stage.h"
#include "features/battle/handles/battle_buttons.h"
#include "features/battle/handles/battle_controller.h"
#include "features/battle/playback/opening.h"
#include "features/campaign/data/instance_data.h"
#include "features/common/masks.h"
#include "game/gain.h"
#include "game/link/connector_client.h"
#include "platform/loop.h"
#include "rules/battle_members.h"
#include "shell/app_utils.h"
#include "shell/assets.h"
#include "shell/gettext.h"
#include "shell/on.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "shell/server_time.h"
#include "shell/session.h"
#include "shell/sound_manager.h"
#include "ui/scenes.h"

namespace zizod {
namespace {

constexpr auto autoPlayKey = "autoBattle";
constexpr int background = 31;

/// Card faces, effects, skills and emoticons.
std::vector<int> withBattleLayouts(std::vector<int> layouts) {
    layouts.insert(layouts.begin(), {106, 3001, 3002, 3003});
    return layouts;
}

// A stage that isn't found counts as not passed, so what depends on it stays locked.
bool passed(int stageId) {
    const auto stage = InstanceData::getInstanceById(stageId);
    return stage && stage->pass;
}

/// When the running event is over, so that a session that ends with the scene asks nothing.
void fetchOutcomeSoon() {
    Loop::get().after(Session::scope(), Ms(0), [] {
        if (!ConnectorManager::isJoined()) return;
        fetchHeroesAndBackpack();
        InstanceData::fetchAnew();
    });
}

} // namespace

BattleScene::BattleScene(Ref<AbstractBattleDto> battle, HandleMaker makeHandle, std::vector<int> alsoLoads)
    : Scene(Back::no, withBattleLayouts(std::move(alsoLoads))), shown_(battle), makeHandle_(std::move(makeHandle)) {
    // A replay keeps its record for proofreading; `resetShow` sets the same field for later
    // battles.
    if (isReplay()) proofreadData_ = battle;
    // A later link's login has brought it already.
    fetchOutcome_ = Callback<>(ConnectorClient::scope(), fetchOutcomeSoon);
    Assets::enqueueSkillName(); // It comes with the scene's layouts.
}

BattleScene::~BattleScene() = default;

void BattleScene::build() {
    view->bg->src(Assets::getBattleBg(background));
    // The table and the sides come before `stackLayers`, which puts the sides' attack controls
    // among the layers.
    table_.emplace(*this);
    for (const Who who : {Who::my, Who::anti}) sides_[int(who)].emplace(*this, who);
    stackLayers();
    hud_.emplace(*this);
    controller_ = std::make_unique<BattleController>(*this);
    connectBattleButtons(*this);

    on(scope(), Scenes::SWITCHOVER_COMPLETE, [this] { start(); });
    on(scope(), ServerTimeManager::DATE_CHANGE, [this] { doubtOutcome(); });
    timerLine_->addEventListener(scope(), TimerLine::START, [this] {
        if (handle_) handle_->timerLineStart();
    });
    timerLine_->addEventListener(scope(), TimerLine::COMPLETE, [this] { playbackEnded(); });
    // Brings the newly built view into the same empty state that `resetShow` gives it between two
    // battles.
    clear();
    show();
}

void BattleScene::stackLayers() {
    passUseEffect = addEffect(view, "Battle.PassUseEffect");
    view->addAt(passUseEffect, view->indexOf(view->passBtn) + 1);
    countdownPanel = addEffect(this, "Battle.CountdownEffect");
    // Stands in for the mask at index 0, which `resize` removes and replaces by one of the stage's
    // size. The tip must stay behind it in the list.
    battleInOutTipPanel->add(BattleSF::defaultMask({}));
    battleInOutTipPanel->add(view->battleInOutTip);
    effectSprite->touchable(false);
    numberSprite->touchable(false);
    // Added from back to front. `lowerCards` and `raiseHeroes` later move `zizodSprite` relative
    // to `view->myParts` and `petSprite`.
    for (const auto& layer : std::initializer_list<Ref<DisplayObject>>{
             view->myParts, view->antiParts, view->mySkillTip, view->antiSkillTip, petSprite, zizodSprite,
             battleInOutTipPanel, &my().attackControl(), &anti().attackControl(), effectSprite, numberSprite,
             view->activeSkillDes})
        add(layer);
}

void BattleScene::resize() {
    Scene::resize();
    if (passUseEffect) passUseEffect->place(view->passBtn->x(), view->passBtn->y());
    battleInOutTipPanel->remove(battleInOutTipPanel->at(0), true);
    battleInOutTipPanel->addAt(BattleSF::defaultMask(stageRect()), 0);
    // The first layout is only remembered, since there is no earlier one to follow from.
    if (const auto before = std::exchange(laidOutFor_, stageRect()); before && before != laidOutFor_)
        followStage(*before, *laidOutFor_);
}

/// The layout has moved the table by half of the change, and the player's side by all of it. What lies there follows.
void BattleScene::followStage(Rect before, Rect now) {
    // With a height that grows from 1000 to 1100, `half` is 50: things above the table stay, those
    // on it move down by 50, those below it by 100.
    const double half = (now.height - before.height) / 2;
    const Rect cells = table().area().grown(0, 1);
    const auto moved = [&](Point old) {
        const double x = old.x < before.x + 1 ? now.x : old.x > before.right() - 1 ? now.right() : old.x;
        // The table has moved already, so the old height plus `half` is what can be compared with
        // it. With cells from 400 to 700, an old 300 stays, 380 becomes 430, and 680 becomes 780.
        // A point on the left or right edge sticks to the new edge.
        return Point{x, old.y + (old.y + half < cells.y ? 0 : old.y + half < cells.bottom() ? half : 2 * half)};
    };
    for (const auto& lying : zizodSprite->children()) {
        // Judged by its middle and moved as a whole, whereas a mask is reshaped point by point and
        // may stretch.
        const double middle = lying->bounds().y + lying->bounds().height / 2;
        if (const auto mask = as<Mask>(lying))
            mask->reshape(moved);
        else
            lying->y(lying->y() + moved({0, middle}).y - middle);
    }
    for (auto& each : sides_) {
        each->heroes().followStage();
        each->attackControl().followStage();
    }
}

void BattleScene::resetShow(const Ref<AbstractBattleDto>& battle) {
    // A record may arrive when the scene has already gone.
    if (!battle || disposed()) return;
    if (table().count() > 0) SoundManager::addEffectMusic(SoundStaticFinal::COMMON_CARD_OUT);
    clear();
    shown_ = ShownBattle(battle);
    proofreadData_ = isReplay() ? battle : nullptr;
    show();
    // The scene is on already, so no switchover will start this playback.
    start();
}

// Stops what is being played and tidies up after it, but keeps the handle and the cards on the
// table; `clear` removes those too. The timeline is emptied first, so that no further step works
// on what is taken away here.
void BattleScene::cutPlaybackShort() {
    timerLine_->clear();
    skillHandle_.clear();
    dispatchEventWith(CLEARING);
    showing_.renew();
    // A doubt about the playback that was cut must not cause a refresh after the next one.
    isShowDialogue_ = outOfStep_ = false;
    masks_.clearMask();
    lowerCards(false);
    showActiveSkillDes();
    effectSprite->removeAll(true);
    for (auto& each : sides_) {
        each->attackControl().clear();
        each->heroes().lineUp();
        each->showSkillTip("");
    }
}

void BattleScene::clear() {
    // The field is null before `dispose` runs, so whatever that calls finds no handle here.
    if (handle_) std::exchange(handle_, nullptr)->dispose();
    cutPlaybackShort();
    zizodSprite->removeAll(true);
    numberSprite->removeAll(true);
    table().reset();
    table().clearPairLinePos();
    view->roundPane->visible(false);
    view->targetCon->removeAll();
    battleInOutTipPanel->visible(false);
    hideStopped(countdownPanel);
    hideStopped(passUseEffect);
}

void BattleScene::show() {
    // Describes the new battle afresh, which drops the outcome of the one before.
    battleResult_ = shown_.describe();
    readUnlocks();
    hud_->show();
    // A stage's music depends on its record, which its handle fetches.
    if (battleType() != BattleType::stage) PlayMusic();
    for (auto& each : sides_) each->show();
    table().refreshBanTablePos();
    shown_.preload(showing_, effects());
    // Made when the sides and the table are filled, so it can look at a complete scene.
    handle_ = makeHandle_(*this);
    // Only appended; it plays when `start` sets the timeline going.
    appendOpening(*this, shown_.replayed);
}

void BattleScene::outcome(bool won, Ref<RewardResult> reward) {
    battleResult_.isWin = won;
    battleResult_.rewardResult = std::move(reward);
}

void BattleScene::settled() {
    // With a doubtful outcome the fetch stays in place and runs on disposal.
    if (!doubtful_) fetchOutcome_.cancel();
}

bool BattleScene::enabledSkip() { return PlayerInfo::vipLevel() >= GameInfo::config().BATTLE_CANCEL_VIP_LV; }

// The visibility of `autoBtn` is more than looks: `start`, `myAuto` and `resumeAuto` read it as
// the sign that automatic play is unlocked. `skipBtn` can be visible yet grey, when the stage is
// passed but the VIP level is too low.
void BattleScene::readUnlocks() {
    const ZizodConfigDto& config = GameInfo::config();
    openActiveSkill_ = passed(config.ACTIVE_SKILL_INSTANCE_ID);
    view->autoBtn->visible(passed(config.BATTLE_AI_INSTANCE_ID));
    view->skipBtn->visible(passed(config.BATTLE_CANCEL_ID) && battleType() != BattleType::realTime);
    view->skipBtn->gray(!enabledSkip());
}

void BattleScene::start() {
    // Goes before `myAuto`, which ends in `resumeAuto`: while the timeline runs, that leaves the
    // move to later.
    timerLine_->start();
    const Bytes stored = AppUtils::readLocalData(PlayerInfo::ownKey(autoPlayKey));
    // A player without a stored setting has empty data, which counts as off.
    myAuto(view->autoBtn->visible() && !stored.empty() && stored[0] != 0);
}

// Clears the note in any case. If round 4 is out of step, it is fetched again; if the new record
// stumbles in round 4 too, the handle just goes on, and a refresh is possible again in another
// round.
void BattleScene::playbackEnded() {
    // Once in a round: the refreshed record may bring the same round again.
    const bool refresh = std::exchange(outOfStep_, false) && !decided() && refreshedInRound_ != round();
    if (refresh) refreshedInRound_ = round();
    if (refresh && handle_) handle_->refreshBattle();
    // Checked anew, as `refreshBattle` may have led to a `clear`, which takes the handle away.
    if (handle_) handle_->timerLineComplete();
}

// Only takes a note, so the playback runs to its end before the record is fetched again.
void BattleScene::outOfStep(const std::string& why) {
    logLine("The battle is out of step: " + why);
    outOfStep_ = true;
}

void BattleScene::onDispose() {
    if (handle_) std::exchange(handle_, nullptr)->dispose();
    showing_.end();
    timerLine_->dispose();
    effects_->dispose();
    if (controller_) controller_->targetTypeErrorFun = nullptr;
    // Does nothing if `settled` has cancelled it. The fetch itself waits for the next turn of the
    // loop, when this disposal is over.
    fetchOutcome_.once();
    Scene::onDispose();
}

CardRow& BattleScene::row(CardKind kind) {
    if (kind == CardKind::table) return table();
    return side(kind == CardKind::my ? Who::my : Who::anti).hand();
}

Ref<SkillDto> BattleScene::getStaticSkillBySkillId(int id) const { return findSkill(*data(), *data()->myMember, id); }

Ref<BattlePetIconPanel> BattleScene::getPetById(const std::string& petId) {
    const auto mine = my().heroes().find(petId);
    return mine ? mine : anti().heroes().find(petId);
}

// Also writes the round into the battle's data, on which `playbackEnded` relies. Round 3 with a
// limit of 20 shows as "3/20", with a limit of 0 as "3".
void BattleScene::setRound(int round, int limit) {
    data()->roundIndex = round;
    view->roundPane->roundTxt->text(limit > 0 ? gettext("{0}/{1}", round, limit) : std::to_string(round));
    SoundManager::addEffectMusic(SoundStaticFinal::ROUND);
}

// The stage in the scene's own coordinates: in a scene scaled by 2, a stage 800 wide measures 400.
Rect BattleScene::stageRect() const { return matrix().inverted().apply(Stage::get().ownBounds()); }

// Lowered, the cards go beneath `view->myParts`; otherwise they return to just above `petSprite`,
// which also undoes `raiseHeroes`. When they come from below, taking them out shifts `petSprite`
// down by one, so its old index is the place above it. Nothing moves if the order is right
// already.
void BattleScene::lowerCards(bool lowered) {
    const int passed = lowered ? indexOf(view->myParts) : indexOf(petSprite);
    if (lowered != (indexOf(zizodSprite) < passed)) addAt(zizodSprite, passed);
}

// Puts the cards just beneath the heroes and leaves the other layers in their order.
void BattleScene::raiseHeroes() {
    if (indexOf(zizodSprite) > indexOf(petSprite)) addAt(zizodSprite, indexOf(petSprite));
}

// Without `whole`, only cards, heroes and the pass button change, so a control such as `autoBtn`
// keeps its own state.
void BattleScene::setEnabled(bool enabled, bool whole) {
    if (whole) touchable(enabled);
    zizodSprite->touchable(enabled);
    petSprite->touchable(enabled);
    view->passBtn->touchable(enabled);
}

void BattleScene::showActiveSkillDes(const std::string& text) {
    view->activeSkillDes->activeSkillDesTxt->text(text);
    view->activeSkillDes->visible(!text.empty());
}

void BattleScene::PlayMusic(bool boss) {
    SoundManager::PlayBackGroundMusic(boss ? SoundStaticFinal::BOSSBATTLE : SoundStaticFinal::BATTLEBG_MUSIC3);
}

// Stores the choice under the player's own key, where `start` reads it for the next battle.
void BattleScene::myAuto(bool on) {
    myAuto_ = on;
    AppUtils::writeLocalData(PlayerInfo::ownKey(autoPlayKey), on);
    view->autoBtn->isSelected(on);
    my().showAutoTip(on && view->autoBtn->visible());
    resumeAuto();
}

// Hands the move to the handle only when nothing is playing or being explained and the battle is
// undecided. It needs a handle, so it belongs between `show` and the next `clear`.
void BattleScene::resumeAuto() {
    const bool listens = isShowDialogue_ || explained();
    if (myAuto_ && view->autoBtn->visible() && !timerLine_->running() && !listens && !decided()) handle_->autoBattle();
}

} // namespace zizod

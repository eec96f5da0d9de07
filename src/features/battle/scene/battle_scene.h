#pragma once

#include "features/battle/handles/i_battle_handle.h"
#include "features/battle/hud/battle_hud.h"
#include "features/battle/playback/timer_line.h"
#include "features/battle/scene/battle_side.h"
#include "features/battle/scene/dimming.h"
#include "features/battle/scene/shown_battle.h"
#include "features/battle/scene/table.h"
#include "features/battle/skills/battle_skill_handle.h"
#include "ui/window.h"
#include "views/ui10011.h"

namespace zizod {

class BattleController;

/// The screen of every card battle. It holds the parts, each of which keeps its share of the record in step with what
/// is seen; the handle decides what happens, and appends it to the time line (docs/battle.md).
///
/// All places are the scene's own, which all its layers share. They are not the stage's: on a low stage the scene is
/// shrunk. `fromStage` gives the place of a touch.
class BattleScene : public Scene<UI10011> {
public:
    using HandleMaker = std::function<Ref<IBattleHandle>(BattleScene&)>;

    /// Posted on the scene before a new record is shown, and when a playback is cut short: whoever holds a card or
    /// lets the player pick lets go.
    static constexpr auto CLEARING = "BattleScene.CLEARING";
    /// Posted on the scene when the first card of a played move is over its cell, which is its data, an `int`.
    static constexpr auto FIRST_CARD_LANDED = "BattleScene.FIRST_CARD_LANDED";

    /// Its opening plays when the curtain has opened, or when somebody starts the time line.
    explicit BattleScene(Ref<AbstractBattleDto> battle, HandleMaker makeHandle = makeBattleHandle,
                         std::vector<int> alsoLoads = {});
    ~BattleScene() override;

    // The battle.

    /// The scene's own copy of the record; the player is always its `myMember`.
    Ref<AbstractBattleDto> data() const { return shown_.data; }
    BattleType battleType() const { return battleResult_.battleType; }
    int battleTypeClassification() const { return battleResult_.battleTypeClassification; }
    /// It began with the replay of the last round.
    bool isReplay() const { return bool(shown_.replayed); }
    /// The server has the player as its `antiMember`.
    bool isReversal() const { return shown_.swapped; }
    /// Among the skills of all heroes and of the two sides themselves; none for any other.
    Ref<SkillDto> getStaticSkillBySkillId(int id) const;
    /// The player's heroes come first.
    Ref<BattlePetIconPanel> getPetById(const std::string& petId);

    int round() const { return data()->roundIndex; }
    /// Takes the round and writes it on the round pane, with the limit if there is one.
    void setRound(int round, int limit = 0);

    /// Shows another record from the beginning, with a new handle, and starts. A step of the time line may call it.
    void resetShow(const Ref<AbstractBattleDto>& battle);
    /// Drops all that is still to be played, and leaves heroes, cards and masks as they are between two rounds.
    void cutPlaybackShort();
    /// Says that something from the server didn't fit. When the playback is over, the handle refreshes the battle.
    void outOfStep(const std::string& why);

    /// What the result window needs to know.
    const BattleResultData& battleResult() const { return battleResult_; }
    void outcome(bool won, Ref<RewardResult> reward);
    /// The way back enters the outcome into the player's data. Whoever leaves in some other way, or on another day than
    /// he has won on, has them fetched anew.
    void settled();
    /// The way back can no longer tell what it has brought, so that is fetched whichever way leads back.
    void doubtOutcome() { doubtful_ = true; }

    /// During a replay, the server's present state, until the handle takes it.
    const Ref<AbstractBattleDto>& proofreadData() const { return proofreadData_; }
    void proofreadData(Ref<AbstractBattleDto> state) { proofreadData_ = std::move(state); }
    Ref<AbstractBattleDto> takeProofreadData() { return std::exchange(proofreadData_, nullptr); }

    /// The player has come far enough to use active skills, unless a lesson says otherwise.
    bool openActiveSkill() const { return openActiveSkill_; }
    void openActiveSkill(bool on) { openActiveSkill_ = on; }
    /// The player's VIP level allows skipping.
    static bool enabledSkip();

    // Auto-play waits while somebody speaks.

    /// A stage's talk is to come or is open.
    bool isShowDialogue() const { return isShowDialogue_; }
    void isShowDialogue(bool on) { isShowDialogue_ = on; }
    /// The tutorial leads this battle, also when its lesson is over.
    enum class Lesson { none, running, over };
    bool taught() const { return lesson_ != Lesson::none; }
    bool explained() const { return lesson_ == Lesson::running; }
    void lesson(Lesson step) { lesson_ = step; }

    // Its parts, there once it is built.

    UI10011& ui() const { return *view; }
    Table& table() { return *table_; }
    BattleSide& side(Who who) { return *sides_[int(who)]; }
    BattleSide& my() { return side(Who::my); }
    BattleSide& anti() { return side(Who::anti); }
    CardRow& row(CardKind kind);
    Dimming& masks() { return masks_; }
    EffectPool& effects() { return *effects_; }
    TimerLine& timerLine() { return *timerLine_; }
    BattleSkillHandle& skillHandle() { return skillHandle_; }
    BattleController& controller() { return *controller_; }
    Ref<IBattleHandle> battleHandle() const { return handle_; }
    /// No move counts any more: the outcome is known, or the scene has gone.
    bool decided() const { return !handle_ || handle_->course() != Course::playing; }
    /// Ends when another record is shown or a playback is cut short: the scope of whatever a round sets off.
    Scope& showing() { return showing_; }

    /// Layers, from the bottom up: heroes; cards and masks; effects; numbers and banners. The last two take no touches.
    const Ref<Container> petSprite = make<Container>(), zizodSprite = make<Container>();
    const Ref<Container> effectSprite = make<Container>(), numberSprite = make<Container>();
    /// Hidden until a handle shows them: the pulse on the pass button, the turn's clock, and the offline notice.
    Ref<DisplayObject> passUseEffect, countdownPanel;
    const Ref<Container> battleInOutTipPanel = make<Container>();

    // The screen.

    /// All that can be seen.
    Rect stageRect() const;
    /// Where the origin of any object in the scene is.
    Point placeOf(const DisplayObject& object) const { return object.matrixTo(this).apply(Point{}); }
    /// Puts the cards and their masks below both sides' panels and heroes, so that those stay bright; or back on top.
    void lowerCards(bool lowered);
    /// Puts them below the heroes only, until `lowerCards(false)`.
    void raiseHeroes();
    /// Whether cards, heroes and the pass button take touches; with `whole`, also everything else.
    void setEnabled(bool enabled, bool whole = false);
    /// What the player is to pick for a skill; an empty text takes it away.
    void showActiveSkillDes(const std::string& text = "");
    void PlayMusic(bool boss = false);

    // Auto-play.

    bool myAuto() const { return myAuto_; }
    /// Stores the choice and sets the button and the badge; then `resumeAuto`.
    void myAuto(bool on);
    /// The opponent's is only shown.
    bool antiAuto() const { return view->antiParts->autoTip->visible(); }
    void antiAuto(bool on) { anti().showAutoTip(on); }
    /// Has the handle make a move if auto-play is on and there is nothing to wait for.
    void resumeAuto();

private:
    void build() override;
    void resize() override;
    void onDispose() override;

    void stackLayers();
    void followStage(Rect before, Rect now);
    void clear();
    void show();
    void readUnlocks();
    void start();
    void playbackEnded();

    ShownBattle shown_;
    HandleMaker makeHandle_;
    Ref<IBattleHandle> handle_;
    std::optional<Table> table_;
    std::array<std::optional<BattleSide>, 2> sides_;
    std::optional<BattleHud> hud_;
    Dimming masks_{*this};
    const Ref<EffectPool> effects_ = make<EffectPool>();
    const Ref<TimerLine> timerLine_ = make<TimerLine>();
    Scope showing_;
    BattleSkillHandle skillHandle_{*this};
    std::unique_ptr<BattleController> controller_;
    std::optional<Rect> laidOutFor_;
    std::optional<int> refreshedInRound_;
    BattleResultData battleResult_;
    Callback<> fetchOutcome_;
    bool doubtful_ = false;
    Ref<AbstractBattleDto> proofreadData_;
    Lesson lesson_ = Lesson::none;
    bool openActiveSkill_ = false, isShowDialogue_ = false;
    bool myAuto_ = false, outOfStep_ = false;
};

} // namespace zizod

/*
 * Plays a new player's first battle from a script, with a local handle in the server's place. The
 * server's two sides are built into a battle record, the scene is loaded from it, and then each
 * round runs alike: wait for the move, answer it with a prepared result, open the next line of
 * cells. Requests and loading finish later than the step that starts them, so record_, shown_ and
 * over_ carry their outcome to the steps that wait. The running flag in the session is held from
 * the request until the guide ends or gives way.
 */
#include "features/tutorial/guides/first_battle.h"

#include "base/text.h"
#include "connector/actions/newbie_action.h"
#include "connector/ask.h"
#include "connector/connector_manager.h"
#include "display/touch.h"
#include "features/battle/handles/battle_controller.h"
#include "features/battle/handles/pve_handle.h"
#include "features/battle/hud/help_info_win.h"
#include "features/campaign/data/instance_data.h"
#include "features/campaign/open_campaign.h"
#include "features/tutorial/screens_ahead.h"
#include "rules/battle_utils.h"
#include "shell/gettext.h"
#include "shell/session.h"
#include "ui/animation/animation_utils.h"
#include "ui/notice.h"
#include "ui/scenes.h"
#include "ui/tip_win.h"

namespace zizod {

using BattleSF::getZizodDto;

namespace {

constexpr int stage = 9001;
constexpr double powerOpens = 0.7, cellsOpen = 0.6;

// The values go straight into getZizodDto(), so the order counts: diamonds is 0, and two is 0 up
// to ten, which is 8.
enum Suit { diamonds, clubs, hearts, spades };
enum Rank { two, three, four, five, six, seven, eight, nine, ten };

// In opens and joining a cell is one of the table; in a hand the same field is the slot.
struct CardAt {
    int cell;
    Suit suit;
    Rank rank;
};

struct Round {
    // The second round opens 2, 7, 17 and 22, which with cell 12 make the middle column. Cards
    // join at 7 and 17, so 2 and 22 are left for the player. The first round has none, because
    // build() bans by its line instead.
    std::vector<int> opens; ///< Cells that take cards from this round on.
    std::vector<CardAt> joining;
    // Must allow the handType together with what lies on the line. In the third round five, seven
    // and nine lie there, so the six from slot 0 and the eight from slot 3 make the straight; the
    // other nine and seven don't.
    std::vector<CardAt> hand;
    int line, handType, damage;
};

/// The player starts with the first round's hand; each later one is dealt at the end of the round before it.
const std::array<Round, 3> script{{
    {{},
     {{11, hearts, two}, {12, hearts, seven}, {13, hearts, ten}},
     {{0, diamonds, two}, {1, clubs, four}},
     2,
     BattleResult::ModelType_ONE_PAIR,
     38},
    {{2, 7, 17, 22},
     {{7, spades, five}, {17, diamonds, six}},
     {{0, diamonds, five}, {1, spades, six}},
     7,
     BattleResult::ModelType_TWO_PAIR,
     42},
    {{4, 8, 16, 20},
     {{8, clubs, nine}, {16, hearts, five}},
     {{0, clubs, six}, {1, spades, nine}, {2, spades, seven}, {3, diamonds, eight}},
     11,
     BattleResult::ModelType_STRAIGHT,
     50},
}};

// Slots that the round doesn't name stay empty. The slot isn't checked, so each has to be below
// Hand::SLOTS.
Cards handOf(const Round& round) {
    Cards hand(Hand::SLOTS);
    for (const CardAt& card : round.hand) hand[card.cell] = getZizodDto(card.suit, card.rank);
    return hand;
}

/// Its rounds are played like any others. What a server would answer, the lesson does.
class ScriptedHandle : public PveHandle {
public:
    using PveHandle::PveHandle;

    /// Both cards of a move lie on the table.
    bool moved() const { return moved_; }
    // The flag falls with the answer, so that the next moved() waits for a new move and doesn't
    // take the old one for it.
    void answer(const Ref<PveRoundResult>& round) {
        moved_ = false;
        putZizodReceive(round);
    }
    // The move is only noted. The answer comes from playRound(), once the guide reaches that step.
    void putZizod(int, int, int, int) override { moved_ = true; }
    void refreshBattle() override {}

private:
    bool moved_ = false;
};

// Works only for a scene whose handle is a ScriptedHandle, as load() makes it; the result of the
// cast is used unchecked.
ScriptedHandle& handleOf(BattleScene& scene) { return *as<ScriptedHandle>(scene.battleHandle()); }

// The button appears at the end of the animation, or at once if there is no effect to play, so the
// player gets it either way.
void showHelpIn(BattleScene& battle) {
    const auto button = battle.ui().helpBtn;
    const auto shown = [button] { button->visible(true); };
    const auto effect = addEffect(battle.effectSprite, "Battle.JokerOpenEffect");
    if (!effect) return shown();
    const Point at = battle.placeOf(*button);
    effect->place(at.x + button->width() / 2, at.y + button->height() / 2);
    AnimationUtils::playEndDisposeAnimation(effect, shown);
}

// Lives in the session and not in the guide, so that the refusals are still counted when the
// lesson begins again.
struct FirstBattle {
    bool running = false;
    int refusals = 0;
};
constexpr int attempts = 2;

} // namespace

bool NbBattle1::running() { return Session::get<FirstBattle>().running; }

NbBattle1::NbBattle1()
    : BattleGuide({
          [this] { return begin(); },
          [this] { return record_ && load(); },
          [this] { return shown_ && say(); },
          [this] { return silent() && showVideo(1, battle()->ui().helpBtn); },
          [this] { return watched() && showBanner(script[0].handType) && deal(); },
          [this] { return moved(0) && playRound(0); },
          [this] { return idle() && explain(); },
          [this] { return silent() && openLines(1); },
          [this] { return idle() && showBanner(script[1].handType); },
          [this] { return moved(1) && playRound(1); },
          [this] { return idle() && explain(); },
          [this] { return silent() && demand(script[2].handType) && openLines(2); },
          [this] { return idle() && showBanner(script[2].handType); },
          [this] { return moved(2) || (cardsLaid(1) && explainStraight()); },
          [this] { return silent() && promptMissingCard(); },
          [this] { return moved(2) && requestReward(); },
          [this] { return over_; },
      }) {}

bool NbBattle1::begin() {
    if (passed(stage)) {
        // The login has left the first scene to this group.
        if (!Scenes::currentScene()) Scenes::showCity();
        return finish();
    }
    // One that was left unfinished is played to its end first.
    if (Scenes::sceneName() == Scenes::BATTLE || Session::get<FirstBattle>().refusals == attempts) return false;
    // Set before the request goes out, so that the wait for the answer is covered too.
    Session::get<FirstBattle>().running = true;
    hold_ = undoAtEnd([] { Session::get<FirstBattle>().running = false; });
    requestBattle();
    return true;
}

// The first failure makes refusals 1, which is below 2, so the request is repeated once the player
// has closed the alert. The second makes it 2 and leads to giveWay().
void NbBattle1::requestBattle() {
    zizod::ask(NewbieAction::newbieBattle(), "新手战斗")
        .then(scope(), [this](ListDto& members) { build(members); })
        .failed(scope(), [this] {
            const bool again = ++Session::get<FirstBattle>().refusals < attempts;
            const Callback<> next(scope(), [this, again] { again ? requestBattle() : giveWay(); });
            whenNoticeIsGone({scope(), [next] { TipWin::alert(gettext("加载失败，请重试"), next); }});
        });
}

// The lesson is reset but not restarted, since begin() holds back while refusals equals attempts.
// The hold goes before the city is shown, because no other scene opens while it lasts.
void NbBattle1::giveWay() {
    beginAgain();
    hold_.cancel();
    Scenes::showCity();
}

// Expects the player's side first and the opponent's second. The player's hand is overwritten with
// the scripted one.
void NbBattle1::build(const ListDto& members) {
    const auto both = members.itemsOf<BattleMemberDto>();
    if (both.size() < 2) throw std::runtime_error("The first battle needs two sides.");
    record_ = make<PveBattleDto>();
    record_->instanceId = stage;
    record_->roundIndex = 1;
    record_->myMember = both[0];
    record_->antiMember = both[1];
    record_->myMember->pokers = handOf(script[0]);
    record_->tablePokers.resize(Table::CELLS);
    for (const CardAt& card : script[0].joining) record_->tablePokers[card.cell] = getZizodDto(card.suit, card.rank);
    const auto& row = BattleUtils::POKERS_LINE[script[0].line];
    for (int cell = 0; cell < Table::CELLS; ++cell)
        if (std::ranges::count(row, cell) == 0) record_->banPoint.push_back(cell);
}

bool NbBattle1::load() {
    const auto scene = make<BattleScene>(
        record_, [](BattleScene& shown) { return make<ScriptedHandle>(shown); },
        std::vector{TeachingVideoWin::LESSONS});
    // If the guide ends while the scene is still loading, nobody else would dispose of it. Once it
    // is loaded this duty ends, as the scene is about to be shown.
    const Task unseen = undoAtEnd([scene] { scene->dispose(); });
    scene->load([this, unseen, &own = *scene] {
        unseen.finish();
        const Ref<BattleScene> built = &own;
        teach(built);
        built->ui().helpBtn->visible(false);
        built->ui().passBtn->visible(false);
        Scenes::changeSceneByInstance(built, "");
        // Set last, because the next step may speak as soon as it sees it.
        shown_ = true;
    });
    return true;
}

// The round only chooses the hint; whether a move was made is known to the handle alone.
bool NbBattle1::moved(int round) {
    if (battle() && handleOf(*battle()).moved()) return true;
    helpToMake(script[round].handType);
    return false;
}

// No card is dealt here, since build() has placed them already. The help button comes in, and the
// timer line rests a moment.
bool NbBattle1::deal() {
    const auto scene = battle();
    TimerLine& line = scene->timerLine();
    line.addFunc(0, [&own = *scene] { showHelpIn(own); });
    line.addWait(powerOpens);
    line.start();
    return true;
}

// Puts together the result that a server would send: one line, one blow, and no loss for the
// player. A reward makes it the winning round.
bool NbBattle1::playRound(int index, Ref<RewardResult> reward) {
    showBanner(0);
    clear();
    const auto scene = battle();
    const Round& round = script[index];
    const BattleMemberDto &me = scene->my().member(), &enemy = scene->anti().member();
    const auto attack = make<PetAttackResult>();
    if (!me.units.empty()) attack->petId = me.units[0]->uniqueId;
    attack->finalAttackLife = round.damage;
    attack->myHp = me.currentHp;
    // Without a reward the opponent keeps at least 1: at 30 life a blow of 38 leaves 1, not -8. He
    // falls only in the round that brings the reward.
    attack->antiHp = reward ? 0 : toWhole(std::max(double(enemy.currentHp) - round.damage, 1.0));
    const auto ofLine = make<OneLineAttackResult>();
    ofLine->lineIndex = round.line;
    ofLine->petAttacks = {attack};
    const auto mine = make<BattleResult>();
    mine->win = bool(reward);
    mine->rewardResult = reward;
    mine->oneLineResults = {ofLine};
    mine->lines = {round.line};
    mine->modelTypes = {round.handType};
    mine->attackPowers = {0};
    const auto result = make<PveRoundResult>();
    result->myResult = mine;
    // The script counts from 0 and the battle from 1: after script[0] comes round 2.
    result->nextRoundIndex = index + 2;
    result->mySendZizod = make<SendZizodResult>();
    // The last round has no successor in the script, so it has to be played with a reward.
    if (!reward) result->mySendZizod->pokers = handOf(script[index + 1]);
    handleOf(*scene).answer(result);
    return true;
}

bool NbBattle1::openLines(int index) {
    const auto scene = battle();
    TimerLine& line = scene->timerLine();
    line.addFunc(cellsOpen, [&own = *scene, index] { openCells(own, script[index].opens); });
    // The cards join after the cells have been opened, since they go onto some of these very
    // cells.
    line.addFunc(0, [&own = *scene, index] {
        for (const CardAt& card : script[index].joining)
            own.table().replaceZizod(card.cell, getZizodDto(card.suit, card.rank));
    });
    line.start();
    return true;
}

// The text holds two parts divided by a semicolon, one for the explanation and one for the demand.
// The resize gives an empty second part if there is no semicolon.
bool NbBattle1::explainStraight() {
    auto words = split(row().content, ';');
    words.resize(2);
    explain(words[0]);
    return demand(script.back().handType, words[1]);
}

// True on every path, as the mark is only a help and mustn't hold up the battle. With the six
// laid, the missing card is the eight in slot 3.
bool NbBattle1::promptMissingCard() {
    const auto scene = battle();
    if (!cardsLaid(1)) return true;
    const auto move = moveMaking(script.back().handType);
    if (!move) return scene->controller().targetTypeErrorFun(), true;
    const auto prompt = addEffect(scene, "CardTypePrompt");
    if (!prompt) return true;
    const Point at = scene->my().hand().cardPos(move->posIndex[1]);
    prompt->place(at.x, at.y);
    undoAtEnd([prompt] { prompt->dispose(); });
    scene->addEventListener(prompt->scope(), "touch", [&own = *prompt](TouchEvent& touch) {
        if (touch.phase == Phase::ended) own.dispose();
    });
    return true;
}

// The last blow falls only when the reward has arrived, as the result carries it. A timeout asks
// again; an error ends the lesson.
bool NbBattle1::requestReward() {
    demandNothing();
    showBanner(0);
    const Callback<PveRewardResult&> won(scope(), [this](PveRewardResult& reward) {
        playRound(2, &reward);
        over_ = true;
    });
    const Callback<ErrorResponse&> refused(scope(), [this](ErrorResponse& error) { giveUp(error.message); });
    const Callback<> again(scope(), [this] { requestReward(); });
    ConnectorManager::request(NewbieAction::newbieBattleReward(), "新手战斗",
                              {.onSuccess = won, .onError = refused, .onTimeout = again});
    return true;
}

// Unlike giveWay() this counts the lesson as finished. The hold is released before the next screen
// is opened.
void NbBattle1::giveUp(const std::string& message) {
    finish();
    hold_.cancel();
    FloatText::redMessage(message);
    battle() ? openCampaign() : Scenes::showCity();
}

} // namespace zizod

/*
 * Plays real battles against the practice gateway by dragging cards and tapping buttons, and
 * compares what the scene shows with the gateway's record. A test calls fight first, which leaves
 * it at the player's turn; then move and awaitTurn alternate, with expectInStep between them once
 * the scene is at rest.
 */
#include "features/battle/handles/fight_fixture.h"

#include "connector/action_callback_manager.h"
#include "connector/actions/pve_battle_action.h"
#include "connector/actions/pvp_battle_action.h"
#include "features/own_link.h"
#include "game/link/connector_client.h"
#include "platform/run_until.h"
#include "ui/scenes.h"

namespace zizod {

void dragCard(const Ref<BattleScene>& scene, int slot, int cell) {
    if (!scene) throw std::runtime_error("there is no battle, and the screen says " + search::words());
    StageFixture::drag(StageFixture::centreOf(scene->my().hand().at(slot)),
                       StageFixture::centreOf(scene->table().getPos(cell)));
    StageFixture::pass(0.3);
}

FightFixture::~FightFixture() { ConnectorClient::disconnect(); }

Ref<BattleScene> FightFixture::scene() { return as<BattleScene>(Scenes::currentScene()); }

void FightFixture::fight(const std::string& kind) {
    // Clearing the old scene lets one test call this repeatedly.
    Scenes::clear();
    console("battle " + kind);
    takeTheGamesOwnLink(*this);
    runUntil([] { return !ConnectorClient::isConnecting(); }, 0);
    until([] { return Scenes::sceneName() == Scenes::BATTLE; });
    settle();
    awaitTurn();
}

void FightFixture::until(const std::function<bool()>& holds) {
    constexpr double frame = 0.05, patience = 600;
    // The condition is tested before the first step, so one that holds already costs no time.
    for (double seconds = 0; !holds(); seconds += frame) {
        if (seconds > patience) throw std::runtime_error("waited in vain, and the screen says " + search::words());
        step(frame);
    }
}

void FightFixture::awaitTurn() {
    until([] {
        // The scene may be gone for a while during a change or a new login, so null means waiting.
        // A request still unanswered also means waiting, even when the time line stands still.
        if (!scene() || scene()->timerLine().running() || ActionCallbackManager::count() > 0) return false;
        return scene()->decided() || search::spotOn(scene()->ui().passBtn);
    });
}

void FightFixture::move(const std::string& unanswered) {
    // This must come before the drags, since the drop of the second card sends the request.
    if (!unanswered.empty()) server.gateway.ignore(unanswered);
    const auto moves = scene()->controller().hint().findAllPairLineData();
    if (moves.empty()) return tapOn("passBtn");
    // The first two numbers are hand slots, the last two their cells: {0, 2, 10, 14} drags slot 0
    // to cell 10 and slot 2 to cell 14.
    for (const int card : {0, 1}) dragCard(scene(), moves[0].posIndex[card], moves[0].posIndex[card + 2]);
    // The request just lost is handed to the gateway directly. Its record moves on while the scene
    // hears nothing.
    if (!unanswered.empty()) server.exchange(GeneralRequest(*server.gateway.heard().back()));
}

void FightFixture::logInAgain() {
    runUntil([] { return bool(search::first("~网络异常")); }, 0);
    pass(0.5);
    tapOn("~确定");
    runUntil([] { return !ConnectorClient::isConnecting(); }, 0);
    comeToRest();
}

Ref<AbstractBattleDto> FightFixture::serversState() {
    const bool live = scene()->battleType() == BattleType::realTime;
    return server.replyTo(live ? PvpBattleAction::refreshBattle() : PveBattleAction::refreshBattle());
}

void FightFixture::expectInStep() {
    const auto state = serversState();
    EXPECT_EQ(scene()->round(), state->roundIndex);
    EXPECT_EQ(namesOf(scene()->table()), namesOf(state->tablePokers));
    for (const auto& member : {state->myMember, state->antiMember}) {
        // The gateway's members are matched by the player's id, not by their order.
        BattleSide& side = member->id == me().id ? scene()->my() : scene()->anti();
        EXPECT_EQ(namesOf(side.hand()), namesOf(member->pokers));
        EXPECT_EQ(side.member().currentHp, member->currentHp);
        EXPECT_EQ(side.member().power, member->power);
    }
    // Each card is seen where the record has it.
    pass(0.5);
    for (const CardKind kind : {CardKind::table, CardKind::my, CardKind::anti})
        for (const auto& card : scene()->row(kind).views()) {
            if (!card) continue;
            // The names above were compared by index; this also catches a card that has the right
            // index but is drawn elsewhere.
            EXPECT_NEAR(card->x(), scene()->row(kind).cardPos(card->pos).x, 1) << card->name();
            EXPECT_NEAR(card->y(), scene()->row(kind).cardPos(card->pos).y, 1) << card->name();
        }
}

} // namespace zizod

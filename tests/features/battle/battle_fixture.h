#pragma once

#include "base/string_utils.h"
#include "features/battle/scene/battle_scene.h"
#include "features/player_fixture.h"

namespace zizod {

/// Cards as they are spoken of: "Ah 10c - JK" is the ace of hearts, the ten of clubs, an empty place and a joker.
Cards cardsOf(const std::string& names);
std::string namesOf(const Cards& cards);
/// The cards that are seen in a row.
std::string namesOf(const CardRow& row);

/// Five heroes, "m0" to "m4", against five, "a0" to "a4", with nine cards on the table. A move with the slots 0 and 2
/// on the cells 10 and 14 makes four nines.
void fillBattle(AbstractBattleDto& battle);
template<class Kind = PvpBattleDto> Ref<Kind> smallBattle() {
    const auto battle = make<Kind>();
    fillBattle(*battle);
    return battle;
}

/// A handle that only notes what the scene asks of it.
struct NotingHandle : IBattleHandle {
    Course course() const override { return Course::playing; }
    void decide(bool won, const Ref<RewardResult>&) override { heard.push_back(won ? "won" : "lost"); }
    void timerLineStart() override { heard.push_back("start"); }
    void timerLineComplete() override { heard.push_back("complete"); }
    void autoBattle() override { heard.push_back("auto"); }
    void roundResultHandle(Ref<RoundResult>) override { heard.push_back("round"); }
    void refreshBattle() override { heard.push_back("refresh"); }
    void showPullOutTip() override {}
    void exit() override {}
    void pass() override {}
    void activeSkill(const std::string& petId, const TextMap& params, Done answered) override {
        std::string request = petId;
        for (const auto& [key, value] : params) request += " " + key + "=" + value;
        heard.push_back(request);
        answer = std::move(answered);
    }
    void putZizod(int cell1, int slot1, int cell2, int slot2) override {
        heard.push_back(StringUtils::format("put {0} {1} {2} {3}", cell1, slot1, cell2, slot2));
    }
    void resultHandle() override { heard.push_back("end"); }

    std::vector<std::string> heard;
    Done answer; ///< Of the last active skill.
};

/// The veteran before a battle scene that no server plays: the test fills the time line itself.
struct BattleFixture : PlayerFixture {
    /// Of any frame of a battle.
    static constexpr int mostDrawCalls = 40;

    /// Puts the scene on the stage and starts its opening.
    void begin(Ref<AbstractBattleDto> battle = smallBattle());
    /// The same, and waits until the cards lie.
    void deal(Ref<AbstractBattleDto> battle = smallBattle());
    /// Starts the time line and steps until it has run out. Gives the seconds that it took.
    double playOut(double frame = 1.0 / 60);

    Ref<BattleScene> scene;
    Ref<NotingHandle> handle; ///< The newest.
};

} // namespace zizod

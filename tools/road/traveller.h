#pragma once

#include "messages/round.h"
#include "practice/answers.h"
#include "practice/gateway.h"
#include "report.h"

namespace zizod::road {

/// A new player who pays nothing, with a gateway of his own. He comes four times a day, collects what there is, raises
/// his best heroes and lets auto-play fight. A stage that he loses three times waits until he comes again.
class Traveller {
public:
    Traveller(uint32_t seed, Report& report);
    ~Traveller();

    void travel(int lastLevel, int lastDay);
    /// He collects and raises nothing, and goes back a stage after each defeat.
    void travelBare(int lastStage, int lastDay);

private:
    const ZizodPlayerDto& player() const { return std::as_const(*me_).player(); }
    const practice::Account& account() const { return std::as_const(*me_).account(); }
    bool hasPassed(int stage) const { return account().stages.has(std::to_string(stage)); }

    /// All requests are sent within such a step.
    void play(const std::function<void()>& step);
    /// Empty if it is refused.
    template<class Reply> Ref<Reply> ask(const Request<Reply>& request) {
        const auto reply = answerTo(request);
        return as<ErrorResponse>(reply) ? nullptr : as<Reply>(reply);
    }
    template<class Reply> void askUntilRefused(const Request<Reply>& request) {
        while (ask(request)) {
        }
    }
    Ref<GeneralResponse> answerTo(const GeneralRequest& request);
    void comeAgain(Ms later);

    void collect();
    void collectActivities();
    void handInQuests();
    void climbLadder();
    void draw();

    std::vector<Ref<PetDto>> bestHeroes() const;
    void grow();
    void raise(const PetDto& hero);
    void use(const PetDto& hero, const ZizodPackItemDto& stack);
    bool buyLevelsFor(const PetDto& hero);
    void lineUp();

    void fightSpecials();
    void fightLimitedStages();
    void walkOn();
    bool fight(int stage);
    void noteHands(const std::vector<Ref<PveRoundResult>>& rounds);
    int nextStage() const;
    int stageWorthRepeating() const;

    void noteLevel();
    void noteEvening();

    practice::Gateway gateway_;
    practice::Line line_;
    practice::Visit* me_ = nullptr;
    Report& report_;
    std::map<int, int> tries_;
    int notedLevel_ = 0;
};

} // namespace zizod::road

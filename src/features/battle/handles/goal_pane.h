#pragma once

#include "messages/activity.h"
#include "messages/campaign.h"
#include "messages/round.h"
#include "views/ui10011.h"

namespace zizod {

class BattleScene;

/// What a battle is fought for besides the win: a stage's stars, or an activity's growing reward. An icon stands beside
/// the table, and a touch on it shows how far the player has come. The progress is kept in the scene's record.
class GoalPane : public Disposable {
public:
    explicit GoalPane(BattleScene& scene) : scene_(scene) {}

    void showStars(const InstanceDto& stage);
    /// Without the activity's record the reward has no picture.
    void showActivity(const Ref<PartyInstanceDto>& activity);
    /// It may come before either of them.
    void update(const PveProcessResult& progress);

private:
    void offer(const Ref<DisplayObject>& pane, const std::string& icon);
    void fillStars(const PveBattleDto& battle);
    void fillActivity(const PartyBattleDto& battle);
    void countUp(int from, int to);
    void drawNumber(int number);
    void onDispose() override;

    BattleScene& scene_;
    Ref<UI10011_L_RatePane> ratePane_;
    Ref<UI10011_L_PartyInstanceRatePane> partyRatePane_;
    Ref<DisplayObject> icon_;
    Ref<Container> number_;
    int shownReward_ = 0;
};

} // namespace zizod

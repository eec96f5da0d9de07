#pragma once

#include "frame_meter.h"

#include "channel/corvane_coop_sdk.h"
#include "display/container.h"
#include "practice/gateway.h"

namespace zizod::bench {

/// The veteran in the whole game, with a gateway in this process.
class Player {
public:
    Player();
    ~Player();

    /// The usual frame of the city with nothing over it.
    double cityFrame();

    /// Plays a battle of five against five on auto-play, and gives the seconds of each frame from the first move to
    /// the loser's death. Those in which the gateway has worked count as nothing.
    std::vector<double> fight(int seed);

    int mostDrawCalls = 0;
    std::vector<std::string> filesOpened;

private:
    void until(const std::function<bool()>& holds);

    FrameMeter meter_;
    practice::Gateway gateway_;
    const Ref<CorvaneCoopSdk> kit_ = make<CorvaneCoopSdk>();
    const Ref<Container> launcher_ = make<Container>();
    bool served_ = false;
};

} // namespace zizod::bench

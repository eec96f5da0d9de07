#pragma once

#include "features/growth/god_soul/soul_track.h"
#include "rules/god_soul.h"
#include "ui/window.h"

namespace zizod {

/// The god soul: four tracks whose levels strengthen all heroes, fostered for gold and godhood, once or in batches.
class ShenmoScene : public Window<UI1049> {
public:
    ShenmoScene() : Window({.back = Back::node}) {}

private:
    void build() override;
    void connectBatches();
    void showBatches(bool on);

    void refresh();
    void showPrices();
    void showTrackTip(size_t track);

    void fosterOnce();
    void fosterBatch(SoulBatch batch);
    void foster(int times);
    void celebrate(const GodSoulInfoDto& before, const GodSoulInfoDto& now);
    void raise(size_t track, double from);
    void fillUp(size_t track);

    std::vector<SoulTrack> tracks_;
    Scope filling_; ///< The way to the next soul level.
};

} // namespace zizod

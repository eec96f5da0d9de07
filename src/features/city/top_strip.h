#pragma once

#include "features/city/town.h"
#include "features/common/common_player_info.h"
#include "views/ui1004.h"

namespace zizod {

struct CreateServerPartyStatusDto;

/// The top of the city: the resource bar, the notice banner, and up to two rows of buttons, filled from the right.
class TopStrip : public UI1004_L_HeroInfo {
public:
    static constexpr int TOP_BTNS_LIMIT = 6;

    explicit TopStrip(Ref<Town> town);

    /// The button joins the first row, or the second when the first is full, and stays in that row.
    void addTopBtn(Ref<DisplayObject> button);
    void updateBtnsPos();
    /// Lets the waiting notices pass below the bar.
    void updateCommonNotice();
    void flyInDiamonds(int amount) { bar_->flyInDiamonds(amount); }

private:
    /// A red dot makes a button wider, so its width is taken when it joins.
    struct Place {
        Ref<DisplayObject> button;
        double width;
    };

    void childrenChanged() override;
    void watchDots();
    void addOpeningEvent(const CreateServerPartyStatusDto& status);
    void followOpeningEvent(int group);
    void endOpeningEvent(int group);
    void showZeltEff();

    Ref<CommonPlayerInfo> bar_;
    Ref<Container> buttons_ = make<Container>();
    std::vector<Place> rows_[2];
    Ref<Container> zeltEffect_;
};

} // namespace zizod

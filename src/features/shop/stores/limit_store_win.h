#pragma once

#include "controls/kept_list.h"
#include "display/countdown.h"
#include "features/common/common_player_info.h"
#include "messages/store.h"
#include "ui/window.h"
#include "views/ui10506.h"

namespace zizod {

/// The limited stores, one at a time: its wares, the time until they change or the store closes, and the button that
/// brings new ones. A closed store shows what it would sell.
class LimitStoreWin : public Window<UI10506> {
public:
    /// Begins with this `OccultStoreDto::StoreGroup_`.
    explicit LimitStoreWin(int group) : Window({.back = Back::yes}), group_(group) {}

private:
    void build() override;
    void resize() override;
    void spreadWares();
    void turnTo(int group);
    void fill();
    void fillBar();
    void fillArrows();
    void fillTokens();
    void startCountdown();
    void pick(const Ref<OccultStoreItemDto>& ware);
    void refresh();

    int group_;
    Ref<OccultStoreDto> store_; // Empty until the stores are loaded.
    Ref<UI10506_L_limit_ItemPage> page_;
    Ref<CommonPlayerInfo> bar_;
    KeptList<OccultStoreItemDto, UI10506_L_limit_StoreItem> wares_;
    Countdown countdown_;
};

} // namespace zizod

#pragma once

#include "messages/campaign.h"
#include "ui/window.h"
#include "views/ui10067.h"

namespace zizod {

/// The treasure that an area's boss guards: its contents, and the button that buys them once he is beaten.
class InstancePreciousNotifyWin : public Window<UI10067> {
public:
    /// Without an offer nothing opens.
    static void openPreciousNotify(Ref<TreasureStoreDto> offer);
    explicit InstancePreciousNotifyWin(Ref<TreasureStoreDto> offer);

private:
    void build() override;
    void confirm();

    Ref<TreasureStoreDto> offer_;
};

} // namespace zizod

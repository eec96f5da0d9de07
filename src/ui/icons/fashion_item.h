#pragma once

#include "messages/fashion.h"
#include "ui/icons/player_role_panel.h"

namespace zizod {

class UI101_L_fashion_fashionItem;

/// A fashion as a tile: the head of its role, with a frame while it is selected.
class FashionItem : public UISprite {
public:
    explicit FashionItem(Ref<StaticPlayerRole> role);

    Ref<StaticPlayerRole> data() const { return as<StaticPlayerRole>(head_->data()); }
    void data(Ref<StaticPlayerRole> role);
    bool selected() const;
    void selected(bool on);

private:
    Ref<UI101_L_fashion_fashionItem> view_;
    Ref<PlayerRolePanel> head_ = make<PlayerRolePanel>();
};

} // namespace zizod

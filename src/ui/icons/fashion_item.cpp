/*
 * Fits a role's head into the tile's layout. Whether the tile is selected is stored nowhere but in
 * the visibility of `seleteLabel`, whose size the head takes as well.
 */
#include "ui/icons/fashion_item.h"

#include "views/ui101.h"

namespace zizod {

FashionItem::FashionItem(Ref<StaticPlayerRole> role) : view_(make<UI101_L_fashion_fashionItem>()) {
    add(view_);
    view_->icon->add(head_);
    selected(false);
    data(std::move(role));
}

void FashionItem::data(Ref<StaticPlayerRole> role) {
    head_->data(role);
    head_->width(view_->seleteLabel->width());
    head_->height(view_->seleteLabel->height());
}

bool FashionItem::selected() const { return view_->seleteLabel->visible(); }

void FashionItem::selected(bool on) { view_->seleteLabel->visible(on); }

} // namespace zizod

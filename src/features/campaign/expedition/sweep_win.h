#pragma once

#include "controls/scroll_box.h"
#include "messages/backpack.h"
#include "ui/window.h"
#include "views/ui10063.h"

namespace zizod {

/// What the vanguard has won, a row for each fight. The rows come in one after another; the backpack has it all
/// already.
class SweepWin : public Window<UI10063> {
public:
    explicit SweepWin(std::vector<Ref<PetOrItemDto>> fights)
        : Window({.closeOutside = true}), fights_(std::move(fights)) {}

private:
    void build() override;
    void reveal(size_t fight);

    std::vector<Ref<PetOrItemDto>> fights_;
    Ref<ScrollBox> rows_ = make<ScrollBox>();
};

} // namespace zizod

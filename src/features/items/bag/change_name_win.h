/*
 * Keeps the rename card that the window was opened for until the player has typed a name to spend
 * it on.
 */
#pragma once

#include "messages/backpack.h"
#include "ui/window.h"
#include "views/ui10421.h"

namespace zizod {

/// Uses a rename card.
class ChangeNameWin : public Window<UI10421_L_pack_ChangeNameWin> {
public:
    explicit ChangeNameWin(Ref<PackUnitDto> card) : Window({.closeOutside = true}), card_(std::move(card)) {}

private:
    void build() override;
    void rename();

    Ref<PackUnitDto> card_;
};

} // namespace zizod

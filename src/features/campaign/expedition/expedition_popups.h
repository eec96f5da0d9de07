#pragma once

#include "messages/expedition.h"
#include "ui/window.h"
#include "views/ui10060.h"

namespace zizod {

/// What a chest holds that the player hasn't reached yet.
class ExpeditionChestWin : public Window<UI10060_L_Instance_BoxWin> {
public:
    explicit ExpeditionChestWin(Ref<ExpeditionPointDto> chest)
        : Window({.closeOutside = true}), chest_(std::move(chest)) {}

private:
    void build() override;

    Ref<ExpeditionPointDto> chest_;
};

/// The rules of the expedition and its vanguard.
class ExpeditionHelpWin : public Window<UI10060_L_ExpeditionHelp> {
public:
    ExpeditionHelpWin() : Window({.closeOutside = true}) {}

private:
    void build() override;
};

} // namespace zizod

#pragma once

#include "controls/alert.h"
#include "controls/popup_manager.h"

namespace zizod {

struct PackUnitDto;

/// Message boxes above everything else, and the gains that rise from the bottom edge. Texts are shown as they are.
/// A box may outlive the window that asked: give it a `Callback<>(scope(), …)` where a step needs that window.
class TipWin {
public:
    using Done = std::function<void()>;
    using Button = Alert::Button;
    /// Makes a box from its message, title, buttons and icon.
    using AlertFactory = std::function<Ref<Alert>(std::string, std::string, std::vector<Button>, Ref<DisplayObject>)>;
    static constexpr int ID_OK = 1, ID_CANCEL = 2;

    /// Without factories the box and the ground behind it look as they always do.
    static Ref<Alert> show(std::string message, std::string title, std::vector<Button> buttons,
                           Ref<DisplayObject> icon = nullptr, bool modal = true, bool centred = true,
                           const AlertFactory& alertFactory = {}, PopupManager::Overlay overlayFactory = {});

    /// A button that brings neither label nor icon reads "确定", or "取消" as the second of two.
    static Ref<Alert> alert(std::string content, Done callback = {}, Button okButton = {});
    /// A question ends unanswered when the player is led elsewhere.
    static Ref<Alert> confirm(std::string content, Done ok = {}, Done cancel = {}, Button okButton = {},
                              Button cancelButton = {});
    /// The OK button shows a price in gold, or in diamonds.
    static void confirmWithMoney(std::string content, int gold, Done ok = {}, Done cancel = {});
    static void confirmWithPoint(std::string content, int diamonds, Done ok = {}, Done cancel = {});

    /// Closes all boxes without running their steps.
    static void clear();

    /// Shows each unit with its icon and count, one after the other, behind those that are still waiting.
    static void goodsTween(const std::vector<Ref<PackUnitDto>>& units);
};

} // namespace zizod

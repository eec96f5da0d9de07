#pragma once

#include "controls/kept_list.h"
#include "messages/backpack.h"
#include "ui/window.h"
#include "views/ui10421.h"

namespace zizod {

/// The backpack: every stack of items and runes as a grid under four tabs, and how full it is.
class PackListWin : public Window<UI10421_L_pack_PackListSkin> {
public:
    explicit PackListWin(int firstTab = 0) : Window({.back = Back::node}), firstTab_(firstTab) {}

private:
    /// In the layout's order.
    enum class Tab { all, runes, items, fragments };
    struct Stack {
        Ref<PackUnitDto> unit;
        Tab tab;
        int quality;
    };

    void build() override;
    void readBackpack();
    void showTab();

    const int firstTab_;
    std::vector<Stack> stacks_; ///< The best first.
    KeptList<PackUnitDto, Container, std::string> grid_;
};

} // namespace zizod

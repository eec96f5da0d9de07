#pragma once

#include "ui/window.h"

namespace zizod {

/// The beginning of a small alchemy, which asks how it stands and shows nothing yet. While it is open, the resource
/// bar's "+" beside the gold leads nowhere.
class AlchemyMinPanel : public WindowBase {
public:
    AlchemyMinPanel() : WindowBase({.closeOutside = true}) {}

private:
    void build() override;
};

} // namespace zizod

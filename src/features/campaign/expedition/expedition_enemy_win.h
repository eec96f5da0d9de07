#pragma once

#include "messages/expedition.h"
#include "ui/window.h"
#include "views/ui20502.h"

namespace zizod {

/// Who holds a point of the expedition, and while he does, the button that fights him.
class ExpeditionEnemyWin : public Window<UI20502> {
public:
    explicit ExpeditionEnemyWin(int pointId) : Window({.closeOutside = true}), pointId_(pointId) {}

private:
    void build() override;
    void fill(const ExpeditionInfoDto& enemy);

    int pointId_;
};

} // namespace zizod

#pragma once

#include "controls/kept_list.h"
#include "messages/rival.h"
#include "ui/window.h"
#include "views/ui10283.h"

namespace zizod {

/// The best players of the ladder with their defence teams.
class ChallengeRankWin : public Window<UI10283> {
public:
    explicit ChallengeRankWin(std::vector<Ref<RivalPlayerDto>> top);

private:
    void build() override;

    std::vector<Ref<RivalPlayerDto>> top_;
    KeptList<RivalPlayerDto, UI10283_L_challengeRankItem> rows_;
};

} // namespace zizod

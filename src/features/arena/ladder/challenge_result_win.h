#pragma once

#include "controls/kept_list.h"
#include "messages/rival.h"
#include "ui/window.h"
#include "views/ui10281.h"

namespace zizod {

/// The player's last attacks and defences on the ladder, the newest on top.
class ChallengeResultWin : public Window<UI10281> {
public:
    /// The log as the server sends it, the oldest first.
    explicit ChallengeResultWin(std::vector<Ref<RivalLogDto>> log);

private:
    void build() override;

    std::vector<Ref<RivalLogDto>> log_;
    KeptList<RivalLogDto, UI10281_L_challengeResultItem> rows_;
};

} // namespace zizod

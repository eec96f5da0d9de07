#pragma once

#include "controls/kept_list.h"
#include "messages/qualifying.h"
#include "ui/window.h"
#include "views/ui10096.h"

namespace zizod {

/// The invitations to duels and bets that the player has got, to accept or refuse.
class PkInviteWin : public Window<UI10096> {
public:
    static void acceptDuel(const std::string& senderId);

private:
    using Row = UI10096_L_pk_PkInviteItem;

    void build() override;
    void fillRow(Row& row, const Ref<InviteBattleNotify>& invitation);

    KeptList<InviteBattleNotify, Row> list_;
};

} // namespace zizod

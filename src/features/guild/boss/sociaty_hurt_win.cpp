/*
 * Fills the board of damage to one boss from the ranks handed over at construction. The row type
 * adds the place and a tap to the shared damage row.
 */
#include "features/guild/boss/sociaty_hurt_win.h"

#include "controls/way_out.h"
#include "features/guild/hall/sociaty_member_info_win.h"

namespace zizod {
namespace {

struct RankRow : DamageRow<UI1003_L_sociaty_HurtRankItem> {
    explicit RankRow(const Ref<SociatyBossRankDto>& rank) : DamageRow(rank) {
        showPlace(*lbl_rank, rank->rank);
        ZeltVipPanel::getSelf(*this, lbl_name, rank);
        tap(this, [id = rank->playerId] {
            // A ranked player may no longer be in the member list, and then the tap does nothing.
            if (const auto member = SociatyData::getMemberById(id)) openWindow<SociatyMemberInfoWin>(member);
        });
    }
};

} // namespace

void SociatyHurtWin::build() {
    wayOut(view->btn_close, [this] { close(); });
    view->lbl_empty->visible(ranks_.empty());
    KeptList<SociatyBossRankDto, RankRow>(view->hurtList, RankRow::FLOW, {}, {}).show(ranks_);
}

} // namespace zizod

#pragma once

#include "features/guild/guild_parts.h"

namespace zizod {

/// A player with the bar of his damage to a boss, in either template that shows one.
template<class View> struct DamageRow : View {
    static constexpr Flow FLOW{.gapY = 8, .top = 8};

    explicit DamageRow(const Ref<SociatyBossRankDto>& rank) {
        this->name(rank->playerId);
        addHead(*this->roleContainer, rank->roleId, 0.84);
        this->lbl_name->text(rank->name);
        this->lbl_level->text(levelText(rank->lv));
        showShare(*this->hurtBar, *this->lbl_hurtValue, rank->damage, rank->damageLimit);
    }
};

/// The members by their damage to one boss. A tap on one opens his card.
class SociatyHurtWin : public GuildWindow<UI1003_L_sociaty_HurtRankWin> {
public:
    using Ranks = SociatyData::Rows<SociatyBossRankDto>;

    explicit SociatyHurtWin(Ranks ranks) : ranks_(std::move(ranks)) {}

private:
    void build() override;

    Ranks ranks_;
};

} // namespace zizod

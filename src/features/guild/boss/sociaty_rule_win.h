#pragma once

#include "features/guild/guild_parts.h"

namespace zizod {

/// The rules of a guild boss, and the prizes for the places of its damage board.
class SociatyRuleWin : public GuildWindow<UI1003_L_sociaty_RuleWin> {
public:
    using Bands = SociatyData::Rows<GeneralBossRankRewardDto>;

    SociatyRuleWin(std::string rules, Bands bands) : rules_(std::move(rules)), bands_(std::move(bands)) {}

private:
    void build() override;

    std::string rules_;
    Bands bands_;
};

} // namespace zizod

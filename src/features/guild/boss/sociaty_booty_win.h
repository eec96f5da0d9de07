#pragma once

#include "features/guild/boss/sociaty_hurt_win.h"

namespace zizod {

/// The spoils of one boss that wait to be allotted. The chairman picks one, a number and a member; others only look.
class SociatyBootyWin : public GuildWindow<UI1003_L_sociaty_BootyWin> {
public:
    using Spoil = Ref<SociatyBossRewardUnitDto>;

    /// Fetches the spoils, and opens if the owner still lives; `opened` runs then.
    static void openBootyWin(Scope& owner, int bossId, std::function<void()> opened = {});

    SociatyBootyWin(int bossId, std::vector<Spoil> spoils) : bossId_(bossId), first_(std::move(spoils)) {}

private:
    void build() override;
    void show(std::vector<Spoil> spoils);
    void pick(const Spoil& spoil);
    void chooseRecipient(const Spoil& spoil, int count);
    void allot(const Spoil& spoil, int count, const SociatyBossRankDto& recipient);

    int bossId_;
    std::vector<Spoil> first_;
    KeptList<SociatyBossRewardUnitDto, UI1003_L_sociaty_BootyItem> spoils_;
};

/// How many of a spoil are to be allotted.
class SpoilCountWin : public GuildWindow<UI1003_L_sociaty_BootyAllotWin> {
public:
    SpoilCountWin(Ref<PackUnitDto> unit, Callback<int> chosen) : unit_(std::move(unit)), chosen_(std::move(chosen)) {}

private:
    void build() override;

    Ref<PackUnitDto> unit_;
    Callback<int> chosen_;
};

/// Who is to get it: one of those who have struck the boss. It stays open when one is picked.
class RecipientWin : public GuildWindow<UI1003_L_sociaty_Booty2Win> {
public:
    using Picked = Callback<Ref<SociatyBossRankDto>>;

    RecipientWin(SociatyHurtWin::Ranks ranks, Picked picked) : ranks_(std::move(ranks)), picked_(std::move(picked)) {}

private:
    void build() override;

    SociatyHurtWin::Ranks ranks_;
    Picked picked_;
};

/// Who has got what, the newest first.
class AllotRecordWin : public GuildWindow<UI1003_L_sociaty_RecorkWin> {
public:
    using Lines = SociatyData::Rows<RewardAllotRecodeDto>;

    explicit AllotRecordWin(Lines lines) : lines_(std::move(lines)) {}

private:
    void build() override;

    Lines lines_;
};

} // namespace zizod

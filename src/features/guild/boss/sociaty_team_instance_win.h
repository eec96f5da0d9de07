#pragma once

#include "features/guild/guild_parts.h"

namespace zizod {

/// The guild's bosses, one to a page, each with its numbers, its clock and what can be done with it now.
class SociatyTeamInstanceWin : public GuildWindow<UI1003_L_sociaty_TeamInstanceWin> {
public:
    /// Fetches the bosses first.
    static void openTeamInstance();

    SociatyTeamInstanceWin() : GuildWindow(WindowStyle{}) {}

private:
    using Boss = Ref<SociatyBossDto>;

    void build() override;
    void wireButtons();
    void fillPage(Container& page, const SociatyBossDto& boss);
    void showBosses();
    void turnBy(int pages);
    void showArrows(int page);
    void showDetails();
    void showNumbers(const SociatyBossDto& boss);
    void showState(const SociatyBossDto& boss);
    void askToOpen(const Boss& boss);
    Boss bossAt(int page) const;

    KeptList<SociatyBossDto, Container> pages_;
    int page_ = -1; ///< The one that was shown last.
    Countdown clock_;
};

/// The chairman is about to open a boss whose spoils still wait: he allots them first, or opens it anyway.
class SpoilsFirstWin : public GuildWindow<UI1003_L_sociaty_BootySureWin> {
public:
    SpoilsFirstWin(int bossId, Callback<> openBoss)
        : GuildWindow(WindowStyle{}), bossId_(bossId), openBoss_(std::move(openBoss)) {}

private:
    void build() override;

    int bossId_;
    Callback<> openBoss_;
};

} // namespace zizod

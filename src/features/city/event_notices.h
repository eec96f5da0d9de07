#pragma once

#include "features/city/town.h"

namespace zizod {

/// The column of buttons at the city's left edge, one for each timed event that is open now, stacked upwards. It also
/// keeps the marks on the buildings of these events.
class EventNotices : public Container {
public:
    static constexpr auto PK_NAME = "PK_NAME", TITLE_MATCH_NAME = "TITLE_MATCH_NAME", CONTEST_NAME = "CONTEST_NAME",
                          WORLD_BOSS_NAME = "WORLD_BOSS_NAME", SOCIATY_BOSS_NAME = "SOCIATY_BOSS_NAME";

    explicit EventNotices(Ref<Town> town);

    /// Tournament and contest, from the records that are held.
    void showPvpNotices();
    void showBossNotices();
    /// Asks for the guild's bosses if they have changed; while the city is out of sight that waits.
    void followGuildBosses();

private:
    struct Notice;

    void show(const Notice& notice, bool open);
    void showUntil(const Notice& notice, bool open, int seconds, Task& timer, std::function<void()> refresh = {});
    void fetchPvpEvents();
    void showTitleMatchNotice();
    void showContestNotice();

    Ref<Town> town_;
    Task tournamentTimer_, contestTimer_;
    bool guildBossesChanged_ = false;
};

} // namespace zizod

/*
 * Keeps the set of lit red dots for the session and posts CHANGED when that set differs after a
 * change. Single changes and whole summaries both run as a step inside changeDots. Dots of opening
 * events share the set with the ordinary labels and are told apart by their numbers, which start
 * at 1000.
 */
#include "game/data/red_dots.h"

#include "base/text.h"
#include "game/data/pack_list_event.h"
#include "game/data/pet_team_data.h"
#include "messages/opening.h"
#include "shell/on.h"
#include "shell/records/player_info.h"
#include "shell/records/rows.h"
#include "shell/session.h"

#include <set>

namespace zizod {

namespace {

constexpr int FIRST_OPENING_EVENT = 1000;

struct Dots {
    void set(int label, bool on) {
        if (on) return void(lit.insert(label));
        lit.erase(label);
        // This one sums up the opening events.
        if (label == LabelDto::LabelEnum_CreateSystemParty) lit.erase(lit.lower_bound(FIRST_OPENING_EVENT), lit.end());
    }

    std::set<int> lit;
};

void changeDots(const std::function<void(Dots&)>& step) {
    auto& dots = Session::get<Dots>();
    // The sets are compared after the whole step, so a summary posts at most once, and not at all
    // if it clears dots and lights the same ones again.
    const auto before = dots.lit;
    step(dots);
    if (dots.lit != before) post(RedDots::CHANGED);
}

} // namespace

// Added as double, so a very large group can't overflow an int.
int RedDots::openingEvent(int group) { return toWhole(double{FIRST_OPENING_EVENT} + group); }

bool RedDots::lit(int label) { return Session::get<Dots>().lit.contains(label); }

void RedDots::set(int label, bool on) {
    changeDots([=](Dots& dots) { dots.set(label, on); });
}

void RedDots::keep(const PlayerSummaryDto& summary, bool atLogin) {
    changeDots([&](Dots& dots) {
        if (atLogin) dots.lit.clear();
        // Labels go before events: if the summing label is off but group 3 has a change, 1003 is
        // lit afterwards. The other way round it would be wiped.
        for (const auto& label : itemsOf<LabelDto>(summary.labels)) dots.set(label->labelType, label->hasChange);
        for (const auto& event : itemsOf<CreateServerPartySummaryDto>(summary.createServerPartySummary))
            dots.set(openingEvent(event->group), event->hasChange);
    });
}

void RedDots::follow(Scope& owner, std::function<void()> step) {
    nowAndOn(owner,
             {CHANGED, PackListEvent::BACK_UPDATED, PlayerInfo::WEALTH_NOTIFY, PlayerInfo::EXP_NOTIFY,
              PlayerInfo::DAY_COUNTS_CHANGED, PetTeamData::TEAM_FAST_JOIN, PetTeamData::TEAM_LEAVE},
             std::move(step));
}

} // namespace zizod

#pragma once

#include "features/activities/data/party_group_struct.h"
#include "game/data/red_dots.h"
#include "messages/activity.h"
#include "messages/opening.h"
#include "messages/player.h"

#include <map>

namespace zizod {

/// What the city and the activity screens share: the first top-up pack, the bonfire and the server-opening event.
class ActivityDatas {
public:
    /// The server-opening groups that have been opened, by their number.
    static std::map<int, PartyGroupStruct>& groupDict();
    /// The status of the server-opening event has been fetched since the last login.
    static bool& getFlag();
    /// Stamina is known to wait at the bonfire.
    static bool& hasPower();

    static Ref<FristPayPackDto> fristPayPackDto();
    /// Fetches the first top-up pack, sets its red dot and posts `RedDots::FIRSTPAY_UPDATE`.
    static void getFirstPayInfo();

    // What the server pushes.
    static void labelChanged(Ref<LabelDto> label);
    static void rewardReady(Ref<PartyRewardNotify> push);
    static void UpdateServerPartyMiniDto(Ref<CreateServerPartyMiniDto> progress);
    /// The server-opening reward that the server has pushed last.
    static Ref<CreateServerPartyRewardNotify>& newServerOpenReward();
};

} // namespace zizod

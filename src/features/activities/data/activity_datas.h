#pragma once

#include "base/scope.h"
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
    /// The values of `FristPayPackDto::fristPayStatus`.
    enum FirstPay { firstPayUnpaid, firstPayClaimable, firstPayCollected };

    /// The server-opening groups that have been opened, by their number.
    static const std::map<int, PartyGroupStruct>& groupDict();
    /// Keeps a group that has been fetched, if it is enabled.
    static void keepGroup(const CreateServerPartyDto& group);
    /// Enters a task's new status, sets the group's red dot and posts `RedDots::SERVER_OPEN_UPDATE`.
    static void updateCreateServerPartyStatus(int group, int id, int tag, int day, int status);

    /// Stamina is known to wait at the bonfire.
    static bool hasPower();
    static void keepBonfire(const BonfireInfoDto& fire);

    static Ref<FristPayPackDto> fristPayPackDto();
    /// Fetches the first top-up pack, sets its red dot and posts `RedDots::FIRSTPAY_UPDATE`.
    static void getFirstPayInfo(Callback<> done = {});
    /// The same unless the pack is held; `done` then runs at once.
    static void getFirstPayData(Callback<> done);
    /// Drops the pack, so that whoever needs it fetches it again.
    static void firstPayClaimed();

    // What the server pushes.
    static void labelChanged(Ref<LabelDto> label);
    static void rewardReady(Ref<PartyRewardNotify> push);
    static void UpdateServerPartyMiniDto(Ref<CreateServerPartyMiniDto> progress);
    static void serverOpenRewardReady(Ref<CreateServerPartyRewardNotify> push);
    /// The server-opening reward that the server has pushed last.
    static Ref<CreateServerPartyRewardNotify> newServerOpenReward();
};

} // namespace zizod

#pragma once

#include "base/scope.h"
#include "features/activities/data/party_group_struct.h"
#include "messages/activity.h"
#include "messages/opening.h"
#include "messages/player.h"

#include <map>

namespace zizod {

/// What the city and the activity screens share: the first top-up pack and the server-opening event.
class ActivityDatas {
public:
    /// An opening event's days, tasks or times have changed.
    static constexpr auto SERVER_OPEN_UPDATE = "server_open_update";
    static constexpr auto FIRSTPAY_UPDATE = "firstPay_update";

    /// The server-opening groups that have been opened, by their number.
    static const std::map<int, PartyGroupStruct>& groupDict();
    /// Keeps a group that has been fetched, if it is enabled.
    static void keepGroup(const CreateServerPartyDto& group);
    /// Enters a task's new status.
    static void updateCreateServerPartyStatus(int group, int id, int tag, int day, int status);

    static Ref<FristPayPackDto> fristPayPackDto();
    /// Fetches the first top-up pack.
    static void getFirstPayInfo(Callback<> done = {}, std::string loadingText = "兑换");
    /// The same unless the pack is held; `done` then runs at once.
    static void getFirstPayData(Callback<> done);
    /// A payment is booked outside the game, and only the red dot tells of it: then the pack is fetched again.
    static void notePayment();
    /// Drops the pack, so that whoever needs it fetches it again.
    static void firstPayClaimed();

    static void UpdateServerPartyMiniDto(const CreateServerPartyMiniDto& progress);
    /// The events' wares light a dot only while the player can pay them.
    static void wealthChanged();
    /// They are fetched again whenever their page is opened.
    static void forgetGroups();
};

/// Takes an opening event's progress.
struct ServerOpenMiniProcessor {
    static void process(Ref<CreateServerPartyMiniDto> push);
    /// The last push; none before the first.
    static Ref<CreateServerPartyMiniDto> sNotify();
};

/// Takes the news that a task of an opening event can be claimed.
struct ServerOpenProcessor {
    static void process(Ref<CreateServerPartyRewardNotify> push);
    static Ref<CreateServerPartyRewardNotify> sNotify();
};

} // namespace zizod

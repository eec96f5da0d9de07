#pragma once

#include "messages/player.h"
#include "shell/notification.h"

#include <string>

namespace zizod {

/// Who is signing in, as the channel kit found out. A reconnection logs in again with it.
struct LoginVO {
    std::string id;         ///< The role's id, once it has logged in or was created.
    uint32_t serviceid = 0; ///< The game service picked in the service chooser.
    std::string accountId;
    std::string comefrom = "corvane"; ///< The channel that the account comes from.
    std::string loginInfo;            ///< A JSON text made by the channel kit.
    std::string nickName;             ///< The name that the channel offers for a new role.
};

/// The signed-in player: the server's record of them, which only the functions here change, and the login data.
class PlayerInfo {
public:
    static constexpr auto WEALTH_NOTIFY = "wealth_notify";
    static constexpr auto EXP_NOTIFY = "exp_notify";
    static constexpr auto UPDATA_ARENAPOINT = "updata_arenaPoint";
    static constexpr auto STRENGTH_NOTIFY = "strength_notify";
    static constexpr auto UPDATE_FASHION = "UPDATE_FASHION";
    /// Carries the change of power, which is 0 when a screen only asks for a redraw.
    static constexpr Notification<int> CAPABILITY_NOTIFY{"CAPABILITY_NOTIFY"};
    static constexpr auto SHENGE_NOTIFY = "SHENGE_NOTIFY";
    static constexpr auto NAME_CHANGED = "NAME_CHANGED";
    /// What is counted for a day: bought stamina and free fosterings of fate weapons.
    static constexpr auto DAY_COUNTS_CHANGED = "DAY_COUNTS_CHANGED";

    /// None before the login.
    static Ref<const ZizodPlayerDto> playerDto();
    /// Takes the record of a login, tells the channel kit about the role and posts `STRENGTH_NOTIFY`.
    static void playerDto(Ref<ZizodPlayerDto> player);
    static LoginVO& loginVO();
    /// The local store's key for something of the player's own: others may play on the same machine.
    static std::string ownKey(const std::string& key);

    // Each of these posts what has changed, and does nothing before the login.
    static void update(const WealthNotify& push);
    static void update(const ExpNotify& push);
    static void update(const StrengthNotify& push);
    static void update(const CapabilityNotify& push);
    /// Takes only what is counted for a day.
    static void updateDayCounts(const ZizodPlayerDto& record);
    static void rename(const std::string& name);
    static void wear(int fashionId);
    static void countBoughtStrength();
    static void useFreeFosterings(int times);

    // The holders that call these tell who listens.
    static void vip(Ref<VipDto> level);
    /// What he has paid towards the next level.
    static void buyPoint(int points);
    static void guild(const std::string& id);
    static void finishLessons(int group);
    static void battle(Ref<AbstractBattleDto> state);
    /// The player has been led back to the contest that the server had counted them into.
    static void resumeContest();

    /// The player's level; 0 before the login.
    static int level();
    /// The VIP level as the player sees it, which is the VIP record's id less 1.
    static int vipLevel();

    /// The server's clock in milliseconds since 1970: its time at the login and what has passed since.
    static int64_t getCurTime();
    /// Says that the next stamina point comes so many milliseconds from now, and posts `STRENGTH_NOTIFY`.
    static void saveStrengthTime(int milliseconds);
    /// Whole seconds until the next stamina point.
    static int getStrengthLeftTime();

    /// Forgets the player and with them the whole session, before somebody signs in anew.
    static void reset();
};

} // namespace zizod

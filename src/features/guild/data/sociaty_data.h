#pragma once

#include "display/countdown.h"
#include "game/data/fetched.h"
#include "messages/guild.h"
#include "messages/world_boss.h"
#include "rules/guild_rules.h"
#include "shell/notification.h"

namespace zizod {

/// A reward box on the feast's bar of happiness.
struct FeastBox {
    int threshold = 0;
    bool reached = false, claimed = false;

    bool claimable() const { return reached && !claimed; }
};

/// The player's guild with its bosses and feast, or the guilds that a player without one can join. All requests about
/// guilds are sent here; a `done` runs when the reply has been stored, and not after a failure.
class SociatyData {
public:
    template<class Row> using Rows = std::vector<Ref<Row>>;
    template<class Row> using WithRows = Callback<Rows<Row>>;

    /// The own guild has changed, or the player has joined or left one.
    static constexpr auto CHANGE_SOCIATY = "CHANGE_SOCIATY";
    /// With the id of the applicant who was accepted.
    static constexpr Notification<std::string> RATIFY_JOIN{"RATIFY_JOIN"};
    static constexpr auto OPEN_BOSS = "OPEN_BOSS";
    static constexpr auto UPDATE_SOCIATY_TEAMINSTANCE = "UPDATE_SOCIATY_TEAMINSTANCE";
    static constexpr auto BOOTY_SUCCESS = "BOOTY_SUCCESS";
    /// The player has had a drink or opened a box, or a new feast has begun.
    static constexpr auto UPDATE_MY_SOCIATY = "UPDATE_MY_SOCIATY";

    // Membership.
    static bool hasSociaty();
    static Ref<SociatyDto> mySociaty();
    static Rows<SociatyMemberDto> members();
    static Ref<SociatyMemberDto> getMemberById(const std::string& id);
    /// The player's own record among the members, if it is there.
    static Ref<SociatyMemberDto> myMember();
    /// None without that record.
    static GuildRights myRights();
    static std::string getPositionName(int post);
    static const Fetched<SociatyDto>& sociatyList();
    static Ref<SociatyDto> getSociatyInfo(const std::string& id);
    /// Those of the list whose name contains the text.
    static Rows<SociatyDto> searchSociaty(const std::string& text);
    static const Rows<SociatyApplyJoinDto>& sociatyApplyList();
    static const Fetched<SociatyTrainerDto>& tarinerList();

    /// The server has told which guild is the player's own; empty for none.
    static void belongTo(const Ref<SociatyDto>& guild);
    /// Fetches the list of guilds unless it is held.
    static void requestSociaty(bool isClear = false, Callback<> done = {});
    /// Fetches it anew, and keeps what is held until then.
    static void renewSociatyList(Callback<> done);
    /// Fetches the player's own guild, which makes an accepted applicant a member.
    static void requestSociatyById(Callback<> done = {});
    /// Applies to a guild of the list.
    static void addSociaty(const std::string& id, Callback<> done = {});
    static void applyList(Callback<> done = {});
    static void changeNotice(const std::string& text, Callback<> done = {});
    static void getTarinerList(Callback<> done = {});
    // These post `CHANGE_SOCIATY`.
    /// Fetches the player's own guild for who shows it already. If that fails, it happens again by itself.
    static void renewGuild();
    static void createSociaty(const std::string& name, int icon, Callback<> done = {});
    static void ratifyJoin(const std::string& id);
    static void changeMaster(const std::string& id);
    static void changePost(const std::string& id, int post);
    static void outSociaty(const std::string& id);
    static void quitSociaty();
    static void disband();

    // The feast. Drinks and claims post `UPDATE_MY_SOCIATY`.
    static Ref<SociatyDrinkDto> drinkDto();
    /// What the feast offers of that drink.
    static Ref<DrinkRecordDto> getRecordById(int id);
    static std::vector<FeastBox> feastBoxes();
    static Rows<PackUnitDto> getHappyDataByValue(int threshold);

    static void requestDrinkInfo(Callback<> done = {});
    /// The same for who shows it already. Posts `UPDATE_MY_SOCIATY`.
    static void renewFeast(Callback<> done);
    static void requestDrink(int id, Callback<> done = {});
    static void requestDrinkReward(int threshold, Callback<> done = {});

    // Bosses.
    static const Fetched<SociatyBossDto>& sociatyBossList();
    static Ref<SociatyBossDto> getBossDataById(int bossId);
    /// Of its preparation or of its fight, counted from when its record came.
    static Remaining timeLeft(const SociatyBossDto& boss);

    /// Fetches them and posts `UPDATE_SOCIATY_TEAMINSTANCE`. If that fails, and whenever a preparation or a fight has
    /// ended, it happens again by itself.
    static void requestBoss(Callback<> done = {});
    static void openBoss(int bossId, Callback<> done = {});
    static void inspireBoss(int bossId, Callback<> done = {});
    static void requestHurtRankById(int bossId, WithRows<SociatyBossRankDto> done);
    static void ruleReward(int bossId, WithRows<GeneralBossRankRewardDto> done);
    static void requestBooty(int bossId, WithRows<SociatyBossRewardUnitDto> done);
    /// `done` gets the spoils that are left. Posts `BOOTY_SUCCESS`.
    static void allotBooty(int bossId, int unitId, int count, const std::string& playerId,
                           WithRows<SociatyBossRewardUnitDto> done);
    static void requestBootyRecord(WithRows<RewardAllotRecodeDto> done);

    /// Somebody else has changed the guild: shows the server's text and fetches what has changed.
    static void changed(Ref<SociatyNotify> push);
    /// After a lost link, which may have cost such pushes: fetches anew what screens may be showing.
    static void catchUp();

private:
    static void leftFor(const Ref<ListDto>& otherGuilds);
    static void beWithoutGuild();
    static void forgetFeast();
    static void forgetBosses();
};

} // namespace zizod

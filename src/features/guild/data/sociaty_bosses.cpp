/*
 * Keeps the guild's boss list for the session and sends the requests about bosses. An upkeep
 * renews the list once a preparation or a fight has run out, and keepBosses stores the reply and
 * announces it by a message. Opening and inspiring alter the stored list directly. Ranks, rewards
 * and spoils are not stored but go straight to the caller's callback.
 */
#include "features/guild/data/sociaty_data.h"

#include "connector/actions/sociaty_action.h"
#include "game/gain.h"
#include "shell/on.h"
#include "shell/records/rows.h"

namespace zizod {

namespace {

/// The page shows zero for so long.
constexpr Ms AFTER_ZERO{2000};

// Declared ahead because the upkeep below names them, while their bodies need bosses().
void keepBosses(const Ref<ListDto>& reply);
bool anyHasTurned();

struct GuildBosses {
    Fetched<SociatyBossDto> list;
    Upkeep<ListDto> upkeep{{.request = SociatyAction::sociatyBossList(),
                            .keep = keepBosses,
                            .isOver = anyHasTurned,
                            .isNeeded = SociatyData::hasSociaty}};
};

GuildBosses& bosses() { return Session::get<GuildBosses>(); }

void keepBosses(const Ref<ListDto>& reply) {
    bosses().list = itemsOf<SociatyBossDto>(reply);
    post(SociatyData::UPDATE_SOCIATY_TEAMINSTANCE);
}

/// His preparation or his fight has ended.
bool hasTurned(const Ref<SociatyBossDto>& boss) {
    if (boss->state != SociatyBossDto::SociatyBossState_Plan && boss->state != SociatyBossDto::SociatyBossState_Opening)
        return false;
    // Moving the start on by two seconds delays the renewal: a boss with 10 seconds at receipt
    // counts as turned after 12. One that arrived with no seconds left gets no such delay.
    Remaining time = SociatyData::timeLeft(*boss);
    if (time.seconds > 0) time.since += AFTER_ZERO;
    return time.left() == 0;
}

bool anyHasTurned() { return bosses().list && std::ranges::any_of(*bosses().list, hasTurned); }

template<class Row> void askRows(Request<ListDto> request, const char* text, SociatyData::WithRows<Row> done) {
    // The request is tied to the session; a window that asks is guarded by the scope in its own
    // callback.
    ask(request, text).then(Session::scope(), [done](ListDto& reply) { done.once(reply.itemsOf<Row>()); });
}

} // namespace

const Fetched<SociatyBossDto>& SociatyData::sociatyBossList() { return bosses().list; }

Ref<SociatyBossDto> SociatyData::getBossDataById(int bossId) {
    return bosses().list ? firstWith(*bosses().list, &SociatyBossDto::bossId, bossId) : nullptr;
}

Remaining SociatyData::timeLeft(const SociatyBossDto& boss) {
    // Every state but preparation reads openingTime, so the result has a meaning only for a boss
    // that prepares or fights. Callers check that first.
    const bool preparing = boss.state == SociatyBossDto::SociatyBossState_Plan;
    return {preparing ? boss.planTime : boss.openingTime, boss.received};
}

void SociatyData::forgetBosses() {
    bosses().list.reset();
    // An open page answers this by showing an empty list.
    post(UPDATE_SOCIATY_TEAMINSTANCE);
}

void SociatyData::requestBoss(Callback<> done) { bosses().upkeep.fetch("公会boss列表", std::move(done)); }

void SociatyData::openBoss(int bossId, Callback<> done) {
    const auto keep = [](const Ref<SociatyBossDto>& boss) {
        // The list may have been dropped while the request was under way.
        if (bosses().list) replaceBy(&SociatyBossDto::bossId, *bosses().list, boss);
    };
    fetchInto(SociatyAction::openSociatyBoss(bossId), "开启公会boss", keep, std::move(done));
}

void SociatyData::inspireBoss(int bossId, Callback<> done) {
    const auto keep = [bossId](const Ref<PetOrItemDto>& paid) {
        stow(paid);
        // Marks the stored record, so that a window opened from it later shows the boss as
        // inspired. The boss may have left the list by now.
        if (const auto boss = getBossDataById(bossId)) boss->inspire = true;
    };
    fetchInto(SociatyAction::inspire(bossId), "鼓舞公会boss", keep, std::move(done));
}

void SociatyData::requestHurtRankById(int bossId, WithRows<SociatyBossRankDto> done) {
    askRows(SociatyAction::bossRank(bossId), "boss伤害排名", std::move(done));
}

void SociatyData::ruleReward(int bossId, WithRows<GeneralBossRankRewardDto> done) {
    askRows(SociatyAction::bossRankRewards(bossId), "公会Boss奖励", std::move(done));
}

void SociatyData::requestBooty(int bossId, WithRows<SociatyBossRewardUnitDto> done) {
    askRows(SociatyAction::bossRewardList(bossId), "战利品", std::move(done));
}

void SociatyData::allotBooty(int bossId, int unitId, int count, const std::string& playerId,
                             WithRows<SociatyBossRewardUnitDto> done) {
    ask(SociatyAction::allotBossBooty(bossId, unitId, count, playerId), "分配战利品").apply([done](ListDto& reply) {
        // The caller gets the remaining spoils first; the message then makes an open boss page
        // request its list again.
        done.once(reply.itemsOf<SociatyBossRewardUnitDto>());
        post(BOOTY_SUCCESS);
    });
}

void SociatyData::requestBootyRecord(WithRows<RewardAllotRecodeDto> done) {
    askRows(SociatyAction::allotRewardRecord(), "战利品分配记录", std::move(done));
}

} // namespace zizod

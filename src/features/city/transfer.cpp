#include "features/city/transfer.h"

#include "base/text.h"
#include "connector/actions/bet_pvp_action.h"
#include "connector/actions/team_battle_action.h"
#include "connector/ask.h"
#include "features/arena/data/title_match_data.h"
#include "features/campaign/data/instance_data.h"
#include "features/campaign/data/team_battle_datas.h"
#include "features/chat/data/chat_event.h"
#include "features/city/openers.h"
#include "game/data/transfer_event.h"
#include "game/gates.h"
#include "game/price.h"
#include "messages/store.h"
#include "shell/on.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "shell/session.h"
#include "ui/notice.h"
#include "ui/tip_win.h"

#include <algorithm>

namespace zizod {
namespace {

struct Route {
    const char* code;
    Feature feature;
    std::optional<int> index = {}; ///< None: the event's parameter.
    bool highlight = false;
};

const Route routes[] = {
    {TransferEvent::GO_TO_SPECIAL, Feature::stage},
    {TransferEvent::GO_TO_LOGING_REWARD_WIN, Feature::signIn},
    {TransferEvent::GO_TO_SEARCH, Feature::draws},
    {TransferEvent::GO_TO_STORE_MYSTERIOUS, Feature::limitedStores, OccultStoreDto::StoreGroup_Occult},
    {TransferEvent::GO_TO_STORE_ARENAPOINT, Feature::limitedStores, OccultStoreDto::StoreGroup_Rival},
    {TransferEvent::GO_TO_STORE_MEDAL, Feature::limitedStores, OccultStoreDto::StoreGroup_Medal},
    {TransferEvent::GO_TO_STORP_UNION, Feature::limitedStores, OccultStoreDto::StoreGroup_Sociaty},
    {TransferEvent::GO_TO_STORP_DISOUNTABLE, Feature::limitedStores, OccultStoreDto::StoreGroup_Discount},
    {TransferEvent::GO_TO_STORE_DISTENT, Feature::limitedStores, OccultStoreDto::StoreGroup_Expedition},
    {TransferEvent::GO_TO_ALCHEMY, Feature::alchemy},
    {TransferEvent::GO_TO_CHALLENGE, Feature::rivalLadder},
    {TransferEvent::GO_TO_FUMO, Feature::enchanting},
    {TransferEvent::GO_TO_HERO, Feature::heroes},
    {TransferEvent::GO_TO_STORE, Feature::shop},
    {TransferEvent::GO_TO_VIP, Feature::vip},
    {TransferEvent::GO_TO_FIRST_RECHARGE, Feature::firstTopUp, 0, true},
    {TransferEvent::GO_TO_EXPEDITION, Feature::expedition},
    {TransferEvent::GO_TO_PK, Feature::pvp},
};

bool isPassed(int stageId) {
    const auto stage = InstanceData::getInstanceById(stageId);
    return stage && stage->pass;
}

void gotoInstanceById(TransferEvent& event) {
    const auto stage = event.instanceDto ? InstanceData::getInstanceById(event.instanceDto->id) : nullptr;
    if (!stage) return;
    if (std::ranges::none_of(wholeNumbers(stage->preInstanceId, ','), isPassed)) return red("副本还没开启");
    openFeature(Feature::stage, {.index = stage->id, .highlight = true});
}

void onWorldInvite(ChatEvent& link) {
    const std::string roomId = link.param["roomId"].toText();
    if (roomId.empty()) return;
    if (TeamBattleDatas::haveTeamDto()) return red("你已拥有自己房间");
    if (!levelReached(GameInfo::config().TEAM_BATTLE_LEVEL_LIMIT, "{0}级开启诸神之战")) return;
    ask(TeamBattleAction::joinTargetTeamRoom(roomId), "获取组度信息").then(Session::scope(), [](HaveTeamDto& room) {
        openFeature(Feature::teamRoom, {.record = &room});
    });
}

struct Bet {
    int roomId, stake;
    std::string inviter;
};

void accept(const Bet& bet) {
    if (!canPay(diamonds(bet.stake), {.text = "钻石不足"})) return;
    const auto invitation = make<InviteBattleNotify>();
    invitation->roomId = bet.roomId;
    invitation->sender = make<BattleMemberDto>();
    invitation->sender->id = bet.inviter;
    openFeature(Feature::betFormation, {.record = invitation});
}

void offer(const Bet& bet) {
    TipWin::confirm(gettext("本次PK需要{0}钻石，是否接受？", bet.stake),
                    Callback<>(Session::scope(), [bet] { accept(bet); }),
                    Callback<>(Session::scope(), [bet] { TitleMatchData::handleInviteBattle(bet.inviter, false); }),
                    {.label = gettext("接受")}, {.label = gettext("拒绝")});
}

void onBetPkInvite(ChatEvent& link) {
    // Another player's client wrote the link.
    const Bet bet{toWhole(link.param["roomId"].toText(), -1), toWhole(link.param["betValue"].toText()),
                  link.param["playerID"].toText()};
    if (bet.roomId < 0 || bet.stake <= 0 || bet.inviter.empty()) return;

    if (!vipReached(GameInfo::config().CONTEST_1VS1_VIP_LIMIT, "Vip{0}开放功能！")) return;
    if (!levelReached(GameInfo::config().LV_LIMIT_12, "{0}级精英PK赛")) return;
    if (bet.inviter == PlayerInfo::playerDto()->id) return red("不能加入自己的PK邀请");
    ask(BetPvpAction::beforeJoin(bet.roomId), "加入Pk精英賽前检查房间").then(Session::scope(), [bet] { offer(bet); });
}

} // namespace

void Transfer::listen(Scope& owner) {
    const auto answer = [&owner](const char* name, Step<Event> step) {
        on(owner, name, [step](Event& event) {
            if (PlayerInfo::playerDto()) step(event);
        });
    };
    for (const Route& route : routes)
        answer(route.code, [&route](TransferEvent& event) {
            openFeature(route.feature, {.index = route.index.value_or(event.param), .highlight = route.highlight});
        });
    answer(TransferEvent::GO_TO_INSTANCE, [](TransferEvent& event) { gotoInstanceById(event); });
    for (const auto name : {ChatEvent::TEAM_BATTLE_WORLD_INVITE, ChatEvent::TEAM_BATTLE_FRIEND_INVITE})
        answer(name, [](ChatEvent& link) { onWorldInvite(link); });
    answer(ChatEvent::BET_PK_FRIEND_INVITE, [](ChatEvent& link) { onBetPkInvite(link); });
}

} // namespace zizod

#include "connector/actions/data_cache_action.h"
#include "connector/actions/login_action.h"
#include "messages/opening.h"
#include "practice/answers.h"
#include "practice/answers/nickname.h"

namespace zizod::practice {
namespace {

using Text = const std::string&;

Ref<RoleDto> getAccount(Visit& visit, Text name, Text /*server*/, Text /*clientInfo*/) {
    const auto role = make<RoleDto>();
    role->accountId = name;
    if (const auto account = visit.accounts.find(name)) {
        role->id = account->player->id;
        role->grade = account->player->grade;
        role->nickname = account->player->nickname;
    }
    return role;
}

Ref<ZizodPlayerDto> enter(Visit& visit, const Ref<Account>& account) {
    visit.loggedIn = account;
    visit.passTime();
    return account->player;
}

Ref<ZizodPlayerDto> createPlayer(Visit& visit, Text name, Text nickname, int roleId, Text /*ip*/, Text server,
                                 Text /*channel*/, Text /*clientInfo*/) {
    if (visit.accounts.find(name)) throw Refusal(Errors::ACCOUNT_EXIST, "该账号已有角色");
    checkNickname(visit, nickname);
    const auto& looks = visit.world.tables().playerRoles;
    const auto look = std::ranges::find(looks, roleId, &StaticPlayerRole::id);
    if (look == looks.end() || (*look)->type != StaticPlayerRole::RoleType_INIT)
        throw Refusal(Errors::FASHION_IS_NULL, "没有这个形象");

    const auto account = visit.accounts.create(name, nickname, roleId);
    account->player->serverId = server;
    return enter(visit, account);
}

Ref<ZizodPlayerDto> login(Visit& visit, Text id, Text name, Text /*ip*/, Text /*clientInfo*/) {
    const auto account = visit.accounts.find(name);
    if (!account || account->player->id != id) throw Refusal(Errors::PLAYER_NOT_EXIST, "角色不存在");
    return enter(visit, account);
}

bool hasRedDot(Visit& visit, int label) {
    const auto reached = [&](int gate) { return visit.player().grade >= gate; };
    switch (label) {
    case LabelDto::LabelEnum_Mail: return !visit.kept<ListDto>("/mail/listMails").items.empty();
    case LabelDto::LabelEnum_SignIn:
        return std::ranges::count(visit.kept<LogonRewardDto>("/login/logonRewardDtos").rewards,
                                  DayRewardDto::RewardStatus_Enable, &DayRewardDto::rewardStatus);
    case LabelDto::LabelEnum_Rival: return reached(visit.config().LV_LIMIT_9);
    case LabelDto::LabelEnum_Expedition: return reached(visit.config().EXPEDITION_OPEN_LEVEL_LIMIT);
    default: return false;
    }
}

Ref<PlayerSummaryDto> playerSummary(Visit& visit, bool /*login*/) {
    const auto summary = make<PlayerSummaryDto>();
    summary->godsoul = visit.account().soul;
    summary->labels = make<ListDto>();
    for (int type = LabelDto::LabelEnum_Mail; type <= LabelDto::LabelEnum_Dovrel; ++type) {
        const auto label = make<LabelDto>();
        label->labelType = type;
        label->hasChange = hasRedDot(visit, type);
        summary->labels->items.push_back(label);
    }
    summary->createServerPartySummary = make<ListDto>();
    for (const Value& status : visit.world.ready("/createserverparty/createServerPartyStatus").items()) {
        const auto group = make<CreateServerPartySummaryDto>();
        group->group = status["group"].whole();
        summary->createServerPartySummary->items.push_back(group);
    }
    return summary;
}

} // namespace

void answerLogin(Answers& answers) {
    answers.on(DataCacheAction::getData, [](Visit& visit) { return make<DataCacheDto>(visit.world.tables()); });
    answers.on(LoginAction::getAccount2, getAccount);
    answers.on(LoginAction::createPlayer2, createPlayer);
    answers.on(LoginAction::login2, login);
    answers.on(LoginAction::playerSummary, playerSummary);
}

} // namespace zizod::practice

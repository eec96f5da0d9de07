/*
 * Holds the session's god soul record, asks the server for it on request, and answers from it
 * which fashions are owned and worn. Whatever replaces or extends the list of owned fashions ends
 * in `endFashions`, which drops those that have run out and sets one timer for the next. The
 * record may not have come yet, so the functions that look into it check for it first.
 */
#include "features/growth/data/shenmo_data_model.h"

#include "connector/actions/god_soul_action.h"
#include "connector/ask.h"
#include "platform/loop.h"
#include "rules/god_soul.h"
#include "shell/on.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "shell/records/rows.h"
#include "shell/session.h"

#include <algorithm>
#include <optional>

namespace zizod {
namespace {

using Fashions = std::vector<Ref<FashionInfoDto>>;

/// None for a fashion that is the player's for good.
std::optional<Ms> timeLeft(const FashionInfoDto& fashion) {
    if (fashion.time <= 0) return {};
    // `time` counts seconds from `received`: 60 seconds received at second 10 leave 25 at second
    // 45. Zero or less means that it is over.
    return fashion.received + std::chrono::seconds(fashion.time) - Loop::get().now();
}

} // namespace

ShenmoDataModel::State& ShenmoDataModel::own() { return Session::get<State>(); }

void ShenmoDataModel::requestGodSoulInfo() {
    // The order matters: with the record here, the flag stays untouched; otherwise the first call
    // sets it and later ones return. A failure clears it, so that the next call can ask again.
    if (own().info || std::exchange(own().isCalling, true)) return;
    ask(GodSoulAction::getGodSoulInfo(), "获取神魔数据")
        .then(Session::scope(), [](GodSoulInfoDto& reply) { onGedSoulInfoCallback(&reply); })
        .failed(Session::scope(), [] { own().isCalling = false; });
}

void ShenmoDataModel::onGedSoulInfoCallback(Ref<GodSoulInfoDto> reply) {
    own().isCalling = false;
    // The record is stored before the event is posted, so listeners already find it.
    fostered(std::move(reply));
    post(GOD_SOUL_DATA_COMPLETE);
}

void ShenmoDataModel::fostered(Ref<GodSoulInfoDto> reply) {
    own().info = std::move(reply);
    endFashions();
}

Ref<PackUnitDto> ShenmoDataModel::getShengeDto() {
    if (!own().info) return {};
    auto costs = itemsOf<PackUnitDto>(own().info->upLvPay);
    // Gold is taken out first; of what remains the last entry counts, and a price in gold alone
    // gives none.
    std::erase_if(costs, [](const auto& cost) { return cost->staticId == GameInfo::MONEY_ID; });
    return costs.empty() ? nullptr : costs.back();
}

bool ShenmoDataModel::isShenmoLvMax() { return own().info && isHighest(*own().info); }

Ref<StaticPlayerRole> ShenmoDataModel::Fashion() {
    return own().info ? GameInfo::instance().getFashionById(own().info->inFashionId) : nullptr;
}

bool ShenmoDataModel::isMyFashion(int id) { return Fashion() && Fashion()->id == id; }

std::vector<Ref<StaticPlayerRole>> ShenmoDataModel::StaticFashions() {
    const auto player = PlayerInfo::playerDto();
    const auto& roles = GameInfo::instance().staticPlayerRoleDic;
    const auto own = player ? roles.row(player->roleId) : nullptr;
    std::vector<Ref<StaticPlayerRole>> fashions;
    // Without a player record or a row for his role there is no gender to compare, and the list
    // stays empty.
    for (const auto& [id, role] : roles)
        if (own && role->gender == own->gender) fashions.push_back(role);
    return fashions;
}

Ref<FashionInfoDto> ShenmoDataModel::findFashionById(int id) {
    return own().info ? firstWith(itemsOf<FashionInfoDto>(own().info->fashionInfos), &FashionInfoDto::id, id) : nullptr;
}

Ref<StaticPlayerRole> ShenmoDataModel::findStaticPlayerRoleById(int id) {
    return findFashionById(id) ? firstWith(StaticFashions(), &StaticPlayerRole::id, id) : nullptr;
}

FashionBonus ShenmoDataModel::getAllFashionParam() {
    FashionBonus bonus;
    for (const auto& fashion : StaticFashions()) {
        if (!findFashionById(fashion->id)) continue;
        bonus.attack += fashion->attack;
        bonus.hp += fashion->hp;
        bonus.armor += fashion->armor;
        bonus.backHp += fashion->backHp;
    }
    return bonus;
}

void ShenmoDataModel::updateFashionTime(const PackRoleDto& unit) {
    if (!own().info || !unit.role) return;
    // A record can come without a list, and the new fashion needs one to be added to.
    if (!own().info->fashionInfos) own().info->fashionInfos = make<ListDto>();
    auto owned = findFashionById(unit.role->id);
    if (!owned) {
        owned = make<FashionInfoDto>();
        own().info->fashionInfos->items.emplace_back(owned);
    }
    // New and known fashions take the same path, so a renewal overwrites the old time instead of
    // adding a second entry. The timer is then set anew, as the next end may have moved.
    owned->id = unit.role->id;
    owned->time = unit.time;
    owned->received = unit.received;
    endFashions();
}

void ShenmoDataModel::bought(const BuyFashionDto& reply) {
    if (!own().info) return;
    own().info->fashionInfos = reply.fashionInfos;
    own().info->inFashionId = reply.inFashionId;
    endFashions();
}

void ShenmoDataModel::fashionChanged(const ChangeFashionDto& change) {
    if (own().info) own().info->inFashionId = change.inFashionId;
    // Goes by the id set just above: a look that the static table knows is put on, otherwise only
    // the event is posted.
    if (Fashion())
        PlayerInfo::wear(change.inFashionId);
    else
        post(PlayerInfo::UPDATE_FASHION);
}

void ShenmoDataModel::replaceIfOver(const StaticPlayerRole& look) {
    if (isMyFashion(look.id) && !findFashionById(look.id) && look.defaultId != 0)
        own().info->inFashionId = look.defaultId;
}

void ShenmoDataModel::godSoulChanged(const GodSoulNotify& push) {
    if (own().info) own().info->displayOldLv = push.displayOldLv;
}

void ShenmoDataModel::endFashions() {
    // At most one timer runs, so the old one goes before the list is gone through again.
    own().nextEnd.cancel();
    std::optional<Ms> next;
    bool ended = false;
    // The loop runs over a vector of its own, which lets the body erase from the record's list.
    for (const auto& fashion : own().info ? itemsOf<FashionInfoDto>(own().info->fashionInfos) : Fashions()) {
        const auto left = timeLeft(*fashion);
        if (left && *left <= Ms(0)) {
            std::erase(own().info->fashionInfos->items, Value(fashion));
            ended = true;
        } else if (left) {
            next = std::min(next.value_or(*left), *left);
        }
    }
    // With 0, 30 and 90 seconds left, the first fashion is erased and the timer is set to 30; that
    // run then finds the third with 60 left. Fashions owned for good set no timer.
    if (next) own().nextEnd = Loop::get().after(Session::scope(), *next, [] { endFashions(); });
    // The server sends what the player wears in its place.
    if (ended) post(FASHION_RAN_OUT);
}

} // namespace zizod

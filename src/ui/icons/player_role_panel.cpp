/*
 * Shows a player's head and answers a few questions about whom it belongs to. A record is turned
 * into a head number by its class, and `showHead` swaps the picture in the view's part "icon" if
 * that number differs from the last one. The getters read the kept record again, and know fewer
 * classes than the head does.
 */
#include "ui/icons/player_role_panel.h"

#include "messages/battle.h"
#include "messages/fashion.h"
#include "messages/friends.h"
#include "shell/records/game_info.h"
#include "shell/records/whisper_target_data.h"
#include "ui/builder/common_uis.h"

namespace zizod {
namespace {

constexpr int DEFAULT_HEAD = 10002;

int headOf(const Ref<Counted>& record) {
    if (const auto role = as<StaticPlayerRole>(record)) return role->icon;
    if (const auto invitation = as<InviteDto>(record)) return invitation->inviterIcon;
    if (const auto partner = as<WhisperTargetData>(record)) return partner->icon();
    // A friend's record names just a role, whose picture stands in the game's table. If the role
    // isn't there, the search runs on and ends at the default head.
    if (const auto player = as<FriendPlayerDto>(record))
        if (const auto role = GameInfo::instance().staticPlayerRoleDic.row(player->roleId)) return role->icon;
    if (const auto target = as<TargetInfoDto>(record); target && target->battleMemberDto)
        return target->battleMemberDto->icon;
    return DEFAULT_HEAD;
}

} // namespace

void showHeadIn(Container& holder, int head) {
    holder.removeAll(true);
    // Head 11003 is built from the template "Head_11003".
    holder.add(CommonUIs::createUI("Head_" + std::to_string(head)));
}

PlayerRolePanel::PlayerRolePanel(Ref<Counted> record, Ref<Container> view) : view_(std::move(view)) {
    if (!view_) add(view_ = as<Container>(CommonUIs::createUI("icon.PlayerIconPanelLink")));
    // The view has to be set by now, because the head is put into it at once.
    data(std::move(record));
}

void PlayerRolePanel::data(Ref<Counted> record) {
    // Records are compared by identity, so one that was changed in place isn't drawn again when it
    // is passed once more.
    if (!record || record == record_) return;
    record_ = std::move(record);
    showHead(headOf(record_));
}

void PlayerRolePanel::data(int head) {
    // Without a record `id`, `nickname` and `grade` give their empty values, rather than those of
    // the player shown before.
    record_ = nullptr;
    showHead(head);
}

void PlayerRolePanel::showHead(int head) {
    const auto holder = view_ ? as<Container>(view_->find("icon")) : nullptr;
    // The number is remembered only if there is a holder for it. `head_` starts without a value,
    // so the first head is built whatever its number, while 11003 given twice is built once.
    if (!holder || std::exchange(head_, head) == head) return;
    showHeadIn(*holder, head);
}

std::string PlayerRolePanel::id() const {
    if (const auto role = as<StaticPlayerRole>(record_)) return std::to_string(role->id);
    if (const auto partner = as<WhisperTargetData>(record_)) return partner->id;
    const auto player = as<FriendPlayerDto>(record_);
    return player ? player->id : "";
}

std::string PlayerRolePanel::nickname() const {
    if (const auto role = as<StaticPlayerRole>(record_)) return role->name;
    if (const auto partner = as<WhisperTargetData>(record_)) return partner->nickname;
    const auto player = as<FriendPlayerDto>(record_);
    return player ? player->nickname : "";
}

int PlayerRolePanel::grade() const {
    const auto player = as<FriendPlayerDto>(record_);
    return player ? player->grade : 0;
}

} // namespace zizod

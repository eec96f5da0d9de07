#include "features/chat/my_friend_info_win.h"

#include "connector/actions/sns_action.h"
#include "connector/ask.h"
#include "controls/tap.h"
#include "features/activities/data/experience_data.h"
#include "features/chat/data/friends_data_model.h"
#include "features/chat/my_friends_selector.h"
#include "features/common/tips_panel_util.h"
#include "features/heroes/open_heroes.h"
#include "shell/on.h"
#include "shell/records/player_info.h"
#include "shell/records/rows.h"
#include "ui/animation/skeletal_loader.h"
#include "ui/icon.h"
#include "ui/icons/zelt_vip_panel.h"
#include "ui/notice.h"
#include "ui/tip_win.h"

#include <cmath>

namespace zizod {
namespace {

constexpr size_t TEAM_SLOTS = 5;
constexpr double HERO_GAP = 20, BADGE_GAP = 10, BADGE_SCALE = 0.7, FIGURE_SCALE = 0.7;

} // namespace

MyFriendInfoWin::MyFriendInfoWin(Ref<TargetInfoDto> card, Ref<FriendPlayerDto> asFriend, WhisperButton whisper)
    : Window({.closeOutside = true}), member_(card->battleMemberDto), achievements_(card->experienceDto),
      friend_(std::move(asFriend)), whisper_(whisper) {}

void MyFriendInfoWin::build() {
    name("playerInfo");
    on(scope(), FriendEvent::DELETE_A_FREND, [this] { close(); });
    view->nicknameTxt->text(member_->name);
    ZeltVipPanel::getSelf(view->nicknameTxt, member_);
    view->lv->text(member_->grade);
    view->capability->text(member_->capability);
    showTeam();
    showBadges();

    const auto figure = make<SkeletalLoader>();
    figure->scale(FIGURE_SCALE);
    figure->touchable(false);
    figure->skeletonId(member_->spine);
    view->spine->add(figure);

    view->deleteBtn->visible(bool(friend_));
    view->addFriendBtn->visible(!friend_);
    if (!friend_) offerFriendship();
    tap(view->deleteBtn, [this] {
        TipWin::confirm(gettext("你确定删除{0}好友吗？", friend_->nickname),
                        Callback<>(scope(), [this] { deleteFriend(); }));
    });
    tap(view->whisperBtn, [this] { whisper(); });
}

void MyFriendInfoWin::showTeam() {
    int64_t attack = 0, armor = 0, hp = 0, backHp = 0;
    for (size_t slot = 0; slot < std::min(member_->units.size(), TEAM_SLOTS); ++slot) {
        const auto hero = member_->units[slot];
        if (!hero) continue;
        attack += hero->attack;
        armor += hero->armor;
        hp += hero->hp;
        backHp += hero->backHp;
        const auto holder = make<Container>();
        holder->name("hero" + std::to_string(slot));
        holder->x(slot * (showIcon(holder, hero, {.number = true})->width() + HERO_GAP));
        tap(holder, [hero] { openHeroCard(hero); });
        view->myPetList->add(holder);
    }
    view->att->text(std::to_string(attack));
    view->armor->text(std::to_string(armor));
    view->hp->text(std::to_string(hp));
    view->backHP->text(std::to_string(backHp));
}

void MyFriendInfoWin::showBadges() {
    badges_ = {view->experienceList,
               {.kind = Flow::row, .gapX = BADGE_GAP},
               &ExperienceDto::id,
               [](auto& holder, auto& badge) { showIcon(holder, badge, {.scale = BADGE_SCALE}); }};
    badges_.show(ExperienceData::getShowItems(itemsOf<ExperienceDto>(achievements_)));
    badges_.onPick([this] {
        if (const auto badge = badges_.selected()) TipsPanelUtil::showExperienceTips(*badge, badges_.row(badge->id));
    });
}

void MyFriendInfoWin::offerFriendship() {
    const auto button = view->addFriendBtn;
    view->whisperBtn->visible(whisper_ == WhisperButton::shown);
    if (!view->whisperBtn->visible()) button->x(std::floor((button->x() + view->whisperBtn->x()) / 2));
    button->isEnabled(member_->id != PlayerInfo::playerDto()->id && !FriendsDataModel::instance().find(member_->id));
    tap(button, [this] { addFriend(); });
}

void MyFriendInfoWin::addFriend() {
    if (FriendsDataModel::instance().isFullFriends()) return green("好友数量已达上限");
    ask(SnsAction::sendInviteFriend(member_->name), "请求加好友").apply([] { green("成功申请添加好友"); });
}

void MyFriendInfoWin::deleteFriend() {
    ask(SnsAction::removeFriends(friend_->id), "删除好友").apply([](ListDto& removed) {
        green("成功删除");
        for (const Value& id : removed.items) FriendsDataModel::instance().removeFriendByID(id.toText());
    });
}

void MyFriendInfoWin::whisper() {
    post(MyFriendsSelector::SELECT_TAGERT,
         friend_ ? WhisperTagertData::toTallker(*friend_) : WhisperTagertData::toTallkerBybt(*member_));
    close();
}

} // namespace zizod

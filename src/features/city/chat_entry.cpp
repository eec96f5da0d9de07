#include "features/city/chat_entry.h"

#include "controls/tap.h"
#include "display/tween.h"
#include "features/chat/data/chat_data_model.h"
#include "features/chat/data/chat_event.h"
#include "features/chat/data/friend_event.h"
#include "features/chat/data/friends_data_model.h"
#include "features/tutorial/open_tutorial.h"
#include "shell/on.h"
#include "shell/records/player_info.h"
#include "shell/sound_manager.h"
#include "shell/sound_static_final.h"

namespace zizod {
namespace {

bool friendsWait() {
    const auto& friends = FriendsDataModel::instance();
    return friends.haveNotgetStrength() || friends.haveNotRedApplay();
}

bool chatWaits() { return PlayerInfo::tipsDict(LabelDto::LabelEnum_Chat); }

} // namespace

ChatEntry::ChatEntry() {
    name("chatEntry");
    touchGroup(true);
    press(this, [this] {
        if (chatIsOpen_) return;
        SoundManager::addEffectMusic(SoundStaticFinal::BTN_CLICK);
        clearTutorialPointer();
        open();
    });
    scope().atEnd(closeChat);
    on(scope(), ChatEvent::CHATWIN_HIDE, [this] {
        chatIsOpen_ = false;
        tips->visible(chatWaits() || friendsWait() || ChatDataModel::instance().haveNewWhisperMsg());
        slideTo(0);
    });

    tips->visible(chatWaits() || friendsWait());
    for (const auto name : {FriendEvent::YOU_NOT_RED_APPLYS, FriendEvent::YOU_HAVE_A_NEW_APPLY.name,
                            FriendEvent::PRESENDT_STRENGTH_FORM_MY_FRIEND.name, ChatEvent::NEW_WHISPER})
        on(scope(), name, [this] { tips->visible(true); });
    on(scope(), FriendEvent::RED_ALL_APPLYS, [this] { tips->visible(false); });
    for (const auto name : {FriendEvent::ACCEPT_STRENGTH.name, FriendEvent::DELETE_A_FREND.name})
        on(scope(), name, [this] { tips->visible(friendsWait()); });
}

void ChatEntry::open(void (*show)()) {
    if (std::exchange(chatIsOpen_, true)) return;
    slideTo(-width());
    show();
}

void ChatEntry::slideTo(double x) {
    FrameClock::get().removeTweens(this);
    tween(scope(), this, 0.5, Ease::easeOut).xTo(x);
}

} // namespace zizod

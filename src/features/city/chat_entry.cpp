/*
 * Opens the chat on a press and moves with the chat window's events: off the edge when that shows,
 * back when it hides.
 */
#include "features/city/chat_entry.h"

#include "controls/tap.h"
#include "display/tween.h"
#include "features/chat/data/chat_data_model.h"
#include "features/chat/data/chat_event.h"
#include "features/chat/open_chat.h"
#include "features/tutorial/open_tutorial.h"
#include "game/data/red_dots.h"
#include "shell/on.h"
#include "shell/sound_manager.h"
#include "shell/sound_static_final.h"

namespace zizod {

ChatEntry::ChatEntry() {
    name("chatEntry");
    touchGroup(true);
    press(this, [this] {
        SoundManager::addEffectMusic(SoundStaticFinal::BTN_CLICK);
        clearTutorialPointer();
        openChat();
    });
    // Ties the chat to the entry: when this scope ends, the window is taken away too.
    scope().atEnd(closeChat);
    on(scope(), ChatEvent::CHATWIN_SHOW, [this] { slideTo(-width()); });
    on(scope(), ChatEvent::CHATWIN_HIDE, [this] { slideTo(0); });

    // Also runs at once, since a whisper may have come before the entry was made.
    nowAndOn(scope(), {RedDots::CHANGED, ChatEvent::UNREAD_WHISPERS},
             [this] { tips->visible(RedDots::lit(LabelDto::LabelEnum_Chat) || ChatDataModel::unreadWhispers() > 0); });
}

void ChatEntry::slideTo(double x) {
    // A window that hides while the entry still slides out would otherwise leave two tweens
    // pulling at x.
    FrameClock::get().removeTweens(this);
    tween(scope(), this, 0.5, Ease::easeOut).xTo(x);
}

} // namespace zizod

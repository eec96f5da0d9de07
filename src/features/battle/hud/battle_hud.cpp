/*
 * Connects the buttons of the battle's screen with their windows, and shows each chat line in a
 * bubble beside its speaker. show() decides whether there is a chat: a real-time battle gets a
 * history, which is kept while the battle's id stays the same. The listeners that fill the bubbles
 * live in the scope of that history, so they end when it is disposed.
 */
#include "features/battle/hud/battle_hud.h"

#include "controls/tap.h"
#include "features/battle/data/battle_events.h"
#include "features/battle/hud/chat_bubble.h"
#include "features/battle/hud/help_info_win.h"
#include "features/battle/hud/min_chat_win.h"
#include "features/battle/hud/team_info_win.h"
#include "features/battle/scene/battle_scene.h"
#include "shell/on.h"
#include "ui/notice.h"

namespace zizod {

BattleHud::BattleHud(BattleScene& scene)
    : scene_(scene), bubbles_{make<ChatBubble>(ChatBubble::my), make<ChatBubble>(ChatBubble::anti)} {
    UI10011& ui = scene.ui();
    tap(ui.helpBtn, [] { openWindow<HelpInfoWin>(); });
    tap(ui.chatBtn, [this] { openChat(); });
    tap(ui.myParts->spinePos, [this] { showTeam(Who::my); });
    tap(ui.antiParts->spinePos, [this] { showTeam(Who::anti); });
    bubbles_[int(Who::my)]->name("myBubble");
    bubbles_[int(Who::anti)]->name("antiBubble");
    for (const auto& bubble : bubbles_) scene.add(bubble);
    // `chat_` is looked up when the scene ends, not now, since show() may have replaced it or left
    // it empty by then.
    scene.scope().atEnd([this] {
        if (chat_) chat_->dispose();
    });
}

void BattleHud::show() {
    const bool live = scene_.battleType() == BattleType::realTime;
    scene_.ui().chatBtn->gray(!live);
    if (chat_ && live && battleId_ == scene_.data()->id) return;
    // The member is emptied before the disposal, so for a battle that is not real-time openChat()
    // finds null and says why there is no chat.
    if (chat_) std::exchange(chat_, nullptr)->dispose();
    if (!live) return;
    // The id is noted in the same step, for the comparison at the next show().
    chat_ = make<MinChatData>(battleId_ = scene_.data()->id);
    on(chat_->scope(), BattleEvents::ACTIONER_BATTLE_CHAT, [this](auto& line) { say(Who::my, line->msg); });
    on(chat_->scope(), BattleEvents::ANOTHER_BATTLE_CHAT, [this](auto& line) { say(Who::anti, line->msg); });
}

void BattleHud::say(Who who, const std::string& text) {
    const Point at = scene_.side(who).chatBubblePos();
    bubbles_[int(who)]->place(at.x, at.y);
    bubbles_[int(who)]->msg(text);
}

void BattleHud::showTeam(Who who) {
    const auto battle = scene_.data();
    openWindow<TeamInfoWin>(battle->myMember, battle->antiMember,
                            who == Who::my ? TeamInfoWin::MY_TEAM : TeamInfoWin::ANTI_TEAM);
}

void BattleHud::openChat() {
    if (!chat_) return red("仅可以在即时对战中使用聊天功能");
    openWindow<MinChatWin>(chat_);
}

} // namespace zizod

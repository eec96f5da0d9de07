/*
 * Shows the chat of a real-time battle and sends typed lines and emoticons. The window never adds
 * a line itself: the answer to a sent line is posted as a chat event, the history records it and
 * posts "change", and the list is shown anew. So the player's own lines take the same way as the
 * opponent's. Two toggle groups choose between lines and emoticons, and between the two sets of
 * emoticons.
 */
#include "features/battle/hud/min_chat_win.h"

#include "connector/actions/pvp_battle_action.h"
#include "connector/ask.h"
#include "controls/tap.h"
#include "controls/tap_at_enter.h"
#include "features/common/chat_text_field.h"
#include "features/common/typing.h"
#include "rules/massage_data.h"
#include "shell/layers.h"
#include "shell/on.h"
#include "shell/records/player_info.h"
#include "ui/notice.h"

namespace zizod {
namespace {

constexpr int battleLayout = 10011, emoticonLayout = 3003;

} // namespace

ChatItem::ChatItem(const Ref<BattleChatNotify>& line) {
    const bool own = line->sayer == PlayerInfo::playerDto()->nickname;
    msgTxt->color(own ? ACTIONER_COLOR : ANOTHER_COLOR);
    // The new field is made from `msgTxt`, so the colour has to be set before this and the old
    // field can go only afterwards.
    const auto words = make<ChatTextField>(*msgTxt, FaceSet::battle);
    words->text((own ? gettext("我") : line->sayer) + ":" + line->msg);
    msgTxt->dispose();
    words->name("words");
    add(words);
    // Follows the height of the words, so a text that wraps moves it further down.
    bg->y(words->y() + words->height() + design(14));
}

MinChatWin::MinChatWin(Ref<MinChatData> history)
    : WindowBase({.closeOutside = true, .alsoLoads = {battleLayout, emoticonLayout}}), history_(std::move(history)) {}

void MinChatWin::build() {
    name("battleChat");
    add(view_ = make<UI10011_L_MinChatWinPanel>());
    lines_ = {view_->chatList, {.gapY = design(5), .top = design(10)}, {}, {}};
    showLines();
    // Bound to the window's scope, because the history lives on after the window has closed.
    history_->addEventListener(scope(), "change", [this] { showLines(); });

    const auto emoticons = view_->emoticonPanel;
    emoticons->list->flow(
        {.kind = Flow::tiles, .lines = 5, .gapX = design(24), .gapY = design(5), .across = Side::middle});
    faces_.emplace(emoticons->list, 0.6, [this](const std::string& code) { send(code); });
    emoticons->tabGroup->toggleGroup->addEventListener(scope(), "change", [this] { showEmoticons(); });
    view_->tabGroup->toggleGroup->addEventListener(scope(), "change", [this] { showPage(); });
    tap(view_->sendBtn, [this] { sendTyped(); });
    tapAtEnter(view_->inputTxt, view_->sendBtn);
}

void MinChatWin::showLines() {
    lines_.show(history_->lines());
    // The lines run from oldest to newest, so the end is where the new one stands.
    view_->chatList->scrollToEnd();
}

void MinChatWin::showPage() {
    const bool emoticons = view_->tabGroup->toggleGroup->selectedIndex() == EMOTICON;
    view_->chatList->visible(!emoticons);
    view_->emoticonPanel->visible(emoticons);
    if (!emoticons) return;
    // The emoticon page starts with the common set each time it is opened, whichever set was shown
    // last.
    view_->emoticonPanel->tabGroup->toggleGroup->select(COMMON, true);
    showEmoticons();
}

void MinChatWin::showEmoticons() {
    using namespace FaceUtil;
    const bool vip = view_->emoticonPanel->tabGroup->toggleGroup->selectedIndex() == VIP;
    const int first = vip ? VIP_EMOTICON_START_COUNT : COMMON_EMOTICON_START_COUNT;
    const int last = vip ? VIP_EMOTICON_END_COUNT : COMMON_EMOTICON_END_COUNT;
    faces_->show(first, last);
}

void MinChatWin::sendTyped() {
    const std::string text = view_->inputTxt->text();
    if (text.empty()) return red("请输入信息");
    // The length is counted in bytes, not in characters.
    if (text.size() > MassageData::LONGEST_TYPED) return red("发送信息不能超过70字");
    send(text);
}

void MinChatWin::send(const std::string& text) {
    // The first step has no scope, so the line reaches the history even if the window has closed
    // before the answer. The other two touch the window's controls and are bound to its scope. The
    // input is emptied only if nothing was typed since the sending, and then the page of lines is
    // selected, which also leads back from the emoticons.
    ask(PvpBattleAction::chat(text), "聊天")
        .apply([](BattleChatNotify& line) { post(BattleEvents::ACTIONER_BATTLE_CHAT, &line); })
        .apply(scope(), unlessTypedSince(*view_->inputTxt, [this] { view_->inputTxt->text(""); }))
        .then(scope(), [this] { view_->tabGroup->toggleGroup->select(CHAT); });
}

} // namespace zizod

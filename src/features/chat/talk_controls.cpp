/*
 * Runs the tabs for the world, the guild and private lines on one list and one input row that they
 * share. showLines() resets the shared controls, puts back the tab's rows and subscribes to the
 * chat's events; follow() then brings the rows in line with the tab's cache, at the start and
 * after each event. The private tab also keeps a partner, who comes from a choice made elsewhere,
 * from the last whisper or from the panel of recent partners.
 */
#include "features/chat/talk_controls.h"

#include "connector/actions/player_action.h"
#include "connector/ask.h"
#include "controls/parts.h"
#include "controls/tap.h"
#include "features/chat/data/recent_partners.h"
#include "features/chat/my_friends_selector.h"
#include "features/guild/data/sociaty_data.h"
#include "shell/layers.h"
#include "shell/on.h"
#include "shell/records/player_info.h"
#include "ui/notice.h"

namespace zizod {
namespace {

constexpr Flow LINES{.gapY = 15, .left = 15, .top = 15, .right = 15, .bottom = 15};
// How far above the end a reader still counts as being there: with the end at 500, a position of
// 470 scrolls along with new lines and 469 stays.
constexpr double NEARLY_AT_END = 30;

void sendToChannel(int channel, const std::string& body, const char* loadingText, Callback<> sent) {
    ask(PlayerAction::talkToChannel(channel, body), loadingText).apply([sent] { sent.once(); });
}

void showPartner(UI10482_L_whisper_WhisperTarget& entry, const Ref<WhisperTargetData>& partner) {
    // The entries are used again each time the panel opens, so the head of the former partner has
    // to go first.
    entry.playericonPoint->removeAll(true);
    entry.playericonPoint->add(make<PlayerRolePanel>(partner));
    entry.nickname->text(partner->nickname);
    entry.lv->text("LV." + partner->lv);
}

} // namespace

// Remembers the input's place and width, because WhisperControl::show() shifts the shared field
// and showLines() has to undo that. A control must therefore be made while the field still has its
// first layout.
TalkControl::TalkControl(View& view)
    : IChatControl(view), rows_(view.myList, LINES, [](const MassageData& line) { return &line; }, {}),
      inputX_(view.inputPanel->x()), inputWidth_(view.inputPanel->width()) {}

void TalkControl::showLines(Scope& shown, const ChatDataModel::Lines& lines, const char* whyEmpty) {
    whyEmpty_ = whyEmpty;
    showAll({view.inputPanel, view.send, view.addFaceBtn, view.showBtn}, true);
    view.inputPanel->x(inputX_);
    view.inputPanel->width(inputWidth_);
    view.inputPanel->prompt(gettext("请输入您要的内容"));

    view.myList->flow(LINES);
    // The list is empty when a tab is shown, so the rows kept from the last visit go back in
    // first. follow() then has to deal only with what changed meanwhile.
    rows_.show(rows_.records());
    follow(lines);
    view.myList->scrollToEnd();
    // The handlers hold the cache by reference, so it has to outlive `shown`.
    for (const auto name : {ChatEvent::YOU_HAVE_A_NEW_MSG.name, ChatEvent::DEL_MSG_FROM_WORD.name})
        on(shown, name, [this, &lines] { follow(lines); });
}

void TalkControl::follow(const ChatDataModel::Lines& lines) {
    // Who reads older lines goes on reading, until he says something himself.
    bool toEnd = view.myList->position().y >= view.myList->end().y - NEARLY_AT_END;
    // Dropping the lines that left the cache makes the rows its beginning again. With 3 rows left
    // and 5 lines, the loop below adds those at index 3 and 4. It walks a copy, since drop()
    // changes the records.
    for (const auto& line : std::vector(rows_.records()))
        if (std::ranges::find(lines, line) == lines.end()) rows_.drop(line.get());
    // A cache grows only at its end.
    for (size_t next = rows_.records().size(); next < lines.size(); ++next) {
        rows_.add(lines[next]);
        // Once set, `toEnd` stays set for the rest of the pass, so lines that follow the player's
        // own one are scrolled to as well.
        toEnd |= lines[next]->sayerId == PlayerInfo::playerDto()->id;
        if (toEnd) view.myList->scrollToEnd();
    }
    explain(lines.empty(), whyEmpty_);
}

void WordControl::show(Scope& shown) {
    showLines(shown, ChatDataModel::word());
    // The lines already held show at once, and the rows are followed again when the history has
    // come, unless `shown` has ended by then.
    ChatDataModel::requestHistory({shown, [this] { follow(ChatDataModel::word()); }});
}

void WordControl::sendMsg(const std::string& body, Callback<> sent) {
    sendToChannel(ChannelTalk::ChannelType_WorldChannel, body, "发送信息到世界", std::move(sent));
}

void UnionControl::show(Scope& shown) {
    const bool member = SociatyData::hasSociaty();
    // Comes before showLines(), which puts its own hint in place of this one. Without a guild
    // showLines() isn't called, so the input row stays hidden.
    explain(!member, "英灵殿的同伴们在这里聊天");
    if (member) showLines(shown, ChatDataModel::guild(), "还没有人说话，和同伴打个招呼吧");
}

void UnionControl::sendMsg(const std::string& body, Callback<> sent) {
    sendToChannel(ChannelTalk::ChannelType_UnionChannel, body, "发送信息到工会", std::move(sent));
}

WhisperControl::WhisperControl(View& view) : TalkControl(view) {
    tap(view.addFend, [this] { toggleRecentPartners(); });
    tap(view.selectFriends->otherBtn, [this] {
        // A bare `view` would name the constructor's parameter, which the lambda doesn't capture.
        this->view.selectFriends->visible(false);
        openWindow<MyFriendsSelector>();
    });
}

void WhisperControl::show(Scope& shown) {
    showLines(shown, ChatDataModel::whispers(), "还没有私聊，先打个招呼吧");
    view.addFend->visible(true);
    view.inputPanel->x(view.addFend->x() + view.addFend->width() + 2);
    view.inputPanel->width(design(435));
    view.inputPanel->prompt(gettext("请选择聊天对象"));
    // A half-written line must not go to whoever has written meanwhile.
    const bool writing = partner_ && !view.inputPanel->text().empty();
    // A choice counts for one opening: it is read and then cleared, or the tab would return to
    // that partner each time.
    const auto chosen = ChatDataModel::chosenPartner();
    ChatDataModel::choosePartner(nullptr);
    // The chosen partner comes first, then the last one unless a line is half-written, then the
    // one set before. With A set, B the last and text in the field, it stays A; with an empty
    // field it becomes B.
    toWho(chosen ? chosen : !writing && ChatDataModel::lastPartner() ? ChatDataModel::lastPartner() : partner_);
    ChatDataModel::whispersSeen();
    on(shown, ChatEvent::YOU_HAVE_A_NEW_MSG, [this] {
        ChatDataModel::whispersSeen();
        // A new line sets the partner only while there is none, so the addressee doesn't change
        // under the player's hands.
        if (!partner_) toWho(ChatDataModel::lastPartner());
    });
}

void WhisperControl::sendMsg(const std::string& body, Callback<> sent) {
    // Nothing is sent and `sent` doesn't run.
    if (!partner_ || partner_->id.empty()) return red("请选择聊天对象");
    ChatDataModel::whisperTo(partner_, body, std::move(sent));
}

// Null keeps the former partner and prompt, so callers may pass on whatever they found.
void WhisperControl::toWho(const Ref<WhisperTargetData>& partner) {
    if (!partner) return;
    partner_ = partner;
    view.inputPanel->prompt(gettext("发送给：") + partner->nickname);
    RecentPartners::pushFrequentFriend(partner);
}

void WhisperControl::toggleRecentPartners() {
    const auto panel = view.selectFriends;
    panel->visible(!panel->visible());
    if (!panel->visible()) return;
    auto partners = RecentPartners::frequentFriends();
    // Somebody else on this device may have written to him.
    std::erase_if(partners, [](const auto& partner) { return partner->id == PlayerInfo::playerDto()->id; });
    size_t index = 0;
    for (const auto& entry : {panel->f0Btn, panel->f1Btn, panel->f2Btn}) {
        // `index` moves on only for entries that are shown, so after the loop it is their number,
        // three at most.
        entry->visible(index < partners.size());
        if (!entry->visible()) continue;
        const auto partner = partners[index++];
        showPartner(*entry, partner);
        tap(entry, [this, partner] {
            toWho(partner);
            view.selectFriends->visible(false);
        });
    }
    // The panel is as high as its entries need.
    const double step = panel->f1Btn->y() - panel->f0Btn->y(), margin = panel->f0Btn->y();
    // With the first entries at y 10 and 60, the step is 50 and the margin 10; two partners put
    // the button at 10 + 2 * 50 + 4 = 114. If it is 30 high, the background gets 114 + 30 + 10 + 6
    // = 160.
    panel->otherBtn->y(margin + index * step + 4);
    panel->bg->height(panel->otherBtn->y() + panel->otherBtn->height() + margin + 6);
}

} // namespace zizod

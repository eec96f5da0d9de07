/*
 * Slides the chat panel in and out and decides which tab's control fills it. The tabs share one
 * view: `showTab` hides the shared parts, empties the list and then lets the chosen control show
 * what it needs. That control works in `tabShown_`, which is renewed at a change of tab and at
 * hiding, while `sliding_` holds the running movement. Chat, guild and friend events arrive
 * through `listen` and redraw the tab or just its marks.
 */
#include "features/chat/chat_win.h"

#include "controls/parts.h"
#include "controls/tap.h"
#include "controls/way_out.h"
#include "display/stage.h"
#include "display/tween.h"
#include "features/chat/add_friend_win.h"
#include "features/chat/data/friends_data_model.h"
#include "features/guild/data/sociaty_data.h"
#include "game/data/red_dots.h"
#include "shell/gettext.h"
#include "shell/layers.h"
#include "shell/on.h"
#include "shell/session.h"
#include "ui/notice.h"

#include <cmath>

namespace zizod {
namespace {

constexpr auto NAME = "chat";
constexpr int EMOTICONS_LAYOUT = 119;
constexpr double SLIDE_SECONDS = 0.5;

} // namespace

ChatWin::ChatWin() : Window({.modal = false, .centred = false, .alsoLoads = {EMOTICONS_LAYOUT}}) { name(NAME); }

// The window is found by its name in the layer, so the name given in the constructor is what keeps
// a second one from being made.
Ref<ChatWin> ChatWin::current() { return as<ChatWin>(Layers::uiLayer()->find(NAME)); }

void ChatWin::slideIn(std::optional<Tab> tab) {
    post(ChatEvent::CHATWIN_SHOW);
    if (const auto window = current()) {
        // `build` fills `controls_`, so without them the window is still loading. It will then
        // open by itself on the tab of the first request, and the later request's tab is dropped.
        if (window->controls_) window->onShowMove(tab);
        return;
    }
    const auto window = make<ChatWin>();
    Layers::uiLayer()->add(window);
    // Ties the two ends together: the session's end disposes the window, and a window that ends
    // earlier finishes this task.
    const Task ending = Session::scope().atEnd([window] { window->dispose(); });
    window->scope().atEnd([ending] { ending.finish(); });
    window->load([self = window.get(), tab] { self->onShowMove(tab); }, [] { post(ChatEvent::CHATWIN_HIDE); });
}

void ChatWin::destroy() {
    dispose();
    post(ChatEvent::CHATWIN_HIDE);
}

void ChatWin::build() {
    scope().atEnd([this] {
        tabShown_.end();
        sliding_.end();
    });
    // Starts just outside the left edge: a panel 480 wide waits at -480 and slides to 0.
    x(-width());
    listHeight_ = view->myList->height();
    view->myList->selectable(false);
    controls_.emplace(*view);
    // The control is looked up at the moment of sending, so one input row serves whichever tab is
    // open.
    input_.emplace(*view, [this](const std::string& body, Callback<> sent) { control().sendMsg(body, sent); });

    wayOut(view->hideChatBtn, [this] { hide(); });
    tap(view->FriendsPanel->addNewFriendBtn, [] { openWindow<AddFriendWin>(); });
    view->fiterItem->toggleGroup->addEventListener(scope(), "change", [this] { tabChanged(); });
    friendsTabs().addEventListener(scope(), "change", [this] { showTab(); });
    listen();
}

void ChatWin::resize() { y(std::round((Stage::get().height() - view->designSize()->y) / 2)); }

void ChatWin::listen() {
    on(scope(), SociatyData::CHANGE_SOCIATY, [this] {
        // The send button tells how the guild tab was last drawn. The tab is drawn anew when that
        // no longer agrees with the player's membership.
        if (tab() == GUILD && view->send->visible() != SociatyData::hasSociaty()) showTab();
    });
    on(scope(), ChatEvent::HOLDERS_RESET, [this] { showTab(); });
    on(scope(), ChatEvent::YOU_HAVE_A_NEW_MSG, [this](const Ref<MassageData>& line) {
        if (isHide_ || tab() != WORLD || !line->isSendToMe) return;
        ++whispersMeanwhile_;
        showMarks();
    });
    for (const auto name : {RedDots::CHANGED, ChatEvent::UNREAD_WHISPERS, FriendEvent::APPLICATIONS})
        on(scope(), name, [this] { showMarks(); });
}

void ChatWin::onShowMove(std::optional<Tab> wanted) {
    // Stops a slide that is still hiding the window, whose end would otherwise make it invisible
    // again.
    sliding_.renew();
    isHide_ = false;
    visible(true);
    // Selecting another tab raises "change", which reaches `showTab` through `tabChanged`. For the
    // tab that is already selected it is called directly. `isHide_` must be false by now, or
    // `showTab` returns at once.
    if (wanted && *wanted != tab())
        view->fiterItem->toggleGroup->select(*wanted);
    else
        showTab();
    tween(sliding_, this, SLIDE_SECONDS, Ease::easeOut).xTo(0);
}

void ChatWin::hide() {
    // A second call during the slide out returns here, so the movement isn't started again.
    if (std::exchange(isHide_, true)) return;
    tabShown_.renew();
    sliding_.renew();
    view->inputPanel->focused(false);
    tween(sliding_, this, SLIDE_SECONDS, Ease::easeOut).xTo(-width()).onEnd([this] {
        visible(false);
        post(ChatEvent::CHATWIN_HIDE);
    });
}

void ChatWin::tabChanged() {
    if (tab() == PRIVATE) whispersMeanwhile_ = 0;
    if (tab() == FRIENDS) {
        FriendsDataModel::seen();
        friendsTabs().select(FRIEND_LIST, true);
    }
    // This is just a hint: the guild tab is still shown to a player without a guild.
    if (tab() == GUILD && !SociatyData::hasSociaty()) green("请先加入或创建英灵殿");
    showTab();
}

IChatControl& ChatWin::control() {
    if (tab() == WORLD) return controls_->world;
    if (tab() == PRIVATE) return controls_->whispers;
    if (tab() == GUILD) return controls_->guild;
    if (friendsTabs().selectedIndex() == APPLICATIONS) return controls_->applications;
    return controls_->friendList;
}

void ChatWin::showTab() {
    if (isHide_) return;
    // Ends what the former tab's control had bound to this scope before the shared view is cleared
    // for the next one.
    tabShown_.renew();
    showAll({view->inputPanel, view->send, view->addFaceBtn, view->showBtn, view->addFend, view->selectFriends,
             view->FriendsPanel, view->friendTips},
            false);
    view->inputPanel->focused(false);
    input_->closeFaces();
    view->emptyTxt->text("");
    view->myList->rows(0, {});
    // The height measured in `build` is restored here, so a control that changes it doesn't affect
    // the next tab.
    view->myList->height(listHeight_);
    view->myList->scrollToPosition(0, 0);
    control().show(tabShown_);
    showMarks();
}

void ChatWin::showMarks() {
    const bool applied = FriendsDataModel::haveUnreadApply();
    view->wTips->visible(ChatDataModel::unreadWhispers() > 0);
    view->fTips->visible(RedDots::lit(LabelDto::LabelEnum_Chat) && tab() != FRIENDS);
    view->FriendsPanel->tips->visible(applied && friendsTabs().selectedIndex() != APPLICATIONS);

    // Two whispers that came during the world tab give "私聊(2)", and none gives the bare word. The
    // button has a set of displays for each state, so the caption is written into the text fields
    // of them all.
    const std::string caption = whispersMeanwhile_ > 0 ? gettext("私聊({0})", whispersMeanwhile_) : gettext("私聊");
    for (const auto& state : view->fiterItem->whisperBtn->displays())
        for (const auto& part : state)
            if (const auto field = as<UITextField>(part)) field->text(caption);
}

} // namespace zizod

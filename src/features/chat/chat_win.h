#pragma once

#include "features/chat/chat_input.h"
#include "features/chat/friend_controls.h"
#include "features/chat/talk_controls.h"
#include "ui/window.h"

namespace zizod {

/// The panel that slides in over the city, with the tabs world, private, friends and guild. It keeps its tab while it
/// is out of sight, and ends when the city is left.
class ChatWin : public Window<UI10482_L_chat_ChatWin> {
public:
    ChatWin();

    /// The city's window, loading, shown or hidden; none before its first opening.
    static Ref<ChatWin> current();
    enum Tab { WORLD, PRIVATE, FRIENDS, GUILD };
    /// Slides it in, and makes it if there is none.
    static void slideIn(std::optional<Tab> tab = {});
    /// Ends it at once, and posts `CHATWIN_HIDE`.
    void destroy();

private:
    enum FriendsTab { FRIEND_LIST, APPLICATIONS };
    struct Controls {
        explicit Controls(IChatControl::View& view)
            : world(view), whispers(view), friendList(view), applications(view), guild(view) {}

        WordControl world;
        WhisperControl whispers;
        FriendList friendList;
        FriendApplyControl applications;
        UnionControl guild;
    };

    void build() override;
    void resize() override;
    void listen();
    void onShowMove(std::optional<Tab> tab);
    void hide();
    void tabChanged();
    void showTab();
    void showMarks();

    Tab tab() const { return Tab(view->fiterItem->toggleGroup->selectedIndex()); }
    ToggleGroup& friendsTabs() const { return *view->FriendsPanel->friendListTG->toggleGroup; }
    IChatControl& control();

    std::optional<Controls> controls_;
    std::optional<ChatInput> input_;
    Scope tabShown_, sliding_;
    double listHeight_ = 0;
    int whispersMeanwhile_ = 0; // That came while the world's tab was open.
    bool isHide_ = true;
};

} // namespace zizod

#pragma once

#include "base/scope.h"
#include "shell/gettext.h"
#include "views/ui10482.h"

namespace zizod {

/// What one tab of the chat window puts into the list that all share.
class IChatControl {
public:
    using View = UI10482_L_chat_ChatWin;

    explicit IChatControl(View& view) : view(view) {}
    virtual ~IChatControl() = default;

    /// Finds the list empty and all controls of tabs hidden. `shown` ends when the tab is left or the window slides
    /// out: until then it follows the holders.
    virtual void show(Scope& shown) = 0;
    /// Sends a line's body to the tab's channel, if it has one. `sent` runs after a success.
    virtual void sendMsg(const std::string& /*body*/, Callback<> /*sent*/) {}

protected:
    /// Says in the middle of the list why it is empty, for as long as it is.
    void explain(bool empty, const char* why) { view.emptyTxt->text(empty ? gettext(why) : ""); }

    View& view;
};

} // namespace zizod

#pragma once

#include "controls/kept_list.h"
#include "features/chat/data/chat_data_model.h"
#include "features/chat/i_chat_control.h"
#include "features/chat/massage_panel_control.h"

namespace zizod {

/// A tab with the lines of one channel, the newest in sight, below the row to write in.
class TalkControl : public IChatControl {
public:
    explicit TalkControl(View& view);

protected:
    /// `lines` is a cache of the chat's holder, `whyEmpty` what stands in the list without any.
    void showLines(Scope& shown, const ChatDataModel::Lines& lines, const char* whyEmpty = "");
    void follow(const ChatDataModel::Lines& lines);

private:
    KeptList<MassageData, MassagePanelControl, const void*> rows_;
    double inputX_, inputWidth_;
    const char* whyEmpty_ = "";
};

/// The world channel.
class WordControl : public TalkControl {
public:
    using TalkControl::TalkControl;
    void show(Scope& shown) override;
    void sendMsg(const std::string& body, Callback<> sent) override;
};

/// The guild's channel; it stays empty for a player without one.
class UnionControl : public TalkControl {
public:
    using TalkControl::TalkControl;
    void show(Scope& shown) override;
    void sendMsg(const std::string& body, Callback<> sent) override;
};

/// The private lines, and the choice of whom the next one goes to.
class WhisperControl : public TalkControl {
public:
    explicit WhisperControl(View& view);
    void show(Scope& shown) override;
    void sendMsg(const std::string& body, Callback<> sent) override;

private:
    void toWho(const Ref<WhisperTargetData>& partner);
    void toggleRecentPartners();

    Ref<WhisperTargetData> partner_;
};

} // namespace zizod

#pragma once

#include "controls/kept_list.h"
#include "messages/quest.h"
#include "ui/window.h"
#include "views/ui10441.h"

namespace zizod {

/// The quest log. A tap on a quest that is done takes its reward; the others lead to where they are done.
class QuestWin : public Window<UI10441> {
public:
    /// Begins so far down its list, unless a reward waits at the top.
    explicit QuestWin(double scrolled = 0) : Window({.back = Back::node}), scrolled_(scrolled) {}

private:
    void build() override;
    void showQuests();
    void goTo(const std::string& way);
    void celebrate();

    double scrolled_;
    KeptList<PlayerQuestDto, UI10441_L_QuestItemPanel> quests_;
    Ref<Container> effectPlace_ = make<Container>();
};

} // namespace zizod

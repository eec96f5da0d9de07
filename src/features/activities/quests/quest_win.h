#pragma once

#include "controls/kept_list.h"
#include "messages/quest.h"
#include "ui/window.h"
#include "views/ui10441.h"

namespace zizod {

/// The quest log. A tap on a quest that is done takes its reward; the others lead to where they are done.
class QuestWin : public Window<UI10441> {
public:
    QuestWin() : Window({.back = Back::node}) {}

private:
    void build() override;
    void celebrate();

    KeptList<PlayerQuestDto, UI10441_L_QuestItemPanel> quests_;
    Ref<Container> effectPlace_ = make<Container>();
};

} // namespace zizod

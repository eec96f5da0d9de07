/*
 * Builds the view of one chat line. The constructor picks one of three views by the sender;
 * saying() fills in what they share, the words, the background and the time, and playerSaying()
 * adds name, level, VIP mark and head for the two that show a player. A line with a link is set as
 * markup, and a tap on its words goes to followLink().
 */
#include "features/chat/massage_panel_control.h"

#include "base/local_time.h"
#include "connector/actions/pet_action.h"
#include "connector/ask.h"
#include "controls/tap.h"
#include "features/chat/data/chat_event.h"
#include "features/chat/line_markup.h"
#include "features/chat/open_chat.h"
#include "features/common/chat_text_field.h"
#include "features/heroes/open_heroes.h"
#include "shell/gettext.h"
#include "shell/on.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "ui/icons/player_role_panel.h"
#include "ui/icons/zelt_vip_panel.h"
#include "ui/scenes.h"
#include "views/ui10482.h"

#include <ctime>

namespace zizod {
namespace {

// A hero id in the line's data comes before the event: the hero is asked for from the line's
// sender and shown as a card, and no event is posted.
void followLink(const MassageData& line) {
    const std::string event = line.linkEvent(), heroId = line.data["heroid"].toText();
    if (!heroId.empty()) {
        ask(PetAction::petInfo(line.sayerId, heroId), "获取别人的宠物信息").then(Scenes::stay(), [](PetDto& hero) {
            openHeroCard(Ref<PetDto>(&hero));
        });
        return;
    }
    // The event's name comes with the line, so it is posted only if it is one of these five. With
    // another name the tap does nothing.
    for (const auto link :
         {ChatEvent::TEAM_BATTLE_WORLD_INVITE, ChatEvent::TEAM_BATTLE_FRIEND_INVITE, ChatEvent::BET_PK_FRIEND_INVITE,
          ChatEvent::SHOW_EQUIP_FROM_CHAT, ChatEvent::SHOW_PET_FROM_CHAT})
        if (event == link.name) post(link, line.data);
}

template<class View> Ref<View> saying(const Ref<MassageData>& line) {
    const auto view = make<View>();
    // The new field is made from the view's own sayTxt, which therefore may be disposed of only
    // afterwards.
    const auto words = make<ChatTextField>(*view->sayTxt);
    const bool linked = !line->linkEvent().empty();
    words->name("words");
    words->isHtmlText(linked);
    words->text(linked ? linkMarkup(*line) : plainText(*line));
    if (linked) tap(words, [line] { followLink(*line); });
    view->sayTxt->dispose();
    view->add(words);
    // The words push the background down by their height: designed at y 10, it lands at 50 under
    // words 40 high. The text has to be set before this.
    view->sayBg->y(view->sayBg->y() + words->height());
    view->timeTxt->text(localTime(line->time, "%H:%M"));
    return view;
}

std::string headline(const MassageData& line) {
    if (line.isMySend) return gettext("我对{0}说：", line.name);
    return line.isSendToMe ? line.name + gettext("对我说：") : line.name;
}

template<class View> Ref<View> playerSaying(const Ref<MassageData>& line) {
    const auto view = saying<View>(line);
    view->talkerNameTxt->text(headline(*line));
    view->gradeTxt->text("Lv." + std::to_string(line->level));
    ZeltVipPanel::getSelf(*view, view->talkerNameTxt, line);
    // A role that the static table doesn't know leaves the head's place empty.
    if (const auto role = GameInfo::instance().staticPlayerRoleDic.row(line->roleId))
        view->playericonPoint->add(make<PlayerRolePanel>(role));
    return view;
}

} // namespace

MassagePanelControl::MassagePanelControl(const Ref<MassageData>& line) {
    if (line->isSystem()) {
        add(saying<UI10482_L_chat_SystemMassagePanel>(line));
    } else if (line->sayerId == PlayerInfo::playerDto()->id) {
        add(playerSaying<UI10482_L_chat_MyselfMassagePanle>(line));
    } else {
        const auto view = playerSaying<UI10482_L_chat_MassagePanel>(line);
        tap(view->playericonPoint, [id = line->sayerId] { openPlayerInfo(id); });
        add(view);
    }
}

} // namespace zizod

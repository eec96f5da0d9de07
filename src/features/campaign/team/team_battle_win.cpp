/*
 * Lists the monsters of a lobby as cards, and keeps in `selected_` the one the player has picked.
 * A pick stores the record and refreshes the list, and `fillCard` then compares its monster with
 * `selected_` to decide whether the two buttons show. Either button hands a request with the
 * monster's id to `enterTeamRoom`.
 */
#include "features/campaign/team/team_battle_win.h"

#include "connector/actions/team_battle_action.h"
#include "connector/ask.h"
#include "controls/tap.h"
#include "controls/zizod_button.h"
#include "features/campaign/open_campaign.h"
#include "features/common/page.h"
#include "features/common/title_match_help_win.h"
#include "shell/assets.h"
#include "shell/gettext.h"
#include "shell/on.h"
#include "shell/server_time.h"
#include "ui/zizod_image_loader.h"

namespace zizod {

void TeamBattleWin::build() {
    page(this, {Counter::stamina, Counter::diamonds, Counter::gold}, {.close = [this] { close(); }});
    tap(view->btn_tips, openTeamRules);
    cards_ = {view->monsterList,
              {.kind = Flow::tiles, .lines = 3, .gapX = 10, .gapY = 20},
              {},
              [this](auto& card, auto& monster) { fillCard(*card, monster); }};
    cards_.onPick([this] {
        selected_ = cards_.selected();
        cards_.refresh();
    });
    cards_.show(lobby_->monsters);
    // The monsters change with the day. A reply that is no `NotHaveTeamDto` leaves the cards as
    // they are.
    on(scope(), ServerTimeManager::DATE_CHANGE, [this] {
        ask(TeamBattleAction::dto()).then(scope(), [this](TeamBattleDto& reply) {
            if (const auto lobby = as<NotHaveTeamDto>(reply)) cards_.show(lobby->monsters);
        });
    });
}

void TeamBattleWin::fillCard(UI1009_L_TeamBattleItem& card, const Ref<MonsterUnitDto>& monster) {
    const int id = monster->monsterId;
    card.name("monster" + std::to_string(id));
    card.picture->src(Assets::getHeroPath(std::to_string(monster->icon)));
    card.nameTxt->text(monster->name);
    // The card's number is its place in the list, counted from one: the third record is found at
    // offset 2 and shows 3.
    card.txt->text(std::ranges::find(cards_.records(), monster) - cards_.records().begin() + 1);
    card.createRoom->visible(monster == selected_);
    // The taps come after this call has returned, so both handlers hold the id by value.
    tap(card.createRoom->creatBtn, [id] { enterTeamRoom(TeamBattleAction::createTeamRoom(id)); });
    tap(card.createRoom->joinBtn, [id] { enterTeamRoom(TeamBattleAction::joinTeamRoom(id)); });
}

void openTeamRules() {
    TitleMatchHelpWin::openHelp(gettext("组队规则"),
                                gettext("1.每天凌晨0点刷新诸神军团和重置挑战次数\n"
                                        "2.挑战成功有几率获得对应的英雄碎片\n"
                                        "3.队中3个各获胜一次，就能获得组队奖励，奖励会以邮件形式发送\n"
                                        "4.进队参战后就不能再退队，没参战前是可以自由选择队伍\n"
                                        "5.队伍每个位置都可以随意切换，每个位置分别是攻击加成、血量加成和护甲加成\n"
                                        "6.每天只能挑战一个英雄，有3次挑战机会\n"
                                        "7，系统会把进队后10分钟内不参与战斗的玩家踢出队伍"));
}

} // namespace zizod

/*
 * Shows one guild member with his team and badges, and offers what the player's own rights allow
 * him to do to that member. The build fills the fixed parts once. Post, buttons and both menus are
 * redone on every CHANGE_SOCIATY, which first swaps in the fresh record or closes the window. A
 * tap on a menu button only notes its menu in `tappedMenu_`; the tap listener of the whole view
 * then reads the note and clears it.
 */
#include "features/guild/hall/sociaty_member_info_win.h"

#include "features/common/player_card.h"
#include "shell/records/rows.h"
#include "ui/builder/common_uis.h"
#include "ui/notice.h"
#include "ui/tip_win.h"

namespace zizod {
namespace {

// A smaller number is a higher post: the clamp and the menu ranges below need CHAIRMAN < HUFA <
// RECRUIT.
constexpr int CHAIRMAN = SociatyDto::PostType_CHAIRMAN, HUFA = SociatyDto::PostType_HUFA,
              RECRUIT = SociatyDto::PostType_RECRUIT;
constexpr double MENU_MARGIN = 15, ENTRY_GAP = 5, ABOVE_BUTTON = 10;

} // namespace

void SociatyMemberInfoWin::build() {
    view->lbl_name->text(member_->nickname);
    view->lbl_level->text(member_->grade);
    view->lbl_contribute->text(member_->contribute);
    // An empty record stands in for a missing one, since showFighter reads its fields without a
    // check.
    showFighter(member_->battleMemberDto ? member_->battleMemberDto : make<BattleMemberDto>());
    showAllBadges(view->experienceList, itemsOf<ExperienceDto>(member_->experienceDto), 0.61);
    showPost();

    tap(view->btn_changeMaster, [this] {
        if (SociatyData::myRights().leads && member_ == SociatyData::myMember()) return red("你已经是英灵长！");
        confirm("你确定将英灵长职务转让给{0}？", SociatyData::changeMaster);
    });
    tap(view->btn_out, [this] { confirm("你确定将{0}踢出英灵殿？", SociatyData::outSociaty); });
    tap(view->btn_up, [this] { tappedMenu_ = view->upContainer; });
    tap(view->btn_down, [this] { tappedMenu_ = view->downContainer; });
    // This must run after the button's own listener, or the menu noted there would be missed until
    // the next tap.
    tap(view, [this] { toggleMenus(); });
    on(scope(), SociatyData::CHANGE_SOCIATY, [this] {
        // Looked up by id, as the change may have brought a new object for the same member.
        const auto now = SociatyData::getMemberById(member_->id);
        if (!now) return close();
        member_ = now;
        showPost();
    });
}

void SociatyMemberInfoWin::showFighter(const Ref<BattleMemberDto>& fighter) {
    ZeltVipPanel::getSelf(*this, view->lbl_name, fighter);
    view->lbl_power->text(fighter->capability);
    showFigure(*view->spine, fighter->spine, 0.7)->place(-30, 250);
    const TeamTotals totals = showTeam(*view->myPetList, *fighter, 23);
    view->lbl_attack->text(totals.attack);
    view->lbl_armor->text(totals.armor);
    view->lbl_hp->text(totals.hp);
    view->lbl_backHP->text(totals.backHp);
}

void SociatyMemberInfoWin::fillMenu(auto& menu, const DisplayObject& button, const char* entryTemplate, int first,
                                    int last) {
    while (menu.count() > 1) Ref(menu.children().back())->dispose();
    double y = MENU_MARGIN;
    for (int post = first; post <= last; ++post) {
        const auto entry = as<ZizodButton>(CommonUIs::createUI(entryTemplate));
        entry->name("post" + std::to_string(post));
        entry->label(SociatyData::getPositionName(post));
        entry->place((menu.back->width() - entry->width()) / 2, y);
        tap(entry, [this, post] { SociatyData::changePost(member_->id, post); });
        menu.add(entry);
        y += entry->height() + ENTRY_GAP;
    }
    // Two entries 40 high take `y` from 15 to 60 and 105, so the back is 105 - 5 + 15 = 115 high.
    menu.back->height(y - ENTRY_GAP + MENU_MARGIN);
    menu.y(button.y() - menu.back->height() - ABOVE_BUTTON);
    menu.visible(false);
}

void SociatyMemberInfoWin::showPost() {
    // A post outside the known range is clamped for the menus, while the label gets it as it came.
    // For HUFA the upper range is empty and its button disabled.
    const int post = std::clamp(member_->post, CHAIRMAN, RECRUIT);
    const auto me = SociatyData::myMember();
    const bool inReach = me && me->id != member_->id && post != CHAIRMAN;
    // For himself, for the chairman or without a record of his own, the player has just a
    // recruit's rights.
    const GuildRights may = inReach ? SociatyData::myRights() : GuildRights(RECRUIT);
    view->lbl_duty->text(SociatyData::getPositionName(member_->post));
    view->btn_changeMaster->isEnabled(may.leads);
    view->btn_out->isEnabled(may.leads);
    view->btn_up->isEnabled(may.changesPosts && post > HUFA);
    view->btn_down->isEnabled(may.changesPosts && post < RECRUIT);
    fillMenu(*view->upContainer, *view->btn_up, UI10031::sociaty_GreenBtn, HUFA, post - 1);
    fillMenu(*view->downContainer, *view->btn_down, UI10031::sociaty_YellowBtn, post + 1, RECRUIT);
}

void SociatyMemberInfoWin::toggleMenus() {
    // Taking the note leaves null behind, so a tap elsewhere matches neither menu and hides both.
    // A second tap on the same button hides its menu too.
    const auto tapped = std::exchange(tappedMenu_, nullptr);
    for (const auto& menu : {Ref<DisplayObject>(view->upContainer), Ref<DisplayObject>(view->downContainer)})
        menu->visible(menu == tapped && !menu->visible());
}

void SociatyMemberInfoWin::confirm(const char* question, void (*action)(const std::string&)) {
    // The id is copied now, because `member_` may be replaced while the question is open.
    TipWin::confirm(gettext(question, member_->nickname), [action, id = member_->id] { action(id); });
}

} // namespace zizod

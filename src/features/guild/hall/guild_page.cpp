/*
 * Shows the guild that is held and opens the windows around it. The constructor sets up the
 * buttons and listeners, and `fill()` writes what can change, so it may be called again whenever
 * the guild is renewed. The page does not listen for `CHANGE_SOCIATY` itself: its owner has to
 * call `fill()`. Only the mark for a claimable box is also set apart from that, once the feast has
 * come.
 */
#include "features/guild/hall/guild_page.h"

#include "controls/tap_at_enter.h"
#include "controls/way_out.h"
#include "features/common/day_counts.h"
#include "features/guild/boss/sociaty_team_instance_win.h"
#include "features/guild/feast/sociaty_drink_win.h"
#include "features/guild/hall/sociaty_apply_win.h"
#include "features/guild/hall/sociaty_member_info_win.h"
#include "features/shop/open_shop.h"
#include "ui/tip_win.h"

namespace zizod {
namespace {

// One button serves both cases. The rights are read at the tap, so a change of leader since the
// row was made counts.
void askToLeave() {
    if (SociatyData::myRights().leads)
        TipWin::confirm(gettext("是否解散英灵殿？"), SociatyData::disband, {}, {.label = gettext("解散")});
    else
        TipWin::confirm(gettext("退出公会将会清空贡献度"), SociatyData::quitSociaty);
}

} // namespace

GuildPage::MemberRow::MemberRow(const Ref<SociatyMemberDto>& member) {
    name(member->id);
    addHead(*mc_info->roleContainer, member->roleId, 0.85, {0, -20});
    ZeltVipPanel::getSelf(*this, mc_info->lbl_name, member->battleMemberDto);
    tap(btn_exit, askToLeave);
}

GuildPage::GuildPage() {
    members_ = {memberList, {.gapY = 8, .top = 8}, &SociatyMemberDto::id, [this](auto& row, auto& member) {
                    fillMember(*row, member);
                }};
    tap(mc_bottom->btn_contribute, SociatyDrinkWin::openDrink);
    tap(mc_bottom->btn_instance, SociatyTeamInstanceWin::openTeamInstance);
    tap(mc_bottom->btn_shop, [] { openLimitedStores(OccultStoreDto::StoreGroup_Sociaty); });
    tap(btn_applyList, [this] { SociatyData::applyList({scope(), [] { openWindow<SociatyApplyWin>(); }}); });
    tap(btn_changeNotice, [] { openWindow<NoticeEditorWin>(); });

    // The member rows read their contributions from the guild, which a feast's reply does not
    // update, so the guild is fetched as well.
    on(scope(), SociatyData::UPDATE_MY_SOCIATY, SociatyData::renewGuild);
    // The renewed feast posts `UPDATE_MY_SOCIATY`, so this renews the guild too, through the
    // listener above.
    whenDayCountsChange(scope(), [] { SociatyData::renewFeast({}); });
    // This request posts nothing, so the mark is set by its own callback and the guild is not
    // fetched a second time.
    SociatyData::requestDrinkInfo({scope(), [this] { markFeast(); }});
}

void GuildPage::fill() {
    const auto guild = SociatyData::mySociaty();
    if (!guild) return;
    showEmblem(*iconContainer, guild->icon);
    lbl_name->text(guild->name);
    lbl_level->text(levelText(guild->grade));
    lbl_count->text(gettext("({0}/{1})人", guild->memberCount, guild->memberLimit));
    lbl_notice->text(guild->placard.empty() ? gettext("公告：英灵长很懒，什么也没有留下。")
                                            : gettext("公告：{0}", guild->placard));
    showShare(*expbar, *lbl_exp, guild->exp, guild->expLimit);
    btn_applyList->visible(SociatyData::myRights().admits);
    btn_changeNotice->visible(SociatyData::myRights().leads);
    members_.show(SociatyData::members());
    markFeast();
}

void GuildPage::fillMember(MemberRow& row, const Ref<SociatyMemberDto>& member) {
    const bool own = member == SociatyData::myMember();
    const auto& info = *row.mc_info;
    info.lbl_name->text(member->nickname);
    info.lbl_level->text(levelText(member->grade));
    info.lbl_contribute->text(gettext("今日贡献度：{0}", member->contribute));
    info.lbl_position->text(SociatyData::getPositionName(member->post));
    // A last login of "0" stands for a member who is online now. The player's own row leaves the
    // state blank.
    info.lbl_state->text(own ? "" : gettext(member->lastLoginTime == "0" ? "当前在线" : "当前离线"));
    // A leader can only go when nobody else is left: among five members his button is hidden,
    // alone it is shown and disbands the guild.
    row.btn_exit->visible(own && (!SociatyData::myRights().leads || members_.records().size() == 1));
    // Set at each filling, so that the window opens with the record now shown.
    tap(row.mc_info, [member] { openWindow<SociatyMemberInfoWin>(member); });
}

void GuildPage::markFeast() {
    // Without a feast there are no boxes, and the mark stays hidden.
    mc_bottom->mc_tip->visible(std::ranges::any_of(SociatyData::feastBoxes(), &FeastBox::claimable));
}

void NoticeEditorWin::build() {
    name("noticeEditor");
    guardTyping(*view->lbl_notice, GUILD_NOTICE);
    wayOut(view->btn_cancel, [this] { close(); });
    tap(view->btn_ok, [this] { send(); });
    tapAtEnter(view->lbl_notice, view->btn_ok);
}

void NoticeEditorWin::send() {
    const std::string text = view->lbl_notice->text();
    if (!isAcceptable(text, GUILD_NOTICE)) return;
    // If the text has been edited since it was sent, the window stays open and the newer text is
    // not lost.
    SociatyData::changeNotice(text, {scope(), unlessTypedSince(*view->lbl_notice, [this] { close(); })});
}

} // namespace zizod

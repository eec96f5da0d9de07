/*
 * Shows a rune and gives its one button one of two jobs. With a hero, `offerToWear` checks his
 * grade and `wear` sends the request; without one, `confirm` runs an optional stored action and
 * closes. The window closes when the server accepts, and the reply goes on to `takeWorn`.
 */
#include "features/heroes/scene/rune_confirm_win.h"

#include "connector/actions/pet_action.h"
#include "connector/ask.h"
#include "controls/tap.h"
#include "features/heroes/scene/hero_replies.h"
#include "shell/gettext.h"
#include "ui/icon.h"

namespace zizod {
namespace {

std::string numbersOf(const RuneDto& rune) {
    const std::pair<const char*, int> numbers[] = {
        {"攻击：", rune.attack}, {"护甲：", rune.armor}, {"血量：", rune.hp}, {"回血：", rune.backHp}};
    std::string lines;
    // Values of zero or less get no line: attack 12 with armor 0 gives the attack line alone.
    for (const auto& [label, number] : numbers)
        if (number > 0) lines += gettext(label) + "<font color='#B9812E'>" + std::to_string(number) + "</font>\n";
    return lines;
}

} // namespace

void RuneConfirmWin::build() {
    showIcon(view->iconpoint, rune_, {.number = false});
    view->nameTxt->text(rune_->rune->name);
    view->decTxt->isHtmlText(true);
    view->decTxt->vAlign(Side::start);
    view->decTxt->text(numbersOf(*rune_->rune));
    if (hero_) return offerToWear();
    view->tpsTxt->visible(false);
    view->equipBtn->label(gettext("确定"));
    tap(view->equipBtn, [this] { confirm(); });
}

void RuneConfirmWin::setOkClickFactory(std::function<void()> action, const std::string& label) {
    view->equipBtn->visible(true);
    view->equipBtn->isEnabled(true);
    if (!label.empty()) view->equipBtn->label(label);
    okClick_ = std::move(action);
}

void RuneConfirmWin::confirm() {
    // The action runs while the window is still open. Without one, the button only closes.
    if (okClick_) okClick_();
    close();
}

void RuneConfirmWin::offerToWear() {
    const int level = rune_->rune->heroGrade;
    // The required grade itself is enough: a rune for grade 20 suits a hero of grade 20, while at
    // 19 the button is disabled and the hint turns red.
    const bool fits = level <= hero_->grade;
    view->tpsTxt->isHtmlText(true);
    view->tpsTxt->autoScale(false);
    view->tpsTxt->text(fits ? gettext("装备后会与该英雄绑定")
                            : gettext("<font color='#ff0000'>要求英雄达到{0}级</font>", level));
    view->equipBtn->isEnabled(fits);
    tap(view->equipBtn, [this] { wear(); });
}

void RuneConfirmWin::wear() {
    // Blocks a second request while the first is under way. A failure gives the button back.
    view->equipBtn->touchable(false);
    // Slots count from 0 here and from 1 in the request, so slot 0 is sent as 1. The reply's
    // handler holds copies of rune and slot, not the window, which is being closed.
    ask(PetAction::wearRune(hero_->packId, rune_->rune->id, slot_ + 1), "穿上装备")
        .apply(scope(), [this] { close(); })
        .apply([rune = rune_, slot = slot_](auto& reply) { takeWorn(reply, rune, slot); })
        .failed(scope(), [this] { view->equipBtn->touchable(true); });
}

} // namespace zizod

/*
 * Keeps one index into the list of entries and makes the tabs, the figure pages and the arrows
 * follow it. A tap or the end of a scroll goes through pick(), which moves the index, redraws the
 * tabs, scrolls both lists and then tells the owner. An index that is already selected stops
 * there, so a page turned by code doesn't start another round. The bubbles are set when the
 * scrolling ends.
 */
#include "features/campaign/special/special_picker.h"

#include "controls/tap.h"
#include "display/tween.h"
#include "shell/records/player_info.h"
#include "ui/animation/skeletal_loader.h"
#include "ui/builder/common_uis.h"

#include <algorithm>

namespace zizod {
namespace {

constexpr double TAB_OVERLAP = 24, TAB_FIGURE_SCALE = 0.8, TURN_SECONDS = 0.35;

} // namespace

bool isUnlocked(const PartyInstanceDto& entry) {
    return PlayerInfo::vipLevel() >= entry.openVipGrade && PlayerInfo::level() >= entry.openGrade;
}

SpecialPicker::Tab::Tab() : button_(as<ZizodButton>(CommonUIs::createUI(UI20401::BossItem))) {
    // The selected state comes from show() alone, so a tap must not switch it.
    button_->isToggle(false);
    add(button_);
}

void SpecialPicker::Tab::show(const PartyInstanceDto& entry, bool selected) {
    name(std::to_string(entry.id));
    button_->label(isUnlocked(entry) ? entry.name : entry.closeTip);
    button_->isSelected(selected);
}

SpecialPicker::FigurePage::FigurePage(Ref<PartyInstanceDto> entry) {
    const auto figure = make<SkeletalLoader>();
    figure->scale(TAB_FIGURE_SCALE);
    figure->skeletonId(entry->icon);
    figurePos->add(figure);
    mc_dialog->lbl_tips->text(entry->dialog);
    // Moves the pivot to the lower edge and y down by as much, so the bubble stays in place but
    // grows from below. At height 60 and y 100, pivot 60 and y 160 put its top at 100 again.
    mc_dialog->pivotY(mc_dialog->height());
    mc_dialog->y(mc_dialog->y() + mc_dialog->height());
    mc_dialog->visible(false);
}

void SpecialPicker::FigurePage::speak(bool on) {
    // A repeated call with the same state does nothing, so a refresh doesn't start the bubble
    // anew.
    if (std::exchange(speaks_, on) == on) return;
    // A tween still running from the last change would work against the new one.
    FrameClock::get().removeTweens(mc_dialog);
    mc_dialog->visible(on);
    if (!on) return;
    mc_dialog->alpha(0);
    mc_dialog->scale(0.1);
    const auto settle = makeTween(scope(), mc_dialog, 0.125, Ease::easeOut);
    settle->scaleTo(1, 1);
    tween(scope(), mc_dialog, 0.25, Ease::easeOut).scaleTo(1.1, 1.1).fadeTo(1).next(settle);
}

SpecialPicker::SpecialPicker(Ref<UI20401> view, int index, std::function<void()> picked)
    : view_(view), index_(index), picked_(std::move(picked)) {
    tabs_ = {view->bossList,
             {.kind = Flow::row, .gapX = -TAB_OVERLAP, .across = Side::middle},
             &PartyInstanceDto::id,
             [this](auto& tab, auto& entry) { tab->show(*entry, entry == selected()); }};
    tabs_.onPick([this] { pick(view_->bossList->selectedIndex()); });

    // Bubbles are left alone while the pages move; the "scrollEnd" handler sets them afterwards.
    pages_ = {view->figureList, {.kind = Flow::row}, &PartyInstanceDto::id, [this](auto& page, auto& entry) {
                  if (!view_->figureList->isScrolling()) page->speak(entry == selected());
              }};
    view->figureList->pages(true);
    // speak() runs even if pick() changes nothing, because after a tap the index was already set
    // before the scroll.
    view->figureList->addEventListener(view->scope(), "scrollEnd", [this] {
        pick(view_->figureList->page());
        speak();
    });
    tap(view->btn_left2, [this] { pick(index_ - 1); });
    tap(view->btn_right2, [this] { pick(index_ + 1); });
}

void SpecialPicker::show(std::vector<Ref<PartyInstanceDto>> entries) {
    const auto id = [](const auto& entry) { return entry->id; };
    // Compared by id and before the records are replaced, so new figures for the same entries
    // don't disturb the scrolling. An empty list counts as changed, which hides both arrows.
    const bool same = !entries.empty() && std::ranges::equal(entries, tabs_.records(), {}, id, id);
    // Index 5 in a list of 4 becomes 3. For an empty list the upper bound is -1 and the outer max
    // makes it 0.
    index_ = std::max(0, std::min<int>(index_, entries.size() - 1));
    // The tabs go first: selected(), which the pages ask as well, reads their records.
    tabs_.show(entries);
    pages_.show(std::move(entries));
    // They come anew at any moment, also while he looks through them.
    if (!same) follow(0);
}

Ref<PartyInstanceDto> SpecialPicker::selected() const {
    return index_ < std::ssize(tabs_.records()) ? tabs_.records()[index_] : nullptr;
}

void SpecialPicker::pick(int index) {
    // Index -1 from the left arrow ends here too, so picked_ runs only for a real change.
    if (index == index_ || index < 0 || index >= std::ssize(tabs_.records())) return;
    index_ = index;
    tabs_.refresh();
    follow(TURN_SECONDS);
    picked_();
}

void SpecialPicker::follow(double seconds) {
    view_->btn_left2->visible(index_ > 0);
    view_->btn_right2->visible(index_ + 1 < std::ssize(tabs_.records()));
    view_->figureList->scrollToPage(index_, seconds);
    // The tab before it stays in sight, so that the strip shows that it goes on both ways.
    view_->bossList->scrollToRow(std::max(index_ - 1, 0), seconds);
}

void SpecialPicker::speak() {
    for (const auto& entry : pages_.records())
        if (const auto page = pages_.row(entry->id)) page->speak(entry == selected());
}

} // namespace zizod

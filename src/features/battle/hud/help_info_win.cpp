/*
 * Lists the lessons open to the player, and answers a pick with a teaching animation or with the
 * page of hand patterns. Locked entries are left out when the list is built, so a stage passed
 * later counts only at the next opening.
 */
#include "features/battle/hud/help_info_win.h"

#include "controls/tap.h"
#include "display/stage.h"
#include "features/campaign/data/instance_data.h"
#include "shell/layers.h"
#include "shell/records/game_info.h"
#include "shell/records/rows.h"
#include "ui/animation/animation_utils.h"
#include "ui/builder/common_uis.h"
#include "ui/notice.h"

#include <cmath>

namespace zizod {
namespace {

// An entry with 0 is open to everyone. A stage that cannot be found counts as not passed, so its
// lesson stays hidden.
bool isLocked(const Ref<StaticHelpInfo>& entry) {
    if (entry->unlockInstance == 0) return false;
    const auto stage = InstanceData::getInstanceById(entry->unlockInstance);
    return !stage || !stage->pass;
}

void fillEntry(const Ref<Container>& row, const Ref<StaticHelpInfo>& entry) {
    // Only an empty row gets a button, so filling a row again does not stack a second one on it.
    if (row->count() == 0) row->add(CommonUIs::createUI("BtnStyle" + std::to_string(entry->icon)));
}

} // namespace

void HelpInfoWin::build() {
    auto listed = present(GameInfo::instance().staticHelpInfos);
    std::erase_if(listed, isLocked);
    entries_ = {view->list, {.gapY = design(16)}, {}, fillEntry};
    entries_.onPick([this] { choose(*entries_.selected()); });
    entries_.show(listed);
}

void HelpInfoWin::choose(const StaticHelpInfo& entry) {
    if (entry.type == StaticHelpInfo::HelpInfoType_PlyaerVideo) openWindow<TeachingVideoWin>(entry.videoId);
    if (entry.type == StaticHelpInfo::HelpInfoType_OpenUI) openWindow<HandPatternsInfoWin>();
    // An entry of another type opens nothing, but the list closes all the same.
    close();
}

void HandPatternsInfoWin::build() {
    const auto page = make<ScrollBox>();
    page->size(design(940), design(1247));
    page->scrollsX(false);
    page->scrollsY(true);
    page->elastic(false);
    page->content().add(CommonUIs::createUI(UI100112::HandPatternsInfo));
    view->itemPos->add(page);
    tap(view, [this, &box = *page] {
        // The page scrolls under the same finger that taps, so a touch that is still scrolling
        // must not close the window.
        if (!box.isScrolling()) close();
    });
}

TeachingVideoWin::TeachingVideoWin(int videoId)
    : WindowBase({.centred = false, .closeOutside = true, .alsoLoads = {LESSONS}}), videoId_(videoId) {}

void TeachingVideoWin::build() {
    // The window's name is also the key of the layout to create: id 3 looks for "TeachingVideo3".
    name("TeachingVideo" + std::to_string(videoId_));
    const auto video = CommonUIs::createUI(name());
    if (!video) {
        FloatText::redMessage("not found " + name());
        return close();
    }
    add(video);
    AnimationUtils::playAnimation(video, true);
}

// The window is not centred by its base, so it puts its origin in the middle of the stage.
// Rounding down keeps whole coordinates: a width of 751 gives 375.
void TeachingVideoWin::resize() { place(std::floor(Stage::get().width() / 2), std::floor(Stage::get().height() / 2)); }

} // namespace zizod

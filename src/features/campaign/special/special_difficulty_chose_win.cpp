/*
 * Turns the locked pictures of an activity instance into choices, as far as the player has come in
 * it. build() walks the locks in order, and offer() puts a live effect in the place of each one
 * that is open; a tap on it opens the formation window with the entry's id and that difficulty.
 * The entry is replaced when new instance data come, so the handlers read entry_ at the tap and
 * keep no copy.
 */
#include "features/campaign/special/special_difficulty_chose_win.h"

#include "controls/tap.h"
#include "controls/zizod_button.h"
#include "features/campaign/data/instance_data.h"
#include "features/campaign/open_campaign.h"
#include "features/campaign/special/special_instance_tip_win.h"
#include "features/common/page.h"
#include "features/heroes/open_heroes.h"
#include "shell/on.h"
#include "ui/builder/common_uis.h"
#include "ui/effects/press.h"
#include "ui/scenes.h"

namespace zizod {
namespace {

constexpr double GLOW_SCALE = 1.65, PRESS_SHIFT = 3;

} // namespace

void SpecialDifficultyChoseWin::build() {
    page(this, {Counter::power, Counter::diamonds, Counter::gold}, {.gap = 15});
    tap(view->btn_tips, [this] { openWindow<SpecialInstanceTipWin>(entry_); });
    on(scope(), InstanceData::UPDATE_SPECIAL_INSTANCE, [this] {
        // If the entry is gone from the new data the old one is kept, so that entry_ does not
        // become null under the handlers.
        if (const auto now = InstanceData::getSpecialDataById(entry_->id)) entry_ = now;
    });

    const auto& rows = view->rows;
    int difficulty = PartyInstanceDto::Grade_Easy;
    for (const auto& lock : {rows->btn_0, rows->btn_1, rows->btn_2, rows->btn_3, rows->btn_4, rows->btn_5}) {
        lock->isEnabled(false);
        // With openGroupId at 2, difficulty 3 is offered, as 3 - 1 <= 2, and difficulty 4 stays
        // locked.
        if (difficulty - 1 <= entry_->openGroupId) offer(difficulty, lock);
        ++difficulty;
    }
}

void SpecialDifficultyChoseWin::offer(int difficulty, const Ref<DisplayObject>& lock) {
    const auto choice = make<Container>();
    choice->add(CommonUIs::createUI("specialDifficult.Effect_" + std::to_string(difficulty - 1)));
    choice->name("difficulty" + std::to_string(difficulty));
    choice->touchGroup(true);
    choice->scale(GLOW_SCALE);
    // The lock lends only its position; it stays in the view, hidden.
    choice->place(lock->x(), lock->y());
    view->rows->add(choice);
    lock->visible(false);

    choice->addEventListener(scope(), "touch", [](TouchEvent& touch) { growWhileHeld(touch, PRESS_SHIFT); });
    tap(choice, [this, difficulty] {
        openFormation({.type = FormationType::special, .instanceId = entry_->id, .difficulty = difficulty});
    });
}

void SpecialDifficultyChoseWin::back() {
    // An entry that has left the data can't be shown again, so the city takes its place.
    InstanceData::getSpecialDataById(entry_->id) ? openStage(entry_->id) : Scenes::showCity();
}

} // namespace zizod

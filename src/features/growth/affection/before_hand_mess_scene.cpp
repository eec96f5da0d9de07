/*
 * Shows one hero at a time and lets the player turn to his neighbours, feed him or call him up.
 * Arrows and swipes both end in the selection, which swaps the figure, builds a new food panel and
 * redraws. Backpack and hero events redraw the same hero without a new selection. The redraw looks
 * up the player's own record and then takes either the owned or the fragment path.
 */
#include "features/growth/affection/before_hand_mess_scene.h"

#include "controls/tap.h"
#include "features/common/page.h"
#include "features/growth/affection/beforehand_explain_win.h"
#include "features/growth/affection/beforehand_info_win.h"
#include "features/growth/affection/beforehand_scene.h"
#include "features/heroes/open_heroes.h"
#include "features/items/open_items.h"
#include "game/data/hero_events.h"
#include "game/data/pack_list_event.h"
#include "game/data/pet_team_data.h"
#include "game/data/pet_util.h"
#include "shell/layers.h"
#include "shell/on.h"
#include "shell/sound_manager.h"
#include "ui/builder/common_uis.h"
#include "ui/effects/effect.h"
#include "ui/notice.h"

namespace zizod {
namespace {

constexpr int STAGES = 5;
constexpr double FIGURE_MIDDLE = 450;

} // namespace

void BeforeHandMessScene::build() {
    page(this, {Counter::power, Counter::diamonds, Counter::gold}, {.gap = 3, .holder = view->Common});
    figure_ = make<SkeletalLoader>();
    view->spine->add(figure_);
    view->spine->touchable(false);
    tap(view->title->helpBtn, [] { openWindow<BeforehandExplainWin>(); });
    tap(view->preBtn, [this] { turn(-1); });
    tap(view->nexBtn, [this] { turn(1); });
    swipe_ = make<TouchSlide>(view);
    swipe_->onSlide(scope(), [this](int by) { turn(by); });

    // The figure and the ordered heroes must exist before the first selection, which loads a
    // skeleton and looks for neighbours to show the arrows.
    heroes_ = BeforehandScene::heroesInOrder();
    select(PetTeamData::getPetbookVo(heroId_));
    on(scope(), PackListEvent::BACK_UPDATED, [this] { refresh(); });
    on(scope(), HeroEvent::CALLED_HERO, [this] { refresh(); });
    SoundManager::PlayBackGroundMusic(SoundStaticFinal::DOWNTOWNBG_MUSIC);
}

Ref<PetbookVO> BeforeHandMessScene::neighbour(int by) const {
    // Locked heroes are stepped over: from index 3, with 4 and 5 locked, a step of 1 gives 6.
    // Running off either end gives null, which hides the arrow and makes a turn do nothing.
    int index = int(std::ranges::find(heroes_, entry_) - heroes_.begin()) + by;
    while (index >= 0 && index < std::ssize(heroes_) && heroes_[index]->isLocked()) index += by;
    return index >= 0 && index < std::ssize(heroes_) ? heroes_[index] : nullptr;
}

void BeforeHandMessScene::turn(int by) {
    // No turning until the current figure has its skeleton, so quick swipes can't run ahead of the
    // loading.
    if (figure_->skeleton()) select(neighbour(by));
}

void BeforeHandMessScene::select(Ref<PetbookVO> entry) {
    if (!entry) return;
    entry_ = std::move(entry);
    // Without the reset, the next hero's level would be compared with this one's and could set off
    // the level-up effect.
    shownGrade_.reset();
    figure_->skeletonId(entry_->pet->spine);
    view->preBtn->visible(bool(neighbour(-1)));
    view->nexBtn->visible(bool(neighbour(1)));

    // The panel is built around one hero's favourite foods, so the old one goes before the new one
    // takes over the same view.
    if (foods_) foods_->dispose();
    foods_ = make<FoodPanel>(view->autoButtom, *entry_->pet);
    refresh();
    // Holds the id of the hero on show, not the one the scene was opened with, so a return lands
    // where the player left.
    comeBack([heroId = entry_->pet->staticId](Done done) {
        openWindow<BeforeHandMessScene>(heroId)->whenShown(std::move(done));
    });
}

void BeforeHandMessScene::refresh() {
    if (!entry_) return;
    const auto own = PetTeamData::getPetByStaticId(entry_->pet->staticId);
    // The steps below read the owned hero's closeDto without a check, so a record that lacks it
    // stops here.
    if (own && !own->closeDto) return red("服务器数据错误");
    view->autoButtom->fractionalPanel->nameTxt->text(entry_->pet->name);
    // Removed on each redraw, since the fragment path adds a new light; otherwise they would pile
    // up.
    if (callLight_) std::exchange(callLight_, nullptr)->dispose();
    foods_->serve(own);
    showBond(own.get());
    own ? showOwned(own) : showFragments();
}

void BeforeHandMessScene::showBond(const PetDto* own) {
    // Qualities 1 to 5 become indices 0 to 4; 0 also gives 0, and 7 gives 4.
    const int stage = own ? std::clamp(own->closeDto->closeQuality, 1, STAGES) - 1 : 0;
    const std::string words =
        own ? "Lv." + std::to_string(own->closeDto->closeGrade) + " " + PetUtil::getGoodFeelNameByPetDto(*own)
            : gettext("尚未获得");
    view->autoButtom->Quality->select(stage);
    if (const auto* shown = view->autoButtom->goodFeelName->select(stage))
        for (const auto& part : *shown)
            if (const auto label = as<UITextField>(part)) label->text(words);
}

void BeforeHandMessScene::showOwned(Ref<PetDto> own) {
    const auto& panel = view->autoButtom->fractionalPanel;
    panel->label->text(gettext("先手值:"));
    panel->count->text(own->closeDto->fristPoint);
    showButton("属性加成", [own] { openWindow<BeforehandInfoWin>(own); });

    // The first draw of a hero finds no former level and stays quiet. Later, 3 followed by 4 plays
    // the effect, while 4 followed by 4 doesn't.
    const auto former = std::exchange(shownGrade_, own->closeDto->closeGrade);
    if (!former || former >= shownGrade_) return;
    playOnce(UI1012::hero_LevelUpEff, view, {view->spine->x(), view->spine->y() - design(FIGURE_MIDDLE)});
    SoundManager::addEffectMusic(SoundStaticFinal::FIRST_UP);
}

void BeforeHandMessScene::showFragments() {
    const auto& panel = view->autoButtom->fractionalPanel;
    panel->label->text(gettext("灵魂碎片:"));
    panel->count->text(std::to_string(entry_->haveNeedItem) + "/" + std::to_string(entry_->needCount));
    if (!entry_->canCall())
        return showButton("碎片来源", [entry = entry_] {
            if (!entry->pet->scrapUse.empty()) openItemSources(entry->pet->scrapUse.front());
        });
    showButton("召唤", [entry = entry_] { openHeroCard(entry); });
    callLight_ = CommonUIs::createUI(UI1012::hero_CallHerobutEff);
    if (!callLight_) return;
    callLight_->touchable(false);
    callLight_->place(panel->comfromBtn->x(), panel->comfromBtn->y());
    // Inserted at the button's own index, the light lies behind it.
    panel->addAt(callLight_, panel->indexOf(panel->comfromBtn));
}

void BeforeHandMessScene::showButton(const char* label, std::function<void()> step) {
    const auto button = view->autoButtom->fractionalPanel->comfromBtn;
    button->label(gettext(label));
    tap(button, std::move(step));
}

// The food panel and the swipe are still empty if the window goes before it was built.
void BeforeHandMessScene::onDispose() {
    if (foods_) foods_->dispose();
    if (swipe_) swipe_->dispose();
    Window::onDispose();
}

} // namespace zizod

/*
 * Keeps the quest log in step with QuestDataManager. The list is filled only from the update
 * event, so build() subscribes before it asks for all quests. Picking a row whose quest is done
 * submits it, and the done event then plays an effect over the list.
 */
#include "features/activities/quests/quest_win.h"

#include "base/string_utils.h"
#include "controls/tap.h"
#include "features/activities/data/quest_data_manager.h"
#include "features/common/destinations.h"
#include "features/common/page.h"
#include "features/common/picture_button.h"
#include "shell/gettext.h"
#include "shell/layers.h"
#include "shell/on.h"
#include "shell/records/rows.h"
#include "shell/server_time.h"
#include "shell/sound_manager.h"
#include "ui/effects/effect.h"
#include "ui/icon.h"

namespace zizod {
namespace {

constexpr int ICON_QUALITY = 4;
constexpr double REWARD_GAP = 16, EFFECT_BELOW_TOP = 200;
constexpr Point EFFECT_MIDDLE = {400, 250}; // Where its template is drawn.

// The strip is found by its name when the same row is filled again. Without removing it first, old
// and new rewards would lie on top of each other.
void showRewards(UI10441_L_QuestItemPanel& row, const std::vector<Ref<PackUnitDto>>& units) {
    if (const auto former = row.find("rewards")) former->dispose();
    const auto strip = make<Container>();
    strip->name("rewards");
    strip->touchable(false);
    strip->place(row.layout->x(), row.layout->y());
    double x = 0;
    for (const auto& unit : present(units)) {
        const auto cell = make<UI10441_L_RewardItem>();
        cell->x(x);
        // The icon leaves out its own number because numTxt writes the count beside it.
        showIcon(cell->icon, unit, {.number = false, .name = false, .money = true});
        cell->numTxt->text("x" + std::to_string(unit->count));
        const Rect words = cell->numTxt->textBounds();
        // The measured text decides where the next cell starts, so short and long counts leave the
        // same gap. If numTxt sits at 60 and its text has bounds x 2 and width 30, the next cell
        // starts 60 + 2 + 30 + 16 = 108 further on.
        x += cell->numTxt->x() + words.x + words.width + REWARD_GAP;
        strip->add(cell);
    }
    row.add(strip);
}

void fillRow(const Ref<UI10441_L_QuestItemPanel>& row, const Ref<PlayerQuestDto>& held) {
    const QuestDto& quest = *held->quest;
    const bool done = held->status == PlayerQuestDto::QuestStatus_Done;
    row->name("quest" + std::to_string(quest.id));
    row->nameBTxt->text(quest.name);
    for (const auto& reward : quest.rewards) {
        const auto own = as<ZizodQuestRewardDto>(reward);
        // Rewards of another type, or without contents, leave the row as it is. With several that
        // fit, the strip of the last one stays.
        if (!own || !own->petOrItemDto) continue;
        showIcon(row->icon, pictured(own->icon, ICON_QUALITY), {.scale = 1.08, .number = false, .name = false});
        showRewards(*row, own->petOrItemDto->addPackUnit);
    }
    // Each goal overwrites the two texts, so a quest with several goals shows its last one. A
    // count of 3 out of 10 reads "(3/10)", and a done quest shows no count.
    for (const auto& goal : present(quest.goals)) {
        row->introductBTxt->text(goal->name);
        row->progressBTxt->text(done ? "" : StringUtils::format("({0}/{1})", goal->currentCount, goal->needCount));
    }
    showPlaying(row->rewardTip, done);
    row->goBtn->visible(!done && !quest.proceedTo.empty());
}

} // namespace

void QuestWin::build() {
    SoundManager::PlayBackGroundMusic(SoundStaticFinal::QUEST);
    page(this, {Counter::stamina, Counter::diamonds, Counter::gold});
    view->add(effectPlace_);
    effectPlace_->touchable(false);

    quests_ = {view->list,
               {.gapY = 24, .top = 20},
               [](auto& held) { return held.quest->id; },
               [](const auto& row, const auto& held) {
                   fillRow(row, held);
                   // The destination is copied into the handler, since `held` is only a reference
                   // for the length of this call.
                   tap(row->goBtn, [way = held->quest->proceedTo] { followLinks(way); });
               }};
    quests_.onPick([this] {
        const auto picked = quests_.selected();
        // A pick can come without a selected record, and a pick of an unfinished quest does
        // nothing here.
        if (picked && picked->status == PlayerQuestDto::QuestStatus_Done) QuestDataManager::submit(*picked);
    });
    on(scope(), QuestDataManager::EVENT_QUEST_UPDATE, [this] { quests_.show(QuestDataManager::sorted()); });
    on(scope(), QuestDataManager::EVENT_QUEST_DONE, [this] { celebrate(); });
    const auto askForAll = [] { QuestDataManager::askQuestsByType(QuestDataManager::QUEST_TYPE_All); };
    // The daily quests begin anew.
    on(scope(), ServerTimeManager::DATE_CHANGE, askForAll);
    askForAll();
}

void QuestWin::celebrate() {
    // Clears what an earlier celebration left, so that two effects don't overlap.
    effectPlace_->removeAll(true);
    // The place is moved back by the template's middle, which puts that middle on the list's
    // centre line. For a list at x 0 that is 700 wide, the place goes to 350 - design(400).
    effectPlace_->place(view->list->x() + view->list->width() / 2 - design(EFFECT_MIDDLE.x),
                        view->list->y() + EFFECT_BELOW_TOP - design(EFFECT_MIDDLE.y));
    playOnce(UI10441::CompleteEffect, effectPlace_, {});
}

} // namespace zizod

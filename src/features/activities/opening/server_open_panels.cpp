/*
 * Builds the two panels of the server-opening event: a list of tasks and a single sale. Each is
 * made for one tag, then filled from task objects that it shares with the event data, so fill()
 * can run again after an update without a new panel. Both claim through the same function, which
 * reports the result to ActivityDatas and not to the panel.
 */
#include "features/activities/opening/server_open_panels.h"

#include "base/text.h"
#include "connector/actions/create_server_party_action.h"
#include "connector/ask.h"
#include "controls/kept_list.h"
#include "controls/tap.h"
#include "features/activities/data/activity_datas.h"
#include "features/activities/reward_rows.h"
#include "features/growth/open_growth.h"
#include "game/gain.h"
#include "game/price.h"
#include "rules/states.h"
#include "shell/records/rows.h"
#include "ui/icon.h"
#include "ui/notice.h"

#include <algorithm>

namespace zizod {
namespace {

// Sent in place of a reward's index; those start at 0, so -1 can't be mistaken for one.
constexpr int ALL_REWARDS = -1;
constexpr double LIST_INSET = 10;

// Captures only the group number, so the answer is recorded even if the panel has been replaced
// meanwhile. Day, tab and task are taken from the reply.
void claim(int group, int taskId, int choice) {
    ask(CreateServerPartyAction::getReward(taskId, choice), "领取奖励")
        .apply([group](GetCreateServerPartyRewardDto& reply) {
            gain(reply.petOrItemDto);
            ActivityDatas::updateCreateServerPartyStatus(group, reply.partyId, reply.tagIndex, reply.day,
                                                         PartyUnitDto::RewardStatus_Collected);
        });
}

// The task list of one tag. A null tag gives an empty list.
class ServerOpenTypeWin : public ServerOpenPanel {
public:
    ServerOpenTypeWin(int group, Ref<TagDto> tag) : group_(group) {
        add(view_);
        view_->place(LIST_INSET, LIST_INSET);
        if (tag) all_ = present(tag->partys);
        tasks_ = {view_->list, {.gapY = 8, .bottom = 8}, {}, [this](auto& row, auto& task) { fillRow(*row, task); }};
    }

    void fill() override {
        // Claimable tasks get (0, 1), collected ones (1, 0) and the rest (1, 1), which is also
        // their order in the list; within each group the lower id comes first.
        std::ranges::stable_sort(all_, {}, [](const auto& task) {
            return std::tuple(task->status != PartyUnitDto::RewardStatus_Enable,
                              task->status != PartyUnitDto::RewardStatus_Collected, task->id);
        });
        tasks_.show(all_);
    }

    // The list starts LIST_INSET below the top, so it is shortened by that much to end at the
    // given height: 500 leaves 490. The width is not used.
    void fit(double, double height) override { view_->list->height(height - LIST_INSET); }

private:
    void fillRow(UI100994_L_ServerOpenItem& row, Ref<PartyUnitDto> task) {
        row.name("task" + std::to_string(task->id));
        row.targetTxt->text(gettext(task->name));
        row.progressTxt->text(task->sum ? gettext("进度：") + std::to_string(task->sum) : "");
        showRewards(row.layout, task->rewards);
        // Has to follow showRewards(), as it changes the icons that are in the row by then.
        if (task->rewardType == TaskReward::PICK_ONE) offerChoice(as<ScrollBox>(row.find("icons"))->content(), task);
        showClaimButton(row.doBtn, task->status, task->redirect, [this, task] {
            // A task with a free pick is sent only when a reward has been chosen; other tasks send
            // ALL_REWARDS.
            if (task->rewardType != TaskReward::PICK_ONE) return claim(group_, task->id, ALL_REWARDS);
            choices_.contains(task->id) ? claim(group_, task->id, choices_[task->id]) : red("请选择其中一个奖品");
        });
    }

    /// The first tap chooses a reward, the next tells about it.
    void offerChoice(Container& icons, Ref<PartyUnitDto> task) {
        // Null rewards have no icon, so icons and rewards are counted apart: in {A, null, B}, B is
        // icon 1 but index 2. The index is what gets stored and sent.
        int shown = 0;
        for (int index = 0; index < std::ssize(task->rewards); ++index) {
            if (!task->rewards[index]) continue;
            const auto icon = as<PackIconPanel>(icons.children().at(shown++));
            const bool chosen = choices_.contains(task->id) && choices_[task->id] == index;
            icon->name("choice" + std::to_string(index));
            if (chosen) {
                icon->filter(Filter::glow(0xFF0000, 1, 10, 3));
                continue;
            }
            // Switched off so that the tap chooses the reward instead of opening its description.
            icon->showInfo(false);
            tap(icon, [this, id = task->id, index] {
                choices_[id] = index;
                // The rows are filled again, which moves the glow to the new choice.
                tasks_.refresh();
            });
        }
    }

    int group_;
    Ref<UI100994_L_ServerOpenTypeWin> view_ = make<UI100994_L_ServerOpenTypeWin>();
    std::vector<Ref<PartyUnitDto>> all_;
    KeptList<PartyUnitDto, UI100994_L_ServerOpenItem> tasks_;
    std::map<int, int> choices_; // The place of the chosen reward, by task.
};

// One ware with its old and new price and a button to buy it. The sale must have at least one
// reward, which makeSalePanel() checks.
class ServerOpenSaleWin : public ServerOpenPanel {
public:
    ServerOpenSaleWin(int group, Ref<PartyUnitDto> sale) : sale_(std::move(sale)) {
        add(view_);
        // The name holds three parts split by commas: the text before, the text now and the ware's
        // name. resize() pads missing parts with empty strings, so the reads below stay in range.
        auto words = split(sale_->name, ',');
        words.resize(3);
        view_->beforeTxt->text(words[0]);
        view_->nowTxt->text(words[1]);
        showWare(sale_->rewards[0], gettext(words[2]));
        tap(view_->buyBtn, [group, id = sale_->id, price = PartyGroupStruct::priceOf(*sale_)] {
            if (canPay(price)) claim(group, id, ALL_REWARDS);
        });
    }

    void fill() override {
        view_->buyBtn->isEnabled(sale_->status == PartyUnitDto::RewardStatus_Enable);
        view_->buyBtn->label(gettext(sale_->status == PartyUnitDto::RewardStatus_Collected ? "已抢购" : "抢购"));
        view_->sumTxt->text(sale_->sum ? gettext("已有{0}人抢购", sale_->sum) : "");
    }

    // Leaves as much room above the view's origin as below the card. For a height of 600 and a
    // card at y 20, 400 high, y is 90 and the card ends at 510.
    void fit(double width, double height) override {
        const Rect card = view_->bg->bounds();
        view_->place((width - card.width) / 2, (height - card.y - card.height) / 2);
    }

private:
    // A ware that is no PackRoleDto, or whose preview can't be made, is shown as a plain icon with
    // its name. The shopkeeper is hidden only when a preview takes the stage.
    void showWare(Ref<PackUnitDto> ware, const std::string& name) {
        const auto fashion = as<PackRoleDto>(ware);
        const auto preview = fashion ? makeFashionPreview(fashion->role, name) : nullptr;
        view_->shopkeeper->visible(!preview);
        if (!preview) {
            view_->nameTxt->text(name);
            showIcon(view_->iconPos, ware, {.scale = 1.2, .info = true});
            return;
        }
        preview->scale(0.9);
        preview->touchable(false);
        view_->previewPos->add(preview);
    }

    Ref<PartyUnitDto> sale_;
    Ref<UI100994_L_ServerOpenSaleWin> view_ = make<UI100994_L_ServerOpenSaleWin>();
};

} // namespace

Ref<ServerOpenPanel> makeTaskPanel(int group, Ref<TagDto> tag) { return make<ServerOpenTypeWin>(group, tag); }

Ref<ServerOpenPanel> makeSalePanel(int group, Ref<TagDto> tag) {
    const auto sale = tag->partys.empty() ? nullptr : tag->partys[0];
    // Without a ware to show, the empty task list takes the sale's place, so the caller still gets
    // a panel.
    if (!sale || sale->rewards.empty()) return makeTaskPanel(group, {});
    return make<ServerOpenSaleWin>(group, sale);
}

} // namespace zizod

/*
 * Shows the fund as two pages, of which one exists at a time, under a pair of toggle tabs. Buying
 * and claiming store the fund from the server's reply in `HubData`, and the tabs and the page
 * shown read it from there on `CROWDFUNDINGDATAS_UPDATE`. The page by level is the one that
 * requests the fund, when it is made.
 */
#include "features/activities/hub/crowdfunding_win.h"

#include "connector/actions/party_action.h"
#include "connector/ask.h"
#include "controls/kept_list.h"
#include "controls/tap.h"
#include "features/activities/data/hub_data.h"
#include "features/activities/reward_rows.h"
#include "features/common/digits.h"
#include "features/shop/open_shop.h"
#include "game/gain.h"
#include "game/gates.h"
#include "game/price.h"
#include "rules/states.h"
#include "shell/gettext.h"
#include "shell/on.h"
#include "shell/records/game_info.h"

namespace zizod {
namespace {

using Tier = WorldBoonRewardDto;

struct TierKind {
    int type;
    // A pointer to the member that holds this kind's tiers, so one base class can serve both lists
    // of the same fund.
    Many<Ref<Tier>> WorldBoonDto::*tiers;
    const char *caption, *loadingText;
};
constexpr TierKind BY_LEVEL{FundList::BY_LEVEL, &WorldBoonDto::fundRewards, "等级达到{0}级：", "领等级奖"};
constexpr TierKind BY_BUYERS{FundList::BY_BUYERS, &WorldBoonDto::worldBoonRewards, "人数达到{0}人：", "领人数奖"};

void askForFund(const Request<WorldBoonDto>& request) {
    ask(request, gettext("开服基金")).apply([](WorldBoonDto& fund) { HubData::crowdfundingDatas(&fund); });
}

void buyFund() {
    if (!vipReached(GameInfo::config().WORLD_BOON_VIP_LIMIT, "VIP{0}以上才能购买")) return;
    const Price price = diamonds(GameInfo::config().WORLD_BOON_PAY_LIMIT);
    // The purchase is sent from the confirmation's callback, after the VIP level has been checked.
    confirmPrice(gettext("是否花费{0}钻石购买开服基金？", price.amount), price,
                 [] { askForFund(PartyAction::worldBoonPay()); });
}

void claim(const TierKind& kind, int index) {
    ask(PartyAction::getWorldBoonReward(kind.type, index), kind.loadingText).apply([](GetWorldBoonReward& reply) {
        gain(reply.reward);
        HubData::crowdfundingDatas(reply.worldBoonDto);
    });
}

/// A page of the fund: a head of its own above the tiers of one kind.
template<class View> class CrowdfundingWinBase : public ListPanel<View> {
protected:
    // `kind` is held by reference in handlers that outlive this call, so it must be one of the
    // constants above and not a temporary.
    void watchFund(const TierKind& kind, std::function<void(const WorldBoonDto&)> fillHead) {
        const auto fillRow = [&kind](Ref<UI100991_L_TotalPayItem> row, Ref<Tier> tier) {
            row->name("tier" + std::to_string(tier->index));
            row->targetTxt->text(gettext(kind.caption, tier->limit));
            showRewards(row->layout, tier->rewards);
            showClaimButton(row->doBtn, tier->status, "", [&kind, tier] { claim(kind, tier->index); });
        };
        // Has to be set up before `nowAndOn`, whose first run may show tiers in it straight away.
        tiers_ = {this->view->list, this->ROWS, &Tier::index, fillRow};
        nowAndOn(this->scope(), {HubData::CROWDFUNDINGDATAS_UPDATE}, [this, &kind, fillHead] {
            const auto fund = HubData::crowdfundingDatas();
            if (!fund) return;
            tiers_.show((*fund).*kind.tiers);
            fillHead(*fund);
        });
    }

private:
    KeptList<Tier, UI100991_L_TotalPayItem> tiers_;
};

class CrowdfundingBuyWin : public CrowdfundingWinBase<UI100991_L_CrowdfundingBuyWin> {
public:
    CrowdfundingBuyWin() {
        tap(view->buyPanel->buyBtn, buyFund);
        tap(view->btn_vip, openShop);
        showVipLevel(*view->mc_vipContainer);
        // Listening comes before asking: a fund already held is shown meanwhile, and the answer
        // finds its listener.
        watchFund(BY_LEVEL, [this](const WorldBoonDto& fund) { fill(fund); });
        askForFund(PartyAction::worldBoonDto());
    }

private:
    void fill(const WorldBoonDto& fund) {
        double claimed = 0, toCome = 0;
        // Counts the first reward of a tier and skips tiers without one. With 100 collected and
        // 200 and 300 not yet, the text names 100 and 500.
        for (const auto& tier : fund.fundRewards)
            if (!tier->rewards.empty() && tier->rewards[0])
                (tier->status == Tier::RewardStatus_Collected ? claimed : toCome) += tier->rewards[0]->count;
        view->boughtPanel->visible(fund.hasPay);
        view->boughtPanel->descTxt->text(gettext("已领取{0}钻石，还可领取{1}钻石", claimed, toCome));
        view->buyPanel->visible(!fund.hasPay);
        view->buyPanel->countTxt->text(gettext("VIP2以上均可购买，目前已有{0}人购买啦！", fund.worldBoonCount));
    }
};

class CrowdfundingRewardWin : public CrowdfundingWinBase<UI100991_L_CrowdfundingRewardWin> {
public:
    CrowdfundingRewardWin() {
        tap(view->buyBtn, buyFund);
        watchFund(BY_BUYERS, [this](const WorldBoonDto& fund) { fill(fund); });
    }

private:
    void fill(const WorldBoonDto& fund) {
        view->buyBtn->isEnabled(!fund.hasPay);
        if (fund.hasPay) view->buyBtn->label(gettext("已购买"));
        int buyers = std::max(fund.worldBoonCount, 0);
        // Writes the digits from the lowest up: `exchange` hands out the old number and leaves a
        // tenth of it. 1234 gives 4, 3, 2, 1 and 0. Of a number above 99999 the five lowest digits
        // are shown, and a negative count has been raised to 0.
        for (const auto& digit : {view->numTxt0, view->numTxt1, view->numTxt2, view->numTxt3, view->numTxt4})
            digit->text(std::exchange(buyers, buyers / 10) % 10);
    }
};

} // namespace

CrowdfundingWin::CrowdfundingWin() {
    add(tabs_);
    tabs_->toggleGroup->toggleGroup->addEventListener(scope(), "change", [this] { showPage(); });
    nowAndOn(scope(), {HubData::CROWDFUNDINGDATAS_UPDATE}, [this] {
        dressTab(tabs_->toggleGroup->tag0, HubData::hasCrowdfundingBuyTip());
        dressTab(tabs_->toggleGroup->tag1, HubData::hasCrowdfundingRewardTip());
    });
    // `fit` uses `page_` without a check, so the constructor must not end without a page.
    showPage();
}

void CrowdfundingWin::open(int index) {
    const auto group = tabs_->toggleGroup->toggleGroup;
    if (index >= 0 && index < group->count()) group->select(index);
}

void CrowdfundingWin::fit(double height) {
    // Kept for `showPage`, which has to fit a page made later by a change of tabs. Before the
    // first call it is the screen's height.
    height_ = height;
    page_->y(tabs_->height());
    page_->fit(height - tabs_->height());
}

void CrowdfundingWin::showPage() {
    // The old page goes with its listeners and rows, and the new one is built from scratch.
    // Returning to the page by level therefore asks the server for the fund again.
    remove(page_, true);
    page_ = tabs_->toggleGroup->tag0->isSelected() ? Ref<HubPanel>(make<CrowdfundingBuyWin>())
                                                   : Ref<HubPanel>(make<CrowdfundingRewardWin>());
    // At the bottom of the order, so the tabs are drawn over the page.
    addAt(page_, 0);
    fit(height_);
}

} // namespace zizod

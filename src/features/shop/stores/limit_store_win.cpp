/*
 * Runs the window of the limited stores. `fill` is its centre: it reads the current group's store
 * from `LimitStoreData` and draws the texts, the grid, the arrows, the refresh tokens and the
 * countdown from it. It runs in `build`, on changes of the data and when the page is turned. A tap
 * on a ware goes through `pick` to the buying window, and the refresh button goes through
 * `refresh` to a request whose reply resets the store data. `store_` can be null, so whatever
 * reads it has to check first or depend on wares being shown.
 */
#include "features/shop/stores/limit_store_win.h"

#include "base/count_down_format.h"
#include "connector/actions/store_action.h"
#include "controls/parts.h"
#include "controls/tap.h"
#include "display/ui_text_field.h"
#include "features/common/page.h"
#include "features/common/share_height.h"
#include "features/guild/data/sociaty_data.h"
#include "features/shop/data/limit_store_data.h"
#include "features/shop/membership_offer.h"
#include "features/shop/open_shop.h"
#include "features/shop/stores/limit_buy_win.h"
#include "features/shop/stores/ware_cell.h"
#include "game/data/pack_list_event.h"
#include "game/gain.h"
#include "game/gates.h"
#include "game/price.h"
#include "shell/layers.h"
#include "shell/on.h"
#include "shell/records/game_info.h"
#include "shell/server_time.h"
#include "shell/sound_manager.h"
#include "ui/builder/common_uis.h"
#include "ui/notice.h"

namespace zizod {
namespace {

using Store = OccultStoreDto;

constexpr Flow wareGrid{.kind = Flow::tiles, .lines = 2, .gapX = 30, .gapY = 24, .bottom = 70, .across = Side::middle};
constexpr double cellHeight = 332;

// The title and the own currency of one store's page. The rows below are indexed directly with the
// store group, so their order must match the `StoreGroup_` numbers, and a new group needs a row.
struct StoreLook {
    const char* title;
    Counter currency;
};
/// By store group.
constexpr StoreLook looks[] = {
    {"神秘商店", Counter::gold},     {"远征商店", Counter::badges},         {"竞技场商店", Counter::arenaPoints},
    {"锦标赛商店", Counter::medals}, {"英灵殿商店", Counter::contribution}, {"折扣商店", Counter::gold},
};

std::optional<RefreshPrice> priceOfRefresh(int group) { return refreshPrice(GameInfo::config(), group); }

std::array<Counter, 3> countersOf(int group) {
    // First comes the token that pays for a refresh, then diamonds, then the store's own currency.
    // A store that has no refresh price shows power in the first place.
    const auto price = priceOfRefresh(group);
    return {price ? Counter(price->tokens.staticId) : Counter::power, Counter::diamonds, looks[group].currency};
}

/// The store that follows a group in the order of the pages, or precedes it; none at the end.
std::optional<int> neighbour(int group, int direction) {
    const auto& order = LimitStoreData::SORT_ARRAY;
    // Steps by `direction`, which must be 1 or -1, past stores that are not loaded and past the
    // guild's store for a player without a guild. If the second of three stores is missing, going
    // right from the first gives the third. The index is signed, so going left from the first
    // place gives -1 and ends the loop.
    for (int i = std::ranges::find(order, group) - order + direction; i >= 0 && i < std::ssize(order); i += direction) {
        const bool barred = order[i] == Store::StoreGroup_Sociaty && !SociatyData::hasSociaty();
        if (!barred && LimitStoreData::getByType(order[i])) return order[i];
    }
    return {};
}

// Needs only the group, so the confirmation in `refresh` can call it without using the window.
void sendRefresh(int group) {
    ask(StoreAction::refreshOccultStore(group), "请求刷新神秘商店数据").apply([](RefreshStoreDto& reply) {
        stow(reply.petOrItemDto);
        SoundManager::addEffectMusic(SoundStaticFinal::RESET_STORE);
        LimitStoreData::reset(true);
    });
}

} // namespace

void LimitStoreWin::build() {
    // `looks` is indexed with the group, so an unknown number has to be replaced before
    // `countersOf` or `fill` reads it.
    if (!std::ranges::count(LimitStoreData::SORT_ARRAY, group_)) group_ = Store::StoreGroup_Occult;
    page_ = make<UI10506_L_limit_ItemPage>();
    view->pageList->add(page_);
    // Filling a cell follows `store_`. That works because `fill` sets it before it shows wares,
    // and shows an empty list when it is null.
    wares_ = {page_->contentList, wareGrid, &OccultStoreItemDto::index, [this](const auto& cell, const auto& ware) {
                  fillWareCell(*cell, *store_, ware, [this, ware] { pick(ware); });
              }};
    offerMembership(*page_->zeltVIPPanel, page_->zeltVIPPanel->openBtn, *page_->contentList);
    tap(page_->unlockHeader->countdownRefreshBtn, [this] { refresh(); });
    tap(page_->lockContent->becomeVipBtn, openShop);
    bar_ = page(this, countersOf(group_), {.clearScene = true});

    // `fill` runs here at once and uses `page_` and `wares_`, so both must be set up before this
    // line.
    nowAndOn(scope(), {LimitStoreData::LIMIT_DATA_CHANGE, ServerTimeManager::DATE_CHANGE_CHECK_TIME},
             [this] { fill(); });
    // The refresh tokens lie in the pack, so a change there can alter their count while the wares
    // stay as they are.
    on(scope(), PackListEvent::BACK_UPDATED, [this] { fillTokens(); });
    // Other players buy from the discount store's stock too.
    LimitStoreData::reset(false, {scope(), [] { LimitStoreData::requestSingleStore(Store::StoreGroup_Discount); }});
}

void LimitStoreWin::resize() {
    Window::resize();
    spreadWares();
}

void LimitStoreWin::spreadWares() {
    // Rounds up to whole rows: 7 wares in two columns need (7 + 1) / 2 = 4. The added 1 fits two
    // columns only; with another `lines` it would have to be `lines - 1`.
    const int lines = (std::ssize(wares_.records()) + 1) / wareGrid.lines;
    shareHeight(*page_->contentList, wareGrid, lines, design(cellHeight));
}

// Changes the page inside the same window. `group_` is set first because `fillBar` and `fill` read
// it, and the way back is set anew so that a return leads to the store looked at last.
void LimitStoreWin::turnTo(int group) {
    group_ = group;
    comeBack([group](Done done) { openWindow<LimitStoreWin>(group)->whenShown(std::move(done)); });
    fillBar();
    fill();
    page_->contentList->scrollToRow(0);
}

void LimitStoreWin::fill() {
    store_ = LimitStoreData::getByType(group_);
    page_->limitName->text(gettext(looks[group_].title));
    page_->merchant->select(group_);
    // At most one of the two shows: the header for an open store, the lock for a closed one, and
    // neither while the store is not loaded.
    page_->unlockHeader->visible(store_ && store_->open);
    page_->lockContent->visible(store_ && !store_->open);
    const int vip = GameInfo::config().OCCULT_STORE_OPEN_LIMIT_VIP;
    page_->lockContent->becomeVipBtn->label(gettext("马上成为VIP{0}", vip));
    page_->lockContent->vipDescText->text(
        gettext("VIP{0}永久开启此商店，神秘商店超大几率出现神话英雄-雷神的灵魂碎片", vip));
    wares_.show(store_ ? LimitStoreData::waresOf(*store_) : std::vector<Ref<OccultStoreItemDto>>());
    // The spacing depends on the number of wares, so it must follow `show`.
    spreadWares();
    fillArrows();
    fillTokens();
    startCountdown();
}

// Needed only when the page turns, since the counters follow from the group; `build` passes the
// first set to `page` itself.
void LimitStoreWin::fillBar() {
    const auto counters = countersOf(group_);
    bar_->update(int(counters[0]), int(counters[1]), int(counters[2]), PageStyle().gap, true, [this] { back(); });
}

void LimitStoreWin::fillArrows() {
    for (const auto& [arrow, direction] : {std::pair(view->btn_left, -1), std::pair(view->btn_right, 1)}) {
        const auto next = neighbour(group_, direction);
        arrow->visible(next.has_value());
        // The target is captured by value, so the tap has to be set on each fill: loading a store
        // or joining a guild can change the neighbour.
        if (next) tap(arrow, [this, group = *next] { turnTo(group); });
    }
}

void LimitStoreWin::fillTokens() {
    const auto header = page_->unlockHeader;
    const auto price = priceOfRefresh(group_);
    showAll({header->countdownRefreshBtn, header->tokenBg, header->iconContainer, header->lbl_count},
            price.has_value());
    if (!price) return;
    header->lbl_count->text(held(price->tokens.staticId));
    // This runs on each change of the pack, so without the removal the pictures would pile up.
    header->iconContainer->removeAll(true);
    header->iconContainer->add(CommonUIs::createUI("Img_" + std::to_string(price->tokens.staticId)));
}

void LimitStoreWin::startCountdown() {
    // Stopped before the check, so that the countdown of the page before does not run on over a
    // store that is closed or not loaded.
    countdown_.stop();
    if (!store_ || !store_->open) return;
    // A store with a closing time counts down to it and is then closed in the data. For the others
    // the countdown runs to the refresh, and its end changes nothing here.
    const bool closing = store_->oddCloseTime > 0;
    const auto show = [this, label = gettext(closing ? "关闭倒计时：" : "刷新倒计时：")](int left) {
        page_->unlockHeader->countdownText->text(label + countDownFormat(left));
    };
    countdown_.start(scope(), LimitStoreData::timeLeft(*store_), show, [group = group_, closing] {
        if (closing) LimitStoreData::closeLimitByType(group);
    });
}

void LimitStoreWin::pick(const Ref<OccultStoreItemDto>& ware) {
    // Wares are shown only when there is a store, so `store_` is not null here. Once an open
    // store's sale time is over, a tap does nothing; in a closed store the wares can still be
    // looked at.
    const bool saleOver = store_->open && LimitStoreData::saleTimeLeft(*store_).left() == 0;
    if (!saleOver && vipReached(ware->vipLv, "VIP等级不足！")) openWindow<LimitBuyWin>(group_, ware);
}

void LimitStoreWin::refresh() {
    const auto price = priceOfRefresh(group_);
    if (!price) return;
    // Tokens are spent first. Only if they are short are diamonds offered, and the request is then
    // sent after the player has agreed.
    if (affordable({price->tokens.staticId, price->tokens.count})) return sendRefresh(group_);
    const Price inDiamonds = diamonds(price->diamonds);
    // The group is copied, so the answer refreshes the store that the question was about.
    confirmPrice(gettext("刷新令不足，是否花费{0}钻石刷新？", inDiamonds.amount), inDiamonds,
                 Callback<>(scope(), [group = group_] { sendRefresh(group); }));
}

} // namespace zizod

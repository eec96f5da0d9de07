/*
 * Lets the player browse the fashions, wear those owned and buy those for sale. A tile, a swipe or
 * the opening of the window leads to show(), which sets shown_ and redraws tiles, figure and
 * button. refresh() works out the button again from shown_ and the model, also when the model
 * reports a change, and act() derives the same state afresh at the tap.
 */
#include "features/growth/wardrobe/put_on_fashion_win.h"

#include "base/string_utils.h"
#include "connector/actions/god_soul_action.h"
#include "connector/ask.h"
#include "controls/tap.h"
#include "features/common/page.h"
#include "features/growth/data/shenmo_data_model.h"
#include "features/shop/open_shop.h"
#include "game/price.h"
#include "rules/prices.h"
#include "shell/on.h"
#include "shell/records/player_info.h"
#include "ui/icons/fashion_item.h"
#include "ui/notice.h"
#include "ui/tip_win.h"

#include <algorithm>

namespace zizod {
namespace {

// Shorter wardrobes are filled up to this number with placeholders.
constexpr size_t LEAST_TILES = 5;
constexpr double TILE_SCALE = 0.95, TILE_GAP = 16;

/// The empty places at the end of a short wardrobe.
bool isPlaceholder(const StaticPlayerRole& fashion) { return fashion.id < 0; }

/// Translators give the pattern under a name of its own, which is blank.
std::string timeLeft(int seconds) {
    // The blank key comes back unchanged when it has no translation, and the built-in pattern is
    // used instead.
    constexpr auto NAME = " \t";
    const std::string pattern = gettext(NAME);
    return StringUtils::simpleDateFormat(seconds, pattern == NAME ? gettext("yy天hh:ss:mm") : pattern, true);
}

} // namespace

void PutOnFashionWin::build() {
    figure_.emplace(view);
    page(this, {Counter::power, Counter::diamonds, Counter::gold}, {.gap = 3, .holder = view->moneyPoint});

    fashions_ = ShenmoDataModel::StaticFashions();
    // A copy, so the placeholders reach the tiles but not fashions_, which turn() walks through.
    auto places = fashions_;
    while (places.size() < LEAST_TILES) {
        const auto empty = places.emplace_back(make<StaticPlayerRole>());
        // Negative marks a placeholder, and the growing size keeps the ids apart, as the tiles are
        // keyed by id. With 3 fashions the added ones get -4 and -5.
        empty->id = -int(places.size());
    }
    tiles_ = {view->mypetList,
              {.kind = Flow::row, .gapX = TILE_GAP, .across = Side::middle},
              &StaticPlayerRole::id,
              [this](auto& tile, auto& fashion) { fillTile(*tile, fashion); }};
    tiles_.show(std::move(places));
    // A picked placeholder does nothing, because show() turns it away.
    tiles_.onPick([this] { show(tiles_.selected()); });

    swipe_ = make<TouchSlide>(view);
    swipe_->onSlide(scope(), [this](int by) { turn(by); });

    tap(view->changeFashionBtn, [this] { act(); });
    tap(view->kingBtn, [] { red("段位达到王者后激活"); });
    for (const auto name : {PlayerInfo::UPDATE_FASHION, ShenmoDataModel::GOD_SOUL_DATA_COMPLETE})
        on(scope(), name, [this] { refresh(); });
    on(scope(), ShenmoDataModel::FASHION_RAN_OUT, [this] {
        if (shown_) ShenmoDataModel::replaceIfOver(*shown_);
        refresh();
    });
    ShenmoDataModel::requestGodSoulInfo();
    // With no fashions shown_ stays null, which refresh() and act() check for.
    if (!fashions_.empty()) show(fashions_.front());
}

void PutOnFashionWin::fillTile(Container& tile, const Ref<StaticPlayerRole>& fashion) const {
    if (isPlaceholder(*fashion)) {
        if (tile.count() == 0) tile.add(CommonUIs::createUI(UI10042::img_PlayericonBg));
        return;
    }
    // The content is made only while the tile is empty; further calls just set the selection mark.
    if (tile.count() == 0) {
        const auto head = make<FashionItem>(fashion);
        head->scale(TILE_SCALE);
        tile.add(head);
        tile.name("fashion" + std::to_string(fashion->id));
    }
    as<FashionItem>(tile.at(0))->selected(fashion == shown_);
}

void PutOnFashionWin::turn(int by) {
    if (fashions_.empty()) return;
    const int count = int(fashions_.size());
    const int index = int(std::ranges::find(fashions_, shown_) - fashions_.begin());
    // Adding the count keeps a step back from the first fashion in range: with 3 fashions, (0 - 1
    // + 3) % 3 is 2, the last one.
    show(fashions_[(index + by + count) % count]);
}

void PutOnFashionWin::show(Ref<StaticPlayerRole> fashion) {
    if (!fashion || isPlaceholder(*fashion) || fashion == shown_) return;
    // Set before the redraws below, since fillTile() and refresh() both compare or read shown_.
    shown_ = std::move(fashion);
    figure_->show(*shown_);
    tiles_.refresh();
    refresh();
}

void PutOnFashionWin::refresh() {
    if (!shown_) return;
    const auto owned = ShenmoDataModel::findFashionById(shown_->id);
    // Must come before showTime(), which picks its text by whether this button is visible.
    view->kingBtn->visible(!owned && shown_->type == StaticPlayerRole::RoleType_PvpQualifying);
    showTime(owned);
    // The state's number chooses the button's look, so the order of State must match the order of
    // the looks.
    view->changeFashionBtn->select(int(state()));
    if (const auto button = as<ZizodButton>(view->changeFashionBtn->find("btn")))
        button->label(std::to_string(getMoneyCount(shown_->buyPrice)));
}

void PutOnFashionWin::showTime(const Ref<FashionInfoDto>& owned) {
    // Stopped first, or the countdown of the fashion shown before would keep writing its time into
    // the text.
    countdown_.stop();
    // Only an owned fashion with time left counts down, starting from when that time was received.
    // Others get a fixed hint.
    if (owned && owned->time > 0)
        return countdown_.start(scope(), {owned->time, owned->received},
                                [this](int left) { view->timeTxt->text(gettext("剩余：") + timeLeft(left)); });
    view->timeTxt->text(gettext(view->kingBtn->visible() ? "每周日凌晨0点结算后可激活" : "多件时装属性可以相互叠加"));
}

// The order matters: a worn fashion may also be found among the owned ones and must not be offered
// for wearing again.
PutOnFashionWin::State PutOnFashionWin::state() const {
    if (shown_ == ShenmoDataModel::Fashion()) return State::worn;
    if (ShenmoDataModel::findFashionById(shown_->id)) return State::wear;
    return shown_->type == StaticPlayerRole::RoleType_OTHER ? State::buy : State::notForSale;
}

void PutOnFashionWin::act() {
    if (!shown_) return;
    switch (state()) {
    case State::wear: return wear();
    case State::buy: return buy();
    case State::notForSale: return red("不可购买");
    case State::worn: return;
    }
}

void PutOnFashionWin::buy() {
    // Too few diamonds end in a question that can lead to the shop, and no purchase is sent.
    if (!affordable(diamonds(getMoneyCount(shown_->buyPrice))))
        return void(TipWin::confirm(gettext("钻石不足"), openShop));
    // The purchase is recorded even if the window has closed by then; only the redraw depends on
    // its scope. The name is copied because another fashion may be on show when the reply comes.
    ask(GodSoulAction::buyFashion(shown_->id), "购买时装")
        .apply([name = shown_->name](BuyFashionDto& reply) {
            ShenmoDataModel::bought(reply);
            green("成功购买时装{0}", name);
        })
        .apply(scope(), [this] { refresh(); });
}

void PutOnFashionWin::wear() {
    ask(GodSoulAction::changeFashion(shown_->id), "改变时装").apply([name = shown_->name](ChangeFashionDto& reply) {
        ShenmoDataModel::fashionChanged(reply);
        green("成功改变时装{0}", name);
    });
}

} // namespace zizod

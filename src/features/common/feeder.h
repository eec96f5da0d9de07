#pragma once

#include "features/common/exp_bar_control.h"
#include "features/common/feed_batch.h"
#include "features/common/long_touch_control.h"
#include "ui/icons/pack_icon_panel.h"

namespace zizod {

/// The items of a `FeedBatch` and its eater's bar. Ten a second are fed while a finger holds one; when it is lifted,
/// the batch is sent.
class Feeder : public Disposable {
public:
    /// A place for one kind of item: its icon with the count, and "EXP+60". One without a caption is drawn by the
    /// screen.
    struct Place {
        Ref<Container> holder;
        Ref<UITextField> caption = {};
    };
    /// What one screen does in its own way. `stock` is the pressed item with the count that its icon shows.
    struct Rules {
        int32_t ZizodItemDto::*experience;
        const char* sound;                                      ///< After each batch; may be none.
        std::function<bool(Ref<ZizodPackItemDto> stock)> began; ///< False refuses the press.
        std::function<bool()> takesMore;                        ///< Asked before each item.
        std::function<void(Ref<ZizodPackItemDto> stock)> released = {};
        std::function<void()> ended = {}; ///< The hold is over, with or without the finger.
        std::function<void()> fed = {};   ///< A batch's reply has been applied.
        /// Shows the stock in a place without a caption.
        std::function<void(Ref<Container> holder, Ref<ZizodPackItemDto> stock)> draw = {};
    };
    using Icons = std::map<int, Ref<PackIconPanel>>;

    Feeder(Ref<Container> bar, std::vector<Place> places, Rules rules);

    /// One for each place; the rest is left out, and an empty one leaves its place empty.
    void offer(std::vector<Ref<ZizodItemDto>> items);
    /// Shows him and the backpack's present counts: call it whenever either has changed. Another eater ends the hold,
    /// and the former gets his batch.
    void serve(FeedBatch::Eater eater);
    /// Sends what has been fed. The finger's release then does nothing.
    void endHold();

    /// With the batch.
    bool isFull() const { return batch_.isFull(); }
    /// For a screen with texts of its own on the bar.
    ExpBarControl& bar() const { return *bar_; }
    /// By the ids of their items.
    const Icons& icons() const { return icons_; }

private:
    void show(BarChange change = {});
    Ref<ZizodPackItemDto> stockOf(const Ref<ZizodItemDto>& item) const;

    bool press();
    void feedOne();
    void release();
    void answered(bool taken);
    void onDispose() override;

    const std::vector<Place> places_;
    const Rules rules_;
    Ref<ExpBarControl> bar_;
    Ref<LongTouchControl> hold_;
    std::vector<Ref<ZizodItemDto>> items_;
    Icons icons_;
    Ref<ZizodItemDto> held_;
    FeedBatch batch_;
};

} // namespace zizod

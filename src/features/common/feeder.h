#pragma once

#include "connector/request.h"
#include "features/common/exp_bar_control.h"
#include "features/common/long_touch_control.h"
#include "messages/backpack.h"
#include "ui/icons/pack_icon_panel.h"

namespace zizod {

/// Items that give experience, fed ten a second while a finger holds one. Bar and counts run ahead of the server, which
/// hears of a whole batch when the finger is lifted, the bar is full or a stack is empty. The batch is only shown: the
/// heroes and the backpack change with the reply alone, and are fetched anew after a failure.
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
    struct Eater {
        TextMap address; ///< Names him in the request.
        int exp = 0, updateExp = 0;
    };
    using Icons = std::map<int, Ref<PackIconPanel>>;

    Feeder(Ref<Container> bar, std::vector<Place> places, Rules rules);

    /// One for each place; the rest is left out, and an empty one leaves its place empty.
    void offer(std::vector<Ref<ZizodItemDto>> items);
    /// Shows him and the backpack's present counts: call it whenever either has changed. Another eater ends the hold,
    /// and the former gets his batch.
    void serve(Eater eater);
    /// Sends what has been fed. The finger's release then does nothing.
    void endHold();

    /// With the batch.
    bool isFull() const { return experience() >= eater_.updateExp; }
    /// For a screen with texts of its own on the bar.
    ExpBarControl& bar() const { return *bar_; }
    /// By the ids of their items.
    const Icons& icons() const { return icons_; }

private:
    struct Batch {
        TextMap address;
        Ref<ZizodPackItemDto> stack;
        int count = 0;
        bool sent = false;
    };

    void show(BarChange change = {});
    Ref<ZizodPackItemDto> stockOf(const Ref<ZizodItemDto>& item) const;
    int experience() const;

    bool press();
    void feedOne();
    void release();
    void send();
    void onDispose() override;

    const std::vector<Place> places_;
    const Rules rules_;
    Ref<ExpBarControl> bar_;
    Ref<LongTouchControl> hold_;
    std::vector<Ref<ZizodItemDto>> items_;
    Icons icons_;
    Eater eater_;
    Ref<ZizodItemDto> held_;
    Batch batch_;
};

} // namespace zizod

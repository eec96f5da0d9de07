#include "bench.h"

#include "controls/list.h"
#include "display/quad.h"
#include "display/stage.h"
#include "display/ui_text_field.h"
#include "platform/loop.h"

namespace zizod::bench {
namespace {

/// Scrolls a list of rows of different heights by 9 units a frame, over 600 frames in the middle of it.
class ScrolledList {
public:
    explicit ScrolledList(int count) : first_(count / 2 - 40) {
        for (int i = 0; i < 100; ++i) {
            const auto row = rows_.emplace_back(make<Container>());
            row->add(make<Quad>(700, 80 + i % 4 * 20, 0x33245C));
            row->add(make<UITextField>(400, 60, "", TextFormat{.size = 26, .colour = 0xFFF4D6}));
        }
        list_->size(700, 1200);
        list_->flow({.gapY = 8});
        list_->rows(count, [this](int index) {
            const auto row = rows_[index % rows_.size()];
            as<UITextField>(row->at(1))->text("第" + std::to_string(index % 100) + "名");
            return row;
        });
    }

    void operator()() const {
        Stage::get().add(list_);
        // Every round begins with rows that have never been measured.
        list_->relayout();
        list_->scrollToRow(first_);
        for (int frame = 0; frame < 600; ++frame) {
            Loop::get().step(1.0 / 60);
            list_->scrollToPosition(0, list_->position().y + 9);
        }
        list_->removeFromParent();
    }

private:
    Ref<List> list_ = make<List>();
    std::vector<Ref<Container>> rows_;
    int first_;
};

void scrolling() {
    Stage::reset();
    const ScrolledList many(10'000), few(100);
    // Without drawing, which costs both the same and would hide a difference.
    atMost("scrolling 10,000 rows, against 100", ratio(std::cref(many), std::cref(few)), 1.25);
}

const Benchmark lists("list", scrolling);

} // namespace
} // namespace zizod::bench

/*
 * Splits items into lines and works out where each line starts. Sizes are turned into along and
 * across first, so the same sums serve both directions. The constructor gives each line the
 * typical length, measure corrects it, and lineStart fills starts_ only as far as asked. A
 * corrected length cuts off the starts behind it, which are then worked out anew.
 */
#include "controls/flow_grid.h"

#include <algorithm>
#include <cmath>

namespace zizod {

namespace {

/// How many things of a size fit into a room with gaps between them; at least one.
int fitting(double room, double size, double gap) {
    // One gap is added to the room because the last item needs none: 320 with items of 100 and
    // gaps of 10 gives 330.01 / 110, so 3. The 0.01 forgives rounding, and the limits avoid
    // division by zero and keep the result within an int.
    return static_cast<int>(std::clamp((room + gap + 0.01) / std::max(1.0, size + gap), 1.0, 1e6));
}

} // namespace

FlowGrid::FlowGrid(Plan plan) : sideways_(plan.flow.sideways()), tiled_(plan.flow.tiled()), total_(plan.count) {
    const Flow& flow = plan.flow;
    gap_ = turned({flow.gapX, flow.gapY});
    lead_ = turned({flow.left, flow.top});
    trail_ = turned({flow.right, flow.bottom});
    cell_ = turned(plan.typical);
    const Span viewport = turned(plan.viewport);
    page_ = viewport.along;
    room_ = {viewport.along - lead_.along - trail_.along, viewport.across - lead_.across - trail_.across};
    alignment_ = flow.across == Side::start ? 0 : flow.across == Side::middle ? 0.5 : 1;
    if (tiled_) perLine_ = flow.lines > 0 ? flow.lines : fitting(room_.across, cell_.across, gap_.across);
    if (tiled_ && plan.pages) linesPerPage_ = fitting(room_.along, cell_.along, gap_.along);
    broadest_ = perLine_ * (cell_.across + gap_.across) - gap_.across;

    lines_.reserve(total_ / perLine_ + 1);
    starts_.reserve(lines_.capacity());
    for (int item = 0; item < total_; ++item) {
        const bool wide = tiled_ && plan.wide && plan.wide(item);
        // With three to a line and item 4 wide, seven items make lines that begin at 0, 3, 4 and
        // 5.
        if (lines_.empty() || wide || lines_.back().wide || item - lines_.back().first == perLine_)
            lines_.push_back({.first = item, .length = cell_.along, .wide = wide});
    }
    lengths_ = cell_.along * static_cast<double>(lines_.size());
}

double FlowGrid::measure(int item, Point size) {
    // Lines on pages keep the typical length, so measured sizes are ignored.
    if (linesPerPage_ || item < 0 || item >= total_) return 0;
    const int index = lineOf(item);
    Line& line = lines_[index];
    const Span span = turned(size);
    const bool shared = line.measured && perLine_ > 1 && !line.wide;
    // The first size replaces the typical length, even if smaller; later tiles can only lengthen
    // the line. From 50, tiles of 40 and 60 give -10 and then 20.
    const double growth = (shared ? std::max(line.length, span.along) : span.along) - line.length;
    line.measured = true;
    broadest_ = std::max(broadest_, span.across);
    if (std::abs(growth) < 1e-6) return 0;

    line.length += growth;
    lengths_ += growth;
    // The start of this line still holds; only those after it depended on its length.
    starts_.resize(std::min<size_t>(starts_.size(), index + 1));
    return growth;
}

Point FlowGrid::place(int item, Point size) const {
    const int index = lineOf(item);
    const bool tile = tiled_ && !lines_[index].wide;
    // Tiles count as a full line, so a last line with fewer tiles stays flush with the others.
    const double pitch = cell_.across + gap_.across,
                 taken = tile ? perLine_ * pitch - gap_.across : turned(size).across;
    const double slack = room_.across > 0 ? (room_.across - taken) * alignment_ : 0;
    return straight({lineStart(index), lead_.across + slack + (item - lines_[index].first) * pitch});
}

int FlowGrid::firstAfter(double offset) const {
    const int count = static_cast<int>(lines_.size());
    // Extends the known starts until one lies beyond the offset, which the search below relies on.
    while (std::ssize(starts_) < count && (starts_.empty() || starts_.back() <= offset))
        lineStart(static_cast<int>(starts_.size()));

    const auto reaches = [&](int line) { return lineStart(line) + lines_[line].length > offset; };
    int line = static_cast<int>(std::ranges::upper_bound(starts_, offset) - starts_.begin());
    while (line > 0 && reaches(line - 1)) --line;
    return line < count ? lines_[line].first : total_;
}

Point FlowGrid::extent() const {
    if (lines_.empty()) return {};
    const auto count = static_cast<double>(lines_.size());
    // Pages count whole: seven lines at three to a page take three pages.
    const double along = linesPerPage_ ? std::ceil(count / linesPerPage_) * page_
                                       : lead_.along + lengths_ + gap_.along * (count - 1) + trail_.along;
    return straight({along, lead_.across + broadest_ + trail_.across});
}

int FlowGrid::lineOf(int item) const {
    if (perLine_ == 1) return std::max(0, std::min(item, total_ - 1));
    const auto after = std::ranges::upper_bound(lines_, item, {}, &Line::first);
    return std::max(0, static_cast<int>(after - lines_.begin()) - 1);
}

double FlowGrid::lineStart(int line) const {
    if (lines_.empty()) return 0;
    for (int next = static_cast<int>(starts_.size()); next <= line; ++next) {
        if (linesPerPage_ && next % linesPerPage_ == 0) {
            // The room left on a page: 480 with four lines of 100 and gaps of 10 leaves 50, of
            // which 25 go before the first line when centred.
            const double slack = room_.along - linesPerPage_ * (cell_.along + gap_.along) + gap_.along;
            starts_.push_back(next / linesPerPage_ * page_ + lead_.along + slack * alignment_);
        } else {
            // Never steps back, even with a large negative gap, because the binary search needs
            // the starts in order.
            starts_.push_back(next ? starts_.back() + std::max(0.0, lines_[next - 1].length + gap_.along)
                                   : lead_.along);
        }
    }
    return starts_[line];
}

} // namespace zizod

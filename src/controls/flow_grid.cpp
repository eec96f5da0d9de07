#include "controls/flow_grid.h"

#include <algorithm>
#include <cmath>

namespace zizod {

namespace {

/// How many things of a size fit into a room with gaps between them; at least one.
int fitting(double room, double size, double gap) {
    return static_cast<int>(std::clamp((room + gap + 0.01) / std::max(1.0, size + gap), 1.0, 1e6));
}

}

FlowGrid::FlowGrid(Plan plan) : sideways(plan.flow.sideways()), tiled(plan.flow.tiled()), total(plan.count) {
    const Flow& flow = plan.flow;
    gap = turned({flow.gapX, flow.gapY});
    lead = turned({flow.left, flow.top});
    trail = turned({flow.right, flow.bottom});
    cell = turned(plan.typical);
    const Span viewport = turned(plan.viewport);
    page = viewport.along;
    room = {viewport.along - lead.along - trail.along, viewport.across - lead.across - trail.across};
    alignment = flow.across == Side::start ? 0 : flow.across == Side::middle ? 0.5 : 1;
    if (tiled) perLine = flow.lines > 0 ? flow.lines : fitting(room.across, cell.across, gap.across);
    if (tiled && plan.pages) linesPerPage = fitting(room.along, cell.along, gap.along);
    broadest = perLine * (cell.across + gap.across) - gap.across;

    for (int item = 0; item < total; ++item) {
        const bool wide = tiled && plan.wide && plan.wide(item);
        if (lines.empty() || wide || lines.back().wide || item - lines.back().first == perLine)
            lines.push_back({.first = item, .length = cell.along, .wide = wide});
    }
    lengths = cell.along * static_cast<double>(lines.size());
}

double FlowGrid::measure(int item, Point size) {
    if (linesPerPage || item < 0 || item >= total) return 0;
    const int index = lineOf(item);
    Line& line = lines[index];
    const Span span = turned(size);
    const bool shared = line.measured && perLine > 1 && !line.wide;
    const double growth = (shared ? std::max(line.length, span.along) : span.along) - line.length;
    line.measured = true;
    broadest = std::max(broadest, span.across);
    if (std::abs(growth) < 1e-6) return 0;

    line.length += growth;
    lengths += growth;
    starts.resize(std::min<size_t>(starts.size(), index + 1));
    return growth;
}

Point FlowGrid::place(int item, Point size) const {
    const int index = lineOf(item);
    const bool tile = tiled && !lines[index].wide;
    const double pitch = cell.across + gap.across, taken = tile ? perLine * pitch - gap.across : turned(size).across;
    const double slack = room.across > 0 ? (room.across - taken) * alignment : 0;
    return straight({lineStart(index), lead.across + slack + (item - lines[index].first) * pitch});
}

int FlowGrid::firstAfter(double offset) const {
    const int count = static_cast<int>(lines.size());
    while (std::ssize(starts) < count && (starts.empty() || starts.back() <= offset))
        lineStart(static_cast<int>(starts.size()));

    const auto reaches = [&](int line) { return lineStart(line) + lines[line].length > offset; };
    int line = static_cast<int>(std::ranges::upper_bound(starts, offset) - starts.begin());
    while (line > 0 && reaches(line - 1)) --line;
    return line < count ? lines[line].first : total;
}

Point FlowGrid::extent() const {
    if (lines.empty()) return {};
    const auto count = static_cast<double>(lines.size());
    const double along = linesPerPage ? std::ceil(count / linesPerPage) * page
                                      : lead.along + lengths + gap.along * (count - 1) + trail.along;
    return straight({along, lead.across + broadest + trail.across});
}

int FlowGrid::lineOf(int item) const {
    const auto after = std::ranges::upper_bound(lines, item, {}, &Line::first);
    return std::max(0, static_cast<int>(after - lines.begin()) - 1);
}

double FlowGrid::lineStart(int line) const {
    for (int next = static_cast<int>(starts.size()); next <= line; ++next) {
        if (linesPerPage && next % linesPerPage == 0) {
            const double slack = room.along - linesPerPage * (cell.along + gap.along) + gap.along;
            starts.push_back(next / linesPerPage * page + lead.along + slack * alignment);
        } else {
            starts.push_back(next ? starts.back() + std::max(0.0, lines[next - 1].length + gap.along) : lead.along);
        }
    }
    return starts[line];
}

}

/*
 * Spreads a list's spare height over its lines before handing the flow on.
 */
#include "features/common/share_height.h"

namespace zizod {

void shareHeight(List& list, Flow flow, int lines, double lineHeight) {
    const double taken = flow.top + lines * (lineHeight + flow.gapY) - flow.gapY + flow.bottom;
    // Three lines that take 300 of 360 get 20 each: both gaps grow by 20, the top by 10, and 10 is
    // left below. A full list keeps its flow, and zero lines don't divide by zero.
    if (const double share = (list.height() - taken) / std::max(lines, 1); share > 0) {
        flow.gapY += share;
        flow.top += share / 2;
    }
    list.flow(flow);
}

} // namespace zizod

#pragma once

#include "controls/flow_grid.h"
#include "controls/scroll_box.h"

#include <map>
#include <set>

namespace zizod {

/// Any number of rows, of which only those in sight are on the stage. The rows' views belong to the caller; `KeptList`
/// is the usual one. A tap selects a row, posts "change" if that is new, and then "triggered". "rowAdded" carries the
/// index of a row that has come into sight; "created" comes once, after the first layout on the stage.
class List : public ScrollBox {
public:
    using View = std::function<Ref<DisplayObject>(int index)>;

    List();

    /// `view` is asked whenever a row comes into sight. New rows clear the selection and keep the position.
    void rows(int count, View view);
    int rowCount() const { return total; }
    /// The caller's items have changed at one index. The selection stays on its item.
    void inserted(int index);
    void erased(int index);
    /// Asks for one row again, or for all, if they are in sight.
    void renew(int index);
    void renewAll();
    void relayout() override;

    int selectedIndex() const { return selected; }
    void selectedIndex(int index);
    bool selectable() const { return canSelect; }
    void selectable(bool on);
    /// Tells the rows that take a line of their own among tiles, such as the heads of groups.
    std::function<bool(int)> wide() const { return isWide; }
    void wide(std::function<bool(int)> test);

    void scrollToRow(int index, double seconds = 0);
    /// The index of the row in sight that is or holds an object; -1 for none.
    int rowOf(Ref<DisplayObject> inside) const;

protected:
    Point arrange() override;
    void layout() override;
    void onDispose() override;

private:
    struct Row {
        Ref<DisplayObject> view;
        Point size;
        bool stale = false;
    };

    void rowTouched(TouchEvent& touch);
    void renumber(int from, int by);
    void planGrid();
    Point fetch(int index);
    void showOnly(int first, int last);

    std::shared_ptr<View> view;
    std::function<bool(int)> isWide;
    std::map<int, Row> shown;
    std::vector<std::optional<Point>> sizes;
    std::set<int> arrivals;
    FlowGrid grid;
    Point plannedViewport, typical;
    int total = 0, selected = -1;
    bool planned = false, canSelect = true, created = false;
};

} // namespace zizod

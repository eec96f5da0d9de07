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
    int rowCount() const { return total_; }
    /// The caller's items have changed at one index. The selection stays on its item.
    void inserted(int index);
    void erased(int index);
    /// Asks for one row again, or for all, if they are in sight.
    void renew(int index);
    void renewAll();
    void relayout() override;

    int selectedIndex() const { return selected_; }
    void selectedIndex(int index);
    bool selectable() const { return canSelect_; }
    void selectable(bool on);
    /// Tells the rows that take a line of their own among tiles, such as the heads of groups.
    std::function<bool(int)> wide() const { return isWide_; }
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

    std::shared_ptr<View> view_;
    std::function<bool(int)> isWide_;
    std::map<int, Row> shown_;
    std::vector<std::optional<Point>> sizes_;
    std::set<int> arrivals_;
    FlowGrid grid_;
    Point plannedViewport_, typical_;
    double overhang_ = 0; // The most by which a row has stood out; rows come and go so much outside the viewport.
    int total_ = 0, selected_ = -1;
    bool planned_ = false, canSelect_ = true, created_ = false;
};

} // namespace zizod

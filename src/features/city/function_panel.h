#pragma once

#include "views/ui1004.h"

namespace zizod {

/// The menu in the city's bottom right corner: a column and a row of entries that fold into its toggle.
class FunctionPanel : public UI1004_L_FunctioinPanel {
public:
    /// It starts folded.
    FunctionPanel();

    /// Where its bottom right corner lies, folded or not.
    Point corner() const { return {column_.right(), column_.bottom()}; }
    /// Does nothing while it moves or is open.
    void showFunctionPanel();
    void hideFunctionPanel();
    bool isFunPanelOpen() const { return open_ && !moving_; }
    bool Fmove() const { return moving_; }

private:
    struct Entry {
        Ref<DisplayObject> object;
        Point place;
        double foldSeconds, unfoldSeconds;
        bool inRow;
    };

    /// Those of the entries, and the one on the toggle that sums them up.
    void showDots();
    void toggle();
    void startMoving(bool open, double seconds);
    void stretchBackgrounds(double share);
    Point foldedPlace(const Entry& entry) const;

    std::vector<Entry> entries_;
    Rect column_, row_;
    double stretched_ = 1;
    bool open_ = false, moving_ = false;
    Scope motion_;
};

} // namespace zizod

#pragma once

#include "controls/value_control.h"
#include "display/ui_text_field.h"

namespace zizod {

/// How a bar goes to a new value.
struct BarChange {
    bool reset = false;    ///< Another maximum is no level gained: the bar doesn't run through full.
    bool isNeedMax = true; ///< A full bar shows its label in place of the numbers.
    bool needMove = true;
};

/// Fills the progress bar "bar" and the text "txt" of a layout's group: "120/300", or "40%", and "MAX" when full.
class ExpBarControl : public Disposable {
public:
    explicit ExpBarControl(Ref<Container> view, bool usePercentage = false);

    /// With another maximum than before, the bar first runs to full and starts again from empty.
    void value(int current, int max, BarChange change = {});
    /// The two numbers given last.
    int min() const { return current_; }
    int max() const { return max_; }
    /// It shows the label of a full bar.
    bool isMax() const { return isMax_; }

    /// The texts, from the next `value` on.
    std::function<std::string(int current, int max)> valueFactory;
    std::function<std::string()> maxLabelFactory = [] { return "MAX"; };

private:
    struct Leg {
        double to, seconds;
    };

    void run(std::vector<Leg> legs);
    void onDispose() override;

    Ref<ValueControl> bar_;
    Ref<UITextField> txt_;
    Scope moving_;
    int current_ = 0, max_ = 0;
    bool isMax_ = false;
};

} // namespace zizod

#pragma once

#include "base/time.h"
#include "controls/value_control.h"
#include "controls/zizod_button.h"

namespace zizod {

/// A number between two buttons that lower and raise it by 1, again and again while they are held.
class NumericStepper : public ValueControl {
public:
    /// Less, field, more in a row; more above and less below; or both stacked right of the field.
    enum Arrangement { across, upright, buttonsRight };

    /// `field` is a `TextInput`, which is made read-only. Any of the three may be missing.
    void parts(Ref<ZizodButton> less, Ref<ZizodButton> more, Ref<Control> field);
    void arrangement(Arrangement next);

protected:
    void layout() override;
    Point naturalSize() const override;

private:
    void connect(const Ref<ZizodButton>& button, int step);
    void hold(ZizodButton& button, int step, Ms wait);

    Ref<ZizodButton> less_, more_;
    Ref<Control> field_;
    Point fieldSize_;
    Task holding_;
    Arrangement arranged_ = across;
    bool repeated_ = false;
};

} // namespace zizod

#pragma once

#include "controls/progress_bar.h"
#include "display/ui_text_field.h"

namespace zizod {

/// A bar with "35/100" written on it, which can glide to a new amount.
class Gauge {
public:
    /// `round` makes the whole number that is written; `shown` hears each share of the bar that comes to be seen.
    Gauge(Ref<ProgressBar> bar, Ref<UITextField> text, double (*round)(double), std::function<void(double)> shown = {});

    /// Without a maximum the bar is empty.
    void show(int amount, int maximum, double seconds = 0);
    /// Fills the bar with that template from now on.
    void fill(const std::string& skin);

private:
    void draw(double amount, int maximum);

    Ref<ProgressBar> bar_;
    Ref<UITextField> text_;
    double (*round_)(double);
    std::function<void(double)> shown_;
    double amount_ = 0;
};

} // namespace zizod

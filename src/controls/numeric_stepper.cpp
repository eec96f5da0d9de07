/*
 * Turns presses of two buttons into steps of 1 and lays them out around a field. A press starts a
 * timer that steps the value for as long as the button is held; a short tap steps it once, when
 * "triggered" comes. The field is merely a display: each layout writes the value into it.
 */
#include "controls/numeric_stepper.h"

#include "base/text.h"
#include "controls/text_input.h"
#include "platform/loop.h"

namespace zizod {

namespace {

constexpr Ms firstRepeat{400}, nextRepeat{60};

void put(const Ref<Control>& part, Rect box) {
    if (!part) return;
    part->place(box.x, box.y);
    part->size(box.width, box.height);
}

} // namespace

void NumericStepper::parts(Ref<ZizodButton> less, Ref<ZizodButton> more, Ref<Control> field) {
    removeAll(true);
    less_ = less;
    more_ = more;
    field_ = field;
    // Taken here, before `layout` stretches the field to fill what the buttons leave;
    // `naturalSize` goes by this copy.
    fieldSize_ = extentOf(field);
    if (const auto input = as<TextInput>(field)) input->editable(false);
    add(field);
    connect(less, -1);
    connect(more, 1);
    invalidate();
}

void NumericStepper::arrangement(Arrangement next) {
    arranged_ = next;
    invalidate();
}

void NumericStepper::connect(const Ref<ZizodButton>& button, int step) {
    if (!button) return;
    add(button);
    button->label(step < 0 ? "-" : "+");
    button->addEventListener(scope(), "touch", [this, held = button.get(), step](TouchEvent& touch) {
        if (touch.phase != Phase::began) return;
        // Every press starts afresh. Once the timer has stepped, the flag makes "triggered" add
        // nothing on release.
        repeated_ = false;
        hold(*held, step, firstRepeat);
    });
    button->addEventListener(scope(), "triggered", [this, step] {
        if (!repeated_) value(value() + step);
    });
}

void NumericStepper::hold(ZizodButton& button, int step, Ms wait) {
    holding_.cancel();
    holding_ = Loop::get().after(button.scope(), wait, [this, &button, step] {
        // Letting go is not listened for: the chain ends when a wait runs out and finds the button
        // up. A press of 550 ms steps at 400, 460 and 520 ms, so three times.
        if (!button.isPressed()) return;
        repeated_ = true;
        hold(button, step, nextRepeat);
        value(value() + step);
    });
}

void NumericStepper::layout() {
    if (const auto input = as<TextInput>(field_)) input->text(numberText(value()));
    const Point first = extentOf(less_), second = extentOf(more_);
    const double w = width(), h = height();
    if (arranged_ == across) {
        put(less_, {0, 0, first.x, h});
        put(field_, {first.x, 0, w - first.x - second.x, h});
        put(more_, {w - second.x, 0, second.x, h});
    } else if (arranged_ == upright) {
        put(more_, {0, 0, w, second.y});
        put(field_, {0, second.y, w, h - first.y - second.y});
        put(less_, {0, h - first.y, w, first.y});
    } else {
        // Stacked buttons share the wider one's width and half the height each, whatever their own
        // heights are.
        const double side = std::max(first.x, second.x);
        put(field_, {0, 0, w - side, h});
        put(more_, {w - side, 0, side, h / 2});
        put(less_, {w - side, h / 2, side, h / 2});
    }
}

Point NumericStepper::naturalSize() const {
    const Point first = extentOf(less_), second = extentOf(more_);
    if (arranged_ == across) return {first.x + fieldSize_.x + second.x, std::max({first.y, fieldSize_.y, second.y})};
    if (arranged_ == upright) return {std::max({first.x, fieldSize_.x, second.x}), first.y + fieldSize_.y + second.y};
    return {fieldSize_.x + std::max(first.x, second.x), std::max(fieldSize_.y, first.y + second.y)};
}

} // namespace zizod

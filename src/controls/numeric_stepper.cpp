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

}

void NumericStepper::parts(Ref<ZizodButton> less, Ref<ZizodButton> more, Ref<Control> field) {
    removeAll(true);
    this->less = less;
    this->more = more;
    this->field = field;
    fieldSize = extentOf(field);
    if (const auto input = as<TextInput>(field)) input->editable(false);
    add(field);
    connect(less, -1);
    connect(more, 1);
    invalidate();
}

void NumericStepper::arrangement(Arrangement next) {
    arranged = next;
    invalidate();
}

void NumericStepper::connect(const Ref<ZizodButton>& button, int step) {
    if (!button) return;
    add(button);
    button->label(step < 0 ? "-" : "+");
    button->addEventListener(scope(), "touch", [this, held = button.get(), step](TouchEvent& touch) {
        if (touch.phase != Phase::began) return;
        repeated = false;
        hold(*held, step, firstRepeat);
    });
    button->addEventListener(scope(), "triggered", [this, step] {
        if (!repeated) value(value() + step);
    });
}

void NumericStepper::hold(ZizodButton& button, int step, Ms wait) {
    holding.cancel();
    holding = Loop::get().after(button.scope(), wait, [this, &button, step] {
        if (!button.isPressed()) return;
        repeated = true;
        hold(button, step, nextRepeat);
        value(value() + step);
    });
}

void NumericStepper::layout() {
    if (const auto input = as<TextInput>(field)) input->text(numberText(value()));
    const Point first = extentOf(less), second = extentOf(more);
    const double w = width(), h = height();
    if (arranged == across) {
        put(less, {0, 0, first.x, h});
        put(field, {first.x, 0, w - first.x - second.x, h});
        put(more, {w - second.x, 0, second.x, h});
    } else if (arranged == upright) {
        put(more, {0, 0, w, second.y});
        put(field, {0, second.y, w, h - first.y - second.y});
        put(less, {0, h - first.y, w, first.y});
    } else {
        const double side = std::max(first.x, second.x);
        put(field, {0, 0, w - side, h});
        put(more, {w - side, 0, side, h / 2});
        put(less, {w - side, h / 2, side, h / 2});
    }
}

Point NumericStepper::naturalSize() const {
    const Point first = extentOf(less), second = extentOf(more);
    if (arranged == across) return {first.x + fieldSize.x + second.x, std::max({first.y, fieldSize.y, second.y})};
    if (arranged == upright) return {std::max({first.x, fieldSize.x, second.x}), first.y + fieldSize.y + second.y};
    return {fieldSize.x + std::max(first.x, second.x), std::max(fieldSize.y, first.y + second.y)};
}

}

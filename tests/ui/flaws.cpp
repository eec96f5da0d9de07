#include "ui/flaws.h"

#include "base/text.h"
#include "controls/scroll_box.h"
#include "controls/text_input.h"
#include "controls/zizod_button.h"
#include "display/search.h"
#include "display/stage.h"
#include "display/ui_text_field.h"
#include "ui/icons/pack_icon_panel.h"

namespace zizod {
namespace {

/// The height of a line of the smallest letters that a phone shows well, in stage units.
constexpr double LOWEST_READABLE_LINE = 15;
/// A line is a quarter higher than its letters.
constexpr double LINE_TO_LETTER = 1.25;
/// So much of a button may lie behind an edge, like a tab's foot.
constexpr double TUCKED_SHARE = 0.2;

/// What the containers above an object mean for it.
struct Surroundings {
    std::string path;
    std::optional<Rect> room; ///< What is seen of it, in stage units; none in what scrolls.
    bool touchable = true, answered = false;
};

bool fitsIn(const Rect& room, const Rect& part) { return room.grown(1, 1).holds(part); }

const char* flawOf(const UITextField& field, const Surroundings& around) {
    const double line = field.lines().front().height;
    const Rect words = field.textBounds();
    if (line < LOWEST_READABLE_LINE && line < field.format().size * LINE_TO_LETTER - 0.01)
        return "has shrunk beyond reading";
    const bool tooHigh = field.lines().size() > 1 && words.height > field.height() + line / 2;
    if (tooHigh || words.width > field.width() + 1) return "doesn't fit its box";
    const Rect letters = field.matrixTo(&Stage::get()).apply(words.grown(0, -line / 8));
    return around.room && !fitsIn(*around.room, letters) ? "is cut off" : nullptr;
}

/// It does something when a tap on it, or on a part of it, is heard.
bool answers(const Ref<DisplayObject>& object) {
    const char* const events[] = {"triggered", "change", "tap", "press"};
    const auto* toggle = dynamic_cast<const Toggle*>(object.get());
    return (toggle && toggle->inGroup()) ||
           std::ranges::any_of(events, [&](auto event) { return object->hasEventListener(event); });
}

const char* flawOf(const Ref<ZizodButton>& button, const Surroundings& around) {
    if (!around.room || !around.touchable) return nullptr;
    const Rect whole = button->bounds(&Stage::get());
    if (!fitsIn(*around.room, whole.grown(-whole.width * TUCKED_SHARE, -whole.height * TUCKED_SHARE)))
        return "is cut off";
    if (!search::spotOn(button)) return "is covered";
    // A locked button may stand there as a mere picture.
    return around.answered || !button->isEnabled() ? nullptr : "does nothing";
}

void inspect(const Ref<DisplayObject>& object, Surroundings around, std::vector<std::string>& flaws) {
    if (!object->visible() || object->alpha() == 0 || as<TextInput>(object)) return;
    if (!object->name().empty()) around.path += "/" + object->name();
    around.touchable &= object->touchable();
    around.answered |= answers(object) || as<PackIconPanel>(object);

    if (const auto field = as<UITextField>(object); field && !trimmed(field->shownText()).empty())
        if (const char* flaw = flawOf(*field, around))
            flaws.push_back(around.path + " \"" + field->shownText() + "\" " + flaw);
    if (const auto button = as<ZizodButton>(object)) {
        if (const char* flaw = flawOf(button, around)) flaws.push_back(around.path + " " + flaw);
        around.touchable = false;
    }

    const auto holder = as<Container>(object);
    if (!holder) return;
    if (as<ScrollBox>(holder)) around.room.reset();
    if (const auto clip = holder->clipRect(); clip && around.room)
        around.room = around.room->intersected(holder->matrixTo(&Stage::get()).apply(*clip));
    for (const auto& child : holder->children()) inspect(child, around, flaws);
}

} // namespace

std::vector<std::string> flawsOf(const Ref<DisplayObject>& screen) {
    std::vector<std::string> flaws;
    inspect(screen, {.room = Stage::get().ownBounds()}, flaws);
    return flaws;
}

} // namespace zizod

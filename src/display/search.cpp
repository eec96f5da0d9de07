/*
 * Flattens the visible tree into a list with upper objects first, then filters that list by name
 * or by shown words. A path is worked off step by step, each step searching within what the last
 * one found. A spot for a finger is found by trying points on the object and asking the touch code
 * what lies there.
 */
#include "display/search.h"

#include "base/text.h"
#include "display/readable.h"
#include "display/stage.h"
#include "display/touch.h"
#include "display/ui_text_field.h"

namespace zizod::search {
namespace {

using Objects = std::vector<Ref<DisplayObject>>;

// Children are visited from last to first and before their container, which gives the order from
// top to bottom. A hidden object takes its whole subtree with it.
void collectShown(const Ref<DisplayObject>& object, Objects& shown) {
    if (!object->visible() || object->alpha() == 0) return;
    if (const auto container = as<Container>(object))
        for (int i = container->count(); i--;) collectShown(container->at(i), shown);
    shown.push_back(object);
}

Objects shownIn(const Objects& roots) {
    Objects shown;
    for (const auto& root : roots) collectShown(root, shown);
    return shown;
}

Objects screen() {
    // The layout hook runs before the roots are handed out, so a search sees what it has arranged.
    if (Stage::onLayout) Stage::onLayout();
    return {&Stage::get().front(), &Stage::get()};
}

std::string ownWords(const Ref<DisplayObject>& object) {
    if (const auto field = as<UITextField>(object)) return field->shownText();
    const auto readable = dynamic_cast<const Readable*>(object.get());
    return readable ? readable->shownText() : "";
}

bool matches(const Ref<DisplayObject>& object, const std::string& step) {
    if (!step.starts_with('~')) return object->name() == step;
    const std::string words = ownWords(object);
    return !words.empty() && words.find(step.substr(1)) != words.npos;
}

/// A finger that is meant for a label lands on its button, and one meant for a part of a touch group on the group.
bool reaches(const DisplayObject& touched, const DisplayObject& meant) {
    if (touched.isInside(meant)) return true;
    // This must come before the next test: nearly everything lies inside the stage, so a finger
    // that hit nothing but the stage would otherwise count as reaching it.
    if (&touched == &Stage::get()) return false;
    if (meant.isInside(touched)) return true;
    return dynamic_cast<const UITextField*>(&meant) && touched.parent() == meant.parent();
}

} // namespace

Objects everything() { return shownIn(screen()); }

Objects all(std::string_view path) {
    Objects found = screen();
    while (!path.empty()) {
        // Words may hold a slash themselves, so they are the last step.
        const size_t end = path.starts_with('~') ? path.npos : path.find('/');
        // "a/b" gives the steps "a" and "b", while "~a/b" stays one step. An empty path skips the
        // loop and returns the two roots.
        const std::string step(path.substr(0, end));
        path = end == path.npos ? "" : path.substr(end + 1);
        found = shownIn(found);
        std::erase_if(found, [&](const auto& object) { return !matches(object, step); });
    }
    return found;
}

Ref<DisplayObject> first(std::string_view path) {
    const Objects found = all(path);
    return found.empty() ? nullptr : found.front();
}

std::string words(Ref<DisplayObject> inside) {
    std::string text;
    // Putting each text in front turns the order round, so a container's first child is read
    // before its last.
    for (const auto& object : shownIn(inside ? Objects{inside} : screen()))
        if (const std::string own = ownWords(object); !own.empty()) text.insert(0, own + "\n");
    return text;
}

std::optional<Point> spotOn(Ref<DisplayObject> object) {
    if (!object) return {};
    Stage& stage = Stage::get();
    const Rect area = object->ownBounds();
    // The middle is tried first, then points further out, 25 in all, so a partly covered object
    // can still give a spot.
    for (const double down : {0.5, 0.3, 0.7, 0.1, 0.9}) {
        for (const double across : {0.5, 0.3, 0.7, 0.1, 0.9}) {
            Point spot = object->toStage({area.x + area.width * across, area.y + area.height * down});
            if (object->isInside(stage.front())) spot = stage.toWindow().inverted().apply(spot);
            const auto touched = stage.ownBounds().contains(spot) ? objectAt(spot) : nullptr;
            if (touched && reaches(*touched, *object)) return spot;
        }
    }
    return {};
}

} // namespace zizod::search

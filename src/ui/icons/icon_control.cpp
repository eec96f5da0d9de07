/*
 * Finds the named parts of an icon's template and hands them to the controls as one set. A part is
 * looked up in the view, or in the default skin if the view is a button, and one that is absent or
 * of another class is replaced by a new object that isn't added to the view.
 */
#include "ui/icons/icon_control.h"

#include "controls/zizod_button.h"
#include "shell/assets.h"

namespace zizod {
namespace {

Ref<DisplayObject> skinOrSelf(const Ref<DisplayObject>& object) {
    const auto button = as<ZizodButton>(object);
    return button ? button->defaultSkin() : object;
}

template<class Part, class... Arguments>
Ref<Part> partOf(const Ref<DisplayObject>& view, const char* name, Arguments... ofStandIn) {
    // Both the view and the part that is found may be buttons, so each is looked through to its
    // skin.
    const auto holder = as<Container>(skinOrSelf(view));
    const auto part = holder ? as<Part>(skinOrSelf(holder->find(name))) : nullptr;
    return part ? part : make<Part>(ofStandIn...);
}

} // namespace

IconParts::IconParts(const Ref<DisplayObject>& view)
    : icon(partOf<ZizodImageLoader>(view, "icon")), num(partOf<UITextField>(view, "num", 1.0, 1.0)),
      type(partOf<DisplayGroup>(view, "type")), quality(partOf<DisplayGroup>(view, "quality")),
      scoreMc(partOf<DisplayGroup>(view, "scoreMc")), bg(partOf<DisplayObject>(view, "bg")),
      numBg(partOf<DisplayObject>(view, "numBg")), splitMc(partOf<DisplayObject>(view, "splitMc")) {}

IconControl::IconControl(const Ref<DisplayObject>& view) : parts(view) {
    parts.icon->touchable(false);
    parts.num->touchable(false);
    parts.splitMc->touchable(false);
    // The fragment's mark stays hidden until a control turns it on for its record.
    parts.splitMc->visible(false);
}

void IconControl::showPicture(int icon) { parts.icon->src(Assets::getIconPath(icon)); }

} // namespace zizod

#pragma once

#include "controls/display_group.h"
#include "display/ui_text_field.h"
#include "ui/zizod_image_loader.h"

namespace zizod {

/// Draws one kind of record into the parts of an icon. By itself it draws nothing.
class IUIControl : public Counted {
public:
    /// Draws a record of its kind; any other changes nothing.
    virtual void data(const Ref<Counted>&) {}

    /// The count or the level.
    virtual void hideNum() {}
    virtual void showNum() {}
    virtual void showNumBg() {}
    /// The name, in the templates that have one.
    virtual void showTxt() {}
    virtual void hideTxt() {}

    /// The number that the icon stands for, and the record's name.
    virtual int getNum() const { return 1; }
    virtual std::string getTxt() const { return ""; }
};

/// The parts of an icon by their names in its template; in a button they stand in its skin. A part that a template
/// lacks is a stand-in that is never shown, so that controls needn't ask.
struct IconParts {
    explicit IconParts(const Ref<DisplayObject>& view);

    Ref<ZizodImageLoader> icon;
    Ref<UITextField> num;
    Ref<DisplayGroup> type, quality, scoreMc; ///< The frame, the quality's mark, the rating's mark.
    Ref<DisplayObject> bg, numBg, splitMc;    ///< `splitMc` marks a hero's fragment.
};

/// What the controls of all icons share: the parts, a number that can be hidden, and the name of what they show.
class IconControl : public IUIControl {
public:
    void hideNum() override { parts.num->visible(false); }
    void showNum() override { parts.num->visible(true); }
    void hideQuality() { parts.type->visible(false); }
    void showQuality() { parts.type->visible(true); }
    std::string getTxt() const override { return title; }

    const IconParts parts;

protected:
    explicit IconControl(const Ref<DisplayObject>& view);

    /// Shows the picture of that number among those of items and skills.
    void showPicture(int icon);

    std::string title;
};

} // namespace zizod

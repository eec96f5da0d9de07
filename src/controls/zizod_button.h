#pragma once

#include "controls/button_looks.h"
#include "controls/control.h"
#include "controls/finger.h"
#include "controls/toggle_group.h"
#include "display/ui_text_field.h"

namespace zizod {

/// The game's button: it grows while pressed, clicks, and posts "triggered" when released inside. As a toggle it flips
/// first and posts "change" afterwards.
class ZizodButton : public Control, public Toggle {
public:
    enum State { up, hover, down, disabled };
    struct Look {
        Ref<DisplayObject> skin = {}, icon = {};
        Ref<UITextField> label = {};
    };

    ZizodButton();

    /// A part that a look lacks comes from selected up, then from the plain state, then from plain up. The first
    /// label field with a text names a button that has no label yet. Looks are disposed with the button.
    Look look(State state, bool selected = false) const { return looks_[selected][state]; }
    void look(State state, bool selected, Look look);
    Ref<DisplayObject> defaultSkin() const { return look(up).skin; }
    void defaultSkin(Ref<DisplayObject> skin);
    Ref<DisplayObject> defaultIcon() const { return look(up).icon; }
    void defaultIcon(Ref<DisplayObject> icon);

    std::string label() const { return caption_; }
    void label(std::string text);
    void label(std::integral auto number) { label(std::to_string(number)); }

    /// Looks disabled but still answers, so that a notice can explain the lock.
    bool gray() const { return grey_; }
    void gray(bool on);
    /// What makes it grey without a look of its own for that, in place of taking all colour out. It is asked once.
    void filterFactory(std::function<Ref<Filter>()> factory) { makeGrey_ = std::move(factory); }
    using Control::isEnabled;
    void isEnabled(bool on) override;

    bool isToggle() const { return toggles_; }
    void isToggle(bool on) { toggles_ = on; }
    bool isSelected() const override { return selected_; }
    void isSelected(bool on) override;

    /// Icon and label stay at their own x and y instead of being centred.
    bool manual() const { return placedByHand_; }
    void manual(bool on);

    /// As far as this below its edge it answers, too, for the words that name it there.
    void wordsBelow(double height) { wordsBelow_ = height; }

    /// What a tap plays; empty for silence.
    std::string sound() const { return tapSound_; }
    void sound(std::string name) { tapSound_ = std::move(name); }

    bool isPressed() const { return finger_.state() == Finger::down; }

    Ref<DisplayObject> hit(Point own) override;
    void render(Painter& painter) override;

protected:
    void layout() override;
    Point naturalSize() const override;
    void onDispose() override;

private:
    void touched(TouchEvent& touch);
    void trigger();
    void select(bool on);
    void updateGrey();
    Look currentLook() const;
    void centreContent();

    Look looks_[2][4];
    Look shown_;
    std::function<Ref<Filter>()> makeGrey_ = greyFilter;
    Ref<Filter> greyLook_;
    Finger finger_;
    std::string caption_, tapSound_ = "btn_click";
    double wordsBelow_ = 0;
    bool grey_ = false, toggles_ = false, selected_ = false, placedByHand_ = false, drawnPressed_ = false;
};

} // namespace zizod

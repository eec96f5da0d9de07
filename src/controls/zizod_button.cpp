/*
 * Turns touches into presses, taps and toggling, and shows the button through looks chosen by
 * state and selection. The touch listener feeds finger_, whose state picks the look, and a
 * completed tap goes through trigger(). Setters store what they are given and invalidate; layout()
 * then resolves the parts with currentLook(), exchanges those that differ and places them.
 */
#include "controls/zizod_button.h"

#include "controls/button_looks.h"
#include "controls/theme.h"

namespace zizod {

ZizodButton::ZizodButton() {
    addEventListener(scope(), "touch", [this](TouchEvent& touch) { touched(touch); });
    // A press can't go on off the stage; without this the button could come back still looking
    // pressed.
    addEventListener(scope(), "removedFromStage", [this] {
        finger_.drop();
        invalidate();
    });
}

void ZizodButton::look(State state, bool selected, Look look) {
    if (disposed()) return;
    looks_[selected][state] = look;
    // The first text found becomes the caption, which is then written into the labels of all
    // looks. After a look saying "Play", one added with "Go" shows "Play" too.
    if (look.label && caption_.empty()) caption_ = look.label->text();
    label(caption_);
    updateGrey();
}

void ZizodButton::defaultSkin(Ref<DisplayObject> skin) { look(up, false, {skin, look(up).icon, look(up).label}); }

void ZizodButton::defaultIcon(Ref<DisplayObject> icon) { look(up, false, {look(up).skin, icon, look(up).label}); }

void ZizodButton::label(std::string text) {
    caption_ = std::move(text);
    for (const auto& states : looks_)
        for (const Look& look : states)
            if (look.label) look.label->text(caption_);
    invalidate();
}

void ZizodButton::gray(bool on) {
    grey_ = on;
    updateGrey();
}

void ZizodButton::isEnabled(bool on) {
    Control::isEnabled(on);
    if (!on) finger_.drop();
    updateGrey();
}

void ZizodButton::updateGrey() {
    // A disabled look with a skin of its own already shows the state, so the filter stays off.
    const bool grey = (grey_ || !isEnabled()) && !look(disabled).skin;
    if (grey && !greyLook_) greyLook_ = makeGrey_();
    showGrey(*this, grey, greyLook_);
    invalidate();
}

void ZizodButton::isSelected(bool on) {
    if (on == selected_) return;
    // trigger() calls select() directly instead of this setter, because there "triggered" has to
    // come before "change".
    select(on);
    dispatchEventWith("change");
}

void ZizodButton::select(bool on) {
    selected_ = on;
    // A tab may be larger while it is selected.
    if (const auto skin = look(up, on).skin; skin && look(up, true).skin) size(skin->width(), skin->height());
    invalidate();
    // The group settles here, before the button posts its own events, so their listeners find the
    // other members already off.
    tellGroup();
}

void ZizodButton::manual(bool on) {
    placedByHand_ = on;
    invalidate();
}

void ZizodButton::touched(TouchEvent& touch) {
    if (!isEnabled()) return;
    const auto before = finger_.state();
    const bool tapped = finger_.follow(touch, *this);
    if (finger_.state() != before) invalidate();
    if (tapped) trigger();
}

void ZizodButton::trigger() {
    if (const auto& play = Theme::get().playSound; play && !tapSound_.empty()) play(tapSound_);
    // Decided before the flip: in a group tapFlips() turns false once the button is selected, and
    // asking again would lose the "change" below.
    const bool flips = toggles_ && tapFlips();
    if (flips) select(!selected_);
    dispatchEventWith("triggered");
    if (flips) dispatchEventWith("change");
}

ZizodButton::Look ZizodButton::currentLook() const {
    const auto touch = finger_.state();
    // A grey button takes the disabled look even while it is enabled and still answers touches.
    const State state = grey_ || !isEnabled()    ? disabled
                        : touch == Finger::down  ? down
                        : touch == Finger::hover ? hover
                                                 : up;
    Look found = looks_[selected_][state];
    // Each part is sought on its own. If selected down has only a skin, its icon may come from
    // selected up and its label from plain up.
    for (const Look& other : {looks_[selected_][up], looks_[false][state], looks_[false][up]}) {
        if (!found.skin) found.skin = other.skin;
        if (!found.icon) found.icon = other.icon;
        if (!found.label) found.label = other.label;
    }
    return found;
}

void ZizodButton::layout() {
    const Look former = std::exchange(shown_, currentLook());
    const Ref<DisplayObject> going[] = {former.skin, former.icon, former.label};
    const Ref<DisplayObject> coming[] = {shown_.skin, shown_.icon, shown_.label};
    // The look lies below whatever others have added, such as a red dot.
    for (int part = 0, depth = 0; part < 3; ++part) {
        if (going[part] != coming[part]) remove(going[part]);
        if (!coming[part]) continue;
        // depth counts only the parts present, so without an icon the label lies directly above
        // the skin.
        if (at(depth) != coming[part]) addAt(coming[part], depth);
        ++depth;
    }
    stretchSkin(shown_.skin, ownBounds());
    if (!placedByHand_) centreContent();
    // render() draws a pressed button differently even when both states share the same parts, so a
    // change of press alone must be reported.
    if (std::exchange(drawnPressed_, isPressed()) != isPressed()) changed();
}

void ZizodButton::centreContent() {
    const Point middle{width() / 2, height() / 2};
    centreAt(shown_.icon, middle);
    centreAt(shown_.label, middle);
    // With only one of the two to show, the centring above is already right.
    if (!shown_.icon || !shown_.label || caption_.empty()) return;

    constexpr double gap = 6;
    const Rect words = shown_.label->textBounds();
    // Icon, gap and words are centred as one row. In a button 150 wide, an icon of 30 and words of
    // 54 take 90, so left is 30, the icon's centre 45 and the words begin at 66.
    const double iconWidth = extentOf(shown_.icon).x, left = middle.x - (iconWidth + gap + words.width) / 2;
    centreAt(shown_.icon, {left + iconWidth / 2, middle.y});
    // Taking off words.x lines up the text itself, not the edge of its field.
    shown_.label->x(left + iconWidth + gap - words.x);
}

Point ZizodButton::naturalSize() const {
    // Only the plain up look is measured, so the natural size doesn't change with the state.
    const Look plain = look(up);
    if (plain.skin) return extentOf(plain.skin);
    const Point icon = extentOf(plain.icon), words = extentOf(plain.label);
    return {icon.x + words.x, std::max(icon.y, words.y)};
}

Ref<DisplayObject> ZizodButton::hit(Point own) {
    // Parts come and go with the state, and a touch must not begin on one that leaves the stage.
    Rect reach = ownBounds();
    reach.height += wordsBelow_;
    return reach.contains(own) ? this : nullptr;
}

void ZizodButton::render(Painter& painter) {
    if (isPressed()) return renderPressed(*this, painter);
    Control::render(painter);
}

void ZizodButton::onDispose() {
    // Looks that aren't showing have no parent, so they must be disposed from here. A part that
    // now sits under another parent is left alone.
    for (auto& states : looks_)
        for (Look& look : states)
            for (const auto& part : {look.skin, look.icon, Ref<DisplayObject>(look.label)})
                if (part && (!part->parent() || part->parent() == this)) part->dispose();
}

} // namespace zizod

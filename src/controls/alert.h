#pragma once

#include "controls/control.h"
#include "controls/pop_in.h"

namespace zizod {

/// A message box of one to three buttons. A button takes it off the stage, posts "close" with that button's index as
/// an `int`, and disposes it; Escape is its last one. Removing it in any other way posts nothing.
class Alert : public Control {
public:
    struct Button {
        std::string label = {};
        Ref<DisplayObject> defaultIcon = {};
        int id = 0;
    };

    Alert(std::string text, std::string title, std::vector<Button> buttons, Ref<DisplayObject> icon = nullptr);

    const std::vector<Button>& buttons() const { return items_; }

    void render(Painter& painter) override { popIn_.render(*this, ownBounds(), painter); }

private:
    double addTitle(const std::string& title);
    double addMessage(const std::string& text, Ref<DisplayObject> icon, double top, double room);
    Ref<Container> makeButtons();
    void choose(int index);

    std::vector<Button> items_;
    PopIn popIn_;
};

} // namespace zizod

/*
 * Opens popups that close by a touch on their overlay or when a countdown ends, and keeps the hint
 * line beneath them. Both ways hand the popup to `addPopUp` first and attach their own handlers
 * afterwards. A hint is a sibling of its popup under the same parent; no field remembers it, so
 * `addTip` searches the siblings each time. The countdown lives in the scope of its hint and ends
 * with it.
 */
#include "ui/popups.h"

#include "controls/way_out.h"
#include "display/stage.h"
#include "display/touch.h"
#include "display/tween.h"
#include "display/ui_text_field.h"
#include "shell/gettext.h"
#include "shell/layers.h"
#include "ui/builder/common_uis.h"

#include <cmath>

namespace zizod {
namespace {

/// The line below a popup that tells how it closes.
class Hint : public Container {
public:
    Hint(Ref<DisplayObject> popup, bool flicker) : popup_(popup) {
        const auto look = as<Container>(CommonUIs::createUI("common.PopuoTip"));
        tips_ = look ? as<Container>(look->find("tips")) : nullptr;
        add(look);
        touchable(false);
        if (flicker && tips_) tween(scope(), tips_, 1.5).fadeTo(0.4).rounds(0, true);
        popup->addEventListener(scope(), "removedFromStage", [this] { dispose(); });
        Stage::get().addEventListener(scope(), "resize", [this] { placeBelow(); });
        placeBelow();
    }

    // The hint holds its popup weakly, so it doesn't keep it alive. `addTip` asks this to tell the
    // hints of several popups on one layer apart.
    bool belongsTo(const Ref<DisplayObject>& other) const { return popup_.lock() == other; }

    void say(const std::string& text) {
        if (!tips_) return;
        for (const auto& child : tips_->children())
            if (const auto label = as<UITextField>(child)) label->text(text);
    }

private:
    // Takes the popup as centred, so `room` is the gap below it. On a stage 1000 high, with a hint
    // of 40 and `design(100)` and `design(10)` taken as 100 and 10: a popup of 600 leaves 200, and
    // the hint stands at 860, well clear of the edge; one of 760 leaves 120, and it stands at 890,
    // just under the popup; one of 940 leaves 30, too little, and it stands at 960, over the
    // popup's lower end.
    void placeBelow() {
        const auto above = popup_.lock();
        if (!above) return;
        const double bottom = Stage::get().height();
        const double room = std::floor((bottom - above->height()) / 2);
        x(std::floor((Stage::get().width() - width()) / 2));
        if (room < height())
            y(bottom - height());
        else if (room >= height() + design(100))
            y(bottom - height() - design(100));
        else
            y(bottom - room + design(10));
    }

    Weak<DisplayObject> popup_;
    Ref<Container> tips_;
};

} // namespace

Popups& Popups::instance() {
    // It lives as long as the layer that it fills.
    static std::optional<Popups> popups;
    // When the layer's root has been disposed, a new manager is built on the present top layer, so
    // a reference kept from an earlier call may no longer hold.
    if (!popups || popups->root()->disposed()) current = &popups.emplace(Layers::topLayer());
    return *popups;
}

Ref<DisplayObject> Popups::addPopUpTouchClose(Ref<DisplayObject> popup, bool modal, bool centred, Overlay overlay,
                                              bool dispose, std::function<void()> callback) {
    addPopUp(popup, modal, centred, std::move(overlay));
    const auto ground = overlayOf(popup);
    // A popup without an overlay stays open: nothing is there to touch, and `callback` doesn't
    // run.
    if (!ground) return popup;
    // The callback runs while the popup is still up; removal comes second.
    const auto close = [this, shown = popup.get(), callback, dispose] {
        if (callback) callback();
        removePopUp(shown, dispose);
    };
    keysLeaveBy(ground, close);
    ground->addEventListener(popup->scope(), "touch", [close](TouchEvent& touch) {
        if (touch.phase == Phase::ended && !touch.cancelled) close();
    });
    return popup;
}

Ref<DisplayObject> Popups::addPopUpTimeoutClose(int milliseconds, Ref<DisplayObject> popup, bool modal, bool centred,
                                                Overlay overlay) {
    addPopUp(popup, modal, centred, std::move(overlay));
    const auto tell = [this, shown = popup.get()](int left) {
        return addTip(gettext("{0}秒后自动关闭", left / 1000), shown);
    };
    // The timer needs the hint: a popup that isn't on the stage gets none and doesn't count down.
    // With 3000 the hint says 3 at once, then 2 and 1, and the third tick disposes the popup. If
    // the popup leaves the stage earlier, the hint goes and takes the timer along.
    if (const auto hint = tell(milliseconds))
        every(hint->scope(), 1, [tell, shown = popup.get(), left = milliseconds]() mutable {
            left -= 1000;
            if (left > 0)
                tell(left);
            else
                shown->dispose();
        });
    return popup;
}

Ref<DisplayObject> Popups::addTip(const std::string& text, Ref<DisplayObject> popup, bool flicker) {
    if (!popup || !popup->onStage()) return {};
    Ref<Hint> hint;
    for (const auto& sibling : popup->parent()->children())
        if (const auto found = as<Hint>(sibling); found && found->belongsTo(popup)) hint = found;
    // `flicker` counts only here, when the hint is made; a later call just changes the text.
    if (!hint) popup->parent()->add(hint = make<Hint>(popup, flicker));
    hint->say(text);
    return hint;
}

void Popups::clear() { root()->removeAll(true); }

} // namespace zizod

/*
 * Keeps one entry for each popup on the layer, with its overlay and a scope for the listeners that
 * fit it and watch it leave. Whether a popup is removed here or leaves by itself, `forget` drops
 * the entry and disposes the overlay.
 */
#include "controls/popup_manager.h"

#include "display/cover.h"
#include "display/quad.h"
#include "display/stage.h"

#include <algorithm>
#include <cmath>

namespace zizod {

PopupManager* PopupManager::current = nullptr;

PopupManager::PopupManager(Ref<Container> root) : layer_(std::move(root)) {}

PopupManager::~PopupManager() {
    if (current == this) current = nullptr;
}

Ref<DisplayObject> PopupManager::addPopUp(Ref<DisplayObject> popup, bool modal, bool centred, Overlay overlay) {
    if (!popup || popup->disposed()) return popup;
    // A popup added again first loses its old entry and overlay, so lookups by popup stay unique.
    forget(popup);
    const auto cover = !modal ? nullptr : overlay ? overlay() : darkOverlay();
    if (cover) cover->name("overlay");
    if (!overlay) cover::spread(cover);
    layer_->add(cover);
    layer_->add(popup);
    if (popup->parent() != layer_) { // It has closed itself on arriving.
        // There is no entry yet, so `forget` would not find this cover.
        layer_->remove(cover, true);
        return popup;
    }

    // The listeners below hold this address. A list keeps it valid while other entries come and
    // go; a vector would not.
    Entry& entry = entries_.emplace_back();
    entry.popup = popup;
    entry.overlay = cover;
    const auto fit = [this, &entry, centred] {
        if (entry.overlay) {
            entry.overlay->width(Stage::get().width());
            entry.overlay->height(Stage::get().height());
        }
        if (centred) centre(entry.popup);
    };
    fit();
    popup->addEventListener(entry.scope, "resize", fit);
    Stage::get().addEventListener(entry.scope, "resize", fit);
    popup->addEventListener(entry.scope, "removedFromStage", [this, &entry] { forget(entry.popup); });
    return popup;
}

Ref<DisplayObject> PopupManager::removePopUp(Ref<DisplayObject> popup, bool dispose) {
    if (!isPopUp(popup)) return popup;
    // Done before the popup leaves its parent, so that its entry is already gone when
    // "removedFromStage" is posted.
    forget(popup);
    popup->removeFromParent(dispose);
    return popup;
}

void PopupManager::forget(Ref<DisplayObject> popup) {
    // `popup` must be passed by value: the listener hands over `entry.popup`, which dies with the
    // entry in the next step. The overlay is likewise held beyond its entry and disposed last. An
    // unknown popup changes nothing.
    const auto overlay = overlayOf(popup);
    entries_.remove_if([&](const Entry& entry) { return entry.popup == popup; });
    if (overlay) overlay->dispose();
}

const PopupManager::Entry* PopupManager::entryOf(const Ref<DisplayObject>& popup) const {
    const auto found = std::ranges::find_if(entries_, [&](const Entry& entry) { return entry.popup == popup; });
    return found == entries_.end() ? nullptr : &*found;
}

bool PopupManager::isPopUp(Ref<DisplayObject> object) const { return entryOf(object) != nullptr; }

Ref<DisplayObject> PopupManager::overlayOf(Ref<DisplayObject> popup) const {
    const Entry* entry = entryOf(popup);
    return entry ? entry->overlay : nullptr;
}

void PopupManager::centre(Ref<DisplayObject> popup) {
    if (!popup) return;
    const Stage& stage = Stage::get();
    // A popup larger than the stage gets a negative place and stands out equally on both sides,
    // but for rounding.
    popup->place(std::round((stage.width() - popup->width()) / 2), std::round((stage.height() - popup->height()) / 2));
}

Ref<DisplayObject> PopupManager::darkOverlay() {
    const auto overlay = make<Quad>(Stage::get().width(), Stage::get().height(), 0);
    overlay->alpha(0.6);
    return overlay;
}

} // namespace zizod
